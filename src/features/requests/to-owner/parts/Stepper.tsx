import { Pressable, StyleSheet, TextInput, View } from 'react-native';

import { MINUS } from '@/core/format/numbers';
import { useDoneAccessory } from '@/ui/form/doneAccessory';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  text: string;
  /** Whatever was typed: the owner of the text makes a number of it. */
  onText: (text: string) => void;
  onStep: (direction: 1 | -1) => void;
  minusLabel: string;
  plusLabel: string;
  valueLabel: string;
  decimal?: boolean;
  width?: number;
  danger?: boolean;
}

/** A number to type or to step. It keeps none: its owner knows the bounds. */
export function Stepper({ text, onText, onStep, minusLabel, plusLabel, valueLabel, ...look }: Props) {
  const { decimal = false, width = 76, danger = false } = look;
  const keyboardType = decimal ? 'decimal-pad' : 'number-pad';
  const accessory = useDoneAccessory(false, keyboardType);
  return (
    <View style={styles.row}>
      <Step sign={MINUS} label={minusLabel} onPress={() => onStep(-1)} />
      <TextInput
        {...accessory}
        value={text}
        onChangeText={onText}
        keyboardType={keyboardType}
        accessibilityLabel={valueLabel}
        maxLength={7}
        selectTextOnFocus
        maxFontSizeMultiplier={1.2}
        style={[styles.input, { width, color: danger ? textColors.dangerInk : textColors.primary }]}
      />
      <Step sign="+" label={plusLabel} onPress={() => onStep(1)} />
    </View>
  );
}

function Step({ sign, label, onPress }: { sign: string; label: string; onPress: () => void }) {
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={label} hitSlop={4} onPress={onPress} style={STEP}>
      <Text variant="bodyLarge" style={styles.sign}>
        {sign}
      </Text>
    </Pressable>
  );
}

const { textColors, surfaces, line, fonts } = tokens;
const box = { borderRadius: 14, borderWidth: 1, borderColor: line.hair2 } as const;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  step: { ...box, width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  sign: { color: textColors.primary },
  input: {
    ...box,
    minHeight: 44,
    padding: 0,
    textAlign: 'center',
    fontSize: 16,
    fontFamily: fonts.body.semibold,
    backgroundColor: surfaces.card,
  },
});
const STEP = pressDim(0.6, styles.step);
