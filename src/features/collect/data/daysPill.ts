const SOON_DAYS = 7;

/** How an invoice stands to its last payment day; null when it has none. */
export function daysPill(daysLeft: number | null) {
  if (daysLeft === null) return null;
  if (daysLeft < 0) return { tone: 'red', key: 'inv_past', days: -daysLeft } as const;
  if (daysLeft === 0) return { tone: 'red', key: 'inv_last_day_today', days: 0 } as const;
  return { tone: daysLeft <= SOON_DAYS ? 'amber' : 'quiet', key: 'inv_days_left', days: daysLeft } as const;
}
