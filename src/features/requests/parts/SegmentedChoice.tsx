import { Pressable, StyleSheet, View } from 'react-native';

import { chipA11y } from '@/ui/form/chipA11y';
import type { ChoiceOption } from '@/ui/form/Chips';
import { Text } from '@/ui/text/Text';
import { invalidRing } from '@/ui/theme/innerRing';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Props<Value extends string> {
  options: readonly ChoiceOption<Value>[];
  onSelect: (value: Value) => void;
  invalid?: boolean;
  label?: string;
}

/** One choice out of two or three short ones, side by side. */
export function SegmentedChoice<Value extends string>({ options, onSelect, invalid, label }: Props<Value>) {
  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={label}
      style={[styles.track, invalid && invalidRing({ x: 4, y: 4 })]}
    >
      {options.map(({ value, label: text, selected }) => (
        <Pressable
          key={value}
          {...chipA11y(text, selected)}
          onPress={() => onSelect(value)}
          style={selected ? chosen : atRest}
        >
          <Text variant="label" weight={selected ? 'bold' : 'regular'} style={selected ? styles.on : styles.off}>
            {text}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const segment = {
  flex: 1,
  minHeight: 38,
  alignItems: 'center',
  justifyContent: 'center',
  paddingHorizontal: 8,
  borderRadius: 12,
} as const;
const styles = StyleSheet.create({
  track: { flexDirection: 'row', gap: 4, padding: 4, borderRadius: 16, backgroundColor: 'rgba(23,24,27,0.06)' },
  segment,
  chosen: { ...segment, backgroundColor: tokens.surfaces.card, boxShadow: '0 1px 3px rgba(23,24,27,0.14)' },
  on: { color: tokens.textColors.primary, textAlign: 'center' },
  off: { color: tokens.textColors.secondary, textAlign: 'center' },
});
const atRest = pressDim(0.8, styles.segment);
const chosen = pressDim(0.8, styles.chosen);
