import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { useIsLookedAt } from '@/core/feature/useInView';
import { Photo } from '@/platform/photo/Photo';

const ZOOM_MS = 9000;
const BACK_MS = 600;

interface Props {
  uri: string;
  scale?: number;
}

/** A cover picture that fills its parent and slowly comes nearer. It stands still behind another screen. */
export function KenBurns({ uri, scale = 1.08 }: Props) {
  const zoom = useSharedValue(1);
  const isStill = useReducedMotion();
  const moves = useIsLookedAt() && !isStill;
  useEffect(() => {
    if (!moves) return undefined;
    const easing = Easing.inOut(Easing.quad);
    // first back to its full size: a repeat swings between its end and wherever it was started
    const rest = withTiming(1, { duration: BACK_MS, easing });
    zoom.set(withSequence(rest, withRepeat(withTiming(scale, { duration: ZOOM_MS, easing }), -1, true)));
    return () => cancelAnimation(zoom);
  }, [zoom, moves, scale]);
  const style = useAnimatedStyle(() => ({ transform: [{ scale: zoom.get() }] }));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, style]}>
      <Photo uri={uri} fadeMs={200} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}
