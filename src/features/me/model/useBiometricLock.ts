import { useEffect, useState } from 'react';

import type { TextKey } from '@/core/lang/i18n';
import { authenticate, type BiometricLabel, capability } from '@/core/lock/biometrics';
import { disableBiometrics, enableBiometrics } from '@/core/lock/lockRuntime';
import { useAuthStore } from '@/core/session/sessionStore';
import { isViewingAs, noteViewOnly } from '@/core/session/view-as/viewAs';

/** Answers the key of the text that says why the lock stays as it was, or null. */
async function change(on: boolean): Promise<TextKey | null> {
  if (on) {
    const result = await enableBiometrics();
    if (result === 'on') return null;
    return result === 'unavailable' ? 'me.fingerprint_not_available' : 'me.fingerprint_not_changed';
  }
  // also for who has taken a phone that was left open; a finger that no longer works must not keep the owner out
  if ((await authenticate({ passcode: true })) !== 'ok') return 'me.fingerprint_not_changed';
  disableBiometrics();
  return null;
}

/** The lock that opens by finger or face. */
export function useBiometricLock(inert: boolean) {
  const on = useAuthStore(({ biometricEnabled }) => biometricEnabled);
  const [label, setLabel] = useState<BiometricLabel | null>(null);
  const [notice, setNotice] = useState<TextKey | null>(null);
  useEffect(() => void capability().then((phone) => setLabel(phone.label)), []);

  async function set(next: boolean): Promise<void> {
    if (isViewingAs()) return noteViewOnly(); // the lock is the owner's
    setNotice(null);
    setNotice(await change(next));
  }
  return { label, on, notice, set: (next: boolean) => void (inert || set(next)) };
}
