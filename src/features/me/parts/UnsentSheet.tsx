import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/pulse/GhostButton';
import { PulseCta } from '@/ui/pulse/PulseCta';
import { PulseSheet } from '@/ui/pulse/PulseSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  /** How many changes would be lost; null hides the sheet. */
  count: number | null;
  /** What they are. */
  items: string | null;
  sending: boolean;
  onSend: () => void;
  onLeave: () => void;
  onClose: () => void;
}

/** Stands between the employee and the loss of unsent work. */
export function UnsentSheet({ count, items, sending, onSend, onLeave, onClose }: Props) {
  const { t } = useTranslation();
  const title = t('signout.unsent', { count: count ?? 1 });
  return (
    <PulseSheet visible={count !== null} onClose={onClose} accessibilityLabel={title}>
      <View style={styles.column}>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text variant="para" style={styles.body}>
          {[items && t('me.unsent_items', { items }), t('signout.unsent_will_be_lost')].filter(Boolean).join('\n')}
        </Text>
        <PulseCta label={t('signout.send_first')} busy={sending} onPress={onSend} />
        <GhostButton danger label={t('signout.anyway')} onPress={onLeave} />
        <GhostButton label={t('signout.stay')} onPress={onClose} />
      </View>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  column: { gap: 12, paddingTop: 8, paddingBottom: 12, paddingHorizontal: 20 },
  title: { color: tokens.textColors.primary },
  body: { color: tokens.textColors.secondary },
});
