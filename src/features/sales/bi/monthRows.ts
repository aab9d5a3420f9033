/*
 * Describes the monthly rows of an answer and works out sums and growth for a period from them.
 * Rows are first given a year-month key and sorted by it, then narrowed to the period's keys; sums
 * and growth both start from that selection. A missing figure travels as null through each step,
 * so a result is either complete over the selected rows or null.
 */
import { z } from 'zod';

import { flag, money, month, number, text } from '@/core/feature/members';
import { lenientList } from '@/core/feature/schema';
import { mValue } from '@/core/format/figures';
import type { Money } from '@/core/format/money';
import { periodParts } from '@/core/format/periods';
import { ratio } from '@/ui/chart/heroVM';

import { biBlocks } from '../blocks';
import type { FigureContext } from '../figureContext';
import { type BiPeriod, periodKeys, yearMonthKey } from '../period';
import { periodClosed } from '../periodLabels';
import { tabSchema } from './tabSchema';

/**
 * Last year's figures can come in two ways, as `ly_` fields or inside `prior_years`; `lastYearOf`
 * settles which to use.
 */
export const MonthRowSchema = z.object({
  period: month,
  month: number,
  sales: money,
  pieces: number,
  target: money,
  target_pieces: number,
  pct: number,
  achievement_pct: number,
  pieces_pct: number,
  target_source: text,
  ly_sales: money,
  ly_pieces: number,
  ly_growth_pct: number,
  ly_pieces_growth_pct: number,
  prior_years: lenientList(z.object({ year: z.int(), sales: money, pieces: number })),
  ghost: flag,
});
export type ErpMonthRow = z.output<typeof MonthRowSchema>;

/** The totals that a hero is made of. */
export const heroTotals = { ...biBlocks, sales: money, pieces: number, achievement_pct: number, pieces_pct: number };

export const MonthlyTabSchema = tabSchema(MonthRowSchema, {
  ...heroTotals,
  share_of_filtered_pct: number,
  pieces_share_of_filtered_pct: number,
});
export type MonthlyTab = z.output<typeof MonthlyTabSchema>;

export interface TrendEntry {
  readonly key: string;
  readonly year: number;
  readonly month: number;
  readonly row: ErpMonthRow;
}

/** Oldest first. A row that names no year belongs to the one that was asked for. */
export function trendRows(rows: readonly ErpMonthRow[], { year }: Pick<BiPeriod, 'year'>): TrendEntry[] {
  return rows
    .flatMap((row) => {
      // Asked for 2026, a row with only month 10 gets the key of October 2026. A row with neither
      // field falls to month 0, and a key that `periodParts` cannot read drops its row.
      const key = row.period ?? yearMonthKey(year, row.month ?? 0);
      const parts = periodParts(key);
      return parts ? { key, ...parts, row } : [];
    })
    .toSorted((a, b) => (a.key < b.key ? -1 : 1));
}

/**
 * Sales and pieces are settled apart, so one may come from the row's own field and the other from
 * `prior_years`. Null if neither has it.
 */
export function lastYearOf({ row, year }: TrendEntry) {
  const prior = row.prior_years.find((each) => each.year === year - 1);
  return { sales: row.ly_sales ?? prior?.sales ?? null, pieces: row.ly_pieces ?? prior?.pieces ?? null };
}

/**
 * Ghost rows are left out here, so they never enter a sum or a growth.
 */
function entriesIn(rows: readonly ErpMonthRow[], period: BiPeriod): TrendEntry[] {
  const keys = periodKeys(period);
  return trendRows(rows, period).filter(({ key, row }) => keys.includes(key) && !row.ghost);
}

/** Null as soon as one is missing: a part must not pass for the whole. */
const sumOf = (figures: readonly (number | null)[]): number | null =>
  figures.length === 0 || figures.includes(null) ? null : figures.reduce<number>((sum, each) => sum + (each ?? 0), 0);

export function sumRange(
  rows: readonly ErpMonthRow[],
  period: BiPeriod,
): { sales: Money | null; pieces: number | null } {
  const entries = entriesIn(rows, period);
  // An amount in another currency counts as missing, which voids the sum instead of mixing
  // currencies. The pieces are not affected.
  const amount = sumOf(entries.map(({ row: { sales } }) => (sales?.currency === 'IQD' ? sales.amount : null)));
  return {
    sales: amount === null ? null : { amount, currency: 'IQD' },
    pieces: sumOf(entries.map(({ row }) => row.pieces)),
  };
}

/** Growth against the same months of last year, once the period is closed. */
export function periodYoy(
  ctx: FigureContext,
  rows: readonly ErpMonthRow[],
  period: BiPeriod,
  isMoney: boolean,
): number | null {
  // Comes before any figure is read: months still running would be set against full ones.
  if (!periodClosed(ctx, period)) return null;
  const entries = entriesIn(rows, period);
  // A growth given by the answer is used for one month only, since the percentages of several
  // months cannot be added up.
  const told = entries.length === 1 ? entries[0]?.row[isMoney ? 'ly_growth_pct' : 'ly_pieces_growth_pct'] : null;
  // Takes a row as well as the result of `lastYearOf`, so both sums below are made in the same
  // unit.
  const figure = ({ sales, pieces }: Pick<ErpMonthRow, 'sales' | 'pieces'>) => (isMoney ? mValue(sales) : pieces);
  const [sum, before] = [sumOf(entries.map(({ row }) => figure(row))), sumOf(entries.map(lastYearOf).map(figure))];
  // A given growth wins, even 0. Otherwise sales of 90 after 60 give the ratio of 30 to 60, which
  // is 50.
  return told ?? (sum === null || before === null ? null : ratio(sum - before, before));
}
