/*
 * Builds the headline of the returns tab: the rate, its gauge, the change from the prior rate and
 * a line of quantities.
 */
import { compactNum, deltaTone, iso, millionsText, pcs, pct } from '@/core/format/figures';
import { plain } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

import type { TabBody } from '../data/erpSchemas';

export function returnsHeroVM(ctx: ViewContext, totals: TabBody<'returns'>['totals'], money: boolean) {
  const { rate_pct: rate, prior_rate_pct: prior, returned_pieces: returned } = totals;
  // A difference in percentage points, not a relative change: 4.5 after 6 is −1.5. Both rates are
  // needed.
  const points = rate === null || prior === null ? null : rate - prior;
  // Without money the amount is null, and the line below then gives the pieces alone.
  const [pieces, amount] = [compactNum(ctx, returned), money ? millionsText(ctx, totals.returned_value) : null];
  return {
    title: ctx.t('sales.returns'),
    rate: pct(ctx, rate, 1),
    /** A tenth of the pieces coming back fills the gauge. */
    fill: rate === null ? null : Math.min(100, rate * 10),
    delta:
      points === null
        ? null
        : {
            text: ctx.t('sales.bi_points', { delta: iso(ctx, plain(points, 1, 'always')) }),
            tone: deltaTone(points, false),
          },
    line: pieces && amount ? ctx.t('sales.bi_pcs_and_m', { pcs: pieces, amount }) : pcs(ctx, returned),
  };
}

/**
 * Derived from the function, so the two cannot drift apart.
 */
export type ReturnsHero = ReturnType<typeof returnsHeroVM>;
