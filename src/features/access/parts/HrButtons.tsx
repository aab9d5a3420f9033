import { useTranslation } from 'react-i18next';

import type { HrLinks } from '@/core/session/hrContact';
import { openLink } from '@/platform/links/openLink';
import { GhostButton } from '@/ui/pulse/GhostButton';
import { PulseCta } from '@/ui/pulse/PulseCta';

/** The ways to reach HR, as far as there are any. */
export function HrButtons({ links: { call, whatsapp } }: { links: HrLinks }) {
  const { t } = useTranslation();
  return (
    <>
      {call && <PulseCta label={t('login.call_hr')} icon="phone" onPress={() => void openLink(call)} />}
      {whatsapp && <GhostButton label={t('login.whatsapp_hr')} icon="chat" onPress={() => void openLink(whatsapp)} />}
    </>
  );
}
