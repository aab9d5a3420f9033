import { Pressable, ScrollView, StyleSheet } from 'react-native';

import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

export interface TabChip<K extends string = string> {
  readonly key: K;
  readonly label: string;
  readonly count?: number | null;
  readonly selected: boolean;
}

interface Props<K extends string> {
  chips: readonly TabChip<K>[];
  onSelect: (key: K) => void;
}

/** Tabs as a line of capsules that scrolls sideways. */
export function FlatChipRow<K extends string>({ chips, onSelect }: Props<K>) {
  return (
    <ScrollView
      horizontal
      accessibilityRole="tablist"
      showsHorizontalScrollIndicator={false}
      style={styles.line}
      contentContainerStyle={styles.content}
    >
      {chips.map(({ key, label, count, selected }) => {
        const text = typeof count === 'number' ? `${label} ${count}` : label;
        return (
          <Pressable
            key={key}
            accessibilityRole="tab"
            accessibilityLabel={text}
            aria-selected={selected}
            hitSlop={4}
            onPress={() => onSelect(key)}
            style={selected ? chosenStyle : restStyle}
          >
            <Text
              variant="label"
              weight={selected ? 'semibold' : 'medium'}
              numberOfLines={1}
              style={selected ? styles.chosenText : styles.text}
            >
              {text}
            </Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const { textColors, surfaces, flat, flatShadow } = tokens;
const chip = { minHeight: 36, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 99 } as const;
const styles = StyleSheet.create({
  line: { flexGrow: 0, flexShrink: 0 },
  // the ring of a chip lies outside it, and a scroll view cuts at its edge
  content: { gap: 8, paddingVertical: 2, paddingHorizontal: 1 },
  chip: { ...chip, backgroundColor: surfaces.card, boxShadow: flatShadow.hair },
  chosen: { ...chip, backgroundColor: flat.charcoal },
  text: { color: textColors.primary, fontSize: 13 },
  chosenText: { color: textColors.onFill, fontSize: 13 },
});
const restStyle = pressDim(0.8, styles.chip);
const chosenStyle = pressDim(0.8, styles.chosen);
