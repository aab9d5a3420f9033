import { beforeEach, expect, test, vi } from 'vitest';

import { memoryKv } from '@/core/storage/memoryKv';
import { createBackgroundTasks } from '@/platform/background/memoryBackgroundTasks';

import { BACKGROUND_SYNC_TASK, createBackgroundSync } from './backgroundSync';

const KEY = 'tarvo-bg-sync-config';
let phone: ReturnType<typeof open>;
function open() {
  const tasks = createBackgroundTasks();
  const kv = memoryKv();
  const state = { crm: false, isBooted: false };
  const isEntitled = (name: string) => name === 'crm' && state.crm;
  return { tasks, kv, state, ...createBackgroundSync({ tasks, kv, isEntitled, isBooted: () => state.isBooted }) };
}
beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  phone = open();
});

test('the task is registered once for each version', async () => {
  const register = vi.spyOn(phone.tasks, 'register');
  const unregister = vi.spyOn(phone.tasks, 'unregister');
  expect([await phone.registerBackgroundSync(), await phone.registerBackgroundSync()]).toEqual([true, true]);
  expect([phone.tasks.registered.get(BACKGROUND_SYNC_TASK), phone.kv.getString(KEY)]).toEqual([15, 'interval-15m']);
  expect([register.mock.calls.length, unregister.mock.calls.length]).toEqual([1, 0]);

  phone.kv.set(KEY, 'interval-30m');
  unregister.mockRejectedValueOnce(new Error('busy'));
  expect([await phone.registerBackgroundSync(), phone.kv.getString(KEY)]).toEqual([true, 'interval-15m']);
  await phone.unregisterBackgroundSync();
  expect([await phone.registerBackgroundSync(), register.mock.calls.length]).toEqual([true, 3]);
});

test('what the system refuses is not taken for registered', async () => {
  phone.tasks.restricted = true;
  expect(await phone.registerBackgroundSync()).toBe(false);
  phone.tasks.restricted = false;
  const register = vi.spyOn(phone.tasks, 'register').mockResolvedValueOnce();
  expect([await phone.registerBackgroundSync(), phone.kv.getString(KEY)]).toEqual([false, undefined]);
  register.mockRejectedValueOnce(new Error('no service'));
  expect([await phone.registerBackgroundSync(), phone.kv.getString(KEY)]).toEqual([false, undefined]);
});

test('a run restores the session, sends the queue, and looks after the field day of those who have one', async () => {
  const steps: string[] = [];
  const step = (name: string) => async () => void steps.push(name);
  phone.setBackgroundWork({
    restoreSession: step('session'),
    applyCrmOutboxState: step('rights'),
    drainOutbox: step('drain'),
    maybeAutoEndDay: () => Promise.reject(new Error('no day')),
    flushPendingPings: step('pings'),
  });
  await phone.registerBackgroundSync();
  const run = async () => [(await phone.tasks.runNow())[BACKGROUND_SYNC_TASK], ...steps.splice(0)];
  expect(await run()).toEqual([true, 'session', 'rights', 'drain']);
  phone.state.crm = phone.state.isBooted = true;
  expect(await run()).toEqual([true, 'rights', 'drain', 'pings']);
  phone.setBackgroundWork({ drainOutbox: () => Promise.reject(new Error('disk full')) });
  expect(await run()).toEqual([false, 'rights']);
});
