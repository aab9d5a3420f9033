import { StyleSheet, TextInput } from 'react-native';

import { useDoneAccessory } from '@/ui/form/doneAccessory';
import { useAmountText } from '@/ui/form/useAmountText';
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
  const { input, isUnreadable } = useAmountText(text, onChange);
  return (
    <TextInput
      {...accessory}
      {...input}
      aria-invalid={isUnreadable}
      keyboardType="number-pad"
      accessibilityLabel={label}
      selectTextOnFocus
      maxFontSizeMultiplier={1.2}
      style={[styles.field, edited && styles.edited, isUnreadable && styles.unreadable, { width }]}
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
  unreadable: { color: textColors.dangerInk, borderColor: textColors.dangerInk },
  edited: {
    color: status.warning.ink,
    backgroundColor: status.warning.fill,
    borderWidth: 1.5,
    borderColor: brand.amber,
  },
});
