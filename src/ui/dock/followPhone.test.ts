import { expect, test } from 'vitest';

import { oneShot } from '@/core/nav/oneShot';
import { createAppState } from '@/platform/app-state/appState.node';
import { createScreenReader } from '@/platform/screen-reader/screenReader.node';

import { applyDockEvent, type DockShared } from './dockShared';
import { type DockScrollState, INITIAL_DOCK_SCROLL, type ScreenReaderState } from './dockState';
import { followPhone } from './followPhone';

function value<Value>(start: Value) {
  let now = start;
  let writes = 0;
  return {
    get: () => now,
    set(next: Value | ((value: Value) => Value)) {
      now = next as Value;
      writes += 1;
    },
    writes: () => writes,
  };
}

function shared() {
  return {
    state: value<DockScrollState>(INITIAL_DOCK_SCROLL),
    launchDone: value(false),
    screenReader: value<ScreenReaderState>('unknown'),
    keyboardOpen: value(false),
    contentHeight: value(5000),
    viewportHeight: value(800),
    shellPadding: value(128),
  };
}

test('what happens to the phone moves the dock at once', async () => {
  const values = shared();
  const dock = values as unknown as DockShared;
  const launchDone = oneShot();
  const screenReader = createScreenReader();
  const appState = createAppState();
  let press: (open: boolean) => void = () => undefined;
  const keyboard = {
    subscribe(listener: typeof press) {
      press = listener;
      return () => undefined;
    },
  };
  const stop = followPhone(dock, (event) => applyDockEvent(dock, event), {
    launchDone,
    screenReader,
    keyboard,
    appState,
  });
  const read = () => {
    for (const y of [0, 500]) applyDockEvent(dock, { type: 'scroll', y });
    return values.state.get().hidden;
  };
  const isHidden = () => values.state.get().hidden;

  expect(read()).toBe(false); // neither the launch nor the screen reader is known
  await Promise.resolve();
  expect(read()).toBe(false);
  launchDone.fire();
  expect(read()).toBe(true);
  press(true);
  expect([isHidden(), read()]).toEqual([false, false]);
  press(false);
  expect(read()).toBe(true);
  appState.move('background');
  expect(isHidden()).toBe(true);
  appState.move('active');
  expect([isHidden(), read()]).toEqual([false, true]);
  screenReader.turn(true);
  expect([isHidden(), read()]).toEqual([false, false]);

  const writes = values.state.writes();
  applyDockEvent(dock, { type: 'measure' });
  expect(values.state.writes()).toBe(writes);
  stop();
  screenReader.turn(false);
  expect(values.screenReader.get()).toBe('on');
});

test('a phone that does not tell about its screen reader has none', async () => {
  const dock = shared() as unknown as DockShared;
  const screenReader = { ...createScreenReader(), isOn: () => Promise.reject(new Error('gone')) };
  const silent = { subscribe: () => () => undefined };
  followPhone(dock, () => undefined, { launchDone: oneShot(), screenReader, keyboard: silent, appState: silent });
  await new Promise((resolve) => void setTimeout(resolve));
  expect(dock.screenReader.get()).toBe('off');
});
