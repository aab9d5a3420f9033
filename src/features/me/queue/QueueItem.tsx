import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { GX } from '@/ui/looks/glass/gx';
import { Tint } from '@/ui/looks/glass/Tint';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';

import type { QueueRow } from './queueVM';

interface Props {
  row: QueueRow;
  onPress: (id: string) => void;
}

/** One change on its way. */
export const QueueItem = memo(function QueueItem({ row: { id, title, time, status }, onPress }: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={joinA11y(title, status.label, time)}
      onPress={() => onPress(id)}
      style={ROW}
    >
      <View style={styles.words}>
        <Text variant="body" weight="semibold" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        <Text variant="meta" style={styles.time}>
          {time}
        </Text>
      </View>
      <View>
        <Tint {...status} />
      </View>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    paddingVertical: 10,
    paddingHorizontal: 14,
  },
  words: { flex: 1, minWidth: 0 },
  title: { color: GX.label },
  time: { color: GX.label2 },
});
const ROW = pressDim(0.7, styles.row);
