import { expect, test, vi } from 'vitest';

import { oneShot } from '@/core/nav/oneShot';

import { schedulePreload } from './schedulePreload';

test('the other tabs wait for the launch, one step after the other', () => {
  const [frame, launch, idle] = [oneShot(), oneShot(), oneShot()];
  const waiters = [frame, launch, idle].map(({ on }) => on);
  const task = vi.fn();
  const cancelled = vi.fn();
  schedulePreload(waiters, task);
  const cancel = schedulePreload(waiters, cancelled);
  idle.fire();
  frame.fire();
  expect(task).not.toHaveBeenCalled();
  cancel();
  launch.fire();
  expect([task.mock.calls.length, cancelled.mock.calls.length]).toEqual([1, 0]);
});
