import { refuseIfViewing } from '@/core/session/view-as/viewAs';
import { persistToMediaDir } from '@/core/storage/media';
import { getDb } from '@/core/storage/offlineDb';
import { upsertLocal } from '@/core/sync/outbox/localRows';
import { newUuid } from '@/core/sync/outbox/outbox';
import { addLocalFile } from '@/core/sync/uploads/localFiles';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';

import { type CrmOperation, queueFieldRow } from '../base/fieldQueue';
import { demandSignedInId, signedInId } from '../base/fieldUser';
import { invalidate } from '../base/invalidate';
import { pendingCreateOp } from '../base/pendingCreateOp';
import { stagePhoto } from '../base/stagePhoto';
import { getLocalVisit, type LocalVisit, type LocalVisitRow, VISITS } from './localVisits';
import { buildStartBundle } from './store/bundles';
import { nowIso } from './store/fieldRows';

interface MediaEntry {
  readonly client_uuid: string;
  /** Empty for a photo: the server gives it its place. */
  readonly storage_path: string;
  /** Of the phone's copy; `mediaUri` makes an address of it. */
  readonly local_uri: string;
  readonly file_id: string;
  readonly upload_op_id: string;
}

export interface VisitPhotoEntry extends MediaEntry {
  readonly taken_at: string;
  readonly lat: number | null;
  readonly lng: number | null;
  readonly kind: string;
  readonly accuracy_m: number | null;
  readonly attach_op_id: string;
}

export interface VoiceNoteEntry extends MediaEntry {
  readonly attach_op_id: string;
  readonly transcribe_op_id: string;
  readonly recorded_at: string;
}

function addTo({ id, data, sync_status }: LocalVisitRow, entry: MediaEntry, list: Partial<LocalVisit>): void {
  const visit = { ...data, ...list, file_op_ids: [...data.file_op_ids, entry.upload_op_id] };
  upsertLocal(VISITS, id, visit, data.ended_at ? sync_status : 'pending');
}

interface Shot {
  readonly uri: string;
  readonly takenAt?: string;
  readonly lat?: number | null;
  readonly lng?: number | null;
}

interface NewPhoto extends Shot {
  readonly visitIdOrServerId: string;
  readonly kind?: string;
  readonly accuracyM?: number | null;
  readonly mocked?: boolean | null;
}

/** When it returns, the photo is safe and the caller's file may go. Null for a visit that the phone does not have. */
export function persistVisitPhoto({ visitIdOrServerId, uri, ...shot }: NewPhoto): VisitPhotoEntry | null {
  const row = getLocalVisit(visitIdOrServerId);
  if (!row) return null;
  const { takenAt = nowIso(), lat = null, lng = null, kind = 'visit', accuracyM = null, mocked = null } = shot;
  const photo = getDb().transaction(() => {
    const { uuid, localUri, fileId, uploadOpId } = stagePhoto(uri);
    const facts = { client_uuid: uuid, kind, lat, lng, accuracy_m: accuracyM, taken_at: takenAt };
    const attach = queueFieldRow({
      entity: 'visit_photo',
      operation: 'crm_attach_visit_photo',
      clientUuid: row.id,
      payload: { bundle: buildStartBundle(row.data), photo: { ...facts, capture_source: 'camera', mocked } },
      dependsOn: [uploadOpId, pendingCreateOp(row.data.client_id)],
    });
    const kept = { storage_path: '', local_uri: localUri, file_id: fileId, upload_op_id: uploadOpId };
    const entry: VisitPhotoEntry = { ...facts, ...kept, attach_op_id: attach.id };
    addTo(row, entry, { photos: [...row.data.photos, entry] });
    return entry;
  });
  invalidate('crm-visit-photos');
  return photo;
}

/** For a visit that only the server has. One row sends it and adds it there. */
export function queuePhotoForServerVisit(visitId: string, { uri, takenAt, lat = null, lng = null }: Shot): void {
  refuseIfViewing(); // before a file is left behind
  const name = `${newUuid()}.jpg`;
  const path = `${demandSignedInId()}/${visitId}/${name}`;
  const localUri = persistToMediaDir(files, uri, `photo-${name}`);
  getDb().transaction(() => {
    const { id: file_id } = addLocalFile({ kind: 'photo', localUri, size: files.size(localUri) });
    const file = { file_id, bucket: 'visit-photos', path, content_type: 'image/jpeg', local_uri: localUri };
    const payload = { ...file, visit_id: visitId, taken_at: takenAt, lat, lng };
    queueFieldRow({ entity: 'visit_photo', operation: 'upload_file', payload });
  });
  invalidate('crm-visit-photos');
}

interface Recording {
  readonly uri: string;
  readonly locale?: string;
}

/** The upload, then its note on the visit, then the transcript: each waits for the one before. */
function enqueueVoiceNoteOps(
  { uri, locale = 'auto' }: Recording,
  key: 'visit_client_uuid' | 'visit_id',
  visitId: string,
): VoiceNoteEntry {
  refuseIfViewing(); // before a file is left behind
  const uuid = newUuid();
  const path = `${signedInId() ?? 'unknown'}/${visitId}/${clock.now()}.m4a`;
  const localUri = persistToMediaDir(files, uri, `audio-${uuid}.m4a`);
  const recordedAt = nowIso();
  const note = { audio_path: path, [key]: visitId, audio_client_uuid: uuid };
  const queue = (operation: CrmOperation, payload: object, after?: string) =>
    queueFieldRow({ entity: 'visit_audio', operation, payload, dependsOn: [after] }).id;

  return getDb().transaction(() => {
    const file = addLocalFile({ kind: 'audio', localUri, size: files.size(localUri) });
    const upload = queue('upload_file', { file_id: file.id, bucket: 'voice-notes', path, content_type: 'audio/m4a' });
    const attach = queue('attach_audio', { ...note, recorded_at: recordedAt }, upload);
    return {
      client_uuid: uuid,
      storage_path: path,
      local_uri: localUri,
      file_id: file.id,
      upload_op_id: upload,
      attach_op_id: attach,
      transcribe_op_id: queue('transcribe_note', { ...note, locale }, attach),
      recorded_at: recordedAt,
    };
  });
}

/** Null for a visit that the phone does not have. */
export function queueOfflineVoiceNote(note: Recording & { readonly visitIdOrServerId: string }): VoiceNoteEntry | null {
  const row = getLocalVisit(note.visitIdOrServerId);
  if (!row) return null;
  return getDb().transaction(() => {
    const entry = enqueueVoiceNoteOps(note, 'visit_client_uuid', row.id);
    addTo(row, entry, { audio: [...row.data.audio, entry] });
    return entry;
  });
}

/** For a visit that only the server has. Null when the recording could not be kept. */
export function queueVoiceNoteForServerVisit(note: Recording & { readonly visitId: string }): VoiceNoteEntry | null {
  try {
    return enqueueVoiceNoteOps(note, 'visit_id', note.visitId);
  } catch (error) {
    console.warn('[crm-offline] could not preserve voice note:', error);
    return null;
  }
}
