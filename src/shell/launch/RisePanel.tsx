import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { RISE } from '@/core/launch/riseTimeline';
import { gradient } from '@/platform/gradient';

import { glowProgress, gradientOpacity, panelProgress, sheenProgress } from './curves';
import { SPLASH_GEOMETRY } from './splashGeometry';

const SHEEN_WIDTH = 130;
const DEPTH = gradient('linear-gradient(170deg, #E30613 0%, #CF0A18 45%, #A8030E 100%)');
const GLOW = gradient('radial-gradient(closest-side, rgba(255,96,80,0.55) 0%, rgba(255,96,80,0) 100%)');
const SHEEN = gradient(
  'linear-gradient(90deg, rgba(255,255,255,0) 0%, rgba(255,255,255,0.10) 50%, rgba(255,255,255,0) 100%)',
);

/** The red ground: flat like the native splash screen at first, then with depth and light. */
export function RisePanel({ clock, width, height }: { clock: SharedValue<number>; width: number; height: number }) {
  const panel = useAnimatedStyle(() => ({ transform: [{ translateY: -height * panelProgress(clock.get()) }] }));
  const depth = useAnimatedStyle(() => ({ opacity: gradientOpacity(clock.get()) }));
  const glow = useAnimatedStyle(() => {
    const g = glowProgress(clock.get());
    return {
      opacity: g,
      transform: [
        { translateX: width * 1.5 * (-0.06 + 0.1 * g) },
        { translateY: height * 0.8 * 0.04 * (1 - g) },
        { scale: 0.9 + 0.18 * g },
      ],
    };
  });
  const sheen = useAnimatedStyle(() => ({
    opacity: clock.get() < RISE.sheen.from ? 0 : 1,
    transform: [
      { translateX: -260 + (width + 390) * sheenProgress(clock.get()) },
      { rotate: `${RISE.sheen.angle}deg` },
    ],
  }));
  return (
    <Animated.View
      style={[
        StyleSheet.absoluteFill,
        { backgroundColor: SPLASH_GEOMETRY.light.backgroundColor, overflow: 'hidden' },
        panel,
      ]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, DEPTH, depth]} />
      <Animated.View
        style={[
          { position: 'absolute', start: -0.25 * width, top: 0.06 * height, width: 1.5 * width, height: 0.8 * height },
          GLOW,
          glow,
        ]}
      />
      <Animated.View
        style={[
          { position: 'absolute', start: 0, top: -0.2 * height, width: SHEEN_WIDTH, height: 1.4 * height },
          SHEEN,
          sheen,
        ]}
      />
    </Animated.View>
  );
}
