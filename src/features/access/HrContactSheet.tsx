import { useT } from '@/core/lang/useT';
import { useHrLinks } from '@/core/session/sign-in/useHrLinks';
import type { IconName } from '@/ui/icon/glyphs';
import { PulseSheet } from '@/ui/sheet/PulseSheet';

import { HrButtons } from './parts/HrButtons';
import { SheetBody } from './parts/SheetBody';

interface Props {
  visible: boolean;
  onClose: () => void;
  /** For other matters than the password. */
  about?: { readonly icon: IconName; readonly title: string; readonly body: string };
}

/** For somebody who has forgotten the password: nobody but HR can give them another one. */
export function HrContactSheet({ visible, onClose, about }: Props) {
  const t = useT();
  const links = useHrLinks(visible);
  const {
    icon = 'lock',
    title = t('login.hr_resets_your_password'),
    body = t('login.contact_hr_and_theyll_give_you'),
  } = about ?? {};
  return (
    <PulseSheet visible={visible} onClose={onClose} accessibilityLabel={title}>
      <SheetBody icon={icon} tone="stone" title={title} body={body}>
        <HrButtons links={links} />
      </SheetBody>
    </PulseSheet>
  );
}
