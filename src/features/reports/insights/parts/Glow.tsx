/*
 * Paints two radial gradients over the whole window, each on its own full-size rectangle. The
 * colours come from the caller, and the positions are fractions of the window, so the picture
 * follows a rotation or resize.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';

import { isRtl } from '@/core/format/direction';
import { useSvgId } from '@/ui/chart/useSvgId';
import { hidden } from '@/ui/theme/hidden';

import type { GlowColors } from './storyColors';

/** Two soft lights behind a story: one where reading begins, one where it ends. */
export function Glow({ colors }: { colors: GlowColors }) {
  // Gradients are found by name through `url(#…)`, so both names are built on this id.
  const id = useSvgId('g');
  const { width, height } = useWindowDimensions();
  // On a window 400 wide the first centre lies at 40, or at 360 when reading runs from the right.
  const lights = [
    { name: `${id}top`, color: colors[0], x: 0.1, y: 0.06 },
    { name: `${id}end`, color: colors[1], x: 0.95, y: 0.98 },
  ];
  return (
    <View {...hidden()} style={styles.over}>
      <Svg width={width} height={height}>
        <Defs>
          {lights.map(({ name, color, x, y }) => (
            <RadialGradient
              key={name}
              id={name}
              gradientUnits="userSpaceOnUse"
              // drawings are not mirrored by themselves
              cx={(isRtl() ? 1 - x : x) * width}
              cy={y * height}
              r={0.62 * height}
            >
              <Stop offset={0} stopColor={color} stopOpacity={0.9} />
              <Stop offset={1} stopColor={color} stopOpacity={0} />
            </RadialGradient>
          ))}
        </Defs>
        {lights.map(({ name }) => (
          <Rect key={name} width={width} height={height} fill={`url(#${name})`} />
        ))}
      </Svg>
    </View>
  );
}

/**
 * Touches pass through to what lies beneath.
 */
const styles = StyleSheet.create({ over: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
