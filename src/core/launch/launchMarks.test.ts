import { expect, test, vi } from 'vitest';

import { createLaunchMarks } from './launchMarks';

function marks(hideSplash = vi.fn<() => Promise<void> | void>()) {
  const record = vi.fn();
  const drawn: (() => void)[] = [];
  return {
    ...createLaunchMarks({ hideSplash, record, frames: { next: (frame) => void drawn.push(frame) } }),
    hideSplash,
    record,
    drawn,
  };
}

test('the first frame hides the splash screen once, and a failed try is repeated', async () => {
  const { appFirstFrame, hideSplash } = marks(
    vi.fn().mockRejectedValueOnce(new Error('busy')).mockResolvedValue(undefined),
  );
  appFirstFrame();
  appFirstFrame();
  expect(hideSplash).toHaveBeenCalledOnce();
  await Promise.resolve();
  appFirstFrame();
  await Promise.resolve();
  appFirstFrame();
  expect(hideSplash).toHaveBeenCalledTimes(2);
});

test('a phone without a splash screen is left alone', () => {
  const { appFirstFrame, hideSplash } = marks(
    vi.fn(() => {
      throw new Error('none');
    }),
  );
  appFirstFrame();
  appFirstFrame();
  expect(hideSplash).toHaveBeenCalledOnce();
});

test('a gate screen counts when it is drawn, not when it is laid out', () => {
  const { authScreenFirstFrame, hideSplash, record, drawn } = marks();
  authScreenFirstFrame();
  expect(hideSplash).not.toHaveBeenCalled();
  drawn[0]?.();
  expect(hideSplash).toHaveBeenCalledOnce();
  authScreenFirstFrame();
  expect(drawn).toHaveLength(1);
  expect(record.mock.calls).toEqual([['frame.auth_first']]);
});

test('the app is entered once a start', () => {
  const { noteRouteGroup, hasRoutedIntoApp, onRoutedIntoApp, resetForNewScreen, resetLaunch } = marks();
  const entered = vi.fn();
  onRoutedIntoApp(entered);
  noteRouteGroup('(auth)');
  expect(hasRoutedIntoApp()).toBe(false);
  noteRouteGroup('(app)');
  noteRouteGroup('(app)');
  expect(hasRoutedIntoApp()).toBe(true);
  expect(entered).toHaveBeenCalledOnce();
  resetForNewScreen();
  noteRouteGroup('(app)');
  expect(entered).toHaveBeenCalledTimes(2);
  resetLaunch();
  noteRouteGroup('(app)');
  expect(entered).toHaveBeenCalledTimes(2);
});
