import { localFailure } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import type { Road } from '@/core/feature/roads';
import { uploadFileOnline } from '@/core/sync/uploads/fileTransfer';

import type { PhotoDraft } from './photos';

/** The ids on the server of what a form has uploaded, by the photo's key. A next try sends only the rest. */
export type Uploads = Map<string, string>;

type Upload = (file: { clientUuid: string; uri: string; mime: string; size: number }) => Promise<string>;
const uploadPhoto: Upload = (file) => uploadFileOnline({ ...file, purpose: 'activity_photo' });

/** A photo that came from the server has its id for a key. */
export const idsOf = (photos: readonly PhotoDraft[], uploads: Uploads): readonly string[] =>
  photos.map(({ key }) => uploads.get(key) ?? key);

/** The body of a change that names photos, and its road: the photos go first, up to one that fails. */
export const withPhotos = (
  write: Road,
  photos: readonly PhotoDraft[],
  uploads: Uploads,
  bodyWith: (ids: readonly string[]) => object,
  upload = uploadPhoto,
) =>
  ({
    body: bodyWith(photos.map(({ key }) => key)),
    async via(method, path, body) {
      try {
        for (const { key, uri, mime, size } of photos)
          if (uri && !uploads.has(key)) uploads.set(key, await upload({ clientUuid: key, uri, mime, size }));
      } catch {
        return localFailure('error', 'upload_failed');
      }
      return write(method, path, { ...body, ...bodyWith(idsOf(photos, uploads)) });
    },
  }) satisfies Pick<OnlineWrite, 'body' | 'via'>;
