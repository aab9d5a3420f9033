import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { invalidate } from '../../base/invalidate';
import { errStatus } from '../../base/requestErrors';
import { AREA_REQUESTS_KEY, CLIENT_CHANGES_KEY } from '../../clientbook/clientKeys';
import { Err } from '../../kit/captions';
import { showCrmToast } from '../../kit/CrmToast';
import { failedLine } from '../../kit/failureText';
import { TONES } from '../../kit/ink';
import { LabelledInput } from '../../kit/LabelledInput';
import { look } from '../../kit/look';
import { useSave } from '../../kit/useSave';

interface Props {
  label?: string;
  /** Null while the request cannot be approved yet. */
  approve: (() => Promise<unknown>) | null;
  reject: (reason: string) => Promise<unknown>;
  /** False: the server keeps none. */
  asksReason?: boolean;
}

/** Decides one waiting item, once. */
export function DecideBar({ label, approve, reject, asksReason = true }: Props) {
  const [t, save] = [useT(), useSave()];
  const [reason, setReason] = useState<string | null>(null);
  const [isDecided, setDecided] = useState(false);
  const isOff = save.busy || isDecided;
  const wasTaken = errStatus(save.error) === 409;

  function decide(work: () => Promise<unknown>): void {
    const attempt = () =>
      work().catch((error: unknown) => {
        // somebody else was first, or the decision has arrived and its answer has not
        invalidate(CLIENT_CHANGES_KEY, AREA_REQUESTS_KEY);
        if (errStatus(error) === 409) showCrmToast(t('clientChange.taken'));
        throw error;
      });
    save.run(attempt, () => setDecided(true));
  }
  const confirm = () => decide(() => reject(reason?.trim() ?? ''));
  return (
    <View style={styles.bar}>
      {reason !== null && asksReason && (
        <LabelledInput
          inside
          label={t('clientChange.reason')}
          value={reason}
          onChangeText={setReason}
          maxLength={300}
        />
      )}
      <Err text={wasTaken ? t('clientChange.taken') : failedLine(t, 'clientChange.failed', save.error)} />
      {reason === null ? (
        <View style={look.line}>
          <Btn
            tone="green"
            label={label ?? t('common.approve')}
            disabled={isOff || !approve}
            onPress={() => approve && decide(approve)}
          />
          <Btn label={t('common.reject')} disabled={isOff} onPress={() => setReason('')} />
        </View>
      ) : (
        // "cancel" comes under the finger, so that a double tap rejects nothing
        <View style={look.line}>
          <Btn
            tone="red"
            label={t('clientChange.confirmReject')}
            disabled={isOff || (asksReason && !reason.trim())}
            onPress={confirm}
          />
          <Btn label={t('common.cancel')} disabled={isOff} onPress={() => setReason(null)} />
        </View>
      )}
    </View>
  );
}

interface BtnProps {
  label: string;
  tone?: 'green' | 'red';
  disabled: boolean;
  onPress: () => void;
}

const Btn = ({ label, tone, ...press }: BtnProps) => (
  <Press
    {...press}
    dim={0.7}
    style={[styles.button, tone && { backgroundColor: TONES[tone].fg }, press.disabled && styles.off]}
  >
    <Text variant="body" weight="bold" style={[styles.label, tone ? look.white : look.ink]}>
      {label}
    </Text>
  </Press>
);

const styles = StyleSheet.create({
  bar: { gap: 8 },
  button: {
    flex: 1,
    justifyContent: 'center',
    minHeight: 44,
    padding: 6,
    borderRadius: 14,
    backgroundColor: GX.tint.gray.bg,
  },
  label: { textAlign: 'center' },
  off: { opacity: 0.5 },
});
