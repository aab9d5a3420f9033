import { type SensitiveRead, withheld } from '@/core/lock/sensitiveRead';
import { isoTime, vault } from '@/core/storage/vault';
import { openForView, readAllBytes, updateFile } from '@/core/storage/vaultFiles';

import { findLibraryFile } from './libraryFiles';
import type { LibraryEntry } from './libraryManifest';

/** Reads a file of the offline library behind the locks. The value is null while the phone has not all of it. */
const libraryRead =
  <Value>(read: (fileId: string) => Value) =>
  (
    collection: LibraryEntry['collection'],
    itemId: string,
    { payrollSensitive }: { readonly payrollSensitive: boolean },
  ): SensitiveRead<Value | null> => {
    const refusal = withheld(payrollSensitive);
    if (refusal) return refusal;
    const file = vault.vaultWritable() ? findLibraryFile(vault.owner(), collection, itemId) : null;
    if (file?.state !== 'complete') return { value: null };
    // ends a document's "new", and orders what goes when space runs short
    updateFile(file.id, { last_opened_at: isoTime(vault.now()) });
    return { value: read(file.id) };
  };

export const readLibraryBytes = libraryRead((id) => readAllBytes(id));

/** A readable copy outside the vault, which whoever shows it has to release. */
export const openLibraryItem = libraryRead((id) => openForView(id));
