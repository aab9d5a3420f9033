import { sum } from '../company/by';
import { addMonths, daysIn, spanOf } from '../company/calendar';
import { dayAt } from '../sampleTime';
import { type Slice, isClosed, monthsFrom } from './slice';

// What the answers of both sources have in common.

export interface Figures {
  readonly net: number;
  readonly pieces: number;
}

export const iqd = (amount: number) => ({ amount: Math.round(amount), currency: 'IQD' });

/** With one decimal; null without a whole. */
export const percent = (part: number, whole: number | null | undefined): number | null =>
  whole && whole > 0 ? Math.round((1000 * part) / whole) / 10 : null;

export const growth = (now: number, before: number): number | null => percent(now - before, before);

/** To be spread: members that only those get who may see money. */
export const inMoney = <Members extends object>({ money }: Pick<Slice, 'money'>, members: Members): Partial<Members> =>
  money ? members : {};

export function rangeOf(slice: Slice) {
  const today = dayAt(slice.state);
  const days = slice.months.flatMap((month) => daysIn(spanOf(month)));
  const gone = days.filter((day) => day <= today);
  const expected_pct = Math.round((100 * gone.length) / days.length);
  return { from: days[0], to: days.at(-1), through: gone.at(-1), closed: isClosed(slice), expected_pct };
}

/** `targets`: one for each month of the slice, zero where there is none. */
export function targetBlock(slice: Slice, targets: readonly Figures[]) {
  const covered = targets.filter(({ pieces }) => pieces > 0).length;
  const months = { months_in_range: slice.months.length, months_with_target: covered };
  if (covered === 0) return { source: 'none', partial: false, ...months };
  return {
    source: 'brand_targets',
    partial: covered < slice.months.length,
    pieces: sum(targets, ({ pieces }) => pieces),
    ...inMoney(slice, { value: iqd(sum(targets, ({ net }) => net)) }),
    ...months,
  };
}

export const growthOf = (slice: Slice, now: Figures, before: Figures) => ({
  pieces_growth_pct: growth(now.pieces, before.pieces),
  ...inMoney(slice, { growth_pct: growth(now.net, before.net) }),
});

export const shareOf = (slice: Slice, part: Figures, all: Figures) => ({
  pieces_share_pct: percent(part.pieces, all.pieces),
  ...inMoney(slice, { share_pct: percent(part.net, all.net) }),
});

interface Counted {
  readonly now: Figures;
  /** Of `previousOf(slice)`. */
  readonly before: Figures;
  readonly targets: readonly Figures[];
  readonly isEmpty: boolean;
}

/** What every BI answer carries. */
export const biBlocks = (slice: Slice, { now, before, targets, isEmpty }: Counted) => ({
  range: rangeOf(slice),
  target: targetBlock(slice, targets),
  compare: { ...growthOf(slice, now, before), basis: isClosed(slice) ? 'prev_period' : 'same_days_prev_period' },
  data_through: dayAt(slice.state),
  empty_reason: isEmpty ? (slice.filtered ? 'filters_exclude_all' : 'no_sales') : null,
});

/** The months of a monthly tab: the whole year, and for a BI's month the five before it, across New Year. */
export function seriesOf({ year, bi, kind, months: [month] }: Slice): readonly string[] {
  const lead = bi && kind === 'month' && month ? monthsFrom(addMonths(month, -5), 5) : [];
  return [...new Set([...lead, ...monthsFrom(`${year}-01`, 12)])].toSorted();
}
