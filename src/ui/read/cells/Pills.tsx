import { StyleSheet, View } from 'react-native';

import { Pill, type PillRecord } from '@/ui/status/Pill';

/** The states of a row, side by side. */
export function Pills({ pills }: { pills: readonly PillRecord[] }) {
  if (pills.length === 0) return null;
  return (
    <View style={styles.line}>
      {pills.map((pill) => (
        <Pill key={pill.label} pill={pill} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
});
