import { afterAll, beforeAll, expect, test } from 'vitest';

import { achievementOf } from '../company/achievement';
import { monthSoFar, spanOf } from '../company/calendar';
import { countVisits } from '../company/visits';
import { startServer } from '../createServer';
import { idOf, personOf } from '../people';
import { monthAt } from '../sampleTime';
import { monthRulesOf, peopleFor, strongVisitsOf } from './monthRules';
import { kpiOf } from './score';

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  // how the sample month ends differs from month to month
  server = await startServer({ now: () => Date.parse('2026-12-15T09:00:00Z') });
});
afterAll(() => server.close());

test('a score is made of the company’s own sales and visits, and its points add up to it', () => {
  const { state } = server;
  const sara = personOf(state, 1003);
  const { achieved } = achievementOf(state, [sara], monthSoFar(state));
  const kpi = kpiOf(sara, state) as {
    score: number;
    sales: { points: number };
    visits: { points: number };
    tasks: { points: number } | null;
  };
  expect(kpi).toMatchObject({
    sales: { sold: achieved },
    visits: { done: countVisits(state, { ...monthSoFar(state), employees: [sara.id] }) },
  });
  expect(kpi.sales.points + kpi.visits.points + (kpi.tasks?.points ?? 0)).toBe(kpi.score);
  expect([1001, 1050, 1061].map((no) => kpiOf(personOf(state, no), state))).toEqual([null, null, null]);
  expect(kpiOf(personOf(state, 1002), state)).toMatchObject({
    sales: { basis: 'team' },
    rank: { list: 'leaders', of: 3 },
  });
});

test('last month costs Ali a deduction, Ahmed came close, and Duaa is exempt', () => {
  const { state } = server;
  const month = monthAt(state, -1);
  const of = (no: number) =>
    (monthRulesOf(state, personOf(state, 1001), month)['people'] as { employee_id: string }[]).find(
      ({ employee_id }) => employee_id === idOf(no),
    );
  expect([1003, 1007, 1062].map(of)).toMatchObject([{ status: 'safe' }, { status: 'deduct' }, { status: 'close' }]);
  expect(of(1009)).toMatchObject({
    trial_month: 1,
    metrics: [{ skip: 'trial' }, { skip: 'trial' }, { skip: 'trial' }, {}, {}, {}, {}],
  });
  const strong = strongVisitsOf(state, personOf(state, 1007), month);
  expect(strong.length).toBeGreaterThan(0);
  expect(strong.every(({ business_day: day }) => String(day) <= spanOf(month).to)).toBe(true);
  expect(peopleFor(state, personOf(state, 1003))).toEqual([]);
});
