import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useDockTopEdge } from '@/ui/dock/useDockTopEdge';
import { tokens } from '@/ui/theme/tokens';

/** A panel over the page that rides on the dock, also while the dock slides away. */
export function CollectFooter({ onHeight, children }: PropsWithChildren<{ onHeight: (height: number) => void }>) {
  const dockTop = useDockTopEdge();
  const { bottom } = useSafeAreaInsets();
  // the dock leaves the screen, the panel must not follow it under the phone's own buttons
  const place = useAnimatedStyle(() => ({ bottom: Math.max(dockTop.get(), bottom) + 10 }));
  return (
    <Animated.View onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)} style={[styles.panel, place]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    start: 16,
    end: 16,
    padding: 14,
    borderWidth: 1,
    borderRadius: 24,
    borderColor: tokens.line.hair,
    backgroundColor: tokens.surfaces.card,
    boxShadow: tokens.shadow.lift2,
  },
});
