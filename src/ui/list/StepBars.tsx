import { StyleSheet, View } from 'react-native';

import { CHOICE_FILL, useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

/** How far a form of several pages has come. */
export function StepBars({ step, total }: { step: number; total: number }) {
  const { choice } = useFinish();
  return (
    <View style={styles.line}>
      {Array.from({ length: total }, (_, at) => (
        <View key={at} style={[styles.bar, { backgroundColor: at < step ? CHOICE_FILL[choice] : tokens.line.hair2 }]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 6 },
  bar: { flex: 1, height: 4, borderRadius: 2 },
});
