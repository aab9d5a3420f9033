/*
 * Tests how rows change places under a finger, without any view. `list` wraps the drag order,
 * records haptics and reported orders, and turns one-letter keys into short strings. Unmeasured
 * rows count 56 high plus a gap of 8, so a step is 64 and the turning point 32.
 */
import { expect, test } from 'vitest';

import type { Haptic } from '@/platform/haptics/port';

import { createDragOrder } from './dragOrder';

function list(keys: string) {
  const played: Haptic[] = [];
  const dropped: string[] = [];
  const rows = createDragOrder(keys.split(''), (haptic) => void played.push(haptic));
  const hold = (next: string) => rows.follow(next.split(''), (order) => void dropped.push(order.join('')));
  // The keys are the ones it was created with, so this first call changes no state and just
  // registers who hears of a drop.
  hold(keys);
  return {
    ...rows,
    played,
    dropped,
    hold,
    shown: () => rows.state().order.join(''),
    // It leaves the row lifted, so a test calls `end` itself. Moves count from the start of the
    // drag, not from the move before.
    drag(key: string, ...moves: number[]) {
      rows.start(key);
      for (const move of moves) rows.move(move);
      const { order, lifted } = rows.state();
      return [order.join(''), lifted?.dy];
    },
  };
}

// Each row passed takes a step of 64 off the distance: 200 - 3 * 64 leaves 8, and 900 - 64 leaves
// 836 as there is just one row below 'c'.
test.each([
  ['not half way', 'a', [31], 'abcd', 31],
  ['half way: it passes once, and not back', 'a', [32], 'bacd', -32],
  ['over several rows in one move', 'a', [200], 'bcda', 8],
  ['up over several rows', 'd', [-160], 'dabc', 32],
  ['further than there are rows', 'c', [900], 'abdc', 836],
  ['the first row upwards', 'a', [-300], 'abcd', -300],
  ['away and back again', 'b', [70, 40, 0], 'abcd', 0],
])('dragged %s', (_, key, moves, order, dy) => expect(list('abcd').drag(key, ...moves)).toEqual([order, dy]));

test('a tall row is passed at half of its own height', () => {
  const rows = list('ab');
  // A step over 'b' is now 120 + 8 = 128, so it is passed at 64 and leaves 64 - 128 = -64.
  rows.measure('b', 120);
  expect(rows.drag('a', 63)).toEqual(['ab', 63]);
  expect(rows.drag('a', 64)).toEqual(['ba', -64]);
  expect(rows.played).toEqual(['medium', 'medium', 'selection']);
});

test('the rows stay where they are laid out, and are drawn where they belong', () => {
  const rows = list('abc');
  rows.measure('b', 92);
  rows.drag('a', 60);
  expect([rows.state().laid.join(''), rows.shown()]).toEqual(['abc', 'bac']);
  // 'a' belongs 92 + 8 = 100 further down and is drawn 40 short of that, which is the 60 that the
  // finger went. 'b' moves up by the 64 of 'a'.
  expect(['a', 'b', 'c'].map(rows.shiftOf)).toEqual([60, -64, 0]);
  rows.end();
  expect([rows.state().laid.join(''), rows.shiftOf('a')]).toEqual(['bac', 0]);
});

test('only a new order is handed over, once', () => {
  const rows = list('abc');
  rows.drag('a', 64, 0);
  rows.end();
  expect(rows.dropped).toEqual([]);
  rows.drag('a', 64);
  rows.end();
  rows.end();
  expect([rows.dropped, rows.shown()]).toEqual([['bac'], 'bac']);
});

test('rows that come and go during a drag are neither lost nor brought back', () => {
  const rows = list('abcd');
  rows.drag('a', 64);
  rows.hold('acxd');
  expect(rows.shown()).toBe('acd');
  rows.end();
  // The new 'x' goes in at its place in the data, which makes the order equal to the data, so
  // nothing is reported.
  expect([rows.dropped, rows.shown()]).toEqual([[], 'acxd']); // the row that it had passed is gone

  rows.drag('d', -64);
  rows.hold('acxdn');
  rows.end();
  expect([rows.dropped, rows.shown()]).toEqual([['acdxn'], 'acdxn']);

  rows.drag('a', 64);
  rows.hold('cd');
  rows.end();
  // The dragged row itself has left, which ends the drag at once. The later `end` finds nothing
  // lifted, and the one report is still that of 'd'.
  expect([rows.dropped.length, rows.shown(), rows.state().lifted]).toEqual([1, 'cd', null]);
});
