import { Pressable, StyleSheet, TextInput, View } from 'react-native';

import { rtlInputAlign } from '@/core/format/direction';
import { F6Icon } from '@/ui/icon/F6Icon';
import { resolveTextStyle } from '@/ui/text/fonts';
import { innerRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  value: string;
  onChange: (text: string) => void;
  /** Also names the input for screen readers. */
  placeholder?: string;
  /** Without one there is no clear button. */
  clearLabel?: string;
  disabled?: boolean;
}

/** The search field above a list. */
export function SearchBox({ value, onChange, placeholder, clearLabel, disabled = false }: Props) {
  const face = resolveTextStyle({ variant: 'body', children: value || placeholder });
  return (
    <View
      // in the browser the mark of the focus goes around the whole box
      className="outline-crm-accent-500 focus-within:outline-2"
      accessibilityRole="search"
      style={[styles.box, value ? styles.searching : styles.idle, disabled && styles.disabled]}
    >
      <F6Icon name="search" color={secondary} />
      <TextInput
        value={value}
        onChangeText={onChange}
        placeholder={placeholder}
        placeholderTextColor={secondary}
        accessibilityLabel={placeholder}
        aria-disabled={disabled}
        editable={!disabled}
        returnKeyType="search"
        autoCorrect={false}
        autoCapitalize="none"
        textAlign={rtlInputAlign}
        style={[styles.input, { fontFamily: face?.fontFamily }]}
      />
      {value && clearLabel ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={clearLabel}
          onPress={() => onChange('')}
          hitSlop={10}
          style={styles.clear}
        >
          <F6Icon name="cross" size={14} strokeWidth={2.2} color={secondary} />
        </Pressable>
      ) : null}
    </View>
  );
}

const { surfaces, line, textColors } = tokens;
const { primary, secondary } = textColors;
const INSET = { x: 14, y: 0 };
const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    borderRadius: 16,
    backgroundColor: surfaces.card,
  },
  idle: innerRing(1, line.hair2, INSET),
  searching: innerRing(1.5, surfaces.trust, INSET),
  disabled: { opacity: 0.55 },
  // the padding is the input's, so that a touch anywhere in the box reaches it
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 45,
    fontSize: 15,
    color: primary,
    textAlign: rtlInputAlign,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  clear: {
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(23,24,27,0.08)',
  },
});
