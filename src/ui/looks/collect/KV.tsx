import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A name and its value on one line. */
export function KV({ k, v, strong = false }: { k: string; v: string; strong?: boolean }) {
  return (
    <View style={styles.line}>
      <Text variant="meta" style={styles.key}>
        {k}
      </Text>
      <Text variant="body" weight={strong ? 'semibold' : 'regular'} style={styles.value}>
        {isolate(v)}
      </Text>
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 12 },
  key: { flexShrink: 1, color: textColors.secondary },
  value: { color: textColors.primary, fontVariant: ['tabular-nums'] },
});
