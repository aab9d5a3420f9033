/*
 * Paints the card's background as an absolute layer that takes no part in layout or touches. Three
 * rectangles fill one stretched square, the ground first and the two glows over it, and the
 * heartbeat line lies on top in a drawing of its own.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';

import { isRtl } from '@/core/format/direction';
import { useSvgId } from '@/ui/chart/useSvgId';
import { ECG_PATH, ECG_VIEWBOX } from '@/ui/page/heartbeat';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

/** The card's art: a dark ground, red from the top of the end side, blue from the opposite corner, and a heartbeat. */
export function Backdrop() {
  // Each glow's gradient id is this id plus the glow's name. The rectangles spell the same names
  // in their own list, so a renamed glow must be renamed there as well.
  const id = useSvgId('card');
  // Drawing coordinates do not mirror with the layout, so the side is chosen by hand: right to
  // left puts red at x 0 and blue at x 1.
  const end = isRtl() ? 0 : 1;
  const glows = [
    { name: 'red', cx: end, cy: 0, color: tokens.brand.red, opacity: 0.5 },
    { name: 'blue', cx: 1 - end, cy: 1, color: tokens.brand.blueMid, opacity: 0.3 },
  ];
  return (
    <View {...hidden()} style={styles.fill}>
      <Svg width="100%" height="100%" viewBox="0 0 1 1" preserveAspectRatio="none">
        <Defs>
          <LinearGradient id={id} x1={0} y1={0} x2={0} y2={1}>
            <Stop offset={0} stopColor={tokens.flat.charcoal} />
            <Stop offset={1} stopColor={tokens.textColors.primary} />
          </LinearGradient>
          {glows.map(({ name, cx, cy, color, opacity }) => (
            <RadialGradient key={name} id={id + name} cx={cx} cy={cy} r={0.7} gradientUnits="userSpaceOnUse">
              <Stop offset={0} stopColor={color} stopOpacity={opacity} />
              <Stop offset={1} stopColor={color} stopOpacity={0} />
            </RadialGradient>
          ))}
        </Defs>
        {['', 'red', 'blue'].map((name) => (
          <Rect key={name} width={1} height={1} fill={`url(#${id}${name})`} />
        ))}
      </Svg>
      <View style={styles.ecg}>
        <Svg
          width="100%"
          height={ECG_VIEWBOX.height}
          viewBox={`0 0 ${ECG_VIEWBOX.width} ${ECG_VIEWBOX.height}`}
          preserveAspectRatio="none"
        >
          <Path d={ECG_PATH} fill="none" stroke="#FFFFFF" strokeOpacity={0.1} strokeWidth={1.5} />
        </Svg>
      </View>
    </View>
  );
}

/**
 * The fill needs a parent that clips it to the rounded corners.
 */
const styles = StyleSheet.create({
  fill: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  ecg: { position: 'absolute', top: 36, start: 0, end: 0 },
});
