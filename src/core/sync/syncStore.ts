import { create } from 'zustand';

/** How the phone stands with the servers. Every process starts anew, and online until it is told otherwise. */
export interface SyncStoreState {
  /** The verdict of `core/net/connectivity`, which alone writes it. */
  isOnline: boolean;
  isSyncing: boolean;
  /** Changes that wait to be sent. */
  pendingCount: number;
  failedCount: number;
  lastSyncAt: string | null;
  lastError: string | null;
  /** Screens in view that say themselves that the phone is offline. */
  offlineClaims: number;
}

export const useSyncStore = create<SyncStoreState>(() => ({
  isOnline: true,
  isSyncing: false,
  pendingCount: 0,
  failedCount: 0,
  lastSyncAt: null,
  lastError: null,
  offlineClaims: 0,
}));

export const useIsOnline = (): boolean => useSyncStore(({ isOnline }) => isOnline);
export const useIsSyncing = (): boolean => useSyncStore(({ isSyncing }) => isSyncing);
export const useOfflineClaimed = (): boolean => useSyncStore(({ offlineClaims }) => offlineClaims > 0);
export const useSyncStatus = (): SyncStoreState => useSyncStore();
