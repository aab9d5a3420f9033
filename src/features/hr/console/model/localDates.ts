import { toLatinDigits } from '@/core/format/bidi';
import { formatLocalDate, twoDigits } from '@/core/format/dates';
import { dayParts } from '@/core/format/periods';

// The console goes by the phone's own calendar and zone, unlike the rest of the app.

/** A bare day is that day in every zone; an instant is the day that it falls on here. */
export function localDate(value: string, lang: string, options: Intl.DateTimeFormatOptions): string {
  const parts = dayParts(value);
  const date = parts ? new Date(parts.year, parts.month - 1, parts.day) : new Date(value);
  return toLatinDigits(formatLocalDate(date, lang === 'ar' ? 'ar-IQ' : 'en-US', options));
}

/** The month on the phone's calendar, as 2026-03. */
export function currentMonth(now: number): string {
  const today = new Date(now);
  return `${today.getFullYear()}-${twoDigits(today.getMonth() + 1)}`;
}

/** "Mar 2025". */
export const monthLabel = (year: number, month: number, lang: string): string =>
  localDate(`${year}-${twoDigits(month)}-01`, lang, { month: 'short', year: 'numeric' });
