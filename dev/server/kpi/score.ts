import { monthGonePct } from '../../../src/core/format/periods';
import type { Json, State } from '../area';
import { achievementOf, hasSalesAccount } from '../company/achievement';
import { sum } from '../company/by';
import { type Span, monthSoFar, monthsIn } from '../company/calendar';
import { PRODUCTS } from '../company/products';
import { countVisits, visitTargetOf } from '../company/visits';
import { type Person, below } from '../people';
import { dayAt, monthAt } from '../sampleTime';
import { achievementModeOf, targetModeOf } from '../targets/settings';
import { taskTally } from '../team/taskRecords';

const WEIGHTS = { sales: 60, visits: 35, tasks: 5 } as const;

export const leads = ({ level }: Person): boolean => level === 'team_leader' || level === 'supervisor';

export const repsBelow = (state: State, person: Person): readonly Person[] =>
  below(state.people, person).filter(({ level }) => level === 'rep');

/** Whose sales count as this person's: a leader has those of the team, and a new representative none yet. */
const sellersOf = (state: State, person: Person): readonly Person[] =>
  leads(person) ? repsBelow(state, person) : [person].filter(hasSalesAccount);

const shareOf = (done: number, target: number) => Math.round((1000 * done) / target) / 10;

/** A leader's month, brand by brand: against the team's target or an own one. Where neither is set, nothing counts. */
export function salesOf(state: State, person: Person, span: Span) {
  const team = achievementOf(state, sellersOf(state, person), span);
  if (!leads(person)) return { ...team, basis: 'own' };
  const own = achievementOf(state, [person], span).products;
  const counted = PRODUCTS.flatMap(({ sku, brand }) => {
    const mode = targetModeOf(state, person, brand);
    const of = (products: typeof own) => products.find(({ product }) => product.sku === sku);
    const [ofTeam, ofOwn] = [of(team.products), of(own)];
    if (mode === 'none') return [];
    if (mode === 'team_sum') return ofTeam ?? [];
    const sold = achievementModeOf(state, person, brand) === 'own' ? ofOwn : ofTeam;
    return { achieved: sold?.achieved ?? 0, target: ofOwn?.target ?? 0 };
  }).filter(({ target }) => target);
  const isOwn = person.brands.every(
    ({ id }) => targetModeOf(state, person, id) === 'individual' && achievementModeOf(state, person, id) === 'own',
  );
  return {
    achieved: sum(counted, (each) => each.achieved),
    target: sum(counted, (each) => each.target ?? 0) || null,
    basis: isOwn ? 'own' : 'team',
  };
}

/** Up to 100 points. Each part counts up to its target, and the weight of a missing one is shared out. */
export function scoreOf(state: State, person: Person, span: Span) {
  const months = monthsIn(span);
  const { achieved, target, basis } = salesOf(state, person, span);
  const visitTarget = (visitTargetOf(person)?.total ?? 0) * months.length;
  const tallies = months.map((month) => taskTally(state, person.id, month));
  const [total, completed] = [sum(tallies, (each) => each.total), sum(tallies, (each) => each.completed)];
  const weights = (target ? WEIGHTS.sales : 0) + (visitTarget ? WEIGHTS.visits : 0) + (total ? WEIGHTS.tasks : 0);
  const points = (weight: number, share: number) => Math.round((100 * weight * Math.min(1, share)) / weights);

  const done = countVisits(state, { ...span, employees: [person.id] });
  const sales = target && {
    pct: shareOf(achieved, target),
    points: points(WEIGHTS.sales, achieved / target),
    basis,
    sold: achieved,
    target,
  };
  const visits = visitTarget
    ? { pct: shareOf(done, visitTarget), points: points(WEIGHTS.visits, done / visitTarget), done, target: visitTarget }
    : null;
  const tasks = total ? { total, completed, points: points(WEIGHTS.tasks, completed / total) } : null;
  // tasks alone are no score
  const score = sales || visits ? sum([sales, visits, tasks], (part) => (part && part.points) || 0) : null;
  return { score, sales, visits, tasks };
}

export interface Placed extends ReturnType<typeof scoreOf> {
  readonly person: Person;
  readonly score: number;
  readonly position: number;
}

/** Everybody of one kind who has a score, the best first. */
export function rankingOf(state: State, list: 'reps' | 'leaders', span = monthSoFar(state)): readonly Placed[] {
  const scored = [...state.people.values()]
    .filter((person) => !person.blocked && (list === 'leaders' ? leads(person) : person.level === 'rep'))
    .flatMap((person) => {
      const { score, ...parts } = scoreOf(state, person, span);
      return score === null ? [] : [{ person, score, ...parts }];
    });
  return scored
    .map((own) => Object.assign({ position: 1 + scored.filter(({ score }) => score > own.score).length }, own))
    .toSorted((a, b) => a.position - b.position);
}

export const listFor = (person: Person) => (leads(person) ? 'leaders' : 'reps');

/** A month's score as the person's own phone shows it; null for those who are not scored. */
export function kpiOf(person: Person, state: State): Json | null {
  const ranking = rankingOf(state, listFor(person));
  const own = ranking.find((each) => each.person === person);
  if (!own) return null;
  const expected_pct = monthGonePct(state.now());
  const { score, sales, visits, tasks, position } = own;
  return {
    month: monthAt(state),
    as_of: dayAt(state),
    expected_pct,
    score,
    last_month_same_point: scoreOf(state, person, monthSoFar(state, -1)).score,
    sales,
    visits: visits && { ...visits, expected_pct },
    tasks,
    rank: { position, of: ranking.length, list: listFor(person), brands: [] },
  };
}
