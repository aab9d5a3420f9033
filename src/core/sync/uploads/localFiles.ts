import { cryptoUuid } from '@/core/storage/randomValues';
import { setClause } from '@/core/storage/setClause';
import { isoTime, type Vault, vault } from '@/core/storage/vault';

type LocalFileStatus = 'pending' | 'uploading' | 'uploaded';

/** A photo or recording of the field force that still has to reach the storage. */
export interface LocalFileRow {
  readonly id: string;
  readonly outbox_id: string | null;
  readonly kind: string;
  readonly local_uri: string;
  readonly remote_path: string | null;
  readonly size: number;
  readonly status: LocalFileStatus;
  readonly created_at: string;
  readonly owner_id: string | null;
}

interface NewLocalFile {
  id?: string;
  outboxId?: string | null;
  kind: string;
  localUri: string;
  size?: number;
}

export function createLocalFiles({ getDb, owner, now }: Pick<Vault, 'getDb' | 'owner' | 'now'>) {
  return {
    /** Without an owner the file is kept all the same, for whoever adopts it. */
    addLocalFile(file: NewLocalFile): LocalFileRow {
      const row: LocalFileRow = {
        id: file.id ?? cryptoUuid(),
        outbox_id: file.outboxId ?? null,
        kind: file.kind,
        local_uri: file.localUri,
        remote_path: null,
        size: file.size ?? 0,
        status: 'pending',
        created_at: isoTime(now()),
        owner_id: owner(),
      };
      getDb().run(
        `INSERT INTO local_files (id, outbox_id, kind, local_uri, remote_path, size, status, created_at, owner_id)
         VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)`,
        Object.values(row),
      );
      return row;
    },
    /** Oldest first. */
    listLocalFiles(status?: LocalFileStatus): LocalFileRow[] {
      const ownerId = owner();
      if (!ownerId) return [];
      return getDb()
        .all<LocalFileRow>('SELECT * FROM local_files WHERE owner_id = ? ORDER BY created_at', [ownerId])
        .filter((row) => !status || row.status === status);
    },
    updateLocalFileStatus(
      fileId: string,
      status: LocalFileStatus,
      remotePath?: string | null,
      ownerId = owner(),
    ): void {
      const { sql, values } = setClause({ status, remote_path: remotePath });
      getDb().run(`UPDATE local_files SET ${sql} WHERE id = ? AND owner_id IS ?`, [...values, fileId, ownerId]);
    },
  };
}

export const { addLocalFile, listLocalFiles, updateLocalFileStatus } = createLocalFiles(vault);
