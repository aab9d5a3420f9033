import { useEffect, useEffectEvent } from 'react';

import { clock } from '@/platform/clock/clock';

/** Counts seconds while `active`, with those that passed while the app was out of use. */
export function useSeconds(active: boolean, onSeconds: (seconds: number) => void): void {
  const tell = useEffectEvent(onSeconds);
  useEffect(() => {
    if (!active) return undefined;
    let last = clock.now();
    return clock.every(1000, () => {
      const now = clock.now();
      tell(Math.max(1, Math.round((now - last) / 1000))); // also when the phone's clock was set back
      last = now;
    });
  }, [active]);
}
