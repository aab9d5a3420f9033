import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedProps,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle, Polyline } from 'react-native-svg';

import { isRtl } from '@/core/format/direction';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

const END = [0, 20] as const;
/** A heartbeat from right to left, as one reads Arabic. */
const ECG: readonly (readonly [x: number, y: number])[] = [
  [358, 26],
  [266, 26],
  [258, 14],
  [248, 40],
  [236, 2],
  [223, 44],
  [213, 20],
  [206, 26],
  [148, 26],
  [142, 17],
  [134, 35],
  [125, 5],
  [114, 37],
  [106, 20],
  END,
];
const BOX = { width: 358, height: 46 };
const POINTS = ECG.join(' ');
const ECG_LENGTH = ECG.slice(1).reduce((sum, [x, y], at) => {
  const [fromX, fromY] = ECG[at] ?? [x, y];
  return sum + Math.hypot(x - fromX, y - fromY);
}, 0);

const { brand, textColors, shadow, motion } = tokens;
const FILL = [
  { offset: 0, color: '#F0202C' },
  { offset: 0.45, color: '#D00612' },
  { offset: 1, color: brand.redDeep },
];
const AnimatedLine = Animated.createAnimatedComponent(Polyline);
const AnimatedDot = Animated.createAnimatedComponent(Circle);

/** The first thing that anybody sees of Tarvo. */
export function WelcomeCard({ title, subtitle }: { title: string; subtitle: string }) {
  return (
    <View style={styles.card}>
      <GradientFill stops={FILL} angle={155} radius={RADIUS} />
      <View style={styles.words}>
        <Text variant="display" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text variant="para" style={styles.subtitle}>
          {subtitle}
        </Text>
      </View>
      <Heartbeat />
    </View>
  );
}

function Heartbeat() {
  const isStill = useReducedMotion();
  const progress = useSharedValue(isStill ? 1 : 0);
  useEffect(() => {
    const { duration, delay, easing } = motion;
    const drawn = withTiming(1, { duration: duration.pulse, easing: Easing.bezier(...easing.standard) });
    progress.set(isStill ? 1 : withDelay(delay.enter, drawn));
  }, [isStill, progress]);
  const line = useAnimatedProps(() => ({ strokeDashoffset: ECG_LENGTH * (1 - progress.get()) }));
  const dot = useAnimatedProps(() => ({ opacity: progress.get() > 0.85 ? 1 : 0 }));
  return (
    <View {...hidden()} style={!isRtl() && styles.mirrored}>
      <Svg width="100%" height={BOX.height} viewBox={`0 0 ${BOX.width} ${BOX.height}`} preserveAspectRatio="none">
        <AnimatedLine
          points={POINTS}
          fill="none"
          stroke={textColors.onFill}
          strokeOpacity={0.55}
          strokeWidth={2}
          strokeLinecap="round"
          strokeLinejoin="round"
          strokeDasharray={ECG_LENGTH}
          animatedProps={line}
        />
        <AnimatedDot cx={12} cy={END[1]} r={4} fill={textColors.onFill} animatedProps={dot} />
      </Svg>
    </View>
  );
}

const RADIUS = 28;
const styles = StyleSheet.create({
  card: {
    borderRadius: RADIUS,
    paddingTop: 22,
    paddingBottom: 16,
    backgroundColor: brand.red,
    boxShadow: `inset 0 1px 0 rgba(255,255,255,0.28), inset 0 -1px 0 rgba(0,0,0,0.14), ${shadow.liftRed}`,
  },
  words: { paddingHorizontal: 22, gap: 4, paddingBottom: 12 },
  title: { color: textColors.onFill },
  subtitle: { color: textColors.onFill, opacity: 0.86 },
  mirrored: { transform: [{ scaleX: -1 }] },
});
