/*
 * Runs the visit times against a fake clock that stands at 10:00 on the planned day, and checks
 * both what is stored and which reminders ring. `setVisitTime` writes, `readVisitTimes` reads
 * back, and the notifications module shows what was scheduled or shown. The tests share one
 * storage key and one list of notifications, so these are emptied after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { useAuthStore } from '@/core/session/sessionStore';
import { storage } from '@/core/storage/storage';
import { notifications } from '@/platform/notifications/notifications.node';

import { firstVisitTime, readVisitTimes, setVisitTime } from './visitTimes';

const DAY = '2026-04-06';
/**
 * Months count from zero, so 3 is April and the result falls on `DAY`, in the machine's own time
 * zone.
 */
const at = (hour: number, minute: number) => new Date(2026, 3, 6, hour, minute).getTime();

beforeEach(() => void vi.useFakeTimers({ now: at(10, 0) }));
afterEach(async () => {
  // The suffix is the owner, '7', that the tests pass to `setVisitTime`.
  storage.remove(`tarvo-plan-times.${DAY}::7`);
  await notifications.cancelAll();
  vi.useRealTimers();
});

test('a client has one reminder, ten minutes before the last time set; changes made at once all count', async () => {
  const set = (client: string, time: number | null) =>
    setVisitTime('7', DAY, client, time, { title: client, body: '' });
  // None of these waits for the one before; the queue in `setVisitTime` lets each read what the
  // last one wrote. The reminder for 'a' moves from 10:50 to 11:50. For 'soon', 10:09 less ten
  // minutes is 9:59, already past, so the time is kept without a reminder.
  await Promise.all([
    set('a', at(11, 0)),
    set('a', at(12, 0)),
    set('soon', at(10, 9)),
    set('b', at(13, 0)),
    set('b', null),
  ]);
  expect(readVisitTimes('7', DAY)).toEqual({
    a: { at: at(12, 0), notifId: expect.any(String) as string },
    soon: { at: at(10, 9), notifId: null },
  });
  // It is 15:00 afterwards, later than 10:50 and 12:50, so a reminder that was not cancelled would
  // show up in the list below.
  await vi.advanceTimersByTimeAsync(5 * 3_600_000);
  expect(notifications.shown).toMatchObject([{ atMs: at(11, 50), data: { entity_ref: 'client:a' } }]);
});

test('a reminder that is set while somebody signs out does not ring for the next employee', async () => {
  // The session is captured during this call, before the next line changes it. That makes `remind`
  // cancel what it has just scheduled.
  const late = setVisitTime('7', DAY, 'a', at(12, 0), { title: 'د. مها', body: '' });
  useAuthStore.setState(({ sessionGen }) => ({ sessionGen: sessionGen + 1 }));
  await late;
  expect(notifications.scheduled).toEqual([]);
});

test('the clock opens in an hour, at the next half', () => {
  // From 10:10 the hour becomes 11 and the minutes 30. From 10:40 the minutes are set to 60, which
  // carries over to 12:00. A time that is already set comes back unrounded.
  expect([firstVisitTime(null, at(10, 10)), firstVisitTime(null, at(10, 40)), firstVisitTime(at(9, 5))]).toEqual([
    { hour: 11, minute: 30 },
    { hour: 12, minute: 0 },
    { hour: 9, minute: 5 },
  ]);
});
