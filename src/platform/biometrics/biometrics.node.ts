import { createBiometrics } from './memoryBiometrics';

export const biometrics = createBiometrics();
