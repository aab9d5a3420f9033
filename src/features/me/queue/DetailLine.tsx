import { StyleSheet, View } from 'react-native';

import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { QueueDetail } from './queueVM';

/** A small caption over its value. */
export function DetailLine({ label, value, isData = false }: QueueDetail) {
  return (
    <View style={styles.line}>
      <Text variant="micro" weight="bold" style={styles.label}>
        {label}
      </Text>
      <Text variant="meta" selectable style={[styles.value, isData && [styles.data, { direction: 'ltr' }]]}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { gap: 2 },
  label: { color: GX.label2 },
  value: { fontSize: 12.5, color: GX.label },
  // brackets and quotation marks would change places among Arabic
  data: {
    writingDirection: 'ltr',
    padding: 10,
    borderRadius: 12,
    backgroundColor: tokens.surfaces.sunken,
  },
});
