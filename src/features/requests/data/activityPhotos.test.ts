/*
 * Checks the photos of a leave from picking to sending. The leaves go through the real parser, so
 * photosVM and photosFlag get the shape they work on, beside queue rows cast from a few fields.
 * The picker and the sender run against fake ports that record or throw. The expected counts rest
 * on PHOTOS_MAX being 5.
 */
import { expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import type { PhotoPorts, PickedFile } from '@/ui/pick/attachPorts';
import { pickActivityPhotos } from '@/ui/pick/pickActivityPhotos';

import { parseOwnRequests } from '../ownRequests';
import { photosFlag, photosVM, sendActivityPhotos } from './activityPhotos';
import { type LocalRequestRow, PHOTOS_ADD_MUTATION } from './localRequests';

const ctx = { ...viewContext(0, 'en'), has: () => true, t: (key: string) => key };

function leave(photos: number, more: object = {}) {
  // Positions run backwards, f3 to f1 for three photos, so the f1, f2, f3 expected below shows
  // that parsing sorts them; photosVM keeps the order it is given.
  const detail = {
    photos_required: true,
    photos_due: true,
    photos_missing: photos === 0,
    photos: Array.from({ length: photos }, (_, at) => ({ file_id: `f${photos - at}`, position: photos - at })),
  };
  const data = { id: '7', type: 'leave', status: 'approved', detail, ...more };
  const [request] = parseOwnRequests([{ id: '7', version: 1, updated_at: null, data }]);
  if (!request) throw new Error('not parsed');
  return request;
}
/**
 * The number of uploads only sets the length of dependsOn, which is counted when the body has no
 * file_ids.
 */
const queued = (status: LocalRequestRow['status'], body: object, uploads: number) =>
  ({
    id: `row-${status}`,
    type: PHOTOS_ADD_MUTATION,
    status,
    body: { leave_id: '7', ...body },
    dependsOn: Array.from({ length: uploads }, String),
  }) as unknown as LocalRequestRow;

test('photos on their way count, and those that did not get there can be given up', () => {
  const full = photosVM(ctx, leave(3), [queued('pending', {}, 2)], () => true);
  expect(full).toMatchObject({ pending: 2, add: null, failed: null, hint: null });
  expect(full?.photos.map(({ fileId }) => fileId)).toEqual(['f1', 'f2', 'f3']);
  // The inflight row has one file id beside three uploads and counts as 1, the failed row as 0: 5
  // - 1 stored - 1 pending leaves 3 to add.
  const open = photosVM(
    ctx,
    leave(1),
    [queued('inflight', { file_ids: ['a'] }, 3), queued('failed', {}, 1)],
    () => true,
  );
  expect(open).toMatchObject({ pending: 1, add: { max: 3 }, failed: { rowId: 'row-failed' } });
  expect(photosVM(ctx, leave(0), [], () => false)).toMatchObject({ add: null, hint: 'services.photos_required_note' });
  expect(photosVM(ctx, leave(0, { status: 'rejected' }), [], () => true)?.hint).toBeNull();
  expect([photosFlag(ctx, leave(0), []), photosFlag(ctx, leave(0), [queued('parked', {}, 1)])]).toEqual([
    { label: 'services.photo_missing', tone: 'amber' },
    null,
  ]);
});

test('chosen photos are made small enough one after the other, and what is no picture is left out', async () => {
  // toJpeg multiplies these by the quality: large gives 6.3 million at 0.7 and is taken at 0.55
  // with 4.95 million, while huge is given up. With the clip that makes 2 skipped; extra is past
  // the limit of 4 and in neither list.
  const sizes: Record<string, number> = { large: 9_000_000, fine: 4_000_000, huge: 60_000_000 };
  const asked: string[] = [];
  const file = (name: string, mime = 'image/heic'): PickedFile => ({ uri: name, mime, size: null, name });
  const ports: PhotoPorts = {
    camera: async () => null,
    libraryMany: async () => [file('large'), file('clip', 'video/mp4'), file('huge'), file('fine'), file('extra')],
    async toJpeg(uri, edge, quality) {
      asked.push(`${uri} ${edge} ${quality}`);
      return { uri: `cache/${uri}`, size: (sizes[uri] ?? 0) * quality };
    },
    cacheDir: 'cache/',
  };
  const { files, skipped } = await pickActivityPhotos('library', 4, ports);
  expect([files.map(({ uri }) => uri), skipped]).toEqual([['cache/large', 'cache/fine'], 2]);
  // The second try for large comes before huge is begun, so the photos do not run side by side.
  expect(asked.slice(0, 3)).toEqual(['large 2048 0.7', 'large 2048 0.55', 'huge 2048 0.7']);
  expect(await pickActivityPhotos('library', 0, ports)).toEqual({ files: [], skipped: 0 });
});

test('photos without a leave, or too many, are not queued', () => {
  const ports = {
    // Throws, so the two invalid results show a refusal before the queue is reached, and the third
    // shows that a throw comes back as a result.
    enqueue: () => {
      throw new Error('vault_unavailable');
    },
    drainSoon: () => undefined,
  };
  const photo = { uri: 'a', mime: 'image/jpeg' } as const;
  const errors = [
    sendActivityPhotos(ports, '', [photo]),
    sendActivityPhotos(
      ports,
      '7',
      Array.from({ length: 6 }, () => photo),
    ),
    sendActivityPhotos(ports, '7', [photo]),
  ].map((result) => (result.ok ? null : result.error));
  expect(errors).toEqual(['invalid', 'invalid', 'vault_unavailable']);
});
