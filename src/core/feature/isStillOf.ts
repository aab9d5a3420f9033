import { baghdadDay } from '@/core/format/days';
import { clock } from '@/platform/clock/clock';

/** How much of a day's text names it. */
const LENGTHS = { day: 10, month: 7, year: 4 } as const;

/** Figures that speak of today, of this month or of this year. */
export type Span = keyof typeof LENGTHS;

/** Whether what was true at that moment, in Baghdad, still speaks of the same day, month or year. */
export function isStillOf(span: Span, at: string | number | null | undefined, now: number): boolean {
  if (!at) return false;
  const length = LENGTHS[span];
  return baghdadDay(at).slice(0, length) === baghdadDay(now).slice(0, length);
}

/** Whether data of that moment is there and has outlived its span. */
export const useIsOver = (span: Span | undefined, at: string | number | null, now = clock.now): boolean =>
  span !== undefined && at !== null && !isStillOf(span, at, now());
