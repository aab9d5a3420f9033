/*
 * Builds the plain object that the score's detail view draws: the headline, a line on pace, the
 * notes and a block for each part that has data. The small functions above `kpiDetailVM` make one
 * phrase each and give false or null when a figure is missing, so `joined` receives them without
 * further checks. A score on a team basis differs in several places at once: the pace line and the
 * note on the parts give way to a team note, and the sales block tells the number of
 * representatives in place of points.
 */
import { baghdadParts } from '@/core/format/dates';
import { monthName, periodMonth } from '@/core/format/days';
import { num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { dayParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { KpiSales, KpiVisits, MonthKpi } from '../../monthKpi';
import {
  bandLabel,
  clampPct,
  isLeaderKpi,
  monthBefore,
  PART_COLOUR,
  salesLabel,
  scoreText,
  tasksLine,
  visitsLabel,
  wholePct,
} from '../kpiTexts';

/**
 * The test is for null, so 0 points are still worded.
 */
const pointsOf = (ctx: ViewContext, points: number | null) =>
  points !== null && ctx.t('kpi.gives_points', { count: Math.round(points) });

/**
 * Needs both figures. A count without its target gives false in place of half a phrase, while 0 is
 * a figure like any other.
 */
function reached(ctx: ViewContext, key: TextKey, done: number | null, target: number | null): string | false {
  return done !== null && target !== null && ctx.t(key, { n1: num(ctx, done), n2: num(ctx, target) });
}

/**
 * `Boolean(teamReps)` drops 0 as well as null, so a team never reads as having no representatives.
 */
function salesLine(ctx: ViewContext, { basis, sold, target, points }: KpiSales, teamReps: number | null) {
  return joined(
    reached(ctx, basis === 'activities' ? 'kpi.activities_of' : 'kpi.pcs_of', sold, target),
    basis === 'team' ? Boolean(teamReps) && ctx.t('kpi.n_reps', { count: teamReps }) : pointsOf(ctx, points),
  );
}

/**
 * A leader's visits are told without points; `isLeader` comes from `isLeaderKpi`, the same test
 * that picks the block's title.
 */
const visitsLine = (ctx: ViewContext, { done, target, points }: KpiVisits, isLeader: boolean) =>
  joined(reached(ctx, 'kpi.visits_of', done, target), !isLeader && pointsOf(ctx, points));

/** How the parts make up the score: with tasks, and without. */
function noteKey({ sales, visits }: MonthKpi, hasTasks: boolean): TextKey | null {
  // The team's own sentence, `teamNote`, stands in this place.
  if (sales?.basis === 'team') return null;
  // Each pair holds the wording with tasks first. Sales on the basis 'activities' together with
  // visits and tasks give 'kpi.activities_note_tasks'; if the visits are missing, the basis no
  // longer matters and the result is 'kpi.sales_tasks_note'.
  const [withTasks, without]: readonly [TextKey, TextKey] =
    sales && visits
      ? sales.basis === 'activities'
        ? ['kpi.activities_note_tasks', 'kpi.activities_note']
        : ['kpi.split_note_tasks', 'kpi.split_note']
      : sales
        ? ['kpi.sales_tasks_note', 'kpi.sales_only_note']
        : ['kpi.visits_tasks_note', 'kpi.visits_only_note'];
  return hasTasks ? withTasks : without;
}

/** The month's score in full. `teamReps`: how many representatives a leader has. */
export function kpiDetailVM(ctx: ViewContext, kpi: MonthKpi, teamReps: number | null = null) {
  const { t } = ctx;
  const { sales, visits, expected_pct: marker, last_month_same_point: before, month } = kpi;
  // The figures' own day comes first, and today in Baghdad only steps in when `dayParts` yields
  // nothing.
  const day = dayParts(kpi.as_of) ?? baghdadParts(ctx.now);
  const tasks = tasksLine(ctx, kpi.tasks);
  // Asks for the finished line and not for `kpi.tasks`: tasks with a total of 0 give no line, and
  // the note must then not mention them.
  const note = noteKey(kpi, tasks !== null);
  const isTeam = sales?.basis === 'team';
  // The text and the fill come from the same percentage but part above 100: 112.4 reads as 112 and
  // fills 100. Both blocks carry the same marker, since the expected pace belongs to the month and
  // not to a part.
  const block = (key: 'sales' | 'visits', title: string, pct: number, line: string | null) => ({
    key,
    title,
    pctText: wholePct(ctx, pct),
    fill: clampPct(pct),
    marker,
    color: PART_COLOUR[key],
    line,
  });
  return {
    title: t('kpi.title'),
    month: periodMonth(t, month, ctx.now),
    score: scoreText(kpi.score),
    tone: kpi.band,
    outOf: t('kpi.out_of_100'),
    bandLabel: bandLabel(ctx, kpi.band),
    line: isTeam
      ? null
      : joined(
          day && t('kpi.as_of_day', { day: day.day, month: monthName(t, day.month) }),
          marker !== null && t('kpi.expected_by_today', { n: Math.round(marker) }),
          before !== null && t('kpi.same_day_last_month', { month: monthBefore(ctx, month), n: Math.round(before) }),
        ),
    note: note && t(note),
    teamNote: isTeam ? t('kpi.team_basis_note') : null,
    blocks: [
      ...(sales ? [block('sales', salesLabel(ctx, sales.basis), sales.pct, salesLine(ctx, sales, teamReps))] : []),
      ...(visits
        ? [block('visits', visitsLabel(ctx, kpi), visits.pct, visitsLine(ctx, visits, isLeaderKpi(kpi)))]
        : []),
    ],
    tasksLine: tasks,
  };
}

export type KpiDetailView = ReturnType<typeof kpiDetailVM>;
