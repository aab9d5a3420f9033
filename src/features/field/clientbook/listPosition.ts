import { deadline } from '@/core/async/deadline';
import { membersOf, numberOf, recordOf } from '@/core/feature/parse';
import { storedJson } from '@/core/feature/storedJson';
import type { Point } from '@/core/format/metresBetween';
import { storage } from '@/core/storage/storage';
import { location } from '@/platform/location/location';

import { pointOf } from '../base/distance';

const FIX_MS = 6000;

/** Where the list last searched. The first frame is measured from there. */
export const lastSpot = storedJson(
  'field.list.last-spot.v1',
  (stored) => pointOf(membersOf(recordOf(stored), numberOf, ['lat', 'lng'])),
  () => storage,
);

/** Where a list of clients searches around. It never asks for the permission, and never fails. */
export async function listPosition(
  known: { maxAgeMs?: number; accuracyM?: number } = { maxAgeMs: 120_000, accuracyM: 300 },
): Promise<Point | null> {
  try {
    if (!(await location.permission()).granted) return null;
    const position =
      (await location.lastKnown(known).catch(() => null)) ??
      (await deadline(location.current('balanced'), FIX_MS, () => null));
    if (!position) return null;
    const spot = { lat: position.coords.latitude, lng: position.coords.longitude };
    lastSpot.set(spot);
    return spot;
  } catch {
    return null;
  }
}
