import { useEffect, useState } from 'react';

import { useIsLookedAt } from '@/core/feature/useInView';
import { twoDigits } from '@/core/format/dates';
import { clock } from '@/platform/clock/clock';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

/** 01:02:03. Hours do not wrap. */
function formatElapsed(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000));
  return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60].map(twoDigits).join(':');
}

export const elapsedNow = (startedAt: string | null | undefined, now = clock.now()): string =>
  formatElapsed(now - Date.parse(startedAt ?? '') || 0);

/** The time, anew every second while the screen is looked at and `until` has not come. For leaves only. */
export function useTick(until = Infinity): number {
  const [now, setNow] = useState(() => clock.now());
  const isRunning = useIsLookedAt() && now < until;
  useEffect(() => {
    if (!isRunning) return undefined;
    const tick = () => setNow(clock.now());
    tick();
    return clock.every(1000, tick);
  }, [isRunning]);
  return now;
}

/** A running clock. */
export const Elapsed = ({ startedAt, color = GX.label }: { startedAt: string | null; color?: string }) => (
  <Text fixed variant="heading" weight="bold" role="timer" style={{ color, fontVariant: ['tabular-nums'] }}>
    {elapsedNow(startedAt, useTick())}
  </Text>
);
