import { type ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { rtlInputAlign } from '@/core/format/direction';
import { GlassChip } from '@/ui/looks/glass/GlassChip';
import { GlassInput } from '@/ui/looks/glass/GlassInput';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { edged } from '../../kit/edged';

// These pages are in English whatever the app speaks, so they read from the left. A text's own sides are swapped in an
// Arabic layout, hence the alignment.

export const Say = ({ style, ...text }: ComponentProps<typeof Text>) => <Text {...text} style={[styles.text, style]} />;

interface FieldProps extends Omit<ComponentProps<typeof GlassInput>, 'onChange' | 'onChangeText' | 'value'> {
  label: string;
  value: string;
  onChange: (text: string) => void;
}

export const Input = ({ label, onChange, ...input }: FieldProps) => (
  <View style={styles.field}>
    <Say variant="caption" weight="semibold" style={styles.label}>
      {label}
    </Say>
    <GlassInput {...input} accessibilityLabel={label} textAlign="left" onChangeText={onChange} style={styles.input} />
  </View>
);

interface ChoiceProps<Value> {
  label: string;
  choices: readonly (readonly [value: Value, label: string])[];
  isOn: (value: Value) => boolean;
  onPress: (value: Value) => void;
}

export const Choice = <Value extends string | boolean | null>({
  label,
  choices,
  isOn,
  onPress,
}: ChoiceProps<Value>) => (
  <View role="group" accessibilityLabel={label} style={styles.field}>
    <Say variant="caption" weight="semibold" style={styles.label}>
      {label}
    </Say>
    <View style={styles.chips}>
      {choices.map(([value, name]) => (
        <GlassChip key={String(value)} label={name} on={isOn(value)} onPress={() => onPress(value)} />
      ))}
    </View>
  </View>
);

const styles = StyleSheet.create({
  text: { writingDirection: 'ltr', textAlign: rtlInputAlign, color: GX.label },
  field: { gap: 6 },
  label: { color: GX.label2 },
  input: { ...edged, backgroundColor: '#FFFFFF' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
