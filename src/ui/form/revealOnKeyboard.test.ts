import { expect, test } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';
import type { Measurable } from '@/platform/keyboard/port';

import { revealDelta } from './revealDelta';
import { revealOnKeyboard } from './revealOnKeyboard';

test.each([
  ['below the view', { y: 600, h: 50 }, 174],
  ['too near the top', { y: 10, h: 40 }, -14],
  ['too tall: its top counts', { y: 100, h: 460 }, 76],
  ['in view', { y: 100, h: 50 }, 0],
])('a field that is %s', (_, field, delta) => {
  expect(revealDelta({ y: 0, h: 500 }, field)).toBe(delta);
});

type Box = [x: number, y: number, width: number, height: number];
const at = (box: Box): Measurable => ({ measureInWindow: (tell) => tell(...box) });

function setUp(field: Box | null, { offset = 100, view = [0, 100, 360, 500] as Box | null } = {}) {
  const clock = createFakeClock();
  const scrolls: number[] = [];
  let tell = (_shown: boolean) => {};
  const stop = revealOnKeyboard({
    clock,
    keyboard: {
      subscribe(listener) {
        tell = listener;
        return () => (tell = () => {});
      },
      focusedInput: () => field && at(field),
    },
    view: () => view && at(view),
    offset: () => offset,
    scrollTo: (y) => void scrolls.push(y),
  });
  return { clock, scrolls, stop, show: () => tell(true), hide: () => tell(false) };
}

test.each<[string, Box | null, number[]]>([
  ['hidden by the keyboard', [16, 590, 328, 50], [164]],
  ['above the first line of the page', [16, -200, 328, 50], [0]],
  ['off by less than a pixel', [16, 526.6, 328, 50], []],
  ['on the next page of a pager', [376, 590, 328, 50], []],
  ['on a page far below', [16, 2700, 328, 50], []],
  ['not drawn', [16, 590, 0, 50], []],
  ['none', null, []],
])('the focused input is %s', async (_, field, expected) => {
  const { clock, scrolls, show } = setUp(field);
  show();
  await clock.advance(150);
  expect(scrolls).toEqual(expected);
});

test('one scroll, 150 ms after the last time that the keyboard came up, and none after the end', async () => {
  const { clock, scrolls, show, hide, stop } = setUp([16, 590, 328, 50]);
  show();
  await clock.advance(100);
  show();
  hide();
  await clock.advance(149);
  expect(scrolls).toEqual([]);
  await clock.advance(1);
  expect(scrolls).toEqual([164]);

  show();
  stop();
  await clock.advance(1000);
  expect(scrolls).toEqual([164]);
});
