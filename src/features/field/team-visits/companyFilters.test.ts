/*
 * Pins the rules of the company filters: what a refusal takes away, when the reducer must give
 * back the very same object, which windows pass, and how the filters read in a path. Most cases
 * share the fixed clock `NOW`, since the date rules depend on which day it is in Baghdad.
 */
import { expect, test } from 'vitest';

import {
  companyEffective,
  type CompanyFilters,
  companyReducer,
  draftBrand,
  NO_COMPANY_FILTERS,
} from './companyFilters';
import { companyOpportunitiesPath, companyQuietPath, companyVisitsPath } from './companyPaths';
import { editCustom, windowProblem } from './dateWindow';
import { createCompanyFilterStore } from './useCompanyFilters';

const NOW = Date.parse('2026-07-10T22:00:00Z'); // already the 11th in Baghdad
const picked = (filters: Partial<CompanyFilters>): CompanyFilters => ({ ...NO_COMPANY_FILTERS, ...filters });

// `too_many` keeps the first five, so six become `abcde`. Two brands are under that limit and
// cutting changes nothing, so they are cleared. The same holds for `not_allowed` when both brands
// are in the allowed list.
test.each([
  ['ab', 'not_allowed', ['a'], 'a'],
  ['ab', 'not_allowed', ['a', 'b'], ''],
  ['ab', 'not_allowed', undefined, ''],
  ['abcdef', 'too_many', undefined, 'abcde'],
  ['ab', 'too_many', undefined, ''],
])('brands %s refused as %s, of %o, leave "%s"', (brands, code, allowed, left) => {
  const fields = [{ field: 'brand_ids', code }];
  const next = companyReducer(picked({ brands: brands.split('') }), { type: 'refused', fields, allowed });
  expect(next.brands.join('')).toBe(left);
});

// `constructor` is on every plain object's prototype, so it must not count as a known field.
// `toBe` matters here: the check is on identity, not on equal content.
test('a refusal that changes nothing gives the same state, and the last filter to go leaves the empty one', () => {
  const state = picked({ date: { kind: 'last_month' } });
  const refused = (field: string) => companyReducer(state, { type: 'refused', fields: [{ field, code: 'invalid' }] });
  expect(refused('constructor')).toBe(state);
  expect(refused('brand_id')).toBe(state);
  expect(refused('to')).toBe(NO_COMPANY_FILTERS);
});

// With five held, the draft itself comes back.
test('a sixth brand is not taken, and a single pick replaces', () => {
  const full = picked({ brands: 'abcde'.split('') });
  expect(draftBrand(full, 'f', true)).toBe(full);
  expect(draftBrand(picked({ brands: ['a'] }), 'b', false).brands).toEqual(['b']);
});

// The end may lie ahead of today, the start may not: the 11th to the 12th passes, the 12th to the
// 12th does not. January to June touches six months, and one day of July makes it seven.
test.each([
  ['2026-01-31', '2026-07-01', 'range_too_long'],
  ['2026-01-01', '2026-06-30', undefined],
  ['2026-07-11', '2026-07-12', undefined],
  ['2026-07-12', '2026-07-12', 'in_future'],
  ['2026-02-30', '2026-03-01', 'invalid'],
])('the window %s to %s: %s', (from, to, code) => expect(windowProblem({ from, to }, NOW)?.code).toBe(code));

// The held window is 1 February to 1 May. A start in October 2025 pulls the end back to 31 March,
// the last day of the sixth month; an end in August pushes the start up to 1 March.
test.each([
  ['from', '2025-10-20', '2025-10-20', '2026-03-31'],
  ['from', '2026-09-01', '2026-07-11', '2026-07-11'],
  ['to', '2026-01-15', '2026-01-15', '2026-01-15'],
  ['to', '2026-08-05', '2026-03-01', '2026-08-05'],
] as const)('"%s" moved to %s', (end, day, from, to) => {
  expect(editCustom({ from: '2026-02-01', to: '2026-05-01' }, end, day, NOW)).toEqual({ kind: 'custom', from, to });
});

// An end in June 2027 pushes the start to 1 January 2027, which is after today, so the effective
// date is null.
test('a window that would be refused is neither read nor named', () => {
  const date = editCustom({ from: '2026-07-01', to: '2026-07-05' }, 'to', '2027-06-01', NOW);
  expect(companyEffective(picked({ date }), true, NOW).date).toBeNull();
});

// With no date picked, opportunities run from 1 February, five months before the current one, up
// to today. A `min_pieces` of 0 must be sent, while empty brands leave no parameter behind.
test('the paths carry the filters', () => {
  const filters = picked({ brands: ['a', 'b'], who: { kind: 'rep', id: '7' } });
  const served = { now: NOW, multi: true, tiers: true };
  expect([
    companyVisitsPath(filters, served),
    companyOpportunitiesPath(picked({ who: { kind: 'supervisor', id: '2' } }), { ...served, minPieces: 0 }),
    companyQuietPath(NO_COMPANY_FILTERS, served),
  ]).toEqual([
    '/field/visits?period=2026-07&brand_ids=a%2Cb&rep_id=7',
    '/field/opportunities?limit=50&supervisor_id=2&from=2026-02-01&to=2026-07-11&min_pieces=0',
    '/field/pharmacies?limit=100&status=quiet&sort=pieces_6m',
  ]);
});

// The store keeps the filters of one owner: a dispatch for `basim` drops those of `layla`, so
// coming back does not restore them.
test('the next employee starts without the filters, which are then gone', () => {
  const store = createCompanyFilterStore();
  store.dispatch('layla', { type: 'brands', ids: ['a'] });
  expect([store.get('layla').brands, store.get('basim').brands, store.get(null).brands]).toEqual([['a'], [], []]);
  store.dispatch('basim', { type: 'date', date: { kind: 'month' } });
  expect([store.get('layla').brands, store.get('basim').brands]).toEqual([[], []]);
});
