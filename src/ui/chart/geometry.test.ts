import { expect, test } from 'vitest';

import { columnGeometry, lineGeometry, lowestIndex, meterPct, niceTicks, sparkGeometry, thinLabels } from './geometry';

const kept = (count: number) =>
  thinLabels(Array.from({ length: count }, (_, i) => String(i)))
    .filter(Boolean)
    .map(Number);

test.each([
  ['ticks', niceTicks([3, 17]), [0, 10, 20]],
  ['ticks of hundreds', niceTicks([120, 480]), [0, 200, 400, 600]],
  ['ticks from zero', niceTicks([120, 480], true), [0, 250, 500]],
  ['ticks of thousands', niceTicks([1234, 5678], true), [0, 5000, 10000]],
  ['flat data', niceTicks([5, 5, 5]), [4.5, 5, 5.5]],
  ['one value', niceTicks([7]), [6, 7, 8]],
  ['only zeros', niceTicks([0, 0]), [0, 0.5, 1]],
  [
    'nothing to draw',
    [niceTicks([]), niceTicks([NaN, Infinity])],
    [
      [0, 1],
      [0, 1],
    ],
  ],
  ['clean decimals', niceTicks([0.2, 0.9]), [0, 0.5, 1]],
  ['an end even for huge values', niceTicks([1e16, 1e16 + 2]).at(-1), 1e16 + 2],
  [
    'thinned labels',
    [kept(14), kept(12), kept(7), kept(6)],
    [
      [0, 3, 6, 9, 13],
      [0, 3, 6, 9, 11],
      [0, 2, 4, 6],
      [0, 1, 2, 3, 4, 5],
    ],
  ],
  ['the lowest of a tie', [lowestIndex([3, 1, 1]), lowestIndex([NaN, 2, 1]), lowestIndex([5])], [1, 2, -1]],
  ['meters', [140, -5, NaN, 40].map(meterPct), [100, 0, 0, 40]],
])('%s', (_, actual, expected) => expect(actual).toEqual(expected));

test('a line runs from the left to the right edge of its plot and closes down to the baseline', () => {
  const chart = lineGeometry({ labels: ['Jan', 'Feb', 'Mar'], values: [0, 10, 5], tickLabel: (tick) => `${tick} k` });
  expect(chart.line).toBe('M34.0 130.0 L172.0 10.0 L310.0 70.0');
  expect(chart.area).toBe(`${chart.line} L310.0 130.0 L34.0 130.0 Z`);
  expect(chart.grid).toEqual([
    { y: 130, label: '0 k' },
    { y: 70, label: '5 k' },
    { y: 10, label: '10 k' },
  ]);
  expect(chart.xLabels.map(({ x }) => x)).toEqual([34, 172, 310]);
});

test('a line has room for one value, for none and for gaps', () => {
  expect(lineGeometry({ labels: ['Jan'], values: [7] }).points).toEqual([{ x: 172, y: 70 }]);
  expect(lineGeometry({ labels: ['Jan'], values: [] })).toMatchObject({ points: [], line: '', area: '', xLabels: [] });
  expect(lineGeometry({ labels: [], values: [0, NaN, 10] }).line).toBe('M34.0 130.0 L310.0 10.0');
});

test('columns stand in the slots of their labels, from the baseline up', () => {
  const { bars } = columnGeometry({
    labels: ['a', 'b'],
    values: [10, -5, NaN],
    hi: 0,
    w: 132,
    valueLabel: (v) => `${v}!`,
  });
  expect(bars).toEqual([
    { x: 38, y: 14, width: 30, height: 86, label: 'a', value: '10!', hi: true },
    { x: 88, y: 100, width: 30, height: 0, label: 'b', value: '-5!', hi: false },
    { x: 138, y: 100, width: 30, height: 0, label: '', value: '', hi: false },
  ]);
});

test('a sparkline keeps its insets, also when it is flat', () => {
  expect(sparkGeometry([1, 3])).toEqual({
    line: 'M2.0 21.0 L62.0 3.0',
    area: 'M2.0 21.0 L62.0 3.0 L62.0 24 L2 24Z',
    end: { x: 62, y: 3 },
  });
  expect(sparkGeometry([4, 4, 4])?.line).toBe('M2.0 21.0 L32.0 21.0 L62.0 21.0');
  expect(sparkGeometry([4, NaN])).toBeNull();
});
