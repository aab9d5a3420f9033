import { isolateRuns } from '@/core/format/bidi';
import { baghdadParts, formatWeekday, type Instant, monthName } from '@/core/format/dates';
import { dayParts } from '@/core/format/periods';

// Days and months in Baghdad, as the area writes them. Each is null for what is no day or moment.

type Written = string | null | undefined;

/** A day alone is read at noon, so that it is the same day in every zone. */
const partsOf = (at: Written) => (at ? baghdadParts(dayParts(at) ? `${at}T12:00:00Z` : at) : null);

/** "5 Mar" */
export function shortDate(lang: string, at: Written): string | null {
  const parts = partsOf(at);
  return parts && isolateRuns(`${parts.day} ${monthName(parts.month, lang, 'short')}`, lang);
}

/** "Thursday 5 March", the weekday as it is given */
export function longDay(lang: string, weekday: string, at: Written): string | null {
  const parts = partsOf(at);
  return parts && isolateRuns(`${weekday} ${parts.day} ${monthName(parts.month, lang)}`, lang);
}

/** "Mar 2026" */
export function monthYear(lang: string, at: Written): string | null {
  const parts = partsOf(at);
  return parts && isolateRuns(`${monthName(parts.month, lang, 'short')} ${parts.year}`, lang);
}

/** "March 2026", "Jan – Mar 2026" or "Dec 2025 – Feb 2026", of two days */
export function monthSpan(lang: string, fromDay: string, toDay: string): string {
  const [from, to] = [dayParts(fromDay), dayParts(toDay)];
  if (!from || !to) return '';
  const short = (month: number) => monthName(month, lang, 'short');
  const isOneYear = from.year === to.year;
  const span =
    isOneYear && from.month === to.month
      ? `${monthName(from.month, lang)} ${from.year}`
      : `${short(from.month)}${isOneYear ? '' : ` ${from.year}`} – ${short(to.month)} ${to.year}`;
  return isolateRuns(span, lang);
}

/** "5 Mar 2026", "5 – 9 Mar 2026", "30 Mar – 2 Apr 2026", or with both years */
export function daySpan(lang: string, fromDay: string, toDay: string): string {
  const [from, to] = [dayParts(fromDay), dayParts(toDay)];
  if (!from || !to) return '';
  const end = `${to.day} ${monthName(to.month, lang, 'short')} ${to.year}`;
  const month = monthName(from.month, lang, 'short');
  let start = `${from.day} – `;
  if (from.year !== to.year) start = `${from.day} ${month} ${from.year} – `;
  else if (from.month !== to.month) start = `${from.day} ${month} – `;
  else if (from.day === to.day) start = '';
  return isolateRuns(start + end, lang);
}

/** The weekday of a moment in Baghdad: "Thu", in Arabic the whole name. */
export const weekdayLabel = (at: Instant, lang: string): string =>
  lang === 'ar' ? formatWeekday(at, lang) : formatWeekday(at, lang).slice(0, 3);
