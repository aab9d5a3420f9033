import { type ReactNode, useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { Overlay } from '@/platform/overlay/Overlay';
import { useIsCovered } from '@/ui/sheet/SheetsHidden';
import { useLaysBare } from '@/ui/sheet/TapShield';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string | undefined;
  /** The back button, or Escape. */
  onClose: () => void;
  children: ReactNode;
}

const { duration, easing } = tokens.motion;
const SLIDE = { duration: duration.base, easing: Easing.bezier(...easing.standard) };

function useSlideIn() {
  const below = useSharedValue(useWindowDimensions().height);
  useEffect(() => below.set(withTiming(0, SLIDE)), [below]);
  return useAnimatedStyle(() => ({ transform: [{ translateY: below.get() }] }));
}

/** A window over the whole screen, for as long as it is drawn. Like a sheet it disappears behind the lock by itself. */
export function FullWindow({ label, onClose, children }: Props) {
  const covered = useIsCovered();
  const slide = useSlideIn();
  useLaysBare();
  return (
    <Overlay label={label} covered={covered} onRequestClose={onClose}>
      <View {...hidden(covered)} style={[styles.fill, covered && styles.covered]}>
        <Animated.View style={[styles.fill, slide]}>{children}</Animated.View>
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, covered: { opacity: 0 } });
