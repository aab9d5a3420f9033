import { translate } from '@/core/lang/i18n';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';
import { haptics } from '@/platform/haptics/haptics';

import { failureText, tell } from '../../kit/failureText';

/** A write to the phone's plan, which needs no network. A refusal is told; the answer is then null. */
export function changePlan<Result>(write: () => Result): Result | null {
  try {
    refuseIfViewing();
    const result = write();
    haptics.play('success');
    return result;
  } catch (error) {
    tell(translate('plan.changeFailed'), failureText(translate, error));
    return null;
  }
}
