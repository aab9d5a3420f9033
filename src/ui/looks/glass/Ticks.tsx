import { StyleSheet, View } from 'react-native';

import { GX } from './gx';

/** How many steps of how many are done. */
export function Ticks({ total, filled }: { total: number; filled: number }) {
  return (
    <View style={styles.row}>
      {Array.from({ length: total }, (_, i) => (
        <View key={i} style={[styles.bar, i < filled && styles.filled]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 4 },
  bar: { flex: 1, height: 5, borderRadius: 3, backgroundColor: 'rgba(60,60,67,0.14)' },
  filled: { backgroundColor: GX.red },
});
