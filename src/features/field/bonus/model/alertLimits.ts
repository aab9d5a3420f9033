import { toLatinDigits } from '@/core/format/bidi';

/** The digits that the text begins with: "2.7" is 2. */
const leadingNumber = (text: string): number => Number.parseInt(toLatinDigits(text), 10);

/** Null when a text has no number, or one that is too small. */
export function alertLimits(max: string, days: string) {
  const limits = { maxRequestsPerMonth: leadingNumber(max), minDaysBetweenRequests: leadingNumber(days) };
  return limits.maxRequestsPerMonth >= 1 && limits.minDaysBetweenRequests >= 0 ? limits : null;
}
