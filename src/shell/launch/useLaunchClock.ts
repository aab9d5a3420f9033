import { type SharedValue, useFrameCallback, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { RISE } from '@/core/launch/riseTimeline';

/** The clock after one more frame. It does not pass `limit`, nor go back when the limit comes late. */
export function nextClock(clock: number, sincePreviousFrame: number | null, limit: number): number {
  'worklet';
  return Math.max(clock, Math.min(limit, clock + Math.min(sincePreviousFrame ?? 0, RISE.maxStep)));
}

interface Options {
  readonly total: number;
  /** Where the clock waits for now. */
  readonly limit?: number;
  onEnd(): void;
}

/** An animation's own time in milliseconds, moved on the UI thread with every frame once `start` was called. */
export function useLaunchClock({ total, limit = total, onEnd }: Options): {
  clock: SharedValue<number>;
  start(): void;
} {
  const clock = useSharedValue(0);
  const frame = useFrameCallback(({ timeSincePreviousFrame }) => {
    if (clock.get() >= total) return;
    clock.set(nextClock(clock.get(), timeSincePreviousFrame, limit));
    if (clock.get() >= total) scheduleOnRN(onEnd);
  }, false);
  return { clock, start: () => frame.setActive(true) };
}
