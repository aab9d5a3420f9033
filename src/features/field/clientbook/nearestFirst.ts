/*
 * Compares two clients for sorting, the smaller distance first.
 */
import { compareNames } from '@/core/format/compareNames';

interface Located {
  readonly name: string;
  readonly distance_m: number | null;
}

/** Those without a distance come last, by name. */
export function nearestFirst(a: Located, b: Located): number {
  if (a.distance_m !== null && b.distance_m !== null) return a.distance_m - b.distance_m;
  // Equal here means that both are null, since two numbers have returned above.
  if (a.distance_m === b.distance_m) return compareNames('ar')(a.name, b.name);
  return a.distance_m === null ? 1 : -1;
}
