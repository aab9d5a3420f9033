import { expect, test, vi } from 'vitest';

import { createOfflineLock } from './offlineLock';

/** A phone whose grant of seven days has run out. */
function lockedPhone({ reachesServer = true, clockWrong = false } = {}) {
  let isLocked = true;
  const bootstrap = vi.fn(async () => {
    if (!reachesServer) throw new Error('network');
    isLocked = clockWrong;
  });
  return { bootstrap, lock: createOfflineLock({ bootstrap, locked: () => isLocked, lenDays: () => 7 }) };
}

test.each([
  [{}, true, { failed: false, clockWrong: false }],
  [{ reachesServer: false }, false, { failed: true, clockWrong: false }],
  [{ clockWrong: true }, false, { failed: true, clockWrong: true }],
])('%j: open is %s', async (phone, isOpen, state) => {
  const { lock } = lockedPhone(phone);
  expect(await lock.tryAgain()).toBe(isOpen);
  expect(lock.getState()).toEqual({ days: 7, busy: false, ...state });
});

test('a clock that was set back is named before anything is tried, and without a network', async () => {
  const phone = { bootstrap: () => Promise.reject(new Error('network')), locked: () => true, lenDays: () => 7 };
  const lock = createOfflineLock({ ...phone, isClockBehind: () => true });
  expect(lock.getState().clockWrong).toBe(true);
  await lock.tryAgain();
  expect(lock.getState()).toMatchObject({ failed: true, clockWrong: true });
});

test('one try at a time', async () => {
  const { lock, bootstrap } = lockedPhone();
  const first = lock.tryAgain();
  expect([lock.getState().busy, await lock.tryAgain(), await first]).toEqual([true, false, true]);
  expect(bootstrap).toHaveBeenCalledTimes(1);
});
