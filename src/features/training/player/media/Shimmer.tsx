/*
 * Covers its parent with a pale layer that pulses while something loads, and is announced as a
 * progress bar with the given label.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

/** Over what is still loading. */
export function Shimmer({ label }: { label: string }) {
  // Also the opacity that stays when the system asks for reduced motion.
  const opacity = useSharedValue(0.35);
  const isStill = useReducedMotion();
  useEffect(() => {
    if (isStill) return undefined;
    // Endless (-1) and reversing: 0.35 to 0.75 and back takes 1400 ms, without a jump.
    opacity.set(withRepeat(withTiming(0.75, { duration: 700 }), -1, true));
    return () => cancelAnimation(opacity);
  }, [opacity, isStill]);
  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      style={[styles.cover, style]}
    />
  );
}

/**
 * Touches pass through to what lies beneath.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(255,255,255,0.35)', pointerEvents: 'none' },
});
