/*
 * Checks the depot rules that are easy to break: the colour limits of the cancel rate, day ranges
 * around New Year, who gets the platform scope, and the reshaping of a flat depot answer.
 */
import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';

import { bare, english, NOW } from '../testing/december';
import { DepotDetailSchema } from './data/depotSchemas';
import { rangeOf, shortcutOf, shortcutRange } from './dayRanges';
import { cancelChip } from './model/cancelRate';
import { scopeOf } from './model/depotVMs';

beforeAll(() => lendTexts());

// 4.9 and 5 read the same, as do 15 and 15.2, yet their tones differ, because the tone comes from
// the unrounded rate.
test.each([
  [4.9, '5%', 'stone'],
  [5, '5%', 'amber'],
  [15, '15%', 'amber'],
  [15.2, '15%', 'red'],
])('a cancel rate of %d reads %s in %s', (rate, text, tone) =>
  expect(bare(cancelChip(english(), rate, true))).toEqual({ text, tone }),
);

test('shortcuts cross New Year, and a link gets only a range up to today', () => {
  // Baghdad is three hours ahead of UTC, so there it is already 01:00 on 10 January.
  const january = Date.parse('2027-01-09T22:00:00Z');
  expect(shortcutRange(january, 'last_month')).toEqual({ from: '2026-12-01', to: '2026-12-31' });
  expect(shortcutRange(january, 'last_3_months')).toEqual({ from: '2026-11-01', to: '2027-01-10' });
  // In January the year to date and this month are the same days, and the earlier key wins.
  expect(shortcutOf(january, shortcutRange(january, 'ytd'))).toBe('this_month');
  expect(rangeOf(NOW, '2026-11-02', '2026-12-15').from).toBe('2026-11-02');
  // One day later than the range above, this end lies past today, so the link falls back to this
  // month.
  expect(rangeOf(NOW, '2026-11-02', '2026-12-16').from).toBe('2026-12-01');
});

test('the whole platform is only for those who may see dinars, whatever a link asks for', () =>
  expect([scopeOf('platform', true), scopeOf('platform', false), scopeOf('all', true)]).toEqual([
    'platform',
    'team',
    'team',
  ]));

test('a flat depot is nested', () =>
  expect(DepotDetailSchema.parse({ key: 'd', pharmacies: [{}], pharmacies_total: 12 })).toMatchObject({
    depot: { key: 'd', pharmacies: 12 },
    pharmacies: { length: 1 },
  }));
