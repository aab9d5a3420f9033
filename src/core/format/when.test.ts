import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';

import { addDays, isRealDate, msToWall, wallToMs } from './days';
import { compactNum, deltaPct, millionsText } from './figures';
import { viewContext } from './viewContext';
import { dateShort, dayMonth, dayRange, when } from './when';

beforeAll(() => lendTexts());
const ctx = viewContext(Date.parse('2026-03-05T22:00:00Z'), 'en');

test('only days that the calendar has are reckoned with', () => {
  expect(['2024-02-29', '2026-02-29', '2026-13-01', '2026-3-5'].map(isRealDate)).toEqual([true, false, false, false]);
  expect([addDays('2026-01-01', -1), addDays('2025-13-45', 1)]).toEqual(['2025-12-31', '']);
  const at = wallToMs('2025-03-01', '00:30');
  expect([at, msToWall(at)]).toEqual([Date.parse('2025-02-28T21:30:00Z'), { date: '2025-03-01', time: '00:30' }]);
  expect([wallToMs('2025-02-30', '10:00'), wallToMs('2025-03-01', '25:00')]).toEqual([null, null]);
});

test('days and moments in words are those of Baghdad', () => {
  const moments = ['2026-03-05T23:30:00Z', '2026-03-05T10:00:00Z', 'soon'];
  expect(moments.map((at) => when(ctx, at))).toEqual(['Today 02:30', 'Thu 5 Mar, 13:00', null]);
  expect([dayMonth(ctx, '2026-10-05T08:00:00Z'), dateShort(ctx, '2026-13-05')]).toEqual(['5 October', null]);
  const ends = ['2026-03-01', '2026-03-09', '2026-03-31', '2027-03-31'];
  expect(ends.map((to) => dayRange(ctx, '2026-03-01', to))).toEqual(['1 Mar', '1–9 Mar', 'Mar', '1 Mar – 31 Mar']);
});

test('short figures', () => {
  expect([9_950_000, 12_333_333, -1500, 999].map((n) => compactNum(ctx, n))).toEqual(['9.9M', '12M', '−1.5k', '999']);
  expect([0, 12.04, -3.25].map((n) => deltaPct(ctx, n))).toEqual(['0%', '+12%', '−3.2%']);
  const sums = [99_950_000, 5_250_000].map((amount) => millionsText(ctx, { amount, currency: 'IQD' }));
  expect(sums).toEqual(['100', '5.3']);
});
