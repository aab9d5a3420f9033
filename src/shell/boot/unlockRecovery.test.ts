import { expect, test } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';

import { createUnlockRecovery, followUnlock } from './unlockRecovery';

function lockedPhone() {
  const phone = { isNeeded: false, isReadable: false, answer: 'ignored', restarts: 0 };
  const step = createUnlockRecovery({
    needsRecovery: () => phone.isNeeded,
    storageReadable() {
      if (!phone.isReadable) throw new Error('locked');
      return true;
    },
    report: () => undefined,
    async restart() {
      phone.restarts++;
      return phone.answer;
    },
  });
  return { phone, step };
}

test('the app starts again once the phone can be read, and only once', async () => {
  const { phone, step } = lockedPhone();
  const outcomes = [await step()];
  phone.isNeeded = true;
  outcomes.push(await step());
  phone.isReadable = true;
  outcomes.push(...(await Promise.all([step(), step()])));
  Object.assign(phone, { answer: 'reloaded', isNeeded: false });
  outcomes.push(await step(), await step());
  expect(outcomes).toEqual(['idle', 'still_locked', 'retry', 'busy', 'restarted', 'idle']);
});

test('nobody who has signed in meanwhile is thrown out', async () => {
  const { phone, step } = lockedPhone();
  const clock = createFakeClock();
  let isNeeded = true;
  let comeBack = () => {};
  void followUnlock({
    step,
    isNeeded: () => isNeeded,
    onForeground(listener) {
      comeBack = listener;
      return () => undefined;
    },
    wait: (ms) => new Promise((resolve) => void clock.after(ms, resolve)),
  });
  phone.isNeeded = true;
  await clock.advance(10_000);
  phone.isReadable = true;
  isNeeded = false;
  comeBack();
  await clock.advance(10_000);
  expect(phone.restarts).toBe(0);
  isNeeded = true;
  comeBack();
  await clock.advance(0);
  expect(phone.restarts).toBe(1);
});
