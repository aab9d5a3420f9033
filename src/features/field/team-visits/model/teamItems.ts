import { counted, num } from '@/core/format/figures';
import { pick, run } from '@/core/format/names';
import { monthGonePct } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { withQuery } from '@/core/net/paths';
import type { TabChip } from '@/ui/form/FlatChipRow';

import { repVisitsPath } from '../../links';
import { emptyItem } from '../../reading/stateItem';
import { leaderCount, type People, tierSelect } from '../../reading/tiers';
import type { DailyReadState } from '../../reading/useDailyRead';
import type { TeamRepRow, TeamVisitsSummary } from '../data/teamVisitsSummary';
import type { VisitsWindow } from '../dateWindow';
import type { Choices } from './choices';
import { paceVM } from './paceVM';
import { chipWindow, periodChips } from './periodChips';
import {
  sortTeamReps,
  teamExpected,
  teamGroups,
  teamHeroVM,
  teamRepVM,
  teamTotalsOf,
  withoutTargets,
} from './teamRows';
import { chipsItem, flagKpis, type Row, sectionItems, titledRun, type VisitsItem } from './visitsItem';

export interface TeamInput {
  readonly choices: Choices;
  readonly level: string | null;
  /** The company's days, which replace the chips. */
  readonly window: VisitsWindow | null;
  readonly summary: DailyReadState<TeamVisitsSummary>;
  /** The last answer. Its teams stay on offer while another loads, or a choice made offline could not be undone. */
  readonly last: TeamVisitsSummary | null;
}

const flagCount = ({ strong, review }: Pick<TeamRepRow, 'strong' | 'review'>): number => strong + review;

const withAll = (label: string, options: readonly Omit<TabChip, 'selected'>[], chosen: string | null): TabChip[] =>
  options.length === 0
    ? []
    : [{ key: '', label }, ...options].map(({ key, label: text }) => ({
        key,
        label: text,
        selected: key === (chosen ?? ''),
      }));

function teamChips(ctx: ViewContext, teams: TeamVisitsSummary['teams'], chosen: string | null): TabChip[] {
  const options = teams.map((team) => ({ key: pick(team, 'en').trim(), label: run(team, ctx.lang) }));
  return withAll(
    ctx.t('field.all_teams'),
    options.filter(({ key }) => key),
    chosen,
  );
}

function supervisorChips(ctx: ViewContext, people: People, chosen: string | null): TabChip[] {
  const options = [...people].flatMap(([key, { level, name }]) =>
    level === 'supervisor' ? { key, label: run(name, ctx.lang) } : [],
  );
  return withAll(ctx.t('common.all'), options, chosen);
}

function repItems(
  ctx: ViewContext,
  { choices, window }: TeamInput,
  team: TeamVisitsSummary,
  expected: number | null,
  grouped: boolean,
) {
  const { chip, flagged, open } = choices;
  const query = { flagged: flagged ? 1 : null, period: window || chip === 'month' ? null : chip };
  const row = (rep: TeamRepRow, indent = false): Row => ({
    type: 'rep',
    key: `rep:${rep.employee_id}`,
    vm: teamRepVM(ctx, rep, withQuery(repVisitsPath(rep.employee_id), query), expected),
    indent,
  });
  const sorted = sortTeamReps(ctx, team.reps);
  if (grouped && !flagged) {
    const rows: Row[] = [];
    for (const { vm, reps } of teamGroups(ctx, sorted, team.people, { open, expected })) {
      rows.push({ type: 'group', key: `group:${vm.key}`, vm });
      if (vm.open) rows.push(...reps.map((rep) => row(rep, true)));
    }
    return titledRun('by_leader', ctx.t('team_targets.team_leaders'), rows);
  }
  const reps = flagged
    ? sorted.filter((rep) => flagCount(rep) > 0).toSorted((a, b) => flagCount(b) - flagCount(a))
    : sorted;
  if (reps.length === 0)
    return [emptyItem('team:flagged_empty', ctx.t('field.none_flagged_in_period'), { tone: 'green' })];
  return titledRun(
    'by_rep',
    ctx.t('common.by_rep'),
    reps.map((rep) => row(rep)),
  );
}

function summaryItems(
  ctx: ViewContext,
  input: TeamInput,
  whole: TeamVisitsSummary,
  tier: { chips: readonly TabChip[]; selected: string | null },
) {
  const { chip, flagged } = input.choices;
  const days = input.window ?? chipWindow(chip, ctx.now);
  const team = days.targetShown ? whole : withoutTargets(whole);
  const expected = !input.window && days.current ? teamExpected(team, monthGonePct(ctx.now)) : null;
  const hero = teamHeroVM(ctx, team, expected);
  const leaders = tier.chips.length > 0 ? leaderCount(ctx, team.reps, team.people) : 0;
  const scope = counted(ctx, 'common.team_leaders_count', leaders || null);
  const totals = teamTotalsOf(team.reps);
  const head: VisitsItem[] = [
    hero
      ? { type: 'hero', key: 'pace', hero, scope }
      : { type: 'pace', key: 'pace', vm: paceVM(ctx, { done: (team.totals ?? totals).done }), scope },
    ...(team.totals ? [flagKpis(ctx, team.totals)] : []),
  ];
  if (team.reps.length === 0) {
    const title = ctx.t(!input.window && days.current ? 'field.no_visits_this_month_yet' : 'field.no_visits_in_period');
    return [...head, emptyItem('team:empty', title, { icon: 'person', tone: 'blue' })];
  }
  return [
    ...head,
    ...chipsItem('team_flag', [
      { key: 'all', label: ctx.t('common.all'), selected: !flagged },
      { key: 'flagged', label: ctx.t('field.flagged_n1', { n1: num(ctx, flagCount(totals)) }), selected: flagged },
    ]),
    ...repItems(ctx, input, team, expected, tier.chips.length > 0 && !tier.selected),
  ];
}

/** A manager's team. Only the team leader is chosen here: the team and the supervisor go into the read's path. */
export function teamItems(ctx: ViewContext, input: TeamInput): readonly VisitsItem[] {
  const { choices, level, window, summary, last } = input;
  const tierOf = ({ reps, people }: TeamVisitsSummary) =>
    tierSelect(ctx, level === 'supervisor' && !window ? level : null, reps, people, choices.tier);
  const head = [
    ...chipsItem('tier', last ? tierOf(last).chips : []),
    ...chipsItem(
      'supervisor',
      last && level === 'country_manager' ? supervisorChips(ctx, last.people, choices.supervisor) : [],
    ),
    ...chipsItem('period', periodChips(ctx, choices.chip)),
    ...chipsItem('team', teamChips(ctx, last?.teams ?? [], choices.team)),
  ];
  return [
    ...(window ? [] : head),
    ...sectionItems(summary, 'summary', 2, (body) => {
      const tier = tierOf(body);
      return summaryItems(
        ctx,
        input,
        tier.selected ? { ...body, reps: tier.rows, totals: teamTotalsOf(tier.rows) } : body,
        tier,
      );
    }),
  ];
}
