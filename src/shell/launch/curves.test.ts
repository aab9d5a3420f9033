import { describe, expect, test } from 'vitest';

import { RISE } from '@/core/launch/riseTimeline';

import {
  cubicBezier,
  dockProgress,
  dotDip,
  EASE,
  greetingState,
  letterLayers,
  logoOpacity,
  nextClock,
  peakScaleY,
  segment,
  springAt,
} from './curves';

test('a timing curve gives y for x', () => {
  // computed by hand from the control points at the curve parameter 1/2 and 1/4
  expect(cubicBezier([0.25, 0.1, 0.25, 1], 0.3125)).toBeCloseTo(0.5375, 5);
  expect(cubicBezier([0.42, 0, 0.58, 1], 0.5)).toBeCloseTo(0.5, 6);
  expect(cubicBezier([0, 0, 1, 1], 0.15625)).toBeCloseTo(0.15625, 6);
  for (const curve of Object.values(EASE)) {
    const steps = Array.from({ length: 101 }, (_, at) => cubicBezier(curve, at / 100));
    expect(steps).toEqual(steps.toSorted((a, b) => a - b));
    expect([steps[0], steps[100]]).toEqual([0, 1]);
  }
});

test('a stretch of time without length is a step', () => {
  expect([99, 100, 101].map((t) => segment(t, 100, 0))).toEqual([0, 1, 1]);
  expect([-5, 100, 150, 200, 900].map((t) => segment(t, 100, 100))).toEqual([0, 0, 0.5, 1, 1]);
  expect([99, 201].map((t) => segment(t, 100, 100, EASE.ios))).toEqual([0, 1]);
});

describe('a spring', () => {
  const loose = { stiffness: 100, mass: 1, damping: 10 };
  const tight = { stiffness: 100, mass: 1, damping: 20 };

  test.each([
    ['loose', loose, 100, 1 - Math.exp(-0.5) * (Math.cos(Math.sqrt(0.75)) + Math.sin(Math.sqrt(0.75)) / Math.sqrt(3))],
    ['critical', tight, 100, 1 - 2 * Math.exp(-1)],
    ['stiffer than critical', { ...tight, damping: 90 }, 100, 1 - 2 * Math.exp(-1)],
  ])('that is %s', (_, spring, t, expected) => {
    expect(springAt(t, spring, 0)).toBeCloseTo(expected, 9);
    expect(springAt(0, spring, 0.3)).toBe(0.3);
    expect((springAt(0.1, spring, 0) - springAt(0, spring, 0)) / 0.1).toBeLessThan(0.001);
    expect(springAt(5000, spring, 0)).toBeCloseTo(1, 6);
  });

  test('overshoots only when it is loose', () => {
    const highest = (spring: typeof loose) =>
      Math.max(...Array.from({ length: 100 }, (_, at) => springAt(at * 20, spring, 0)));
    expect(highest(loose)).toBeGreaterThan(1.1);
    expect(highest(tight)).toBeLessThanOrEqual(1);
  });
});

test('the logo starts and ends at rest', () => {
  for (const t of [0, RISE.textOut.from]) {
    for (const i of [0, 1, 2, 3]) expect(peakScaleY(t, i)).toBeCloseTo(1, 2);
    for (const i of [0, 1]) expect(dotDip(t, i)).toBeCloseTo(0, 0);
  }
  expect(peakScaleY(RISE.crouch.to, 3)).toBeCloseTo(RISE.crouch.scale, 6);
  expect(dotDip(RISE.crouch.to, 1)).toBeCloseTo(RISE.dotDrop, 6);
  expect([logoOpacity(0), logoOpacity(RISE.total), dockProgress(RISE.total)]).toEqual([1, 0, 1]);
});

test('a letter is a blur before it is sharp, and the words leave before the panel', () => {
  expect(letterLayers(0, 4)).toEqual({ sharp: 0, blurred: 0, rise: RISE.letters.rise });
  const seen = Array.from({ length: 90 }, (_, at) => letterLayers(at * 10, 0));
  const blurred = seen.findIndex((layer) => layer.blurred > 0.5);
  const sharp = seen.findIndex((layer) => layer.sharp > 0.5);
  expect(blurred).toBeGreaterThan(0);
  expect(sharp).toBeGreaterThan(blurred);
  expect(letterLayers(RISE.textOut.from, 4)).toEqual({ sharp: 1, blurred: 0, rise: 0 });
  expect(greetingState(RISE.textOut.from)).toEqual({ opacity: 1, rise: 0 });
  expect(letterLayers(RISE.textOut.to, 0).sharp).toBe(0);
  expect(greetingState(RISE.textOut.to).opacity).toBe(0);
});

test.each([
  ['the first frame', 0, null, 1000, 0],
  ['a frame', 100, 16, 1000, 116],
  ['a stall', 100, 500, 1000, 100 + RISE.maxStep],
  ['the end', 995, 16, 1000, 1000],
  ['a limit that comes late', 950, 16, 900, 950],
])('the clock after %s', (_, clock, since, limit, next) => {
  expect(nextClock(clock, since, limit)).toBe(next);
});
