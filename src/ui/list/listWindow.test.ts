/*
 * Checks which items a list mounts for a given scroll position, by scrolling a long made-up list
 * down and up and by trying odd lists one at a time.
 */
import { expect, test } from 'vitest';

import { type ListPlace, listWindow, movedTo, sumOf } from './listWindow';

const SCREEN = 800;
/**
 * Uneven heights from 24 to 333, the same in every run.
 */
const HEIGHTS = Array.from({ length: 300 }, (_, i) => 24 + ((i * 97) % 310));
const TOTAL = sumOf(HEIGHTS);

/** What is mounted above and below the part in view. */
function around(place: ListPlace) {
  const { first, end } = listWindow(HEIGHTS, place, SCREEN);
  return { above: place.y - sumOf(HEIGHTS.slice(0, first)), below: sumOf(HEIGHTS.slice(0, end)) - place.y - SCREEN };
}

test('down and up again, the view is covered by under three screens, most of them ahead', () => {
  const down = Array.from({ length: Math.floor((TOTAL - SCREEN) / 130) }, (_, i) => i * 130);
  let place: ListPlace = { y: 0, lead: 0 };
  // A step of 130 moves the lead by 2 * 130 / 800 = 0.325, so after the turn it takes seven steps
  // from 1 to -1.
  for (const y of [...down, ...down.toReversed()]) {
    place = movedTo(y, place, SCREEN);
    const { above, below } = around(place);
    expect(Math.min(above, below)).toBeGreaterThanOrEqual(0);
    // With the screen in view itself, that makes less than three screens mounted.
    expect(above + below).toBeLessThan(2 * SCREEN);
  }
  expect(around({ y: 9000, lead: 1 }).below).toBeGreaterThan(SCREEN);
  expect(around({ y: 9000, lead: -1 }).above).toBeGreaterThan(SCREEN);
});

test.each([
  ['nothing', [], 0, { first: 0, end: 0 }],
  ['an item higher than three screens', [5000, 80], 1000, { first: 0, end: 1 }],
  ['a list that became short under the reader', [100, 100, 100], 9000, { first: 0, end: 3 }],
  ['a list pulled down past its top', [100, 100], -120, { first: 0, end: 2 }],
])('%s', (_, heights, y, mounted) => expect(listWindow(heights, { y, lead: 1 }, SCREEN)).toEqual(mounted));
