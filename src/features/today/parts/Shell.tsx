import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

const LOOK = {
  conflict: { start: '#FEFAF2', end: '#F8EBD3', line: 'rgba(216,154,43,0.30)', role: 'alert' },
  failed: { start: '#FFFFFF', end: '#FDF0F0', line: 'rgba(227,6,19,0.18)', role: undefined },
} as const;

/** The frame of a change that came back. */
export function Shell({ kind, children }: PropsWithChildren<{ kind: keyof typeof LOOK }>) {
  const { start, end, line, role } = LOOK[kind];
  const stops = [
    { offset: 0, color: start },
    { offset: 1, color: end },
  ];
  return (
    <View accessibilityRole={role} style={[styles.card, { borderColor: line, backgroundColor: end }]}>
      <GradientFill stops={stops} radius={21} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 10,
    padding: 14,
    paddingBottom: 10,
    borderRadius: 22,
    borderWidth: 1,
    boxShadow: tokens.shadow.lift1,
  },
});

/** The first line of a problem, and its buttons. */
export const problemLine = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1, minWidth: 0, gap: 2 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'flex-end', gap: 14 },
});
