import { expect, test, vi } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';

import { createAlarm } from './alarm';

test('it rings once, at the earliest time that was asked for', async () => {
  const clock = createFakeClock();
  const ring = vi.fn();
  const alarm = createAlarm(ring, clock);
  for (const ms of [500, 100, 300]) alarm.set(ms);
  await clock.advance(99);
  expect(ring).not.toHaveBeenCalled();
  await clock.advance(1000);
  expect(ring).toHaveBeenCalledOnce();
  alarm.set(100);
  alarm.clear();
  await clock.advance(1000);
  expect(ring).toHaveBeenCalledOnce();
});

test('after a jump of the clock it can be set again', async () => {
  const clock = createFakeClock();
  let jump = 0;
  const ring = vi.fn();
  const alarm = createAlarm(ring, { now: () => clock.now() + jump, after: clock.after });
  alarm.set(600_000);
  jump = 3_600_000;
  alarm.set(10);
  await clock.advance(10);
  expect(ring).toHaveBeenCalledOnce();
});
