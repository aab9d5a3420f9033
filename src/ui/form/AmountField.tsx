import { StyleSheet, TextInput, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Text } from '@/ui/text/Text';
import { fieldRings } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import { useAmountText } from './useAmountText';
import { useInput, type InputProps } from './useInput';

const RINGS = fieldRings({ x: 14, y: 0 });
/** Longer than any amount, so that a pasted one is never cut into another. */
const MAX_LENGTH = 40;

/** Whole dinars. Read its text with `readWhole`: null means that the form must not be sent, and the field says why. */
export function AmountField(props: InputProps) {
  const t = useT();
  const { input, readBack, isUnreadable } = useAmountText(props.value, props.onChange);
  const { style, ...line } = useInput(props, MAX_LENGTH, RINGS);
  return (
    <View>
      <View>
        <TextInput keyboardType="number-pad" {...line} {...input} style={[style, styles.input]} />
        {readBack && input.value.length <= 13 && (
          <View style={styles.readBack}>
            <Text variant="body" weight="semibold" maxFontSizeMultiplier={1} style={styles.quiet}>
              {readBack}
            </Text>
          </View>
        )}
      </View>
      {isUnreadable && (
        <Text variant="caption" accessibilityLiveRegion="polite" style={styles.hint}>
          {t('common.amount_whole')}
        </Text>
      )}
    </View>
  );
}

const { secondary, warningInk } = tokens.textColors;
const styles = StyleSheet.create({
  input: { minHeight: 50 },
  readBack: { position: 'absolute', top: 0, bottom: 0, end: 14, justifyContent: 'center', pointerEvents: 'none' },
  quiet: { color: secondary },
  hint: { color: warningInk, marginTop: 6 },
});
