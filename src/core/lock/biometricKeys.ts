import type { TextKey } from '@/core/lang/i18n';

import type { BiometricLabel } from './biometrics';

/** Text keys that name the phone's kind of biometrics. */
interface BiometricKeys {
  readonly unlock: TextKey;
  readonly tryAgain: TextKey;
  readonly useInstead: TextKey;
  readonly turnOn: TextKey;
  readonly nextTime: TextKey;
  readonly youStay: TextKey;
}

const KEYS: Readonly<Record<BiometricLabel, BiometricKeys>> = {
  face_id: {
    unlock: 'login.unlock_with_face_id',
    tryAgain: 'login.try_face_id_again',
    useInstead: 'login.use_face_id_instead',
    turnOn: 'login.turn_on_face_id',
    nextTime: 'login.next_time_open_tarvo_with_one',
    youStay: 'login.you_stay_signed_in_face_id',
  },
  touch_id: {
    unlock: 'login.unlock_with_touch_id',
    tryAgain: 'login.try_touch_id_again',
    useInstead: 'login.use_touch_id_instead',
    turnOn: 'login.turn_on_touch_id',
    nextTime: 'login.next_time_open_tarvo_with_one_touch',
    youStay: 'login.you_stay_signed_in_touch_id',
  },
  fingerprint: {
    unlock: 'login.unlock_with_fingerprint',
    tryAgain: 'login.try_fingerprint_again',
    useInstead: 'login.use_fingerprint_instead',
    turnOn: 'login.turn_on_fingerprint',
    nextTime: 'login.next_time_open_tarvo_with_one_touch',
    youStay: 'login.you_stay_signed_in_fingerprint',
  },
};

export const biometricKeys = (label: BiometricLabel | null): BiometricKeys | null => label && KEYS[label];
