/*
 * Reads the employee's documents, the state of their files and the uploads still under way from
 * the phone's storage, as one snapshot for the screens. It goes through the enclave's ports, so a
 * closed second lock gates it like the app's own lock. Raw vault items and outbox rows are parsed
 * here into plain shapes, from which the exported types are derived. Opened or fetched files
 * change nothing that sync reports, so a separate emitter tells the listeners about them.
 */
import { createEmitter } from '@/core/async/emitter';
import { parseEach } from '@/core/feature/lastValue';
import { numberOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import { errorCode, parseFieldErrors } from '@/core/feature/refusal';
import { createSnapshotSource } from '@/core/feature/snapshotSource';
import { useSnapshot } from '@/core/feature/useSnapshot';
import { isUsableUpload } from '@/core/feature/writePorts';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { parseJson } from '@/core/storage/vault';
import type { VaultItem } from '@/core/storage/vaultItems';
import { findLibraryFile } from '@/core/sync/library/libraryFiles';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { enclavePorts } from '../../enclave/enclavePorts';
import { payrollRights, UPLOAD_MUTATION } from '../../usePayrollLinks';

/**
 * The vault's data is untyped, so each field is read through a parser. `payroll_sensitive` is true
 * only for a real `true`, not for 1 or a text.
 */
function parseDocument({ id, data }: VaultItem) {
  const item = recordOf(data);
  return {
    id,
    title: wordsOf(item['title']),
    category: textOf(item['category']),
    mime: textOf(item['mime']),
    size: numberOf(item['size']),
    added_by: textOf(item['added_by']),
    expires_on: textOf(item['expires_on']),
    opened_at: textOf(item['opened_at']),
    payroll_sensitive: item['payroll_sensitive'] === true,
  };
}

export type EmployeeDocument = ReturnType<typeof parseDocument>;

/**
 * An upload is two rows in the outbox: this one with category and title, and the file's row, which
 * it names first in `depends_on`. The whole outbox is needed to find the second.
 */
export function localUpload(row: OutboxRow, outbox: readonly OutboxRow[]) {
  const { category, title } = recordOf(recordOf(row.payload)['body']);
  const fileRow = outbox.find(({ id }) => id === row.depends_on?.[0]);
  const { name, size } = recordOf(fileRow?.payload);
  return {
    id: row.id,
    status: row.status,
    body: { category: textOf(category), title: textOf(title) },
    error: errorCode(row.last_error),
    fields: parseFieldErrors(parseJson(row.conflict_json)),
    /** Null when it has failed for good or is gone: a resend would fail with it, or go without a file. */
    file:
      fileRow && isUsableUpload(fileRow.status)
        ? { rowId: fileRow.id, name: textOf(name), size: numberOf(size) }
        : null,
  };
}

/** A document that the employee has sent, and that has not arrived. */
export type LocalDocumentUpload = ReturnType<typeof localUpload>;

const parseDocuments = parseEach(parseDocument);

/**
 * Rights come first, and both the collections and the lists hang on them.
 */
const source = createSnapshotSource(enclavePorts, {
  parse: payrollRights,
  // Without the right to documents no collection is asked for.
  collections: ({ documents }) => (documents ? ['documents'] : []),
  // The owner is passed to the vault and to the file lookup, so both speak of the same employee.
  // `files` gets an entry for each document, even where the lookup finds no file.
  lists(_rights, owner) {
    const documents = parseDocuments(enclavePorts.listVaultItems('documents', owner));
    const outbox = enclavePorts.listOutbox();
    // Read once for each snapshot, outside React, hence `getState` and not the hook.
    const { library: state, libraryPendingBytes: pendingBytes } = useVaultStatus.getState();
    return {
      documents,
      files: new Map(documents.map(({ id }) => [id, findLibraryFile(owner, 'documents', id)])),
      library: { state, pendingBytes },
      uploads: outbox
        .filter(({ entity, status }) => entity === UPLOAD_MUTATION && status !== 'done' && status !== 'superseded')
        .map((row) => localUpload(row, outbox)),
      receivedAt: enclavePorts.lastPulledAt('documents'),
    };
  },
  pullMustWork: true,
});

/** The viewer has fetched or opened a file, of which sync knows nothing. */
export const fileChanges = createEmitter();

const documentsSource = {
  ...source,
  // Joins two signals into one subscription. The returned function must stop both, or a closed
  // screen would still be called on file changes.
  subscribe(listener: () => void): () => void {
    const stops = [source.subscribe(listener), fileChanges.on(listener)];
    return () => stops.forEach((stop) => stop());
  },
};

/**
 * The snapshot once the gate is open, the only form that holds lists.
 */
export type DocumentsSnapshot = Extract<ReturnType<typeof source.read>, { gated: false }>;

export const useDocuments = () => useSnapshot('documents', documentsSource, null, { library: true });
