import { changePct, deltaPct, deltaTone, iso, mValue, whole } from '@/core/format/figures';
import { plain } from '@/core/format/numbers';
import { currentPeriod } from '@/core/format/periods';
import type { TextKey } from '@/core/lang/i18n';
import type { KpiRow } from '@/ui/read/sales/KpiRowsCard';
import { joinA11y } from '@/ui/text/joinA11y';

import type { FigureContext } from '../../figureContext';
import { actualMonths, type BiPeriod, yearMonthKey } from '../../period';
import { closedDelta } from '../../periodLabels';
import type { KpiBlock } from '../data/channelSchemas';
import { shortMillions } from './shortMillions';

/** Six months, up to the period's last one that has begun. */
export function recentTrend<Point extends { readonly period: string }>(
  trend: readonly Point[],
  period: BiPeriod,
  now: number,
): Point[] {
  const last = yearMonthKey(period.year, actualMonths(period, now).at(-1) ?? 1);
  return trend.filter((point) => point.period <= last).slice(-6);
}

type Figures = KpiBlock['prior'];

export function kpiRowsVM(
  ctx: FigureContext,
  { block, money, period }: { block: KpiBlock; money: boolean; period: BiPeriod },
): KpiRow[] {
  const points = recentTrend(block.trend, period, ctx.now);
  function row(
    key: KpiRow['key'],
    title: TextKey,
    value: string | null,
    figure: (of: Figures) => number | null,
  ): KpiRow[] {
    if (!value) return [];
    const [now, before] = [figure(block), figure(block.prior)];
    const count = now === null || before === null ? null : now - before;
    const change = key === 'pharmacies' ? count : changePct(now, before);
    const text =
      change === null
        ? null
        : closedDelta(ctx, period, key === 'pharmacies' ? iso(ctx, plain(change, 0, 'always')) : deltaPct(ctx, change));
    const top = Math.max(0, ...points.map((point) => figure(point) ?? 0));
    const bars = points.map((point) => ({
      h: top && (figure(point) ?? 0) / top,
      now: point.period === currentPeriod(ctx.now),
    }));
    const label = ctx.t(title);
    return [
      {
        key,
        label,
        value,
        delta: text ? { text, tone: deltaTone(change ?? 0) } : null,
        bars,
        a11y: joinA11y(label, value, text),
      },
    ];
  }
  return [
    ...row('pharmacies', 'sales.bi_pharmacies_buying', whole(ctx, block.pharmacies), (of) => of.pharmacies),
    ...row('orders', 'sales.orders', whole(ctx, block.orders), (of) => of.orders),
    ...row('avg', 'sales.bi_avg_order', money && block.net ? shortMillions(ctx, block.average_order) : null, (of) =>
      mValue(of.average_order),
    ),
  ];
}
