import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { useIsLookedAt } from '@/core/feature/useInView';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

const FLOAT = { duration: 1800, easing: Easing.inOut(Easing.quad) };

/** A pay packet that floats in the corner of the card. */
export function Envelope() {
  const isStill = useReducedMotion();
  const floats = useIsLookedAt() && !isStill;
  const offset = useSharedValue(0);
  useEffect(() => {
    if (!floats) return undefined;
    offset.set(0);
    offset.set(withRepeat(withTiming(-7, FLOAT), -1, true));
    return () => cancelAnimation(offset);
  }, [floats, offset]);
  const lift = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  return (
    <Animated.View {...hidden()} style={[styles.place, lift]}>
      <Svg width={96} height={90} viewBox="0 0 128 120">
        <Path d="M16 52 64 20l48 32v50H16z" fill="#DCCFB9" />
        <Rect x={30} y={22} width={68} height={52} rx={5} fill={tokens.brand.onlineDot} />
        <Circle cx={64} cy={44} r={11} fill={tokens.surfaces.successFill} />
        <Path d="M16 52l48 30 48-30v48a6 6 0 0 1-6 6H22a6 6 0 0 1-6-6z" fill={tokens.surfaces.ivoryDeep} />
        <Circle cx={64} cy={83} r={8} fill={tokens.brand.red} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ place: { position: 'absolute', top: 10, end: 8, pointerEvents: 'none' } });
