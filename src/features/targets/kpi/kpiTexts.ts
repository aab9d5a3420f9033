/*
 * Turns the figures of a month's score into the display strings that the day card, the detail view
 * and the rankings share. Wording is looked up through `ctx.t`, and the rounding sits next to it,
 * so a score, a percentage or a part's name reads alike wherever it is shown. Nothing here keeps
 * state.
 */
import { isolate } from '@/core/format/bidi';
import { periodMonth } from '@/core/format/days';
import { iso, num, pct } from '@/core/format/figures';
import { joined, joinNames } from '@/core/format/joined';
import { plain } from '@/core/format/numbers';
import { previousPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { tokens } from '@/ui/theme/tokens';

import type { KpiBand, KpiTasks, MonthKpi } from '../monthKpi';

export const PART_COLOUR = { sales: tokens.brand.trust, visits: tokens.brand.blueMid } as const;

const BAND_KEYS: Readonly<Record<KpiBand, TextKey>> = {
  red: 'kpi.band_red',
  amber: 'kpi.band_amber',
  green: 'kpi.band_green',
};
export const bandLabel = (ctx: ViewContext, band: KpiBand): string => ctx.t(BAND_KEYS[band]);

/** Stands alone as a large figure, so it needs no marks around it. */
export const scoreText = (score: number): string => String(Math.round(score));

/**
 * Limits a bar's fill only. A part at 130 fills the bar to 100, while `wholePct` is given the
 * unclamped value and still says 130.
 */
export const clampPct = (value: number): number => Math.min(100, Math.max(0, value));

/** "+3" or "−2": the difference of what both figures read as. */
export const deltaText = (ctx: ViewContext, now: number, before: number): string =>
  iso(ctx, plain(Math.round(now) - Math.round(before), 0, 'always'));

export const monthBefore = (ctx: ViewContext, month: string): string =>
  periodMonth(ctx.t, previousPeriod(month), ctx.now);

/**
 * Rounds before formatting, and turns a missing result into an empty string so that callers can
 * rely on text.
 */
export const wholePct = (ctx: ViewContext, value: number): string => pct(ctx, Math.round(value)) ?? '';

/**
 * A null basis, like any basis other than the two tested here, ends at the plain sales label.
 */
export function salesLabel(ctx: ViewContext, basis: string | null): string {
  if (basis === 'team') return ctx.t('kpi.team_sales');
  return ctx.t(basis === 'activities' ? 'kpi.activities' : 'kpi.sales');
}

/** A leader is measured by the team, so visits are named as the leader's own. */
export const isLeaderKpi = ({ sales, rank }: Pick<MonthKpi, 'sales' | 'rank'>): boolean =>
  sales?.basis === 'team' || rank?.list === 'leaders';

export const visitsLabel = (ctx: ViewContext, kpi: MonthKpi): string =>
  ctx.t(isLeaderKpi(kpi) ? 'kpi.my_visits' : 'kpi.visits');

/**
 * Null tells the callers to leave the line out, which happens without tasks and also when the
 * total is 0. Points are tested against null, so 0 points still get their phrase.
 */
export function tasksLine(ctx: ViewContext, tasks: KpiTasks | null): string | null {
  if (!tasks || tasks.total <= 0) return null;
  const { total, completed, points } = tasks;
  return joined(
    ctx.t('kpi.tasks_of', { n1: num(ctx, completed), n2: num(ctx, total) }),
    points !== null && ctx.t('kpi.tasks_points', { count: Math.round(points) }),
  );
}

export const brandNames = (brands: readonly string[], lang: string): string => joinNames(brands.map(isolate), lang);
