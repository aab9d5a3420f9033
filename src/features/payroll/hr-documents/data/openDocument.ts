/*
 * Turns a tap on a document into something a viewer can draw, or into a reason why not. The type
 * is checked first, then the file is downloaded if it is not complete, then it is read: pictures
 * as a file copy, PDFs as bytes in memory. Whatever goes wrong on the way becomes a `kind`, so
 * callers switch on the result and need no catch. Everything that touches the phone or the network
 * comes in through ports.
 */
import { failureOf } from '@/core/feature/failureOf';
import { lookUp } from '@/core/feature/lookUp';
import { realReadPorts } from '@/core/feature/readPorts';
import type { SensitiveRead } from '@/core/lock/sensitiveRead';
import { downloadEntry } from '@/core/sync/library/downloadEntry';
import { findLibraryFile } from '@/core/sync/library/libraryFiles';
import { buildManifest } from '@/core/sync/library/libraryManifest';
import { openLibraryItem, readLibraryBytes } from '@/core/sync/library/libraryReads';

import type { EmployeeDocument } from './documentsSource';

/**
 * Whoever receives the copy owns it and must call `release` when done; `useOpenedDocument` does
 * so.
 */
interface ViewCopy {
  readonly uri: string;
  release(): void;
}

/**
 * Only 'file' and 'bytes' carry content. The other kinds are outcomes for the screen to explain.
 */
export type DocumentOpen =
  | { readonly kind: 'file'; readonly copy: ViewCopy }
  | { readonly kind: 'bytes'; readonly bytes: Uint8Array }
  | { readonly kind: 'unsupported' | 'opens_online' | 'not_available' | 'check_failed' | 'locked' | 'failed' };

export interface DocumentFilePorts {
  isOnline(): boolean;
  isComplete(id: string): boolean;
  download(id: string): Promise<void>;
  openFile(id: string, payrollSensitive: boolean): SensitiveRead<ViewCopy | null>;
  readBytes(id: string, payrollSensitive: boolean): SensitiveRead<Uint8Array | null>;
}

/**
 * Keys are in lower case, because `rendererFor` lowers the type before it looks it up.
 */
const RENDERERS = {
  'image/jpeg': 'image',
  'image/jpg': 'image',
  'image/png': 'image',
  'application/pdf': 'pdf',
} as const;

/**
 * 'IMAGE/PNG' gives 'image'. A missing type and one not in the table both give 'unsupported'.
 */
export const rendererFor = (mime: string | null) => lookUp(RENDERERS, mime?.toLowerCase()) ?? 'unsupported';

/**
 * Keeps two failures apart: a read without a `value` was refused by the lock, while a `value` of
 * null means that there was nothing to read.
 */
function opened<Value>(read: SensitiveRead<Value | null>, as: (value: Value) => DocumentOpen): DocumentOpen {
  if (!('value' in read)) return { kind: 'locked' };
  return read.value ? as(read.value) : { kind: 'failed' };
}

/** Fetches a document if the phone lacks it, for the app's own viewers only. Never rejects. */
export async function openDocument(
  ports: DocumentFilePorts,
  { id, mime, payroll_sensitive: isSensitive }: Pick<EmployeeDocument, 'id' | 'mime' | 'payroll_sensitive'>,
): Promise<DocumentOpen> {
  const renderer = rendererFor(mime);
  // Before any download, so no data is spent on a file that could not be shown.
  if (renderer === 'unsupported') return { kind: 'unsupported' };
  try {
    // A complete file skips the network, so it opens offline too. Only a missing or partial one
    // needs a connection.
    if (!ports.isComplete(id)) {
      if (!ports.isOnline()) return { kind: 'opens_online' };
      await ports.download(id);
    }
    return renderer === 'pdf'
      ? opened(ports.readBytes(id, isSensitive), (bytes) => ({ kind: 'bytes', bytes }))
      : opened(ports.openFile(id, isSensitive), (copy) => ({ kind: 'file', copy }));
  } catch (error) {
    // The download can end both ways: 404 means that the server no longer offers the file,
    // 'sha_mismatch' that what arrived is not what was announced.
    if (failureOf(error).status === 404) return { kind: 'not_available' };
    return { kind: error instanceof Error && error.message === 'sha_mismatch' ? 'check_failed' : 'failed' };
  }
}

/**
 * The owner is asked for at each call, not kept, so a change of employee is seen at once.
 */
export const realDocumentFilePorts: DocumentFilePorts = {
  isOnline: realReadPorts.isOnline,
  isComplete: (id) => findLibraryFile(realReadPorts.owner(), 'documents', id)?.state === 'complete',
  async download(id) {
    // The manifest covers more than documents, so the collection must match as well as the id.
    // Without an entry there is nothing to fetch, and the throw ends in the catch of
    // `openDocument`.
    const entry = buildManifest(realReadPorts.owner()).find(
      ({ collection, itemId }) => collection === 'documents' && itemId === id,
    );
    if (!entry) throw new Error('not_in_library');
    await downloadEntry(entry, { userTapped: true });
  },
  openFile: (id, payrollSensitive) => openLibraryItem('documents', id, { payrollSensitive }),
  readBytes: (id, payrollSensitive) => readLibraryBytes('documents', id, { payrollSensitive }),
};
