import type { OnlineWrite } from '@/core/feature/onlineWrite';
import {
  type JsonRecord,
  membersOf,
  numberOf,
  recordOf,
  recordOrNull,
  recordsOf,
  textOf,
  textOrEmpty,
} from '@/core/feature/parse';
import { demandList } from '@/core/feature/repeat';
import { useQueryRead } from '@/core/feature/useQueryRead';
import type { Point } from '@/core/format/metresBetween';
import { getDb } from '@/core/storage/offlineDb';
import { newUuid, type OutboxRow } from '@/core/sync/outbox/outbox';
import { files } from '@/platform/files/files';

import { clientApi, crmBff } from '../base/crmBff';
import { queueFieldRow } from '../base/fieldQueue';
import { useFieldUser } from '../base/fieldUser';
import { invalidate } from '../base/invalidate';
import { Queued } from '../base/sendOrQueue';
import { persistClientSignPhoto } from '../base/stagePhoto';
import type { SignShot } from '../kit/signShot';
import { CLIENT_CHANGES_KEY } from './clientKeys';
import { postOrQueue } from './sending/postOrQueue';

export const parseChangeRequest = (request: JsonRecord) => ({
  /** The id of one that is still queued begins with "local:". */
  ...membersOf(request, textOrEmpty, ['id', 'kind', 'status', 'client_id', 'requester_id', 'created_at']),
  ...membersOf(request, textOf, ['client_name', 'requester', 'note', 'decided_at', 'decision_reason', 'decided_by']),
  ...membersOf(request, recordOf, ['changes', 'old']),
  moved_m: numberOf(request['moved_m']),
  // what only the approver is sent
  ...membersOf(request, recordOrNull, ['client', 'rep_at']),
  photos: recordsOf(request['photos'], recordOf),
  phone: textOf(request['phone']),
});

/** A change of a client's master data, which a manager decides. */
export type ClientChangeRequest = Readonly<ReturnType<typeof parseChangeRequest>>;

export async function fetchClientChanges() {
  const { waiting, waiting_clients: clients, mine } = recordOf(await crmBff('/field/client-changes'));
  return {
    waiting: recordsOf(waiting, parseChangeRequest),
    waiting_clients: recordsOf(clients, recordOf),
    mine: recordsOf(mine, parseChangeRequest),
  };
}

/** What waits for the employee's decision, and their own requests. */
export function useClientChanges() {
  const { id, enabled } = useFieldUser();
  const queryKey = [...CLIENT_CHANGES_KEY, id];
  return useQueryRead({ queryKey, queryFn: fetchClientChanges, enabled, staleTime: 60_000 });
}

interface Change {
  readonly clientId: string;
  readonly changes: JsonRecord;
  readonly note?: string | null;
}

/** Queues a new place for a client. It waits for its photo alone. */
function queueLocationChange(clientId: string, body: object, shot: SignShot): OutboxRow {
  const clientUuid = textOf(recordOf(body)['client_uuid']) ?? newUuid();
  const photo = { accuracy_m: shot.accuracy, taken_at: shot.takenAt, mocked: shot.mocked };
  const row = getDb().transaction(() =>
    queueFieldRow({
      entity: 'client_change',
      operation: 'crm_client_change_photo',
      payload: { ...body, clientId, client_uuid: clientUuid, photo },
      clientUuid,
      dependsOn: [persistClientSignPhoto(shot.uri).uploadOpId],
    }),
  );
  files.removeUri(shot.uri);
  return row;
}

type Request = Omit<Change, 'clientId'>;

/** A new pin needs the photo of the sign. */
export function requestClientChange({
  clientId,
  changes,
  note = null,
  shot,
}: Change & { readonly shot?: SignShot | null }): OnlineWrite<Request> {
  const request = {
    path: clientApi(clientId, 'change'),
    body: { changes, note },
    repeat: {
      about: clientId,
      key: 'client_uuid',
      says: { client_id: clientId, changes, note },
      list: async () => demandList(await crmBff('/field/client-changes'), 'mine'),
      time: 'created_at',
      by: 'me' as const,
    },
    after: () => invalidate(CLIENT_CHANGES_KEY),
  };
  if (!changes['location']) return postOrQueue('client_change', request, clientId);
  if (!shot) throw new Error('photo_required');
  return {
    ...request,
    method: 'POST',
    canWait: true,
    via: async (_method, _path, body) => ({ kind: 'ok', body: new Queued(queueLocationChange(clientId, body, shot)) }),
  };
}

interface WrongPin extends Point, Omit<Change, 'changes'> {
  /** A photo of the visit is the proof, */
  readonly photoUuid: string;
  /** and this outbox row attaches it. */
  readonly attachOpId?: string | null;
}

export function reportWrongLocation({ clientId, lat, lng, photoUuid, note = null, attachOpId }: WrongPin): 'queued' {
  const clientUuid = newUuid();
  const changes = { location: { lat, lng, photo: { visit_photo_uuid: photoUuid } } };
  const payload = { clientId, changes, note, client_uuid: clientUuid };
  queueFieldRow({
    entity: 'client_change',
    operation: 'crm_client_change',
    payload,
    clientUuid,
    dependsOn: [attachOpId],
  });
  invalidate(CLIENT_CHANGES_KEY);
  return 'queued';
}
