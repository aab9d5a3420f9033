import { agrees } from '@/core/feature/agrees';
import { localFailure } from '@/core/feature/failureOf';
import type { OnlineWrite, SendEnd } from '@/core/feature/onlineWrite';
import { isRecord, type JsonRecord, recordOf } from '@/core/feature/parse';
import { listQueued } from '@/core/feature/queued';
import { demandList } from '@/core/feature/repeat';
import { cut } from '@/core/format/cut';
import { pathOf } from '@/core/net/paths';
import { queryClient } from '@/core/storage/queryCache';
import { isoTime } from '@/core/storage/vault';
import { deleteOutbox } from '@/core/sync/outbox/outbox';
import { clock } from '@/platform/clock/clock';

import { clientApi, crmBff } from '../base/crmBff';
import { queueFieldRow } from '../base/fieldQueue';
import { demandSignedInId, signedInName } from '../base/fieldUser';
import { invalidate } from '../base/invalidate';
import { pendingCreateOp } from '../base/pendingCreateOp';
import { isQueued, sendOrQueue } from '../base/sendOrQueue';
import { profileKey } from './clientKeys';
import { type ClientProfile, EMPTY_ATTRS, offlineProfile } from './clientProfile';
import { keepAppliedAttrs, patchPackClient } from './fieldPack';
import { postOrQueue } from './sending/postOrQueue';
import { isQueuedNote, withUnsent } from './sending/withUnsent';

export const NOTE_MAX = 500;

/** A queued change shows at once. */
function showUnsent(clientId: string, edited?: Pick<ClientProfile, 'attrs'>): void {
  queryClient.setQueryData<ClientProfile>(
    profileKey(clientId),
    (shown) => shown && withUnsent(clientId, { ...shown, ...edited }),
  );
}
const showAfter =
  (clientId: string) =>
  (end: SendEnd): void =>
    isQueued(end) ? showUnsent(clientId) : invalidate(profileKey(clientId));

const askProfile = async (clientId: string): Promise<JsonRecord> =>
  recordOf(await crmBff(clientApi(clientId, 'profile')));

/** Attributes by name; null clears one. `nearest_pharmacy` is that client's id. */
export type ProfileEdit = JsonRecord & { readonly nearestName?: string };

/** Where the server has an edit: among the answers, or as a request that waits. */
async function findEdit(clientId: string, edit: JsonRecord): Promise<unknown> {
  const { attrs, pending } = await askProfile(clientId);
  const hasIt = (there: unknown) =>
    isRecord(there) &&
    agrees(
      { ...there, nearest_pharmacy: recordOf(there['nearest_pharmacy'])['client_id'] ?? there['nearest_pharmacy'] },
      edit,
    ) !== false;
  return [attrs, recordOf(pending)['changes']].find(hasIt) ?? null;
}

/** An edit that waits, as if it were applied. One that a manager decides changes nothing yet. */
function showEdit(clientId: string, { nearest_pharmacy: nearest, ...edit }: JsonRecord, nearestName: string): void {
  const known = queryClient.getQueryData<ClientProfile>(profileKey(clientId)) ?? offlineProfile(clientId);
  if (known?.can_edit_direct === false) return;
  const attrs = {
    ...(known?.attrs ?? EMPTY_ATTRS),
    ...edit,
    ...(nearest === undefined
      ? null
      : { nearest_pharmacy: nearest ? { client_id: nearest, name: nearestName } : null }),
    updated_at: isoTime(clock.now()),
    updated_by: signedInName(),
  };
  patchPackClient(clientId, { attrs });
  showUnsent(clientId, { attrs });
}

export const saveProfile = (clientId: string, { nearestName = '', ...attrs }: ProfileEdit) =>
  postOrQueue(
    'client_profile',
    {
      path: clientApi(clientId, 'profile'),
      body: { attrs },
      repeat: { about: clientId, key: 'client_uuid', look: async (sent) => findEdit(clientId, sent.attrs) },
      after(end) {
        if (isQueued(end)) return showEdit(clientId, attrs, nearestName);
        if (end.kind === 'done') keepAppliedAttrs(clientId, end.answer);
        invalidate(profileKey(clientId));
      },
    },
    clientId,
  );

export const addNote = (clientId: string, text: string) =>
  postOrQueue(
    'client_profile',
    {
      path: clientApi(clientId, 'notes'),
      body: { body: cut(text.trim(), NOTE_MAX) },
      repeat: {
        about: clientId,
        key: 'client_uuid',
        says: { body: cut(text.trim(), NOTE_MAX), mine: true },
        list: async () => demandList(await askProfile(clientId), 'notes'),
        time: 'at',
        by: 'me',
      },
      after: showAfter(clientId),
    },
    clientId,
  );

/** A note that still waits is taken out of the outbox. */
export function deleteNote(clientId: string, noteId: string): OnlineWrite {
  const write = {
    method: 'POST',
    path: pathOf('/field/notes', noteId, 'delete'),
    body: {},
    repeat: 'harmless',
  } as const;
  if (!isQueuedNote({ id: noteId })) return { ...write, after: showAfter(clientId) };
  return {
    ...write,
    canWait: true,
    async via() {
      const row = listQueued().find(({ client_uuid: uuid }) => noteId.endsWith(uuid));
      if (!row || row.status === 'inflight' || row.status === 'done')
        return localFailure('conflict', 'note_already_sent');
      deleteOutbox(row.id);
      return { kind: 'ok', body: null };
    },
    after: () => showUnsent(clientId),
  };
}

interface AdoptionChange {
  readonly clientId: string;
  readonly rows: readonly { readonly brand_id: string; readonly stage: number }[];
}

const adoptionRow = ({ clientId, rows }: AdoptionChange) =>
  ({
    entity: 'adoption',
    operation: 'upsert_adoption',
    payload: { clientId, rows, repId: demandSignedInId() },
  }) as const;

export const upsertAdoption = (change: AdoptionChange): OnlineWrite => ({
  method: 'POST',
  path: clientApi(change.clientId, 'adoption'),
  body: { rows: change.rows },
  repeat: 'harmless',
  ...sendOrQueue(() => adoptionRow(change), change.clientId),
  after: showAfter(change.clientId),
});

/** For stages that nobody waits for: a refusal shows among the unsent work. */
export function queueAdoption(change: AdoptionChange): void {
  if (change.rows.length === 0) return;
  queueFieldRow({ ...adoptionRow(change), dependsOn: [pendingCreateOp(change.clientId)] });
  showUnsent(change.clientId);
}

export interface ClientFlag {
  readonly clientId: string;
  readonly reason: string;
  readonly note?: string | null;
}

export const flagClient = ({
  clientId,
  reason,
  note = null,
}: ClientFlag): OnlineWrite<Omit<ClientFlag, 'clientId'>> => ({
  method: 'POST',
  path: clientApi(clientId, 'flag'),
  body: { reason, note },
  repeat: {
    about: clientId,
    key: 'client_uuid',
    says: { reason, note },
    list: async () => demandList(await askProfile(clientId), 'flags'),
    time: 'at',
    by: () => null, // they name nobody
  },
  ...sendOrQueue((_, body) => {
    const payload = { ...body, clientId, repId: demandSignedInId() };
    return { entity: 'client_flag', operation: 'flag_client', payload };
  }, clientId),
  after: showAfter(clientId),
});
