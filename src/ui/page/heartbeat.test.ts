import { expect, test } from 'vitest';

import { ECG_LENGTH, ecgInitialOffset, ecgScaleX, markerOffset, pathLength } from './heartbeat';

test.each([
  ['M10 10h5-5v3', 13],
  ['M0 0l3 4', 5],
  ['M0 0l3 4 1', 5],
  ['M0 0L3 4', 0],
  ['', 0],
])('the line %j is %d long', (path, length) => {
  expect(pathLength(path)).toBe(length);
});

test('the heartbeat starts hidden, runs with the text, and marks stay on their bar', () => {
  expect(ECG_LENGTH).toBeCloseTo(531.776, 3);
  expect([ecgInitialOffset('draw'), ecgInitialOffset('draw', 100), ecgInitialOffset('still')]).toEqual([
    ECG_LENGTH,
    100,
    0,
  ]);
  expect([ecgScaleX(true), ecgScaleX(false)]).toEqual([1, -1]);
  expect([-5, 42.5, 150, Infinity, Number.NaN, null].map(markerOffset)).toEqual([0, 42.5, 100, null, null, null]);
});
