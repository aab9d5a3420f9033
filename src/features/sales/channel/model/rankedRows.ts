/*
 * Turns sales rows of products and regions into ranked rows for a list. Each row begins as
 * shareRow's null defaults and is filled from valueRow, whose bar is a raw weight, or from
 * targetRow, whose bar measures against a target. Products are sorted and cut first, formatted
 * next and passed through `scale` last, because a weight only becomes a length once the whole list
 * is known. topProductsVM parses its items and joins that same path, while regions rank by pieces
 * and build their bars themselves.
 */
import { parseWith } from '@/core/feature/schema';
import { compactNum, mValue, pcs, pct, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { Money } from '@/core/format/money';
import { pick } from '@/core/format/names';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import { clamp100, ratio, targetBar } from '@/ui/chart/heroVM';

import { peekOf } from '../../bi/peekOf';
import type { ShareRow } from '../../bi/shareRow';
import { type VendaroRegionRow, type VendaroSkuRow, VendaroSkuRowSchema } from '../../channelTabs';
import type { FigureContext } from '../../figureContext';
import { figureOf, moneyLine, scale } from '../../figureOf';
import { vendaroLinks } from '../../links';
import { achievementShown, type BiPeriod } from '../../period';
import { compareName, periodClosed } from '../../periodLabels';
import { largestFirst } from '../../sums';
import type { KpiBlock } from '../data/channelSchemas';

/**
 * The given row is spread last, so whatever it carries replaces the null default.
 */
export const shareRow = (row: Pick<ShareRow, 'key' | 'rank' | 'title'> & Partial<ShareRow>): ShareRow => ({
  meta: null,
  value: null,
  unit: null,
  share: null,
  fill: null,
  peek: null,
  target: null,
  ...row,
});

/** A figure with its bar, which `scale` brings to length. */
export function valueRow(ctx: ViewContext, money: boolean, net: Money | null, pieces: number | null) {
  const { value, unit, weight } = figureOf(ctx, money, net, pieces);
  // With money shown the pieces move to the second line. Otherwise meta stays null, and
  // vendaroProductRowsVM uses that gap for the share of the target.
  return { value, unit, fill: weight, meta: money ? pcs(ctx, pieces) : null };
}

/**
 * Null means no target, and a target of zero counts as none, which also keeps zero out of the
 * division. The row's own percentage wins; without it, 30 achieved against 120 becomes ratio(30,
 * 120).
 */
export const towardTarget = (row: VendaroSkuRow): number | null =>
  row.target_pieces ? (row.pieces_pct ?? ratio(row.achieved_pieces ?? row.pieces ?? 0, row.target_pieces)) : null;

/** A product against its target in pieces; without one, only its pieces. */
export function targetRow(ctx: ViewContext, row: VendaroSkuRow, pace: number | null, moneyPart: string | null) {
  if (!row.target_pieces) return { value: compactNum(ctx, row.pieces), unit: ctx.t('sales.pcs'), meta: moneyPart };
  const [n1, n2] = [whole(ctx, row.achieved_pieces ?? row.pieces ?? 0), whole(ctx, row.target_pieces)];
  const share = towardTarget(row);
  return {
    value: pct(ctx, share),
    meta: joined(ctx.t('sales.quarter_n1_of_n2_pcs', { n1, n2 }), moneyPart),
    bar: targetBar(share, pace),
  };
}

interface Options {
  readonly money: boolean;
  readonly period: BiPeriod;
  /** Their own pages may be opened. */
  readonly drill: boolean;
  readonly expected?: number | null;
  readonly limit?: number;
}

/**
 * In money mode a row without money growth falls back to growth in pieces, so the two kinds can
 * stand in one list.
 */
const growthOf = (row: VendaroSkuRow | VendaroRegionRow, money: boolean) =>
  (money ? row.growth_pct : null) ?? row.pieces_growth_pct;

export function vendaroProductRowsVM(
  ctx: FigureContext,
  rows: readonly VendaroSkuRow[],
  { period, drill, expected = null, limit, ...options }: Options,
): ShareRow[] {
  // One row with a net amount is enough to keep money on; with none, the list is sorted and shown
  // by pieces.
  const money = options.money && rows.some(({ net }) => net !== null);
  // Ranks come from the position after this sort. Without a limit, slice(0, undefined) keeps the
  // whole list.
  const listed = largestFirst(rows, (row) => (money ? mValue(row.net) : row.pieces)).slice(0, limit);
  // One listed row with achieved pieces, even zero, puts the whole list in the target layout. Rows
  // cut off by the limit have no say.
  const byTargets = listed.some(({ achieved_pieces }) => achieved_pieces !== null);
  const views = listed.map((row, at) => {
    const { sku_code: key, net, pieces } = row;
    const title = pick(row.name, ctx.lang) || key;
    // Without achieved pieces the period decides whether a percentage may be shown; with them, the
    // row's own target does.
    const isMeasured = row.achieved_pieces === null ? achievementShown(period) : Boolean(row.target_pieces);
    const reached = isMeasured ? row.pieces_pct : null;
    const link = drill ? vendaroLinks.product(key, title) : null;
    const peek = peekOf(ctx, {
      dim: 'sku',
      key,
      title,
      link,
      period,
      money,
      sales: net,
      pieces,
      pct: reached,
      growth: growthOf(row, money),
    });
    const head = { key, rank: at + 1, title, peek };
    const part = money ? row.share_pct : row.pieces_share_pct;
    const share = pct(ctx, part);
    if (byTargets) {
      // The first row and rows without a target spell out what the percentage means; the others
      // carry the bare number.
      const named = share && (at === 0 || !row.target_pieces ? ctx.t('sales.bi_of_sales_pct', { pct: share }) : share);
      const line = money ? moneyLine(ctx, net) : null;
      return shareRow({ ...head, ...targetRow(ctx, row, expected, line && named ? `${line} (${named})` : line) });
    }
    const figure = valueRow(ctx, money, net, pieces);
    const meta = figure.meta ?? (reached === null ? null : ctx.t('sales.pct_of_target', { pct: pct(ctx, reached) }));
    // The later fill key replaces the weight from figure whenever the row has a share.
    return shareRow({ ...head, ...figure, share, meta, fill: part ?? figure.fill });
  });
  return scale(views);
}

export function topProductsVM(ctx: FigureContext, top: KpiBlock['top_products'], options: Options): ShareRow[] {
  // An item without a sku_code borrows its key before parsing, and one that yields nothing is
  // dropped. Ranks are given afterwards, so they have no gaps.
  const rows = top.flatMap(
    (each) => parseWith(VendaroSkuRowSchema, { ...each, sku_code: each.sku_code ?? each.key }) ?? [],
  );
  return vendaroProductRowsVM(ctx, rows, { ...options, limit: 3 });
}

/** By pieces, also while dinars are shown. */
export function vendaroRegionRowsVM(
  ctx: FigureContext,
  rows: readonly VendaroRegionRow[],
  { period, drill, ...options }: Options,
): ShareRow[] {
  const money = options.money && rows.some(({ net }) => net !== null);
  // The total covers the full list and serves rows without a share of their own: 50 pieces of 200
  // become ratio(50, 200).
  const all = sumOf(rows, ({ pieces }) => pieces);
  return largestFirst(rows, ({ pieces }) => pieces).map((row, at) => {
    const { key, net, pieces } = row;
    const [title, share, growth] = [
      pick(row.name, ctx.lang) || key,
      row.pieces_share_pct ?? ratio(pieces, all),
      growthOf(row, money),
    ];
    // The comparison needs a known growth and a closed period. Growth of exactly 0 reads as above.
    // The peek receives the growth in either case.
    const moved =
      growth !== null &&
      periodClosed(ctx, period) &&
      ctx.t(growth >= 0 ? 'sales.bi_above' : 'sales.bi_below', { what: compareName(ctx, period) });
    const link = drill ? vendaroLinks.region(key, title) : null;
    return shareRow({
      key,
      rank: at + 1,
      title,
      meta: joined(
        share !== null && ctx.t('sales.bi_of_all_pct', { pct: pct(ctx, share) }),
        money && moneyLine(ctx, net),
        moved,
      ),
      value: compactNum(ctx, pieces),
      unit: ctx.t('sales.pcs'),
      bar: share === null ? null : { fill: clamp100(share), mark: null, tone: 'blue' },
      peek: peekOf(ctx, { dim: 'province', key, title, link, period, money, sales: net, pieces, pct: null, growth }),
    });
  });
}
