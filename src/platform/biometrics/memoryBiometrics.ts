import type { BiometricKind, BiometricPrompt, Biometrics } from './port';

export interface MemoryBiometrics extends Biometrics {
  /** None: the phone has no sensor. */
  supported: readonly BiometricKind[];
  enrolled: boolean;
  /** What the next prompts answer. */
  answer: string | null;
  readonly prompts: BiometricPrompt[];
}

/** A phone whose owner is a test, or somebody at the browser's console. */
export function createBiometrics(): MemoryBiometrics {
  const phone: MemoryBiometrics = {
    supported: ['fingerprint'],
    enrolled: true,
    answer: null,
    prompts: [],
    hasHardware: async () => phone.supported.length > 0,
    kinds: async () => phone.supported,
    isEnrolled: async () => phone.enrolled,
    async authenticate(prompt) {
      phone.prompts.push(prompt);
      return phone.answer;
    },
  };
  return phone;
}
