import { isRecord, listOf, recordOf, textOf } from '@/core/feature/parse';
import { deleteMedia } from '@/core/storage/media';
import { upsertLocal } from '@/core/sync/outbox/localRows';
import { releaseUploadsFor } from '@/core/sync/uploads/uploadQueue';
import { files } from '@/platform/files/files';

import { crmPost, crmPostForRecord } from '../../base/crmBff';
import { type FieldHandler, refusedForGood } from '../../base/fieldQueue';
import { insertRows, readRows } from '../../base/hosted';
import { invalidate } from '../../base/invalidate';
import { errStatus } from '../../base/requestErrors';
import { uploadedFileId } from '../../base/stagePhoto';
import { NEARBY_KEY } from '../../clientbook/clientKeys';
import { isWritten, parseCrmVisit } from '../crmVisit';
import { getLocalVisit, VISITS } from '../localVisits';
import { MY_DAY_KEYS } from '../myDayKeys';
import type { VisitBundle } from '../store/bundles';
import { pruneSyncedLocalRows } from '../store/fieldRows';
import { invalidateVisitQueries } from '../store/visitQueries';
import { VISIT_PHOTOS } from './photos';
import { sendFile } from './voiceNoteHandlers';

const postVisit = async (bundle: VisitBundle): Promise<string | undefined> =>
  textOf((await crmPostForRecord('/field/visits', bundle))['id']) ?? undefined;

/** A visit counts as sent with its end; its start only brings the server's id. */
function reconcileVisitSynced(clientUuid: string, serverId: string, end: VisitBundle | null, ownerId: string): void {
  const row = getLocalVisit(clientUuid);
  if (row) upsertLocal(VISITS, row.id, { ...row.data, ...end }, end ? 'synced' : row.sync_status, serverId, ownerId);
  pruneSyncedLocalRows(VISITS, ownerId);
  invalidateVisitQueries();
  if (end) invalidate(MY_DAY_KEYS.plan, NEARBY_KEY); // the server says who has been visited, also in the plan
}

/**
 * Another phone may have ended the visit while this end was waiting. That end stands, with its time and place, and so does
 * what both have written.
 */
async function besideOtherEnd(bundle: VisitBundle): Promise<VisitBundle> {
  const serverId = getLocalVisit(textOf(bundle['client_uuid']) ?? '')?.server_id;
  const filter = { select: '*', id: `eq.${serverId}` };
  const other = parseCrmVisit(serverId ? (await readRows('crm_visits', filter).catch(() => []))[0] : null);
  const endedAt = other && isWritten(other) ? Date.parse(other.ended_at ?? '') : NaN;
  if (!other || !endedAt || endedAt === Date.parse(textOf(bundle['ended_at']) ?? '')) return {};

  const own = textOf(bundle['notes']) ?? '';
  return {
    // what that end does not say is left out, and not taken from this one
    ...Object.fromEntries(
      Object.entries(other)
        .filter(([field]) => field.startsWith('end'))
        .map(([field, value]) => [field, value ?? undefined]),
    ),
    notes: other.notes?.includes(own) ? other.notes : [other.notes, own].filter(Boolean).join('\n'),
    products_discussed: [...new Set([...other.products_discussed, ...listOf(bundle['products_discussed'], textOf)])],
    samples_given: { ...other.samples_given, ...recordOf(bundle['samples_given']) },
  };
}

export const sendVisitBundle: FieldHandler = async (bundle, { ownerId }) => {
  const end = bundle['ended_at'] ? await besideOtherEnd(bundle) : null;
  const serverId = await postVisit({ ...bundle, ...end });
  const uuid = textOf(bundle['client_uuid']);
  // the phone's copy takes it too: an edit without a network begins with it
  if (serverId && uuid) reconcileVisitSynced(uuid, serverId, end, ownerId);
  return { ok: true, serverId };
};

export const sendVisitCancel: FieldHandler = async (_, { row }) => {
  try {
    await crmPost('/field/visits/cancel', { client_uuid: row.client_uuid });
  } catch (error) {
    if (errStatus(error) !== 404) throw error; // it never had the visit
  }
  invalidateVisitQueries();
  return { ok: true };
};

/** The file, then its record, for a visit that only the server has. It takes a path twice, so it is asked first. */
export const sendPhotoToServerVisit: FieldHandler = async (payload, about) => {
  const sent = await sendFile(payload, about);
  if (!sent.ok) return sent;
  const { visit_id, path: storage_path, lat, lng, local_uri: uri } = payload;
  const there = { select: 'id', visit_id: `eq.${textOf(visit_id)}`, storage_path: `eq.${textOf(storage_path)}` };
  const [known] = await readRows(VISIT_PHOTOS, there);
  if (!known) await insertRows(VISIT_PHOTOS, { visit_id, storage_path, lat, lng });
  deleteMedia(files, [textOf(uri) ?? '']);
  invalidate('crm-visit-photos');
  return sent;
};

export const sendVisitPhoto: FieldHandler = async ({ bundle, photo }, { row }) => {
  if (!isRecord(bundle) || !isRecord(photo)) return refusedForGood('attach_payload_invalid');
  const photos = [{ ...photo, file_id: uploadedFileId(row) }];
  // a slow upload can arrive after the end, and the marks of the moment of the photo would then undo later ones
  const visit = getLocalVisit(row.client_uuid)?.data;
  const metadata = { ...recordOf(bundle['metadata']), ...visit?.metadata };
  const serverId = await postVisit({ ...bundle, metadata, photos });
  releaseUploadsFor(row);
  invalidate('crm-visit-photos');
  return { ok: true, serverId };
};
