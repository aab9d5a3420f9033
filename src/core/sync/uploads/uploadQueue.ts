import { BffError } from '@/core/net/BffError';
import { uploadTimeMs } from '@/core/net/uploadTimeMs';
import { isoTime, parseJson, type Vault, vault } from '@/core/storage/vault';
import {
  type createVaultFiles,
  deleteFile,
  getFile,
  stageUpload,
  updateFile,
  writeTempCopy,
} from '@/core/storage/vaultFiles';

import {
  type createOutbox,
  deleteOutbox,
  enqueueOutbox,
  getOutbox,
  listOutbox,
  type OutboxRow,
  updateOutboxFields,
} from '../outbox/outbox';
import { BFF_OUTBOX_TTL_MS } from '../outbox/outcome';
import type { SyncHandler } from '../outbox/syncHandler';
import type { OutboxStatus } from '../policy';
import { isRecord, type JsonRecord } from '../record';
import { type createFileTransfer, fileTransfer } from './fileTransfer';
import { type UploadedFile, type UploadPurpose, withFileIds } from './uploadedFiles';

export const FILE_UPLOAD_OP = 'bff.file_upload';
export const FILE_UPLOAD_ENTITY = 'file.upload';

/** A file on the phone that goes along with a change. */
export interface UploadSpec {
  readonly uri: string;
  readonly mime: string;
  readonly purpose: UploadPurpose;
  /** As it is shown. */
  readonly name?: string | null;
  readonly slot?: UploadedFile['slot'];
}

/** What an upload's row keeps. Every step is stored before the next, so that a cut-off one goes on where it was. */
export interface FileUploadPayload {
  /** Of the copy in the vault. */
  readonly file_id: string;
  readonly purpose: UploadPurpose;
  readonly mime: string;
  readonly size: number;
  /** `created`: the server expects it. `uploaded`: the server has the bytes and must hear that they are complete. */
  readonly state: 'staged' | 'created' | 'uploaded';
  readonly server_file_id: string | null;
  readonly upload_url: string | null;
  readonly name?: string;
  readonly slot?: string;
}

type UploadRow = OutboxRow & { readonly payload: FileUploadPayload };

interface Ports extends Pick<Vault, 'getDb' | 'owner' | 'now'> {
  outbox: Pick<
    ReturnType<typeof createOutbox>,
    'deleteOutbox' | 'enqueueOutbox' | 'getOutbox' | 'listOutbox' | 'updateOutboxFields'
  >;
  files: Pick<
    ReturnType<typeof createVaultFiles>,
    'deleteFile' | 'getFile' | 'stageUpload' | 'updateFile' | 'writeTempCopy'
  >;
  transfer: Pick<ReturnType<typeof createFileTransfer>, 'announce' | 'confirm' | 'deliver' | 'putWhole'>;
}

const NEEDS_ITS_FILES = new Set<OutboxStatus>(['pending', 'inflight', 'failed', 'conflict', 'parked', 'expired']);
const GIVEN_UP = new Set<OutboxStatus>(['failed', 'conflict', 'expired']);

const isUpload = (row: OutboxRow | null): row is UploadRow =>
  row?.operation === FILE_UPLOAD_OP && isRecord(row.payload);

function serverFileId({ result_json: result, payload }: UploadRow): string | null {
  const confirmed = parseJson(result) as { file_id?: unknown } | null | undefined;
  return typeof confirmed?.file_id === 'string' ? confirmed.file_id : payload.server_file_id;
}

/** Files that wait in the vault for their way to the server, each as a row of the outbox. */
export function createUploadQueue({ getDb, owner, now, outbox, files, transfer }: Ports) {
  const uploadDeps = (row: Pick<OutboxRow, 'depends_on'>): UploadRow[] =>
    (row.depends_on ?? []).map(outbox.getOutbox).filter(isUpload);

  function deleteCopy({ payload }: UploadRow): void {
    try {
      files.deleteFile(payload.file_id);
    } catch {
      // it goes when sent rows are pruned
    }
  }

  function queue(payload: FileUploadPayload, ownerId: string): OutboxRow {
    const createdAt = now();
    return outbox.enqueueOutbox({
      entity: FILE_UPLOAD_ENTITY,
      operation: FILE_UPLOAD_OP,
      kind: 'bff',
      owner: ownerId,
      payload,
      createdAt: isoTime(createdAt),
      expiresAt: isoTime(createdAt + BFF_OUTBOX_TTL_MS),
    });
  }

  const fileUploadHandler: SyncHandler = async (_, { row, ownerId = owner() }) => {
    if (!ownerId) return { ok: false, error: 'no_owner' };
    if (!isUpload(row) || !files.getFile(row.payload.file_id)) {
      return { ok: false, error: 'upload_file_missing', permanent: true };
    }
    const { file_id: copy, mime, size, purpose } = row.payload;

    function keep(payload: FileUploadPayload): FileUploadPayload {
      outbox.updateOutboxFields(row.id, { payload }, ownerId);
      return payload;
    }
    async function announce(): Promise<FileUploadPayload> {
      const { file_id: id, upload_url: url } = await transfer.announce({
        clientUuid: row.client_uuid,
        purpose,
        mime,
        size,
      });
      files.updateFile(copy, { server_file_id: id });
      return keep({ ...(row.payload as FileUploadPayload), state: 'created', server_file_id: id, upload_url: url });
    }
    async function put({ upload_url: url }: FileUploadPayload): Promise<number> {
      const { uri, release } = files.writeTempCopy(copy);
      try {
        // a slow line is no missing one: that would stop everything behind this file
        const status = await transfer.putWhole(url ?? '', uri, mime, { timeoutMs: uploadTimeMs(size) });
        // nothing cuts it off when the phone changes hands, and the next step would go with the next employee's token
        if (owner() !== ownerId) throw new BffError({ code: 'aborted', kind: 'network' });
        return status;
      } finally {
        release();
      }
    }

    const { state, server_file_id: known, upload_url: link } = row.payload;
    let upload = state !== 'staged' && known && link ? row.payload : await announce();
    if (upload.state === 'created') {
      upload = keep({ ...(await transfer.deliver(upload, put, announce)), state: 'uploaded' });
    }
    const id = upload.server_file_id ?? '';
    const confirmed = await transfer.confirm(id);
    files.updateFile(copy, { state: 'uploaded', sha256: confirmed.sha256 ?? null });
    return { ok: true, serverId: id, result: { ...confirmed, file_id: confirmed.file_id ?? id } };
  };

  /** Withdraws those of the uploads that no row still needs, leaving `keepRowIds` out of account. */
  function discardUploadRows(ids: readonly string[], keepRowIds: readonly string[]): void {
    if (!owner() || ids.length === 0) return;
    const needed = new Set(
      outbox
        .listOutbox()
        .filter(({ id, status }) => NEEDS_ITS_FILES.has(status) && !keepRowIds.includes(id))
        .flatMap((row) => row.depends_on ?? []),
    );
    for (const row of uploadDeps({ depends_on: ids.filter((id) => !needed.has(id)) })) {
      // one that is being sent ends by itself; without its copy a second try would fail, and nobody could dismiss that
      if (row.status === 'inflight') continue;
      if (row.status !== 'done') outbox.deleteOutbox(row.id);
      deleteCopy(row);
    }
  }

  /**
   * For a change that is sent again: an upload that was given up, or is so old that the server may have forgotten the
   * file, starts anew from its copy. With the old row the change could never be sent.
   */
  function renewUpload(id: string): OutboxRow | null {
    const row = outbox.getOutbox(id);
    const ownerId = owner();
    if (!ownerId || !isUpload(row)) return row;
    const isOld = Date.parse(row.created_at) + BFF_OUTBOX_TTL_MS <= now();
    if (!(isOld || GIVEN_UP.has(row.status)) || !files.getFile(row.payload.file_id)) return row;
    const fresh = queue({ ...row.payload, state: 'staged', server_file_id: null, upload_url: null }, ownerId);
    // the copy is the new row's now
    outbox.updateOutboxFields(row.id, { status: 'superseded', superseded_by: fresh.id, payload: null });
    return fresh;
  }

  return {
    /** In the order of the files. When it returns, the files are in the vault and the originals may go. */
    stageAndQueueUploads(specs: readonly UploadSpec[], ownerId = owner()): OutboxRow[] {
      if (!ownerId) throw new Error('no_owner');
      return getDb().transaction(() =>
        specs.map(({ uri, mime, purpose, name, slot }) => {
          const { id, size } = files.stageUpload(uri, { mime, owner: ownerId });
          const payload = {
            file_id: id,
            purpose,
            mime,
            size,
            state: 'staged',
            server_file_id: null,
            upload_url: null,
          } as const;
          return queue({ ...payload, ...(name ? { name } : {}), ...(slot ? { slot } : {}) }, ownerId);
        }),
      );
    },
    fileUploadHandler,
    /** The body of a change with the server's ids of its files; null when it has none. */
    resolveUploadDependencies(row: OutboxRow): JsonRecord | null {
      const uploads = uploadDeps(row);
      if (uploads.length === 0) return null;
      const { body } = row.payload as { body?: JsonRecord };
      const uploaded = uploads.map((upload): UploadedFile => {
        const fileId = serverFileId(upload);
        if (!fileId) throw new Error('upload_dependency_unresolved');
        return { fileId, purpose: upload.payload.purpose, slot: upload.payload.slot };
      });
      return withFileIds(row.entity, body ?? {}, uploaded);
    },
    serverFileIdOfUpload(rowId: string): string | null {
      const row = outbox.getOutbox(rowId);
      return isUpload(row) ? serverFileId(row) : null;
    },
    /** Deletes the phone's copies, once the server has both the files and the record that names them. */
    releaseUploadsFor: (row: OutboxRow): void => uploadDeps(row).forEach(deleteCopy),
    discardUploadsFor: (row: OutboxRow): void => discardUploadRows(row.depends_on ?? [], [row.id]),
    discardUploadRows,
    renewUpload,
  };
}

export const uploadQueue = createUploadQueue({
  ...vault,
  outbox: { deleteOutbox, enqueueOutbox, getOutbox, listOutbox, updateOutboxFields },
  files: { deleteFile, getFile, stageUpload, updateFile, writeTempCopy },
  transfer: fileTransfer,
});
export const {
  stageAndQueueUploads,
  fileUploadHandler,
  resolveUploadDependencies,
  serverFileIdOfUpload,
  releaseUploadsFor,

  discardUploadRows,
} = uploadQueue;
