import { translate } from '@/core/lang/i18n';
import { appState } from '@/platform/app-state/appState';
import { biometrics } from '@/platform/biometrics/biometrics';
import type { BiometricKind, Biometrics } from '@/platform/biometrics/port';

export type BiometricLabel = 'fingerprint' | 'face_id' | 'touch_id';

export interface BiometricCapability {
  /** Null when the phone has nothing that could be used. */
  readonly label: BiometricLabel | null;
  readonly enrolled: boolean;
}

export type BiometricResult = 'ok' | 'cancelled' | 'lockout' | 'unavailable' | 'failed';

/** What the system's prompt says. */
export const PROMPT_KEY = 'login.biometric_prompt_reason';

const NOTHING: BiometricCapability = { label: null, enrolled: false };

const RESULTS: Readonly<Record<string, BiometricResult>> = {
  user_cancel: 'cancelled',
  system_cancel: 'cancelled',
  app_cancel: 'cancelled',
  lockout: 'lockout',
  not_enrolled: 'unavailable',
  passcode_not_set: 'unavailable',
  not_available: 'unavailable',
  user_fallback: 'unavailable',
};

export const mapAuthError = (code: string): BiometricResult => RESULTS[code] ?? 'failed';

export function labelFor(platform: string, kinds: readonly BiometricKind[]): BiometricLabel | null {
  if (kinds.length === 0) return null;
  // Android's prompt decides by itself what it asks for, and on most phones that is the finger
  if (platform === 'android') return 'fingerprint';
  if (kinds.includes('face')) return 'face_id';
  return kinds.includes('fingerprint') ? 'touch_id' : null;
}

export interface AuthenticateOptions {
  /** Lets the phone's own passcode do as well. */
  passcode?: boolean;
}

export function createBiometricCheck(phone: Biometrics) {
  return {
    async capability(platform = 'android'): Promise<BiometricCapability> {
      try {
        const [hasHardware, kinds, enrolled] = await Promise.all([
          phone.hasHardware(),
          phone.kinds(),
          phone.isEnrolled(),
        ]);
        return hasHardware ? { label: labelFor(platform, kinds), enrolled } : NOTHING;
      } catch {
        return NOTHING;
      }
    },
    /** Asks the phone's owner once. Never throws. */
    async authenticate({ passcode = false }: AuthenticateOptions = {}): Promise<BiometricResult> {
      // behind another app Android neither asks nor answers, and whoever waits for it would do so for ever
      if (appState.current() !== 'active') return 'cancelled';
      try {
        const fault = await phone.authenticate({
          message: translate(PROMPT_KEY),
          cancel: translate('common.cancel'),
          passcode,
        });
        return fault === null ? 'ok' : mapAuthError(fault);
      } catch {
        return 'unavailable';
      }
    },
  };
}

export const { capability, authenticate } = createBiometricCheck(biometrics);
