import { afterEach, expect, test } from 'vitest';

import { INITIAL_LOCK, useLockStore } from '@/core/lock/lockStore';

import { ask, currentQuestion } from './ask';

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
