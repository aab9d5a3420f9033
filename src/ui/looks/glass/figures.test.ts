import { afterEach, expect, test, vi } from 'vitest';

import { i18n } from '@/core/lang/i18n';
import { clock } from '@/platform/clock/clock';

import {
  bidiLTR,
  currentPeriod,
  formatInt,
  formatIqd,
  formatPercent,
  formatPeriod,
  formatPeriodShort,
} from './figures';

afterEach(() => void vi.restoreAllMocks());

test.each([
  [0, '0 IQD'],
  [2.5, '3 IQD'],
  [-2.5, '-2 IQD'],
  [-0.4, '0 IQD'],
  [999, '999 IQD'],
  // the unit is chosen before anything is rounded
  [999.5, '1000 IQD'],
  [999_960, '1000K IQD'],
  [999_999_999, '1000M IQD'],
  [1000, '1K IQD'],
  [1050, '1.1K IQD'],
  [1250, '1.3K IQD'],
  // stored a little below the half
  [1950, '1.9K IQD'],
  [1150, '1.1K IQD'],
  [1_125_000, '1.13M IQD'],
  [1_500_000, '1.5M IQD'],
  [2e9, '2B IQD'],
  [-2500, '-2.5K IQD'],
  [NaN, '0 IQD'],
  [-Infinity, '0 IQD'],
  ['500', '0 IQD'],
  [null, '0 IQD'],
])('an amount of %s reads %s', (value, text) => expect(formatIqd(value)).toBe(text));

test('the other figures', () => {
  expect(formatIqd(1_500_000, { withSuffix: false })).toBe('1.5M');
  expect([1_234_567, -1234.5678, 0.1, 999, '7'].map(formatInt)).toEqual(['1,234,567', '-1,234.568', '0.1', '999', '0']);
  expect([formatPercent(0.5), formatPercent(12.5), formatPercent(33.333, 1), formatPercent(NaN)]).toEqual([
    '1%',
    '13%',
    '33.3%',
    '0%',
  ]);
  expect(bidiLTR('')).toBe('\u2066\u2069');
});

test('months', async () => {
  expect(formatPeriod('2025-03', 'en')).toBe('March 2025');
  expect(formatPeriod('2025-03', 'ar')).toBe('مارس 2025');
  expect(formatPeriod('2025-03-17', 'en')).toBe('March 2025');
  expect([formatPeriod('2025'), formatPeriod('2025-'), formatPeriod(''), formatPeriod(202503)]).toEqual([
    '2025',
    '2025-',
    '',
    '',
  ]);
  expect([formatPeriodShort('2025-03', 'en'), formatPeriodShort('2025-03', 'ar')]).toEqual(['Mar', 'مارس']);

  const before = i18n.language;
  await i18n.changeLanguage('en');
  expect(formatPeriod('2025-03')).toBe('March 2025');
  await i18n.changeLanguage(before);

  // half past one in the night of 1 February in Baghdad
  vi.spyOn(clock, 'now').mockReturnValue(Date.UTC(2026, 0, 31, 22, 30));
  expect(currentPeriod()).toBe('2026-02');
});
