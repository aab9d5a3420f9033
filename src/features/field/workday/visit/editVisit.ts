import type { OnlineWrite } from '@/core/feature/onlineWrite';
import type { JsonRecord } from '@/core/feature/parse';
import { getQueued } from '@/core/feature/queued';
import { withQuery } from '@/core/net/paths';
import { captureSession } from '@/core/session/sessionSnapshot';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';
import { enqueueOutbox } from '@/core/sync/outbox/outbox';
import { outboxSettled, scheduleDrain } from '@/core/sync/syncEngine';

import { CrmError } from '../../base/crmBff';
import { demandSameSession } from '../../base/fieldUser';
import { callRpc, patchRow } from '../../base/hosted';
import { invalidate } from '../../base/invalidate';
import { isNetworkError } from '../../base/requestErrors';
import type { CallFields } from '../crmVisit';
import { applyVoiceNotesLocal, getLocalVisit, type LocalVisitRow, updateVisitLocal } from '../localVisits';
import { nowIso } from '../store/fieldRows';

const endStatus = (row: LocalVisitRow | null) => (row?.data.end_op_id ? getQueued(row.data.end_op_id)?.status : null);
const notYet = () => new CrmError({ status: 409, code: 'visit_not_on_server_yet' });

/** The end bundle will take the change along. */
function isCarried(row: LocalVisitRow | null): boolean {
  const status = endStatus(row);
  return row !== null && (!row.data.ended_at || status === 'pending' || status === 'failed');
}

interface Change {
  /** Writes it into the phone's copy, if there is one. */
  keep(): void;
  send(serverId: string, wouldArrive: boolean): Promise<void>;
}

/** A change that no bundle will carry shows on the phone only once it is on its way: it must not look saved and be lost. */
async function changeVisit(visitId: string, { keep, send }: Change): Promise<void> {
  refuseIfViewing();
  const session = captureSession();
  // a bundle on its way can take nothing in, and may arrive after the change and undo it
  if (endStatus(getLocalVisit(visitId)) === 'inflight') {
    await outboxSettled();
    demandSameSession(session);
    if (endStatus(getLocalVisit(visitId)) === 'inflight') throw notYet();
  }
  const local = getLocalVisit(visitId);
  const wouldArrive = isCarried(local);
  const serverId = local ? local.server_id : visitId;
  if (!wouldArrive && !serverId) throw notYet();

  if (wouldArrive) keep();
  if (serverId) await send(serverId, wouldArrive);
  demandSameSession(session);
  if (!wouldArrive) keep();
  invalidate(['crm-visit', visitId], 'crm-open-visit');
}

export type VisitEdit = { readonly visitId: string } & Partial<CallFields>;

export function updateVisit({ visitId, ...changes }: VisitEdit): OnlineWrite<Partial<CallFields>> {
  const { metadata, ...columns } = changes;
  const hasColumns = Object.values(columns).some((value) => value !== undefined);
  const change: Change = {
    keep: () => updateVisitLocal(visitId, changes),
    async send(serverId, wouldArrive) {
      try {
        if (hasColumns && !(await patchRow('crm_visits', serverId, columns))) throw new Error('not_found');
        if (metadata && !wouldArrive)
          await callRpc('crm_merge_visit_metadata', { p_visit_id: serverId, p_patch: metadata });
      } catch (error) {
        if (!wouldArrive || !isNetworkError(error)) throw error;
      }
    },
  };
  return {
    method: 'PATCH',
    path: withQuery('/rest/v1/crm_visits', { id: `eq.${visitId}` }),
    body: changes,
    repeat: 'harmless',
    ...(isCarried(getLocalVisit(visitId)) && { canWait: true }),
    via: async () => ({ kind: 'ok', body: (await changeVisit(visitId, change)) ?? null }),
  };
}

/** Calls of one `clientUuid` keep their order. */
export function enqueueRpcFallback(entity: string, rpcName: string, args: JsonRecord, clientUuid: string): void {
  enqueueOutbox({ entity, operation: 'rpc', clientUuid, payload: { rpcName, args } });
  scheduleDrain(0);
}

interface VoiceNotesEdit {
  readonly visitId: string;
  readonly notes: string | null;
  readonly voiceNotes: JsonRecord;
  readonly nextVisitAt?: string | null;
}

export function saveVisitVoiceNotes({ visitId, notes, voiceNotes, nextVisitAt = null }: VoiceNotesEdit): Promise<void> {
  const session = captureSession();
  const patch = { voice_notes: { ...voiceNotes, saved_at: nowIso() } };
  return changeVisit(visitId, {
    keep: () => applyVoiceNotesLocal(visitId, { notes, patch, nextVisitAt }),
    async send(serverId) {
      const args = { p_visit_id: serverId, p_notes: notes, p_patch: patch, p_next_visit_at: nextVisitAt };
      try {
        await callRpc('crm_save_voice_notes', args);
      } catch (error) {
        if (!isNetworkError(error)) throw error;
        demandSameSession(session);
        enqueueRpcFallback('visit', 'crm_save_voice_notes', args, getLocalVisit(visitId)?.id ?? serverId);
      }
    },
  });
}
