import { useT } from '@/core/lang/useT';
import { useHrLinks } from '@/core/session/sign-in/useHrLinks';
import { PulseCta } from '@/ui/button/PulseCta';
import { StateBody } from '@/ui/status/StateBody';
import { StateCard } from '@/ui/status/StateCard';

import type { SignedOutFrame } from '../model/signedOutFrame';
import { AccessPage } from './AccessPage';
import { HrButtons } from './HrButtons';

interface Props {
  frame: SignedOutFrame;
  onLanguagePicked: () => void;
  /** Back to the sign-in form. */
  onSignIn: () => void;
}

/** Says why somebody is out. Whoever is only paused gets help from HR, and not a form that would refuse them again. */
export function SignedOutFrameView({ frame, onLanguagePicked, onSignIn }: Props) {
  const t = useT();
  const { kind, halo, titleKey, reasonKey, noteKey } = frame;
  const isPaused = kind === 'paused';
  const links = useHrLinks(isPaused);
  return (
    <AccessPage onLanguagePicked={onLanguagePicked}>
      <StateBody>
        <StateCard
          icon={halo}
          title={t(titleKey)}
          body={reasonKey ? t(reasonKey) : undefined}
          note={noteKey ? t(noteKey) : undefined}
        >
          {isPaused ? <HrButtons links={links} /> : <PulseCta label={t('login.sign_in')} onPress={onSignIn} />}
        </StateCard>
      </StateBody>
    </AccessPage>
  );
}
