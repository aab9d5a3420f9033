import { setAppLanguage } from '@/core/lang/language';
import { fetchFreshPushToken, storedPushToken } from '@/core/push/pushToken';
import { installAuthPorts } from '@/core/session/authPorts';
import '@/core/session/password/changeCardPassword'; // a lost answer to a password change is asked for again before any renewal
import { handleTerminalAuthError } from '@/core/session/sign-out/wipe';
import { retryPendingWipeReceipt } from '@/core/session/sign-out/wipeRecords';
import { registerWipeTimerCanceller } from '@/core/session/sign-out/wipeSteps';
import { setBackgroundWork } from '@/core/sync/backgroundSync';
import { setWipePort } from '@/core/sync/syncEngine';
import { runTier0 } from '@/core/sync/syncForeground';

import { restoreSession } from './appBoot';

/**
 * Gives the parts of the core each other where they must not import each other. In every process: the phone also starts
 * the app without a screen, to send what is waiting.
 */
export function connectCore(): void {
  installAuthPorts({
    applyLanguage: setAppLanguage,
    bootstrap: () => runTier0(),
    pushToken: async () => (await fetchFreshPushToken()) ?? storedPushToken(),
  });
  setWipePort({ handleTerminalAuthError, retryPendingWipeReceipt, registerWipeTimerCanceller });
  setBackgroundWork({ restoreSession });
}
