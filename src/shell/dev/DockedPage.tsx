import { Redirect } from 'expo-router';
import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DockFill } from '@/ui/dock/DockFill';
import { DOCK, dockBottom } from '@/ui/dock/dockGeometry';
import { DockProvider } from '@/ui/dock/DockProvider';
import { tokens } from '@/ui/theme/tokens';

import { useGateInputs } from '../boot/gateInputs';
import { useDockSlide } from '../tabs/useDockSlide';

/** What a tab gives its screens, for the development pages outside the tabs: somebody signed in, and a dock. */
export function DockedPage({ children }: PropsWithChildren) {
  if (!useGateInputs().signedIn) return <Redirect href="/" />;
  return (
    <DockProvider>
      {children}
      <EmptyDock />
    </DockProvider>
  );
}

/** Moves as the real one does. */
function EmptyDock() {
  const { bottom } = useSafeAreaInsets();
  const { slide } = useDockSlide(bottom);
  return (
    <Animated.View role="navigation" style={[styles.dock, { bottom: dockBottom(bottom) }, slide]}>
      <DockFill />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  dock: {
    position: 'absolute',
    start: DOCK.side,
    end: DOCK.side,
    height: DOCK.height,
    borderRadius: DOCK.radius,
    boxShadow: tokens.shadow.dock,
  },
});
