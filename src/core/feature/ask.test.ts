import { afterEach, expect, test } from 'vitest';

import { INITIAL_LOCK, useLockStore } from '@/core/lock/lockStore';

import { ask, currentQuestion, tellForSure } from './ask';

afterEach(() => useLockStore.setState(INITIAL_LOCK));
const put = (title: string) => ask({ title, buttons: [{ key: 'yes', label: 'Yes' }] });

test('questions come one after the other, a second tap answers no other, and the lock dismisses them', async () => {
  const answers = [put('first'), put('second')];
  const first = currentQuestion();
  first?.answer('yes');
  first?.answer('yes');
  expect(currentQuestion()?.title).toBe('second');
  useLockStore.setState({ appLocked: true });
  expect([await Promise.all([...answers, put('third')]), currentQuestion()]).toEqual([['yes', null, null], null]);
});

test('what the employee has to know waits behind the lock, and comes again after one', async () => {
  const lock = (appLocked: boolean) => useLockStore.setState({ appLocked });
  lock(true);
  const told = tellForSure({ title: 'not saved', buttons: [{ key: 'ok', label: 'OK' }] });
  for (let times = 0; times < 2; times++) {
    await expect.poll(currentQuestion).toBeNull();
    lock(false);
    await expect.poll(currentQuestion).toMatchObject({ title: 'not saved' });
    if (times === 0) lock(true);
    await new Promise(setImmediate);
  }
  currentQuestion()?.answer('ok');
  await told;
  expect(currentQuestion()).toBeNull();
});
