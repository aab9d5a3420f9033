import { StyleSheet, TextInput } from 'react-native';

import { wholeInput } from '@/core/format/typed';
import { useDoneAccessory } from '@/ui/form/doneAccessory';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  text: string;
  /** Somebody has changed it: it is drawn in amber. */
  edited: boolean;
  onChange: (text: string) => void;
  label: string;
  width?: number;
}

/** An amount in whole dinars. */
export function AmountField({ text, edited, onChange, label, width = 118 }: Props) {
  const accessory = useDoneAccessory(false, 'number-pad');
  return (
    <TextInput
      {...accessory}
      value={text}
      onChangeText={(typed) => onChange(wholeInput(typed, { max: 12, group: true }))}
      keyboardType="number-pad"
      accessibilityLabel={label}
      maxLength={16}
      selectTextOnFocus
      style={[styles.field, edited && styles.edited, { width }]}
    />
  );
}

const { textColors, surfaces, line, status, brand, fonts } = tokens;
const styles = StyleSheet.create({
  field: {
    minHeight: 44,
    padding: 0,
    borderRadius: 14,
    textAlign: 'center',
    fontSize: 15,
    fontFamily: fonts.body.bold,
    color: textColors.primary,
    backgroundColor: surfaces.card,
    borderWidth: 1,
    borderColor: line.hair2,
  },
  edited: {
    color: status.warning.ink,
    backgroundColor: status.warning.fill,
    borderWidth: 1.5,
    borderColor: brand.amber,
  },
});
