import { afterEach, expect, test } from 'vitest';

import { clock } from '@/platform/clock/clock';

import { noteServerTime, serverNow } from './serverTime';

const HOUR_MS = 3_600_000;
const hear = (ahead: number, header = 'x-server-time') =>
  noteServerTime(new Headers({ [header]: new Date(clock.now() + ahead).toISOString() }));
const ahead = () => Math.round((serverNow() - clock.now()) / 60_000);
afterEach(() => hear(0));

test("a phone whose clock is wrong knows the servers' time", () => {
  hear(-HOUR_MS);
  expect(ahead()).toBe(-60);
  hear(HOUR_MS, 'date');
  noteServerTime(new Headers());
  noteServerTime(new Headers({ date: 'soon' }));
  expect(ahead()).toBe(60);
});
