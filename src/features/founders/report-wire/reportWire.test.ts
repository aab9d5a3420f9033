/*
 * Pins down the rules that the report paths, default periods and parsers of the common head rely
 * on. The functions are called directly with small literals, so no screen or server is involved.
 */
import { expect, test } from 'vitest';

import { parsePeriodEcho, parsePrevCompare, prevTotal } from './envelope';
import { alwaysCopy } from './reportKeys';
import { cleanFilters, marketClassPath, reportPath, routeState, vendaroLinesPath } from './reportPaths';

test('a report takes its own filters only, and the same question is the same path', () => {
  expect(cleanFilters('sales', { store: 10, brand: 'x' })).toEqual({ store: '10' });
  // Of a repeated parameter the first value counts, a blank one is dropped, and a number inside a
  // list is not taken as a value.
  expect(cleanFilters('market', { view: ['ours', 'whole'], company: ' ', product: [7] })).toEqual({ view: 'ours' });
  expect(reportPath('sales', { store: '20' }, { rule: 'this_quarter' }, true)).toBe(
    '/founders/reports/sales?compare=prev&period=this_quarter&store=20',
  );
  // This report has no filters, so the store vanishes and no bare question mark is left.
  expect(reportPath('hr', { store: '20' }, null)).toBe('/founders/reports/hr');
  expect(vendaroLinesPath('c 1', { min_iqd: '5', store: '10' }, null)).toBe(
    '/founders/reports/vendaro_top/lines?customer=c%201&store=10',
  );
  expect(marketClassPath('A/2', { view: 'ours', atc_level: '3' }, { from: '2026-01-01', to: '2026-01-31' })).toBe(
    '/founders/reports/market/class/A%2F2?atc_level=3&from=2026-01-01&to=2026-01-31',
  );
});

test('a report without a period in its route opens with its own', () => {
  // 'never' is no known rule, so the report's default steps in.
  expect(routeState('market', { period: 'never' }).period).toEqual({ rule: 'latest' });
  expect(routeState('stock', {}).period).toBeNull();
  const keys = (['stock', 'pharmacies', 'sales'] as const).map((key) => alwaysCopy(key, null, 'en'));
  expect(keys).toEqual(
    ['always_today', 'always_last_90_days', 'always_this_quarter'].map((name) => ({ key: `founders.${name}` })),
  );
});

test('the totals of the period before have dotted keys of three parts at most', () => {
  // `e` would need the four-part key 'b.10.d.e' and is left out. `from` is on the record itself
  // and `to` in its `period`, which covers both places they are read from.
  const compare = { a: '1200', b: { '10': { c: 5, d: { e: 6 } } }, from: '2026-01-01', period: { to: '2026-01-31' } };
  const prev = parsePrevCompare(compare);
  expect(prev).toMatchObject({ from: '2026-01-01', to: '2026-01-31', totals: { a: 1200, 'b.10.c': 5 } });
  // 'constructor' comes first but is merely inherited, so the next key that exists gives the
  // answer.
  expect(prevTotal(prev, ['constructor', 'b.10.c', 'a'])).toBe(5);
  expect(parsePrevCompare({ ...compare, basis: 'last_year' })).toBeNull();
  expect([parsePrevCompare({ label_en: 'x' }), parsePeriodEcho({ label_en: 'Q1' })]).toEqual([null, null]);
});
