import { useEffect, useMemo, useState } from 'react';

import { signedOutCopy } from '@/core/session/auth';
import type { SignedOutCopy } from '@/core/session/sign-out/signedOutCopy';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { hardwareBack } from '@/platform/hardware-back/hardwareBack';

/**
 * Why somebody is signed out, until they have seen it: what the last sign-in was told, or else the end of the session
 * that was here. The latter comes a moment after this screen, since the phone's data goes first.
 */
export function useSignedOutNotice(refused: SignedOutCopy | null) {
  const ended = useVaultStatus(({ signedOut }) => signedOut);
  const endedCopy = useMemo(() => signedOutCopy(ended), [ended]);
  const copy = refused ?? endedCopy;
  const [seen, setSeen] = useState<SignedOutCopy | null>(null);
  const notice = copy === seen ? null : copy;

  useEffect(() => {
    if (!notice) return undefined;
    return hardwareBack.onPress(() => {
      setSeen(notice); // a colleague's number may have been typed by mistake
      return true;
    });
  }, [notice]);
  return { notice, dismissNotice: () => setSeen(copy) };
}
