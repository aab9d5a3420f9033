/*
 * Shows the QR code in a window of its own, large, with the readable link under it and a button to
 * close. It keeps no state: the caller mounts it to open it and takes it away when onClose is
 * called.
 */
import { use } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { ModalSafeArea } from '@/ui/page/ModalSafeArea';
import { FullWindow } from '@/ui/paper/FullWindow';
import { SheetsHidden } from '@/ui/sheet/SheetsHidden';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useFullBrightness } from '../data/useFullBrightness';
import type { QrVM } from '../model/cardVM';
import { QrCode } from './QrCode';

/** The code for another phone to scan. */
export function FullQr({ qr, onClose }: { qr: QrVM; onClose: () => void }) {
  const t = useT();
  // Full brightness is asked for only while the context does not say that sheets are hidden, so
  // being mounted is not enough.
  useFullBrightness(!use(SheetsHidden));
  const title = t('card.scan_to_open_my_card');
  // Without onPress the code is an image and not a button. Its size is an upper limit: a box of 65
  // modules gets 4 whole points each, so 260 of the 300.
  return (
    <FullWindow label={title} onClose={onClose}>
      <ModalSafeArea extra={10} style={styles.page}>
        <View style={styles.middle}>
          <Text variant="title" accessibilityRole="header" style={styles.strong}>
            {title}
          </Text>
          <QrCode qr={qr} size={300} />
          <Text variant="label" style={styles.strong}>
            {qr.linkText}
          </Text>
          <Text variant="caption" style={styles.note}>
            {t('card.brightness_up_while_shown')}
          </Text>
        </View>
        <GhostButton label={t('card.close')} onPress={onClose} />
      </ModalSafeArea>
    </FullWindow>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: tokens.surfaces.card },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
  strong: { color: tokens.textColors.primary, textAlign: 'center' },
  note: { color: tokens.textColors.secondary, textAlign: 'center' },
});
