/*
 * Turns a chosen period into a pair of local midnights, both ends included, and turns such dates,
 * day strings and instants into text. Ranges built from a day or a month stop at today through
 * `upTo`, and `clampRange` also holds hand-picked ones to `MAX_RANGE_DAYS`. Nothing here reads the
 * clock: the caller passes today in.
 */
import { toLatinDigits } from '@/core/format/bidi';
import { formatLocalDate, monthName } from '@/core/format/dates';
import { DAY_MS } from '@/core/format/days';

import { localDateStr, localMidnight } from '../../base/localDays';

// By the phone's calendar: every date here is a midnight there, made from its fields.

export const MAX_RANGE_DAYS = 93;
export const PICK_MONTHS = 12;

export interface DateRange {
  readonly from: Date;
  readonly to: Date;
}
type PeriodKind = 'today' | 'week' | 'month' | 'lastMonth' | 'custom';

/**
 * Built from fields because `new Date('2026-03-05')` would mean midnight UTC, which is still 4
 * March west of Greenwich.
 */
export const dateOfDay = (day: string): Date =>
  new Date(Number(day.slice(0, 4)), Number(day.slice(5, 7)) - 1, Number(day.slice(8, 10)));

const upTo = (date: Date, latest: Date): Date => (date > latest ? localMidnight(latest) : date);

export function monthRange(monthsBack: number, today: Date): DateRange {
  // The month may go below zero and `Date` carries it into the year: 5 back from May 2026 gives
  // month -1, December 2025. Day 0 of the next month is the last day of this one.
  const [year, month] = [today.getFullYear(), today.getMonth() - monthsBack];
  return { from: new Date(year, month, 1), to: upTo(new Date(year, month + 1, 0), today) };
}

export function dayRange(day: Date, today: Date, step = 0): DateRange {
  const date = upTo(localMidnight(day, step), today);
  return { from: date, to: date };
}

export function periodRange(kind: PeriodKind, today: Date, custom?: DateRange | null): DateRange {
  if (kind === 'today') return dayRange(today, today);
  if (kind === 'week') return { from: localMidnight(today, -6), to: localMidnight(today) };
  return (kind === 'custom' && custom) || monthRange(kind === 'lastMonth' ? 1 : 0, today);
}

export const goalPeriod = (date: Date): string => localDateStr(date).slice(0, 7);

/**
 * Counted on UTC days, which are equally long, so a clock change inside the range can't lose or
 * add a day.
 */
const dayNumber = (date: Date): number => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY_MS;

/** The days of a range, both ends included. */
const rangeDays = (from: Date, to: Date): number => dayNumber(to) - dayNumber(from) + 1;

/** When the range is too long, the end that the user did not move gives way. */
export function clampRange(first: Date, second: Date, changed: 'from' | 'to', latest: Date): DateRange {
  // `changed` names the end after this swap. With 1 January to 30 June and 'to' changed, 30 June
  // stays and the start becomes 30 March, 93 days in all.
  const [from, to] = first > second ? [second, first] : [first, second];
  if (rangeDays(from, to) <= MAX_RANGE_DAYS) return { from, to };
  return changed === 'from'
    ? { from, to: upTo(localMidnight(from, MAX_RANGE_DAYS - 1), latest) }
    : { from: localMidnight(to, 1 - MAX_RANGE_DAYS), to };
}

export const localDayText = (date: Date, lang: string): string =>
  `${date.getDate()} ${monthName(date.getMonth() + 1, lang)}`;

export const rangeText = (from: Date, to: Date, lang: string): string =>
  `${goalPeriod(from) === goalPeriod(to) ? from.getDate() : localDayText(from, lang)} – ${localDayText(to, lang)}`;

const local = (date: Date, lang: string, options: Intl.DateTimeFormatOptions): string =>
  toLatinDigits(formatLocalDate(date, lang, options));

export function dayLabel(day: string, lang: string): string {
  const noon = new Date(dateOfDay(day).setHours(12));
  return local(noon, lang, { weekday: 'long', month: 'long', day: 'numeric' });
}

export function timeLabel(instant: string | null, lang: string): string {
  // `new Date(null)` would be 1970, so a missing instant is made invalid and ends as an empty
  // text.
  const date = new Date(instant ?? Number.NaN);
  return Number.isNaN(date.getTime()) ? '' : local(date, lang, { hour: 'numeric', minute: '2-digit' });
}
