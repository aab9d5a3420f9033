/*
 * Compares the net sales of a closed month with an earlier month, one card for each source that
 * has a figure. basePeriod names the month to compare with, and the caller supplies the amounts
 * already paired as now and before. For a month that is still open the result is a single message
 * instead of cards.
 */
import { changePct, deltaTone, millions, monthOf, monthYear, mValue, num, pct } from '@/core/format/figures';
import { isClosedPeriod, monthGonePct, previousPeriod, sameMonthLastYear, shiftPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import type { ReadItem } from '@/ui/read/cells/readItem';

import type { Pair } from '../data/useMonthPair';

export type CompareMode = 'mom' | 'yoy';

/** The current month and so many before it, the newest first. */
export const reportMonths = (current: string, count = 12): string[] =>
  Array.from({ length: count + 1 }, (_, at) => shiftPeriod(current, -at));

/**
 * For 2026-11, 'mom' gives 2026-10 and 'yoy' gives 2025-11.
 */
export const basePeriod = (period: string, mode: CompareMode): string =>
  mode === 'mom' ? previousPeriod(period) : sameMonthLastYear(period);

interface Input {
  readonly period: string;
  readonly mode: CompareMode;
  readonly alpha: Pair | null;
  readonly vendaro: Pair | null;
}

export function reportsVM(ctx: ViewContext, { period, mode, ...pairs }: Input): ReadItem[] {
  // Part of a month set against a whole one would look like a fall, so an open month returns
  // before any card is built and tells how much of it has gone.
  if (!isClosedPeriod(period, ctx.now)) {
    const words = { month: monthOf(ctx, period), pct: pct(ctx, monthGonePct(ctx.now)) };
    return [
      {
        type: 'centre',
        key: 'open_month',
        icon: 'clock',
        title: ctx.t('sales.month_not_closed', words),
        body: ctx.t('sales.month_pct_gone', words),
      },
    ];
  }
  // A comparison across years needs the year in the name, as both months are called the same.
  const month = (mode === 'mom' ? monthOf : monthYear)(ctx, basePeriod(period, mode));
  // A source needs a current figure to get a card. A missing earlier figure costs the card its
  // delta and meta line but not its place.
  const cards = (['alpha', 'vendaro'] as const).filter((key) => millions(pairs[key]?.now) !== null);
  return cards.map((key) => {
    const { now, before } = pairs[key] ?? {};
    const [change, amount] = [changePct(mValue(now), mValue(before)), num(ctx, millions(before))];
    // Rounding is for the text; the tone is worked out from the exact change. The sign is always
    // shown, so a rise carries its plus.
    const text = change === null ? null : pct(ctx, Math.round(change), 0, 'always');
    // With both pairs present alpha opens the group and vendaro closes it; a pair that stands
    // alone does both.
    return {
      type: 'compare',
      key,
      title: ctx.t(`sales.${key}_net_sales`),
      figure: num(ctx, millions(now)),
      unit: ctx.t('sales.m_iqd'),
      delta: text ? { text, tone: deltaTone(change ?? 0) } : null,
      meta: amount && ctx.t('sales.month_amount', { month, amount: ctx.t('sales.amount_m_iqd', { amount }) }),
      first: key === 'alpha' || !pairs.alpha,
      last: key === 'vendaro' || !pairs.vendaro,
    };
  });
}
