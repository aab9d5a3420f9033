import { expect, test } from 'vitest';

import { bandOf, parseKpi } from './monthKpi';
import { parseRanking, parseTeamKpi, parseWholeTeamRanking } from './ranking';

const month = { month: '2026-03', score: 31, sales: { pct: 32 } };

test('the bounds of a band belong to the better one, and without a pace all is well', () => {
  expect([55.9, 56, 79.9, 80].map((score) => bandOf(score, 80))).toEqual(['red', 'amber', 'amber', 'green']);
  expect([0, null, -5].map((pace) => bandOf(0, pace))).toEqual(['green', 'green', 'green']);
});

test.each([
  [{ ...month, month: '2026-3' }],
  [{ ...month, score: '' }],
  [{ ...month, sales: { points: 3 }, tasks: { total: 3, completed: 1 } }],
  [[month]],
])('%j is no KPI', (value) => expect(parseKpi(value)).toBeNull());

test('a bad part of a month leaves the others standing', () => {
  const kpi = parseKpi({
    ...month,
    score: ' 72.5 ',
    expected_pct: 'soon',
    as_of: '2026-3-9',
    band: 'blue',
    sales: { pct: '32.1', basis: 'luck' },
    visits: { done: 3 },
    rank: { position: 5, of: 4, list: 'reps' },
  });
  expect(kpi).toMatchObject({ score: 72.5, expected_pct: null, as_of: null, band: 'green', visits: null, rank: null });
  expect(kpi?.sales).toMatchObject({ pct: 32.1, basis: 'own', sold: null });
  const rank = { position: 4, of: 18, list: 'reps', brands: [' ', 3, 'Cardeva '] };
  expect(parseKpi({ ...month, band: 'red', expected_pct: 1, rank })).toMatchObject({
    band: 'red',
    rank: { position: 4, brands: ['Cardeva '] },
  });
});

test('a ranking keeps the order of the server when everybody has a place, and goes by score otherwise', () => {
  const row = (position: unknown, score: number | null, more = {}) => ({
    employee_id: '1',
    name: 'Ali',
    position,
    score,
    ...more,
  });
  const scores = (rows: unknown) => parseRanking({ list: 'reps', rows })?.rows.map(({ score }) => score);
  expect(scores([row(1, 50), row(2, 90)])).toEqual([50, 90]);
  expect(scores([row(1, 50), row(2, 90), row(0, 70), row(null, null)])).toEqual([90, 70, 50, null]);
  expect(scores([row(1, 5, { name: { ar: ' ', en: '' } }), row(2, 6)])).toEqual([6]);
  expect([scores(7), parseRanking({ rows: [] }), parseTeamKpi([])]).toEqual([[], null, null]);
  expect(parseWholeTeamRanking({ list: 'reps', brands: ['A'], rows: [] })).toEqual({
    list: 'leaders',
    brands: [],
    rows: [],
  });
  expect(parseTeamKpi({ rows: [row(null, 3), row(1, null), row(null, 8)] })?.map(({ score }) => score)).toEqual([8, 3]);
});
