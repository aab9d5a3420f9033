import { StatusBar } from 'expo-status-bar';
import { type PropsWithChildren, useRef } from 'react';
import { Pressable, type StyleProp, StyleSheet, type ViewProps, type ViewStyle } from 'react-native';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';

import type { LaunchMachine } from '@/core/launch/launchMachine';
import { frames } from '@/platform/frames/frames';
import { hidden } from '@/ui/theme/hidden';

/** The logo reads the same in every language. `dir` is for the browser, the style for the phone. */
const leftToRight = { dir: 'ltr' } as ViewProps;

interface Props {
  machine: LaunchMachine;
  style: StyleProp<AnimatedStyle<ViewStyle>>;
  /** The first frame is on the screen. */
  onShown(): void;
}

/** Fills the window above the app; a tap ends it. */
export function LaunchOverlay({ machine, style, onShown, children }: PropsWithChildren<Props>) {
  const laidOut = useRef(false);
  const onLayout = () => {
    if (laidOut.current) return;
    laidOut.current = true;
    frames.next(() => {
      machine.firstFrame();
      onShown();
    });
  };
  return (
    <Animated.View
      {...hidden()}
      {...leftToRight}
      onLayout={onLayout}
      style={[StyleSheet.absoluteFill, { direction: 'ltr', overflow: 'hidden' }, style]}
    >
      <StatusBar style="light" />
      {children}
      <Pressable accessible={false} focusable={false} onPress={machine.tap} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}
