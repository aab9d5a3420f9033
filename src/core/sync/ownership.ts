import { orElse } from '@/core/async/quietly';
import { accountSwitchShred, needsAccountSwitch } from '@/core/storage/accountSwitch';
import { deleteMedia } from '@/core/storage/media';
import { setOfflineOwner } from '@/core/storage/offlineOwner';
import { LOCAL_TABLES, WORK_TABLES } from '@/core/storage/schema';
import { type Vault, vault } from '@/core/storage/vault';
import type { SqlValue } from '@/platform/db/port';
import { files as phoneFiles } from '@/platform/files/files';
import type { Files } from '@/platform/files/port';

import { outboxChanged } from './outbox/outbox';
import { FOREIGN_OWNER_PREDICATE, ORPHAN_OWNER_PREDICATE } from './policy';

interface Ports extends Pick<Vault, 'getDb' | 'owner'> {
  setOwner(employeeId: string): void;
  files: Files;
  outboxChanged(ids: null): void;
  needsAccountSwitch(employeeId: string): boolean;
  accountSwitchShred(employeeId: string): void;
}

interface OwnerOptions {
  /** Also take the rows that were written before rows had an owner. */
  adoptOrphans?: boolean;
}

/** Whose work the phone's rows are. */
export function createOwnership({ getDb, owner, setOwner, files, ...ports }: Ports) {
  /** All tables together or none; answers the number of rows. */
  function inEveryTable(sqlFor: (table: string) => string, params: readonly SqlValue[]): number {
    try {
      return getDb().transaction(() => WORK_TABLES.reduce((sum, table) => sum + getDb().run(sqlFor(table), params), 0));
    } finally {
      ports.outboxChanged(null);
    }
  }

  const someTableHas = (condition: string, params: readonly SqlValue[]): boolean =>
    WORK_TABLES.some((table) => getDb().first(`SELECT 1 FROM ${table} WHERE ${condition} LIMIT 1`, params));

  function adoptOrphanRows(ownerId: string): number {
    if (!someTableHas(ORPHAN_OWNER_PREDICATE, [])) return 0;
    if (someTableHas(FOREIGN_OWNER_PREDICATE, [ownerId])) {
      console.warn('[offline] orphan rows left unadopted — this device has rows owned by another account');
      return 0;
    }
    return inEveryTable((table) => `UPDATE ${table} SET owner_id = ? WHERE ${ORPHAN_OWNER_PREDICATE}`, [ownerId]);
  }

  function foreignOwnersWithPendingWork(ownerId: string): string[] {
    const unsent = [
      `SELECT owner_id FROM sync_outbox WHERE status <> 'done'`,
      ...LOCAL_TABLES.map((table) => `SELECT owner_id FROM ${table} WHERE sync_status <> 'synced'`),
    ].join(' UNION ');
    return getDb()
      .all<{ owner_id: string }>(
        `SELECT owner_id FROM (${unsent}) WHERE ${FOREIGN_OWNER_PREDICATE} AND owner_id <> ''`,
        [ownerId],
      )
      .map((row) => row.owner_id);
  }

  /** Deletes what other accounts have left on the phone, except for accounts with unsent work. */
  function purgeForeignData(ownerId: string): void {
    const kept = foreignOwnersWithPendingWork(ownerId);
    if (kept.length > 0) {
      console.warn(
        `[offline] keeping un-synced work for ${kept.length} other account(s) — it will sync when they sign in`,
      );
    }
    const purged = `${FOREIGN_OWNER_PREDICATE} AND owner_id NOT IN (SELECT value FROM json_each(?))`;
    const params = [ownerId, JSON.stringify(kept)];
    const media = getDb().all<{ uri: string }>(`SELECT local_uri AS uri FROM local_files WHERE ${purged}`, params);
    getDb().transaction(() => {
      inEveryTable((table) => `DELETE FROM ${table} WHERE ${purged}`, params);
      getDb().run('DELETE FROM sync_state');
    });
    deleteMedia(
      files,
      media.map(({ uri }) => uri),
    );
  }

  function stampOfflineOwner(employeeId: string, { adoptOrphans = false }: OwnerOptions = {}): void {
    const isNew = owner() !== employeeId;
    if (isNew) setOwner(employeeId);
    // what fails here is tried again at the next change of owner
    const count = adoptOrphans ? orElse(() => adoptOrphanRows(employeeId), 0) : 0;
    if (count > 0) console.warn(`[offline] adopted ${count} pre-ownership rows into the restored session`);
    if (isNew) orElse(() => purgeForeignData(employeeId), null);
  }

  return {
    stampOfflineOwner,
    /** Call this when a session is established. Rebuilds the vault first when the phone is another employee's. */
    ensureOfflineOwner(employeeId: string, options?: OwnerOptions): void {
      if (!employeeId) return;
      if (ports.needsAccountSwitch(employeeId)) ports.accountSwitchShred(employeeId);
      stampOfflineOwner(employeeId, options);
    },
    /** Rows of the ids that the employee had in older sessions. */
    adoptLegacyOwnerRows(ownerId: string | null, legacyIds: readonly unknown[]): number {
      const ids = legacyIds.filter((id) => typeof id === 'string' && id !== '' && id !== ownerId);
      if (!ownerId || ids.length === 0) return 0;
      return inEveryTable(
        (table) => `UPDATE ${table} SET owner_id = ? WHERE owner_id IN (SELECT value FROM json_each(?))`,
        [ownerId, JSON.stringify(ids)],
      );
    },
    /** Of every owner. */
    wipeOfflineData(): void {
      const db = getDb();
      const media = db.all<{ uri: string }>('SELECT local_uri AS uri FROM local_files');
      deleteMedia(
        files,
        media.map(({ uri }) => uri),
      );
      db.transaction(() => db.exec([...WORK_TABLES, 'sync_state'].map((table) => `DELETE FROM ${table};`).join(' ')));
      ports.outboxChanged(null);
      orElse(() => db.exec('DELETE FROM client_dir'), null);
    },
  };
}

export const { stampOfflineOwner, ensureOfflineOwner, adoptLegacyOwnerRows, wipeOfflineData } = createOwnership({
  ...vault,
  setOwner: setOfflineOwner,
  files: phoneFiles,
  outboxChanged,
  needsAccountSwitch,
  accountSwitchShred,
});
