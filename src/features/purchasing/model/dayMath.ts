import { formatDate } from '@/core/format/dates';
import { addDays, baghdadDay, dayDiff, isRealDate } from '@/core/format/days';

type MaybeText = string | null | undefined;

/** The day with which a text begins. */
export function dayIn(text: MaybeText): string | null {
  const day = text?.slice(0, 10);
  return day && isRealDate(day) ? day : null;
}

export const isoFromToday = (now: number, offset: number): string => addDays(baghdadDay(now), offset);

/** Negative for a day that is past. */
export function daysUntil(text: MaybeText, now: number): number | null {
  const days = dayDiff(baghdadDay(now), dayIn(text) ?? '');
  return Number.isNaN(days) ? null : days;
}

export const dateText = (text: MaybeText, lang: string): string | null => (text ? formatDate(text, lang) : null);

/** A day as the limit of a date field. */
export const noonOf = (day: string): string => `${day}T12:00:00Z`;

/** Compares days or moments, the earliest first and the missing last. */
export const byDay = (a: string | null, b: string | null): number =>
  a === b ? 0 : a === null ? 1 : b === null || a < b ? -1 : 1;
