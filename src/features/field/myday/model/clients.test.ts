/*
 * Checks the pure helpers of the client list with small tables of cases: filtering and counting
 * clients, rating area names against a query, and wording distances and days. Many cases sit on an
 * edge, such as a missing value, a count of 0 or a blank query.
 */
import { expect, test } from 'vitest';

import {
  areaOptions,
  type ClientFilter,
  emptyFilter,
  filterInForce,
  matchesFilter,
  searchAreaOptions,
  specialityOptions,
} from './clientFilter';
import { km } from './km';
import { score } from './searchAreas';
import { shortDayLabel } from './teamRows';

/**
 * The spaces around the speciality and the numeric area id make the first case depend on trimming
 * and on comparing as text.
 */
const client = {
  mine: false,
  client_type: 'clinic',
  speciality: ' قلبية ',
  area_id: 12,
  client_tag: null,
  location_verified: false,
};

test.each<[Partial<ClientFilter>, string, boolean]>([
  [{ kind: 'doctor', spec: ['قلبية'], area: ['12'], loc: 'unverified' }, '', true],
  [{ kind: 'pharmacy' }, '', false],
  [{ cls: ['A'] }, '', false],
  [{ loc: 'verified' }, '', false],
  [{ kind: 'mine' }, '  ', false],
  [{ kind: 'mine' }, 'علي', true],
])('the filter %o while searching "%s"', (filter, query, passes) => {
  expect(matchesFilter(client, filterInForce({ ...emptyFilter, ...filter }, query))).toBe(passes);
});

test('options are counted, the fullest first, and found by other spellings', () => {
  const specialities = ['B', 'A', ' A', '  ', null].map((speciality) => ({ speciality }));
  expect(specialityOptions(specialities)).toEqual([
    { value: 'A', count: 2 },
    { value: 'B', count: 1 },
  ]);
  // Area 1 has a server count of 0 against one listed client, area 2 has no server count, and area
  // 3 has no English name.
  const areas = [
    { id: 1, ar: 'الأعظمية', en: 'Adhamiya', province: 'BG', n: 0 },
    { id: 2, ar: 'الكرادة', en: 'Karrada', province: 'BG' },
    { id: 3, ar: 'المنصور', en: '', province: 'BG', n: 7 },
  ];
  const options = areaOptions([{ area_id: 1 }, { area_id: 2 }], areas, 'en');
  expect(options.map(({ label, count }) => `${label} ${count}`)).toEqual(['المنصور 7', 'Karrada 1', 'Adhamiya 0']);
  const found = (query: string) =>
    searchAreaOptions(options, query)
      .map(({ value }) => value)
      .join('');
  // 'karada' and 'karrada' both shrink to 'krd'. 'aei' has no consonants to compare and is too
  // short for counting edits, while a blank query keeps every area in the order given.
  expect(['اعظميه', 'karada', 'منسور', 'aei', ' '].map(found)).toEqual(['1', '2', '3', '', '321']);
});

test.each([
  ['bag', 'baghdad', 0],
  ['ghd', 'baghdad', 1],
  ['bgh', 'baghdad', 2],
  ['المنسو', 'المنصور', 3],
  ['المتسو', 'المنصور', Infinity],
])('"%s" for "%s" rates %d', (query, name, rating) => expect(score(query, ['', name])).toBe(rating));

test('distances and days in a row', () => {
  // 995 rounds to 1000 in steps of ten but is below the limit for kilometres, so it stays in
  // metres.
  expect([null, 994, 995, 1000, 12_345].map(km)).toEqual([null, '990 m', '1000 m', '1.0 km', '12.3 km']);
  expect(['2025-03-07', '2025-13-07', 'soon'].map((day) => shortDayLabel(day, 'en'))).toEqual(['7 Mar', '', '']);
});
