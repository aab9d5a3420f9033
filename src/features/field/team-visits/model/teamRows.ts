import { isolate } from '@/core/format/bidi';
import { compareNames } from '@/core/format/compareNames';
import { counted, num, pct as pctText } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { initials, pick, run } from '@/core/format/names';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import { heroCopy, progressHeroVM, ratio, targetBar } from '@/ui/chart/heroVM';
import type { TargetHero } from '@/ui/chart/TargetHeroBody';
import type { TeamRep } from '@/ui/read/team/RepCell';
import type { TeamGroup } from '@/ui/read/team/TeamGroupCell';
import { joinA11y } from '@/ui/text/joinA11y';

import { type People, tiersOf } from '../../reading/tiers';
import { flagCountPill } from '../../reading/visitRow';
import type { TeamRepRow, TeamTotals, TeamVisitsSummary } from '../data/teamVisitsSummary';
import { achievement, fraction } from './paceVM';

const hrMode = (reps: readonly TeamRepRow[]): boolean => reps.some(({ measured }) => measured !== null);
const isMeasured = ({ measured, target_hr }: TeamRepRow): boolean => measured === true && (target_hr ?? 0) > 0;

/** Where there are targets, the visits of those without one do not count towards them. */
export function teamTotalsOf(reps: readonly TeamRepRow[]): TeamTotals {
  const aiming = reps.filter(({ target }) => target);
  return {
    done: sumOf(aiming.length > 0 ? aiming : reps, ({ done }) => done),
    target: sumOf(aiming, ({ target }) => target) || null,
    pct: null,
    strong: sumOf(reps, ({ strong }) => strong),
    review: sumOf(reps, ({ review }) => review),
  };
}

function hrTotals(all: readonly TeamRepRow[]) {
  const reps = all.filter(isMeasured);
  if (reps.length === 0) return null;
  const [done, target] = [sumOf(reps, (rep) => rep.done), sumOf(reps, (rep) => rep.target_hr)];
  const weighted = sumOf(reps, (rep) => (rep.target_hr ?? 0) * (rep.expected_pct ?? 0));
  return {
    done,
    target,
    pct: Math.round((100 * done) / target),
    expected: reps.every((rep) => rep.expected_pct !== null) ? Math.round(weighted / target) : null,
    on: reps.filter(({ pace }) => pace === 'on').length,
    measured: reps.length,
  };
}

/** `gone` is the percent of the current month that has passed. */
export const teamExpected = ({ reps }: TeamVisitsSummary, gone: number): number | null =>
  hrMode(reps) ? (hrTotals(reps)?.expected ?? null) : gone;

function heroFigures({ reps, totals }: TeamVisitsSummary, expected: number | null) {
  if (hrMode(reps)) return hrTotals(reps);
  if (!totals?.target || totals.target < 0) return null;
  // by the rounded percent, as the rows judge it
  const percents = reps.flatMap((rep) => achievement(rep) ?? []);
  const on = percents.filter((percent) => expected !== null && percent >= expected).length;
  return { ...totals, pct: totals.pct ?? ratio(totals.done, totals.target), on, measured: percents.length };
}

export function teamHeroVM(ctx: ViewContext, team: TeamVisitsSummary, expected: number | null): TargetHero | null {
  const figures = heroFigures(team, expected);
  if (!figures) return null;
  const { done, target, pct, on, measured } = figures;
  return progressHeroVM(ctx, {
    label: heroCopy.visitsLabel(ctx),
    pct,
    pace: expected,
    pieces: ctx.t('field.n1_of_n2_visits', { n1: num(ctx, done), n2: num(ctx, target) }),
    source: expected === null || measured === 0 ? null : heroCopy.onPaceOf(ctx, on, measured),
  });
}

const PACES = {
  on: ['sales.bi_on_pace', 'up'],
  near: ['sales.bi_near_pace', 'amber'],
  behind: ['sales.bi_behind', 'down'],
} as const;

/** With HR's targets the server judges the pace; else the percents are compared here. */
function standingOf(rep: TeamRepRow, teamPace: number | null) {
  if (rep.measured === null) {
    const percent = achievement(rep);
    const pace = percent === null || teamPace === null ? null : percent >= teamPace ? 'on' : 'behind';
    return { target: rep.target, percent, expected: teamPace, pace } as const;
  }
  const percent = isMeasured(rep) ? rep.pct_hr : null;
  const expected = percent === null || teamPace === null ? null : rep.expected_pct;
  return { target: rep.target_hr, percent, expected, pace: expected === null ? null : rep.pace };
}

function countText(ctx: ViewContext, done: number, target: number | null): string {
  const n1 = num(ctx, done);
  return target
    ? ctx.t('field.n1_of_n2_visits', { n1, n2: num(ctx, target) })
    : `${n1} ${ctx.t('field.visits', { count: done })}`;
}

export function teamRepVM(ctx: ViewContext, rep: TeamRepRow, link: string, teamPace: number | null = null): TeamRep {
  const { target, percent, expected, pace } = standingOf(rep, teamPace);
  const count = countText(ctx, rep.done, percent === null ? null : target);
  const bar = percent === null ? null : targetBar(percent, expected);
  const pills = rep.strong > 0 ? [flagCountPill(ctx, rep.strong)] : [];
  const texts = {
    name: run(rep.name, ctx.lang),
    pctText: pctText(ctx, percent),
    extra: rep.review > 0 ? `${ctx.t('field.to_review')} ${num(ctx, rep.review)}` : null,
    pace: pace && { text: ctx.t(PACES[pace][0]), tone: PACES[pace][1] },
  };
  const team = run(rep.team, ctx.lang);
  return {
    ...texts,
    initials: initials(rep.name, ctx.lang),
    meta: joined(count, team),
    fill: fraction(percent),
    behind: pace === 'behind',
    bar: bar && pace === 'near' && (percent ?? 0) < 100 ? { ...bar, tone: 'blue' } : bar,
    pills,
    flagged: rep.strong > 0,
    target: link,
    a11y: joinA11y(texts.name, texts.pctText, count, team, texts.pace?.text, pills[0]?.label, texts.extra),
  };
}

/** The weakest first, and those without a target last. */
export function sortTeamReps(ctx: ViewContext, reps: readonly TeamRepRow[]): TeamRepRow[] {
  const byName = compareNames(ctx.lang);
  const rank = ({ done, target, pct }: TeamRepRow) =>
    target && target > 0 ? (pct ?? (done * 100) / target) : Number.MAX_VALUE;
  return reps.toSorted((a, b) => rank(a) - rank(b) || byName(pick(a.name, ctx.lang), pick(b.name, ctx.lang)));
}

const NO_TARGETS = { target: null, pct: null, target_hr: null, pct_hr: null, expected_pct: null, pace: null };

/** Targets are set by the month, and say nothing about other days. */
export const withoutTargets = (team: TeamVisitsSummary): TeamVisitsSummary => ({
  ...team,
  reps: team.reps.map((rep) => Object.assign({}, rep, NO_TARGETS)),
  totals: team.totals && { ...team.totals, target: null, pct: null },
});

export function teamGroups(
  ctx: ViewContext,
  reps: readonly TeamRepRow[],
  people: People,
  { open, expected }: { open: Readonly<Record<string, boolean>>; expected: number | null },
): { vm: TeamGroup; reps: readonly TeamRepRow[] }[] {
  return tiersOf(ctx, 'supervisor', reps, people).map(({ key, name, rows }) => {
    const totals = (hrMode(rows) ? hrTotals(rows) : teamTotalsOf(rows)) ?? { ...teamTotalsOf(rows), target: null };
    const percent = achievement(totals);
    const vm = {
      key,
      open: open[key] === true,
      name: isolate(name),
      initials: initials(people.get(key)?.name, ctx.lang),
      meta: joined(counted(ctx, 'field.people_count', rows.length), countText(ctx, totals.done, totals.target)),
      pctText: pctText(ctx, percent),
      behind: percent !== null && expected !== null && percent < expected,
    };
    return { vm, reps: rows };
  });
}
