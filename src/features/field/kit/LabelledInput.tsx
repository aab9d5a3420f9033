import { StyleSheet, type TextInputProps, View } from 'react-native';

import { GlassInput } from '@/ui/looks/glass/GlassInput';
import { GX } from '@/ui/looks/glass/gx';

import { Eyebrow } from './Eyebrow';
import { SOFT_INK } from './ink';

interface Props extends TextInputProps {
  label: string;
  /** The label stands in the empty field, not above it. */
  inside?: boolean;
}

/** A text field that also shows on a white sheet. */
export const LabelledInput = ({ label, inside = false, ...input }: Props) => (
  <View style={styles.field}>
    {!inside && <Eyebrow>{label}</Eyebrow>}
    <GlassInput
      accessibilityLabel={label}
      placeholder={inside ? label : undefined}
      placeholderTextColor={SOFT_INK}
      {...input}
      style={[styles.input, input.multiline && styles.tall]}
    />
  </View>
);

const styles = StyleSheet.create({
  field: { gap: 6 },
  input: { borderWidth: 1, borderRadius: GX.r.input, borderColor: 'rgba(60,60,67,0.22)' },
  tall: { minHeight: 96, textAlignVertical: 'top' },
});
