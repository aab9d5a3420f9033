import { useId, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';

import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

const { glow, glowOpacity } = tokens.idBanner;

/** Light that falls in from the top edge, at the share `x` of the width. */
export function Glow({ x, radius }: { x: number; radius: number }) {
  const id = `glow${useId().replaceAll(/[^A-Za-z0-9]/g, '')}`;
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setSize({ width: Math.round(layout.width), height: Math.round(layout.height) });
  // the browser knows only round gradients, so the oval is a circle that is stretched
  const oval = `translate(${x * width} 0) scale(${1.2 * width} ${0.9 * height})`;
  return (
    <View {...hidden()} onLayout={measure} style={styles.over}>
      {width > 0 && height > 0 && (
        <Svg key={`${width}x${height}`} width={width} height={height}>
          <Defs>
            <RadialGradient id={id} gradientUnits="userSpaceOnUse" cx={0} cy={0} r={1} gradientTransform={oval}>
              <Stop offset={0} stopColor={glow} stopOpacity={glowOpacity} />
              <Stop offset={0.55} stopColor={glow} stopOpacity={0} />
            </RadialGradient>
          </Defs>
          <Rect width={width} height={height} rx={radius} fill={`url(#${id})`} />
        </Svg>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ over: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
