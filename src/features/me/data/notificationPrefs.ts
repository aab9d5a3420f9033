import { isRecord, recordOf, textOf } from '@/core/feature/parse';
import { mergeNotifPrefs } from '@/core/sync/preferences/notifPrefs';

/** What notifications are sorted into, in the order of their switches. */
export const CATEGORIES = ['approvals', 'hr', 'payroll', 'announcements', 'events', 'activities'] as const;
export type CategoryId = (typeof CATEGORIES)[number];

/** Two times of day, as 22:00. */
export interface QuietHours {
  readonly from: string;
  readonly to: string;
}

/** What the employee is told of, and when. */
export interface NotificationPrefs {
  readonly categories: Readonly<Record<string, boolean>>;
  /** Null while they are off. */
  readonly quiet_hours: QuietHours | null;
  /** Null when the server has no such reminder. */
  readonly training_streak: boolean | null;
}

/** One change of them, as the server takes it. */
export interface PrefsChange {
  readonly categories?: Readonly<Partial<Record<CategoryId, boolean>>>;
  readonly quiet_hours?: QuietHours | null;
  readonly training_streak?: boolean;
}

/** For an employee who has chosen nothing yet. */
export const DEFAULT_PREFS: NotificationPrefs = {
  categories: Object.fromEntries(CATEGORIES.map((id) => [id, true])),
  quiet_hours: null,
  training_streak: null,
};

/** What the switch turns on. */
export const DEFAULT_QUIET: QuietHours = { from: '22:00', to: '07:00' };

function quietHoursOf(value: unknown): QuietHours | null {
  const from = textOf(recordOf(value)['from']);
  const to = textOf(recordOf(value)['to']);
  return from && to ? { from, to } : null;
}

export function parsePrefs(value: unknown): NotificationPrefs {
  const { categories, quiet_hours: quiet, training_streak: streak } = recordOf(value);
  const chosen = isRecord(categories) ? Object.entries(categories) : [];
  // the first set-up stores some of the categories only
  const known = Object.fromEntries(chosen.filter((entry): entry is [string, boolean] => typeof entry[1] === 'boolean'));
  return {
    categories: { ...DEFAULT_PREFS.categories, ...known },
    quiet_hours: quietHoursOf(quiet),
    training_streak: typeof streak === 'boolean' ? streak : null,
  };
}

export const categoryPayload = (id: CategoryId, on: boolean): PrefsChange => ({ categories: { [id]: on } });

export const quietPayload = (on: boolean, hours: QuietHours | null = null): PrefsChange => ({
  quiet_hours: on ? (hours ?? DEFAULT_QUIET) : null,
});

export const streakPayload = (on: boolean): PrefsChange => ({ training_streak: on });

/** The preferences once a change is made. */
export const applyPrefs = (prefs: NotificationPrefs, change: PrefsChange): NotificationPrefs =>
  mergeNotifPrefs(prefs, { ...change }) as unknown as NotificationPrefs;
