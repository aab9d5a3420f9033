import type { Ref } from 'react';
import { ActivityIndicator, StyleSheet, TextInput, View } from 'react-native';

import { withoutDirectionMarks } from '@/core/format/bidi';
import { isRtl, rtlInputAlign } from '@/core/format/direction';
import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { useDoneAccessory } from '@/ui/form/doneAccessory';
import { resolveTextStyle } from '@/ui/text/fonts';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from '../../kit/Icon';
import { MAX_QUESTION } from '../wire';

interface Props {
  value: string;
  onChange: (text: string) => void;
  onSend: () => void;
  busy: boolean;
  placeholder: string;
  /** It lies on a card already. */
  inCard?: boolean;
  inputRef?: Ref<TextInput>;
}

/** Where a question is written. The return key makes a new line; only the button sends. */
export function Composer({ value, onChange, onSend, busy, placeholder, inCard = false, inputRef }: Props) {
  const t = useT();
  const accessory = useDoneAccessory(true);
  const canSend = value.trim() !== '' && !busy;
  const { fontFamily } = resolveTextStyle({ variant: 'body', children: value || placeholder }) ?? {};
  return (
    <View style={[styles.frame, inCard && styles.inCard]}>
      <TextInput
        {...accessory}
        ref={inputRef}
        multiline
        value={value}
        onChangeText={(text) => onChange(withoutDirectionMarks(text))}
        maxLength={MAX_QUESTION}
        placeholder={placeholder}
        placeholderTextColor={textColors.tertiary}
        accessibilityLabel={placeholder}
        style={[styles.input, { fontFamily }]}
      />
      <Press
        accessibilityLabel={t('founders.ask_send')}
        aria-busy={busy}
        disabled={!canSend}
        hitSlop={6}
        dim={0.8}
        onPress={onSend}
        style={[styles.send, !canSend && !busy && styles.off]}
      >
        {busy ? (
          <ActivityIndicator size="small" color={textColors.onFill} />
        ) : (
          <View style={isRtl() && styles.mirrored}>
            <Icon name="send" size={17} stroke={2.2} color={textColors.onFill} />
          </View>
        )}
      </Press>
    </View>
  );
}

const { textColors, surfaces, line } = tokens;
const styles = StyleSheet.create({
  frame: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 8,
    paddingVertical: 6,
    paddingStart: 14,
    paddingEnd: 6,
    borderWidth: 1,
    borderColor: line.hair2,
    borderRadius: 18,
    backgroundColor: surfaces.card,
  },
  inCard: { backgroundColor: surfaces.canvas },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 34,
    maxHeight: 120,
    paddingVertical: 7,
    fontSize: 13.5,
    textAlign: rtlInputAlign,
    textAlignVertical: 'center',
    color: textColors.primary,
  },
  send: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: surfaces.brandRed,
  },
  off: { opacity: 0.45 },
  mirrored: { transform: [{ scaleX: -1 }] },
});
