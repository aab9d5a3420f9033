import { ScrollView, StyleSheet } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

import { Chip, type ChipSkin } from './Chip';
import { useChosenInView } from './useChosenInView';

export interface TabChip<K extends string = string> {
  readonly key: K;
  readonly label: string;
  readonly count?: number | null;
  readonly selected: boolean;
}

interface Props<K extends string> {
  chips: readonly TabChip<K>[];
  onSelect: (key: K) => void;
  disabled?: boolean;
}

/** Tabs as a line of capsules that scrolls sideways. */
export function FlatChipRow<K extends string>({ chips, onSelect, disabled }: Props<K>) {
  const { row, onLayout } = useChosenInView();
  return (
    <ScrollView
      ref={row}
      horizontal
      keyboardShouldPersistTaps="handled"
      accessibilityRole="tablist"
      showsHorizontalScrollIndicator={false}
      style={[styles.line, disabled && styles.off]}
      contentContainerStyle={styles.content}
    >
      {chips.map(({ key, label, count, selected }) => {
        const text = typeof count === 'number' ? `${label} ${count}` : label;
        return (
          <Chip
            key={key}
            accessibilityRole="tab"
            label={text}
            selected={selected}
            skin={SKIN}
            disabled={disabled}
            onLayout={selected ? onLayout : undefined}
            onPress={() => onSelect(key)}
          />
        );
      })}
    </ScrollView>
  );
}

const { textColors, surfaces, flat, flatShadow } = tokens;
const chip = { minHeight: 36, paddingHorizontal: 16, borderRadius: 99 } as const;
const styles = StyleSheet.create({
  line: { flexGrow: 0, flexShrink: 0 },
  off: { opacity: 0.5 },
  // the ring of a chip lies outside it, and a scroll view cuts at its edge
  content: { gap: 8, paddingVertical: 2, paddingHorizontal: 1 },
});
const SKIN: ChipSkin = {
  lines: 1,
  rest: {
    box: { ...chip, backgroundColor: surfaces.card, boxShadow: flatShadow.hair },
    text: { color: textColors.primary, fontSize: 13 },
    weight: 'medium',
  },
  chosen: {
    box: { ...chip, backgroundColor: flat.charcoal },
    text: { color: textColors.onFill, fontSize: 13 },
    weight: 'semibold',
  },
};
