/*
 * Turns the parsed rows of a tab into ranked rows for display. For products, provinces, salesmen
 * and customers, `ranking` first settles one unit for the whole list, and its `placed` then gives
 * each row a rank, title and value in that unit. The later steps must use the `money` that
 * `ranking` returns and not the one in the options, or shares in dinars could stand beside values
 * in pieces. Returns are counted in pieces alone and go round `ranking`.
 */
import { compactNum, pcs, pct as pctText, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { Money } from '@/core/format/money';
import { pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import { clamp100 } from '@/ui/chart/heroVM';

import { peekOf } from '../../bi/peekOf';
import { paceBand, type ShareRow } from '../../bi/shareRow';
import type { FigureContext } from '../../figureContext';
import { figureOf, scale } from '../../figureOf';
import { biLinks } from '../../links';
import { achievementShown, type BiPeriod } from '../../period';
import { compareName, periodClosed } from '../../periodLabels';
import type { TabBody } from '../data/erpSchemas';

/**
 * Read-only, so the lists are sorted into copies and the parsed answer keeps its order.
 */
type Rows<Tab extends 'sku' | 'province' | 'returns' | 'salesmen' | 'customers'> = Readonly<TabBody<Tab>['rows']>;

interface Sold {
  readonly sales: Money | null;
  readonly pieces: number | null;
}

interface Options {
  /**
   * A wish only: `ranking` falls back to pieces when no row has sales.
   */
  readonly money: boolean;
  /**
   * Decides whether achievement is shown, and for provinces whether growth is written out.
   */
  readonly period: BiPeriod;
  /** A row's peek offers its own page. */
  readonly drill: boolean;
}

/**
 * Every optional part starts as null; a row type spreads this first and then sets only the parts
 * it has.
 */
const PLAIN = { meta: null, share: null, fill: null, peek: null, target: null } as const;

/** Dinars or pieces for a whole list, and its rows from the largest. */
function ranking<Row extends Sold>(ctx: ViewContext, rows: readonly Row[], wantsMoney: boolean) {
  // One row with sales is enough to put the list in dinars. The unit is never chosen row by row,
  // since dinars and pieces cannot be ranked together.
  const money = wantsMoney && rows.some(({ sales }) => sales !== null);
  const figure = ({ sales, pieces }: Sold) => figureOf(ctx, money, sales, pieces);
  // A row without a weight counts as 0, so it stands below any sale but above a row whose returns
  // made it negative.
  const weighed = rows.map((row) => ({ row, weight: figure(row).weight ?? 0 }));
  // `at` is the place in the finished list, from 0. A row without a name uses its key as the
  // title.
  function placed(row: Row, at: number, key: string, title: string) {
    const { value, unit } = figure(row);
    return { ...PLAIN, key, rank: at + 1, title: title || key, value, unit };
  }
  // The sort is stable, so equal rows keep the answer's order.
  return { money, placed, sorted: weighed.toSorted((a, b) => b.weight - a.weight).map(({ row }) => row) };
}

/**
 * Without the product's own key and name, this fits province rows as well.
 */
type Ranked = Omit<Rows<'sku'>[number], 'sku_code' | 'name'>;

/**
 * Takes share, growth and achievement from the same unit. Achievement is null for a period that
 * does not show it, even if the row has a figure.
 */
const standingOf = (row: Ranked, money: boolean, period: BiPeriod) => ({
  share: money ? row.share_pct : row.pieces_share_pct,
  growth: money ? row.growth_pct : row.pieces_growth_pct,
  pct: achievementShown(period) ? (money ? row.achievement_pct : row.pieces_pct) : null,
});

interface SkuOptions extends Options {
  /** An action list: products stand by their achievement, against `expected`. */
  readonly scoped?: boolean;
  /**
   * The percentage that should have been reached by now; it only colours the bars of an action
   * list.
   */
  readonly expected?: number | null;
  /**
   * Cuts the list after sorting; left out, all rows stay.
   */
  readonly limit?: number;
}

export function skuRowsVM(ctx: FigureContext, rows: Rows<'sku'>, options: SkuOptions): ShareRow[] {
  const { period, drill, scoped = false, expected, limit } = options;
  const { money, placed, sorted } = ranking(ctx, rows, options.money);
  // Products without an achievement go last. A finite number is used because two infinities would
  // subtract to NaN, while two of these give 0 and leave the order by size alone.
  const pctOf = (row: Ranked) => standingOf(row, money, period).pct ?? -Number.MAX_SAFE_INTEGER;

  // An action list writes the value against its target when both are known. Otherwise a list in
  // dinars adds the pieces, and a list in pieces adds the percentage of the target.
  function metaOf(row: Ranked, pct: number | null): string | null {
    const value = figureOf(ctx, money, row.sales, row.pieces).exact;
    const target = figureOf(ctx, money, row.target, row.target_pieces).exact;
    if (scoped && achievementShown(period) && value && target)
      return ctx.t(money ? 'sales.bi_of_target_m' : 'sales.bi_of_target_pcs', { value, target });
    if (money) return pcs(ctx, row.pieces);
    return pct === null ? null : ctx.t('sales.pct_of_target', { pct: pctText(ctx, pct) });
  }

  function rowOf(row: Rows<'sku'>[number], at: number): ShareRow {
    const { share, pct, growth } = standingOf(row, money, period);
    const base = placed(row, at, row.sku_code, pick(row.name, ctx.lang));
    const link = drill ? biLinks.product(base.key, base.title) : null;
    // The row is spread after the base, so its real target replaces the null one from `PLAIN`.
    const peek = peekOf(ctx, { ...base, ...row, dim: 'sku', link, period, money, pct, growth });
    // With an achievement of 35 against an expected 50, the bar is filled to 35 and is amber.
    // Above 100 the text keeps the real figure while the fill stops. Without an achievement the
    // bar shows the share.
    const bar =
      scoped && pct !== null
        ? { share: pctText(ctx, pct), fill: clamp100(pct), pace: paceBand(pct, expected) }
        : { share: pctText(ctx, share), fill: share };
    return { ...base, ...bar, meta: metaOf(row, pct), peek };
  }
  // Sales of 900, 500, 200 and 100 pieces with achievements of none, 34, 50 and 35 come out as
  // 200, 100, 500, 900. Cutting comes before mapping, so ranks follow the final order and no peek
  // is built for a dropped row.
  return (scoped ? sorted.toSorted((a, b) => pctOf(b) - pctOf(a)) : sorted).slice(0, limit).map(rowOf);
}

export function provinceRowsVM(
  ctx: FigureContext,
  rows: Rows<'province'>,
  { period, drill, ...options }: Options,
): ShareRow[] {
  const { money, placed, sorted } = ranking(ctx, rows, options.money);
  // Null while the period is still running, as a part of a month would be compared with a whole
  // one.
  const what = periodClosed(ctx, period) ? compareName(ctx, period) : null;
  function rowOf(row: Rows<'province'>[number], at: number): ShareRow {
    const { share, pct, growth } = standingOf(row, money, period);
    const base = placed(row, at, row.province.key, pick(row.province.name, ctx.lang));
    const link = drill ? biLinks.province(base.key, base.title) : null;
    const meta = joined(
      share !== null && ctx.t('sales.bi_of_the_total', { pct: pctText(ctx, share) }),
      what && growth !== null && ctx.t(growth >= 0 ? 'sales.bi_above' : 'sales.bi_below', { what }),
    );
    // The share is written in `meta`, so the row's own `share` stays null and only the fill
    // carries it.
    return {
      ...base,
      meta,
      fill: share,
      peek: peekOf(ctx, { ...base, ...row, dim: 'province', link, period, money, pct, growth }),
    };
  }
  // Scaling needs the whole list at once. Shares of 125 and −25 end as fills of 100 and 0.
  return scale(sorted.map(rowOf));
}

/**
 * The rate is the returned part of the product's own sales, not of all returns, so it is given as
 * text and makes no bar.
 */
export function returnRowsVM(ctx: ViewContext, rows: Rows<'returns'>): ShareRow[] {
  const rowOf = (
    { sku_code: key, name, returned_pieces, rate_pct }: Rows<'returns'>[number],
    at: number,
  ): ShareRow => ({
    ...PLAIN,
    key,
    rank: at + 1,
    title: pick(name, ctx.lang) || key,
    meta: rate_pct === null ? null : ctx.t('sales.bi_of_its_sales', { pct: pctText(ctx, rate_pct, 1) }),
    value: compactNum(ctx, returned_pieces),
    unit: ctx.t('sales.pcs'),
  });
  // An unknown count is sorted as 0.
  return rows.toSorted((a, b) => (b.returned_pieces ?? 0) - (a.returned_pieces ?? 0)).map(rowOf);
}

export function salesmanRowsVM(ctx: ViewContext, rows: Rows<'salesmen'>, options: Pick<Options, 'money'>): ShareRow[] {
  const { money, placed, sorted } = ranking(ctx, rows, options.money);
  function rowOf(row: Rows<'salesmen'>[number], at: number): ShareRow {
    const share = money ? row.share_pct : row.pieces_share_pct;
    // Zero pharmacies is still written; only an unknown number leaves the line out.
    const meta = row.customers === null ? null : ctx.t('sales.bi_n_pharmacies', { n: whole(ctx, row.customers) });
    return {
      ...placed(row, at, row.salesman_no, pick(row.name, ctx.lang)),
      meta,
      share: pctText(ctx, share),
      fill: share,
    };
  }
  return scale(sorted.map(rowOf));
}

/** In the server's order. */
export function customerRowsVM(ctx: ViewContext, rows: Rows<'customers'>, options: Pick<Options, 'money'>): ShareRow[] {
  // Only the unit and the placing are used; the sorted list is ignored, so ranks count in the
  // order received.
  const { placed } = ranking(ctx, rows, options.money);
  return rows.map((row, at) => {
    // Without a date only the salesman's name is left in the line.
    const date = dayMonth(ctx, row.last_invoice_date);
    const meta = joined(date && ctx.t('sales.bi_last_invoice', { date }), run(row.salesman?.name, ctx.lang));
    return { ...placed(row, at, row.cust_acc, pick(row.name, ctx.lang)), meta };
  });
}
