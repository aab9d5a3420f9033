import { baghdadParts, twoDigits, type Instant } from './dates';

/** A period is a month in Baghdad, written 2026-03: earlier and later compare as plain texts. */
const PERIOD = /^(\d{4})-(\d{2})$/;
const DAY = /^(\d{4}-\d{2})-(\d{2})$/;

/** The first period that targets are set for. */
export const TARGETS_FROM = '2026-10';
/** How many days before its start the next month may be planned. */
export const NEXT_MONTH_REMINDER_DAYS = 3;

export function periodParts(text: string | null | undefined): { year: number; month: number } | null {
  const match = PERIOD.exec(text ?? '');
  const month = Number(match?.[2]);
  return match && month >= 1 && month <= 12 ? { year: Number(match[1]), month } : null;
}

/** The three numbers of a day text. Whether the month has such a day is not checked. */
export function dayParts(text: string | null | undefined): { year: number; month: number; day: number } | null {
  const [, period, day] = DAY.exec(text ?? '') ?? [];
  const parts = periodParts(period);
  return parts && { ...parts, day: Number(day) };
}

export function currentPeriod(now: Instant): string {
  const parts = baghdadParts(now);
  return parts ? `${parts.year}-${twoDigits(parts.month)}` : '';
}

export function shiftPeriod(period: string, months: number): string {
  const parts = periodParts(period);
  if (!parts) return '';
  const index = parts.year * 12 + (parts.month - 1) + months;
  return `${Math.floor(index / 12)}-${twoDigits((index % 12) + 1)}`;
}

export const previousPeriod = (period: string): string => shiftPeriod(period, -1);
export const nextPeriod = (period: string): string => shiftPeriod(period, 1);
export const sameMonthLastYear = (period: string): string => shiftPeriod(period, -12);

export const targetsApply = (period: string): boolean => period >= TARGETS_FROM;
export const isClosedPeriod = (period: string, now: Instant): boolean => period < currentPeriod(now);

/** The last closed month and the one before it, when both have a row. */
export function closedPair<T extends { readonly period: string }>(
  rows: readonly T[],
  now: Instant,
): { latest: T; previous: T } | null {
  const current = currentPeriod(now);
  const closed = rows.filter(({ period }) => period < current);
  const latest = closed.at(-1);
  if (!latest) return null;
  const before = previousPeriod(latest.period);
  const previous = closed.find(({ period }) => period === before);
  return previous ? { latest, previous } : null;
}

function monthProgress(now: Instant): { day: number; days: number } {
  const parts = baghdadParts(now);
  if (!parts) return { day: 0, days: 31 };
  // day 0 of the next month is the last one of this
  return { day: parts.day, days: new Date(Date.UTC(parts.year, parts.month, 0)).getUTCDate() };
}

export function monthGonePct(now: Instant): number {
  const { day, days } = monthProgress(now);
  return Math.round((100 * day) / days);
}

export function inNextMonthReminderWindow(now: Instant): boolean {
  const { day, days } = monthProgress(now);
  return day > days - NEXT_MONTH_REMINDER_DAYS;
}

/** The periods that targets can be set for now. */
export function cmTargetPeriods(now: Instant): string[] {
  const current = currentPeriod(now);
  return inNextMonthReminderWindow(now) ? [current, nextPeriod(current)] : [current];
}
