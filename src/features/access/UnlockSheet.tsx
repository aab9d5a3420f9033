import { useT } from '@/core/lang/useT';
import { sensitiveMachine } from '@/core/lock/lockRuntime';
import { useUnlockState } from '@/core/lock/useUnlockState';
import { PulseSheet } from '@/ui/sheet/PulseSheet';

import { biometricGlyph } from './model/biometricGlyph';
import { useDevSession } from './model/devSession';
import { SheetBody } from './parts/SheetBody';
import { UnlockBody } from './UnlockBody';

interface Props {
  visible: boolean;
  onClose: () => void;
  onForgot?: () => void;
}

/** Opens payslips and the like. Its owner hides it once they are open. */
export function UnlockSheet({ visible, onClose, onForgot }: Props) {
  const t = useT();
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
