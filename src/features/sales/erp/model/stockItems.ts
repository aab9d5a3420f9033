/*
 * Builds the stock tab: an expiry alert, tiles with the totals, a row for each product and a
 * closing rule. A product with numbered batches lists them line by line, each with its expiry and
 * hold; otherwise it is summed up by store and nearest expiry. Expiry is measured against
 * `ctx.now`, by calendar days in Baghdad for the batch tones and by elapsed time for the pill on a
 * product.
 */
import { lookUp } from '@/core/feature/lookUp';
import { isolate } from '@/core/format/bidi';
import { baghdadDay } from '@/core/format/days';
import { num, pcs } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { pick } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { items, section } from '@/ui/read/cells/items';
import type { RankRow } from '@/ui/read/cells/RankCell';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { type ErpBatch, expiryMonth, HOLD_LABEL } from '../../batchVM';
import { storeName } from '../../bi/storeName';
import { tilesItem } from '../../itemBuilders';
import type { TabBody } from '../data/erpSchemas';

type Stock = TabBody<'stock'>;

/**
 * Sixty days, used only for products without batch lines; batches go by calendar months.
 */
const SOON_MS = 60 * 24 * 60 * 60 * 1000;

/** Amber within three calendar months. */
export function expiryTone(expiry: string | null, now: number): 'red' | 'amber' | 'neutral' | null {
  // Both sides become plain calendar days, so the hour of reading does not matter.
  const [last, today] = [dayParts(expiry), dayParts(baghdadDay(now))];
  if (!last || !today) return null;
  const end = Date.UTC(last.year, last.month - 1, last.day);
  // `Date.UTC` counts months from 0 and carries any excess into the next year, so three months
  // after November is February.
  const inMonths = (months: number) => Date.UTC(today.year, today.month - 1 + months, today.day);
  // A batch that expires today is still amber and turns red tomorrow. On 10 May, 9 August is amber
  // and 10 August neutral.
  return end < inMonths(0) ? 'red' : end < inMonths(3) ? 'amber' : 'neutral';
}

/**
 * Gives a list of one or none for `flatMap`; a batch without a number has no line.
 */
function batchLine(ctx: ViewContext, batch: ErpBatch, at: number): NonNullable<RankRow['lines']> {
  if (!batch.batch_no) return [];
  const [tone, hold] = [expiryTone(batch.expiry, ctx.now), tx(ctx, lookUp(HOLD_LABEL, batch.hold))];
  // A store without a label keeps its raw name.
  const store = storeName(ctx, batch.store) ?? batch.store ?? '';
  const n1 = expiryMonth(ctx, batch.expiry);
  // The position in the key keeps two lines with the same batch number apart. On an expired batch
  // the hold is toned down to stone, so that red marks the expiry alone.
  return [
    {
      key: `${at}:${batch.batch_no}`,
      text: ctx.t('sales.batch_store_pcs', {
        batch: isolate(batch.batch_no),
        store,
        pcs: pcs(ctx, batch.on_hand) ?? '',
      }),
      expiry: tone && { text: ctx.t(tone === 'red' ? 'sales.expired_n1' : 'sales.expires_n1', { n1 }), tone },
      hold: hold ? { text: hold, tone: tone === 'red' ? 'stone' : 'red' } : null,
    },
  ];
}

function productRow(ctx: ViewContext, row: Stock['rows'][number]): RankRow {
  const { sku_code: key, nearest_expiry: nearest } = row;
  const base = {
    key,
    rank: null,
    title: pick(row.name, ctx.lang) || key,
    value: num(ctx, row.on_hand),
    unit: ctx.t('sales.pcs'),
    target: null,
  };
  const lines = row.batch_list.flatMap((batch, at) => batchLine(ctx, batch, at));
  // The batch lines already name stores and dates, so the summary is left out.
  if (lines.length > 0) return { ...base, meta: null, lines };
  const n1 = expiryMonth(ctx, nearest);
  const expires = n1 && ctx.t('sales.expires_n1', { n1 });
  // Trimming removes the space left behind when a store has no count.
  const stores = row.stores.map(({ store, on_hand }) =>
    `${storeName(ctx, store) ?? store} ${num(ctx, on_hand) ?? ''}`.trim(),
  );
  // A missing date parses to NaN, which fails the comparison, so there is no pill.
  const isSoon = Date.parse(nearest ?? '') - ctx.now < SOON_MS;
  return {
    ...base,
    meta: joined(...stores, expires),
    subPill: expires && isSoon ? { text: expires, tone: 'amber' } : null,
  };
}

function tilesOf(ctx: ViewContext, { rows, totals: { on_hand: all, on_hold: held, expired } }: Stock): ReadItem | null {
  const tile = (key: string, label: TextKey, figure: number | null) => ({
    key,
    label: ctx.t(label),
    figure: num(ctx, figure),
  });
  // Counts different stores over all products, not entries.
  const stores = new Set(rows.flatMap((row) => row.stores.map(({ store }) => store))).size;
  // Without a total, or with neither held nor expired pieces known, nothing can be split off and
  // one tile shows the total. Otherwise 100 in stock with 20 held and 5 expired leaves 75
  // sellable. One unknown part counts as 0, and the result never goes below 0.
  const parts =
    all === null || (held === null && expired === null)
      ? [tile('on_hand', 'sales.pieces_in_stock', all)]
      : [
          tile('sellable', 'sales.pieces_sellable', Math.max(0, all - (held ?? 0) - (expired ?? 0))),
          tile('on_hold', 'sales.pieces_on_hold', held ?? 0),
          tile('expired', 'sales.pieces_expired', expired ?? 0),
        ];
  return tilesItem('kpis', [...parts, stores > 0 && tile('stores', 'sales.stores', stores)], 2);
}

export function stockItems(ctx: ViewContext, body: Stock): ReadItem[] {
  const [soon, later] = [body.totals.expiring_30 ?? 0, body.totals.expiring_120 ?? 0];
  // The day limits are formatted like the piece counts, so all four numbers in the sentence look
  // alike.
  const [n1, n2, n3, n4] = [soon, 30, later, 120].map((figure) => num(ctx, figure));
  // One positive count is enough for the alert, so the other may read 0.
  return items(
    (soon > 0 || later > 0) && {
      type: 'alert',
      key: 'expiry',
      text: ctx.t('sales.n1_pcs_expire_within_n2_days', { n1, n2, n3, n4 }),
    },
    tilesOf(ctx, body),
    section(
      'stock',
      ctx.t('sales.products_and_batches'),
      'rank',
      body.rows.map((row) => productRow(ctx, row)),
    ),
    { type: 'rule', key: 'rule', text: ctx.t('sales.stock_is_quantities_only_so_everyone') },
  );
}
