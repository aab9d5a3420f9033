import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { useT } from '@/core/lang/useT';
import { clock } from '@/platform/clock/clock';
import { Press } from '@/ui/button/Press';
import { GX } from '@/ui/looks/glass/gx';
import { isWithin, READING_MS } from '@/ui/page/useDoubleTap';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { Text } from '@/ui/text/Text';

import { isDecided } from '../../clientbook/decisions';
import { Err } from '../../kit/captions';
import { showCrmToast } from '../../kit/CrmToast';
import { TONES } from '../../kit/ink';
import { LabelledInput } from '../../kit/LabelledInput';
import { look } from '../../kit/look';
import { useFieldWrite } from '../../kit/useFieldWrite';

interface Props {
  label?: string;
  /** Null while the request cannot be approved yet. */
  approve: (() => OnlineWrite) | null;
  reject: (reason: string) => OnlineWrite;
  /** False: the server keeps none. */
  asksReason?: boolean;
}

/** When a card has last gone, and the next one has slid under the finger. */
let goneAt = Number.NEGATIVE_INFINITY;

/** Decides one waiting item, once. */
export function DecideBar({ label, approve, reject, asksReason = true }: Props) {
  const t = useT();
  const write = useFieldWrite('clientChange.failed', (failure) =>
    isDecided(failure) ? t('clientChange.taken') : null,
  );
  const [reason, setReason] = useState<string | null>(null);
  const [isDone, setDone] = useState(false);
  const isOff = write.busy || isDone;
  // before it is drawn: on a slow phone a tap may wait already
  useLayoutEffect(() => () => void (goneAt = clock.now()), []);

  async function decide(decision: OnlineWrite): Promise<void> {
    if (isWithin(READING_MS, goneAt)) return showCrmToast(t('clientChange.moved'));
    const end = await write.send(decision);
    if (end?.kind === 'done') setDone(true);
    // the card is gone with the next answer
    if (end?.kind === 'refused' && isDecided(end.failure)) showCrmToast(t('clientChange.taken'));
  }
  return (
    <View style={styles.bar}>
      {reason !== null && asksReason && (
        <LabelledInput
          inside
          label={t('clientChange.reason')}
          value={reason}
          onChangeText={setReason}
          editable={!isOff}
          maxLength={300}
        />
      )}
      <Err text={write.notice} />
      {reason === null ? (
        <OnceRead>
          <View style={look.line}>
            <Btn
              tone="green"
              label={label ?? t('common.approve')}
              disabled={isOff || !approve}
              onPress={() => approve && void decide(approve())}
            />
            <Btn label={t('common.reject')} disabled={isOff} onPress={() => setReason('')} />
          </View>
        </OnceRead>
      ) : (
        // "cancel" comes under the finger, so that a double tap rejects nothing
        <View style={look.line}>
          <Btn
            tone="red"
            label={t('clientChange.confirmReject')}
            disabled={isOff || (asksReason && !reason.trim())}
            onPress={() => void decide(reject(reason.trim()))}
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
