import { Platform, StyleSheet, useColorScheme, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { appFirstFrame } from '@/core/launch/launchMarks';
import { DOT_PIECES, GROUND_BARS, PEAK_PIECES } from '@/ui/pulse/logo';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { NATIVE_SPLASH_SCALE, SPLASH_GEOMETRY, SPLASH_SYMBOL_VIEW, splashFrame } from '../launch/splashGeometry';

const { cx, cy, w } = SPLASH_SYMBOL_VIEW;
const h = w / SPLASH_GEOMETRY.imageAspect;
const VIEW_BOX = `${cx - w / 2} ${cy - h / 2} ${w} ${h}`;
const SYMBOL = [...GROUND_BARS, ...[...PEAK_PIECES, ...DOT_PIECES].map(({ d }) => d)].join('');
const SCALE = NATIVE_SPLASH_SCALE[Platform.OS === 'android' ? 'android' : 'ios'];

/** Looks like the phone's start picture, which it takes over from: the start seems to be one picture. */
export function BootBarrier() {
  const { backgroundColor, width, height } = splashFrame(useColorScheme() === 'dark' ? 'dark' : 'light');
  return (
    <View {...hidden()} onLayout={appFirstFrame} style={[StyleSheet.absoluteFill, styles.middle, { backgroundColor }]}>
      <Svg width={width * SCALE} height={height * SCALE} viewBox={VIEW_BOX}>
        <Path d={SYMBOL} fill={tokens.textColors.onFill} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ middle: { alignItems: 'center', justifyContent: 'center' } });
