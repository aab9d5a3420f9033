/*
 * Scores a representative's month from sales and visits, and ranks it among the others. `kpiOf`
 * calls `scoreOf` for the person, for each other active representative and for the month before,
 * so all are measured by the same rule. A person with neither target has no score and gets null
 * instead of a card.
 */
import { monthGonePct } from '../../../src/core/format/periods';
import type { Json, State } from '../area';
import { achievementOf, hasSalesAccount } from '../company/achievement';
import { sum } from '../company/by';
import { type Span, monthSoFar, monthsIn } from '../company/calendar';
import { countVisits, visitTargetOf } from '../company/visits';
import type { Person } from '../people';
import { dayAt, monthAt } from '../sampleTime';

const WEIGHTS = { sales: 60, visits: 35 } as const;

/** Up to 100 points. Each part counts up to its target, and the weight of a missing one is shared out. */
export function scoreOf(state: State, person: Person, span: Span) {
  const { achieved, target } = achievementOf(state, [person], span);
  // The visit target is per month, so a span that touches two months doubles it.
  const visitTarget = (visitTargetOf(person)?.total ?? 0) * monthsIn(span).length;
  const done = countVisits(state, { ...span, employees: [person.id] });
  const salesTarget = hasSalesAccount(person) ? target : null;
  // With both targets the weights add up to 95. Sales at 80% give 100 * 60 * 0.8 / 95, about 51,
  // and visits at 50% about 18, so the score is 69. With sales alone the divisor is 60, and 80%
  // gives 80 points.
  const weights = (salesTarget ? WEIGHTS.sales : 0) + (visitTarget ? WEIGHTS.visits : 0);
  // `pct` may pass 100 but points may not: a share of 1.2 shows as 120 and earns the full weight.
  // The divisor is not 0, since a part is built just when its own weight was added.
  const part = (weight: number, share: number) => ({
    pct: Math.round(1000 * share) / 10,
    points: Math.round((100 * weight * Math.min(1, share)) / weights),
  });
  const sales = salesTarget
    ? { ...part(WEIGHTS.sales, achieved / salesTarget), basis: 'own', sold: achieved, target: salesTarget }
    : null;
  const visits = visitTarget ? { ...part(WEIGHTS.visits, done / visitTarget), done, target: visitTarget } : null;
  return { score: weights ? sum([sales, visits], (each) => each?.points ?? 0) : null, sales, visits };
}

/** How a representative's month is scored. */
export function kpiOf(person: Person, state: State): Json | null {
  if (person.level !== 'rep') return null;
  const span = monthSoFar(state);
  const { score, sales, visits } = scoreOf(state, person, span);
  if (score === null) return null;
  // The empty array removes people without a score, while a score of 0 stays in the ranking. Equal
  // scores share a place: at 80 against 90 and 80, the position is 2 of 3.
  const others = [...state.people.values()]
    .filter((other) => other !== person && other.level === 'rep' && !other.blocked)
    .flatMap((other) => scoreOf(state, other, span).score ?? []);
  const expected_pct = monthGonePct(state.now());
  return {
    month: monthAt(state),
    as_of: dayAt(state),
    expected_pct,
    score,
    last_month_same_point: scoreOf(state, person, monthSoFar(state, -1)).score,
    sales,
    visits: visits && { ...visits, expected_pct },
    tasks: null,
    rank: {
      position: 1 + others.filter((other) => other > score).length,
      of: 1 + others.length,
      list: 'reps',
      brands: person.brands.map(({ name }) => name.en),
    },
  };
}
