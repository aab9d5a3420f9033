/*
 * Builds the read items that sales screens share: period chips, the card for an unlinked account,
 * tiles, charts and quiet lines. For a chart, `trendBars` makes the bars, and `trendItems` puts
 * them under a heading with the spoken text from `barsA11y`. Tiles, charts and quiet lines with
 * nothing to show come back as null or an empty list, not as an empty frame.
 */
import { periodParts, previousPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { TrendBar } from '@/ui/chart/Bars';
import type { KpiFigure } from '@/ui/read/cells/Kpis';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { chipMonth } from './periodLabels';
import { QUARTER_CHIP } from './session/vendaroSession';

/**
 * If `selected` is null or not among the values offered, no chip is marked.
 */
export function periodChips(ctx: ViewContext, current: string, selected: string | null, withQuarter = false): ReadItem {
  const chip = (value: string, label: TextKey) => ({ value, label: ctx.t(label), selected: value === selected });
  const chips = [chip(current, 'sales.this_month'), chip(previousPeriod(current), 'sales.last_month')];
  if (withQuarter) chips.push(chip(QUARTER_CHIP, 'sales.this_quarter'));
  return { type: 'chips', key: 'period', name: 'period', chips };
}

/**
 * The quarter outranks the month: while it is on, no month's chip is marked.
 */
export const chipSelected = (period: string | null, quarterOn: boolean): string | null =>
  quarterOn ? QUARTER_CHIP : period;

export const notLinkedItems = (ctx: ViewContext): ReadItem[] => [
  {
    type: 'centre',
    key: 'unlinked',
    icon: 'chart',
    title: ctx.t('sales.no_sales_account_linked_yet'),
    body: ctx.t('sales.when_hr_links_your_card_to'),
  },
  { type: 'note', key: 'never0', icon: 'alert', text: ctx.t('sales.we_never_show_0_when_theres') },
];

/**
 * Null and false are allowed so that a caller can write a condition straight into its list of
 * tiles.
 */
export type MaybeTile = (Omit<KpiFigure, 'figure'> & { readonly figure: string | null }) | null | false;

/** Those that have a figure; three stand in one line unless `cols` says otherwise. */
export function tilesItem(key: string, wanted: readonly MaybeTile[], cols?: 2 | 3): ReadItem | null {
  // A tile with a null figure drops out, while the text "0" stays.
  const tiles = wanted.filter((tile): tile is KpiFigure => Boolean(tile && tile.figure));
  // Counted after the filter: four wanted tiles with one figure missing stand three in a line, and
  // four complete ones two by two.
  return tiles.length > 0 ? { type: 'kpis', key, cols: cols ?? (tiles.length === 3 ? 3 : 2), tiles } : null;
}

/** A month without a figure has an empty place, and no "0" over it. */
export const trendBars = (
  ctx: ViewContext,
  points: readonly { readonly period: string; readonly value: number | null }[],
  format: (value: number) => string | null,
): TrendBar[] =>
  points.flatMap(({ period, value }) => {
    // A period that gives no month is left out, with no bar and no gap.
    const month = periodParts(period)?.month;
    // A missing value keeps its bar at height 0 with a null text; a real 0 goes through `format`.
    const text = value === null ? null : format(value);
    return month ? { key: period, label: chipMonth(ctx, month), value: value ?? 0, text } : [];
  });

/**
 * Bars without a text are not read out: Jan "5", Feb null and Mar "7" give only Jan and Mar.
 */
export const barsA11y = (ctx: ViewContext, title: string, bars: readonly TrendBar[]): string =>
  `${title}: ${bars.flatMap(({ label, text }) => (text ? `${label} ${text}` : [])).join(ctx.t('sales.bi_list_sep'))}`;

/** A chart under its heading. */
export function trendItems(
  ctx: ViewContext,
  key: string,
  title: string,
  bars: readonly TrendBar[],
  targetLine: string | null = null,
  note: string | null = null,
): ReadItem[] {
  if (bars.length === 0) return [];
  return [
    { type: 'section', key: `${key}:h`, title, link: null },
    { type: 'bars', key, bars, a11y: barsA11y(ctx, title, bars), note, targetLine },
  ];
}

/** A quiet line; none without a text. */
export const metaItem = (key: string, text: string | null | undefined | false): ReadItem | null =>
  text ? { type: 'meta', key, text } : null;
