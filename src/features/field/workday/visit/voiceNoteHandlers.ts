import { type JsonRecord, recordOf, textOf } from '@/core/feature/parse';
import { uploadToStorage } from '@/core/net/direct';
import { mediaUri } from '@/core/storage/media';
import { upsertLocal } from '@/core/sync/outbox/localRows';
import { listLocalFiles, updateLocalFileStatus } from '@/core/sync/uploads/localFiles';
import { files } from '@/platform/files/files';

import { type FieldHandler, refusedForGood } from '../../base/fieldQueue';
import { callRpc, postHosted, readRows } from '../../base/hosted';
import { invalidate } from '../../base/invalidate';
import { VOICE_NOTE } from '../crmVisit';
import { getLocalVisit, VISITS } from '../localVisits';
import { nowIso } from '../store/fieldRows';

export const sendFile: FieldHandler = async (payload, { ownerId }) => {
  const [id, bucket, path] = [payload['file_id'], payload['bucket'], payload['path']].map(textOf);
  if (!id || !bucket || !path) return refusedForGood('upload_file_payload_invalid');
  const file = listLocalFiles().find((each) => each.id === id);
  if (file?.status === 'uploaded') return { ok: true };
  const uri = file && mediaUri(files, file.local_uri);
  if (!uri) return refusedForGood('local_file_missing');

  updateLocalFileStatus(id, 'uploading', undefined, ownerId);
  try {
    const contentType = textOf(payload['content_type']) ?? 'application/octet-stream';
    await uploadToStorage({ bucket, path, uri, contentType });
  } catch (error) {
    updateLocalFileStatus(id, 'pending', undefined, ownerId);
    throw error;
  }
  updateLocalFileStatus(id, 'uploaded', path, ownerId);
  return { ok: true };
};

/** Where a recording stands in its visit's metadata. */
const voiceNoteKey = (audioUuid: string): string => VOICE_NOTE + audioUuid;

async function resolveVisitServerId(payload: JsonRecord): Promise<string | null> {
  const uuid = textOf(payload['visit_client_uuid']);
  const known = textOf(payload['visit_id']) ?? (uuid && getLocalVisit(uuid)?.server_id);
  if (known || !uuid) return known ?? null;
  const [row] = await readRows('crm_visits', { select: 'id', client_uuid_offline: `eq.${uuid}`, limit: 1 });
  return textOf(row?.['id']);
}

/** Merges what `describe` says of a recording into the visit on the server. */
const noteHandler =
  (
    invalid: string,
    describe: (payload: JsonRecord) => JsonRecord | Promise<JsonRecord>,
    keep?: (payload: JsonRecord, patch: JsonRecord, ownerId: string) => void,
  ): FieldHandler =>
  async (payload, { ownerId }) => {
    const { audio_path, audio_client_uuid: uuid, visit_client_uuid: visitUuid, visit_id: visitId } = payload;
    if (!audio_path || !(visitUuid || visitId)) return refusedForGood(invalid);
    const serverId = await resolveVisitServerId(payload);
    if (!serverId) return { ok: false, error: 'visit_not_on_server_yet' };
    const entry = { ...(await describe(payload)), audio_path, source: 'offline-queue' };
    const patch = { [voiceNoteKey(textOf(uuid) ?? '')]: entry };
    await callRpc('crm_merge_visit_metadata', { p_visit_id: serverId, p_patch: patch });
    keep?.(payload, patch, ownerId);
    invalidate('crm-visit');
    return { ok: true };
  };

export const attachAudio = noteHandler('attach_audio_payload_invalid', (payload) => ({
  recorded_at: payload['recorded_at'] ?? nowIso(),
}));

async function transcribe({ audio_path, locale }: JsonRecord): Promise<JsonRecord> {
  const recording = { audio_path, locale: locale ?? 'auto' };
  const answer = await postHosted('/functions/v1/transcribe-note', recording, { reads: true });
  const { summary, raw_transcript: raw } = recordOf(answer);
  return { summary: textOf(summary) ?? '', raw_transcript: textOf(raw) ?? '', transcribed_at: nowIso() };
}

export const transcribeAudio = noteHandler('transcribe_payload_invalid', transcribe, (payload, patch, ownerId) => {
  const row = getLocalVisit(textOf(payload['visit_client_uuid']) ?? '');
  if (!row) return;
  const visit = { ...row.data, metadata: { ...row.data.metadata, ...patch } };
  upsertLocal(VISITS, row.id, visit, row.sync_status, null, ownerId);
});
