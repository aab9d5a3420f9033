/*
 * Exercises the credential lock on a fake clock, so that its waits of 8 and 5 seconds pass at
 * once. The helper notes a name when the lock is granted, not when it is asked for, so the list
 * shows the real order of holders.
 */
import { expect, test, vi } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';

import { createCredentialLock } from './credentialLock';

function setUp() {
  const time = createFakeClock();
  const granted: string[] = [];
  const lock = createCredentialLock(time);
  const ask = async (name: string) => {
    const handle = await lock.takeCredentialLock();
    granted.push(name);
    return handle;
  };
  return { time, granted, ask, ...lock };
}

test('holders follow each other in the order in which they asked', async () => {
  const { time, granted, ask } = setUp();
  const [first, second] = [ask('first'), ask('second'), ask('third')];
  const { release } = await first;
  release();
  // A second release must do nothing, or 'third' would get in while 'second' still holds the lock.
  release();
  await time.advance(0);
  expect(granted).toEqual(['first', 'second']);
  (await second).release();
  await time.advance(0);
  expect(granted).toEqual(['first', 'second', 'third']);
});

test('a change of the account ends what began under the earlier one', async () => {
  const { ask, beginAccountSwitch, withCredentialLock, isCurrentGeneration, switchGeneration } = setUp();
  const old = await ask('old');
  const waiting = beginAccountSwitch();
  // The switch waits for the lock before it raises the generation, so the holder's own is still
  // current.
  expect(isCurrentGeneration(old.generation)).toBe(true);
  switchGeneration(old);
  // The generation goes from 0 to 1 here, and the waiting switch then makes it 2: a difference of
  // 1.
  const noted = old.generation;
  old.release();
  const next = await waiting;
  expect([next.generation - noted, isCurrentGeneration(noted), isCurrentGeneration(next.generation)]).toEqual([
    1,
    false,
    true,
  ]);
  next.release();
  await expect(withCredentialLock(() => Promise.reject(new Error('inside')))).rejects.toThrow('inside');
  expect(await withCredentialLock(() => 'free again')).toBe('free again');
});

test('a restart waits for a credential change, though not for ever, and keeps the next one out', async () => {
  const { time, granted, ask, reloadWhenCredentialIdle } = setUp();
  const reload = vi.fn(async () => true);
  const stuck = await ask('stuck');
  const late = reloadWhenCredentialIdle(reload);
  await time.advance(7999);
  expect(reload).not.toHaveBeenCalled();
  // At 8000 ms the restart runs without the lock.
  await time.advance(1);
  expect(await late).toBe(true);

  stuck.release(); // the grant that comes too late is handed on
  await reloadWhenCredentialIdle(reload);
  const next = ask('next');
  // The second restart did get the lock and keeps it for 5000 ms after it began.
  await time.advance(4999);
  expect(granted).toEqual(['stuck']);
  await time.advance(1);
  (await next).release();

  await expect(reloadWhenCredentialIdle(() => Promise.reject(new Error('no restart')))).rejects.toThrow();
  // A restart that fails or answers false frees the lock at once, so the last request needs no
  // time to pass.
  expect(await reloadWhenCredentialIdle(() => false)).toBe(false);
  await ask('at once');
});
