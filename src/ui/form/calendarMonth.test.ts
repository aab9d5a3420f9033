import { expect, test } from 'vitest';

import { canPick, hasDays, monthWeeks, openingMonth, type DayBounds } from './calendarMonth';

test('every week runs from Saturday to Friday', () => {
  expect(monthWeeks('2026-04')[0]).toEqual([
    '2026-03-28',
    '2026-03-29',
    '2026-03-30',
    '2026-03-31',
    '2026-04-01',
    '2026-04-02',
    '2026-04-03',
  ]);
});

test.each([
  // month, column of its first day with Saturday first, days
  ['2026-04', 4, 30],
  ['2026-08', 0, 31],
  ['2026-05', 6, 31],
  ['2028-02', 3, 29],
  ['2026-02', 1, 28],
])('%s starts in column %i and has %i days', (month, column, length) => {
  const weeks = monthWeeks(month);
  expect(weeks.map((week) => week.length)).toEqual([7, 7, 7, 7, 7, 7]);
  expect(weeks[0]?.indexOf(`${month}-01`)).toBe(column);
  const days = weeks.flat().filter((day) => day.startsWith(month));
  expect(days).toHaveLength(length);
  expect(days.at(-1)).toBe(`${month}-${length}`);
});

const bounds = (min: string | null, max: string | null): DayBounds => ({ today: '2026-04-05', min, max });

test('both bounds can be picked, and nothing beyond them', () => {
  const april = bounds('2026-04-05', '2026-05-02');
  expect(['2026-04-04', '2026-04-05', '2026-05-02', '2026-05-03'].map((day) => canPick(day, april))).toEqual([
    false,
    true,
    true,
    false,
  ]);
  expect(['2026-03', '2026-04', '2026-05', '2026-06', '2025', '2026', '2027'].map((p) => hasDays(p, april))).toEqual([
    false,
    true,
    true,
    false,
    false,
    true,
    false,
  ]);
  expect(canPick('1990-01-01', bounds(null, null))).toBe(true);
});

test.each([
  ['2025-12-31', null, null, '2025-12'],
  [null, null, null, '2026-04'],
  ['', '2026-07-01', null, '2026-07'],
  [undefined, null, '2026-02-10', '2026-02'],
  ['soon', null, null, '2026-04'],
  ['2025-12-31', '2026-04-05', null, '2026-04'],
])('value %s within %s and %s opens on %s', (value, min, max, month) => {
  expect(openingMonth(value, bounds(min, max))).toBe(month);
});
