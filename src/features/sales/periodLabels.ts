/*
 * Puts periods into words: full titles, short chips, the name of what a period is compared with,
 * and the line for a change. Two moments matter and must not be mixed up. Whether a year needs
 * naming depends on now, while whether a period was closed depends on when its figures were read.
 * The texts come from the context's translations, with previousPeriod supplying the other side of
 * each comparison.
 */
import { monthChipKey, monthKey } from '@/core/format/calendarKeys';
import { counted, iso } from '@/core/format/figures';
import { isClosedPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';

import type { FigureContext } from './figureContext';
import { baghdadMonth, type BiPeriod, firstMonth, lastMonth, previousPeriod, quarterOf, yearMonthKey } from './period';

export const chipMonth = (ctx: ViewContext, month: number): string => ctx.t(monthChipKey(month));
export const longMonth = (ctx: ViewContext, month: number): string => ctx.t(monthKey(month));
export const yearText = (ctx: ViewContext, year: number): string => iso(ctx, String(year));

/** "Fourth quarter" */
export const quarterName = (ctx: ViewContext, q: number): string =>
  ctx.t(`sales.bi_quarter_name_${q as 1 | 2 | 3 | 4}`);
/** "Q4" */
export const quarterChip = (ctx: ViewContext, q: number): string => ctx.t('sales.bi_q_n', { n: iso(ctx, String(q)) });

/**
 * Meant for periods of kind quarter, where the first month is enough to find the number.
 */
const quarter = (period: BiPeriod) => quarterOf(firstMonth(period));

export function periodTitle(ctx: ViewContext, period: BiPeriod): string {
  const year = yearText(ctx, period.year);
  const [from, to] = [longMonth(ctx, firstMonth(period)), longMonth(ctx, lastMonth(period))];
  switch (period.kind) {
    case 'month':
      return from;
    case 'quarter':
      return ctx.t('sales.bi_quarter_range', { quarter: quarterName(ctx, quarter(period)), from, to });
    case 'year':
      // Only a past year stands alone; the current one is marked as still running.
      return period.year < baghdadMonth(ctx.now).year ? year : ctx.t('sales.bi_year_so_far', { year });
    default: {
      // Chosen months are listed one by one, so January and March 2025 read "Jan, Mar 2025".
      const months = period.months.map((month) => chipMonth(ctx, month)).join(ctx.t('sales.bi_list_sep'));
      return ctx.t('sales.bi_months_of_year', { months, year });
    }
  }
}

/**
 * The current year goes without saying: in 2026, January 2026 is "January", but January 2025 is
 * "January 2025".
 */
const withYear = (ctx: ViewContext, text: string, { year }: BiPeriod) =>
  year === baghdadMonth(ctx.now).year ? text : `${text} ${yearText(ctx, year)}`;

/** The title, and with a month or a quarter its year unless that is the current one. */
export const periodName = (ctx: ViewContext, period: BiPeriod): string =>
  period.kind === 'month' || period.kind === 'quarter'
    ? withYear(ctx, periodTitle(ctx, period), period)
    : periodTitle(ctx, period);

export function periodChip(ctx: ViewContext, period: BiPeriod): string {
  // A chip has less room than a title, so a quarter is cut to its number and chosen months to
  // their count, as in "2 months 2025".
  if (period.kind === 'quarter') return withYear(ctx, quarterChip(ctx, quarter(period)), period);
  if (period.kind !== 'months') return periodName(ctx, period);
  return withYear(ctx, counted(ctx, 'sales.bi_n_months', period.months.length) ?? '', period);
}

/** What the period is compared with. */
export function compareName(ctx: ViewContext, period: BiPeriod): string {
  // A month or quarter is compared with the one just before, whose name is given without a year,
  // even when it falls in the year before. Years and chosen months are compared with the same
  // months a year earlier, so there the year is what gets named.
  const before = previousPeriod(period);
  if (period.kind === 'month') return longMonth(ctx, firstMonth(before));
  if (period.kind === 'quarter') return quarterName(ctx, quarter(before));
  return ctx.t('sales.bi_same_period_of', { year: yearText(ctx, before.year) });
}

/** Whether the period was over when its figures were read. */
export const periodClosed = ({ readAt }: Pick<FigureContext, 'readAt'>, period: BiPeriod): boolean =>
  isClosedPeriod(yearMonthKey(period.year, lastMonth(period)), readAt);

/** What was read while the period ran has no pace to keep any more, and is not the whole either. */
export const endedSince = (ctx: FigureContext, period: BiPeriod): boolean =>
  !periodClosed(ctx, period) && periodClosed({ readAt: ctx.now }, period);

function shortName(ctx: ViewContext, period: BiPeriod): string {
  if (period.kind === 'month') return chipMonth(ctx, firstMonth(period));
  // For chosen months only the year is left, which is enough to tell the two sides apart, as they
  // share the same months.
  return period.kind === 'quarter' ? quarterChip(ctx, quarter(period)) : yearText(ctx, period.year);
}

/** A period under way is not held against a whole one. */
export function closedDelta(ctx: FigureContext, period: BiPeriod, delta: string | null): string | null {
  // Without a change to report, or while the period was still open at reading, there is no line at
  // all.
  if (!delta || !periodClosed(ctx, period)) return null;
  const [latest, previous] = [shortName(ctx, period), shortName(ctx, previousPeriod(period))];
  return ctx.t('sales.closed_months_delta', { latest, previous, delta });
}
