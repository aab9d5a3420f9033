import { baghdadDay } from '@/core/format/days';
import { clock } from '@/platform/clock/clock';

/** Figures that speak of today, or of this month. */
export type Span = 'day' | 'month';

/** Whether what was true at that moment, in Baghdad, still speaks of the same day or month. */
export function isStillOf(span: Span, at: string | number | null | undefined, now: number): boolean {
  if (!at) return false;
  const length = span === 'day' ? 10 : 7;
  return baghdadDay(at).slice(0, length) === baghdadDay(now).slice(0, length);
}

/** Whether data of that moment is there and has outlived its span. */
export const useIsOver = (span: Span | undefined, at: string | number | null, now = clock.now): boolean =>
  span !== undefined && at !== null && !isStillOf(span, at, now());
