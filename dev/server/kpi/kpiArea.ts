import { monthGonePct } from '../../../src/core/format/periods';
import type { Area, Ask, State } from '../area';
import { callerOf } from '../auth/caller';
import { refuse, refuseFields } from '../http/refuse';
import type { Person } from '../people';
import { monthRulesOf, monthsOf, peopleFor, strongVisitsOf } from './monthRules';
import { type Placed, kpiOf, leads, listFor, rankingOf, repsBelow } from './score';

/** Against the pace of the month, also for a reader who has no pace of their own. */
function bandOf(state: State, score: number): 'red' | 'amber' | 'green' {
  const pace = monthGonePct(state.now());
  if (score < 0.7 * pace) return 'red';
  return score < pace ? 'amber' : 'green';
}

const rowOf = (state: State, { person, score, position }: Placed, caller: Person) => ({
  employee_id: person.id,
  name: person.name,
  title: person.job,
  team: person.team,
  position,
  score,
  band: bandOf(state, score),
  is_me: person === caller,
});

const teamRowOf = (state: State, each: Placed, caller: Person) => ({
  ...rowOf(state, each, caller),
  sales_pct: each.sales ? each.sales.pct : null,
  sales_basis: each.sales ? each.sales.basis : null,
  visits_pct: each.visits?.pct ?? null,
  visits_expected_pct: each.visits ? monthGonePct(state.now()) : null,
});

const listOf = (state: State, caller: Person, list: 'reps' | 'leaders') => ({
  list,
  brands: [],
  rows: rankingOf(state, list).map((each) => rowOf(state, each, caller)),
});

function monthIn({ state, query }: Ask): string {
  const month = query.get('month') ?? '';
  return monthsOf(state).includes(month) ? month : refuseFields([{ field: 'month', code: 'out_of_range' }]);
}

/** Scores out of 100, who stands where, and what a month costs. Nobody needs a capability: each gets what concerns them. */
export const kpiArea: Area = {
  name: 'kpi',
  assumed: { names: ['/kpi/month-rules*'] },
  bootstrap: (person, state) => ({ today: { kpi: kpiOf(person, state) } }),
  routes: [
    {
      method: 'GET',
      path: '/kpi/ranking',
      answer(ask) {
        const { person } = callerOf(ask);
        return { body: listOf(ask.state, person, listFor(person)) };
      },
    },
    {
      method: 'GET',
      path: '/kpi/ranking/whole-team',
      answer(ask) {
        const { person } = callerOf(ask);
        if (!leads(person) && person.role !== 'country_manager') return refuse(403, 'forbidden');
        return { body: listOf(ask.state, person, 'leaders') };
      },
    },
    {
      method: 'GET',
      path: '/kpi/team',
      answer(ask) {
        const { state } = ask;
        const { person: caller } = callerOf(ask);
        const team = repsBelow(state, caller);
        if (team.length === 0) return refuse(403, 'forbidden');
        const rows = rankingOf(state, 'reps').filter(({ person }) => team.includes(person));
        return {
          body: {
            rows: rows.map((each) => teamRowOf(state, each, caller)),
          },
        };
      },
    },
    {
      method: 'GET',
      path: '/kpi/month-rules',
      answer: (ask) => ({ body: monthRulesOf(ask.state, callerOf(ask).person, monthIn(ask)) }),
    },
    {
      method: 'GET',
      path: '/kpi/month-rules/strong-visits',
      answer(ask) {
        const { state, query } = ask;
        const month = monthIn(ask);
        const person = peopleFor(state, callerOf(ask).person).find(({ id }) => id === query.get('employee_id'));
        return person ? { body: { month, visits: strongVisitsOf(state, person, month) } } : refuse(404, 'not_found');
      },
    },
  ],
};
