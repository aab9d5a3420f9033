import { twoDigits } from '@/core/format/dates';
import { clock } from '@/platform/clock/clock';

// The phone's own calendar, for what the employee picks and plans. Everything else goes by Baghdad: `core/format/days`.

/** 2026-03-05 */
export const localDateStr = (date = new Date(clock.now())): string =>
  `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;

/** The beginning of that day, or of one `days` later. From the fields: not every day has 24 hours. */
export const localMidnight = (date = new Date(clock.now()), days = 0): Date =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);

export const isLocalToday = (instant: string): boolean => localDateStr(new Date(instant)) === localDateStr();
