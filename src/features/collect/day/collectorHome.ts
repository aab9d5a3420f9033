import { metresBetween, type Point } from '@/core/format/metresBetween';

import type { AccountRow } from '../data/accountReads';

const [NEAR_METRES, MAX_NEARBY] = [3000, 5];

type DayAccount = Pick<AccountRow, 'cust_acc' | 'lat' | 'lng' | 'open_iqd' | 'oldest_days'>;

/** The nearest few, and then everybody else by the age of the debt. */
export function collectorHome<Account extends DayAccount>(accounts: readonly Account[], here: Point | null) {
  const placed = accounts.map((account) => {
    const { lat, lng } = account;
    return { account, distance: here && lat !== null && lng !== null ? metresBetween(here, { lat, lng }) : null };
  });
  const nearby = placed
    .filter(({ distance }) => distance !== null && distance <= NEAR_METRES)
    .toSorted((a, b) => Number(a.distance) - Number(b.distance))
    .slice(0, MAX_NEARBY);
  const all = placed
    .filter((each) => !nearby.includes(each))
    .toSorted(({ account: a }, { account: b }) => b.oldest_days - a.oldest_days || b.open_iqd - a.open_iqd);
  return { nearby, all };
}

export function pinTone(days: number): 'red' | 'amber' | 'green' {
  if (days > 120) return 'red';
  return days >= 60 ? 'amber' : 'green';
}
export const PIN_COLOR = { red: '#E30613', amber: '#D98A00', green: '#1B8A5A' };

export function distanceLabel(metres: number | null): string | null {
  if (metres === null) return null;
  return metres < 1000 ? `${Math.round(metres / 10) * 10} m` : `${(metres / 1000).toFixed(1)} km`;
}

export function shortIqd(dinars: number): string {
  if (dinars >= 1e6) return `${(dinars / 1e6).toFixed(dinars >= 1e7 ? 0 : 1)}M`;
  return dinars >= 1000 ? `${Math.round(dinars / 1000)}K` : String(Math.round(dinars));
}
