import { twoDigits } from '@/core/format/dates';
import { dayDiff } from '@/core/format/days';
import { iso, monthOf } from '@/core/format/figures';
import type { Money } from '@/core/format/money';
import { nextPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import type { CumulativeModel } from '@/ui/chart/cumulativeChart';
import { joinA11y } from '@/ui/text/joinA11y';

import { figureOf } from '../../figureOf';
import { type BiPeriod, periodKeys } from '../../period';
import type { CumulativeSeries } from '../data/channelSchemas';

interface Input {
  readonly cumulative: CumulativeSeries;
  readonly money: boolean;
  readonly period: BiPeriod;
  readonly target: Money | null;
  readonly targetPieces: number | null;
}

function daysOf(month: string): string[] {
  const count = dayDiff(`${month}-01`, `${nextPeriod(month)}-01`);
  return Array.from({ length: count }, (_, at) => `${month}-${twoDigits(at + 1)}`);
}

/** The progress line. Its slots are the days of the chosen months only, so months that are not in a row lose none. */
export function cumulativeVM(ctx: ViewContext, { cumulative, period, ...input }: Input): CumulativeModel | null {
  if (!cumulative) return null;
  const money = input.money && cumulative.points.some(({ cum_net }) => cum_net !== null);
  const byMonth = cumulative.grain === 'month';
  const slots = byMonth ? periodKeys(period) : periodKeys(period).flatMap(daysOf);
  const nameOf = (slot: string | undefined) => (byMonth ? monthOf : dayMonth)(ctx, slot);
  const points = cumulative.points
    .flatMap(({ key, cum_net, cum_pieces }) => {
      const i = slots.indexOf(byMonth ? key.slice(0, 7) : key);
      const { weight: v, exact: amount } = figureOf(ctx, money, cum_net, cum_pieces);
      return i < 0 || v === null ? [] : { i, v, tip: ctx.t('sales.bi_cum_to', { amount, date: nameOf(slots[i]) }) };
    })
    .toSorted((a, b) => a.i - b.i);
  if (points.length === 0) return null;
  const aim = Math.max(0, figureOf(ctx, money, input.target, input.targetPieces).weight ?? 0);
  const title = ctx.t(byMonth ? 'sales.bi_monthly_progress' : 'sales.bi_daily_progress');
  const line = { kind: 'line', label: ctx.t(money ? 'sales.bi_cum_net' : 'sales.bi_cum_pieces') } as const;
  return {
    title,
    unit: ctx.t(money ? 'sales.m_iqd' : 'sales.pcs'),
    hint: ctx.t('sales.bi_touch_line'),
    slots: slots.length,
    points,
    target: aim || null,
    max: Math.max(aim, ...points.map(({ v }) => v)),
    axis: [nameOf(slots[0]), !byMonth && period.kind === 'month' ? iso(ctx, '15') : null, nameOf(slots.at(-1))].filter(
      (text) => text !== null,
    ),
    legend: aim ? [line, { kind: 'dash', label: ctx.t('sales.bi_pace_line') }] : [line],
    a11y: joinA11y(title, points.at(-1)?.tip),
  };
}
