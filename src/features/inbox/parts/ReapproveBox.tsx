import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { Field } from '@/ui/form/Field';
import { Card } from '@/ui/list/Card';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { REJECT_MAX } from '../decisionActions';
import type { ReapproveVM } from '../model/reviewVM';

interface Props {
  vm: ReapproveVM;
  busy: boolean;
  onSend: (reason: string) => void;
  /** Stands above the button. */
  extra?: ReactNode;
}

/** Approves a request after all that was rejected. */
export function ReapproveBox({ vm, busy, onSend, extra }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  const [reason, setReason] = useState('');
  if (!isOpen) return <GhostButton label={vm.label} disabled={busy} onPress={() => setIsOpen(true)} />;
  const text = reason.trim();
  return (
    <Card>
      <View style={styles.box}>
        {vm.hint ? (
          <Text variant="meta" style={styles.hint}>
            {vm.hint}
          </Text>
        ) : null}
        <Field
          label={vm.placeholder ?? vm.label}
          value={reason}
          multiline
          numberOfLines={3}
          maxLength={REJECT_MAX}
          onChangeText={setReason}
        />
        {extra}
        <PulseCta label={vm.confirm} disabled={busy || !text} onPress={() => onSend(text)} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  box: { gap: 10, padding: 14 },
  hint: { color: tokens.textColors.secondary },
});
