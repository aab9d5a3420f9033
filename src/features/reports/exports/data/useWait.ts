import { useEffect, useState } from 'react';

import { clock } from '@/platform/clock/clock';

/** Whole seconds until then. */
export const waitLeft = (untilMs: number | null, nowMs: number): number =>
  untilMs === null ? 0 : Math.max(0, Math.ceil((untilMs - nowMs) / 1000));

/** Counts the seconds that the server wants to be left alone. */
export function useWait() {
  const [until, setUntil] = useState<number | null>(null);
  const [now, setNow] = useState(clock.now);
  const left = waitLeft(until, now);
  const isWaiting = left > 0;
  useEffect(() => (isWaiting ? clock.every(1000, () => setNow(clock.now())) : undefined), [isWaiting]);
  return {
    left,
    start(seconds: number): void {
      const at = clock.now();
      setNow(at);
      setUntil(at + seconds * 1000);
    },
  };
}
