import { StyleSheet, TextInput, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { SendButton } from '@/ui/button/SendButton';
import { FieldError } from '@/ui/form/FieldError';
import { useInput } from '@/ui/form/useInput';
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
  return (
    <View style={styles.bar}>
      <View style={styles.line}>
        <TextInput {...input} multiline maxLength={VISIT_COMMENT_MAX} style={[style, styles.input]} />
        <SendButton label={ctx.t('field.visitcomments_send')} ready={canSend(value)} busy={busy} onPress={onSend} />
      </View>
      <FieldError text={error} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 12, borderTopWidth: 1, borderColor: tokens.line.hair },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  input: { flex: 1, minWidth: 0, minHeight: 44, maxHeight: 120 },
});
