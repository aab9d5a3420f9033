import { createEmitter } from '@/core/async/emitter';
import type { Database } from '@/platform/db/port';

import { type Collection, itemDate, RETENTION_MS } from './collections';
import { perDatabase } from './perDatabase';
import { createRowLists } from './rowLists';
import { storableNumber } from './storableNumber';
import { createSyncState } from './syncState';
import { isoTime, parseJson, type Vault, vault as phone } from './vault';
import { textWithoutMoney } from './withoutMoney';

export interface VaultItem {
  readonly id: string;
  readonly version: number;
  readonly updated_at: string | null;
  readonly data: unknown;
}
export type ItemToStore = Pick<VaultItem, 'id'> & Partial<VaultItem>;

/** How far a collection was pulled; all null before the first time. */
export interface CollectionState {
  readonly cursor: string | null;
  readonly epoch: number | null;
  readonly lastPulledAt: string | null;
}

/** One answer to a pull. */
export interface SyncPage {
  readonly items?: readonly ItemToStore[];
  readonly tombstones?: readonly { readonly id: string }[];
  readonly next_cursor?: string | null;
  readonly has_more?: boolean;
  readonly epoch?: number | null;
}

/** Where an item says what a request costs. All other amounts go, whoever the employee is. */
const OWN_MONEY = ['detail', 'params'];

type ItemRow = Omit<VaultItem, 'data'> & { readonly data: string };

const COLUMNS = 'SELECT id, version, updated_at, data FROM vault_items WHERE owner_id = ? AND collection = ?';
const toItem = ({ data, ...row }: ItemRow): VaultItem => ({ ...row, data: parseJson(data) ?? null });

/** Newest first, as the index has them; rows without a time come last. */
function newestFirst(a: VaultItem, b: VaultItem): number {
  const x = a.updated_at ?? '';
  const y = b.updated_at ?? '';
  if (x !== y) return x < y ? 1 : -1;
  return a.id < b.id ? -1 : 1;
}

/** The items themselves, their files of the offline library, and full payslips. */
function deleteItems(db: Database, collection: Collection, ownerId: string, ids: readonly string[]): void {
  if (ids.length === 0) return;
  const list = JSON.stringify(ids);
  const files = `SELECT id FROM vault_files WHERE owner_id = ? AND purpose = 'library' AND source_kind = ?
    AND source_ref IN (SELECT value FROM json_each(?))`;
  const listed = 'id IN (SELECT value FROM json_each(?))';
  db.run(`DELETE FROM vault_items WHERE collection = ? AND owner_id = ? AND ${listed}`, [collection, ownerId, list]);
  db.run(`DELETE FROM vault_file_chunks WHERE file_id IN (${files})`, [ownerId, collection, list]);
  db.run(`DELETE FROM vault_files WHERE id IN (${files})`, [ownerId, collection, list]);
  if (collection === 'payslips') db.run(`DELETE FROM vault_payslips WHERE owner_id = ? AND ${listed}`, [ownerId, list]);
}

/** The server's collections as the phone has them. Without a writable vault or an owner nothing is written. */
export function createVaultItems({ getDb, vaultWritable, databaseState, owner, now }: Vault) {
  const { getSyncState, setSyncState } = createSyncState({ getDb });
  const mutatedAt = perDatabase(databaseState, () => new Map<string, number>());
  const pulled = createEmitter();

  const lists = createRowLists<VaultItem>({
    readAll: (collection, ownerId) =>
      getDb().all<ItemRow>(`${COLUMNS} ORDER BY updated_at DESC, id`, [ownerId, collection]).map(toItem),
    readSome: (collection, ownerId, ids) =>
      getDb()
        .all<ItemRow>(`${COLUMNS} AND id IN (SELECT value FROM json_each(?))`, [
          ownerId,
          collection,
          JSON.stringify(ids),
        ])
        .map(toItem),
    compare: newestFirst,
    databaseState,
  });

  const canWrite = (ownerId: string | null): ownerId is string => Boolean(ownerId) && vaultWritable();
  const domainOf = (collection: Collection, ownerId: string) => `vault:${collection}:${ownerId}`;

  /** Inside a transaction. A version or a time that is none must not keep the whole page out, at every pull. */
  function writeItems(collection: Collection, items: readonly ItemToStore[], ownerId: string): number {
    const db = getDb();
    lists.changed(
      collection,
      items.map(({ id }) => id),
    );
    const store = ({ id, version, updated_at: updatedAt, data }: ItemToStore) =>
      db.run(
        `INSERT OR REPLACE INTO vault_items (collection, id, owner_id, version, updated_at, data)
         VALUES (?, ?, ?, ?, ?, ?)`,
        [
          collection,
          id,
          ownerId,
          storableNumber(version) ?? 0,
          typeof updatedAt === 'string' ? updatedAt : null,
          textWithoutMoney(data, OWN_MONEY),
        ],
      );
    return items.reduce((sum, item) => sum + store(item), 0);
  }

  function upsertVaultItems(collection: Collection, items: readonly ItemToStore[], ownerId: string | null): number {
    if (!canWrite(ownerId) || items.length === 0) return 0;
    return getDb().transaction(() => writeItems(collection, items, ownerId));
  }

  function listVaultItems(collection: Collection, ownerId: string | null): readonly VaultItem[] {
    return ownerId ? lists.read(collection, ownerId) : [];
  }

  function getVaultItem(collection: Collection, id: string, ownerId: string | null): VaultItem | null {
    if (!canWrite(ownerId)) return null;
    try {
      const row = getDb().first<ItemRow>(`${COLUMNS} AND id = ?`, [ownerId, collection, id]);
      return row ? toItem(row) : null;
    } catch {
      return null;
    }
  }

  return {
    upsertVaultItems,
    /** The same array until something is written. */
    listVaultItems,
    /** 0 for an item that the phone does not have. */
    getVaultItemVersion: (collection: Collection, id: string, ownerId: string | null): number =>
      getVaultItem(collection, id, ownerId)?.version ?? 0,
    getVaultItemData: (collection: Collection, id: string, ownerId: string | null): unknown =>
      getVaultItem(collection, id, ownerId)?.data ?? null,
    deleteVaultItem(collection: Collection, id: string): void {
      const ownerId = owner();
      if (!canWrite(ownerId)) return;
      getDb().run('DELETE FROM vault_items WHERE collection = ? AND id = ? AND owner_id = ?', [
        collection,
        id,
        ownerId,
      ]);
      lists.changed(collection, [id]);
    },
    getCollectionState(collection: Collection, ownerId: string | null): CollectionState {
      const row = canWrite(ownerId) ? getSyncState(domainOf(collection, ownerId)) : null;
      return { cursor: row?.cursor ?? null, epoch: row?.epoch ?? null, lastPulledAt: row?.last_pulled_at ?? null };
    },
    /** Forgets the collection, so that the next pull starts from the beginning. */
    resetCollection(collection: Collection, ownerId: string | null, epoch: number | null = null): void {
      if (!canWrite(ownerId)) return;
      try {
        getDb().transaction(() => {
          getDb().run('DELETE FROM vault_items WHERE collection = ? AND owner_id = ?', [collection, ownerId]);
          setSyncState(domainOf(collection, ownerId), { cursor: null, epoch, lastPulledAt: null });
        });
      } finally {
        lists.changed(collection, null);
      }
    },
    applySyncPage(collection: Collection, ownerId: string | null, page: SyncPage): void {
      if (!canWrite(ownerId)) return;
      const gone = (page.tombstones ?? []).map(({ id }) => id);
      try {
        getDb().transaction(() => {
          writeItems(collection, page.items ?? [], ownerId);
          deleteItems(getDb(), collection, ownerId, gone);
          setSyncState(domainOf(collection, ownerId), {
            cursor: page.next_cursor ?? null,
            epoch: page.epoch ?? null,
            lastPulledAt: isoTime(now()),
          });
        });
      } finally {
        lists.changed(collection, gone);
      }
      if (page.items?.length || gone.length > 0) pulled.emit();
    },
    /** Told when a pull has brought or removed items: the screens read anew. */
    onItemsPulled: pulled.on,
    /** Answers how many items were old enough to go. */
    pruneCollection(collection: Collection, ownerId: string | null, at = now()): number {
      const age = RETENTION_MS[collection];
      if (age === undefined || !canWrite(ownerId)) return 0;
      const old = listVaultItems(collection, ownerId).filter(
        ({ data, updated_at: updatedAt }) => (itemDate(collection, data, updatedAt) ?? at) < at - age,
      );
      getDb().transaction(() =>
        deleteItems(
          getDb(),
          collection,
          ownerId,
          old.map(({ id }) => id),
        ),
      );
      if (old.length > 0) lists.changed(collection, null);
      return old.length;
    },
    /** The answer to a change was just written into the collection. A pull begun before it would undo that. */
    markCollectionMutated: (collection: Collection): void => void mutatedAt().set(collection, now()),
    /** Null for another database than the change was made in: the next employee's first pull waits for nobody. */
    collectionMutatedAt: (collection: Collection): number | null => mutatedAt().get(collection) ?? null,
  };
}

export const {
  upsertVaultItems,
  listVaultItems,
  getVaultItemVersion,
  getVaultItemData,
  deleteVaultItem,
  getCollectionState,
  resetCollection,
  applySyncPage,
  onItemsPulled,
  pruneCollection,
  markCollectionMutated,
  collectionMutatedAt,
} = createVaultItems(phone);
