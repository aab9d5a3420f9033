/*
 * Draws a name and a figure side by side, and gives them to a screen reader as one element with a
 * joined label.
 */
import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A product, and the pieces of it that were sold. */
export const SoldRow = ({ name, pieces }: { name: string; pieces: string }) => (
  <View accessible accessibilityLabel={joinA11y(name, pieces)} style={styles.row}>
    <Text variant="body" numberOfLines={2} style={styles.name}>
      {name}
    </Text>
    <Text variant="body" weight="bold" style={styles.ink}>
      {pieces}
    </Text>
  </View>
);

/**
 * The name takes the free width, so the figures of rows below each other end at the same edge.
 */
const ink = { color: tokens.textColors.primary } as const;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 40 },
  name: { ...ink, flex: 1 },
  ink,
});
