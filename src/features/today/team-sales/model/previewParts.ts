/*
 * Holds the shapes a sales card is made of and the builders that fill them, whichever source the
 * numbers come from. Amounts are first narrowed to dinars, then turned into texts, ranked rows,
 * tiles, chart bars or a hero. A part with nothing to say comes back as null or an empty list, so
 * a caller can put the results straight into `Figures`. The builders share no state and can be
 * called in any order, except that `blockOf` wraps rows already ranked.
 */
import { monthChipKey } from '@/core/format/calendarKeys';
import { monthName } from '@/core/format/days';
import { mValue, num, pct, whole } from '@/core/format/figures';
import type { Money } from '@/core/format/money';
import { type BilingualName, run } from '@/core/format/names';
import { dayParts, periodParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { moneyLine } from '@/features/sales/figureOf';
import type { BiPeriod } from '@/features/sales/period';
import { largestFirst } from '@/features/sales/sums';
import { heroCopy, progressHeroVM, ratio } from '@/ui/chart/heroVM';
import type { TargetBarSpec } from '@/ui/chart/TargetBar';
import type { TargetHero } from '@/ui/chart/TargetHeroBody';
import { joinA11y } from '@/ui/text/joinA11y';

import type { TeamStatus } from '../../model/performance';
import { teamSalesVM } from '../../model/teamSalesVM';

/** What both sources say of a month and of a longer span, in parts. */

export interface Headline {
  /**
   * The sales as text, apart from the unit, so the two can be styled differently.
   */
  readonly figure: string;
  readonly unit: string;
  readonly pctText: string | null;
  readonly fill: number | null;
  /**
   * The expected share by today. Null whenever `fill` is null, since a pace means nothing without
   * a measured track.
   */
  readonly marker: number | null;
  readonly expected: string | null;
  readonly a11y: string | null;
}

/**
 * `kpisOf` makes a tile only when there is text for it, so a value is not empty.
 */
export interface KpiTile {
  readonly key: 'orders' | 'pharmacies' | 'avg';
  readonly label: string;
  readonly value: string;
}

export interface ChartBar {
  readonly key: string;
  readonly label: string;
  /** In millions. */
  readonly value: number;
  readonly text: string;
  /**
   * The month still running, which `chartOf` does not mark as a hit, whatever it has sold.
   */
  readonly now: boolean;
  /** It reaches the target. */
  readonly hit: boolean;
}

export interface Chart {
  readonly title: string;
  readonly unit: string;
  readonly bars: readonly ChartBar[];
  /**
   * Null when there is no target above zero; then no bar counts as a hit either.
   */
  readonly target: number | null;
  readonly targetLabel: string | null;
  readonly a11y: string;
}

export interface RankRow {
  readonly key: string;
  readonly name: string;
  readonly sub: string | null;
  readonly value: string;
  /**
   * Share of the largest row, floored at 0. It matters only where `bar` is left undefined.
   */
  readonly fill: number;
  /** Null draws no bar. Without the member it is a share of the largest. */
  readonly bar?: TargetBarSpec | null | undefined;
  readonly meta: string | null;
}

/**
 * Made by `blockOf` only when there is at least one row. `all` and `allTarget` are both null when
 * there is no link.
 */
export interface RankBlock {
  readonly title: string;
  readonly all: string | null;
  readonly allTarget: string | null;
  readonly rows: readonly RankRow[];
}

/** What a source has to say; the card around it is the same for all. */
export interface Figures extends Headline {
  readonly title: string;
  /** Up to which day. */
  readonly sub: string | null;
  readonly vs: { readonly text: string; readonly up: boolean } | null;
  readonly vsNote: string | null;
  readonly hero: TargetHero | null;
  readonly kpis: readonly KpiTile[];
  readonly chart: Chart | null;
  readonly brands: RankBlock | null;
  readonly regions: RankBlock | null;
}

/** The card of a quarter or a year. */
export interface SpanInput<Body> {
  readonly period: BiPeriod;
  readonly title: string;
  readonly body: Body | null | undefined;
  readonly link: string | null;
}

/** So many brands and regions are shown. */
export const TOP_ROWS = 3;
/**
 * The chart's title text speaks of the last 6 months, so the two have to change together.
 */
const CHART_MONTHS = 6;

/** Sales are told in dinars alone: anything else counts as missing. */
export const inDinars = (money: Money | null | undefined): Money | null => (mValue(money) === null ? null : money!);
/**
 * Zero and negative amounts count as missing too, which keeps a target of 0 from being measured
 * against.
 */
export const aboveZero = (money: Money | null | undefined): Money | null => ((mValue(money) ?? 0) > 0 ? money! : null);

interface Team {
  readonly boot: TeamStatus | null;
  readonly net: Money | null;
  readonly target: Money | null;
  readonly achievement: number | null;
  readonly pace: number | null;
}

/**
 * Shapes the caller's numbers like a team status, so that `teamSalesVM` can format them. The
 * bootstrap lends just its period and pieces; net, target and achievement are the caller's, which
 * lets a span pass a null `boot`.
 */
export function headlineOf(ctx: ViewContext, { boot, net, target, achievement, pace }: Team): Headline | null {
  const team = {
    period: boot?.period ?? null,
    net,
    target,
    achievement_pct: achievement,
    team_pieces: boot?.team_pieces ?? null,
  };
  const view = teamSalesVM(ctx, team);
  if (!view) return null;
  const { figure, unit, pctText, fill } = view;
  // A pace of 50 with no fill is dropped here, and the expected line goes with it.
  const marker = fill === null ? null : pace;
  const expected = marker === null ? null : pct(ctx, Math.round(marker));
  // Spoken alone when there is no pace; with 75% reached and 50% expected, the label names both.
  const reached = pctText && ctx.t('sales.pct_of_target', { pct: pctText });
  return {
    figure,
    unit,
    pctText,
    fill,
    marker,
    expected: expected && ctx.t('today.expected_by_today_n1', { n1: expected }),
    a11y: pctText && expected ? ctx.t('today.sales_track_a11y', { pct: pctText, pace: expected }) : reached,
  };
}

export function subLine({ t }: ViewContext, through: string | null | undefined): string | null {
  // No readable day means no line at all, not a line with a gap in it.
  const at = dayParts(through);
  return at && t('today.to_day_month_net_sales', { day: at.day, month: monthName(t, at.month) });
}

export function blockOf(
  ctx: ViewContext,
  title: 'today.top_brands' | 'today.top_regions',
  rows: readonly RankRow[],
  allTarget: string | null,
): RankBlock | null {
  return rows.length > 0 ? { title: ctx.t(title), all: allTarget && ctx.t('today.all'), allTarget, rows } : null;
}

interface Sold {
  readonly name: BilingualName | null;
  readonly net: Money | null;
}

/** The largest by what they sold, with bars that show their shares. */
export function rankRows<Row extends Sold>(
  ctx: ViewContext,
  rows: readonly Row[],
  keyOf: (row: Row) => string,
  bars = true,
): readonly RankRow[] {
  // Filtered before the sort, so a row in another currency neither ranks nor sets the largest
  // amount.
  const known = largestFirst(
    rows.filter(({ net }) => mValue(net) !== null),
    ({ net }) => mValue(net),
  );
  // The first row is the largest, hence the yardstick: with 9, 7 and 5 it is 9, and the last bar
  // fills to about 56%. The floor at 0 below keeps negative net sales from giving a negative
  // width.
  const most = mValue(known[0]?.net) ?? 0;
  return known.slice(0, TOP_ROWS).map((row) => ({
    key: keyOf(row),
    name: run(row.name, ctx.lang) || keyOf(row),
    sub: null,
    value: moneyLine(ctx, row.net) ?? '',
    fill: bars ? Math.max(0, ratio(mValue(row.net), most) ?? 0) : 0,
    bar: bars ? undefined : null,
    meta: null,
  }));
}

interface Counted {
  readonly orders: number | null;
  readonly pharmacies: number | null;
  readonly average_order: Money | null;
}

export function kpisOf(ctx: ViewContext, { orders, pharmacies, average_order }: Counted): readonly KpiTile[] {
  // Amounts are in millions, so times 1000 gives thousands: 0.05 becomes 50, shown as 50.0K. From
  // 100 thousand up the decimal is dropped.
  const thousands = (mValue(average_order) ?? NaN) * 1000;
  const amount = num(ctx, thousands, Math.abs(thousands) >= 100 ? 0 : 1);
  const tiles = [
    ['orders', 'today.kpi_orders', num(ctx, orders)],
    ['pharmacies', 'today.kpi_pharmacies', num(ctx, pharmacies)],
    ['avg', 'today.kpi_avg_order', amount && ctx.t('today.thousand_short', { amount })],
  ] as const;
  // The check is on the formatted text, not the number, so a count shown as "0" keeps its tile.
  // The order of the tiles is that of the list above.
  return tiles.flatMap(([key, label, value]) => (value ? [{ key, label: ctx.t(label), value }] : []));
}

interface Month {
  readonly period: string;
  readonly net: Money | null;
}

export function chartOf(
  ctx: ViewContext,
  trend: readonly Month[],
  target: number | null,
  current: string,
): Chart | null {
  const line = target !== null && target > 0 ? target : null;
  // Cut to six months before the unusable ones are dropped: a month without dinars or with an
  // unreadable period shortens the chart and does not pull in an older one. The trend must come
  // oldest first for these to be the latest.
  const bars = trend.slice(-CHART_MONTHS).flatMap(({ period, net }) => {
    const [value, parts] = [mValue(net), periodParts(period)];
    if (value === null || !parts) return [];
    const now = period === current;
    // Reaching the target exactly counts: 120 against 120 is a hit.
    const hit = !now && line !== null && value >= line;
    return [{ key: period, label: ctx.t(monthChipKey(parts.month)), value, text: whole(ctx, value) ?? '', now, hit }];
  });
  // A single bar compares with nothing, so there is no chart below two.
  if (bars.length < 2) return null;
  const title = ctx.t('today.last_6_months_net');
  const amount = whole(ctx, line);
  return {
    title,
    unit: ctx.t('sales.m_iqd'),
    bars,
    target: line,
    targetLabel: amount && ctx.t('today.target_value', { value: amount }),
    a11y: joinA11y(
      amount ? ctx.t('today.sales_chart_a11y', { target: amount }) : title,
      ...bars.map(({ label, text }) => `${label} ${text}`),
    ),
  };
}

interface Pieces {
  readonly sold: number | null | undefined;
  readonly target: number | null | undefined;
  readonly pct?: number | null;
  readonly pace: number | null | undefined;
  /** Which months and provinces the target is of, unless it is of all. */
  readonly source?: string | null;
}

/** The team's pieces, which are measured apart from its dinars. */
export function pieceHero(
  ctx: ViewContext,
  { sold, target, pct: given, pace = null, source = null }: Pieces,
  net: Money | null,
): TargetHero | null {
  // Without a ratio of sold to target there is no hero, even if a percentage was given. Otherwise
  // the given one wins over the share: 700 of 1000 gives 70% when none is given.
  const share = ratio(sold, target);
  if (share === null) return null;
  const amount = moneyLine(ctx, net);
  return progressHeroVM(ctx, {
    label: heroCopy.teamLabel(ctx),
    pct: given ?? share,
    pace,
    pieces: heroCopy.pcsOf(ctx, whole(ctx, sold) ?? '', whole(ctx, target) ?? ''),
    left: amount && ctx.t('today.net_amount', { amount }),
    source,
  });
}
