import { useQuery } from '@tanstack/react-query';

import { isRecord, type JsonRecord, numberOf, recordOf, textOf } from '@/core/feature/parse';
import type { Point } from '@/core/format/metresBetween';
import { getDb } from '@/core/storage/offlineDb';
import { queryClient } from '@/core/storage/queryCache';
import { isoTime } from '@/core/storage/vault';
import { newUuid } from '@/core/sync/outbox/outbox';
import { clock } from '@/platform/clock/clock';

import { clientApi, crmBff } from '../base/crmBff';
import { queueFieldRow } from '../base/fieldQueue';
import { useFieldUser } from '../base/fieldUser';
import { invalidate } from '../base/invalidate';
import { membersOf } from '../base/membersOf';
import { asSent, recordsOf } from '../base/recordsOf';
import { persistClientSignPhoto } from '../base/stagePhoto';
import type { SignShot } from '../kit/signShot';
import { CLIENT_CHANGES_KEY } from './clientKeys';
import { postOrQueue } from './sending/postOrQueue';

export const parseChangeRequest = (request: JsonRecord) => ({
  /** The id of one that is still queued begins with "local:". */
  ...membersOf(request, (text) => textOf(text) ?? '', [
    'id',
    'kind',
    'status',
    'client_id',
    'requester_id',
    'created_at',
  ]),
  ...membersOf(request, textOf, ['client_name', 'requester', 'note', 'decided_at', 'decision_reason', 'decided_by']),
  ...membersOf(request, recordOf, ['changes', 'old']),
  moved_m: numberOf(request['moved_m']),
  // what only the approver is sent
  ...membersOf(request, (value) => (isRecord(value) ? value : null), ['client', 'rep_at']),
  photos: recordsOf(request['photos'], asSent),
  phone: textOf(request['phone']),
});

/** A change of a client's master data, which a manager decides. */
export type ClientChangeRequest = Readonly<ReturnType<typeof parseChangeRequest>>;

export async function fetchClientChanges() {
  const { waiting, waiting_clients: clients, mine } = recordOf(await crmBff('/field/client-changes'));
  return {
    waiting: recordsOf(waiting, parseChangeRequest),
    waiting_clients: recordsOf(clients, asSent),
    mine: recordsOf(mine, parseChangeRequest),
  };
}

/** What waits for the employee's decision, and their own requests. */
export function useClientChanges() {
  const { id, enabled } = useFieldUser();
  const queryKey = [...CLIENT_CHANGES_KEY, id];
  return useQuery({ queryKey, queryFn: fetchClientChanges, enabled, staleTime: 60_000 }, queryClient);
}

interface Change {
  readonly clientId: string;
  readonly changes: JsonRecord;
  readonly note?: string | null;
}

/** It waits for its photo alone. Gives the request's client UUID. */
function queueLocationChange({ clientId, changes, note = null, shot }: Change & { readonly shot: SignShot }): string {
  const clientUuid = newUuid();
  const photo = { accuracy_m: shot.accuracy, taken_at: shot.takenAt, mocked: shot.mocked };
  getDb().transaction(() =>
    queueFieldRow({
      entity: 'client_change',
      operation: 'crm_client_change_photo',
      payload: { clientId, changes, note, client_uuid: clientUuid, photo },
      clientUuid,
      dependsOn: [persistClientSignPhoto(shot.uri).uploadOpId],
    }),
  );
  return clientUuid;
}

export async function requestClientChange(
  wanted: Change & { readonly shot?: SignShot | null },
): Promise<ClientChangeRequest> {
  const { clientId, changes, note = null, shot } = wanted;
  const queued = (uuid: string) =>
    parseChangeRequest({
      id: `local:${uuid}`,
      kind: 'client_edit',
      status: 'pending',
      client_id: clientId,
      changes,
      note,
      created_at: isoTime(clock.now()),
    });
  if (changes['location']) {
    if (!shot) throw new Error('photo_required');
    return queued(queueLocationChange({ ...wanted, shot }));
  }
  const result = await postOrQueue('client_change', clientApi(clientId, 'change'), { changes, note }, { clientId });
  if (!result.sent) return queued(result.op.client_uuid);
  invalidate(CLIENT_CHANGES_KEY);
  return parseChangeRequest(recordOf(result.body));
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
