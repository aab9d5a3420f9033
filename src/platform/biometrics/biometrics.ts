import * as native from 'expo-local-authentication';

import type { BiometricKind, Biometrics } from './port';

const KINDS: Record<native.AuthenticationType, BiometricKind> = {
  [native.AuthenticationType.FINGERPRINT]: 'fingerprint',
  [native.AuthenticationType.FACIAL_RECOGNITION]: 'face',
  [native.AuthenticationType.IRIS]: 'iris',
};

let isOpen = false;

export const biometrics: Biometrics = {
  hasHardware: native.hasHardwareAsync,
  kinds: async () => (await native.supportedAuthenticationTypesAsync()).map((kind) => KINDS[kind]),
  isEnrolled: native.isEnrolledAsync,
  async authenticate({ message, cancel, passcode }) {
    // a prompt that never answered would have every later one refused
    if (isOpen) await native.cancelAuthenticate();
    isOpen = true;
    try {
      const result = await native.authenticateAsync({
        promptMessage: message,
        cancelLabel: cancel,
        disableDeviceFallback: !passcode,
      });
      return result.success ? null : result.error;
    } finally {
      isOpen = false;
    }
  },
};
