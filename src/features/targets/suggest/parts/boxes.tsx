import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';

import { useDoneAccessory } from '@/ui/form/doneAccessory';
import { resolveTextStyle } from '@/ui/text/fonts';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { Pieces } from '../../pieces';

interface BoxProps extends Pick<TextInputProps, 'value' | 'onChangeText' | 'onBlur' | 'onSubmitEditing'> {
  label: string;
  editable?: boolean;
  width: number;
  suffix?: string;
  keyboardType: 'number-pad' | 'numeric';
}

function Box({ label, editable = true, width, suffix, ...input }: BoxProps) {
  const accessory = useDoneAccessory(false, input.keyboardType);
  return (
    <View style={[styles.line, !editable && styles.off]}>
      <TextInput
        {...accessory}
        {...input}
        accessibilityLabel={label}
        editable={editable}
        selectTextOnFocus
        maxFontSizeMultiplier={1.2}
        style={[styles.box, FIGURE, { width }]}
      />
      {suffix ? (
        <Text variant="label" style={styles.suffix}>
          {suffix}
        </Text>
      ) : null}
    </View>
  );
}

interface NumberProps {
  label: string;
  value: Pieces;
  onChange: (text: string) => void;
}

export const NumberBox = ({ value, onChange, ...box }: NumberProps) => (
  <Box
    {...box}
    width={78}
    keyboardType="number-pad"
    value={value === null ? '' : String(value)}
    onChangeText={onChange}
  />
);

interface GrowthProps {
  label: string;
  text: string;
  onChange: (text: string) => void;
  /** The typing has ended. */
  onDone: () => void;
  editable: boolean;
}

/** Some keyboards for decimals have no minus. */
export const GrowthBox = ({ text, onChange, onDone, ...box }: GrowthProps) => (
  <Box
    {...box}
    width={72}
    suffix="%"
    keyboardType="numeric"
    value={text}
    onChangeText={onChange}
    onBlur={onDone}
    onSubmitEditing={onDone}
  />
);

const { textColors, line, surfaces } = tokens;
const { fontFamily, fontSize } = resolveTextStyle({ variant: 'fieldFigure', children: '0' }) ?? {};
const FIGURE = { fontFamily, fontSize };
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  off: { opacity: 0.55 },
  box: {
    height: 40,
    padding: 0,
    textAlign: 'center',
    borderRadius: 12,
    borderWidth: 1,
    borderColor: line.hair2,
    color: textColors.primary,
    backgroundColor: surfaces.card,
  },
  suffix: { color: textColors.secondary },
});
