import type { SqlValue } from '@/platform/db/port';
import { files as phoneFiles } from '@/platform/files/files';
import type { FilePath, Files } from '@/platform/files/port';
import { PICKED_FOLDERS } from '@/platform/pickers/pickedFolders';
import { PAPER_FOLDERS } from '@/platform/share/paperFolders';

import { cryptoUuid, sha256Hex } from './randomValues';
import { setClause } from './setClause';
import { isoTime, type Vault, vault as phone } from './vault';

/** Every chunk of a file but the last has this many bytes. A download that was cut off goes on at the last whole one. */
export const CHUNK_SIZE = 262_144;
/** Holds plain copies of files, for as long as something outside the vault reads them. */
export const VIEW_DIR_NAME = 'vault-view';
const VIEW_DIR = `cache/${VIEW_DIR_NAME}` as const;
/** All that lies outside the vault in plain: those copies, what the user has just picked or recorded, and papers. */
export const PLAIN_FOLDERS: readonly FilePath[] = [VIEW_DIR, ...PICKED_FOLDERS, ...PAPER_FOLDERS];
export const STAGED_PURPOSE = 'upload';

export interface VaultFile {
  readonly id: string;
  readonly owner_id: string;
  /** `library` or `upload`. */
  readonly purpose: string;
  /** Of a library file: its collection and item. */
  readonly source_kind: string | null;
  readonly source_ref: string | null;
  readonly state: string;
  /** 0 for what the user asked for, 1 for what is fetched in the background. */
  readonly priority: number;
  readonly keep_offline: number;
  readonly mime: string | null;
  /** As the server announced it; 0 while unknown. */
  readonly size: number;
  readonly bytes_stored: number;
  readonly sha256: string | null;
  readonly server_file_id: string | null;
  readonly server_updated_at: string | null;
  readonly server_created_at: string | null;
  readonly created_at: string;
  readonly last_opened_at: string | null;
}

type Changes = Partial<Omit<VaultFile, 'id' | 'owner_id' | 'bytes_stored' | 'created_at'>>;

interface NewFile {
  owner: string;
  purpose: string;
  mime?: string | null;
  size?: number;
  state: string;
  serverFileId?: string | null;
  sourceKind?: string | null;
  sourceRef?: string | null;
  sha256?: string | null;
  serverUpdatedAt?: string | null;
  priority?: number;
}

/** A plain copy of a file outside the vault. Release it as soon as nothing reads it any more. */
interface PlainCopy {
  uri: string;
  release(): void;
}

/** Viewers and share sheets go by the end of the name. */
const EXTENSIONS: Readonly<Record<string, string>> = {
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet': 'xlsx',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document': 'docx',
  'audio/mp4': 'm4a',
  'image/jpeg': 'jpg',
  'text/plain': 'txt',
};
const extensionOf = (mime: string | null) => EXTENSIONS[mime ?? ''] ?? /\/([a-z0-9]+)$/.exec(mime ?? '')?.[1] ?? 'bin';

/** Files inside the vault's database, in chunks: encrypted like it, and gone with it. */
export function createVaultFiles({ getDb, now }: Pick<Vault, 'getDb' | 'now'>, files: Files) {
  const getFile = (id: string): VaultFile | null =>
    getDb().first<VaultFile>('SELECT * FROM vault_files WHERE id = ?', [id]) ?? null;

  function createFileRow(file: NewFile): VaultFile {
    const row: VaultFile = {
      id: cryptoUuid(),
      owner_id: file.owner,
      purpose: file.purpose,
      source_kind: file.sourceKind ?? null,
      source_ref: file.sourceRef ?? null,
      state: file.state,
      priority: file.priority ?? 0,
      keep_offline: 0,
      mime: file.mime ?? null,
      size: file.size ?? 0,
      bytes_stored: 0,
      sha256: file.sha256 ?? null,
      server_file_id: file.serverFileId ?? null,
      server_updated_at: file.serverUpdatedAt ?? null,
      server_created_at: null,
      created_at: isoTime(now()),
      last_opened_at: null,
    };
    const names = Object.keys(row);
    getDb().run(
      `INSERT INTO vault_files (${names.join(', ')}) VALUES (${names.map(() => '?').join(', ')})`,
      Object.values(row) as SqlValue[],
    );
    return row;
  }

  const countBytes = (fileId: string) =>
    getDb().run(
      `UPDATE vault_files SET bytes_stored =
         (SELECT coalesce(sum(length(data)), 0) FROM vault_file_chunks WHERE file_id = vault_files.id) WHERE id = ?`,
      [fileId],
    );

  function appendChunk(fileId: string, index: number, bytes: Uint8Array): void {
    getDb().transaction(() => {
      getDb().run('INSERT OR REPLACE INTO vault_file_chunks (file_id, chunk_index, data) VALUES (?, ?, ?)', [
        fileId,
        index,
        bytes,
      ]);
      countBytes(fileId);
    });
  }

  function readAllBytes(fileId: string): Uint8Array {
    const chunks = getDb().all<{ data: Uint8Array }>(
      'SELECT data FROM vault_file_chunks WHERE file_id = ? ORDER BY chunk_index',
      [fileId],
    );
    const whole = new Uint8Array(chunks.reduce((sum, { data }) => sum + data.length, 0));
    let at = 0;
    for (const { data } of chunks) {
      whole.set(data, at);
      at += data.length;
    }
    return whole;
  }

  function copyOut(fileId: string): PlainCopy {
    const path: FilePath = `${VIEW_DIR}/${cryptoUuid()}.${extensionOf(getFile(fileId)?.mime ?? null)}`;
    files.write(path, readAllBytes(fileId));
    return { uri: files.uri(path), release: () => files.remove(path) };
  }

  return {
    createFileRow,
    getFile,
    updateFile(id: string, changes: Changes): void {
      const { sql, values } = setClause(changes);
      if (sql) getDb().run(`UPDATE vault_files SET ${sql} WHERE id = ?`, [...values, id]);
    },
    /** Replaces a chunk with the same number. */
    appendChunk,
    clearChunks(fileId: string): void {
      getDb().transaction(() => {
        getDb().run('DELETE FROM vault_file_chunks WHERE file_id = ?', [fileId]);
        countBytes(fileId);
      });
    },
    readAllBytes,
    sha256Of: (fileId: string): Promise<string> => sha256Hex(readAllBytes(fileId)),
    deleteFile(id: string): void {
      getDb().transaction(() => {
        getDb().run('DELETE FROM vault_file_chunks WHERE file_id = ?', [id]);
        getDb().run('DELETE FROM vault_files WHERE id = ?', [id]);
      });
    },
    /**
     * Deleted files leave their room to new ones. This gives it back to the phone, and takes as long as deleting. It goes
     * in steps, since a full phone has no room for a long journal.
     */
    reclaimSpace(): void {
      const db = getDb();
      const unused = () => db.first<{ freelist_count: number }>('PRAGMA freelist_count')?.freelist_count ?? 0;
      for (let left = unused(), before = Infinity; left > 0 && left < before; [before, left] = [left, unused()]) {
        db.exec('PRAGMA incremental_vacuum(1000)');
      }
      db.exec('PRAGMA wal_checkpoint(TRUNCATE)');
    },
    /** Copies a file of the phone into the vault, to be sent later. */
    stageUpload(uri: string, { mime, owner }: { mime: string; owner: string }): VaultFile {
      const bytes = files.readUriNow(uri);
      return getDb().transaction(() => {
        const { id } = createFileRow({ owner, purpose: STAGED_PURPOSE, mime, size: bytes.length, state: 'staged' });
        for (let at = 0; at < bytes.length; at += CHUNK_SIZE) {
          appendChunk(id, at / CHUNK_SIZE, bytes.subarray(at, at + CHUNK_SIZE));
        }
        return getFile(id) as VaultFile;
      });
    },
    /** To upload from. */
    writeTempCopy: copyOut,
    /** To show or share. */
    openForView: copyOut,
    /** What was never released, as after a kill. */
    sweepViewTemp(): void {
      for (const folder of PLAIN_FOLDERS) files.remove(folder);
    },
  };
}

export const {
  createFileRow,
  getFile,
  updateFile,
  appendChunk,
  clearChunks,
  readAllBytes,
  sha256Of,
  deleteFile,
  reclaimSpace,
  stageUpload,
  writeTempCopy,
  openForView,
  sweepViewTemp,
} = createVaultFiles(phone, phoneFiles);
