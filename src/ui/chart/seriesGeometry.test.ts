import { expect, test } from 'vitest';

import { barRowPcts, groupedColumnGeometry, multiLineGeometry, valueLabelY } from './seriesGeometry';

const ticksOf = ({ grid }: { grid: readonly { label: string }[] }) => grid.map(({ label }) => label).join(' ');

test('a gap breaks a line, and all lines share one scale', () => {
  const size = { w: 248, h: 130, tickLabel: String };
  const gap = multiLineGeometry({ ...size, labels: ['a', 'b', 'c'], series: [[0, null, 10]] });
  expect([ticksOf(gap), gap.lines]).toEqual(['0 5 10', [{ d: 'M38.0 110.0 M238.0 10.0', end: { x: 238, y: 10 } }]]);
  const two = multiLineGeometry({
    ...size,
    labels: ['a', 'b', 'c', 'd'],
    series: [
      [1, 2, null, 4],
      [3, 3, 3, 3],
      [null, NaN, null, null],
    ],
  });
  expect(two.lines.map(({ d }) => d)).toEqual([
    'M38.0 85.0 L104.7 60.0 M238.0 10.0',
    'M38.0 35.0 L104.7 35.0 L171.3 35.0 L238.0 35.0',
    '',
  ]);
  expect(two.lines[2]?.end).toBeNull();
});

test('columns stand on zero or hang from it', () => {
  const input = { w: 134, h: 134, hi: 0, valueLabel: String, tickLabel: String };
  const one = groupedColumnGeometry({ ...input, labels: ['a', 'b'], series: [[10, -5]] });
  expect([ticksOf(one), one.zero, one.bars.map(valueLabelY)]).toEqual(['-10 0 10', 64, [10, 100]]);
  expect(one.bars).toEqual([
    { x: expect.closeTo(43.6), y: 14, width: expect.closeTo(28.8), height: 50, ...BAR, value: '10', hi: true },
    { x: expect.closeTo(91.6), y: 64, width: expect.closeTo(28.8), height: 25, ...BAR, value: '-5', negative: true },
  ]);
  const grouped = groupedColumnGeometry({
    ...input,
    w: 238,
    labels: ['a', 'b'],
    series: [
      [10, 20],
      [5, null],
    ],
  });
  expect(grouped.bars.map(({ x, width, value, hi }) => [x, width, value, hi])).toEqual([
    [45, 38, '', false],
    [145, 38, '', false],
    [84, 38, '', false],
  ]);
});
const BAR = { series: 0, hi: false, negative: false };

test('rows of bars are measured by the largest value', () => {
  expect(
    barRowPcts([
      [50, null],
      [200, -10],
    ]),
  ).toEqual([
    [25, null],
    [100, 0],
  ]);
  expect(barRowPcts([[-1, -2]])).toEqual([[0, 0]]);
});
