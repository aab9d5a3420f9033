/*
 * Turns a same_days block into a card of paired bars and into the changes on the team's KPI tiles.
 * Both walk SAME_DAYS_ROWS, which fixes the measures, their order and a label for each use, and
 * both take their changes from sameDelta. The date ranges come from sameDaysRanges, and
 * teamKpiItems relies on their order, current first and previous second.
 */
import { changePct, num, pct } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { dayParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { dayRange } from '@/core/format/when';
import { items } from '@/ui/read/cells/items';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { tilesItem } from '../itemBuilders';
import { quarterOf } from '../period';
import { chipMonth, quarterName } from '../periodLabels';
import { pctOf } from '../skuRow';
import type { SameDays, TeamBlock } from '../summary';

// A period under way is held against the same days of the one before.

const SAME_DAYS_ROWS = [
  ['pieces', 'sales.same_days_pieces', 'sales.team_pieces'],
  ['orders', 'sales.same_days_orders', 'sales.team_orders'],
  ['pharmacies', 'sales.same_days_pharmacies', 'sales.team_pharmacies_bought'],
] as const;

/**
 * The tone follows the rounded change, so text and tone agree: 0.4 rounds to 0 and is flat, not
 * up. Without a change to state the result is null.
 */
export function sameDelta(ctx: ViewContext, now: number | null | undefined, prev: number | null | undefined) {
  const change = changePct(now, prev);
  const rounded = Math.round(change ?? 0);
  const text = change === null ? null : pct(ctx, rounded, 0, 'always');
  return text ? ({ text, tone: rounded > 0 ? 'up' : rounded < 0 ? 'down' : 'flat' } as const) : null;
}

export const sameDaysRanges = (ctx: ViewContext, { from, to, prev_from, prev_to }: SameDays) =>
  [dayRange(ctx, from, to, false), dayRange(ctx, prev_from, prev_to, false)] as const;

export function sameDaysItem(ctx: ViewContext, block: SameDays | null, inQuarters = false): ReadItem | null {
  const [from, before] = [dayParts(block?.from), dayParts(block?.prev_from)];
  // Needs both halves and both start dates, since the bars are named after the months of from and
  // prev_from.
  if (!block?.now || !block.prev || !from || !before) return null;
  const nameOf = (month: number) => (inQuarters ? quarterName(ctx, quarterOf(month)) : chipMonth(ctx, month));
  const rows = SAME_DAYS_ROWS.flatMap(([key, label]) => {
    const [now, prev] = [block.now?.[key] ?? null, block.prev?.[key] ?? null];
    // One missing figure still makes a row; a measure is left out when both sides lack it.
    if (now === null && prev === null) return [];
    // Both bars are scaled to the larger figure: with 30 now and 40 before, they are 30 and 40 out
    // of 40. Negative figures count as 0.
    const bar = (month: number, figure: number | null) => ({
      label: nameOf(month),
      value: num(ctx, figure),
      fill: pctOf(Math.max(0, figure ?? 0), Math.max(now ?? 0, prev ?? 0)),
    });
    const delta = sameDelta(ctx, now, prev);
    return { key, label: ctx.t(label), delta, now: bar(from.month, now), prev: bar(before.month, prev) };
  });
  const ranges = sameDaysRanges(ctx, block);
  const card = { title: ctx.t('sales.same_days_title'), meta: ranges.every(Boolean) ? joined(...ranges) : null, rows };
  return rows.length > 0 ? { type: 'sameDays', key: 'same_days', card } : null;
}

/**
 * The figures come from now and the changes from same_days, so a tile without a comparison can
 * still show its figure.
 */
export function teamKpiItems(ctx: ViewContext, { now, same_days: days }: Pick<TeamBlock, 'now' | 'same_days'>) {
  const tiles = SAME_DAYS_ROWS.map(([key, , label]) => {
    const change = sameDelta(ctx, days?.now?.[key], days?.prev?.[key]);
    const delta = change && ({ text: change.text, tone: change.tone === 'flat' ? 'neutral' : change.tone } as const);
    return { key, figure: num(ctx, now?.[key]), label: ctx.t(label), delta };
  });
  // Index 1 is the previous range; it is named only when some tile has both a figure and a change.
  const range = days && tiles.some(({ figure, delta }) => figure && delta) && sameDaysRanges(ctx, days)[1];
  return items(
    tilesItem('team_kpis', tiles),
    range ? { type: 'meta', key: 'team_kpis_vs', text: ctx.t('sales.deltas_vs', { range }) } : null,
  );
}
