import type { Ask, Json } from '../../area';
import { filesOf, storeFile } from '../../core/files';
import { objectsOf } from '../../hosted/storage';
import { photosOf } from '../workday/visitTables';

/** The photos of visits that `fits`, each with a file that can be linked to. */
export function visitPhotos(
  { state }: Pick<Ask, 'state'>,
  fits: (photo: Json) => boolean,
): { file_id: string; kind: unknown; photo: Json }[] {
  return [...photosOf(state).values()].filter(fits).flatMap((photo) => {
    const object = objectsOf(state).get(`visit-photos/${String(photo['storage_path'])}`);
    const id = `f-visit-${String(photo['id'])}`;
    if (object && !filesOf(state).has(id))
      storeFile(state, { id, mime: object.mime, bytes: object.bytes, readers: [] });
    return object ? { file_id: id, kind: photo['kind'] ?? null, photo } : [];
  });
}
