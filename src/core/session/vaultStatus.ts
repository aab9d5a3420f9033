import { create } from 'zustand';

import type { WipeLevel } from './tokens/terminal';

export interface SignedOut {
  readonly reason: string;
  readonly wipe: WipeLevel;
  /** Whether this phone's data went; absent, the level tells. */
  readonly wiped?: boolean;
}

export type LibraryState = 'idle' | 'downloading' | 'waiting_wifi' | 'storage_low';

/** What the gates and the status lines go by. Every process starts anew. */
export interface VaultStatus {
  mustChangePassword: boolean;
  /** Null while the session is usable. */
  signedOut: SignedOut | null;
  /** The phone was away from the server for longer than it may be. */
  graceLocked: boolean;
  graceLenDays: number | null;
  /** The server no longer renews this session: nothing is sent until the employee signs in again. */
  signInNeeded: boolean;
  library: LibraryState;
  libraryPendingBytes: number;
}

export const INITIAL_VAULT_STATUS: VaultStatus = {
  mustChangePassword: false,
  signedOut: null,
  graceLocked: false,
  graceLenDays: null,
  signInNeeded: false,
  library: 'idle',
  libraryPendingBytes: 0,
};

export const useVaultStatus = create<VaultStatus>(() => INITIAL_VAULT_STATUS);

export const setMustChangePassword = (mustChangePassword: boolean): void =>
  useVaultStatus.setState({ mustChangePassword });

interface StatusInputs extends Pick<VaultStatus, 'signedOut' | 'library' | 'libraryPendingBytes'> {
  online: boolean;
  queued: number;
  conflicts: number;
  failed: number;
}

type StatusLine =
  | { readonly kind: 'revoked'; readonly reason: string }
  | { readonly kind: 'offline'; readonly queued: number }
  | { readonly kind: 'attention'; readonly conflicts: number; readonly failed: number }
  | { readonly kind: 'storage_low' | 'library_downloading' }
  | { readonly kind: 'waiting_wifi'; readonly bytes: number };

/** The one line that matters most now. */
export function appStatusLine(now: StatusInputs): StatusLine | null {
  const { signedOut, online, queued, conflicts, failed, library, libraryPendingBytes } = now;
  if (signedOut) return { kind: 'revoked', reason: signedOut.reason };
  if (!online) return { kind: 'offline', queued };
  if (conflicts > 0 || failed > 0) return { kind: 'attention', conflicts, failed };
  if (library === 'storage_low') return { kind: 'storage_low' };
  if (library === 'waiting_wifi') return { kind: 'waiting_wifi', bytes: libraryPendingBytes };
  return library === 'downloading' ? { kind: 'library_downloading' } : null;
}
