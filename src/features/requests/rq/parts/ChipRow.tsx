import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Chip<Value extends string | number> {
  readonly value: Value;
  readonly label: string;
  readonly selected: boolean;
  /** Pale, and said to be disabled; a tap still reaches the owner, who decides what it does. */
  readonly dim?: boolean;
}

interface Props<Value extends string | number> {
  chips: readonly Chip<Value>[];
  onSelect: (value: Value) => void;
  a11yLabel: string;
}

/** One choice out of a few. */
export function ChipRow<Value extends string | number>({ chips, onSelect, a11yLabel }: Props<Value>) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={a11yLabel} style={styles.row}>
      {chips.map(({ value, label, selected, dim = false }) => (
        <Pressable
          key={value}
          accessibilityRole="radio"
          accessibilityLabel={label}
          aria-checked={selected}
          aria-disabled={dim}
          hitSlop={4}
          onPress={() => onSelect(value)}
          style={pressDim(0.8, [styles.chip, selected && styles.chosen, dim && styles.dim])}
        >
          <Text variant="label" style={selected ? styles.chosenLabel : styles.label}>
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const { textColors, surfaces, line } = tokens;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    minHeight: 40,
    justifyContent: 'center',
    paddingVertical: 6,
    paddingHorizontal: 14,
    borderRadius: 20,
    backgroundColor: surfaces.card,
    borderWidth: 1,
    borderColor: line.hair2,
  },
  chosen: { backgroundColor: textColors.primary, borderColor: textColors.primary },
  dim: { opacity: 0.5 },
  label: { color: textColors.primary },
  chosenLabel: { color: textColors.onFill },
});
