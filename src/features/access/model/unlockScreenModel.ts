import { biometricKeys } from '@/core/lock/biometricKeys';
import type { BiometricCapability } from '@/core/lock/biometrics';
import { firstName } from '@/core/session/cardUser';

interface Facts {
  readonly capability: BiometricCapability | null;
  readonly fullName: string | null;
  readonly phone: string | null;
}

/** What the unlock screen says around the unlock itself. */
export const unlockScreenModel = ({ capability, fullName, phone }: Facts) => ({
  /** Null when only the password opens the app. */
  ctaKey: biometricKeys(capability?.enrolled ? capability.label : null)?.unlock ?? null,
  welcomeKey: 'login.welcome_back_name' as const,
  notYouKey: 'login.not_name_sign_in_with_another' as const,
  notYouRoute: '/(auth)/login?mode=switch',
  firstName: firstName(fullName),
  phone,
});
