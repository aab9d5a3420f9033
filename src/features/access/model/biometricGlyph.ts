import type { BiometricLabel } from '@/core/lock/biometrics';

/** The icon of the phone's kind of biometrics. */
export const biometricGlyph = (label: BiometricLabel): string => (label === 'face_id' ? 'faceid' : 'fingerprint');
