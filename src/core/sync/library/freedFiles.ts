import type { KvStore } from '@/core/storage/memoryKv';
import { getVaultKv } from '@/core/storage/storage';
import { parseJson } from '@/core/storage/vault';
import type { VaultFile } from '@/core/storage/vaultFiles';

import type { LibraryEntry } from './libraryManifest';

const KEY = 'library.freed.v1';

type Freed = Pick<VaultFile, 'source_kind' | 'source_ref' | 'server_updated_at'>;

/**
 * Files that the employee gave up for room. The library leaves them alone until they are changed, or it would fetch them
 * again at once; whoever opens one still gets it.
 */
export function createFreedFiles(kv: () => Pick<KvStore, 'getString' | 'set'> | null) {
  function names(): readonly unknown[] {
    const stored = parseJson(kv()?.getString(KEY));
    return Array.isArray(stored) ? stored : [];
  }
  return {
    noteFreed(files: readonly Freed[]): void {
      const freed = files.map((file) => `${file.source_kind}:${file.source_ref}:${file.server_updated_at}`);
      if (freed.length > 0) kv()?.set(KEY, JSON.stringify([...new Set([...names(), ...freed])]));
    },
    /** Tells of an entry whether it was given up. */
    freedFiles(): (entry: LibraryEntry) => boolean {
      const freed = new Set(names());
      return ({ collection, itemId, updatedAt }) => freed.has(`${collection}:${itemId}:${updatedAt}`);
    },
  };
}

export const { noteFreed, freedFiles } = createFreedFiles(getVaultKv);
