import { expect, test } from 'vitest';

import { barGeometry, barHeight, chartTop, pairWidth } from './barGeometry';
import { scrubIndex, tooltipStart } from './chartTouch';
import { labelsThatFit, liftedLabels } from './labelRoom';
import { BI_BARS, BI_PLOT, biBarGeometry, biScale } from './monthBars';
import { barLit, toggleIsolate } from './monthFilter';

test.each([
  ['no scale', barHeight(5, 0), 0],
  ['nothing', [barHeight(0, 10), barHeight(-3, 10)], [0, 0]],
  ['a speck beside a giant', barHeight(1, 1_000_000), 3],
  ['the tallest', barHeight(7, 7), 80],
  ['a bar alone', barGeometry(50, null, 100), { bar: 40, line: null, labelBottom: 44, labelTop: 58 }],
  ['a target of nothing', barGeometry(50, 0, 100).line, null],
  ['a target above the bar', barGeometry(50, 100, 100), { bar: 40, line: 80, labelBottom: 85, labelTop: 99 }],
  ['tops', [chartTop([]), chartTop([{ value: 3 }, { value: 1, target: 9 }])], [0, 9]],
  ['shares', [0.5, 250, 0, -3, 40].map(pairWidth), [2, 100, 0, 0, 40]],
])('%s', (_, actual, expected) => expect(actual).toEqual(expected));

const month = (value: number, target: number | null = null, ly: number | null = null) => ({ value, target, ly });
const UNCUT = { v: false, t: false, ly: false };

test('one giant among the months is cut, and the others keep their size', () => {
  const even = [month(200, 250, 180), month(240, 250, 210), month(190, 260)];
  expect(biScale(even)).toEqual({ top: 260, clipped: new Set() });
  const { top, clipped } = biScale([...even, month(1840, 260)]);
  expect([top, [...clipped]]).toEqual([260 * 1.25, ['v:3']]);
  // when all targets are far away, it is the sales that are small
  expect(biScale([month(10, 200), month(12, 210), month(9, 190)]).clipped.size).toBe(0);
  expect(biScale([]).top).toBe(0);

  const cut = biBarGeometry(1840, 260, null, top, { ...UNCUT, v: true });
  const whole = biBarGeometry(240, 250, 210, top, UNCUT);
  expect([cut.clipped, whole.clipped]).toEqual([true, false]);
  expect(cut.bar).toBeGreaterThan(whole.bar);
  expect(cut.labelBottom + BI_BARS.label).toBeLessThanOrEqual(BI_PLOT);
});

test('a month without figures draws nothing, and one still to come only its target', () => {
  expect(biBarGeometry(0, null, null, 100, UNCUT)).toMatchObject({ bar: 0, tick: null, ly: null, labelBottom: 5 });
  expect(biBarGeometry(0, 100, null, 100, UNCUT).tick).toBeGreaterThan(100);
});

test('the filter lights what it names, and never what is still to come', () => {
  const bars = [true, false, null].map((hit) => ({ hit, ghost: false })).concat({ hit: null, ghost: true });
  const lit = ([null, 'hit', 'below'] as const).map((isolate) => bars.map((bar) => barLit(bar, isolate)));
  expect(lit).toEqual([
    [true, true, true, true],
    [true, false, false, false],
    [false, true, false, false],
  ]);
  expect([toggleIsolate(null, 'hit'), toggleIsolate('hit', 'hit'), toggleIsolate('hit', 'ly')]).toEqual([
    'hit',
    null,
    'hit',
  ]);
});

test('a finger finds the nearest point, also from right to left', () => {
  const points = [0, 1, 5].map((i) => ({ i }));
  const at = (x: number, rtl = false) => scrubIndex(points, 11, x, 100, rtl);
  expect([at(-20), at(8), at(30), at(31), at(500), at(5), at(97, true)]).toEqual([0, 1, 1, 2, 2, 0, 0]);
  expect([scrubIndex([], 11, 5, 100, false), scrubIndex(points, 11, 5, 0, false)]).toEqual([null, null]);
});

test('a tip stays inside its chart', () => {
  const start = (index: number) => tooltipStart(index, 6, 300, 120);
  expect([start(0), start(3), start(5), tooltipStart(2, 0, 300, 120), tooltipStart(0, 2, 80, 120)]).toEqual([
    0, 115, 180, 0, 0,
  ]);
});

test('labels that would touch give way, in the order of their weight', () => {
  const texts = ['184.6', '246.9', null, '174.8', '261.0'];
  const shown = (pitch: number) => [...labelsThatFit(texts, { pitch, size: 11, order: [4, 3, 2, 1, 0] })];
  expect([shown(60), shown(25), shown(5)]).toEqual([[4, 3, 1, 0], [4, 1], [4]]);
});

test('a label that is wider than its column rises over its neighbours, a narrow one stays', () => {
  const lifted = liftedLabels(['7', null, '184.6', null], new Set([0, 2]), [10, 90, 20, 60], { pitch: 21, size: 11 });
  expect([...lifted]).toEqual([
    [0, 10],
    [2, 90],
  ]);
});
