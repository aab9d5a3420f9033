import { useRouter } from 'expo-router';
import { useEffect, useSyncExternalStore } from 'react';

import { useAppLocked } from '@/core/lock/lockStore';
import { launchDone } from '@/core/nav/signals';
import { storage } from '@/core/storage/storage';
import { clock } from '@/platform/clock/clock';
import { network } from '@/platform/network/network';

import { armGuidePopup } from './guide/guidePopup';

/** Shows everybody one video of the guide, once a phone. Draws nothing; it belongs beside the tabs. */
export function GuideOncePopup(): null {
  const router = useRouter();
  const launched = useSyncExternalStore(launchDone.on, launchDone.fired);
  const locked = useAppLocked();
  useEffect(() => {
    if (!launched || locked) return undefined;
    return armGuidePopup({ clock, network, kv: storage, open: (path) => router.push(path) });
  }, [launched, locked, router]);
  return null;
}
