import { StyleSheet, TextInput, View } from 'react-native';

import { useDoneAccessory } from '@/ui/form/doneAccessory';
import { useErrorMark } from '@/ui/form/useErrorMark';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  value: string;
  placeholder: string | undefined;
  onChange: (text: string) => void;
  invalid: boolean;
  /** The figure that is asked for. */
  strong?: boolean;
  disabled: boolean;
}

/** A percentage in a narrow column. */
export function SmallPercent({ label, value, placeholder, onChange, invalid, strong = false, disabled }: Props) {
  const mark = useErrorMark<TextInput>(invalid);
  const accessory = useDoneAccessory(false, 'decimal-pad');
  const ink = strong ? textColors.redInk : textColors.primary;
  const isMarked = invalid || (strong && !disabled);
  return (
    <View style={[styles.box, { direction: 'ltr' }, isMarked && styles.marked, disabled && styles.disabled]}>
      <TextInput
        {...accessory}
        ref={mark}
        value={value}
        onChangeText={onChange}
        placeholder={placeholder}
        placeholderTextColor={textColors.tertiary}
        accessibilityLabel={label}
        aria-disabled={disabled}
        aria-invalid={invalid}
        editable={!disabled}
        keyboardType="decimal-pad"
        selectTextOnFocus
        maxFontSizeMultiplier={1.1}
        style={[styles.input, { color: ink }]}
      />
      {value ? (
        <Text fixed variant="caption" weight="bold" style={{ color: ink }}>
          %
        </Text>
      ) : null}
    </View>
  );
}

const { textColors, surfaces, line, fonts } = tokens;
const styles = StyleSheet.create({
  box: {
    width: 76,
    minHeight: 44,
    paddingHorizontal: 6,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 12,
    borderWidth: 1,
    borderColor: line.hair2,
    backgroundColor: surfaces.card,
  },
  marked: { borderColor: textColors.redInk },
  disabled: { opacity: 0.45 },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 42,
    padding: 0,
    fontSize: 15,
    fontFamily: fonts.body.bold,
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
    outlineWidth: 0,
  },
});
