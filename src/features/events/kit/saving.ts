import type { Failure } from '@/core/feature/failureOf';
import type { PathSource } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';
import type { InvalidField } from '@/core/sync/pull/readState';
import { uploadFileOnline } from '@/core/sync/uploads/fileTransfer';

import type { PhotoDraft } from './photos';

export interface SavePorts extends Pick<PathSource, 'write'> {
  /** Answers the file's id on the server. Throws. */
  upload(file: { clientUuid: string; uri: string; mime: string; size: number }): Promise<string>;
  isOnline(): boolean;
}

export const realSavePorts = ({ write }: Pick<PathSource, 'write'>): SavePorts => ({
  write,
  upload: (file) => uploadFileOnline({ ...file, purpose: 'activity_photo' }),
  isOnline: realReadPorts.isOnline,
});

/** Why a save came to nothing. */
export type Unsaved =
  | { readonly kind: 'offline' | 'upload_failed' | 'failed' | 'gone' }
  | { readonly kind: 'invalid'; readonly fields: readonly InvalidField[] };

/** "gated" is no "gone": it may only be the lock, and a right that was withdrawn closes the page by itself. */
export function unsaved({ kind, fields }: Failure): Unsaved {
  if (kind === 'invalid') return { kind, fields };
  if (kind === 'not_found' || kind === 'forbidden' || kind === 'not_served') return { kind: 'gone' };
  return { kind: kind === 'offline' ? kind : 'failed' };
}

/** One after the other, up to the first that fails. */
async function uploadPhotos(photos: readonly PhotoDraft[], ports: SavePorts): Promise<readonly PhotoDraft[]> {
  const sent = [...photos];
  try {
    for (const [at, photo] of photos.entries()) {
      const { key, fileId, uri, mime, size } = photo;
      if (!fileId && uri) sent[at] = { ...photo, fileId: await ports.upload({ clientUuid: key, uri, mime, size }) };
    }
  } catch {
    // the missing id tells of it
  }
  return sent;
}

/** Saves a record once the server has its photos. These come back with their ids, so that a next try sends only the rest. */
export async function afterUploads<Outcome>(
  picked: readonly PhotoDraft[],
  ports: SavePorts,
  save: (photos: readonly PhotoDraft[], ids: readonly string[]) => Promise<Outcome>,
): Promise<{ readonly photos: readonly PhotoDraft[]; readonly outcome: Outcome | Unsaved }> {
  if (!ports.isOnline()) return { photos: picked, outcome: { kind: 'offline' } };
  const photos = await uploadPhotos(picked, ports);
  const ids = photos.flatMap(({ fileId }) => fileId ?? []);
  return { photos, outcome: ids.length < photos.length ? { kind: 'upload_failed' } : await save(photos, ids) };
}
