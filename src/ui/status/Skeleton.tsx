import { useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

interface Props {
  className?: string;
  style?: StyleProp<ViewStyle>;
}

const FADED = 0.55;
const BREATH = { duration: 750, easing: Easing.inOut(Easing.ease) };

/** Breathes where a text or a picture will be. */
export function Skeleton({ className = '', style }: Props) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    opacity.set(withRepeat(withTiming(FADED, BREATH), -1, true));
    return () => cancelAnimation(opacity);
  }, [opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View className={`rounded-md bg-surface-muted ${className}`} style={[style, pulse]} />;
}
