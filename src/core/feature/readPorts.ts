import { bffFetch } from '@/core/net/bff';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { dropCached, readCached, writeCached } from '@/core/storage/readCache';
import { onBootstrapStored, readStoredBootstrap } from '@/core/storage/storedBootstrap';
import { listVaultItems } from '@/core/storage/vaultItems';
import { listOutbox } from '@/core/sync/outbox/outbox';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { pullCollection } from '@/core/sync/pull/pullCollection';
import { syncNow } from '@/core/sync/syncEngine';
import { useSyncStore } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import { currentGate } from './gate';

/** Whatever a feature reads from. A source names the few that it needs; a test brings its own. */
export const realReadPorts = {
  gate: currentGate,
  /** The employee to whom the data on the phone belongs. */
  owner: getOfflineOwner,
  readStoredBootstrap,
  onBootstrapStored,
  listVaultItems,
  listOutbox,
  fetchBootstrap,
  pullCollection,
  syncNow,
  isOnline: (): boolean => useSyncStore.getState().isOnline,
  /** One call of the app API. Throws a `BffError`. */
  request: async (method: string, path: string, body?: unknown): Promise<unknown> =>
    (await bffFetch(path, { method, body })).body,
  readCached,
  writeCached,
  dropCached,
  now: clock.now,
};

export type ReadPorts = typeof realReadPorts;
