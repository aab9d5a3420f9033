import { bffFetchBytes } from '@/core/net/bff';
import { isBffError } from '@/core/net/BffError';
import { type Vault, vault } from '@/core/storage/vault';
import { emitVaultCounter } from '@/core/storage/vaultCounters';
import {
  appendChunk,
  CHUNK_SIZE,
  clearChunks,
  createFileRow,
  deleteFile,
  getFile,
  sha256Of,
  updateFile,
  type VaultFile,
} from '@/core/storage/vaultFiles';

import { type OwnerTurn, ownerTurn } from '../ownerTurn';
import { recordOf, textOf } from '../record';
import { findLibraryFile, LIBRARY_PURPOSE } from './libraryFiles';
import type { LibraryEntry } from './libraryManifest';

interface DownloadOptions {
  /** Without one, the phone's owner. */
  readonly owner?: string | null;
  readonly userTapped?: boolean;
}

interface Ports extends Pick<Vault, 'getDb' | 'vaultWritable' | 'owner'> {
  ownerTurn: typeof ownerTurn;
  findLibraryFile: typeof findLibraryFile;
  files: {
    appendChunk: typeof appendChunk;
    clearChunks: typeof clearChunks;
    createFileRow: typeof createFileRow;
    deleteFile: typeof deleteFile;
    getFile: typeof getFile;
    sha256Of: typeof sha256Of;
    updateFile: typeof updateFile;
  };
  bffFetchBytes: typeof bffFetchBytes;
  emitVaultCounter: typeof emitVaultCounter;
}

type Part = Awaited<ReturnType<typeof bffFetchBytes>>;

const isRefused = (error: unknown): boolean =>
  isBffError(error) && error.kind === 'http' && error.status >= 400 && error.status < 500;

/** Of the whole file; 0 when the answer does not say. */
const announcedSize = ({ headers }: Part): number => Number(/\/(\d+)$/.exec(headers['content-range'] ?? '')?.[1] ?? 0);

/** Fetches files of the offline library into the vault, a chunk at a time. */
export function createDownloadEntry({ getDb, vaultWritable, owner, files, ...ports }: Ports) {
  const running = new Map<string, Promise<VaultFile>>();

  /** It may have gone with its item, or to make room, while a part of it was on its way. */
  function present(id: string): VaultFile {
    const file = files.getFile(id);
    if (!file) throw new Error('file_removed');
    return file;
  }

  function rowFor(entry: LibraryEntry, ownerId: string, priority: number): VaultFile {
    const { collection, itemId, size, sha256, mime, updatedAt, fileId = null } = entry;
    const known = ports.findLibraryFile(ownerId, collection, itemId);
    if (!known) {
      const about = { size, sha256, mime, serverFileId: fileId, serverUpdatedAt: updatedAt, priority };
      const of = { owner: ownerId, purpose: LIBRARY_PURPOSE, sourceKind: collection, sourceRef: itemId };
      return files.createFileRow({ ...of, ...about, state: 'partial' });
    }
    if (priority < known.priority) files.updateFile(known.id, { priority });
    const isSame = known.server_updated_at === updatedAt && known.server_file_id === fileId;
    if (known.state !== 'complete' && !isSame) {
      // the half of one version and the half of the next would make no file
      files.clearChunks(known.id);
      files.updateFile(known.id, { size, sha256, mime, server_file_id: fileId, server_updated_at: updatedAt });
    }
    return present(known.id);
  }

  async function askForUrl({ fileId, itemId }: LibraryEntry, turn: OwnerTurn): Promise<string> {
    const { body } = await turn.get(`/files/${encodeURIComponent(fileId ?? itemId)}/url`);
    return textOf(recordOf(body)['url']) ?? '';
  }

  function storeWhole(id: string, { bytes }: Part): void {
    if (bytes.length === 0) throw new Error('empty_answer');
    getDb().transaction(() => {
      files.clearChunks(id);
      for (let at = 0; at < bytes.length; at += CHUNK_SIZE) {
        files.appendChunk(id, at / CHUNK_SIZE, bytes.subarray(at, at + CHUNK_SIZE));
      }
      files.updateFile(id, { size: bytes.length });
    });
  }

  /** `before` is how much there was when the part was asked for: without progress the next one would be the same. */
  function storePart(id: string, index: number, before: number, part: Part): void {
    getDb().transaction(() => {
      if (part.bytes.length > 0) files.appendChunk(id, index, part.bytes);
      const { bytes_stored: stored, size: known } = present(id);
      const isLast = part.bytes.length < CHUNK_SIZE;
      const size = announcedSize(part) || known || (isLast ? stored : 0);
      if (stored <= before && !(stored > 0 && stored === size)) throw new Error('cut_off');
      files.updateFile(id, { size });
    });
  }

  /** Goes on from the last whole chunk. */
  async function fetchChunks(entry: LibraryEntry, id: string, turn: OwnerTurn): Promise<void> {
    let url = entry.url ?? (await askForUrl(entry, turn));
    let mayAskAgain = entry.fileId !== undefined;
    for (;;) {
      const { bytes_stored: stored, size } = present(id);
      if (size > 0 && stored >= size) return;
      // an address that no request can be made to would look like a missing network
      if (!/^https?:/.test(url)) throw new Error('bad_url');
      const index = Math.floor(stored / CHUNK_SIZE);
      const from = index * CHUNK_SIZE;
      try {
        const headers = { Range: `bytes=${from}-${from + CHUNK_SIZE - 1}` };
        const part = await turn.keep(ports.bffFetchBytes(url, { headers }));
        if (part.status === 200) storeWhole(id, part);
        else storePart(id, index, stored, part);
      } catch (error) {
        if (!mayAskAgain || !isRefused(error)) throw error;
        mayAskAgain = false; // the link had run out
        url = await askForUrl(entry, turn);
      }
    }
  }

  async function fetchWhole(entry: LibraryEntry, id: string, turn: OwnerTurn): Promise<void> {
    for (let isRepeat = false; ; isRepeat = true) {
      await fetchChunks(entry, id, turn);
      if (!entry.sha256 || (await turn.keep(files.sha256Of(id))) === entry.sha256.toLowerCase()) return;
      ports.emitVaultCounter('library_sha_mismatch');
      if (isRepeat) {
        files.deleteFile(id);
        throw new Error('sha_mismatch');
      }
      files.clearChunks(id);
      files.updateFile(id, { size: entry.size });
    }
  }

  /**
   * The complete file of an entry, fetched as far as the phone lacks it. A complete one is never fetched again. What
   * was fetched before a failure is kept for the next time.
   */
  return async function downloadEntry(
    entry: LibraryEntry,
    { owner: given, userTapped = false }: DownloadOptions = {},
  ): Promise<VaultFile> {
    const ownerId = given ?? owner();
    if (!ownerId || ownerId !== owner() || !vaultWritable()) throw new Error('vault_unavailable');
    const { id, state } = rowFor(entry, ownerId, userTapped ? 0 : 1);
    if (state === 'complete') return present(id);
    const download = async () => {
      await fetchWhole(entry, id, ports.ownerTurn());
      files.updateFile(id, { state: 'complete', size: present(id).bytes_stored });
      return present(id);
    };
    // a tap on what is just being fetched must not pay for it twice
    const shared = running.get(id) ?? download().finally(() => running.delete(id));
    running.set(id, shared);
    return shared;
  };
}

export const downloadEntry = createDownloadEntry({
  ...vault,
  ownerTurn,
  findLibraryFile,
  files: { appendChunk, clearChunks, createFileRow, deleteFile, getFile, sha256Of, updateFile },
  bffFetchBytes,
  emitVaultCounter,
});
