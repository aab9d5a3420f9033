import { useState } from 'react';
import { View } from 'react-native';

import type { Translate } from '@/core/lang/i18n';
import { ANDROID_DOWNLOAD_URL, needsAndroidUpdate } from '@/core/updates/androidUpdate';
import { openLink } from '@/platform/links/openLink';
import { LinkButton } from '@/ui/button/LinkButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** Whoever has put it off is asked again when the app starts the next time. */
let isPutOff = false;

/** Points to the page with the new native build. */
export function AndroidUpdateAsk({ t, isNeeded = needsAndroidUpdate }: { t: Translate; isNeeded?: () => boolean }) {
  const [visible, setVisible] = useState(() => !isPutOff && isNeeded());
  function dismiss() {
    isPutOff = true;
    setVisible(false);
  }
  function download() {
    dismiss();
    void openLink(ANDROID_DOWNLOAD_URL);
  }
  return (
    <PulseSheet visible={visible} onClose={dismiss} accessibilityLabel={t('today.app_update_title')}>
      <View style={{ gap: 14, paddingHorizontal: 20, paddingTop: 8, paddingBottom: 16 }}>
        <Text variant="sheetTitle" accessibilityRole="header" style={{ color: tokens.textColors.primary }}>
          {t('today.app_update_title')}
        </Text>
        <Text variant="para" style={{ color: tokens.textColors.secondary }}>
          {t('today.app_update_body')}
        </Text>
        <PulseCta label={t('today.app_update_download')} icon="refresh" onPress={download} />
        <LinkButton label={t('today.app_update_later')} tone="secondary" onPress={dismiss} />
      </View>
    </PulseSheet>
  );
}
