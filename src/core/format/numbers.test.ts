import { afterAll, expect, test } from 'vitest';

import type { TextKey } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { isolate, isolateNumber } from './bidi';
import {
  changePct,
  compact,
  counted,
  deltaTone,
  exact,
  millions,
  monthOf,
  monthYear,
  num,
  pcs,
  pct,
  plus,
} from './figures';
import {
  allowPayslipMoney,
  moneyFigure,
  moneyNumber,
  moneySpoken,
  moneySpokenParts,
  moneyText,
  type MinorMoney,
} from './money';
import { formatIQD, formatNumber, formatPercent, formatPieces, grouped, iqd, percentOf, signed } from './numbers';
import {
  closedPair,
  cmTargetPeriods,
  dayParts,
  inNextMonthReminderWindow,
  isClosedPeriod,
  monthGonePct,
  periodParts,
  sameMonthLastYear,
  shiftPeriod,
  targetsApply,
} from './periods';
import { viewContext } from './viewContext';

afterAll(lendTexts()); // the tables below are made of them
const arabic = viewContext(0, 'ar');
const english = viewContext(0, 'en');

const dinars = (amount: number) => ({ amount, currency: 'IQD' });
const minor = (amount: number, currency = 'IQD'): MinorMoney => ({ minor: amount, currency });
const at = (day: string) => `${day}T09:00:00Z`;
const rows = (...periods: string[]) => periods.map((period) => ({ period }));
const unbroken = (text: string) => text.replaceAll(' ', '\u00A0');

test.each([
  ['decimals', formatNumber(1234.5, 'en', { fractionDigits: 1 }), '1,234.5'],
  ['an Arabic figure', formatNumber(1234.5, 'ar', { fractionDigits: 1 }), isolate('1,234.5')],
  ['an Arabic negative', formatNumber(-1234, 'ar'), isolateNumber('−1,234')],
  ['a written zero has no sign', formatNumber(-0.004, 'en', { fractionDigits: 2 }), '0.00'],
  ['no number', [formatNumber(NaN, 'en'), formatNumber(Infinity, 'en')], ['0', '0']],
  ['a wanted sign', [5, 0, -5].map((n) => formatNumber(n, 'en', { sign: 'always' })), ['+5', '0', '−5']],
  ['every length', [999, 1000, 1234567].map((n) => formatNumber(n, 'en')), ['999', '1,000', '1,234,567']],
  ['dinars', [formatIQD(1234.5, 'ar'), formatIQD(1234.5, 'en')], [`${isolate('1,235')} د.ع`, '1,235 IQD']],
  ['pieces', [1, 0, 2].map((n) => formatPieces(n, 'en')), ['1 pc', '0 pcs', '2 pcs']],
  ['pieces of a target', formatPieces(12, 'en', { target: 40 }), '12 / 40 pcs'],
  ['a target of one', formatPieces(1, 'ar', { target: 0 }), `${isolate('1 / 0')} قطعة`],
  ['percent', formatPercent(12.5, 'ar', { sign: 'always' }), isolateNumber('+13%')],
  ['shares', [percentOf(1, 4), percentOf(1, 0), percentOf(NaN, 4), percentOf(1, Infinity)], [25, 0, 0, 0]],
  ['halves of a whole number go up', [-3.5, -0.4, 2.5].map((n) => signed(n, 'en')), ['−3', '0', '3']],
  ['no commas', [signed(1234, 'en'), signed(-5, 'ar')], ['1234', isolateNumber('−5')]],
  ['an ordinary hyphen', [grouped(-1234.4), grouped(-0.4)], ['-1,234', '0']],
  ['dinars on a line', [iqd(1500, 'en'), iqd(1500, 'ar')], ['IQD\u00A01,500', `${isolate('1,500')} د.ع`]],

  ['cents', [minor(123456, 'USD'), minor(5, 'USD')].map((m) => moneyNumber(m)), ['1,234.56', '0.05']],
  ['a zero deduction', moneyNumber(minor(0), { negative: true }), '0'],
  ['deductions', [moneyNumber(minor(1500), { negative: true }), moneyNumber(minor(-1500))], ['−1,500', '−1,500']],
  ['no such money', [minor(1, 'EUR'), minor(0.5), null].map((m) => moneyNumber(m)), [null, null, null]],
  ['money in a text', moneyText(arabic, minor(1500)), unbroken(`${isolateNumber('1,500')} د.ع`)],
  ['money in two parts', moneyFigure(english, minor(-500, 'USD')), { number: '−5.00', unit: 'USD' }],
  ['money read aloud', moneySpoken(english, minor(1500)), '1,500 Iraqi dinars'],
  ['money read aloud in parts', moneySpokenParts(english, minor(1, 'EUR')), null],
  ['payslips that agree', allowPayslipMoney(minor(5), 'p1', 'p1'), minor(5)],
  [
    'payslips that do not',
    [allowPayslipMoney(5, 'p1', 'p2'), allowPayslipMoney(5, '', ''), allowPayslipMoney(0, 1, 1)],
    [null, null, null],
  ],

  ['millions, a tie up', compact(english, dinars(1_250_000)), unbroken('1.3M IQD')],
  ['just below a million', compact(english, dinars(999_999)), unbroken('1,000K IQD')],
  ['thousands, a half up', compact(arabic, dinars(-2500)), unbroken(`${isolateNumber('−2')} ألف د.ع`)],
  ['small sums in full', compact(english, dinars(999)), unbroken('IQD 999')],
  ['dollars in sales', [compact, exact].map((f) => f(english, { amount: 5000, currency: 'USD' })), [null, null]],
  ['millions as a number', [millions(dinars(1_250_000)), millions(dinars(0.5))], [1.3, null]],
  ['a figure', [num(arabic, 5), num(english, '5' as never)], [isolateNumber('5'), null]],
  ['a share', [pct(english, 12.34, 1, 'always'), pct(english, null), plus(english, 1200)], ['+12.3%', null, '+1,200']],
  ['counts', [1, 1200.4].map((n) => pcs(english, n)), ['1 pc', '1,200 pcs']],
  [
    'Arabic counts',
    [3, 1100].map((n) => pcs(arabic, n)),
    [`${isolateNumber('3')} قطع`, `${isolateNumber('1,100')} قطعة`],
  ],
  ['a text that does not exist', counted(english, 'sales.nothing' as TextKey, 5), null],
  ['months', [monthOf(english, '2026-03'), monthOf(english, '2026-13')], ['March', null]],
  [
    'a month with its year',
    [monthYear(arabic, '2026-03'), monthYear(english, null)],
    [`مارس ${isolateNumber('2026')}`, null],
  ],
  ['tones', [deltaTone(0), deltaTone(0, false), deltaTone(-3, false)], ['up', 'down', 'up']],
  ['changes', [changePct(120, 100), changePct(80, -100), changePct(5, 0), changePct(5, null)], [20, 180, null, null]],

  ['months moved', [shiftPeriod('2026-01', -1), shiftPeriod('2025-12', 1)], ['2025-12', '2026-01']],
  ['the same month last year', sameMonthLastYear('2026-03'), '2025-03'],
  ['closed months', ['2026-02', '2026-01'].map((p) => isClosedPeriod(p, '2026-01-31T21:30:00Z')), [false, true]],
  ['targets', ['2026-09', '2026-10'].map(targetsApply), [false, true]],
  ['no periods', ['2026-13', '2026-1', '2026-01-05', null].map(periodParts), [null, null, null, null]],
  ['a day is not checked against its month', dayParts('2026-02-31'), { year: 2026, month: 2, day: 31 }],
  ['the month gone', monthGonePct(at('2026-02-15')), 54],
  [
    'the last three days',
    ['2026-02-25', '2026-02-26', '2026-03-28', '2026-03-29'].map((d) => inNextMonthReminderWindow(at(d))),
    [false, true, false, true],
  ],
  [
    'months to plan',
    ['2026-12-15', '2026-12-31'].map((d) => cmTargetPeriods(at(d))),
    [['2026-12'], ['2026-12', '2027-01']],
  ],
  [
    'two closed months',
    closedPair(rows('2026-01', '2026-02', '2026-03'), at('2026-03-15')),
    { latest: { period: '2026-02' }, previous: { period: '2026-01' } },
  ],
  ['a gap between them', closedPair(rows('2026-01', '2026-03'), at('2026-04-15')), null],
])('%s', (_, actual, expected) => expect(actual).toEqual(expected));
