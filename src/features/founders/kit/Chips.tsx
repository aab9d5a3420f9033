/*
 * Draws a set of options as chips of which at most one is on, either wrapped over several lines or
 * on one line that scrolls sideways. The choice lives with the caller: a press reports its key
 * through `onChange`, and the chip changes only when a new `value` comes back. Both layouts use
 * the same chips.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { pageInset } from '@/ui/dock/pageInset';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { Option } from './Segmented';

interface Props<Key extends string> {
  options: readonly Option<Key>[];
  /**
   * With null, or a key that is not among the options, no chip is on.
   */
  value: Key | null;
  onChange: (key: Key) => void;
  /** On one line that runs to the edges of the screen, in place of several lines. */
  scroll?: boolean;
}

export function Chips<Key extends string>({ options, value, onChange, scroll = false }: Props<Key>) {
  // Pressing the chip that is already on reports the same key again, never null. A caller that
  // wants a second press to clear the choice has to compare the keys itself.
  const chips = options.map(({ key, label }) => (
    <ChipF key={key} label={label} on={key === value} onPress={() => onChange(key)} />
  ));
  if (!scroll) return <View style={styles.lines}>{chips}</View>;
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={styles.bleed}
      contentContainerStyle={styles.line}
    >
      {chips}
    </ScrollView>
  );
}

/** One filter. */
const ChipF = ({ label, on, onPress }: { label: string; on: boolean; onPress: () => void }) => (
  <Press
    accessibilityLabel={label}
    selected={on}
    hitSlop={4}
    dim={0.8}
    onPress={onPress}
    style={[styles.chip, on && styles.on]}
  >
    <Text variant="caption" numberOfLines={1} style={on ? styles.onLabel : styles.label}>
      {label}
    </Text>
  </Press>
);

const { textColors, surfaces, line } = tokens;
/**
 * Used twice with opposite signs: the margin of `-side` stretches the scroller over the page's
 * inset, and the padding of `side` moves its content back in. With an inset of 16, the first chip
 * starts at -16 + 16 = 0, in line with the page, while scrolled chips run on to the edge.
 */
const side = pageInset.paddingHorizontal;
const styles = StyleSheet.create({
  lines: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  bleed: { flexGrow: 0, flexShrink: 0, marginHorizontal: -side },
  line: { gap: 6, paddingHorizontal: side },
  chip: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: line.hair,
    borderRadius: 99,
    backgroundColor: surfaces.card,
  },
  on: { borderColor: textColors.primary, backgroundColor: textColors.primary },
  label: { color: textColors.secondary },
  onLabel: { color: textColors.onFill },
});
