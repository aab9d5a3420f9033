import { type PropsWithChildren, useEffect } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

const ANGLE = 2;
const swing = { duration: 280, easing: Easing.inOut(Easing.quad) };

/** Rocks what can be moved. `delay` keeps neighbours out of step. */
export function Wiggle({ on, delay, children }: PropsWithChildren<{ on: boolean; delay: number }>) {
  const angle = useSharedValue(0);
  const rocks = !useReducedMotion() && on;
  useEffect(() => {
    if (!rocks) {
      angle.set(withTiming(0, { duration: 120 }));
      return undefined;
    }
    const start = withTiming(-ANGLE, { duration: 0 });
    angle.set(withDelay(delay, withSequence(start, withRepeat(withTiming(ANGLE, swing), -1, true))));
    return () => cancelAnimation(angle);
  }, [rocks, delay, angle]);
  const style = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.get()}deg` }] }));
  return <Animated.View style={style}>{children}</Animated.View>;
}
