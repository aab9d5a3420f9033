import { useTranslation } from 'react-i18next';

import { useHrLinks } from '@/core/session/useHrLinks';
import { PulseSheet } from '@/ui/pulse/PulseSheet';

import { HrButtons } from './parts/HrButtons';
import { SheetBody } from './parts/SheetBody';

/** For somebody who has forgotten the password: nobody but HR can give them another one. */
export function HrContactSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { t } = useTranslation();
  const links = useHrLinks(visible);
  const title = t('login.hr_resets_your_password');
  return (
    <PulseSheet visible={visible} onClose={onClose} accessibilityLabel={title}>
      <SheetBody icon="lock" tone="stone" title={title} body={t('login.contact_hr_and_theyll_give_you')}>
        <HrButtons links={links} />
      </SheetBody>
    </PulseSheet>
  );
}
