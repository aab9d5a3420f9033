/*
 * Turns the answers of the older ERP screen's tabs into lists of read items: tiles, charts and
 * sections of rows. Each builder takes a money switch that chooses between dinars and pieces, and
 * most of them pass it on to the shared row and tile helpers. Names are picked in the language of
 * the context, with the code or key as the fallback where a title would be empty. The builders
 * only compute from their arguments, and the order within a returned list is the order on the
 * screen.
 */
import { isolate } from '@/core/format/bidi';
import { millions, mValue, num, pcs, pct, whole } from '@/core/format/figures';
import type { Money } from '@/core/format/money';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { clamp100, ratio } from '@/ui/chart/heroVM';
import { items, section } from '@/ui/read/cells/items';
import type { ReadItem } from '@/ui/read/cells/readItem';
import type { SkuRow } from '@/ui/read/cells/SkuCell';

import { trendRows } from '../../bi/monthRows';
import { tilesItem, trendItems } from '../../itemBuilders';
import { baghdadMonth, isFutureMonth } from '../../period';
import { chipMonth, longMonth } from '../../periodLabels';
import { skuRow, soldOfTarget, toneAt, wholePct } from '../../skuRow';
import type { ErpOverview, TabBody } from '../data/erpSchemas';
import { inMillions, withMillions } from './inMillions';

/**
 * Null means that the figure is not known, which differs from a sale of 0. The money paths pass
 * the null on, while a row of pieces against a target counts it as 0.
 */
interface Sold {
  readonly sales: Money | null;
  readonly pieces: number | null;
}

interface Named {
  readonly key: string;
  readonly title: string;
  readonly meta?: string | null;
}

/**
 * The text and the tone take the share as it comes, and only the bar's fill goes through the
 * clamp. So a share of 130 can still read as 130 while the bar stays within its track. A null
 * share gives no fill and the neutral tone, so that a missing figure does not look like a poor
 * result.
 */
const percentRow = (
  ctx: ViewContext,
  { key, title, meta = null }: Named,
  quantity: string | null,
  share: number | null,
): SkuRow => ({
  key,
  title: title || key,
  quantity,
  pct: wholePct(ctx, share),
  meta,
  fill: share === null ? null : clamp100(share),
  tone: share === null ? 'on' : toneAt(share),
  pace: null,
  target: null,
});

/** Dinars with the server's percentage, or pieces against their target. */
const ratioRow = (
  ctx: ViewContext,
  money: boolean,
  named: Named,
  row: Sold & { target_pieces: number | null },
  share: number | null,
) =>
  money
    ? percentRow(ctx, named, withMillions(ctx, row.sales), share)
    : skuRow(ctx, { ...named, title: named.title || named.key, sold: row.pieces ?? 0, target: row.target_pieces });

/**
 * The share must already be in the same unit as the money switch, since this only formats it. A
 * caller that passes the value share with pieces would put a wrong percentage beside the right
 * total.
 */
function totalTiles(ctx: ViewContext, money: boolean, { sales, pieces }: Sold, share: number | null): ReadItem | null {
  const figure = wholePct(ctx, share);
  const tiles = money
    ? [
        {
          key: 'sales',
          figure: inMillions(ctx, sales),
          unit: ctx.t('sales.m_iqd'),
          label: ctx.t('sales.net_sales_all_products'),
        },
        { key: 'ach', figure, label: ctx.t('sales.of_the_value_target') },
      ]
    : [
        { key: 'pieces', figure: num(ctx, pieces), label: ctx.t('sales.pieces_sold') },
        { key: 'ppct', figure, label: ctx.t('sales.of_the_pieces_target') },
      ];
  return tilesItem('kpis', tiles);
}

/** The overview. */
export function brandsItems(ctx: ViewContext, { totals, brands, mine }: ErpOverview, money: boolean): ReadItem[] {
  // In pieces mode a brand keeps the percentage row and shows its pieces against the target as the
  // quantity. The brand's target in units goes before its target in pieces.
  const rows = brands.map((row) => {
    const named = { key: row.brand_id, title: pick(row.name, ctx.lang) };
    if (money) return percentRow(ctx, named, withMillions(ctx, row.sales), row.achievement_pct);
    return percentRow(ctx, named, soldOfTarget(ctx, row.pieces, row.target_units ?? row.target_pieces), row.pieces_pct);
  });
  // The employee's own sales are listed only when the account is linked. Otherwise the list is
  // empty, whatever else came with the answer. These rows are in pieces in both modes and carry no
  // target.
  const own = (mine?.linked ? mine.skus : []).map(({ sku_code: key, name, pieces }) =>
    skuRow(ctx, { key, title: pick(name, ctx.lang) || key, sold: pieces ?? 0 }),
  );
  // The totals' percentage is switched together with the unit, because the tiles do not choose it
  // themselves.
  return items(
    totalTiles(ctx, money, totals, money ? totals.achievement_pct : totals.pieces_pct),
    section('brands', ctx.t('sales.by_brand'), 'sku', rows),
    section('mine', ctx.t('sales.my_sales'), 'sku', own),
  );
}

export function skuItems(ctx: ViewContext, { totals, rows }: TabBody<'sku'>, money: boolean): ReadItem[] {
  // The total share is worked out here from sales and target in the same unit, while each row
  // below brings its own percentage from the server.
  const share = money ? ratio(mValue(totals.sales), mValue(totals.target)) : ratio(totals.pieces, totals.target_pieces);
  const products = rows.map((row) =>
    ratioRow(
      ctx,
      money,
      { key: row.sku_code, title: pick(row.name, ctx.lang), meta: isolate(row.sku_code) },
      row,
      row.achievement_pct,
    ),
  );
  return items(totalTiles(ctx, money, totals, share), section('sku', ctx.t('sales.products'), 'sku', products));
}

export function monthlyItems(ctx: ViewContext, body: TabBody<'monthly'>, money: boolean): ReadItem[] {
  // Future months go before the last six are taken, or the chart could fill up with empty ones.
  // With January to December in the rows and August as the current month, the bars are March to
  // August and the list below runs from August back to January.
  const shown = trendRows(body.rows, { year: body.year ?? baghdadMonth(ctx.now).year }).filter(
    ({ year, month }) => !isFutureMonth(year, month, ctx.now),
  );
  // A month without a figure gets a bar of height 0, but its text is made from the null and not
  // from that 0, so the two cases can be told apart.
  const bars = shown.slice(-6).map(({ month, row }) => {
    const value = money ? millions(row.sales) : row.pieces;
    const target = money ? millions(row.target) : row.target_pieces;
    return { key: String(month), label: chipMonth(ctx, month), value: value ?? 0, text: whole(ctx, value), target };
  });
  // The line shows the target of the newest bar, and only for money. Without bars, or without a
  // target text, no line is composed.
  const amount = money ? whole(ctx, bars.at(-1)?.target) : null;
  const targetLine = amount && ctx.t('sales.line_monthly_target', { amount: ctx.t('sales.amount_m_iqd', { amount }) });
  // Money rows carry the pieces as a second line, so switching the unit does not hide them.
  const months = shown.map(({ month, row }) =>
    ratioRow(
      ctx,
      money,
      { key: `m${month}`, title: longMonth(ctx, month), meta: money ? pcs(ctx, row.pieces) : null },
      row,
      row.achievement_pct,
    ),
  );
  // The chart reads from old to new and the list from new to old. The reversal makes a new array
  // and leaves the first one as it was.
  return items(
    trendItems(
      ctx,
      'chart',
      ctx.t(money ? 'sales.net_sales_and_target' : 'sales.pieces_over_6_months'),
      bars,
      targetLine,
    ),
    section('months', null, 'sku', months.toReversed()),
  );
}

export function provinceItems(ctx: ViewContext, { rows }: TabBody<'province'>, money: boolean): ReadItem[] {
  // This sum is the denominator for provinces that come without a share. Sales of 30, 10 and null
  // add up to 40, so the first is measured as 30 of 40.
  const all = rows.reduce((sum, { sales }) => sum + (mValue(sales) ?? 0), 0);
  // The server's share goes before the derived one. In pieces mode the row is measured against its
  // target and the share is not used.
  const provinces = rows.map(({ province: { key, name }, ...row }) =>
    ratioRow(ctx, money, { key, title: pick(name, ctx.lang) }, row, row.share_pct ?? ratio(mValue(row.sales), all)),
  );
  // The note explains the share, which only the money rows show, so it is left out for pieces and
  // for an empty list.
  return items(
    section('provinces', null, 'sku', provinces),
    money && rows.length > 0 && { type: 'rule', key: 'share', text: ctx.t('sales.share_of_brand_note') },
  );
}

export function returnsItems(ctx: ViewContext, { totals, rows }: TabBody<'returns'>, money: boolean): ReadItem[] {
  // The rate is part of the tile's label, with one decimal. If it cannot be formatted, the label
  // falls back to the plain word, and the count of pieces still stands.
  const rate = pct(ctx, totals.rate_pct, 1);
  const label = rate ? ctx.t('sales.pieces_returned_pct', { pct: rate }) : ctx.t('sales.returns');
  const products = rows.map(({ sku_code: key, name, rate_pct, returned_pieces }) => ({
    key,
    rank: null,
    title: pick(name, ctx.lang) || key,
    meta: pct(ctx, rate_pct, 1),
    value: num(ctx, returned_pieces),
    unit: ctx.t('sales.pcs'),
    target: null,
  }));
  // The value of the returns is added only in money mode. The pieces are shown in both.
  return items(
    tilesItem('kpis', [
      { key: 'pieces', figure: num(ctx, totals.returned_pieces), label },
      money && {
        key: 'value',
        figure: inMillions(ctx, totals.returned_value),
        unit: ctx.t('sales.m_iqd'),
        label: ctx.t('sales.value_returned'),
      },
    ]),
    section('by_product', ctx.t('sales.by_product'), 'rank', products),
  );
}
