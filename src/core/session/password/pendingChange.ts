import { getVaultKv } from '@/core/storage/storage';

/** A password change that was sent, or was about to be. Until its tokens arrive the server may know no others. */
export interface PendingChange {
  readonly client_uuid: string;
  /** In epoch milliseconds. */
  readonly at: number;
}

export const PENDING_CHANGE_KEY = 'auth.pw_change.v1';

export function readPendingChange(): PendingChange | null {
  try {
    const { client_uuid: uuid, at } = JSON.parse(getVaultKv()?.getString(PENDING_CHANGE_KEY) ?? '{}') as {
      client_uuid?: unknown;
      at?: unknown;
    };
    return typeof uuid === 'string' ? { client_uuid: uuid, at: typeof at === 'number' ? at : 0 } : null;
  } catch {
    return null;
  }
}

/** In the account's own store, so that it goes with the account. */
export const writePendingChange = (change: PendingChange): void =>
  getVaultKv()?.set(PENDING_CHANGE_KEY, JSON.stringify(change));

export function clearPendingChange(): void {
  try {
    getVaultKv()?.remove(PENDING_CHANGE_KEY);
  } catch {
    // asked about it once more, the server only says that there is none
  }
}

let isChanging = false;

/** A renewal in the middle of a change must not take the change's record for one that was left behind. */
export function setChanging(changing: boolean): void {
  isChanging = changing;
}
export function dropLeftBehind(): void {
  if (!isChanging) clearPendingChange();
}
