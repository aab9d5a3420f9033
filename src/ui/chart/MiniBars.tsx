import { StyleSheet, View } from 'react-native';

import { hidden } from '@/ui/theme/hidden';

import { GAUGE } from './chartColors';

export interface MiniBar {
  /** Its height as a share of the tallest, 0 to 1. */
  readonly h: number;
  /** The current month. */
  readonly now: boolean;
}

/** A trend at a glance, beside its figure. */
export function MiniBars({ bars }: { bars: readonly MiniBar[] }) {
  return (
    <View {...hidden()} style={styles.strip}>
      {Array.from(bars, ({ h, now }, i) => (
        <View key={i} style={[styles.bar, { height: `${Math.max(8, Math.round(h * 100))}%` }, now && styles.now]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'flex-end', gap: 4, width: 86, height: 44 },
  bar: { flex: 1, borderRadius: 4, backgroundColor: '#E4E0DA' },
  now: { backgroundColor: GAUGE.red[1] },
});
