import { expect, test } from 'vitest';

import { contentBottomPadding, DOCK, dockBottom, hideDistance } from './dockGeometry';
import { type DockEnv, type DockEvent, INITIAL_DOCK_SCROLL, isArmed, mayHide, nextDock } from './dockState';

const LONG: DockEnv = {
  armed: true,
  screenReader: 'off',
  keyboardOpen: false,
  contentHeight: 5000,
  viewportHeight: 800,
  shellPadding: 128,
};

/** Plays offsets and events from the start. Tells whether the dock is hidden after each. */
function play(steps: readonly (number | DockEvent['type'] | Partial<DockEnv>)[], start: Partial<DockEnv> = {}) {
  let env: DockEnv = { ...LONG, ...start };
  let state = INITIAL_DOCK_SCROLL;
  let y = 0;
  return steps.map((step) => {
    if (typeof step === 'number') y = step;
    if (typeof step === 'object') env = { ...env, ...step };
    const type = typeof step === 'string' ? step : typeof step === 'number' ? 'scroll' : 'measure';
    state = nextDock(state, { type, y }, env);
    expect(state.hidden && !mayHide(env)).toBe(false);
    return state.hidden;
  });
}

test('reading down hides the dock, and a little way back up brings it', () => {
  expect(play([0, 39, 40, 900, 885, 884, 900, 923, 924])).toEqual([
    false,
    false,
    true,
    true,
    true,
    false,
    false,
    false,
    true,
  ]);
  // slowly as well, and always on the first lines
  expect(play([0, 10, 20, 30, 41, 60, 55, 24])).toEqual([false, false, false, false, true, true, true, false]);
});

test.each(['foreground', 'popBack', 'reTap', 'tabSwitch'] as const)('%s brings the dock back', (type) => {
  // the next offset is another screen's, and no movement
  expect(play([0, 500, type, 3000, 3039, 3040])).toEqual([false, true, false, false, false, true]);
});

test('a drag or a fling that ends on the last line brings the dock, not one on the way', () => {
  expect(play([0, 500, 'endDrag', 4200, 'momentumEnd', 4190, 4200])).toEqual([
    false,
    true,
    true,
    true,
    false,
    false,
    false,
  ]);
  expect(play([0, 500, 'beginDrag', 'momentumBegin', 'momentumEnd', 'measure'])).toEqual([
    false,
    true,
    true,
    true,
    true,
    true,
  ]);
});

test.each<[string, Partial<DockEnv>]>([
  ['before the launch is over', { armed: false }],
  ['with a screen reader', { screenReader: 'on' }],
  ['while somebody writes', { keyboardOpen: true }],
  ['over a page that fits', { contentHeight: 928 }],
])('the dock stays %s', (_, env) => {
  expect(play([0, 500, 1000], env)).toEqual([false, false, false]);
  expect(play([0, 500, env])).toEqual([false, true, false]);
});

test('nothing is written when nothing changes', () => {
  const shown = nextDock(INITIAL_DOCK_SCROLL, { type: 'scroll', y: 100 }, LONG);
  const hidden = nextDock(shown, { type: 'scroll', y: 200 }, LONG);
  const still: DockEvent[] = [{ type: 'scroll', y: 203 }, { type: 'measure' }, { type: 'beginDrag', y: 203 }];
  for (const event of still) expect(nextDock(hidden, event, LONG)).toBe(hidden);
  expect(nextDock(INITIAL_DOCK_SCROLL, { type: 'tabSwitch' }, LONG)).toBe(INITIAL_DOCK_SCROLL);
  expect([isArmed(true, 'unknown'), isArmed(false, 'off'), isArmed(true, 'on')]).toEqual([false, false, true]);
});

test('the dock keeps clear of the bar of the phone', () => {
  expect([dockBottom(24), hideDistance(24), contentBottomPadding(24), dockBottom(24) + DOCK.height]).toEqual([
    50, 132, 152, 120,
  ]);
});
