import { QueryClient } from '@tanstack/react-query';
import { expect, test } from 'vitest';

import { compactIqd } from './compactIqd';
import { legacySalesPct, scrubFieldRoleMoney, targetsSalesQuery } from './officeSales';

test.each([
  [640, '640'],
  [999.5, '1000'],
  [1499, '1K'],
  [15_600, '16K'],
  [999_999, '1000K'],
  [1_000_000, '1.0M'],
  [1_150_000, '1.2M'],
  [-2_345_678, '-2.3M'],
  [3_210_000_000, '3.2B'],
])('%d dinars are %j', (amount, text) => expect(compactIqd(amount)).toBe(text));

test('only the office asks for dinars, and nobody else keeps any', () => {
  expect((['country_manager', 'team_leader', 'staff'] as const).map((role) => targetsSalesQuery(role).enabled)).toEqual(
    [true, false, false],
  );
  const cache = new QueryClient();
  for (const key of [['vendaro-summary', 'team'], ['vendaro-summary'], ['leave'], [{ a: 1 }]])
    cache.setQueryData(key, 1);
  expect([scrubFieldRoleMoney(cache, 'owner'), scrubFieldRoleMoney(cache, null)]).toEqual([0, 0]);
  expect(scrubFieldRoleMoney(cache, 'rep')).toBe(2);
  expect(cache.getQueryCache().getAll()).toHaveLength(2);
});

test('a text is no percentage', () => {
  const shares = [87.5, 140, -3.2, '87', Number.NaN].map((achievement_pct) => legacySalesPct({ achievement_pct }));
  expect([...shares, legacySalesPct(null)]).toEqual([88, 100, -3, null, null, null]);
});
