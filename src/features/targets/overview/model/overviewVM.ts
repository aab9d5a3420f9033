import { monthChipKey } from '@/core/format/calendarKeys';
import { iso, monthYear, num, pcs, pct } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { pick } from '@/core/format/names';
import { periodParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import { items, section } from '@/ui/read/cells/items';
import type { Meter } from '@/ui/read/cells/MeterView';
import type { ReadItem } from '@/ui/read/cells/readItem';
import type { SkuRow } from '@/ui/read/cells/SkuCell';

import { ofTarget, type OverviewBrand, pillOf, scopeLine, type TargetsOverview } from '../../overview';

/** "Dec 2026" */
export function overviewMonthLabel(ctx: ViewContext, month: string): string {
  const parts = periodParts(month);
  return parts ? `${ctx.t(monthChipKey(parts.month))} ${iso(ctx, String(parts.year))}` : month;
}

export const noDataItems = (ctx: ViewContext, month: string): ReadItem[] => [
  {
    type: 'centre',
    key: 'no_data',
    icon: 'chart',
    title: ctx.t('sales.bi_empty_period', { period: monthYear(ctx, month) }),
    body: null,
  },
];

function totalMeter(ctx: ViewContext, { total, data_through: day }: TargetsOverview): Meter {
  const progress = pillOf(ctx, total);
  const { pace } = total;
  const expected = progress && pace !== null && ctx.t('sales.quarter_expected', { pct: pct(ctx, Math.round(pace)) });
  const through = dayMonth(ctx, day);
  const lines = [joined(ofTarget(ctx, total), expected), through && ctx.t('sales.bi_data_to', { date: through })];
  return {
    label: null,
    figure: num(ctx, Math.round(total.achieved_pieces)) ?? '',
    unit: ctx.t('sales.pcs'),
    pct: progress && progress.pct.text,
    fill: progress && progress.fill,
    tone: progress ? progress.pct.tone : 'green',
    marker: progress && progress.marker,
    pacePill: true,
    lines: lines.flatMap((text) => (text ? [{ text, tone: null }] : [])),
    a11y: null,
  };
}

function brandRow(ctx: ViewContext, brand: OverviewBrand): SkuRow {
  const progress = pillOf(ctx, brand);
  const hasTarget = brand.target_pieces !== null;
  return {
    key: brand.brand_id,
    title: pick(brand.name, ctx.lang),
    quantity: null,
    pct: null,
    meta: hasTarget ? ofTarget(ctx, brand) : pcs(ctx, brand.achieved_pieces),
    fill: progress && progress.fill,
    tone: 'on',
    fillTone: progress && progress.pct.tone,
    pace: null,
    pill: hasTarget ? progress && progress.pct : { text: ctx.t('team_targets.state_none'), tone: 'stone' },
    target: null,
  };
}

export function targetsOverviewVM(ctx: ViewContext, overview: TargetsOverview): ReadItem[] {
  const scope = scopeLine(ctx, overview.scope);
  return items(
    scope !== null && { type: 'meta', key: 'scope', text: scope },
    { type: 'meter', key: 'total', meter: totalMeter(ctx, overview) },
    { type: 'gap', key: 'gap' },
    section(
      'brands',
      null,
      'sku',
      overview.brands.map((brand) => brandRow(ctx, brand)),
    ),
  );
}
