import type { Instant } from '@/core/format/dates';
import { currentPeriod, isClosedPeriod, shiftPeriod, TARGETS_FROM } from '@/core/format/periods';

const [BACK, AHEAD] = [-12, 3];

/** A month that is over can only be set for itself. */
export const isPastMonth = isClosedPeriod;

/** The neighbours that the board may step to. */
export function monthBounds(period: string, now: Instant): { prev: string | null; next: string | null } {
  const current = currentPeriod(now);
  const [first, last] = [shiftPeriod(current, BACK), shiftPeriod(current, AHEAD)];
  const [prev, next] = [shiftPeriod(period, -1), shiftPeriod(period, 1)];
  return { prev: prev >= first && prev >= TARGETS_FROM ? prev : null, next: next && next <= last ? next : null };
}

/** The months whose targets can be taken: those offered at once, and all. */
export function baseMonths(period: string): { first: readonly string[]; more: readonly string[] } {
  const more = Array.from({ length: 12 }, (_, at) => shiftPeriod(period, -1 - at)).filter(
    (month) => month >= TARGETS_FROM,
  );
  return { first: more.slice(0, 3), more };
}
