import { createFakeClock } from '@/platform/clock/fakeClock';
import { databases } from '@/platform/db/databases';
import type { Database } from '@/platform/db/port';
import { createFiles } from '@/platform/files/memoryFiles';

import { createOfflineDb } from './offlineDb';
import type { Vault } from './vault';

/** Tests: a vault of their own, in memory. `state` says who owns it, and whether it is open. */
export function createMemoryVault(ownerId: string | null = '7') {
  const clock = createFakeClock();
  const files = createFiles(new Map(), () => undefined);
  const { openMemoryDb, databaseState } = createOfflineDb({
    databases,
    files,
    dbKey: () => undefined,
    viewAsDb: () => null,
    now: clock.now,
  });
  const db: Database = openMemoryDb();
  const state = { owner: ownerId, isOpen: true };
  const vault: Vault = {
    getDb: () => db,
    vaultWritable: () => state.isOpen,
    databaseState,
    owner: () => state.owner,
    now: clock.now,
  };
  return { vault, db, clock, files, state };
}
