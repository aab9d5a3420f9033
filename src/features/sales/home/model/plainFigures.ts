/*
 * Builds the figures, ranked rows, trend and dates that several sales pages share. One flag,
 * isValue, chooses between dinars and pieces, and it has to reach the number, its unit and the
 * titles alike. Rows get their value and unit from valueOf, while the trend converts its points
 * itself.
 */
import { addDays, baghdadDay } from '@/core/format/days';
import { millions, num } from '@/core/format/figures';
import type { Money } from '@/core/format/money';
import { type BilingualName, run } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import type { RankRow } from '@/ui/read/cells/RankCell';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { tilesItem, trendBars, trendItems } from '../../itemBuilders';
import { alphaWindowTiles, sourceView } from '../../targetsV2';

export interface Sold {
  readonly net: Money | null;
  readonly pieces: number | null;
}

/** Millions of dinars, always with one decimal. */
export const moneyFigure = (ctx: ViewContext, money: Money | null) => num(ctx, millions(money), 1);

/**
 * Value and unit come from the same flag in one object, so a row that spreads it cannot show
 * pieces under a money unit.
 */
export const valueOf = (ctx: ViewContext, isValue: boolean, { net, pieces }: Sold) => ({
  value: isValue ? moneyFigure(ctx, net) : num(ctx, pieces),
  unit: ctx.t(isValue ? 'sales.m_iqd' : 'sales.pcs'),
});

/**
 * What the caller adds to a row. It is spread last in rankRows, so a meta or target given here
 * replaces the null default; the key is required because the entries have no common identifier.
 */
type Own = Partial<Pick<RankRow, 'meta' | 'target'>> & { readonly key: string };

/** In the server's order. */
export const rankRows = <Entry extends Sold & { readonly name: BilingualName | null }>(
  ctx: ViewContext,
  entries: readonly Entry[],
  isValue: boolean,
  own: (entry: Entry, at: number) => Own,
): RankRow[] =>
  entries.map((entry, at) => ({
    rank: at + 1,
    title: run(entry.name, ctx.lang),
    meta: null,
    target: null,
    ...valueOf(ctx, isValue, entry),
    ...own(entry, at),
  }));

export function sixMonths(
  ctx: ViewContext,
  trend: readonly (Sold & { readonly period: string })[],
  isValue: boolean,
): ReadItem[] {
  // Money is turned into millions before the bars are drawn, so bar heights and labels use the
  // same scale.
  const points = trend.map(({ period, net, pieces }) => ({ period, value: isValue ? millions(net) : pieces }));
  const title = ctx.t(isValue ? 'sales.net_sales_over_6_months' : 'sales.pieces_over_6_months');
  const bars = trendBars(ctx, points, (value) => num(ctx, value));
  // The note on the unit is given for money only, since the bar labels themselves are bare
  // numbers.
  return trendItems(ctx, 'trend', title, bars, null, isValue ? ctx.t('sales.in_millions_of_iqd') : null);
}

/** What the ERP sold for somebody who is credited from it. */
export function windowItems(
  ctx: ViewContext,
  { label, windows }: ReturnType<typeof sourceView>,
  money: boolean,
): ReadItem[] {
  const tiles = tilesItem('alpha', alphaWindowTiles(ctx, windows, money));
  // The heading and the tiles stand or fall together, so there is never a heading with nothing
  // below it.
  return label && tiles ? [{ type: 'section', key: 'alpha:h', title: label, link: null }, tiles] : [];
}

export function whenText(ctx: ViewContext, day: string | null): string | null {
  if (!dayParts(day)) return null;
  // Today is the day in Baghdad, whatever time zone the device is set to.
  const today = baghdadDay(ctx.now);
  // The days are compared as strings, so a day must be written just as baghdadDay writes it to be
  // called today or yesterday. Any other readable day is given as day and month.
  if (day === today) return ctx.t('common.today');
  return day === addDays(today, -1) ? ctx.t('common.yesterday') : dayMonth(ctx, day);
}
