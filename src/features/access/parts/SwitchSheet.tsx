import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { hasOpenVisit } from '@/core/session/auth';
import type { LoginFormState } from '@/core/session/sign-in/loginForm';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { StatusBanner } from '@/ui/status/StatusBanner';

import { nameArgs } from '../model/nameArgs';
import { SheetBody } from './SheetBody';

interface Props {
  /** Null while there is nothing to ask. */
  question: LoginFormState['switchConfirm'];
  onGoOn: () => void;
  onCancel: () => void;
}

/** Before somebody else's data leaves the phone. */
export function SwitchSheet({ question, onGoOn, onCancel }: Props) {
  const t = useT();
  const [asked, setAsked] = useState(question);
  if (question && question !== asked) setAsked(question); // the words stay while the sheet leaves
  const { firstName = '', unsent = 0 } = asked ?? {};
  const title = firstName ? t('login.switch_question', nameArgs(firstName)) : t('login.switch_question_no_name');
  return (
    <PulseSheet scroll persistTaps visible={question !== null} onClose={onCancel} accessibilityLabel={title}>
      <SheetBody icon="person" tone="stone" title={title} body={t('login.switch_removes_their_data')}>
        {asked && hasOpenVisit() && <StatusBanner variant="attention" text={t('login.switch_loses_visit')} />}
        {unsent > 0 && <StatusBanner variant="attention" text={t('login.switch_loses_unsent', { count: unsent })} />}
        <PulseCta label={t('login.switch_go_on')} onPress={onGoOn} />
        <GhostButton label={t('common.cancel')} onPress={onCancel} />
      </SheetBody>
    </PulseSheet>
  );
}
