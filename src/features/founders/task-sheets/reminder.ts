import { UnreadableError } from '@/core/feature/failureOf';
import { isRecord, listOf, recordOrNull, trimmedOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { isolateRuns } from '@/core/format/bidi';
import { formatTime, formatWeekday } from '@/core/format/dates';
import { addDays, baghdadDay } from '@/core/format/days';
import { firstName } from '@/core/format/names';
import type { IconName } from '@/ui/icon/glyphs';

import { type FoundersCopy, joinCopy, msg, text } from '../copy/copy';
import { shortDate } from '../copy/dates';
import { boardWrite } from '../data/foundersWrite';
import { useLive } from '../data/get';
import { foundersKeys } from '../data/keys';
import { type FoundersMe, readMyself } from '../data/me';
import { iso, listIn, type Named, named, nameIn, wordsIn } from '../data/readers';

export interface FoundersReminder {
  readonly id: string;
  readonly alert_id: string | null;
  readonly task_id: string | null;
  readonly note: string | null;
  readonly remind_at: string;
  readonly recipients: readonly Named[];
  readonly hide_alert: boolean;
  /** What it is about, when nobody wrote a note. */
  readonly title_hint: string | null;
}

/** Older answers name a recipient by a text alone. */
const recipient = (value: unknown): Named | null => named(typeof value === 'string' ? { name: value } : value);

export function parseReminder(value: unknown): FoundersReminder | null {
  const reminder = recordOrNull(value);
  const [id, at] = [trimmedOf(reminder?.['id']), iso(reminder?.['remind_at'])];
  if (!reminder || !id || !at) return null;
  return {
    id,
    alert_id: trimmedOf(reminder['alert_id']),
    task_id: trimmedOf(reminder['task_id']),
    note: trimmedOf(reminder['note']),
    remind_at: at,
    recipients: listOf(reminder['recipients'], recipient),
    hide_alert: reminder['hide_alert'] === true,
    title_hint: trimmedOf(reminder['title_hint']),
  };
}

export const parseReminderList = (body: unknown): FoundersReminder[] | null =>
  isRecord(body) || Array.isArray(body) ? listOf(listIn(body, 'reminders'), parseReminder) : null;

const API = '/founders/reminders';

export const useFoundersReminders = () => useLive(foundersKeys.reminders, API, { parse: parseReminderList });

const RECIPIENTS = ['me', 'other', 'both'] as const;
export type Recipients = (typeof RECIPIENTS)[number];

/** What a reminder is about. */
export interface RemindTarget {
  readonly alertId?: string;
  readonly taskId?: string;
  readonly title: string;
  readonly icon?: IconName;
}

interface NewReminder {
  readonly note: string;
  readonly at: string;
  readonly recipients: Recipients;
  readonly hideAlert: boolean;
}

export const reminderBody = ({ alertId, taskId }: RemindTarget, { note, at, recipients, hideAlert }: NewReminder) => ({
  ...(alertId && { alert_id: alertId }),
  ...(taskId && { task_id: taskId }),
  ...(note.trim() && { note: note.trim() }),
  remind_at: at,
  recipients,
  hide_alert: Boolean(alertId) && hideAlert,
});

type ReminderBody = ReturnType<typeof reminderBody>;

/** What there is, with whom it is for in the word that was sent: "tomorrow" may be the other founder's own. */
async function remindersNow() {
  const [page, { id, founders }] = await Promise.all([realReadPorts.request('GET', API), readMyself()]);
  const reminders = listIn(page, 'reminders');
  if (!reminders) throw new UnreadableError(API);
  return reminders.filter(isRecord).map((reminder) => {
    const names = new Set(listOf(reminder['recipients'], recipient).map(({ name }) => name));
    const [isMine, isOthers] = [true, false].map((isMe) =>
      founders.some(
        ({ employee_id: each, name, name_ar: arabic }) =>
          (each === id) === isMe && (names.has(name) || names.has(arabic ?? name)),
      ),
    );
    // without a known name nobody can tell
    return Object.assign({ hide_alert: false }, reminder, {
      recipients: RECIPIENTS[Number(isMine) + 2 * Number(isOthers) - 1],
    });
  });
}

/** They do not tell when they were made, and nobody wants an equal one twice. */
export const createReminder = (body: ReminderBody) =>
  boardWrite(
    API,
    body,
    {
      about: body.alert_id ?? body.task_id ?? '',
      // what was not sent is not there: one about something else may be due at the same hour
      says: { alert_id: null, task_id: null, note: null, ...body },
      list: remindersNow,
      time: 'any',
      by: 'any',
    },
    parseReminder,
  );

export function recipientChips({ founders, employee_id: self }: FoundersMe, lang: string) {
  const other = founders.find((founder) => founder.employee_id !== self);
  const labels: Readonly<Record<Recipients, FoundersCopy>> = {
    me: msg('to_me'),
    other: other ? text(firstName(wordsIn(other), lang)) : msg('to_other_founder'),
    both: msg('to_both'),
  };
  return RECIPIENTS.map((value) => ({ value, label: labels[value] }));
}

/** When it comes, by Baghdad's calendar. */
export function whenCopy(at: string, lang: string, now: number): FoundersCopy {
  const [today, day, time] = [baghdadDay(now), baghdadDay(at), formatTime(at, lang)];
  if (day === today) return msg('at_today', { time });
  if (day === addDays(today, 1)) return msg('at_tomorrow', { time });
  return msg('at_date', { date: `${formatWeekday(at, lang)} ${shortDate(lang, at) ?? ''}`.trim(), time });
}

export const reminderTitle = ({ note, title_hint: hint }: FoundersReminder): FoundersCopy =>
  note || hint ? text((note ?? hint) as string) : msg('reminder');

export function reminderSub({ remind_at: at, recipients }: FoundersReminder, lang: string, now: number): FoundersCopy {
  const names = recipients.map((each) => isolateRuns(nameIn(each, lang), lang)).join(lang === 'ar' ? '، ' : ', ');
  return joinCopy([whenCopy(at, lang, now), names ? msg('reminder_to', { names }) : null]) as FoundersCopy;
}

export const remindersToday = (reminders: readonly FoundersReminder[], now: number): FoundersReminder[] =>
  reminders.filter((reminder) => baghdadDay(reminder.remind_at) === baghdadDay(now));
