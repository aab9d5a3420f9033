/*
 * Builds the view of a team's month when no target exists: the total sold, the day it runs to, and
 * the products sorted by pieces sold. The function does not check for a missing target itself;
 * teamHasNoTarget makes that test on the same pieces.
 */
import { baghdadParts } from '@/core/format/dates';
import { monthName, periodMonth } from '@/core/format/days';
import { run } from '@/core/format/names';
import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

import type { TeamPieces } from './teamPieces';

const ITEMS_PREVIEW = 4;

/** What a team sells, while nobody has set its targets. */
export function teamNoTargetVM(
  ctx: ViewContext,
  { items: products, top_skus: top, pieces_sold: sold }: Pick<TeamPieces, 'items' | 'top_skus' | 'pieces_sold'>,
  period: string | null,
  limit: number | null = ITEMS_PREVIEW,
) {
  // The full list is used when it has entries, otherwise the top products. toSorted copies, so the
  // readonly input keeps its order.
  const items = (products.length > 0 ? products : top).toSorted((a, b) => b.pieces_sold - a.pieces_sold);
  // Null lifts the limit. Six products with the default of 4 give four rows and the label for all
  // products; four or fewer give no label.
  const shown = limit === null ? items : items.slice(0, limit);
  const today = baghdadParts(ctx.now);
  return {
    title: ctx.t('kpi.team_sales_in_month', { month: periodMonth(ctx.t, period, ctx.now) }),
    source: ctx.t('today.vendaro'),
    figure: formatNumber(sold, ctx.lang),
    unit: ctx.t('kpi.pcs_to_day', { day: today?.day, month: today && monthName(ctx.t, today.month) }),
    note: ctx.t('kpi.no_target_yet'),
    rows: shown.map((item) => ({
      key: item.sku_id,
      name: run(item.name, ctx.lang),
      pieces: formatNumber(item.pieces_sold, ctx.lang),
    })),
    all: shown.length < items.length ? ctx.t('today.all_products') : null,
  };
}

export type TeamNoTargetView = ReturnType<typeof teamNoTargetVM>;
