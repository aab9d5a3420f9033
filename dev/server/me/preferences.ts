import { type Change, type ChangeResult, type Json, type State, perState } from '../area';
import { refuseFields } from '../http/refuse';
import type { Person } from '../people';

interface Preferences {
  readonly categories: Readonly<Record<string, boolean>>;
  readonly quiet_hours: { readonly from: string; readonly to: string } | null;
  readonly training_streak: boolean;
}

const START: Preferences = {
  categories: { approvals: true, hr: true, payroll: true, announcements: true, events: true, activities: true },
  quiet_hours: null,
  training_streak: true,
};

const preferences = perState(() => new Map<string, Preferences>());
export const preferencesOf = (state: State, id: string): Preferences => preferences(state).get(id) ?? START;

const isClock = (value: unknown) => typeof value === 'string' && /^([01]\d|2[0-3]):[0-5]\d$/.test(value);
const isObject = (value: unknown): value is Json => typeof value === 'object' && value !== null;

export function updatePreferences({ payload }: Change, caller: Person, state: State): ChangeResult {
  const before = preferencesOf(state, caller.id);
  const { language, categories, quiet_hours: quiet = before.quiet_hours, training_streak: streak } = payload;
  const sound = {
    language: language === undefined || language === 'ar' || language === 'en',
    categories: categories === undefined || isObject(categories),
    quiet_hours: quiet === null || (isObject(quiet) && isClock(quiet['from']) && isClock(quiet['to'])),
    training_streak: streak === undefined || typeof streak === 'boolean',
  };
  const wrong = Object.entries(sound).filter(([, fits]) => !fits);
  if (wrong.length > 0) refuseFields(wrong.map(([field]) => ({ field, code: 'invalid' })));

  if (language) caller.language = language as Person['language'];
  const after = {
    categories: { ...before.categories, ...(categories as Preferences['categories']) },
    quiet_hours: quiet as Preferences['quiet_hours'],
    training_streak: (streak as boolean | undefined) ?? before.training_streak,
  };
  preferences(state).set(caller.id, after);
  return { id: caller.id, version: 0, status: null, data: { ...after, language: caller.language } };
}
