import { lockState } from '@/core/lock/lockStore';
import { bootDecided } from '@/core/nav/signals';
import { isGraceLocked } from '@/core/session/grace';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { vaultWritable } from '@/core/storage/offlineDb';

/** Whether the data on the phone may be shown, and what stands in the way. */
export type AppGate =
  /** It is not known yet what becomes of the restored session. */
  | 'boot_pending'
  | 'app_lock'
  /** The phone was offline for too long. */
  | 'grace_lock'
  /** The server has ended the session. */
  | 'revoked'
  | 'vault_locked'
  | 'open';

interface GatePorts {
  bootDecided(): boolean;
  appLocked(): boolean;
  graceLocked(): boolean;
  signedOut(): boolean;
  vaultWritable(): boolean;
}

export function gateOf(phone: GatePorts): AppGate {
  if (!phone.bootDecided()) return 'boot_pending';
  if (phone.appLocked()) return 'app_lock';
  if (phone.graceLocked()) return 'grace_lock';
  if (phone.signedOut()) return 'revoked';
  return phone.vaultWritable() ? 'open' : 'vault_locked';
}

/**
 * To be asked before every read of the phone's own data. A screen that keeps what it has read asks again at each render
 * and reads anew when the answer is another.
 */
export const currentGate = (): AppGate =>
  gateOf({
    bootDecided: bootDecided.fired,
    appLocked: () => lockState().appLocked,
    graceLocked: isGraceLocked,
    signedOut: () => useVaultStatus.getState().signedOut !== null,
    vaultWritable,
  });
