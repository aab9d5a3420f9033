/*
 * Builds the score card that opens the day: the score, a line of context, a bar for each part, the
 * tasks, the rank and one spoken label for all of it. `kpiHidden` looks at the rest of the day and
 * returns the keys of bars to leave out, in the form that `hide` of `kpiCardVM` takes. Without
 * `hide`, each part that has data gets its bar.
 */
import type { TodayVariant } from '@/core/feature/todayVariant';
import { periodMonth } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { joinA11y } from '@/ui/text/joinA11y';

import {
  bandLabel,
  brandNames,
  clampPct,
  deltaText,
  monthBefore,
  PART_COLOUR,
  salesLabel,
  scoreText,
  tasksLine,
  visitsLabel,
  wholePct,
} from './kpi/kpiTexts';
import type { KpiBand, KpiRank, MonthKpi } from './monthKpi';
import type { TeamPieces } from './teamPieces';

export interface KpiBarView {
  readonly key: 'sales' | 'visits';
  readonly label: string;
  readonly pctText: string;
  /**
   * Between 0 and 100, although `pctText` may say more.
   */
  readonly fill: number;
  readonly marker: number | null;
  readonly color: string;
}

/** As much of somebody's day as decides which parts other cards of it show already. */
interface Day {
  readonly variant: TodayVariant;
  readonly kpi: MonthKpi | null;
  readonly performance:
    | { readonly kind: 'rep_sales'; readonly data: { readonly linked: boolean; readonly pieces_target: number | null } }
    | {
        readonly kind: 'team_status';
        readonly data: { readonly team_pieces: Pick<TeamPieces, 'pieces_target'> | null };
      }
    | { readonly kind: 'hr_queue' | 'owner_sales' | 'none' };
}

/** The bars that would only say again what stands on cards of their own. */
export function kpiHidden({ variant, kpi, performance }: Day): readonly KpiBarView['key'][] {
  const { kind } = performance;
  // A team leader can lose only the sales bar. A team target of 500 gives ['sales'], while a
  // target of 0 or null, or a missing team, gives an empty list.
  if (variant === 'team_leader')
    return kind === 'team_status' && (performance.data.team_pieces?.pieces_target ?? 0) > 0 ? ['sales'] : [];
  // The remaining variants keep their bars.
  if (variant !== 'rep') return [];
  // All three conditions are needed; a representative who is not linked, or has no target above 0,
  // keeps the sales bar.
  const hasSales = kind === 'rep_sales' && performance.data.linked && (performance.data.pieces_target ?? 0) > 0;
  // The target must be above 0, but the count may be 0: a target of 40 with 0 done hides the bar,
  // and the same target with null done keeps it.
  const hasVisits = (kpi?.visits?.target ?? 0) > 0 && typeof kpi?.visits?.done === 'number';
  return [...(hasSales ? (['sales'] as const) : []), ...(hasVisits ? (['visits'] as const) : [])];
}

function rankLine(ctx: ViewContext, { list, brands: names, position, of }: KpiRank) {
  const brands = brandNames(names, ctx.lang);
  const leaders = brands ? ctx.t('kpi.rank_leaders', { brands }) : ctx.t('kpi.rank_cm_team');
  return {
    label: list === 'reps' ? ctx.t('kpi.rank_reps', { brands }) : leaders,
    value: ctx.t('kpi.n_of_m', { n: position, m: of }),
  };
}

/**
 * Sales come before visits, an order that the spoken label takes over from the bars. A part that
 * is null gives no bar.
 */
function barsOf(ctx: ViewContext, kpi: MonthKpi): readonly KpiBarView[] {
  const { sales, visits, expected_pct: marker } = kpi;
  const bar = (key: KpiBarView['key'], label: string, pct: number): KpiBarView => ({
    key,
    label,
    pctText: wholePct(ctx, pct),
    fill: clampPct(pct),
    marker,
    color: PART_COLOUR[key],
  });
  return [
    ...(sales ? [bar('sales', salesLabel(ctx, sales.basis), sales.pct)] : []),
    ...(visits ? [bar('visits', visitsLabel(ctx, kpi), visits.pct)] : []),
  ];
}

/** The month's score, as it opens the day. */
export function kpiCardVM(ctx: ViewContext, kpi: MonthKpi, hide: readonly KpiBarView['key'][] = []) {
  // Either percentage may be null, and its phrase then drops out of `meta`. The comparison uses
  // rounded scores: 71.6 now against 68.4 before reads as 72 less 68, so +4, to match the figures
  // on screen.
  const { month, expected_pct: expected, last_month_same_point: before } = kpi;
  const tone: KpiBand = kpi.band;
  const score = scoreText(kpi.score);
  const [title, outOf] = [ctx.t('kpi.title'), ctx.t('kpi.out_of_100')];
  // Filtered before the label is put together, so a hidden part is neither drawn nor spoken. The
  // score itself does not change.
  const bars = barsOf(ctx, kpi).filter(({ key }) => !hide.includes(key));
  const tasks = tasksLine(ctx, kpi.tasks);
  const rank = kpi.rank && rankLine(ctx, kpi.rank);
  return {
    score,
    tone,
    outOf,
    title,
    meta: joined(
      periodMonth(ctx.t, month, ctx.now),
      expected !== null && ctx.t('kpi.expected_by_today', { n: Math.round(expected) }),
      before !== null &&
        ctx.t('kpi.vs_month', { delta: deltaText(ctx, kpi.score, before), month: monthBefore(ctx, month) }),
    ),
    bars,
    tasksLine: tasks,
    rank,
    a11y: joinA11y(
      title,
      `${score} ${outOf}`,
      bandLabel(ctx, tone),
      ...bars.map(({ label, pctText }) => `${label} ${pctText}`),
      tasks,
      rank && `${rank.label} ${rank.value}`,
    ),
  };
}

/**
 * Taken from the function, so the type follows whatever `kpiCardVM` returns.
 */
export type KpiCardView = ReturnType<typeof kpiCardVM>;
