import { isolateNumber } from '@/core/format/bidi';
import { baghdadParts } from '@/core/format/dates';
import { monthName, periodMonth } from '@/core/format/days';
import { formatPercent, MINUS } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';

import type { TeamStatus } from './performance';

const MILLION = 1_000_000;
const BILLION = 1000 * MILLION;

/** Dinars in millions with one decimal, or in billions with two; zeros after the point go when there is nothing else. */
export function millions(dinars: number): { readonly value: string; readonly billions: boolean } {
  const billions = Math.abs(dinars) >= BILLION;
  const text = billions ? (dinars / BILLION).toFixed(2) : (dinars / MILLION).toFixed(1);
  const value = text.replace(/\.0+$/, '');
  return { value: value === '-0' ? '0' : value.replace('-', MINUS), billions };
}

/** A target is always told in millions, so that it compares with the figure beside it. */
function targetText(dinars: number): string {
  const { value, billions } = millions(dinars);
  return billions ? String(Math.round(dinars / MILLION)) : value;
}

function unitOf({ t }: ViewContext, isBillions: boolean, target: number | null): string {
  if (isBillions) return t('today.b_iqd');
  if (target !== null && target > 0) return t('today.of_amount_m_iqd', { amount: targetText(target) });
  return t('today.amount_m_iqd', { amount: '' }).trim();
}

type Team = Pick<TeamStatus, 'period' | 'net' | 'target' | 'achievement_pct'> & {
  readonly team_pieces: Pick<NonNullable<TeamStatus['team_pieces']>, 'expected_pct' | 'reps' | 'reps_on_pace'> | null;
};

const NO_PROGRESS = { pct: null, pctText: null, fill: null, marker: null, legend: null, a11y: null } as const;

/** How far the team has come, where it has a target. */
function progressOf({ t, lang }: ViewContext, { target, achievement_pct: reached, team_pieces: pieces }: Team) {
  if (reached === null || !target) return NO_PROGRESS;
  const pct = Math.round(reached);
  const expected = pieces?.expected_pct ?? null;
  return {
    pct,
    pctText: formatPercent(pct, lang),
    // a month can open with returns
    fill: Math.min(100, Math.max(0, reached)),
    marker: expected,
    legend: {
      target: t('today.target_amount_m_iqd', { amount: targetText(target.amount) }),
      expected: expected === null ? null : t('today.expected_by_today_n1', { n1: formatPercent(expected, lang) }),
    },
    a11y: t('today.team_sales_a11y', { pct, expected: expected ?? 0 }),
  };
}

/** The headline of what a team has sold this month. */
export function teamSalesVM(ctx: ViewContext, team: Team) {
  const { t, now } = ctx;
  const { net, target, period, team_pieces: pieces } = team;
  if (!net) return null;
  const { value, billions } = millions(net.amount);
  const { day, month = 1 } = baghdadParts(now) ?? {};
  const reps = pieces?.reps ?? 0;
  return {
    header: t('today.my_team_sales_in_month', { month: periodMonth(t, period, now) }),
    scope: t('today.to_day_month_net_sales', { day, month: monthName(t, month) }),
    source: t('today.vendaro'),
    figure: isolateNumber(value),
    unit: unitOf(ctx, billions, target?.amount ?? null),
    ...progressOf(ctx, team),
    foot: reps > 0 ? t('today.reps_on_or_ahead_of_pace', { count: pieces?.reps_on_pace, total: reps }) : null,
  };
}
