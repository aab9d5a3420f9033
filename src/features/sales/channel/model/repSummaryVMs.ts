/*
 * Prepares the summary of one representative and the order of the list of all of them. Tabs,
 * tiles, the headline change and the trend each read the same body and compare with the prior
 * summary where there is one. Null stands for nothing to show: amountText gives it for amounts
 * that are not positive, and a tile without a value disappears. The detail rows and the workbook
 * also draw on the tabs, amounts and pharmacy moves defined here.
 */
import { changePct, compact, compactNum, counted, pct, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { Money } from '@/core/format/money';
import { searchIncludes } from '@/core/format/search';
import type { ViewContext } from '@/core/format/viewContext';
import type { KeyAfter } from '@/core/lang/i18n';
import type { TrendBar } from '@/ui/chart/Bars';
import type { RepRow } from '@/ui/read/sales/RepRowCell';

import type { VendaroRepRow } from '../../channelTabs';
import { trendBars } from '../../itemBuilders';
import { largestFirst } from '../../sums';
import { iqdOf } from '../../targetsV2';
import type { RepBiBody } from '../data/channelSchemas';
import { type ChangeMark, changeMark, countDelta, pctDelta } from './changeMark';

/**
 * This order is also the order of the sheets in the workbook, and each key needs its own
 * `sales.mrd_tab_` text.
 */
export const REP_TABS = ['summary', 'pharmacies', 'products', 'areas', 'orders'] as const;
export type RepTab = (typeof REP_TABS)[number];

/**
 * Zero, negative and missing amounts give null, so callers can fall back with `??`.
 */
export const amountText = (ctx: ViewContext, money: boolean, amount: Money | null) =>
  money && (iqdOf(amount) ?? 0) > 0 ? compact(ctx, amount) : null;

export function repTabsVM(ctx: ViewContext, { summary, pharmacies, skus, regions, orders }: RepBiBody) {
  // Products count only those with pieces: 12 listed and 9 sold give 9. An empty list gives null,
  // but a list with targets and no sales gives 0. For orders the summary's count goes first, even
  // when it is 0.
  const counts = {
    summary: null,
    pharmacies: pharmacies.length || null,
    products: skus.length > 0 ? skus.filter(({ pieces }) => (pieces ?? 0) > 0).length : null,
    areas: regions.length || null,
    orders: summary?.all_orders ?? (orders.length || null),
  };
  return REP_TABS.map((key) => ({ key, label: ctx.t(`sales.mrd_tab_${key}`), count: whole(ctx, counts[key]) }));
}

export interface RepKpi {
  readonly key: string;
  readonly value: string;
  readonly label: string;
  readonly delta: ChangeMark | null;
}

/**
 * Null without pharmacies, which also avoids dividing by zero. 250 pieces over 40 pharmacies are
 * 6.25, rounded to 6; the delta compares the rounded numbers.
 */
const perPharmacy = (of: RepBiBody['summary']) =>
  of?.pharmacies ? Math.round((of.pieces ?? 0) / of.pharmacies) : null;

export function repKpisVM(
  ctx: ViewContext,
  { summary: now, prior_summary: before }: RepBiBody,
  { money }: { money: boolean },
): RepKpi[] {
  if (!now) return [];
  const tile = (key: KeyAfter<'sales.mrd_kpi_'>, value: string | null, delta: ChangeMark | null) =>
    value ? [{ key, value, label: ctx.t(`sales.mrd_kpi_${key}`), delta }] : [];
  // The cancelled tile uses the place of its delta for the number of all orders, not for a change.
  const ofAll = now.all_orders
    ? ({ text: ctx.t('sales.mrd_of_n', { n: whole(ctx, now.all_orders) }), tone: 'flat' } as const)
    : null;
  return [
    ...(['orders', 'pharmacies', 'products'] as const).flatMap((key) =>
      tile(key, whole(ctx, now[key]), countDelta(ctx, now[key], before?.[key])),
    ),
    ...tile(
      'avg_order',
      amountText(ctx, money, now.average_order),
      pctDelta(ctx, iqdOf(now.average_order), iqdOf(before?.average_order)),
    ),
    ...tile('pcs_per_ph', whole(ctx, perPharmacy(now)), countDelta(ctx, perPharmacy(now), perPharmacy(before))),
    ...tile('cancelled', whole(ctx, now.cancelled_orders), ofAll),
  ];
}

/**
 * The current net decides the unit for both sides, so dinars are never compared with pieces.
 */
export const repHeadlineDelta = (
  ctx: ViewContext,
  { summary: now, prior_summary: before }: RepBiBody,
  { money }: { money: boolean },
) =>
  money && iqdOf(now?.net) !== null
    ? pctDelta(ctx, iqdOf(now?.net), iqdOf(before?.net))
    : pctDelta(ctx, now?.pieces, before?.pieces);

export function repTrendVM(
  ctx: ViewContext,
  { trend6 }: RepBiBody,
  { money, mode }: { money: boolean; mode: 'pieces' | 'value' },
): TrendBar[] {
  const isValue = money && mode === 'value';
  // A month without a figure counts as 0 and keeps its place among the bars. Fewer than two points
  // give no chart.
  const points = trend6.map(({ period, net, pieces }) => ({ period, value: (isValue ? iqdOf(net) : pieces) ?? 0 }));
  return points.length < 2
    ? []
    : trendBars(ctx, points, (value) => (isValue && value <= 0 ? null : compactNum(ctx, value)));
}

/** Null when the server tells neither who is new nor who has stopped. */
export function repMovesVM({ pharmacies, stopped_pharmacies: stopped }: RepBiBody) {
  // is_new of false is an answer too: pharmacies that are all false give zero new ones, while all
  // null gives null.
  const isTold = stopped.length > 0 || pharmacies.some(({ is_new }) => is_new !== null);
  return isTold ? { fresh: pharmacies.filter(({ is_new }) => is_new).length, stopped: stopped.length } : null;
}

const growth = (row: VendaroRepRow) => row.pieces_growth_pct ?? changePct(row.pieces, row.prior_pieces);

export function repListStats(ctx: ViewContext, row: VendaroRepRow) {
  const text = joined(
    counted(ctx, 'sales.mrd_n_pharmacies', row.pharmacies),
    counted(ctx, 'sales.mrd_n_orders', row.orders),
  );
  const delta = changeMark(growth(row), (size) => pct(ctx, size));
  return (text ?? delta) ? { text, delta } : null;
}

export const REP_SORTS = ['target', 'pieces', 'value', 'growth', 'pharmacies'] as const;
export type RepSort = (typeof REP_SORTS)[number];

export function repListOrder(
  views: readonly RepRow[],
  rows: readonly VendaroRepRow[],
  { query, sort, money }: { query: string; sort: RepSort; money: boolean },
): RepRow[] {
  // A view is matched to its row by employee_id, so the view's key must be that id. Views without
  // a row sink to the end.
  const byId = new Map(rows.map((row) => [row.employee_id, row]));
  function weightOf({ key }: RepRow): number {
    const row = byId.get(key);
    if (!row) return -Infinity;
    const pieces = row.pieces ?? 0;
    // Without a percentage the weight lies far below any real one but still grows with the pieces:
    // 300 pieces give -999,999,999.9997. Such representatives come last, ordered by pieces among
    // themselves.
    const target = row.pieces_pct ?? row.achievement_pct ?? -1e9 + pieces / 1e6;
    return (
      { pieces, target, value: money ? iqdOf(row.net) : pieces, growth: growth(row), pharmacies: row.pharmacies ?? 0 }[
        sort
      ] ?? -Infinity
    );
  }
  return largestFirst(
    views.filter(({ title }) => searchIncludes(title, query)),
    weightOf,
    ({ key }) => byId.get(key)?.pieces,
  );
}
