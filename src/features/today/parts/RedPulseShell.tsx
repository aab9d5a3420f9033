import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { isRtl } from '@/core/format/direction';
import { gradient } from '@/platform/gradient';
import { Figure } from '@/ui/text/Figure';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

const RADIUS = 28;
/** How much of the red shows around the white panel. */
const RIM = 6;
const { brand, textColors, shadow } = tokens;
const RED = [
  { offset: 0, color: '#F0202C' },
  { offset: 0.45, color: '#D00612' },
  { offset: 1, color: brand.redDeep },
];

/** The frame of the one thing on Today that asks for an answer. */
export function RedPulseShell({ children }: PropsWithChildren) {
  const glow = `radial-gradient(60% 40% at ${isRtl() ? 0 : 100}% 0%, rgba(255,255,255,0.2), rgba(255,255,255,0))`;
  return (
    <View role="group" style={styles.card}>
      <GradientFill stops={RED} angle={isRtl() ? 205 : 155} radius={RADIUS} />
      <View {...hidden()} style={[StyleSheet.absoluteFill, styles.glow, gradient(glow)]} />
      {children}
    </View>
  );
}

/** How many things wait, on the red. */
export const RedCountBubble = ({ count }: { count: number }) => (
  <View style={styles.bubble}>
    <Figure fixed size={16} color={textColors.redInk}>
      {count}
    </Figure>
  </View>
);

/** What the red card holds, in white. */
export const RedPulsePanel = ({ children }: PropsWithChildren) => <View style={styles.panel}>{children}</View>;

const styles = StyleSheet.create({
  card: {
    paddingTop: 16,
    paddingHorizontal: RIM,
    paddingBottom: RIM,
    borderRadius: RADIUS,
    backgroundColor: brand.red,
    boxShadow: `inset 0 1px 0 rgba(255,255,255,0.28), ${shadow.liftRed}`,
  },
  glow: { borderRadius: RADIUS, pointerEvents: 'none' },
  bubble: {
    minWidth: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 15,
    backgroundColor: textColors.onFill,
  },
  panel: { borderRadius: RADIUS - RIM, backgroundColor: tokens.surfaces.card },
});
