import { StyleSheet, TextInput, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { fieldRings } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import { phoneFieldStyle } from './phoneFieldStyle';
import { type InputProps, useInput } from './useInput';

interface Props extends InputProps {
  icon: IconName;
  maxLength: number;
  /** For a web address: nothing is corrected, and it runs from the left in Arabic too. */
  url?: boolean;
}

const RINGS = fieldRings({ x: 14, y: 0 });
const ICON = 18;
const LEFT = phoneFieldStyle(false);
const ADDRESS = { autoCapitalize: 'none', autoCorrect: false, keyboardType: 'url', textAlign: LEFT.textAlign } as const;
const WORDS = { autoCapitalize: 'sentences', autoCorrect: true } as const;

/** An input for one line, with an icon in place of a label. */
export function IconInput({ icon, maxLength, url = false, ...props }: Props) {
  const { style, ...input } = useInput(props, maxLength, RINGS);
  const { borderWidth, borderColor, borderRadius, backgroundColor, color, fontFamily, fontSize, textAlign } = style;
  return (
    <View style={[styles.box, { borderWidth, borderColor, borderRadius, backgroundColor }]}>
      <LeaveIcon name={icon} size={ICON} color={tokens.textColors.secondary} />
      <TextInput
        {...input}
        {...(url ? ADDRESS : WORDS)}
        style={[styles.input, { color, fontFamily, fontSize, textAlign }, url && LEFT]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 50, paddingHorizontal: 13 },
  input: { flex: 1, minWidth: 0, minHeight: 48 },
});
