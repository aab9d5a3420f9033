/*
 * Converts between a wall-clock day and time and UTC instants, and proposes a starting moment for
 * a form.
 */
import { isRealDate, msToWall, wallToMs } from '@/core/format/days';

export interface When {
  readonly day: string;
  readonly time: string;
}

const HOUR_MS = 3_600_000;
const FIVE_MINUTES_MS = 300_000;

export function baghdadToUtc(day: string, time: string): string | null {
  const moment = wallToMs(day, time);
  // Null is caught first because `new Date(null)` is the epoch, a valid instant.
  return moment === null ? null : new Date(moment).toISOString();
}

export const dayStartUtc = (day: string): string | null => baghdadToUtc(day, '00:00');

export function utcToBaghdad(instant: string | number | null): When {
  const { date, time } = msToWall(instant);
  return { day: date, time: date && time };
}

/**
 * A real day gets 10:00. Otherwise it is an hour ahead, rounded up to five minutes: 09:02 becomes
 * 10:05.
 */
export const defaultWhen = (now: number, day?: string | null): When =>
  day && isRealDate(day)
    ? { day, time: '10:00' }
    : utcToBaghdad(Math.ceil((now + HOUR_MS) / FIVE_MINUTES_MS) * FIVE_MINUTES_MS);
