/*
 * Holds the logic of the period picker as pure functions over a draft, which is a year and its
 * chosen months. Toggles, year changes and shortcuts each return a draft, and `pickerToPeriod`
 * turns the final one into the simplest period that covers the same months. The current time is
 * passed in as `now`, so that months which have not begun stay out.
 */
import { whole } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';

import {
  actualMonths,
  ALL_MONTHS,
  baghdadMonth,
  type BiPeriod,
  isFutureMonth,
  monthPeriod,
  periodKeys,
  quarterMonths,
  quarterPeriod,
  yearPeriod,
} from '../period';
import { type ErpMonthRow, trendRows } from './monthRows';

/** Months that have begun, ascending; none while the user edits. */
export type PeriodDraft = Omit<BiPeriod, 'kind'>;

/**
 * The order matters: `pickerToPeriod` takes the last match, so YTD has to stay behind the
 * quarters.
 */
export const SHORTCUTS = ['Q1', 'Q2', 'Q3', 'Q4', 'YTD'] as const;
type Shortcut = (typeof SHORTCUTS)[number];

export const pickerYears = (now: number): number[] => [baghdadMonth(now).year - 1, baghdadMonth(now).year];

export const draftOf = (of: PeriodDraft, now: number): PeriodDraft => ({
  year: of.year,
  months: actualMonths(of, now),
});

export function pickerToggle(draft: PeriodDraft, month: number, now: number): PeriodDraft {
  if (isFutureMonth(draft.year, month, now)) return draft;
  // Keeps a month when exactly one of the two holds: it was chosen, or it is the one toggled. From
  // [1, 2], toggling 2 gives [1] and toggling 3 gives [1, 2, 3], in calendar order.
  return { ...draft, months: ALL_MONTHS.filter((each) => draft.months.includes(each) !== (each === month)) };
}

export const pickerYear = ({ months }: PeriodDraft, year: number, now: number) => draftOf({ year, months }, now);

export const pickerShortcut = ({ year }: Pick<PeriodDraft, 'year'>, shortcut: Shortcut, now: number) =>
  draftOf({ year, months: shortcut === 'YTD' ? ALL_MONTHS : quarterMonths(Number(shortcut[1])) }, now);

export const shortcutEnabled = (year: number, shortcut: Shortcut, now: number): boolean =>
  pickerShortcut({ year }, shortcut, now).months.length > 0;

const distinct = ({ months }: PeriodDraft) => ALL_MONTHS.filter((month) => months.includes(month));

/**
 * The length check is needed because a quarter that has not begun has no months either, and would
 * match an empty draft.
 */
export const pickerActiveShortcuts = (draft: PeriodDraft, now: number): Shortcut[] =>
  SHORTCUTS.filter(
    (each) => draft.months.length > 0 && pickerShortcut(draft, each, now).months.join() === distinct(draft).join(),
  );

/** The whole year so far is recognised before a quarter. */
export function pickerToPeriod(draft: PeriodDraft, now: number): BiPeriod | null {
  const [{ year }, months] = [draft, distinct(draft)];
  if (months[0] === undefined) return null;
  if (months.length === 1) return monthPeriod(year, months[0]);
  // In March the months 1, 2 and 3 match both Q1 and YTD; the last match makes it the year.
  const shortcut = pickerActiveShortcuts(draft, now).at(-1);
  if (!shortcut) return { kind: 'months', year, months };
  return shortcut === 'YTD' ? yearPeriod(year) : quarterPeriod(year, Number(shortcut[1]));
}

/** The summed target of the drafted months. A row counts for its own year only, which is `year` when it names none. */
export function pickerTarget(
  ctx: ViewContext,
  read: { readonly rows: readonly ErpMonthRow[]; readonly year: number },
  draft: PeriodDraft,
  money: boolean,
): string | null {
  const entries = trendRows(read.rows, read);
  const found = periodKeys(draft).map((month) => entries.filter(({ key }) => key === month));
  // Every month needs exactly one row. A missing or doubled month gives no sum at all, not a wrong
  // one.
  if (found.some(({ length }) => length !== 1)) return null;
  const rows = found.flat().map(({ row }) => row);
  // One row without a money target moves the whole sum to pieces, so the two units never mix.
  // Money is added in millions: 250,000,000 and 300,000,000 give 550.
  const isMoney = money && rows.every(({ target }) => target !== null);
  const sum = rows.reduce(
    (all, row) => all + (isMoney ? (row.target?.amount ?? 0) / 1_000_000 : (row.target_pieces ?? 0)),
    0,
  );
  return sum > 0
    ? ctx.t(isMoney ? 'sales.bi_target_sum_m' : 'sales.bi_target_sum_pcs', { amount: whole(ctx, sum) })
    : null;
}
