import { deleteMedia } from '@/core/storage/media';
import { files } from '@/platform/files/files';

import { deleteOutbox, type OutboxRow } from '../outbox/outbox';
import { recordOf } from '../record';
import { updateLocalFileStatus } from './localFiles';

/** A photo whose row also adds it to its visit. Nothing else on the phone speaks of it, so it can be given up. */
export const isLoneFile = ({ operation, payload }: Pick<OutboxRow, 'operation' | 'payload'>): boolean =>
  operation === 'upload_file' && Boolean(recordOf(payload)['visit_id']);

export function discardLoneFile({ id, payload }: OutboxRow): void {
  const { file_id: fileId, local_uri: uri } = recordOf(payload);
  deleteOutbox(id);
  updateLocalFileStatus(String(fileId), 'uploaded'); // nobody waits for it any more
  deleteMedia(files, [String(uri)]);
}
