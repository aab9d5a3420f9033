/*
 * Checks the period rules on fixed days: the days of each rule, the limits of a range, how a
 * report takes over a period, and the months and chip texts made from it. Today is passed in as
 * text, so no clock has to be faked.
 */
import { expect, test } from 'vitest';

import type { FoundersPeriod, PeriodRule } from '../../copy/period';
import type { ReportKey } from '../../report-wire/reportKeys';
import { checkRange, earlyMonth, monthGrid, monthOf, periodChipCopy, resolveFor, ruleRange } from './periods';

/**
 * Stands in for today wherever a case gives no other day.
 */
const WEDNESDAY = '2025-05-14';
const range = (from: string, to: string) => ({ from, to });

// A case that leaves out `to` expects the period to end on WEDNESDAY. In the week cases, Wednesday
// the 14th goes back 4 days to Saturday the 10th, Friday goes back 6, and Saturday none.
test.each<[rule: PeriodRule, from: string, to?: string, today?: string]>([
  ['last_7_days', '2025-05-08'],
  ['this_week', '2025-05-10'],
  ['this_week', '2025-05-10', '2025-05-16', '2025-05-16'], // a Friday
  ['this_week', '2025-05-10', '2025-05-10', '2025-05-10'], // a Saturday
  ['last_month', '2025-04-01', '2025-04-30'],
  ['this_quarter', '2025-04-01'],
  ['last_quarter', '2025-01-01', '2025-03-31'],
  ['last_quarter', '2025-10-01', '2025-12-31', '2026-01-05'],
  ['this_year', '2025-01-01'],
])('%s begins on %s', (rule, from, to = WEDNESDAY, today = WEDNESDAY) => {
  expect(ruleRange(rule, today)).toEqual({ from, to });
});

// The first two cases sit on either side of the limit: 731 days apart passes, 732 does not. In the
// last one `to` is first cut to 1 June 2027, which puts it before `from`.
test.each([
  ['2025-01-01', '2027-01-02', true],
  ['2025-01-01', '2027-01-03', 'too_long'],
  ['2024-12-31', '2025-02-01', 'too_early'],
  ['2027-06-02', '2027-07-01', 'backwards'],
])('a range from %s to %s: %s', (from, to, outcome) => {
  const check = checkRange(from, to, '2027-06-01');
  // Gives true for a good range and the name of the problem otherwise.
  expect(check.ok || check.problem).toBe(outcome);
});

// `targets` takes no free days, so a range must match one of its rules to the day: 30 June fits
// the last quarter, 29 June nothing. `vendaro_top` lacks the 7-day rule but takes free days, so
// the rule becomes its dates.
test.each<[ReportKey, FoundersPeriod, FoundersPeriod | null, string?]>([
  ['targets', { rule: 'this_year' }, null],
  ['targets', range('2025-04-01', '2025-06-30'), { rule: 'last_quarter' }, '2025-07-09'],
  ['targets', range('2025-04-01', '2025-06-29'), null, '2025-07-09'],
  ['vendaro_top', { rule: 'last_7_days' }, range('2025-05-08', WEDNESDAY)],
  ['sales', { rule: 'latest' }, null],
  // cut at today, and then it is a rule; on the 7th the same days are an earlier one
  ['sales', range('2025-05-01', '2025-05-20'), { rule: 'this_month' }],
  ['sales', range('2025-05-01', '2025-05-20'), { rule: 'last_7_days' }, '2025-05-07'],
  ['stock', { rule: 'today' }, null],
])('%s takes %o as %o', (key, period, fitted, today = WEDNESDAY) => {
  expect(resolveFor(key, period, today)).toEqual(fitted);
});

test('months are whole, or go up to today', () => {
  // Twelve months back would reach April 2024, but those before CUSTOM_MIN are dropped.
  expect(monthGrid('2025-03-10', 'en').map(({ ym, to }) => [ym, to])).toEqual([
    ['2025-03', '2025-03-10'],
    ['2025-02', '2025-02-28'],
    ['2025-01', '2025-01-31'],
  ]);
  const april = range('2025-04-01', '2025-04-20');
  // The same 20 days count as April only while the 20th is today; by 2 May they are just a part of
  // it.
  expect([monthOf(april, '2025-04-20'), monthOf(april, '2025-05-02')]).toEqual(['2025-04', null]);
});

// A message shows as its key and ready text as `text`, which tells apart the named current month,
// whole months and loose days.
test.each<[FoundersPeriod, unknown]>([
  [range('2025-05-01', WEDNESDAY), { key: 'founders.period_this_month' }],
  [range('2025-03-01', '2025-03-31'), { text: 'March 2025' }],
  [range('2025-01-01', '2025-03-31'), { text: 'Jan – Mar 2025' }],
  [range('2025-03-03', '2025-03-09'), { text: '3 – 9 Mar 2025' }],
])('the chip of %o', (period, copy) => expect(periodChipCopy(period, 'en', WEDNESDAY)).toEqual(copy));

test('a month is early for a week', () => {
  expect(earlyMonth({ rule: 'this_month' }, '2025-05-07')).toEqual({ days: 7, month: '2025-05-01' });
  expect(earlyMonth({ rule: 'this_month' }, '2025-05-08')).toBeNull();
  // The day is early enough here, but the period is not the current month.
  expect(earlyMonth({ rule: 'last_month' }, '2025-05-07')).toBeNull();
});
