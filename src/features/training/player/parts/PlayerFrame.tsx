import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { Theme } from '../../data/members';

interface Props {
  /** The safe-area inset. */
  top: number;
  theme?: Theme | null;
}

/** The ground of every face of the player. */
export function PlayerFrame({ top, theme = null, children }: PropsWithChildren<Props>) {
  return (
    <GestureHandlerRootView>
      <View style={[styles.page, { paddingTop: top + 8, backgroundColor: theme?.deep ?? tokens.flat.surfaceFlat }]}>
        {theme && <Backdrop theme={theme} />}
        {children}
      </View>
    </GestureHandlerRootView>
  );
}

function Backdrop({ theme: { from, to, deep } }: { theme: Theme }) {
  const stops = [
    { offset: 0, color: from },
    { offset: 0.45, color: to },
    { offset: 1, color: deep },
  ];
  return (
    <View {...hidden()} style={styles.backdrop}>
      <GradientFill angle={170} stops={stops} />
      <View style={[styles.ring, styles.upper]} />
      <View style={[styles.ring, styles.lower]} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  backdrop: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  ring: { position: 'absolute', borderWidth: 2 },
  upper: { top: -170, start: -180, width: 420, height: 420, borderRadius: 210, borderColor: 'rgba(255,255,255,0.14)' },
  lower: { bottom: 60, end: -130, width: 280, height: 280, borderRadius: 140, borderColor: 'rgba(255,255,255,0.12)' },
});
