import { afterEach, expect, test, vi } from 'vitest';

import {
  dispatchLock,
  INITIAL_LOCK,
  type LockEvent,
  type LockState,
  lockReducer,
  useLockStore,
  wasAway,
} from './lockStore';

afterEach(() => useLockStore.setState(INITIAL_LOCK, true));

const NOW = 1_775_000_000_000;
const back = (type: 'cold_start' | 'foreground', awayMs: number, biometricsOn = true): LockEvent => ({
  type,
  now: NOW,
  lastActiveAt: NOW - awayMs,
  biometricsOn,
});

test('away is five minutes, a time that is not known, and one that has yet to come', () => {
  const times = [NOW - 299_999, NOW - 300_000, NOW + 1, null, Number.NaN];
  expect(times.map((at) => wasAway(NOW, at))).toEqual([false, true, true, true, true]);
});

const OPEN = { appLocked: false, sensitiveUnlocked: true };
const LOCKED = { appLocked: true, sensitiveUnlocked: false };
test.each<[string, LockState, LockEvent, LockState]>([
  ['starts soon again', OPEN, back('cold_start', 1000), INITIAL_LOCK],
  ['starts after a while', OPEN, back('cold_start', 300_000), LOCKED],
  ['starts after a while without biometrics', LOCKED, back('cold_start', 300_000, false), INITIAL_LOCK],
  ['comes back soon', OPEN, back('foreground', 299_999), OPEN],
  ['comes back after a while', OPEN, back('foreground', 300_000), LOCKED],
  ['comes back after a while without biometrics', OPEN, back('foreground', 300_000, false), INITIAL_LOCK],
  ['comes back locked, biometrics now off', LOCKED, back('foreground', 300_000, false), LOCKED],
  ['is unlocked', LOCKED, { type: 'app_unlocked' }, INITIAL_LOCK],
  ['opens payslips', INITIAL_LOCK, { type: 'sensitive_unlocked' }, OPEN],
  ['gives up biometrics', { appLocked: true, sensitiveUnlocked: true }, { type: 'biometrics_off' }, OPEN],
  ['signs out', { appLocked: true, sensitiveUnlocked: true }, { type: 'signed_out' }, INITIAL_LOCK],
])('somebody who %s', (_name, from, event, to) => {
  expect(lockReducer(from, event)).toEqual(to);
});

test('a return that changes nothing disturbs nobody', () => {
  const listener = vi.fn();
  const stop = useLockStore.subscribe(listener);
  dispatchLock(back('foreground', 1000));
  expect(listener).not.toHaveBeenCalled();
  dispatchLock(back('cold_start', 300_000));
  expect(listener).toHaveBeenCalledWith(LOCKED, INITIAL_LOCK);
  stop();
});
