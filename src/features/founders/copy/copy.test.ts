/*
 * Checks the wording of amounts, changes, periods and moments. Most cases build a copy value,
 * render it through the real English texts with say, and compare the plain result.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { addTexts, i18n, type Language } from '@/core/lang/i18n';

import { ar } from '../texts.ar';
import { en } from '../texts.en';
import { counted, moneyCopy } from './amounts';
import { type FoundersCopy, joinCopy, renderCopy, text } from './copy';
import { shortDate } from './dates';
import { compactCopy, compactIqdCopy, deltaVM, monthSeries, pointsVM, sharePcts, whenCopy } from './figures';
import { periodCopy, periodFromParams } from './period';

/**
 * Two plural forms made for the test: the singular has no figure in it, so it shows that the count
 * alone picks the form.
 */
const DAYS = { 'founders.days_one': 'one day', 'founders.days_other': '{{count}} days' };
beforeAll(() => addTexts({ ar: () => ar, en: () => ({ ...en, ...DAYS }) }));

/**
 * Null passes through, so a missing copy stays distinct from an empty text. The direction marks
 * are stripped to let the expectations be plain strings.
 */
const say = (copy: FoundersCopy | null, lang: Language = 'en') =>
  copy && stripIsolates(renderCopy(i18n.getFixedT(lang), copy));

test('a text says its parts, without the empty ones, and its count as a figure', () => {
  const days = (n: number) => counted('en', 'days' as 'chip', n);
  expect(say(joinCopy([text('a'), text(''), null, days(1), days(1200)]))).toBe('a · one day · 1,200 days');
  expect(joinCopy([null, undefined])).toBeNull();
});

// The unit is chosen before rounding: 999,999 is below a million, so it becomes 1,000K and not 1M.
// 2,040,000 rounds to 2.0 and drops its decimal, and from 100 millions on no decimal is shown.
test.each([
  [999_999, '999,999 IQD', '1,000K', '1,000K IQD'],
  [-1_000_000, '−1M IQD', '−1M', '−1M IQD'],
  [2_040_000, '2M IQD', '2M', '2M IQD'],
  [2_500_000, '2.5M IQD', '2.5M', '2.5M IQD'],
  [150_400_000, '150M IQD', '150M', '150M IQD'],
  [2_000_000_000, '2,000M IQD', '2.00B', '2.00B IQD'],
  [250, '250 IQD', '250', '250 IQD'],
])('%i dinars', (amount, money, compact, compactIqd) => {
  const copies = [moneyCopy('en', amount), compactCopy('en', amount), compactIqdCopy('en', amount)];
  expect(copies.map((copy) => say(copy))).toEqual([money, compact, compactIqd]);
});

// The tone follows the rounded figure: -0.5 rounds to zero and is flat, while 2.46 becomes 25
// tenths, shown as +2.5.
test('a change takes its tone from what it shows', () => {
  const shown = [
    deltaVM(12.4, 'en'),
    deltaVM(-0.5, 'en'),
    deltaVM(NaN, 'en'),
    pointsVM(2.46, 'en'),
    pointsVM(-1.04, 'en'),
  ];
  expect(shown.map((change) => change && `${change.text} ${change.tone}`)).toEqual([
    '+12% up',
    '0% flat',
    null,
    '+2.5 up',
    '−1 down',
  ]);
  // Null and negative parts count as zero, which leaves 30 as the whole total.
  expect(sharePcts([null, 30, -4])).toEqual([0, 100, 0]);
});

// A rule with a real start day is named by that day, so April gives Q2 even without an end. Month
// 13 is no real date, so the rule's own words are used instead.
test.each([
  [{ rule: 'last_month', from: '2026-02-01', to: '2026-02-28' }, 'February 2026'],
  [{ rule: 'this_quarter', from: '2026-04-01' }, 'Q2 2026'],
  [{ from: '2026-01-01', to: '2026-03-31' }, 'Jan – Mar 2026'],
  [{ from: '2025-12-01', to: '2026-02-28' }, 'Dec 2025 – Feb 2026'],
  [{ from: '2026-01-05', to: '2026-01-20' }, '5 – 20 Jan 2026'],
  [{ from: '2026-03-30', to: '2026-04-02' }, '30 Mar – 2 Apr 2026'],
  [{ rule: 'latest' }, 'Latest data'],
  [{ rule: 'constructor' }, null],
  [{ rule: 'this_quarter', from: '2026-13-01', to: '2026-13-31' }, 'This quarter'],
  [null, null],
])('the period %o is %s', (period, expected) => expect(say(periodCopy(period, 'en'))).toBe(expected));

// A rule wins over the days, and an unknown rule gives null even when valid days stand beside it.
test('a route names its period by a rule or by two days', () => {
  const days = { from: ['2026-01-05', 'x'], to: '2026-01-20' };
  expect(periodFromParams(days)).toEqual({ from: '2026-01-05', to: '2026-01-20' });
  expect(periodFromParams({ ...days, period: 'today' })).toEqual({ rule: 'today' });
  expect(periodFromParams({ ...days, period: 'never' })).toBeNull();
  expect(periodFromParams({ from: '2026-02-05', to: '2026-01-20' })).toBeNull();
});

test('days and times are those of Baghdad', () => {
  // Baghdad is three hours ahead of UTC, so this moment already belongs to 1 April there and 20:59
  // UTC falls on the day before.
  const now = Date.parse('2026-03-31T21:01:00Z'); // one minute past midnight
  expect(stripIsolates(shortDate('ar', '2026-03-31T22:30:00Z') ?? '')).toBe('1 إبريل');
  expect(stripIsolates(shortDate('en', '2026-03-31') ?? '')).toBe('31 Mar');
  expect(shortDate('en', 'soon')).toBeNull();
  const moments = ['2026-03-31T21:00:30Z', '2026-03-31T20:59:00Z', '2026-03-01T06:05:00Z'];
  expect(moments.map((at) => say(whenCopy(at, 'en', now)))).toEqual(['Today 00:00', 'Yesterday 23:59', '1 Mar 09:05']);
  expect(
    monthSeries(
      [
        { m: '2026-01', v: 2e6 },
        { m: '2025-12', v: 1e6 },
      ],
      'en',
    ),
  ).toEqual({ labels: ['Dec', 'Jan'], values: [1, 2] });
});
