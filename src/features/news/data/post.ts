/*
 * Turns untyped news data, from the server or from a queued change, into `NewsPost` records, and
 * works out when a post takes place. `parsePostRow` unpacks a vault item and hands it to
 * `parsePost`, which reads each part with its own small parser. A part that cannot be read becomes
 * null or a default, and only a missing id loses the whole post. `startsAtMs` then gives the one
 * time by which the feed, the detail screen and the calendar judge a post.
 */
import { dayOf, isRecord, listOf, numberOf, oneOf, recordOf, textOf, trimmedOf, wordsOf } from '@/core/feature/parse';
import { baghdadDay, isRealDate, wallToMs } from '@/core/format/days';
import type { BilingualName } from '@/core/format/names';
import type { VaultItem } from '@/core/storage/vaultItems';

export const KINDS = ['announcement', 'meeting', 'reminder'] as const;
export type NewsKind = (typeof KINDS)[number];
const AUDIENCES = ['company', 'reporting_tree', 'team', 'people', 'brand'] as const;
export type AudienceType = (typeof AUDIENCES)[number];

/** The `display` of a post that the HR desk signs, whoever wrote it. */
export const TARVO_HR = 'tarvo_hr';
/**
 * Stands in for a missing name or title, so that those fields are never null.
 */
export const NO_WORDS: BilingualName = { ar: '', en: '' };

export interface NewsPerson {
  readonly employee_id: string;
  readonly name: BilingualName;
  readonly job_title: BilingualName | null;
  readonly display: string | null;
  readonly photo_v: number | null;
}

export interface NewsAudience {
  readonly type: AudienceType;
  /** Team labels, employee ids or brand ids. */
  readonly ids: readonly string[];
}

/** On the clock of Baghdad. */
interface NewsMeeting {
  readonly date: string | null;
  readonly start_time: string | null;
  readonly end_time: string | null;
  readonly place: string | null;
  readonly link: string | null;
}

interface NewsAttachment {
  readonly id: string;
  readonly mime: string | null;
  readonly name: string | null;
}

/** With the server's names, which are also those of a queued change: one can be laid over the other and parsed again. */
export interface NewsPost {
  readonly id: string;
  /**
   * 0 when neither the vault item nor its data has a version.
   */
  readonly version: number;
  readonly kind: NewsKind;
  readonly category: string | null;
  /**
   * Any status other than cancelled or archived is read as published, also a missing one.
   */
  readonly status: 'published' | 'cancelled' | 'archived';
  readonly title: BilingualName;
  readonly body: BilingualName | null;
  /**
   * Parsed whatever the kind is, so a reader has to check `kind` as well.
   */
  readonly meeting: NewsMeeting | null;
  readonly reminder_due_at: string | null;
  readonly starts_at: string | null;
  readonly reminders_enabled: boolean;
  readonly published_at: string | null;
  readonly read_at: string | null;
  readonly is_author: boolean;
  readonly can_edit: boolean;
  readonly author: NewsPerson | null;
  readonly audience: NewsAudience | null;
  readonly cancelled_at: string | null;
  readonly cancelled_by: NewsPerson | null;
  readonly attachments: readonly NewsAttachment[];
  readonly contact: { readonly name: string | null; readonly phone: string } | null;
}

/**
 * Keeps the leading hours and minutes and drops the rest: `09:30:00` gives `09:30`, and `9:30`
 * gives null.
 */
const clockOf = (value: unknown): string | null => /^\d\d:\d\d/.exec(textOf(value) ?? '')?.[0] ?? null;

export function parsePerson(value: unknown): NewsPerson | null {
  if (!isRecord(value)) return null;
  return {
    employee_id: textOf(value['employee_id']) ?? '',
    name: wordsOf(value['name']) ?? NO_WORDS,
    job_title: wordsOf(value['job_title']),
    display: textOf(value['display']),
    photo_v: numberOf(value['photo_v']),
  };
}

function meetingOf(value: unknown): NewsMeeting | null {
  if (!isRecord(value)) return null;
  return {
    date: dayOf(value['date']),
    start_time: clockOf(value['start_time']),
    end_time: clockOf(value['end_time']),
    place: trimmedOf(value['place']),
    link: trimmedOf(value['link']),
  };
}

/**
 * Without a known type there is no audience at all, even if ids were sent.
 */
function audienceOf(value: unknown): NewsAudience | null {
  const type = oneOf(recordOf(value)['type'], AUDIENCES);
  return type && { type, ids: listOf(recordOf(value)['ids'], textOf) };
}

/** A change on its way names its files by their ids alone. */
function attachmentOf(value: unknown): NewsAttachment | null {
  // A bare string has no `id` property, so the default makes the string itself the id. A record
  // without an id falls back to the whole record, which is not a string, and is dropped below.
  const { id = value, mime, name } = recordOf(value);
  return typeof id === 'string' && id ? { id, mime: textOf(mime), name: trimmedOf(name) } : null;
}

function contactOf(value: unknown): NewsPost['contact'] {
  // Leaves only digits, so the plus sign goes too and the detail screen puts it back for display.
  // A phone without a digit means no contact, even if there is a name.
  const phone = textOf(recordOf(value)['phone'])?.replace(/\D/g, '');
  return phone ? { name: trimmedOf(recordOf(value)['name']), phone } : null;
}

export function parsePost(value: unknown): NewsPost | null {
  const post = recordOf(value);
  const id = textOf(post['id']);
  if (!id) return null;
  return {
    id,
    version: numberOf(post['version']) ?? 0,
    kind: oneOf(post['kind'], KINDS) ?? 'announcement',
    category: textOf(post['category']),
    status: oneOf(post['status'], ['cancelled', 'archived'] as const) ?? 'published',
    title: wordsOf(post['title']) ?? NO_WORDS,
    body: wordsOf(post['body']),
    meeting: meetingOf(post['meeting']),
    reminder_due_at: textOf(post['reminder_due_at']),
    starts_at: textOf(post['starts_at']),
    reminders_enabled: post['reminders_enabled'] === true,
    published_at: textOf(post['published_at']),
    read_at: textOf(post['read_at']),
    is_author: post['is_author'] === true,
    can_edit: post['can_edit'] === true,
    author: parsePerson(post['author']),
    audience: audienceOf(post['audience']),
    cancelled_at: textOf(post['cancelled_at']),
    cancelled_by: parsePerson(post['cancelled_by']),
    attachments: listOf(post['attachments'], attachmentOf),
    contact: contactOf(post['contact']),
  };
}

/**
 * The item's own id is laid over the one in the data. Its version wins only when above 0: item
 * version 0 with 5 in the data gives 5.
 */
export const parsePostRow = ({ id, version, data }: VaultItem): NewsPost | null =>
  isRecord(data) ? parsePost({ ...data, id, version: version && version > 0 ? version : data['version'] }) : null;

/** Null also for a time that has no day in our calendars. */
export function instantOf(text: string | null): number | null {
  // A null text is parsed as an empty one, which gives NaN, so the check on the day has to turn
  // that away too.
  const at = Date.parse(text ?? '');
  return isRealDate(baghdadDay(at)) ? at : null;
}

/** The server's own reckoning wins, also when it cannot be read. */
export function startsAtMs({ kind, starts_at: startsAt, meeting, reminder_due_at: due }: NewsPost): number | null {
  // Returns even when the text cannot be read, so a bad `starts_at` gives null and never falls
  // through to the meeting's date or the due time.
  if (startsAt) return instantOf(startsAt);
  if (kind === 'meeting') return wallToMs(meeting?.date, meeting?.start_time);
  // An announcement without `starts_at` has no time, and `isAhead` then counts it as not ahead.
  return kind === 'reminder' ? instantOf(due) : null;
}

/** Whether the post's time is now or later. */
export const isAhead = (post: NewsPost, now: number): boolean => (startsAtMs(post) ?? -Infinity) >= now;
