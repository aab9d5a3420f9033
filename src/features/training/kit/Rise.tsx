import type { PropsWithChildren } from 'react';
import Animated, { FadeInDown, useReducedMotion } from 'react-native-reanimated';

const DURATION_MS = 520;

/** Content that fades in and rises to its place when it is first shown. */
export function Rise({ delay = 0, children }: PropsWithChildren<{ delay?: number }>) {
  const isStill = useReducedMotion();
  return (
    <Animated.View entering={isStill ? undefined : FadeInDown.duration(DURATION_MS).delay(delay)}>
      {children}
    </Animated.View>
  );
}
