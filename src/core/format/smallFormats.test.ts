import { expect, test } from 'vitest';

import { cut } from './cut';
import { formatBytes } from './formatBytes';
import { matches } from './matches';
import { metresBetween } from './metresBetween';

test('sizes, cuts and distances at their edges', () => {
  const MIB = 1_048_576;
  const sizes = [0, 500, 1536, MIB - 1, MIB, 10 * MIB - 1, 10 * MIB];
  expect(sizes.map(formatBytes)).toEqual(['', '1 KB', '2 KB', '1024 KB', '1.0 MB', '10.0 MB', '10 MB']);
  expect([cut('a😀b', 2), cut('a😀b', 3)]).toEqual(['a', 'a😀']);
  expect(Math.round(metresBetween({ lat: 33, lng: 44 }, { lat: 34, lng: 44 }) / 100)).toBe(1112);
});

test('a person is found by words of both languages, in any order', () => {
  const person = { name: { ar: 'أحمد علي', en: 'Ahmed Ali' }, team: { ar: 'الكرخ', en: 'Karkh' } };
  expect(['', 'karkh احمد', 'احمد basra'].map((query) => matches(person, query))).toEqual([true, true, false]);
});
