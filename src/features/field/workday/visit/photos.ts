import { listOf, numberOf, recordOf, textOf } from '@/core/feature/parse';
import { getQueued, listQueued } from '@/core/feature/queued';
import { mediaUri } from '@/core/storage/media';
import { queryClient } from '@/core/storage/queryCache';
import { isLoneFile } from '@/core/sync/uploads/loneFile';
import { files } from '@/platform/files/files';

import { readRows } from '../../base/hosted';
import { isNetworkError } from '../../base/requestErrors';
import { getLocalVisit } from '../localVisits';
import type { VisitPhotoEntry } from '../visitMedia';

export const VISIT_PHOTOS = 'crm_visit_photos';
const readPhotos = (visitId: string) =>
  readRows(VISIT_PHOTOS, {
    select: 'id,visit_id,storage_path,taken_at,lat,lng',
    visit_id: `eq.${visitId}`,
    order: 'taken_at.desc',
  });

interface VisitPhoto {
  readonly id: string;
  readonly visit_id: string;
  /** In the bucket "visit-photos"; empty for the phone's copy. */
  readonly storage_path: string;
  readonly taken_at: string | null;
  readonly lat: number | null;
  readonly lng: number | null;
  readonly local_uri?: string | null;
  readonly pending_sync?: boolean;
  readonly is_refused?: boolean;
}

function parsePhoto(value: unknown): VisitPhoto | null {
  const { id, visit_id, storage_path, taken_at, lat, lng } = recordOf(value);
  if (typeof id !== 'string') return null;
  return {
    id,
    visit_id: textOf(visit_id) ?? '',
    storage_path: textOf(storage_path) ?? '',
    taken_at: textOf(taken_at),
    lat: numberOf(lat),
    lng: numberOf(lng),
  };
}

/** Null when the server has not been heard. */
async function readSent(visitId: string): Promise<VisitPhoto[] | null> {
  const local = getLocalVisit(visitId);
  const serverId = local ? local.server_id : visitId;
  if (!serverId) return null;
  try {
    return listOf(await readPhotos(serverId), parsePhoto);
  } catch (error) {
    if (!isNetworkError(error) || !(local || queuedFor(visitId).length > 0)) throw error;
    if (local) return null;
    // a new one beside them takes none off the page
    const shown = queryClient.getQueryData<VisitPhoto[]>(['crm-visit-photos', visitId]) ?? [];
    return shown.filter((photo) => photo.storage_path !== '');
  }
}

const statusOf = ({ attach_op_id: row }: VisitPhotoEntry) => getQueued(row)?.status ?? 'done';
const isAttached = (photo: VisitPhotoEntry): boolean => statusOf(photo) === 'done';
const isRefused = (photo: VisitPhotoEntry): boolean => statusOf(photo) === 'failed';

/** Those of a visit that only the server has, until they are there. */
const queuedFor = (visitId: string, sent: readonly VisitPhoto[] = []): VisitPhoto[] =>
  listQueued().flatMap((row) => {
    const { id, status } = row;
    const { visit_id: visit, path, taken_at: takenAt, local_uri: uri } = recordOf(row.payload);
    const isThere = status === 'done' || sent.some((photo) => photo.storage_path === path);
    if (!isLoneFile(row) || visit !== visitId || isThere) return [];
    return {
      id,
      visit_id: visitId,
      storage_path: '',
      taken_at: textOf(takenAt),
      lat: null,
      lng: null,
      local_uri: mediaUri(files, textOf(uri) ?? ''),
      pending_sync: status !== 'failed',
      is_refused: status === 'failed',
    };
  });

/** Those on the phone, then the server's. The server names a photo anew, so a sent one is known by its row or its time. */
export async function fetchVisitPhotos(visitId: string): Promise<VisitPhoto[]> {
  const sent = await readSent(visitId);
  const times = new Set(sent?.map((photo) => Date.parse(photo.taken_at ?? '')));
  const here = (getLocalVisit(visitId)?.data.photos ?? [])
    .filter((photo) => !sent || !(isAttached(photo) || times.has(Date.parse(photo.taken_at))))
    .map((photo) => ({
      id: photo.client_uuid,
      visit_id: visitId,
      storage_path: photo.storage_path,
      taken_at: photo.taken_at,
      lat: photo.lat,
      lng: photo.lng,
      local_uri: mediaUri(files, photo.local_uri),
      pending_sync: !isAttached(photo) && !isRefused(photo),
      is_refused: isRefused(photo),
    }));
  return [...here, ...queuedFor(visitId, sent ?? []), ...(sent ?? [])];
}

/** Read from the phone alone. */
export const countRefused = (visitId: string): number =>
  (getLocalVisit(visitId)?.data.photos ?? []).filter(isRefused).length +
  queuedFor(visitId).filter((photo) => photo.is_refused).length;
