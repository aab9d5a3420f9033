import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { isRtl } from '@/core/format/direction';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

const LAP = { duration: 1400, easing: Easing.inOut(Easing.ease) };

/** Something is being worked on, and nobody knows for how long. */
export function Indeterminate() {
  const isStill = useReducedMotion();
  const lap = useSharedValue(0);
  useEffect(() => {
    if (!isStill) lap.set(withRepeat(withTiming(1, LAP), -1));
  }, [lap, isStill]);
  const onward = isRtl() ? -1 : 1;
  // in percent of the bar's own length, from before the track to behind it
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: `${onward * (isStill ? 90 : lap.get() * 380 - 100)}%` }],
  }));
  return (
    <View {...hidden()} style={styles.track}>
      <Animated.View style={[styles.bar, place]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: tokens.tint.track },
  bar: {
    width: '36%',
    height: 6,
    borderRadius: 3,
    backgroundColor: tokens.surfaces.trust,
  },
});
