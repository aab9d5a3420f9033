import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  /** The safe-area inset. */
  bottom: number;
  /** The colour in which the content fades out below the bar. */
  fade?: string;
}

/** Holds the main button of a phase, above what scrolls. */
export function BottomBar({ bottom, fade = tokens.flat.surfaceFlat, children }: PropsWithChildren<Props>) {
  const stops = [
    { offset: 0, color: fade, opacity: 0 },
    { offset: 0.3, color: fade },
    { offset: 1, color: fade },
  ];
  return (
    <View style={[styles.bar, { paddingBottom: Math.max(bottom, 12) + 12 }]}>
      <GradientFill stops={stops} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { position: 'absolute', start: 0, end: 0, bottom: 0, paddingHorizontal: 18, paddingTop: 26 },
});
