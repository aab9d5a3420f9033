import type { TextKey } from '@/core/lang/i18n';
import { biometricKeys } from '@/core/lock/biometricKeys';
import type { BiometricCapability, BiometricLabel } from '@/core/lock/biometrics';

export const BENEFIT_KEYS = [
  'login.your_face_or_fingerprint_never_leaves',
  'login.your_password_always_works_instead',
] as const;

interface Offer {
  readonly mode: 'offer';
  readonly family: BiometricLabel;
  readonly titleKey: TextKey;
  readonly bodyKey: TextKey;
  readonly turnOnKey: TextKey;
  readonly laterKey: TextKey;
}

/** There is nothing to decide. */
interface Result {
  readonly mode: 'already_on' | 'unavailable' | 'not_enrolled';
  readonly titleKey: TextKey;
  readonly bodyKey: TextKey | null;
  readonly continueKey: TextKey;
  readonly isDone: boolean;
  readonly hasBenefits: boolean;
}
type BiometricStepModel = Offer | Result;
/** What is kept of this step. */
export type BiometricAnswer = Result['mode'] | 'on' | 'skipped';

const CONTINUE = { continueKey: 'login.continue' } as const;
const ALREADY_ON: Result = {
  mode: 'already_on',
  titleKey: 'login.biometrics_already_on',
  bodyKey: null,
  ...CONTINUE,
  isDone: true,
  hasBenefits: true,
};
const UNAVAILABLE: Result = {
  mode: 'unavailable',
  titleKey: 'login.biometrics_not_available_title',
  bodyKey: 'login.biometrics_not_available',
  ...CONTINUE,
  isDone: false,
  hasBenefits: false,
};
const NOT_ENROLLED: Result = {
  mode: 'not_enrolled',
  titleKey: 'login.biometrics_not_set_up_title',
  bodyKey: 'login.biometrics_not_set_up',
  ...CONTINUE,
  isDone: false,
  hasBenefits: true,
};

export function biometricStepModel({ label, enrolled }: BiometricCapability, alreadyOn: boolean): BiometricStepModel {
  if (alreadyOn) return ALREADY_ON;
  const keys = biometricKeys(label);
  if (!label || !keys) return UNAVAILABLE;
  if (!enrolled) return NOT_ENROLLED;
  return {
    mode: 'offer',
    family: label,
    titleKey: keys.nextTime,
    bodyKey: keys.youStay,
    turnOnKey: keys.turnOn,
    laterKey: 'login.later_use_my_password',
  };
}

/** A dismissed or failed prompt leaves the offer standing. */
export async function turnOnBiometrics(enable: () => Promise<string>): Promise<'advance' | 'stay'> {
  const result = await enable().catch(() => 'failed');
  return result === 'on' ? 'advance' : 'stay';
}
