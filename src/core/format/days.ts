import type { Translate } from '@/core/lang/i18n';

import { monthKey, weekdayChipKey, weekdayKey, weekdayShortKey } from './calendarKeys';
import { baghdadParts, twoDigits, type Instant } from './dates';
import { dayParts, periodParts } from './periods';

export const DAY_MS = 24 * 60 * 60 * 1000;

/** The day in Baghdad as 2026-03-05: the form that is stored, sent and compared. */
export function baghdadDay(instant: Instant): string {
  const parts = baghdadParts(instant);
  return parts ? `${parts.year}-${twoDigits(parts.month)}-${twoDigits(parts.day)}` : '';
}

/** The time in Baghdad on a 24-hour clock. */
export function clock(instant: Instant): string {
  const parts = baghdadParts(instant);
  return parts ? `${twoDigits(parts.hour)}:${twoDigits(parts.minute)}` : '';
}

const NAMES_ITS_ZONE = /T.*(?:Z|[+-]\d\d:?\d\d)$/;

/** The day of a moment or a day as a server wrote it. A text that names no time zone is Baghdad's already. */
export const writtenDay = (text: string): string => (NAMES_ITS_ZONE.test(text) ? baghdadDay(text) : text.slice(0, 10));

/** 05/03/2026, for papers and tables; empty without a day. */
export function dmy(text: string | null | undefined): string {
  const parts = dayParts(text && writtenDay(text));
  return parts ? `${twoDigits(parts.day)}/${twoDigits(parts.month)}/${parts.year}` : '';
}

/** A day text that the calendar has, between 1900 and 2100. Engines read 2026-02-30 as 2 March, or not at all. */
export function isRealDate(day: string | null | undefined): boolean {
  const parts = dayParts(day);
  if (!parts || parts.year < 1900 || parts.year > 2100) return false;
  const date = new Date(Date.UTC(parts.year, parts.month - 1, parts.day));
  return date.getUTCMonth() === parts.month - 1 && date.getUTCDate() === parts.day;
}

/** The day so many days later, or earlier; empty for what is no day. */
export const addDays = (day: string, days: number): string =>
  isRealDate(day) ? baghdadDay(Date.parse(day) + days * DAY_MS) : '';

const WALL_TIME = /^([01]\d|2[0-3]):([0-5]\d)(?::00)?$/;

/** The instant at which clocks in Baghdad show 09:30 on that day; null unless both are real. */
export function wallToMs(day: string | null | undefined, time: string | null | undefined): number | null {
  const wall = WALL_TIME.exec(time ?? '');
  return wall && isRealDate(day) ? Date.parse(`${day}T${wall[1]}:${wall[2]}:00+03:00`) : null;
}

export const msToWall = (instant: Instant): { date: string; time: string } => ({
  date: baghdadDay(instant),
  time: clock(instant),
});

export const isWholeMonth = (fromDay: string, toDay: string): boolean =>
  fromDay === `${toDay.slice(0, 7)}-01` && addDays(toDay, 1).endsWith('-01');

/** Whole days between two day texts. NaN for anything else, so that no comparison with it holds. */
export const dayDiff = (fromDay: string, toDay: string): number =>
  Math.round((Date.parse(toDay) - Date.parse(fromDay)) / DAY_MS);

/** 0 is Sunday. NaN for anything but a day text. */
export const weekdayOf = (day: string): number => new Date(day).getUTCDay();
/** The Saturday on or before the day: the working week begins with it. */
export const weekStart = (day: string): string => addDays(day, -((weekdayOf(day) + 1) % 7));

export const weekdayName = (t: Translate, weekday: number): string => t(weekdayKey(weekday));
export const weekdayShort = (t: Translate, weekday: number): string => t(weekdayShortKey(weekday));
export const weekdayChip = (t: Translate, weekday: number): string => t(weekdayChipKey(weekday));
/** By a translate function; `dates` has the one by a language. */
export const monthName = (t: Translate, month: number): string => t(monthKey(month));

/** The name of a period's month, or of the current month without a period. */
export function periodMonth(t: Translate, period: string | null | undefined, now: Instant): string {
  const month = periodParts(period)?.month ?? baghdadParts(now)?.month;
  return month === undefined ? '' : monthName(t, month);
}

/** "5 March", "5–9 March" or "30 March – 2 April". */
export function dateRange(t: Translate, fromDay: string | null | undefined, toDay?: string | null): string {
  const from = dayParts(fromDay);
  if (!from) return '';
  const month = monthName(t, from.month);
  const to = dayParts(toDay);
  if (!to || toDay === fromDay) return `${from.day} ${month}`;
  if (to.month === from.month && to.year === from.year) return `${from.day}–${to.day} ${month}`;
  return `${from.day} ${month} – ${to.day} ${monthName(t, to.month)}`;
}
