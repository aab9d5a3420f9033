import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A small caption over its value. */
export function DetailLine({ label, value }: { label: string; value: string }) {
  return (
    <View style={styles.line}>
      <Text variant="micro" weight="bold" style={styles.label}>
        {label}
      </Text>
      <Text variant="meta" selectable style={styles.value}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { gap: 2 },
  label: { color: tokens.textColors.secondary },
  value: { color: tokens.textColors.primary },
});
