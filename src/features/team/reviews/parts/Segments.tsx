import { StyleSheet, View } from 'react-native';

import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

/** Progress, a bar for each step. */
export const Segments = ({ total, answered }: { total: number; answered: number }) => (
  <View {...hidden()} style={styles.line}>
    {Array.from({ length: total }, (_, at) => (
      <View key={at} style={at < answered ? styles.filled : styles.empty} />
    ))}
  </View>
);

const bar = { flex: 1, height: 4, borderRadius: 2 } as const;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 3 },
  filled: { ...bar, backgroundColor: tokens.brand.trust },
  empty: { ...bar, backgroundColor: tokens.control.disabledFill },
});
