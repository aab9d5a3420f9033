import { type Vault, vault } from '@/core/storage/vault';
import { emitVaultCounter } from '@/core/storage/vaultCounters';
import { deleteFile, reclaimSpace, type VaultFile } from '@/core/storage/vaultFiles';
import type { SqlValue } from '@/platform/db/port';

import { noteFreed } from './freedFiles';
import type { LibraryEntry } from './libraryManifest';

export const LIBRARY_PURPOSE = 'library';

const DAY_MS = 86_400_000;

type Source = LibraryEntry['collection'];
/** When space runs short these go in this order: first what is cheap to fetch again. */
const EVICTION_ORDER: readonly string[] = ['directory', 'events', 'documents', 'payslips'] satisfies readonly Source[];
/** Papers younger than this are never given up. */
const KEEP_MS: Readonly<Record<string, number>> = {
  documents: 730 * DAY_MS,
  payslips: 365 * DAY_MS,
} satisfies Partial<Record<Source, number>>;

function ageOf(file: VaultFile, now: number): number {
  const time = Date.parse(file.server_updated_at ?? file.server_created_at ?? file.created_at);
  return Number.isNaN(time) ? 0 : now - time;
}

const isOld = (file: VaultFile, now: number): boolean =>
  ageOf(file, now) > (KEEP_MS[file.source_kind ?? ''] ?? Number.NEGATIVE_INFINITY);

/** By kind, then what was opened longest ago. */
function firstToGo(a: VaultFile, b: VaultFile): number {
  const place = ({ source_kind: source }: VaultFile) => EVICTION_ORDER.indexOf(source ?? '');
  const [x, y] = [a.last_opened_at ?? '', b.last_opened_at ?? ''];
  return place(a) - place(b) || (x === y ? 0 : x < y ? -1 : 1);
}

interface Ports extends Pick<Vault, 'getDb' | 'now'> {
  deleteFile: typeof deleteFile;
  reclaimSpace: typeof reclaimSpace;
  emitVaultCounter: typeof emitVaultCounter;
  noteFreed: typeof noteFreed;
}

/** The files of the offline library, as the vault has them. */
export function createLibraryFiles({ getDb, now, ...ports }: Ports) {
  const find = (ownerId: string, where = '', params: readonly SqlValue[] = []) =>
    getDb().all<VaultFile>(`SELECT * FROM vault_files WHERE owner_id = ? AND purpose = '${LIBRARY_PURPOSE}' ${where}`, [
      ownerId,
      ...params,
    ]);

  const evictable = (ownerId: string): readonly VaultFile[] =>
    find(ownerId, 'AND keep_offline = 0').filter(({ source_kind: source }) => EVICTION_ORDER.includes(source ?? ''));

  /** Deletes files in their order until `wanted` bytes are free, one by one: the journal takes as much room as each. */
  function free(files: readonly VaultFile[], wanted = Number.POSITIVE_INFINITY): number {
    let freed = 0;
    for (const { id, bytes_stored: bytes } of files) {
      if (freed >= wanted) break;
      ports.deleteFile(id);
      freed += bytes;
    }
    if (freed === 0) return 0;
    ports.reclaimSpace();
    ports.emitVaultCounter('library_evicted');
    return freed;
  }

  function storedBytes(ownerId: string): number {
    const sql = 'SELECT coalesce(sum(bytes_stored), 0) AS bytes FROM vault_files WHERE owner_id = ?';
    return getDb().first<{ bytes: number }>(sql, [ownerId])?.bytes ?? 0;
  }

  function oldDocumentFiles(ownerId: string, at = now()): readonly VaultFile[] {
    return evictable(ownerId).filter((file) => file.source_kind === 'documents' && isOld(file, at));
  }

  return {
    findLibraryFile(ownerId: string | null, collection: string, itemId: string): VaultFile | null {
      if (!ownerId) return null;
      return find(ownerId, 'AND source_kind = ? AND source_ref = ?', [collection, itemId])[0] ?? null;
    },
    /** Tells of an entry whether its file is complete. */
    completeFiles(ownerId: string): (entry: Pick<LibraryEntry, 'collection' | 'itemId'>) => boolean {
      const keyOf = (collection: string | null, itemId: string | null) => `${collection}:${itemId}`;
      const complete = new Set(
        find(ownerId, "AND state = 'complete'").map((file) => keyOf(file.source_kind, file.source_ref)),
      );
      return ({ collection, itemId }) => complete.has(keyOf(collection, itemId));
    },
    /** Of all the owner's files, also those that wait to be sent. */
    storedBytes,
    /** Answers how many bytes were freed. */
    evictTo(ownerId: string, targetBytes: number, at = now()): number {
      const wanted = storedBytes(ownerId) - targetBytes;
      if (wanted <= 0) return 0;
      return free(
        evictable(ownerId)
          .filter((file) => isOld(file, at))
          .toSorted(firstToGo),
        wanted,
      );
    },
    oldDocumentFiles,
    /** Answers how many bytes were freed. */
    removeOldDocuments(ownerId: string, at = now()): number {
      const files = oldDocumentFiles(ownerId, at);
      ports.noteFreed(files);
      return free(files);
    },
  };
}

export const { findLibraryFile, completeFiles, storedBytes, evictTo, oldDocumentFiles, removeOldDocuments } =
  createLibraryFiles({ ...vault, deleteFile, reclaimSpace, emitVaultCounter, noteFreed });
