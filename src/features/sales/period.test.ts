/*
 * Checks periods end to end: written to a query and read back, compared with the period before,
 * and put into words. The labels are compared in English against the fixed moment NOW, so the
 * expected texts depend on which year is current and which quarter is still open.
 */
import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parsePeriodQuery, periodQuery } from './paths/periodQuery';
import {
  achievementShown,
  type BiPeriod,
  fromSeg,
  monthPeriod,
  previousPeriod,
  quarterPeriod,
  yearPeriod,
} from './period';
import { closedDelta, periodChip, periodName } from './periodLabels';
import { bare, english, NOW } from './testing/december';

beforeAll(() => lendTexts());

/**
 * Two months with a gap are neither a month nor a quarter, so this covers the free choice.
 */
const JAN_MAR: BiPeriod = { kind: 'months', year: 2025, months: [1, 3] };

test.each([
  [monthPeriod(2026, 1), monthPeriod(2025, 12), 'January', 'January'],
  [quarterPeriod(2025, 1), quarterPeriod(2024, 4), 'Q1, January – March 2025', 'Q1 2025'],
  [yearPeriod(2026), yearPeriod(2025), '2026 so far', '2026 so far'],
  [JAN_MAR, { ...JAN_MAR, year: 2024 }, 'Jan, Mar 2025', '2 months 2025'],
])('%o', (period, before, name, chip) => {
  // Reading back must restore the kind as well as the months.
  expect(parsePeriodQuery(periodQuery(period), NOW)).toEqual(period);
  expect(previousPeriod(period)).toEqual(before);
  expect(bare([periodName(english(), period), periodChip(english(), period)])).toEqual([name, chip]);
});

test.each([
  [{ period: '2026-Q3', months: '2026-01' }, 'not_allowed'],
  [{ period: '2026-13' }, 'invalid'],
  [{ months: '2026-01,2025-12' }, 'invalid'],
  [{ months: '2026-01, 2026-01' }, 'invalid'],
  [{ period: '2027-01' }, 'in_future'],
  [{}, 'invalid'],
])('%o is %s', (query, error) => expect(parsePeriodQuery(query, NOW)).toEqual({ error }));

test('a segment is taken around the last month that has begun', () => {
  // By May the year 2026 has May as its last begun month, while the months of 2025 end in March,
  // hence its first quarter.
  const may = Date.parse('2026-05-10T09:00:00Z');
  expect([fromSeg('month', yearPeriod(2026), may), fromSeg('quarter', JAN_MAR, may)]).toEqual([
    monthPeriod(2026, 5),
    quarterPeriod(2025, 1),
  ]);
});

test('achievement needs a target over the whole period, and a change a closed period', () => {
  const q4 = quarterPeriod(2026, 4);
  // Two months with a target fall short of the quarter's three; no facts at all count as covered.
  const facts = [null, { months_with_target: 2 }, { partial: true }, { source: 'rep_targets' }];
  expect(facts.map((target) => achievementShown(q4, target))).toEqual([true, false, false, false]);
  expect(achievementShown(yearPeriod(2026))).toBe(false);
  expect([q4, quarterPeriod(2026, 3)].map((period) => bare(closedDelta(english(), period, '+4%')))).toEqual([
    null,
    'Q3 against Q2: +4%',
  ]);
});
