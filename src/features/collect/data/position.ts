import { useEffect, useRef, useState } from 'react';

import { useIsLookedAt } from '@/core/feature/useInView';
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
/** As `position`, but never asks for the permission. */
export const grantedPosition = (): Promise<Point | null> => fix(() => location.permission(), 6000);

/**
 * Looks when it is mounted, and again at each return to the page or the sheet, which then asks for no permission. A write
 * goes with what is there by then, and never waits for it.
 */
export function usePosition(find: () => Promise<Point | null>, isShown = true): Point | null {
  const isLookedAt = useIsLookedAt() && isShown;
  const hasLooked = useRef(false);
  const [point, setPoint] = useState<Point | null>(null);
  useEffect(() => {
    if (!isLookedAt) return;
    void (hasLooked.current ? grantedPosition : find)().then((found) => setPoint((last) => found ?? last));
    hasLooked.current = true;
  }, [find, isLookedAt]);
  return point;
}
