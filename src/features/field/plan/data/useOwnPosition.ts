import { useEffect, useState } from 'react';

import { quietly } from '@/core/async/quietly';
import { ask } from '@/core/feature/ask';
import { useIsLookedAt } from '@/core/feature/useInView';
import { useSend } from '@/core/feature/useSend';
import { metresBetween, type Point } from '@/core/format/metresBetween';
import { translate } from '@/core/lang/i18n';
import { haptics } from '@/platform/haptics/haptics';
import { openAppSettings } from '@/platform/links/openAppSettings';
import { location } from '@/platform/location/location';
import type { Position, WatchOptions } from '@/platform/location/port';

import type { GpsPoint } from '../../base/gpsRules';
import { GPS_FIX_TIMEOUT_MS, gpsPointOf, withGpsTimeout } from '../../workday/positions';
import { watchIfAllowed } from '../../workday/watchIfAllowed';

const WATCH: WatchOptions = { accuracy: 'balanced', everyMs: 15_000, everyMetres: 20 };
const SAME_PLACE_M = 30;

async function isAllowed(): Promise<boolean> {
  const { granted, canAskAgain } = await location.permission();
  return granted || (canAskAgain && (await location.requestPermission()).granted);
}

async function offerSettings(): Promise<void> {
  const buttons = [
    { key: 'cancel', label: translate('common.cancel'), style: 'cancel' },
    { key: 'settings', label: translate('doctor.openSettings') },
  ] as const;
  if (
    (await ask({ title: translate('map.locationNeededTitle'), body: translate('map.locationNeededBody'), buttons })) ===
    'settings'
  )
    await openAppSettings();
}

/** The dot on the map, and the way to it. */
export function useOwnPosition(flyTo: (point: Point) => void) {
  const [user, setUser] = useState<GpsPoint | null>(null);
  const [isGranted, setGranted] = useState(false);
  const isWatching = useIsLookedAt() && isGranted;
  const send = useSend();

  // asked once: the question itself takes the app out of the foreground
  useEffect(() => void quietly(async () => setGranted(await isAllowed())), []);
  useEffect(() => {
    if (!isWatching) return undefined;
    const hear = (position: Position) => setUser(gpsPointOf(position));
    void quietly(async () => hear(await location.current('balanced')));
    return watchIfAllowed(WATCH, hear);
  }, [isWatching]);

  async function locate(): Promise<void> {
    const granted = await isAllowed();
    setGranted(granted);
    if (!granted) return user ? undefined : offerSettings();
    const fix = gpsPointOf(await withGpsTimeout(location.current('balanced'), GPS_FIX_TIMEOUT_MS));
    setUser(fix);
    if (!user || metresBetween(user, fix) > SAME_PLACE_M) flyTo(fix);
  }
  function goToMe(): void {
    haptics.play('selection');
    if (user) flyTo(user);
    void send.run(() => quietly(locate));
  }
  return { user, goToMe };
}
