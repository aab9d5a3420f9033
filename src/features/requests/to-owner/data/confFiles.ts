/*
 * Picks a file for a conference request and uploads it as a separate step, so a failed upload can
 * be repeated without picking again.
 */
import type { AttachedFile } from '@/core/feature/fileError';
import { cryptoUuid } from '@/core/storage/randomValues';
import { uploadFileOnline } from '@/core/sync/uploads/fileTransfer';
import { realAttachPorts } from '@/ui/pick/attachPorts';
import { pickAttachment, type PickKind } from '@/ui/pick/pickAttachment';

import { CONF_FILE_MAX_BYTES } from '../conference';

/** `clientUuid` lasts through every attempt, so that the server keeps the file once. */
export interface ConfFile extends AttachedFile {
  readonly clientUuid: string;
}

export async function pickConfFile(kind: PickKind): Promise<ConfFile | 'cancelled' | 'bad_file'> {
  const picked = await pickAttachment(kind, realAttachPorts);
  if (!picked.ok) return picked.error === 'cancelled' ? 'cancelled' : 'bad_file';
  // A file of exactly the limit still passes. The id is made here and not at the upload, where
  // each attempt would get a new one.
  return picked.file.size > CONF_FILE_MAX_BYTES ? 'bad_file' : { ...picked.file, clientUuid: cryptoUuid() };
}

/** Answers the file's id on the server. */
export const uploadConfFile = ({ clientUuid, uri, mime, size }: ConfFile): Promise<string> =>
  uploadFileOnline({ purpose: 'document', clientUuid, uri, mime, size });
