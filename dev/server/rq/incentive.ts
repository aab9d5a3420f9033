/*
 * Works out the incentive of a brand's team for a quarter and defines it as a kind of request.
 * checkQuarter measures the brand's sales against its target, file turns a quarter that passes
 * into facts with a line for each member, and approve builds those lines again with the owner's
 * percent and amounts. memberOf takes one line from the facts and adds what the member did in that
 * quarter. The figures come from the state at the time of the call; file and approve return facts
 * and leave storing them to their caller.
 */
import type { Json, State } from '../area';
import { erpAchievementOf, hasSalesAccount } from '../company/achievement';
import { type Span, addMonths, daysIn, spanOf } from '../company/calendar';
import { linesOf as soldLines, total as totalOf } from '../company/ledger';
import { countVisits } from '../company/visits';
import { refuse, refuseFields } from '../http/refuse';
import { scoreOf } from '../kpi/score';
import { type Person, below } from '../people';
import { dayAt } from '../sampleTime';
import { type Kind, everyAsked, lastApproved } from './family';

/**
 * A role that isn't listed here has no share: teamOf uses this table as its filter, so adding a
 * role also adds people to the teams.
 */
const WEIGHTS: Readonly<Record<string, number>> = {
  supervisor: 1.5,
  team_leader: 1.5,
  medical_rep: 1,
  pharmacy_line_rep: 1,
};

interface Quarter {
  readonly year: number;
  readonly quarter: number;
  readonly ends_on: string;
  readonly finished: boolean;
}

/** This quarter and the four before it. */
export function quartersOf(state: State): readonly Quarter[] {
  const today = dayAt(state);
  const [year = 0, month = 1] = today.split('-').map(Number);
  // Quarters are counted in one running number, so going back crosses New Year by itself. February
  // 2025 gives 2025 * 4 + 1 - 1 = 8100; one back is 8099, which splits into 2024 and remainder 3,
  // the fourth quarter.
  const current = year * 4 + Math.ceil(month / 3) - 1;
  return [0, 1, 2, 3, 4].map((back) => {
    const at = current - back;
    const [of, quarter] = [Math.floor(at / 4), (at % 4) + 1];
    // Day 0 of the month after the quarter is the quarter's last day. ISO dates compare as text,
    // and a quarter still counts as unfinished on its last day.
    const ends_on = new Date(Date.UTC(of, quarter * 3, 0)).toISOString().slice(0, 10);
    return { year: of, quarter, ends_on, finished: ends_on < today };
  });
}

export function daysOfQuarter(year: unknown, quarter: unknown): Span {
  const first = addMonths(`${Number(year)}-01`, 3 * (Number(quarter) - 1));
  return { from: spanOf(first).from, to: spanOf(addMonths(first, 2)).to };
}

/** Nobody has a share in a quarter that was over before their start. */
function teamOf(state: State, brand: string, { to }: Span): readonly Person[] {
  return [...state.people.values()].filter(
    ({ role, brands, blocked, startedOn }) =>
      WEIGHTS[role] && !blocked && startedOn <= to && brands.some(({ id }) => id === brand),
  );
}

function figuresOf(state: State, brand: string, days: Span) {
  // Without a percent the achievement counts as 0, so checkQuarter reports the target as not
  // achieved.
  const { net, target, pct } = erpAchievementOf(state, days, [brand]);
  return { sales: net, target, achieved_value: net, achievement_pct: pct ?? 0 };
}

function linesOf(state: State, brand: string, days: Span, pct: number): readonly Json[] {
  const all = daysIn(days);
  const team = teamOf(state, brand, days).map((person) => {
    // teamOf lets in nobody who starts after the last day, so worked is at least 1 and a team with
    // members has more than zero points to divide by.
    const worked = all.filter((day) => day >= person.startedOn).length;
    const weight = WEIGHTS[person.role] ?? 1;
    return { person, worked, weight, points: (weight * worked) / all.length };
  });
  const points = team.reduce((sum, member) => sum + member.points, 0);
  const total = (figuresOf(state, brand, days).sales * pct) / 100;
  return team.map(({ person, worked, weight, points: own }) => {
    // A supervisor there for the whole quarter has 1.5 points and a medical_rep there for half of
    // it 0.5, so a total of 1,000,000 splits into 750,000 and 250,000. Each share is rounded to
    // 1,000 by itself, so the lines may miss the total: three equal shares of 1,000,000 add up to
    // 999,000.
    const rule_amount = Math.round((total * own) / points / 1000) * 1000;
    return {
      employee_id: person.id,
      name: person.name.ar,
      code: `E${person.no}`,
      role_code: person.role,
      title: person.job.ar,
      weight,
      started_on: person.startedOn,
      days_worked: worked,
      days_in_quarter: all.length,
      points: own,
      salary: 900_000 * weight,
      rule_amount,
      amount: rule_amount,
    };
  });
}

/**
 * The year and quarter may arrive as text from a query, while the facts hold numbers.
 */
const isOf = (brand: unknown, year: unknown, quarter: unknown) => (facts: Json) =>
  facts['brand_id'] === brand && facts['year'] === Number(year) && facts['quarter'] === Number(quarter);

/**
 * Puts quarters in order across years: the fourth of 2024 is 8100, the first of 2025 is 8101. That
 * is one higher than the running number in quartersOf, so the two don't mix.
 */
const placeOf = (year: unknown, quarter: unknown): number => Number(year) * 4 + Number(quarter);

/** What the team got last before that quarter. */
function previousOf(state: State, brand: unknown, year: unknown, quarter: unknown): Json | null {
  const last = lastApproved(
    state,
    'incentive',
    brand,
    (facts) => placeOf(facts['year'], facts['quarter']) < placeOf(year, quarter),
  );
  return last ? { ...last.facts, id: last.id, decided_at: last.decided_at } : null;
}

/** Whether the quarter of a brand can be paid. */
export function checkQuarter(state: State, brand: string, year: unknown, quarter: unknown) {
  // A quarter has to be one of the five on offer. A query without a year gives null, which becomes
  // 0 and matches none.
  const option = quartersOf(state).find((each) => each.year === Number(year) && each.quarter === Number(quarter));
  if (!option) return refuseFields([{ field: 'quarter', code: 'invalid' }]);
  const days = daysOfQuarter(year, quarter);
  const { target, achieved_value, sales, achievement_pct: pct } = figuresOf(state, brand, days);
  const same = isOf(brand, year, quarter);
  // A pending or approved request holds the brand's quarter; one in another status doesn't stand
  // in the way of a new one.
  const existing = everyAsked(state).find(
    ({ kind, status, facts }) => kind.kind === 'incentive' && /pending|approved/.test(status) && same(facts),
  );
  return {
    finished: option.finished,
    achieved: pct >= 100,
    basis: 'scorecard',
    pct,
    target,
    achieved_value,
    sales,
    team_size: teamOf(state, brand, days).length,
    last: previousOf(state, brand, year, quarter),
    existing: existing ? { id: existing.id, status: existing.status } : null,
  };
}

/** A member's line, with what he did in that quarter; a leader's sales are his team's. */
export function memberOf(state: State, facts: Json, employee: string): Json {
  const line = (facts['lines'] as readonly Json[]).find(({ employee_id: id }) => id === employee);
  const person = state.people.get(employee);
  if (!line || !person) return refuse(404, 'not_found');
  const days = daysOfQuarter(facts['year'], facts['quarter']);
  // When neither he nor anyone below him has a sales account, sales is null rather than 0.
  const sellers = [person, ...below(state.people, person)].filter(hasSalesAccount).map(({ id }) => id);
  const sold = soldLines(state, { source: 'channel', ...days, brands: [String(facts['brand_id'])], sellers });
  return {
    ...line,
    visits: countVisits(state, { ...days, employees: [employee] }),
    kpi: scoreOf(state, person, days).score,
    sales: sellers.length > 0 ? totalOf(sold).net : null,
    sales_basis: 'vendaro',
  };
}

/** The incentive of a brand's team for a quarter. */
export const incentive: Kind = {
  path: 'inc',
  kind: 'incentive',
  push: { kind: 'incentive', ref: 'rq_inc', ar: 'حافز فريق', en: 'Incentive for' },
  options: (state, caller) => ({
    brands: caller.brands.map(({ id, name }) => ({ id, name: name.en })),
    quarters: quartersOf(state),
  }),
  file(state, caller, { brand_id: brandId, year, quarter }) {
    const brand = caller.brands.find(({ id }) => id === brandId);
    if (!brand) return refuseFields([{ field: 'brand', code: 'not_found' }]);
    const check = checkQuarter(state, brand.id, year, quarter);
    // The refusals that aren't returned have to throw, since the steps after them count on a
    // finished, free and achieved quarter with a team. Their order decides which reason is heard
    // when several apply.
    if (!check.finished) refuseFields([{ field: 'quarter', code: 'invalid' }]);
    if (check.existing) refuse(409, 'already_requested');
    if (!check.achieved) refuse(422, 'target_not_achieved');
    if (!check.team_size) refuseFields([{ field: 'team', code: 'empty' }]);
    // A percent, not a fraction: sales of 200,000,000 make a total of 1,000,000.
    const pct = 0.5;
    const days = daysOfQuarter(year, quarter);
    const figures = figuresOf(state, brand.id, days);
    return {
      brand_id: brand.id,
      brand: brand.name.en,
      year: Number(year),
      quarter: Number(quarter),
      basis: 'scorecard',
      pct,
      total: Math.round((figures.sales * pct) / 100),
      ...figures,
      lines: linesOf(state, brand.id, days, pct),
    };
  },
  row: ({ year, quarter, total }) => ({ year, quarter, total }),
  lookUp: (state, { facts }) => ({ previous: previousOf(state, facts['brand_id'], facts['year'], facts['quarter']) }),
  approve(state, { facts }, { pct, amounts }) {
    const own = new Map((amounts as readonly Json[]).map((each) => [each['employee_id'], Number(each['amount'])]));
    const days = daysOfQuarter(facts['year'], facts['quarter']);
    // The lines follow the team as it is at the decision, not the lines that were filed, so each
    // present member needs an amount. Amounts for others are ignored, and of two for one employee
    // the last counts.
    const lines = linesOf(state, String(facts['brand_id']), days, Number(pct)).map((line) => {
      const amount = own.get(line['employee_id']);
      // Text that is no number becomes NaN, which fails this test just as a negative amount does;
      // 0 passes.
      if (amount === undefined || !(amount >= 0)) return refuseFields([{ field: 'amounts', code: 'invalid' }]);
      return Object.assign({}, line, { amount });
    });
    // From here on the total is the sum of the given amounts, no longer a percent of the sales;
    // rule_amount stays in each line beside them.
    return { pct, lines, total: lines.reduce((sum, { amount }) => sum + amount, 0) };
  },
};
