import { StyleSheet, View } from 'react-native';

import type { PillRecord } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';
import { PILL } from '@/ui/theme/tones';

/** A pill that may take two lines: a date and a number stand in it. */
export function StatusChip({ chip: { tone, label }, centred = false }: { chip: PillRecord; centred?: boolean }) {
  return (
    <View style={[styles.chip, { backgroundColor: PILL[tone].fill, alignSelf: centred ? 'center' : 'flex-start' }]}>
      <Text variant={centred ? 'label' : 'caption'} weight="semibold" style={{ color: PILL[tone].ink }}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ chip: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 14 } });
