import { isRecord, recordOf, textOf } from '@/core/feature/parse';
import { releaseUploadsFor } from '@/core/sync/uploads/uploadQueue';

import { clientApi, crmPost, crmPostForRecord } from '../../base/crmBff';
import { type FieldHandler, refusedForGood } from '../../base/fieldQueue';
import { invalidate } from '../../base/invalidate';
import { uploadedFileId } from '../../base/stagePhoto';
import {
  AREAS_KEY,
  CLIENT_CHANGES_KEY,
  clientKey,
  MY_LIST_KEY,
  NEARBY_KEY,
  profileKey,
  REMINDERS_KEY,
} from '../clientKeys';
import { keepAppliedAttrs, refreshFieldPack, settlePendingClient } from '../fieldPack';

const SENT = { ok: true } as const;

export const sendAdoption: FieldHandler = async ({ clientId, rows }) => {
  const id = textOf(clientId);
  if (!id || !Array.isArray(rows) || rows.length === 0) return refusedForGood('adoption_payload_invalid');
  await crmPost(clientApi(id, 'adoption'), { rows });
  invalidate(profileKey(id));
  return SENT;
};

export const sendReminder: FieldHandler = async ({ clientId, date = null, note = null, client_uuid = null }) => {
  const id = textOf(clientId);
  if (!id) return refusedForGood('reminder_payload_invalid');
  await crmPost(clientApi(id, 'reminder'), { date, note, client_uuid });
  invalidate(REMINDERS_KEY);
  return SENT;
};

export const sendFlag: FieldHandler = async ({ clientId, reason, note = null, client_uuid = null }) => {
  const id = textOf(clientId);
  if (!id || !reason) return refusedForGood('flag_payload_invalid');
  await crmPost(clientApi(id, 'flag'), { reason, note, client_uuid });
  invalidate(profileKey(id));
  return SENT;
};

export const sendChange: FieldHandler = async ({ clientId, changes, note = null, client_uuid = null }) => {
  const id = textOf(clientId);
  if (!id || !isRecord(changes)) return refusedForGood('client_change_payload_invalid');
  await crmPost(clientApi(id, 'change'), { changes, note, client_uuid });
  invalidate(CLIENT_CHANGES_KEY);
  return SENT;
};

export const sendChangeWithPhoto: FieldHandler = async ({ photo, changes, ...rest }, about) => {
  if (!rest['clientId'] || !isRecord(changes) || !isRecord(photo))
    return refusedForGood('client_change_payload_invalid');
  const location = { ...recordOf(changes['location']), photo: { ...photo, file_id: uploadedFileId(about.row) } };
  const result = await sendChange({ ...rest, changes: { ...changes, location } }, about);
  releaseUploadsFor(about.row);
  return result;
};

const NAMES_A_CLIENT = /^\/field\/clients\/([\da-f-]{36})\//i;

export const sendPost: FieldHandler = async ({ path, body }) => {
  if (typeof path !== 'string' || !path.startsWith('/field/') || !body)
    return refusedForGood('bff_post_payload_invalid');
  const answer = await crmPost(path, body);
  const id = NAMES_A_CLIENT.exec(path)?.[1];
  if (id) keepAppliedAttrs(id, answer);
  invalidate(CLIENT_CHANGES_KEY, ...(id ? [profileKey(id), clientKey(id)] : [AREAS_KEY]));
  return SENT;
};

export const sendNewClient: FieldHandler = async ({ body, offline, sign }, { row }) => {
  const id = textOf(recordOf(body)['client_uuid'])?.toLowerCase();
  if (!id) return refusedForGood('client_create_payload_invalid');
  const request = {
    ...recordOf(body),
    ...(offline === true ? { offline } : null),
    ...(isRecord(sign) ? { sign: { ...sign, file_id: uploadedFileId(row) } } : null),
  };
  const statusOf = async (wanted: object) => textOf((await crmPostForRecord('/field/clients/new', wanted))['status']);
  let status = await statusOf(request);
  // visits may hang on it by now; whoever approves it is shown the twin
  if (status === 'exists') status = await statusOf({ ...request, keep: true });
  if (sign) releaseUploadsFor(row);
  if (status !== 'created') return refusedForGood(`client_create_${status ?? 'unknown'}`);

  settlePendingClient(id);
  invalidate(NEARBY_KEY, MY_LIST_KEY, clientKey(id), profileKey(id));
  void refreshFieldPack({ force: true });
  return SENT;
};
