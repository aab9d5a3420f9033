import { weekStart } from '@/core/format/days';

import { localDateStr, localMidnight } from '../../base/localDays';

// Days as 2026-03-05, by the phone's calendar.

export const parseDateStr = (day: string): Date => new Date(`${day}T00:00:00`);
export const addDaysStr = (day: string, days: number): string => localDateStr(localMidnight(parseDateStr(day), days));

export type PlanSpan = 'week' | 'month';

export function rangeAround(day: string, span: PlanSpan): { from: string; to: string } {
  if (span === 'week') return { from: weekStart(day), to: addDaysStr(weekStart(day), 6) };
  const date = parseDateStr(day);
  return { from: `${day.slice(0, 8)}01`, to: localDateStr(new Date(date.getFullYear(), date.getMonth() + 1, 0)) };
}

/** Whole weeks. Null stands for a day outside the range. */
export function weeksOf(from: string, to: string): (string | null)[][] {
  const weeks: (string | null)[][] = [];
  for (let start = weekStart(from); start <= to; start = addDaysStr(start, 7)) {
    const days = Array.from({ length: 7 }, (_, at) => addDaysStr(start, at));
    weeks.push(days.map((day) => (day >= from && day <= to ? day : null)));
  }
  return weeks;
}

/** Nothing is suggested for the past. */
export function suggestionRange(range: { from: string; to: string }, today: string): { from: string; to: string } {
  const from = range.from > today ? range.from : today;
  return { from, to: range.to >= from ? range.to : addDaysStr(from, 6) };
}
