import { useEffect, useState } from 'react';

import type { Point } from '@/core/format/metresBetween';
import { location } from '@/platform/location/location';
import type { LocationPermission } from '@/platform/location/port';

async function fix(permission: () => Promise<LocationPermission>, waitMs: number): Promise<Point | null> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  try {
    if (!(await permission()).granted) return null;
    const late = new Promise<null>((resolve) => void (timer = setTimeout(() => resolve(null), waitMs)));
    const found = await Promise.race([location.current('balanced'), late]);
    return found && { lat: found.coords.latitude, lng: found.coords.longitude };
  } catch {
    return null;
  } finally {
    clearTimeout(timer);
  }
}

/** Asks for the permission where it has to. */
export const position = (): Promise<Point | null> => fix(() => location.requestPermission(), 8000);
/** Never asks. */
export const grantedPosition = (): Promise<Point | null> => fix(() => location.permission(), 6000);

/** Begins to look when it is mounted. A write goes with what is there by then, and never waits for it. */
export function usePosition(find: () => Promise<Point | null>): Point | null {
  const [point, setPoint] = useState<Point | null>(null);
  useEffect(() => void find().then(setPoint), [find]);
  return point;
}
