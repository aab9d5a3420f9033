/*
 * Checks the bars, sums, growth, period picker, filter chips and option search of the sales
 * overview as plain values, without rendering. The tests about months share four rows, September
 * to December 2026, which none of them changes: one that needs other data makes copies. The chip
 * test runs through a real store, so its steps depend on their order.
 */
import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';

import { createBiStore, initialBiState } from '../biStore';
import { monthPeriod, quarterPeriod, yearPeriod } from '../period';
import { bare, english, iqd, newYear, NOW } from '../testing/december';
import { activeChips } from './activeChips';
import { barsVM } from './barsVM';
import { dropdownRows } from './controls/filterOptions';
import { MonthRowSchema, periodYoy, sumRange } from './monthRows';
import { pickerActiveShortcuts, pickerTarget, pickerToggle, pickerToPeriod, pickerYear } from './picker';

beforeAll(() => lendTexts());

/**
 * Parsed and not written out as a literal, so that a row has the shape the schema puts out. `more`
 * comes last and overrides the defaults.
 */
const month = (period: string, more = {}) =>
  MonthRowSchema.parse({ period, sales: iqd(90), pieces: 900, target: iqd(100), ly_sales: iqd(60), ...more });
/**
 * Only October passes its target, with 110 of 100. September lies outside the fourth quarter and
 * must stay out of its bars and sums.
 */
const ROWS = [month('2026-09'), month('2026-10', { sales: iqd(110) }), month('2026-11'), month('2026-12')];

test('a quarter under way: no change for this month, a ghost with its target, no achievement before targets began', () => {
  // With the clock in November, the quarter holds a month that has ended, one under way and one to
  // come.
  const ctx = english(Date.parse('2026-11-10T09:00:00Z'));
  const { bars, months, legend } = bare(barsVM(ctx, { rows: ROWS, period: quarterPeriod(2026, 4), money: true }));
  // October grew by (110 - 60) / 60 = 83.3%. November is set against its target but claims no
  // growth, and December's `hit` is null, not false.
  expect(bars.map(({ hit, ly, tooltip }) => [hit, ly, tooltip.a11y])).toEqual([
    [true, 60, 'October 2026, 2026 110 M IQD, 2025 60 M IQD +83.3%, Target 100 M IQD, Achieved 110% of target'],
    [false, null, 'November 2026, 2026 90 M IQD, 2025 60 M IQD, Target 100 M IQD, Achieved 90% of target'],
    [null, null, 'December 2026, Target 100 M IQD'],
  ]);
  expect([months.length, legend.map(({ key }) => key)]).toEqual([2, ['now', 'hit', 'below', 'ly', 'target']]);
  // September's row has 90 against 100, yet `hit` is null: no target counts for that month.
  expect(barsVM(ctx, { rows: ROWS, period: monthPeriod(2026, 9), money: true }).bars).toMatchObject([{ hit: null }]);
});

test('a month that has ended since it was read has neither missed its target nor grown', () => {
  // Rows and period are the same for both contexts, so any difference in the bars comes from the
  // context alone.
  const barsAt = newYear().map((ctx) =>
    barsVM(ctx, { rows: ROWS, period: monthPeriod(2026, 12), money: true, take: 1 }),
  );
  expect(barsAt.map(({ bars: [bar] }) => [bar?.hit, bar?.ly, bar?.tooltip.a11y.includes('+50%')])).toEqual([
    [null, null, false],
    [false, 60, true],
  ]);
});

test('a sum or a growth is not made of a part of the months', () => {
  const q4 = quarterPeriod(2026, 4);
  // One amount in USD voids the sum of sales, while the pieces still add up: 3 x 900 = 2700,
  // without September.
  expect(sumRange([...ROWS.slice(0, 3), month('2026-12', { sales: { amount: 5, currency: 'USD' } })], q4)).toEqual({
    sales: null,
    pieces: 2700,
  });
  // The quarter has every amount it needs, so its null comes from not being closed. November gives
  // (90 - 60) / 60 = 50%, and has no pieces of last year to compare.
  expect([
    periodYoy(english(), ROWS, q4, true),
    periodYoy(english(), ROWS, monthPeriod(2026, 11), true),
    periodYoy(english(), ROWS, monthPeriod(2026, 11), false),
  ]).toEqual([null, 50, null]);
});

test('the picker in February', () => {
  const now = Date.parse('2026-02-15T09:00:00Z');
  // Moving the draft to 2026 drops March and April, which have not begun, and a tap on March then
  // changes nothing.
  const draft = pickerYear({ year: 2025, months: [1, 2, 3, 4] }, 2026, now);
  expect([pickerToggle(draft, 3, now).months, pickerActiveShortcuts(draft, now)]).toEqual([
    [1, 2],
    ['Q1', 'YTD'],
  ]);
  // January and February are all there is of the year so far, so they become the year itself.
  expect([[1, 2], []].map((months) => pickerToPeriod({ year: 2026, months }, now))).toEqual([yearPeriod(2026), null]);
  expect(
    [
      [4, 5],
      [4, 5, 6],
    ].map((months) => pickerToPeriod({ year: 2025, months }, now)?.kind),
  ).toEqual(['months', 'quarter']);
});

test("the picker's target is that of the drafted year, or none", () => {
  // The same months given by number alone, 9 to 12, must lead to the same line as rows that name
  // their period.
  const nameless = ROWS.map((row, at) => ({ ...row, period: null, month: 9 + at }));
  const lineOf = (year: number, months: number[]) =>
    [ROWS, nameless].map((rows) => bare(pickerTarget(english(), { rows, year: 2026 }, { year, months }, true)));
  const line = 'Target of these months: 200M IQD';
  // October and December make 100 + 100. August has no row, so August with September gives no line
  // instead of September's target alone.
  expect([lineOf(2026, [10, 12]), lineOf(2025, [10, 12]), lineOf(2026, [8, 9]), lineOf(2026, [])]).toEqual([
    [line, line],
    [null, null],
    [null, null],
    [null, null],
  ]);
});

test('each chip takes its own filter away', () => {
  const start = initialBiState(NOW, ['a', 'b'], 'quarter');
  const store = createBiStore(start, () => NOW, 'quarter');
  store.dispatch({ type: 'period', period: monthPeriod(2025, 3) });
  store.dispatch({ type: 'filters', filters: { ...start.filters, store: 'erbil', skus: ['X'] } });
  store.dispatch({ type: 'narrow', dim: 'province', key: 'BG', name: 'Baghdad' });
  const chips = () => bare(activeChips(english(), store.get(), [], store.defaultPeriod()));
  const all = chips();
  expect(all.map(({ label }) => label)).toEqual(['March 2025', '2 brands', 'Baghdad', 'X', 'Erbil store']);
  // `all` is taken before the loop, so each removal must leave the later chips as they were and in
  // the same order.
  for (const [at, chip] of all.entries()) {
    store.dispatch({ type: 'remove', chip });
    expect(chips()).toEqual(all.slice(at + 1));
  }
});

test('a province is found in another spelling, and in the other language', () => {
  const options = [
    { key: 'BS', name: { ar: 'البصرة', en: 'Basra' } },
    { key: 'ER', name: { ar: 'أربيل', en: 'Erbil' } },
  ];
  const found = (query: string) =>
    dropdownRows(options, ['ER'], query)
      .map(({ key }) => key)
      .join();
  // The first query lacks the hamza, the second the article and the final ta marbuta. The blank
  // one lists both, with ER ahead because it is chosen.
  expect(['اربيل', 'بصره', 'bas', '  '].map(found)).toEqual(['ER', 'BS', 'BS', 'ER,BS']);
});
