import { StyleSheet, TextInput, View } from 'react-native';

import { rtlInputAlign } from '@/core/format/direction';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { resolveTextStyle } from '@/ui/text/fonts';
import { innerRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  /** Also names the input for screen readers. */
  placeholder: string;
  value: string;
  onChange: (text: string) => void;
}

/** The search of a page in the flat finish. */
export function SearchField({ placeholder, value, onChange }: Props) {
  const face = resolveTextStyle({ variant: 'label', weight: 'regular', children: value || placeholder });
  return (
    // in the browser the mark of the focus goes around the whole box
    <View className="outline-crm-accent-500 focus-within:outline-2" accessibilityRole="search" style={styles.box}>
      <LeaveIcon name="search" size={20} color={tertiary} />
      <TextInput
        value={value}
        onChangeText={onChange}
        placeholder={placeholder}
        placeholderTextColor={tertiary}
        accessibilityLabel={placeholder}
        returnKeyType="search"
        autoCorrect={false}
        autoCapitalize="none"
        style={[styles.input, { fontFamily: face?.fontFamily }]}
      />
    </View>
  );
}

const { primary, tertiary } = tokens.textColors;
const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    borderRadius: 16,
    backgroundColor: tokens.surfaces.card,
    ...innerRing(1, tokens.flat.hairFlat, { x: 14, y: 0 }),
  },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 48,
    fontSize: 14,
    color: primary,
    textAlign: rtlInputAlign,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
});
