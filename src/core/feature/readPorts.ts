import { singleFlight } from '@/core/async/once';
import type { Collection } from '@/core/storage/collections';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { dropCachedKey, readCached, writeCached } from '@/core/storage/readCache';
import { onBootstrapStored, readStoredBootstrap } from '@/core/storage/storedBootstrap';
import { getCollectionState, listVaultItems } from '@/core/storage/vaultItems';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { pullCollection } from '@/core/sync/pull/pullCollection';
import { syncNow } from '@/core/sync/syncEngine';
import { useSyncStore } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import { callApi } from './callApi';
import { currentGate } from './gate';
import { listQueued } from './queued';

/** Whatever a feature reads from. A source names the few that it needs; a test brings its own. */
export const realReadPorts = {
  gate: currentGate,
  /** The employee to whom the data on the phone belongs. */
  owner: getOfflineOwner,
  readStoredBootstrap,
  onBootstrapStored,
  listVaultItems,
  /** When a pull last brought the collection up to date; null before the first. */
  lastPulledAt(collection: Collection): string | null {
    const owner = getOfflineOwner();
    return owner && getCollectionState(collection, owner).lastPulledAt;
  },
  listOutbox: listQueued,
  // a pull refreshes every source of a page at once
  fetchBootstrap: singleFlight(fetchBootstrap),
  pullCollection,
  syncNow,
  isOnline: (): boolean => useSyncStore.getState().isOnline,
  request: callApi,
  readCached,
  writeCached,
  dropCachedKey,
  now: clock.now,
};

export type ReadPorts = typeof realReadPorts;
