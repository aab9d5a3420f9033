import { Platform, StyleSheet, useColorScheme, View } from 'react-native';

import { appFirstFrame } from '@/core/launch/launchMarks';
import { hidden } from '@/ui/theme/hidden';

import { NATIVE_SPLASH_SCALE, splashFrame } from '../launch/splashGeometry';
import { SplashSymbol } from '../launch/SplashSymbol';

const SCALE = NATIVE_SPLASH_SCALE[Platform.OS === 'android' ? 'android' : 'ios'];

/** Looks like the phone's start picture, which it takes over from: the start seems to be one picture. */
export function BootBarrier() {
  const { backgroundColor, width } = splashFrame(useColorScheme() === 'dark' ? 'dark' : 'light');
  return (
    <View {...hidden()} onLayout={appFirstFrame} style={[StyleSheet.absoluteFill, styles.middle, { backgroundColor }]}>
      <SplashSymbol width={width * SCALE} />
    </View>
  );
}

const styles = StyleSheet.create({ middle: { alignItems: 'center', justifyContent: 'center' } });
