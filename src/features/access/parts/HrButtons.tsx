import { useT } from '@/core/lang/useT';
import type { HrLinks } from '@/core/session/sign-in/hrContact';
import { openLink } from '@/platform/links/openLink';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';

/** The ways to reach HR, as far as there are any. */
export function HrButtons({ links: { call, whatsapp } }: { links: HrLinks }) {
  const t = useT();
  return (
    <>
      {call && <PulseCta label={t('login.call_hr')} icon="phone" onPress={() => void openLink(call)} />}
      {whatsapp && <GhostButton label={t('login.whatsapp_hr')} icon="chat" onPress={() => void openLink(whatsapp)} />}
    </>
  );
}
