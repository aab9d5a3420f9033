import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { PulseVM } from '../model/pulseVM';

/** The queue by kind, on the red. */
export function HrQueueChips({ chips }: Pick<PulseVM, 'chips'>) {
  if (chips.length === 0) return null;
  return (
    <View style={styles.chips}>
      {chips.map(({ key, label, count }) => (
        <View key={key} accessible accessibilityLabel={`${label} ${count}`} style={styles.chip}>
          <Text variant="caption" weight="semibold" style={styles.text}>
            {label}
          </Text>
          <Text variant="label" weight="bold" style={styles.text}>
            {count}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 12, paddingHorizontal: 12 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 30,
    paddingHorizontal: 12,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.28)',
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
  text: { color: tokens.textColors.onFill },
});
