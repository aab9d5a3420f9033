import { createBiometrics, type MemoryBiometrics } from './memoryBiometrics';

declare global {
  interface Window {
    /** For development: `tarvoBiometrics.answer = 'user_cancel'`, `tarvoBiometrics.enrolled = false`. */
    tarvoBiometrics?: MemoryBiometrics;
  }
}

export const biometrics = createBiometrics();
window.tarvoBiometrics = biometrics;
