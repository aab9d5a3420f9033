import { isolateRuns } from '@/core/format/bidi';
import { formatWeekday } from '@/core/format/dates';
import { addDays, baghdadDay } from '@/core/format/days';
import { firstName, initials } from '@/core/format/names';
import type { IconName } from '@/ui/icon/glyphs';

import { counted } from '../copy/amounts';
import { type FoundersCopy, joinCopy, msg, text } from '../copy/copy';
import { shortDate } from '../copy/dates';
import { lateDays, taskGroup } from '../data/due';
import type { FoundersMe } from '../data/me';
import { wordsIn } from '../data/readers';
import type { FilledTone } from '../kit/tones';
import type { FoundersTask, TaskAssignee } from '../task-sheets/task';
import type { TaskCounts } from './tasksPage';

const nameOf = ({ name, name_ar }: TaskAssignee) => wordsIn({ name: name ?? '', name_ar });

function taskAssigneeName({ assignee }: FoundersTask, lang: string): FoundersCopy {
  const { kind, brand_name: brand } = assignee;
  if (kind === 'all_brands') return msg('all_brands');
  if (kind === 'office') return msg('tarvo_office');
  if (kind === 'brand_team')
    return brand ? msg('brand_team_of', { brand: isolateRuns(brand, lang) }) : msg('a_brand_team');
  const name = firstName(nameOf(assignee), lang);
  return name ? text(isolateRuns(name, lang)) : msg('a_person');
}

type Badge =
  | { readonly kind: 'initials'; readonly text: string }
  | { readonly kind: 'icon'; readonly icon: IconName; readonly tone: FilledTone };

export function taskBadge({ assignee }: FoundersTask, lang: string): Badge {
  const { kind } = assignee;
  if (kind === 'person') return { kind: 'initials', text: initials(nameOf(assignee), lang) || '?' };
  if (kind === 'brand_team') return { kind: 'icon', icon: 'users', tone: 'info' };
  return { kind: 'icon', icon: kind === 'all_brands' ? 'store' : 'home', tone: 'stone' };
}

/** Who has it, and where it comes from. */
export const taskSub = (task: FoundersTask, lang: string): FoundersCopy =>
  joinCopy([
    taskAssigneeName(task, lang),
    task.source_kind ? msg(`from_${task.source_kind}`) : msg('manual_task'),
  ]) as FoundersCopy;

export function taskPill(
  { status, due_date: due, late_days: late }: FoundersTask,
  lang: string,
  now: number,
): { readonly label: FoundersCopy; readonly tone: FilledTone } {
  if (status === 'done') return { label: msg('pill_done'), tone: 'ok' };
  const today = baghdadDay(now);
  switch (taskGroup(due, today)) {
    case 'late':
      return { label: counted(lang, 'pill_late_days', lateDays(due, today) || (late ?? 1)), tone: 'bad' };
    case 'today':
      return { label: msg('pill_today'), tone: 'warn' };
    case 'this_week': {
      const isTomorrow = due === addDays(today, 1);
      return {
        label: isTomorrow ? msg('pill_tomorrow') : text(formatWeekday(`${due}T12:00:00Z`, lang)),
        tone: 'stone',
      };
    }
    case 'later':
      return { label: text(shortDate(lang, due) ?? due), tone: 'stone' };
  }
}

export const tasksSub = (lang: string, { open, late }: TaskCounts): FoundersCopy =>
  joinCopy([counted(lang, 'n_open', open), late > 0 ? counted(lang, 'n_late', late) : null]) as FoundersCopy;

/** Whose tasks are shown: the words of the server, or another founder's id. "Mine" stands for oneself. */
export function whoChips({ founders, employee_id: self }: FoundersMe, lang: string) {
  const word = (value: 'everyone' | 'mine' | 'zoren' | 'brand_teams' | 'office') => ({
    value: value as string,
    label: msg(`who_${value}`),
  });
  const others = founders
    .filter((founder) => founder.employee_id !== self)
    .map((founder) => ({ value: founder.employee_id, label: text(firstName(wordsIn(founder), lang)) }));
  return [word('everyone'), word('mine'), ...others, word('zoren'), word('brand_teams'), word('office')];
}
