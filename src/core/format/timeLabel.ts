import { lastValue } from '@/core/feature/lastValue';

import { monthChipKey, weekdayChipKey, weekdayKey } from './calendarKeys';
import { baghdadParts, type Instant } from './dates';
import { baghdadDay, clock, DAY_MS, dayDiff, weekdayOf } from './days';
import { moneyText as money, moneyNumber as figure, type Money, type MinorMoney } from './money';
import { NBSP } from './numbers';
import { dayParts } from './periods';
import { tx, type ViewContext } from './viewContext';

// How lists say when something was, in the days of Baghdad.

/** After this time a request has waited too long. */
export const OVERDUE_MS = 2 * DAY_MS;

/** Whole days; null for what is no time. */
export function daysAgo(now: Instant, iso: string | null | undefined): number | null {
  const days = dayDiff(baghdadDay(iso), baghdadDay(now));
  return Number.isNaN(days) ? null : days;
}

/** As `daysAgo`, but a moment in the future counts as today. */
export function daysSince(iso: string | null | undefined, now: number): number | null {
  const days = daysAgo(now, iso);
  return days === null ? null : Math.max(0, days);
}

export const TIME_GROUPS = ['today', 'week', 'earlier'] as const;
export type TimeGroup = (typeof TIME_GROUPS)[number];

/** When the groups begin. Worked out once for a list of thousands. */
const startsOf = lastValue((day: string) => {
  const today = Date.parse(`${day}T00:00:00+03:00`);
  return { today, week: today - 6 * DAY_MS };
});

/** `at` in epoch milliseconds. */
export function groupAt(now: number, at: number): TimeGroup {
  const { today, week } = startsOf(baghdadDay(now));
  if (at >= today || Number.isNaN(at)) return 'today';
  return at >= week ? 'week' : 'earlier';
}
export const groupOf = (now: number, iso: string): TimeGroup => groupAt(now, Date.parse(iso));

/** "14:05", "Yesterday", "Monday" or "5 Mar". */
export function timeLabel(ctx: ViewContext, iso: string | null | undefined): string | null {
  const parts = baghdadParts(iso);
  const days = daysAgo(ctx.now, iso);
  if (!parts || days === null) return null;
  if (days <= 0) return clock(iso);
  if (days === 1) return tx(ctx, 'common.yesterday');
  if (days < 7) return tx(ctx, weekdayKey(parts.weekday));
  const month = tx(ctx, monthChipKey(parts.month));
  return month && `${parts.day}${NBSP}${month}`;
}

export const isOverdue = (now: number, iso: string | null | undefined): boolean =>
  now - Date.parse(iso ?? '') >= OVERDUE_MS;

/** "Fri 7 Mar" of a day text, the figure not isolated as in `dateShort`. */
export function shortDate(ctx: ViewContext, day: string | null | undefined): string | null {
  const parts = dayParts(day);
  const weekday = parts && day ? tx(ctx, weekdayChipKey(weekdayOf(day))) : null;
  const month = parts && tx(ctx, monthChipKey(parts.month));
  return weekday && month ? `${weekday} ${parts.day} ${month}` : null;
}

/** Nobody asks for less than nothing: such an amount is a mistake, and not shown. */
const minor = (amount: Money | null | undefined): MinorMoney | null =>
  amount && amount.amount >= 0 ? { minor: amount.amount, currency: amount.currency } : null;

export const moneyText = (ctx: ViewContext, amount: Money | null | undefined): string | null =>
  money(ctx, minor(amount));
export const moneyNumber = (amount: Money | null | undefined): string | null => figure(minor(amount));
