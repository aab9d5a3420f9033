/*
 * Builds the texts and figures that the stock cards show from the body of the stock tab. The total
 * on hand comes first, and the split into parts is worked out from it where the server gives no
 * figure. The expiry alert, the product cards and their batches are read from the same rows.
 * Nothing is kept between calls, so the same context and body go through the same steps again.
 */
import { isolate } from '@/core/format/bidi';
import { compactNum, pcs } from '@/core/format/figures';
import { pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { StockPart } from '@/ui/chart/StockSplit';

import { batchVM } from '../../batchVM';
import { barePeek } from '../../bi/peekOf';
import { biLinks } from '../../links';
import type { TabBody } from '../data/erpSchemas';

const BANDS = [
  ['12+', 'sales.bi_band_12'],
  ['6-12', 'sales.bi_band_6_12'],
  ['<6', 'sales.bi_band_under_6'],
  ['expired', 'sales.bi_band_expired'],
] as const;

function alertOf(ctx: ViewContext, { rows, totals }: TabBody<'stock'>): string | null {
  const { expiring_6m: expiring, expiring_soonest: first } = totals;
  // The soonest batch names its product only by code, so the name is looked up in the rows. If
  // there is no such batch, or its product is not listed, no row matches and the alert is left
  // out.
  const row = rows.find(({ sku_code }) => sku_code === first?.sku_code);
  if (!row || (expiring ?? 0) <= 0) return null;
  const name = run(row.name, ctx.lang) || isolate(row.sku_code);
  return ctx.t('sales.bi_expiry_alert', {
    pcs: compactNum(ctx, expiring),
    name,
    batch: isolate(first?.batch_no ?? ''),
  });
}

export function stockVM(ctx: ViewContext, body: TabBody<'stock'>) {
  const { rows, totals } = body;
  // A total of null falls back to the sum of the rows, where a row without a figure counts as 0. A
  // total of 0 is kept as it is.
  const onHand = totals.on_hand ?? rows.reduce((sum, row) => sum + (row.on_hand ?? 0), 0);
  // These two default to 0 because the sellable part is derived from them: 100 on hand, 20 held
  // and 5 expired leave 75. If they exceed the total, the part stops at 0 instead of going
  // negative.
  const [held, expired] = [totals.under_analysis ?? totals.on_hold ?? 0, totals.expired ?? 0];
  const parts = [
    ['sellable', 'sales.bi_sellable', totals.sellable ?? Math.max(0, onHand - held - expired)],
    ['analysis', 'sales.hold_analysis', held],
    ['soon', 'sales.bi_expires_6m', totals.expiring_6m],
    ['expired', 'sales.bi_expired', expired],
  ] as const;
  // Only the part that expires within six months can still be null here, and then it drops out of
  // the split. A part of 0 stays in.
  return {
    title: ctx.t('sales.bi_total_stock'),
    total: compactNum(ctx, onHand),
    totalLabel: ctx.t('sales.bi_pcs_in_stores'),
    split: parts.flatMap(([key, label, value]): StockPart[] =>
      value === null ? [] : [{ key, label: ctx.t(label), figure: compactNum(ctx, value) ?? '', value }],
    ),
    alert: alertOf(ctx, body),
    products: rows.map(({ sku_code: key, name, on_hand, batch_list }) => {
      const title = pick(name, ctx.lang) || key;
      return {
        key,
        title,
        total: pcs(ctx, on_hand),
        batches: batch_list.map((batch, at) => batchVM(ctx, batch, at)),
        peek: barePeek(ctx, { dim: 'sku', key, title, link: biLinks.product(key, title) }),
      };
    }),
    bands: BANDS.map(([band, label]) => ({ band, text: ctx.t(label) })),
    rule: ctx.t('sales.stock_is_quantities_only_so_everyone'),
  };
}

export type StockView = ReturnType<typeof stockVM>;
