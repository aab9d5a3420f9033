import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { invalidRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import { Chip } from './Chip';
import { type ChoiceOption, RAISED_SKIN } from './Chips';
import { useErrorMark } from './useErrorMark';

interface Props<V extends string> {
  chips: readonly ChoiceOption<V>[];
  onToggle: (value: V) => void;
  invalid?: boolean;
}

/** Several choices out of a few, on chips that wrap. */
export function MultiChips<V extends string>({ chips, onToggle, invalid }: Props<V>) {
  const mark = useErrorMark(invalid);
  return (
    <View ref={mark} style={[styles.chips, invalid && styles.invalid]}>
      {chips.map(({ value, label, selected }) => (
        <Chip
          key={value}
          accessibilityRole="checkbox"
          label={label}
          selected={selected}
          skin={RAISED_SKIN}
          hitSlop={0}
          before={selected && <LeaveIcon name="check" size={15} strokeWidth={2.2} color={tokens.textColors.onFill} />}
          onPress={() => onToggle(value)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, borderRadius: 26 },
  invalid: invalidRing({ x: 4, y: 4 }),
});
