import { useTranslation } from 'react-i18next';

import { sensitiveMachine } from '@/core/lock/lockRuntime';
import { useUnlockState } from '@/core/lock/useUnlockState';
import { PulseSheet } from '@/ui/pulse/PulseSheet';

import { useDevSession } from './devSession';
import { biometricGlyph } from './model/biometricGlyph';
import { SheetBody } from './parts/SheetBody';
import { UnlockBody } from './UnlockBody';

interface Props {
  visible: boolean;
  onClose: () => void;
  onForgot?: () => void;
}

/** Opens payslips and the like. Its owner hides it once they are open. */
export function UnlockSheet({ visible, onClose, onForgot }: Props) {
  const { t } = useTranslation();
  const machine = useDevSession()?.unlockMachine ?? sensitiveMachine();
  const label = useUnlockState(machine).capability?.label;
  const title = t('today.confirm_its_you');
  return (
    <PulseSheet visible={visible} onClose={onClose} accessibilityLabel={title} scroll persistTaps>
      <SheetBody
        icon={label ? biometricGlyph(label) : 'lock'}
        tone="blue"
        title={title}
        body={t('today.your_payslip_is_protected_it_locks')}
      >
        <UnlockBody machine={machine} foreground={false} purpose="sensitive" onForgot={onForgot} />
      </SheetBody>
    </PulseSheet>
  );
}
