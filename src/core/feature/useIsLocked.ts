import { useAppLocked } from '@/core/lock/lockStore';
import { useVaultStatus } from '@/core/session/vaultStatus';

/** Whether a lock stands before the screens. For reads that go to a server, and so need no open vault. */
export function useIsLocked(): boolean {
  const isShut = useVaultStatus(({ graceLocked, signedOut }) => graceLocked || signedOut !== null);
  return useAppLocked() || isShut;
}
