import { singleFlight } from '@/core/async/once';
import { bffFetch } from '@/core/net/bff';
import type { BffOptions } from '@/core/net/bffClient';
import type { Collection } from '@/core/storage/collections';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { dropCachedKey, readCached, writeCached } from '@/core/storage/readCache';
import { onBootstrapStored, readStoredBootstrap } from '@/core/storage/storedBootstrap';
import { getCollectionState, listVaultItems } from '@/core/storage/vaultItems';
import { listOutbox } from '@/core/sync/outbox/outbox';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { pullCollection } from '@/core/sync/pull/pullCollection';
import { syncNow } from '@/core/sync/syncEngine';
import { useSyncStore } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import { currentGate } from './gate';

export type RequestOptions = Pick<BffOptions, 'headers' | 'timeoutMs'>;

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
  listOutbox,
  // a pull refreshes every source of a page at once
  fetchBootstrap: singleFlight(fetchBootstrap),
  pullCollection,
  syncNow,
  isOnline: (): boolean => useSyncStore.getState().isOnline,
  /** One call of the app API. Throws a `BffError`. */
  request: async (method: string, path: string, body?: unknown, options?: RequestOptions): Promise<unknown> =>
    (await bffFetch(path, { ...options, method, body })).body,
  readCached,
  writeCached,
  dropCachedKey,
  now: clock.now,
};

export type ReadPorts = typeof realReadPorts;
