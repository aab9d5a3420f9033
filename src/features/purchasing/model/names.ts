import { oneOf } from '@/core/feature/parse';
import { isolate, textDirection } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { Assignee, PoPerson } from '../data/task';

type MaybeText = string | null | undefined;

export const pickName = (name: MaybeText, nameAr: MaybeText, lang: string): string =>
  (lang === 'ar' ? nameAr?.trim() || name?.trim() : name?.trim() || nameAr?.trim()) ?? '';

export const personName = ({ name, name_ar }: PoPerson, lang: string): string => pickName(name, name_ar, lang);

/** For a line that is joined from several texts. */
export const isolated = (text: MaybeText): string | null => (text ? isolate(text) : null);

/** The steps of an order are titled "English | Arabic". Any other title stays whole. */
export function bilingualTitle(title: string, lang: string): string {
  const halves = title.split(' | ');
  const [first, second] = halves.map(textDirection);
  if (halves.length !== 2 || !first || !second || first === second) return title;
  return halves[(first === 'rtl') === (lang === 'ar') ? 0 : 1] ?? title;
}

export function avatarLetters(name: string): string {
  const letters = name
    .trim()
    .split(/\s+/, 2)
    .map((word) => Array.from(word)[0] ?? '');
  // two Arabic letters would join into a word
  return textDirection(name) === 'rtl' ? (letters[0] ?? '') : letters.join('').toUpperCase();
}

export const ROLES = ['owner', 'bd', 'logistics', 'permits', 'registration', 'finance', 'warehouse'] as const;

function roleKey(role: unknown): TextKey | null {
  const known = oneOf(role, ROLES);
  return known && `po.role_${known}`;
}

/** Who holds a task or a step: the person, else the role in whose queue it waits. */
export function taskWho({ t, lang }: ViewContext, task: Assignee): string | null {
  const key = roleKey(task.assignee_role);
  return pickName(task.assignee_name, task.assignee_name_ar, lang) || (key ? t(key) : task.assignee_role);
}
