import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { useSignInNeeded } from '@/core/session/signInNeeded';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { useWhileLeaving } from '@/ui/looks/me/useWhileLeaving';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { StatusBanner } from '@/ui/status/StatusBanner';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  visible: boolean;
  /** How many changes would be lost, and what they are. */
  lost: { readonly count: number; readonly lines: readonly string[] };
  /** A visit is open, and what is written in it would be lost as well. */
  isVisiting: boolean;
  online: boolean;
  sending: boolean;
  onSend: () => void;
  onLeave: () => void;
  onClose: () => void;
}

/** Stands between the employee and the loss of unsent work. */
export function UnsentSheet({ visible, lost, isVisiting, online, sending, onSend, onLeave, onClose }: Props) {
  const t = useT();
  const { count, lines } = useWhileLeaving(visible, lost);
  const offlineKey = useSignInNeeded() ? 'sync.offline_until_sign_in' : 'me.send_first_offline';
  const [tried, setTried] = useState(false);
  if (sending && !tried) setTried(true);
  if (!visible && tried) setTried(false);
  const title = t('signout.unsent', { count });
  return (
    <PulseSheet visible={visible} scroll onClose={onClose} accessibilityLabel={title}>
      <SheetBody>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
          {title}
        </Text>
        <View role="list">
          {lines.map((line) => (
            <Text key={line} role="listitem" variant="body" weight="medium" style={styles.ink}>
              • {line}
            </Text>
          ))}
        </View>
        <Text variant="para" style={styles.body}>
          {t('signout.unsent_will_be_lost')}
        </Text>
        {isVisiting && <StatusBanner variant="attention" text={t('signout.visit_open')} />}
        {!online && <StatusBanner variant="offline" text={t(offlineKey)} />}
        {online && tried && !sending && <StatusBanner variant="attention" text={t('me.send_first_failed')} />}
        <PulseCta
          label={t(sending ? 'signout.sending' : 'signout.send_first')}
          busy={sending}
          disabled={!online}
          onPress={onSend}
        />
        <GhostButton danger label={t('signout.anyway')} onPress={onLeave} />
        <GhostButton label={t('signout.stay')} onPress={onClose} />
      </SheetBody>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  ink: { color: tokens.textColors.primary },
  body: { color: tokens.textColors.secondary },
});
