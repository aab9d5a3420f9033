import { StyleSheet, TextInput, type TextInputProps } from 'react-native';

import { rtlInputAlign } from '@/core/format/direction';
import { useDoneAccessory } from '@/ui/form/doneAccessory';
import { typedText } from '@/ui/form/typedText';
import { resolveTextStyle } from '@/ui/text/fonts';

import { Frost } from './Frost';
import { GX } from './gx';

/** The text field of the glass look. */
export function GlassInput({ style, textAlign = rtlInputAlign, ...input }: TextInputProps) {
  const { multiline, keyboardType, value, placeholder } = input;
  const done = useDoneAccessory(multiline, keyboardType);
  const face = resolveTextStyle({ variant: 'body', children: value || placeholder });
  return (
    <Frost intensity={30} style={styles.box}>
      <TextInput
        placeholderTextColor={GX.label3}
        returnKeyType={multiline ? undefined : 'done'}
        {...input}
        {...done}
        onChangeText={(text) => input.onChangeText?.(typedText(text, { keyboardType }))}
        style={[styles.field, { fontFamily: face?.fontFamily, textAlign }, style]}
      />
    </Frost>
  );
}

const styles = StyleSheet.create({
  box: { overflow: 'hidden', borderWidth: 1, borderRadius: GX.r.input, borderColor: 'rgba(255,255,255,0.6)' },
  field: {
    minHeight: 44,
    paddingVertical: 10,
    paddingHorizontal: 16,
    fontSize: 14.5,
    color: GX.label,
    backgroundColor: GX.glassSoft,
  },
});
