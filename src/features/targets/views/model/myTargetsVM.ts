/*
 * Builds a representative's own month: a card with the totals, a row for each product with a
 * target, and a mark for the expected pace. Products are filtered first, and the card and the rows
 * then draw on the same filtered list, so their figures agree. Pieces sold outside the channel
 * count towards the share and the remainder but are not part of the main figure.
 */
import type { z } from 'zod';

import { counted, monthOf, num, plus } from '@/core/format/figures';
import { pick } from '@/core/format/names';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import { metaItem } from '@/features/sales/itemBuilders';
import { skuRow, wholePct } from '@/features/sales/skuRow';
import { soldPieces, targetsAlphaSourced } from '@/features/sales/targetsV2';
import { items, section } from '@/ui/read/cells/items';
import type { ReadItem } from '@/ui/read/cells/readItem';

import type { TargetsSchema } from '../../data/targetSchemas';

type OwnTargets = z.output<typeof TargetsSchema>;

/** Sold outside the channel: it counts towards the target. */
const outsidePieces = ({ outside_pieces: pieces }: Pick<OwnTargets['skus'][number], 'outside_pieces'>): number =>
  Math.max(0, pieces ?? 0);

export const notSetItem = (ctx: ViewContext): ReadItem => ({
  type: 'centre',
  key: 'not_set',
  icon: 'chart',
  title: ctx.t('sales.not_set'),
  body: null,
});

interface Options {
  /** The percent of the target that should be reached by today. */
  readonly expected: number | null;
  readonly v2?: boolean;
}

/** A representative's own month. */
export function myTargetsVM(ctx: ViewContext, { period, skus }: OwnTargets, { expected, v2 = false }: Options) {
  const title = ctx.t('sales.my_targets');
  const isAlpha = targetsAlphaSourced(v2, skus);
  const targeted = skus.flatMap((sku) => {
    // soldPieces decides which sold amount applies to the source of these targets; a null result
    // drops the product below.
    const sold = soldPieces(isAlpha, sku, sku.sold_pieces ?? 0);
    // A target must be above 0. This also keeps the total target above 0, so the share further
    // down never divides by zero.
    const isShown = sku.pieces !== null && sku.pieces > 0 && sold !== null;
    return isShown ? [{ sku, sold, target: sku.pieces, outside: outsidePieces(sku) }] : [];
  });
  if (targeted.length === 0) return { title, chip: null, items: [notSetItem(ctx)] };

  // The order of the names must match the order of the variables, since the cast hides a mix-up
  // from the type checker.
  const [sold, target, outside] = (['sold', 'target', 'outside'] as const).map((name) =>
    sumOf(targeted, (row) => row[name]),
  ) as [number, number, number];
  // Net returns count as 0 here. With 120 sold, 30 outside and a target of 300 the share is 50.
  const share = (100 * (Math.max(0, sold) + outside)) / target;
  // Returns do count here: -10 sold against 300 leaves 310 to go. Beyond the target the remainder
  // stops at 0 and its legend is dropped.
  const left = Math.max(0, target - sold - outside);
  const legend = [
    left > 0 ? ctx.t('sales.n1_pcs_to_go', { n1: num(ctx, left) }) : null,
    expected === null ? null : ctx.t('sales.expected_n1', { n1: wholePct(ctx, expected) }),
  ] as const;
  const card = {
    meta: monthOf(ctx, period),
    figure: num(ctx, sold) ?? '',
    unit: counted(ctx, 'today.of_n_pcs', target),
    pct: wholePct(ctx, share),
    fill: Math.min(100, share),
    marker: expected,
    legend: legend.some(Boolean) ? legend : null,
    a11y: null,
  };
  const rows = targeted.map((row) =>
    skuRow(ctx, {
      key: row.sku.sku_code,
      title: pick(row.sku.name, ctx.lang),
      sold: row.sold,
      target: row.target,
      expected,
      outside: row.outside,
    }),
  );
  return {
    title,
    chip: null,
    items: items(
      { type: 'card', key: 'mine', card },
      metaItem('outside', outside > 0 && ctx.t('osi.outside_vendaro', { n: plus(ctx, outside) })),
      section('every', ctx.t('sales.every_product'), 'sku', rows),
      expected !== null && {
        type: 'rule',
        key: 'pace',
        text: ctx.t('sales.the_line_where_you_should_be'),
        mark: 'pace',
      },
    ),
  };
}
