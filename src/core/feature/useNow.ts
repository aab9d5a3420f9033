import { clock } from '@/platform/clock/clock';

const MINUTE_MS = 60_000;

/** The time for a screen's texts, in whole minutes: a new moment at every render would undo all that is kept. */
export const useNow = (now: () => number = clock.now): number => Math.floor(now() / MINUTE_MS) * MINUTE_MS;
