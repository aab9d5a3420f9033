import { addDays, baghdadDay, isRealDate } from '@/core/format/days';

const REPORT_DAYS = 30;

/** The first and the last day that a report may be about. */
export const reportWindow = (now: number) => ({ min: addDays(baghdadDay(now), -REPORT_DAYS), max: baghdadDay(now) });

export function withinReportWindow(day: string, now: number): boolean {
  const { min, max } = reportWindow(now);
  return isRealDate(day) && day >= min && day <= max;
}
