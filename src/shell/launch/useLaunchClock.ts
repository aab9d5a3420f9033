import { type SharedValue, useFrameCallback, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { nextClock } from './curves';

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
