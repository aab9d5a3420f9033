import { isRecord, type JsonRecord, recordOf } from '@/core/feature/parse';
import { cut } from '@/core/format/cut';
import { pathOf } from '@/core/net/paths';
import { queryClient } from '@/core/storage/queryCache';
import { isoTime } from '@/core/storage/vault';
import { deleteOutbox, listOutbox, newUuid } from '@/core/sync/outbox/outbox';
import { clock } from '@/platform/clock/clock';

import { clientApi, crmPost } from '../base/crmBff';
import { queueFieldRow } from '../base/fieldQueue';
import { demandSignedInId } from '../base/fieldUser';
import { invalidate } from '../base/invalidate';
import { pendingCreateOp } from '../base/pendingCreateOp';
import { sendOrQueue } from '../base/sendOrQueue';
import { profileKey } from './clientKeys';
import { type ClientNote, type ClientProfile, EMPTY_ATTRS, offlineProfile, parseNote } from './clientProfile';
import { patchPackClient } from './fieldPack';
import { postOrQueue } from './sending/postOrQueue';

export const NOTE_MAX = 500;

/** A queued change shows at once. Nothing is read again, since that would take it back. */
function showInProfile(clientId: string, change: (profile: ClientProfile) => Partial<ClientProfile>): void {
  queryClient.setQueryData<ClientProfile>(profileKey(clientId), (shown) => shown && { ...shown, ...change(shown) });
}

/** Attributes by name; null clears one. `nearest_pharmacy` is that client's id. */
export type ProfileEdit = JsonRecord & { readonly nearestName?: string };

export interface SavedProfile {
  /** False: it waits for a manager. */
  readonly applied: boolean;
  readonly attrs: JsonRecord;
  readonly queued: boolean;
}

export async function saveProfile(clientId: string, { nearestName = '', ...edit }: ProfileEdit): Promise<SavedProfile> {
  const result = await postOrQueue('client_profile', clientApi(clientId, 'profile'), { attrs: edit }, { clientId });
  if (result.sent) {
    const { applied, attrs } = recordOf(result.body);
    if (applied === true && isRecord(attrs)) patchPackClient(clientId, { attrs });
    invalidate(profileKey(clientId));
    return { applied: applied === true, attrs: recordOf(attrs), queued: false };
  }

  const known = queryClient.getQueryData<ClientProfile>(profileKey(clientId)) ?? offlineProfile(clientId);
  if (known?.can_edit_direct === false) return { applied: false, attrs: known.attrs, queued: true };
  const { nearest_pharmacy: nearest, ...plain } = edit;
  const attrs = {
    ...(known?.attrs ?? EMPTY_ATTRS),
    ...plain,
    ...(nearest === undefined
      ? null
      : { nearest_pharmacy: nearest ? { client_id: nearest, name: nearestName } : null }),
    updated_at: isoTime(clock.now()),
  };
  patchPackClient(clientId, { attrs });
  showInProfile(clientId, () => ({ attrs }));
  return { applied: true, attrs, queued: true };
}

export async function addNote(clientId: string, text: string): Promise<ClientNote> {
  const body = cut(text.trim(), NOTE_MAX);
  const result = await postOrQueue('client_profile', clientApi(clientId, 'notes'), { body }, { clientId });
  if (result.sent) {
    invalidate(profileKey(clientId));
    return parseNote(recordOf(result.body));
  }
  const note = parseNote({ id: `local:${result.op.client_uuid}`, body, at: isoTime(clock.now()), mine: true });
  showInProfile(clientId, ({ notes }) => ({ notes: [note, ...notes] }));
  return note;
}

/** Never queued. A note that still waits is taken out of the outbox. */
export async function deleteNote(clientId: string, noteId: string): Promise<void> {
  if (noteId.startsWith('local:')) {
    const row = listOutbox().find(({ client_uuid: uuid }) => `local:${uuid}` === noteId);
    if (!row || row.status === 'inflight' || row.status === 'done') throw new Error('note_already_sent');
    deleteOutbox(row.id);
    return showInProfile(clientId, ({ notes }) => ({ notes: notes.filter(({ id }) => id !== noteId) }));
  }
  await crmPost(pathOf('/field/notes', noteId, 'delete'), {});
  invalidate(profileKey(clientId));
}

export interface AdoptionChange {
  readonly clientId: string;
  readonly rows: readonly { readonly brand_id: string; readonly stage: number }[];
}

export async function upsertAdoption({ clientId, rows }: AdoptionChange): Promise<void> {
  const payload = { clientId, rows, repId: demandSignedInId() };
  if (rows.length === 0) return;
  const path = clientApi(clientId, 'adoption');
  const row = { entity: 'adoption', operation: 'upsert_adoption', payload, clientId } as const;
  if ((await sendOrQueue(() => crmPost(path, { rows }), row)).sent) return invalidate(profileKey(clientId));
  showStages({ clientId, rows });
}

/** For stages that nobody waits for: a refusal shows among the unsent work. */
export function queueAdoption({ clientId, rows }: AdoptionChange): void {
  if (rows.length === 0) return;
  const payload = { clientId, rows, repId: demandSignedInId() };
  queueFieldRow({ entity: 'adoption', operation: 'upsert_adoption', payload, dependsOn: [pendingCreateOp(clientId)] });
  showStages({ clientId, rows });
}

function showStages({ clientId, rows }: AdoptionChange): void {
  showInProfile(clientId, ({ adoption }) => ({
    adoption: adoption.map((shown) =>
      Object.assign(
        {},
        shown,
        rows.find(({ brand_id }) => brand_id === shown.brand_id),
      ),
    ),
  }));
}

export interface ClientFlag {
  readonly clientId: string;
  readonly reason: string;
  readonly note?: string | null;
}

export async function flagClient({ clientId, reason, note = null }: ClientFlag): Promise<void> {
  const body = { reason, note, client_uuid: newUuid() };
  const payload = { ...body, clientId, repId: demandSignedInId() };
  const path = clientApi(clientId, 'flag');
  const row = {
    entity: 'client_flag',
    operation: 'flag_client',
    payload,
    clientUuid: body.client_uuid,
    clientId,
  } as const;
  if ((await sendOrQueue(() => crmPost(path, body), row)).sent) invalidate(profileKey(clientId));
}
