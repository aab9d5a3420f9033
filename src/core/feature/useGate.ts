import { useAppLocked } from '@/core/lock/lockStore';
import { useBootDecision } from '@/core/nav/useBootDecision';
import { useVaultStatus } from '@/core/session/vaultStatus';

import { type AppGate, currentGate } from './gate';

/** `currentGate` for a screen, which is drawn again when something comes or goes that stands in the way. */
export function useGate(): AppGate {
  useBootDecision();
  useAppLocked();
  useVaultStatus(({ signedOut }) => signedOut !== null);
  useVaultStatus(({ graceLocked }) => graceLocked);
  return currentGate();
}
