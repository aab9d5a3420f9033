import type { BiometricLabel } from '@/core/lock/biometrics';
import type { IconName } from '@/ui/icon/glyphs';

/** The icon of the phone's kind of biometrics. */
export const biometricGlyph = (label: BiometricLabel): IconName => (label === 'face_id' ? 'faceid' : 'fingerprint');
