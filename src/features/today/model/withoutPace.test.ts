import { expect, test } from 'vitest';

import { withoutPace } from './withoutPace';

test('a month that is over has no pace any more, and keeps its figures', () => {
  const data = { kpi: { score: 82, expected_pct: 87, visits: { pct: 69, expected_pct: 87 } } };
  const on = (now: string) => withoutPace(data, '2026-12-27T10:00:00Z', Date.parse(now));
  expect(on('2026-12-31T20:00:00Z')).toBe(data);
  expect(on('2026-12-31T22:00:00Z')).toEqual({
    kpi: { score: 82, expected_pct: null, visits: { pct: 69, expected_pct: null } },
  });
});
