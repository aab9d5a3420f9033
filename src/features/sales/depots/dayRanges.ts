/*
 * Works out, recognises and labels ranges of Baghdad days for the depot pages. Days are YYYY-MM-DD
 * strings, so plain string comparison puts them in order. shortcutRange turns a shortcut into days
 * and shortcutOf goes back by trying the shortcuts in turn; rangeOf and pickDay keep the start
 * from passing the end.
 */
import { addDays, baghdadDay } from '@/core/format/days';
import { monthYear } from '@/core/format/figures';
import { currentPeriod, dayParts, nextPeriod, previousPeriod, shiftPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { dayRange } from '@/core/format/when';

import { baghdadMonth } from '../period';

/** Days in Baghdad, both ends included. */
export interface DayRange {
  readonly from: string;
  readonly to: string;
}

/** Of two that give the same days, the earlier one is named. */
export const DAY_SHORTCUTS = {
  this_month: 'sales.this_month',
  last_month: 'sales.last_month',
  this_quarter: 'sales.this_quarter',
  last_3_months: 'sales.last_3_months',
  ytd: 'sales.bi_ytd',
} as const;
type DayShortcut = keyof typeof DAY_SHORTCUTS;
export const DAY_SHORTCUT_KEYS = Object.keys(DAY_SHORTCUTS) as readonly DayShortcut[];

/**
 * A past month runs to its last day, found as the day before the next month's first; the current
 * month stops at today.
 */
export const periodRange = (now: number, period: string): DayRange => ({
  from: `${period}-01`,
  to: period === currentPeriod(now) ? baghdadDay(now) : addDays(`${nextPeriod(period)}-01`, -1),
});

export function shortcutRange(now: number, key: DayShortcut): DayRange {
  const current = currentPeriod(now);
  if (key === 'last_month') return periodRange(now, previousPeriod(current));
  // Full months gone by this year, which is also how far January lies back. In August it is 7, and
  // 7 % 3 = 1 starts the quarter in July.
  const before = baghdadMonth(now).month - 1;
  const back = { this_month: 0, this_quarter: before % 3, last_3_months: 2, ytd: before }[key];
  return { from: `${shiftPeriod(current, -back)}-01`, to: baghdadDay(now) };
}

export const shortcutOf = (now: number, range: DayRange): DayShortcut | null =>
  DAY_SHORTCUT_KEYS.find((key) => {
    const { from, to } = shortcutRange(now, key);
    return from === range.from && to === range.to;
  }) ?? null;

/** Of a link: what is no range up to today gives this month. */
export const rangeOf = (now: number, from: string | null, to: string | null): DayRange =>
  from && to && dayParts(from) && dayParts(to) && from <= to && to <= baghdadDay(now)
    ? { from, to }
    : shortcutRange(now, 'this_month');

/** The other end gives way. */
export const pickDay = ({ from, to }: DayRange, end: keyof DayRange, day: string): DayRange =>
  end === 'from' ? { from: day, to: day > to ? day : to } : { from: day < from ? day : from, to: day };

export function dateButton(ctx: ViewContext, range: DayRange) {
  // This month and last month are headed by the month's name, as is any unnamed range that stays
  // within one month. An unnamed range across months has no head.
  const [shortcut, month] = [shortcutOf(ctx.now, range), range.from.slice(0, 7)];
  const named =
    shortcut && shortcut !== 'this_month' && shortcut !== 'last_month' ? ctx.t(DAY_SHORTCUTS[shortcut]) : null;
  return {
    head: named ?? (range.to.startsWith(month) ? monthYear(ctx, month) : null),
    range: dayRange(ctx, range.from, range.to),
  };
}
