import { isolate } from '@/core/format/bidi';
import { addDays, dmy, isRealDate, weekdayOf } from '@/core/format/days';

/** Open while only its first day is chosen. */
export interface DayRange {
  readonly from: string;
  readonly to: string | null;
}
export interface Days extends DayRange {
  readonly to: string;
}

export const PERIODS = ['today', 'week', 'month', 'prev_month', 'range'] as const;
export interface PeriodChoice {
  readonly period: (typeof PERIODS)[number];
  readonly picked: DayRange | null;
}

export function tapRange(range: DayRange | null, day: string): DayRange {
  if (!range || range.to !== null) return { from: day, to: null };
  return day < range.from ? { from: day, to: range.from } : { from: range.from, to: day };
}

const firstOf = (day: string) => `${day.slice(0, 7)}-01`;

export function periodRange(period: PeriodChoice['period'], today: string, picked: DayRange | null): Days {
  if (period === 'week') return { from: addDays(today, -((weekdayOf(today) + 1) % 7)), to: today };
  if (period === 'month') return { from: firstOf(today), to: today };
  if (period === 'range' && picked) return { from: picked.from, to: picked.to ?? picked.from };
  if (period !== 'prev_month') return { from: today, to: today };
  const to = addDays(firstOf(today), -1);
  return { from: firstOf(to), to };
}

/** The named period that a link's two days stand for. */
export function startPeriod(from: string, to: string, today: string): PeriodChoice {
  if (!isRealDate(from) || !isRealDate(to)) return { period: 'month', picked: null };
  const period = PERIODS.find((name) => {
    const days = periodRange(name, today, { from, to });
    return days.from === from && days.to === to;
  });
  return period && period !== 'range' ? { period, picked: null } : { period: 'range', picked: { from, to } };
}

export const daysText = ({ from, to }: Days): string =>
  [...new Set([from, to])].map((day) => isolate(dmy(day))).join(' – ');
