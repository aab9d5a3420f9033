import { refuseIfViewing } from '@/core/session/view-as/viewAs';
import { persistToMediaDir } from '@/core/storage/media';
import { getDb } from '@/core/storage/offlineDb';
import { newUuid, type OutboxRow } from '@/core/sync/outbox/outbox';
import { addLocalFile } from '@/core/sync/uploads/localFiles';
import { serverFileIdOfUpload, stageAndQueueUploads } from '@/core/sync/uploads/uploadQueue';
import { files } from '@/platform/files/files';

interface StagedPhoto {
  readonly uuid: string;
  /** Of the phone's own copy; `mediaUri` makes an address of it. */
  readonly localUri: string;
  readonly fileId: string;
  /** The first dependency of the row that names the photo. */
  readonly uploadOpId: string;
}

/** Keeps a copy of the photo and queues its upload. Call it inside the transaction that queues the row which names it. */
export function stagePhoto(uri: string): StagedPhoto {
  refuseIfViewing(); // before a file is left behind
  const uuid = newUuid();
  const localUri = persistToMediaDir(files, uri, `photo-${uuid}.jpg`);
  return getDb().transaction(() => {
    const [upload] = stageAndQueueUploads([{ uri, mime: 'image/jpeg', purpose: 'visit_photo' }]) as [OutboxRow];
    const file = addLocalFile({ kind: 'photo', localUri, outboxId: upload.id, size: files.size(localUri) });
    return { uuid, localUri, fileId: file.id, uploadOpId: upload.id };
  });
}

/** The photo of a client's sign or door goes the same way as a visit's. */
export const persistClientSignPhoto = stagePhoto;

/** For a handler: what the server calls the row's photo. The error is a passing one. */
export function uploadedFileId({ depends_on: needs }: OutboxRow): string {
  const id = needs?.[0] ? serverFileIdOfUpload(needs[0]) : null;
  if (!id) throw new Error('upload_dependency_unresolved');
  return id;
}
