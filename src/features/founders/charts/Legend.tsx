/*
 * Renders the key of a chart as a wrapping row of items, each a small colour bar followed by its
 * words.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Item {
  /** Empty for words without a mark. */
  readonly color: string;
  readonly text: string;
}

/**
 * The text is the React key, so two items of one legend must not share the same words.
 */
export const Legend = ({ items }: { items: readonly Item[] }) => (
  <View style={styles.items}>
    {items.map((item) => (
      <LegendItem key={item.text} {...item} />
    ))}
  </View>
);

const LegendItem = ({ color, text }: Item) => (
  <View style={styles.item}>
    {color !== '' && <View style={[styles.swatch, { backgroundColor: color }]} />}
    <Text variant="caption" weight="regular" style={styles.text}>
      {text}
    </Text>
  </View>
);

/**
 * Both the item and its text may shrink, so long words wrap inside the row instead of running past
 * its edge.
 */
const styles = StyleSheet.create({
  items: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 4 },
  item: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 5 },
  swatch: { width: 10, height: 3, borderRadius: 2 },
  text: { flexShrink: 1, fontSize: 12, color: tokens.textColors.secondary },
});
