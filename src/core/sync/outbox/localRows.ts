import { LOCAL_TABLES, type LocalTable } from '@/core/storage/schema';
import { isoTime, parseJson, type Vault, vault } from '@/core/storage/vault';

type LocalSyncStatus = 'pending' | 'synced';

/** A record that was made or changed on the phone. */
export interface LocalRow<Data = unknown> {
  readonly id: string;
  readonly server_id: string | null;
  readonly data: Data;
  /** `pending` while the server lacks the latest state. */
  readonly sync_status: LocalSyncStatus;
  readonly updated_at: string;
  readonly owner_id: string | null;
}
type StoredRow = LocalRow<string>;

/** Table names go into SQL text. */
export function assertLocalTable(table: string): asserts table is LocalTable {
  if (!(LOCAL_TABLES as readonly string[]).includes(table)) throw new Error('unknown_local_table');
}

export const parseLocalRow = <Data>(row: StoredRow): LocalRow<Data> => ({
  ...row,
  data: (parseJson(row.data) ?? null) as Data,
});

export function createLocalRows({ getDb, owner, now }: Pick<Vault, 'getDb' | 'owner' | 'now'>) {
  return {
    /** Leaves a row of another owner as it is, and a known server id when none is given. */
    upsertLocal(
      table: LocalTable,
      id: string,
      data: unknown,
      syncStatus: LocalSyncStatus,
      serverId: string | null = null,
      ownerId = owner(),
    ): void {
      assertLocalTable(table);
      if (!ownerId) return;
      getDb().run(
        `INSERT INTO ${table} (id, server_id, data, sync_status, updated_at, owner_id) VALUES (?, ?, ?, ?, ?, ?)
         ON CONFLICT (id) DO UPDATE SET server_id = coalesce(excluded.server_id, server_id), data = excluded.data,
           sync_status = excluded.sync_status, updated_at = excluded.updated_at
         WHERE owner_id IS excluded.owner_id`,
        [id, serverId, JSON.stringify(data ?? null), syncStatus, isoTime(now()), ownerId],
      );
    },
    /** Last written first. */
    listLocal<Data>(table: LocalTable, syncStatus?: LocalSyncStatus): LocalRow<Data>[] {
      assertLocalTable(table);
      const ownerId = owner();
      if (!ownerId) return [];
      return getDb()
        .all<StoredRow>(`SELECT * FROM ${table} WHERE owner_id = ? ORDER BY updated_at DESC`, [ownerId])
        .filter((row) => !syncStatus || row.sync_status === syncStatus)
        .map(parseLocalRow<Data>);
    },
    getLocal<Data>(table: LocalTable, id: string): LocalRow<Data> | null {
      assertLocalTable(table);
      const row = getDb().first<StoredRow>(`SELECT * FROM ${table} WHERE id = ? AND owner_id IS ?`, [id, owner()]);
      return row ? parseLocalRow<Data>(row) : null;
    },
    deleteLocal(table: LocalTable, id: string): void {
      assertLocalTable(table);
      getDb().run(`DELETE FROM ${table} WHERE id = ? AND owner_id IS ?`, [id, owner()]);
    },
  };
}

export const { upsertLocal, listLocal, getLocal, deleteLocal } = createLocalRows(vault);
