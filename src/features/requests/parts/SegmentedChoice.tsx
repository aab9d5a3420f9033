import { StyleSheet } from 'react-native';

import { Chip, type ChipSkin } from '@/ui/form/Chip';
import type { ChoiceOption } from '@/ui/form/Chips';
import { RadioGroup } from '@/ui/form/RadioGroup';
import { invalidRing } from '@/ui/theme/innerRing';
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
    <RadioGroup
      invalid={invalid}
      accessibilityLabel={label}
      style={[styles.track, invalid && invalidRing({ x: 4, y: 4 })]}
    >
      {options.map(({ value, label: text, selected }) => (
        <Chip key={value} label={text} selected={selected} skin={SKIN} hitSlop={0} onPress={() => onSelect(value)} />
      ))}
    </RadioGroup>
  );
}

const segment = { flex: 1, minHeight: 38, paddingHorizontal: 8, borderRadius: 12 } as const;
const styles = StyleSheet.create({
  track: { flexDirection: 'row', gap: 4, padding: 4, borderRadius: 16, backgroundColor: 'rgba(23,24,27,0.06)' },
});
const SKIN: ChipSkin = {
  rest: { box: segment, text: { color: tokens.textColors.secondary, textAlign: 'center' }, weight: 'regular' },
  chosen: {
    box: { ...segment, backgroundColor: tokens.surfaces.card, boxShadow: '0 1px 3px rgba(23,24,27,0.14)' },
    text: { color: tokens.textColors.primary, textAlign: 'center' },
    weight: 'bold',
  },
};
