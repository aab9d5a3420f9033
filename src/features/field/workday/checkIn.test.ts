import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { location } from '@/platform/location/location.node';

import { locateVisitStart } from './checkIn';
import { CHECK_IN_WINDOW_MS, getCheckInFix } from './positions';
import { type LocationPing, setPendingPings } from './route/pings';

const { lat, lng } = location.state();
const north = (metres: number) => ({ lat: lat + metres / 111_195, lng });

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  setPendingPings([]);
  location.reset();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('the best fix of the window counts, and the watch ends also when its handle comes late', async () => {
  await location.set({ accuracy: 90 });
  const waiting = getCheckInFix();
  for (const accuracy of [60, 80]) {
    await vi.advanceTimersByTimeAsync(1000);
    await location.set({ accuracy });
  }
  vi.setSystemTime(Date.now() + 600_000); // the phone was put away, and its timers stood still
  await vi.advanceTimersByTimeAsync(CHECK_IN_WINDOW_MS);
  expect((await waiting).pos?.coords.accuracy).toBe(60);

  const endWatch = vi.fn<() => void>();
  vi.spyOn(location, 'watch').mockReturnValue(new Promise((resolve) => setTimeout(() => resolve(endWatch), 9000)));
  const late = getCheckInFix();
  await vi.advanceTimersByTimeAsync(9000);
  expect([(await late).pos, endWatch.mock.calls.length]).toEqual([null, 1]);
});

test('a fix counts though the phone is ten minutes ahead of the satellites', async () => {
  const fix = await location.current('high');
  vi.spyOn(location, 'watch').mockImplementation(async (_, hear) => {
    hear({ ...fix, timestamp: Date.now() - 600_000 });
    return () => undefined;
  });
  expect((await getCheckInFix()).pos?.coords).toEqual(fix.coords);
});

test.each([
  ['indoors', { signal: false }, null, 'gps_unavailable'],
  ['with a rough position', { permission: 'approximate' }, null, 'gps_unavailable'],
  ['3 km from the point of a minute ago', {}, 3000, 'gps_unavailable'],
  ['at a clinic, far from the pin', {}, 500, 'ok'],
] as const)('a start %s', async (_, receiver, metresFromPing, kind) => {
  await location.set(receiver);
  const recorded_at = new Date(Date.now() - 60_000).toISOString();
  if (metresFromPing) setPendingPings([{ ...north(metresFromPing), recorded_at } as LocationPing]);
  const check = locateVisitStart({ ...north(2000), clinics: [north(80)] });
  await vi.advanceTimersByTimeAsync(20_000);
  expect((await check).kind).toBe(kind);
});
