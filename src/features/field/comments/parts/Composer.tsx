import { StyleSheet, TextInput, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { Press } from '@/ui/button/Press';
import { FieldError } from '@/ui/form/FieldError';
import { useInput } from '@/ui/form/useInput';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { fieldRings } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import { canSend, VISIT_COMMENT_MAX } from '../data/threadWrites';

interface Props {
  ctx: ViewContext;
  value: string;
  onChange: (text: string) => void;
  onSend: () => void;
  busy: boolean;
  error: string | null;
}

const RINGS = fieldRings({ x: 14, y: 11 });

/** Writes the next comment, above the keyboard. */
export function Composer({ ctx, value, onChange, onSend, busy, error }: Props) {
  const placeholder = ctx.t('field.visitcomments_placeholder');
  const { style, ...input } = useInput({ value, onChange, placeholder, label: placeholder }, VISIT_COMMENT_MAX, RINGS);
  const isReady = canSend(value);
  return (
    <View style={styles.bar}>
      <View style={styles.line}>
        <TextInput {...input} multiline maxLength={VISIT_COMMENT_MAX} style={[style, styles.input]} />
        <Press
          accessibilityLabel={ctx.t('field.visitcomments_send')}
          aria-busy={busy}
          disabled={!isReady || busy}
          dim={0.7}
          onPress={onSend}
          style={[styles.send, !isReady && styles.off, busy && styles.busy]}
        >
          <View style={ctx.lang === 'ar' && styles.mirrored}>
            <LeaveIcon name="send" color={isReady ? tokens.textColors.onFill : tokens.control.disabledInk} />
          </View>
        </Press>
      </View>
      <FieldError text={error} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 12, borderTopWidth: 1, borderColor: tokens.line.hair },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  input: { flex: 1, minWidth: 0, minHeight: 44, maxHeight: 120 },
  send: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tokens.flat.charcoal,
  },
  off: { backgroundColor: tokens.control.disabledFill },
  busy: { opacity: 0.7 },
  mirrored: { transform: [{ scaleX: -1 }] },
});
