import { baghdadDay, dayDiff } from '@/core/format/days';

export const SOON_DAYS = 7;

interface Counted {
  readonly end_date: string | null;
  readonly days_left: number | null;
}

/** How many days ago an answer counted "days left": the phone keeps it for as long as there is no network. */
export const daysOld = (today: string, { dataUpdatedAt }: { readonly dataUpdatedAt: number }): number =>
  dayDiff(baghdadDay(dataUpdatedAt), today);

export function daysLeftOn(today: string, { end_date, days_left }: Counted): number | null {
  const days = dayDiff(today, end_date ?? '');
  return days_left === null || Number.isNaN(days) ? days_left : days;
}

/** How an invoice stands to its last payment day; null when it has none. */
export function daysPill(daysLeft: number | null) {
  if (daysLeft === null) return null;
  if (daysLeft < 0) return { tone: 'red', key: 'inv_past', days: -daysLeft } as const;
  if (daysLeft === 0) return { tone: 'red', key: 'inv_last_day_today', days: 0 } as const;
  return { tone: daysLeft <= SOON_DAYS ? 'amber' : 'quiet', key: 'inv_days_left', days: daysLeft } as const;
}
