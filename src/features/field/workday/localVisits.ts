import type { JsonRecord } from '@/core/feature/parse';
import { refuseIfViewing } from '@/core/session/view-as/viewAs';
import { getDb } from '@/core/storage/offlineDb';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { LOCAL_CLIENT } from '@/core/storage/schema';
import { listLocal, type LocalRow, upsertLocal } from '@/core/sync/outbox/localRows';
import { newUuid, updateOutboxPayload } from '@/core/sync/outbox/outbox';

import { queueFieldRow } from '../base/fieldQueue';
import { signedInId } from '../base/fieldUser';
import { pendingCreateOp } from '../base/pendingCreateOp';
import type { VisitSummary } from '../base/visitRules';
import { stopCallWatch } from './callWatch';
import type { CallFields, PhasePlace, VisitClient, VisitFacts, VisitPhase } from './crmVisit';
import { getOpenLocalShiftToday } from './day/localShifts';
import type { Place } from './positions';
import { buildEndBundle, buildStartBundle, type VisitBundle } from './store/bundles';
import { findLocal, findOpenLocal, nowIso } from './store/fieldRows';
import { showVisitClosed } from './store/visitQueries';
import type { VisitPhotoEntry, VoiceNoteEntry } from './visitMedia';

export const VISITS = 'local_visits';

/** A visit as the phone keeps it. */
export interface LocalVisit extends VisitFacts {
  readonly client_uuid: string;
  readonly shift_client_uuid: string | null;
  readonly photos: readonly VisitPhotoEntry[];
  readonly audio: readonly VoiceNoteEntry[];
  readonly file_op_ids: readonly string[];
  readonly start_op_id?: string;
  readonly end_op_id?: string;
}
export type LocalVisitRow = LocalRow<LocalVisit>;

/** How a place lies to the client. */
export interface Fence {
  /** Negative: unknown. */
  readonly distanceM?: number | null;
  readonly inGeofence?: boolean | null;
}

const placeFields = <Phase extends VisitPhase>(phase: Phase, place: Partial<Place> | null, fence: Fence) =>
  ({
    [`${phase}_lat`]: place?.lat ?? null,
    [`${phase}_lng`]: place?.lng ?? null,
    [`${phase}_gps_accuracy_m`]: place?.accuracy ?? null,
    [`${phase}_distance_m`]: (fence.distanceM ?? -1) < 0 ? null : Math.round(fence.distanceM ?? 0),
    [`${phase}_in_geofence`]: fence.inGeofence ?? null,
  }) as PhasePlace<Phase>;

export const getLocalVisit = (idOrServerId: string): LocalVisitRow | null => findLocal(VISITS, idOrServerId);
export const getOpenLocalVisit = (): LocalVisitRow | null => findOpenLocal(VISITS);
export const listPendingLocalVisits = (): LocalVisitRow[] => listLocal(VISITS, 'pending');

/** Sent or not: the phone keeps them for a week after. */
export const listLocalVisits = (): LocalVisitRow[] => listLocal(VISITS);
export const hasEnded = ({ data }: LocalVisitRow): boolean => data.status === 'completed';

export const listLocalVisitSummaries = (clientId: string): VisitSummary[] =>
  getDb().all<VisitSummary>(
    `SELECT data ->> 'client_id' AS client_id, data ->> 'status' AS status, data ->> 'started_at' AS started_at,
       data ->> 'ended_at' AS ended_at
     FROM ${VISITS} WHERE owner_id = ? AND ${LOCAL_CLIENT} = ?`,
    [getOfflineOwner(), clientId],
  );

/** Throws when the phone's rows have no owner, so that nothing is queued for a visit that was not kept. */
function save(data: LocalVisit, status: LocalVisitRow['sync_status']): LocalVisitRow {
  upsertLocal(VISITS, data.client_uuid, data, status);
  const row = getLocalVisit(data.client_uuid);
  if (!row) throw new Error('no_owner');
  return row;
}

const queueBundle = (visit: LocalVisit, payload: VisitBundle): string =>
  queueFieldRow({
    entity: 'visit',
    operation: 'crm_submit_visit_bundle',
    clientUuid: visit.client_uuid,
    payload,
    dependsOn: [pendingCreateOp(visit.client_id)],
  }).id;

/** Writes a change, also into the bundles that still wait: sent as they were, they would undo it on the server. */
function revise(data: LocalVisit, status: LocalVisitRow['sync_status']): void {
  refuseIfViewing();
  getDb().transaction(() => {
    save(data, status);
    if (data.start_op_id) updateOutboxPayload(data.start_op_id, buildStartBundle(data));
    if (data.end_op_id) updateOutboxPayload(data.end_op_id, buildEndBundle(data));
  });
}

const merged = (visit: LocalVisit, patch: Partial<CallFields>): LocalVisit => ({
  ...visit,
  ...Object.fromEntries(Object.entries(patch).filter(([, value]) => value !== undefined)),
  metadata: { ...visit.metadata, ...patch.metadata },
});

interface VisitStart extends Fence {
  readonly client: VisitClient;
  readonly start: Place | null;
  readonly meta?: JsonRecord;
}

/** Throws "visit_already_open:<visit>:<client>" while another visit is open. */
export function startVisitLocal({ client, start, meta = {}, ...fence }: VisitStart): LocalVisitRow {
  const open = getOpenLocalVisit();
  if (open) throw new Error(`visit_already_open:${open.id}:${open.data.client_id}`);
  const day = getOpenLocalShiftToday();
  const visit: LocalVisit = {
    client_uuid: newUuid(),
    client_id: client.id,
    client,
    shift_id: day?.server_id ?? null,
    shift_client_uuid: day?.id ?? null,
    started_at: nowIso(),
    ended_at: null,
    ...placeFields('start', start, fence),
    ...placeFields('end', null, {}),
    products_discussed: [],
    samples_given: {},
    doctor_reaction: null,
    notes: null,
    next_visit_at: null,
    status: 'in-progress',
    metadata: meta,
    photos: [],
    audio: [],
    file_op_ids: [],
  };
  return getDb().transaction(() =>
    save({ ...visit, start_op_id: queueBundle(visit, buildStartBundle(visit)) }, 'pending'),
  );
}

/** Queues nothing: the end bundle carries the change, unless that has gone. False for an unknown visit. */
export function updateVisitLocal(idOrServerId: string, patch: Partial<CallFields>): boolean {
  const row = getLocalVisit(idOrServerId);
  if (row) revise(merged(row.data, patch), row.data.ended_at ? row.sync_status : 'pending');
  return row !== null;
}

/** The server has accepted an earlier end. */
export function keepCorrectedEnd(idOrServerId: string, endedAt: string): void {
  const row = getLocalVisit(idOrServerId);
  if (!row) return;
  save({ ...merged(row.data, { metadata: { end_corrected: { at: nowIso() } } }), ended_at: endedAt }, row.sync_status);
}

interface VoiceNotesChange {
  readonly notes?: string | null;
  readonly patch: JsonRecord;
  readonly nextVisitAt?: string | null;
}

/** What a dictation left empty stays as it is. */
export const applyVoiceNotesLocal = (idOrServerId: string, { notes, patch, nextVisitAt }: VoiceNotesChange): boolean =>
  updateVisitLocal(idOrServerId, {
    notes: notes ?? undefined,
    next_visit_at: nextVisitAt ?? undefined,
    metadata: patch,
  });

/** For a position that was found late. It fills what is empty and replaces nothing. */
export function patchVisitGps(idOrServerId: string, phase: VisitPhase, place: Place, fence: Fence): void {
  const row = getLocalVisit(idOrServerId);
  if (!row) return;
  const found = Object.entries(placeFields(phase, place, fence));
  const missing = found.filter(([field]) => (row.data[field as keyof LocalVisit] ?? null) === null);
  revise({ ...row.data, ...Object.fromEntries(missing) }, row.sync_status);
}

interface VisitEnd {
  readonly fields?: Partial<CallFields>;
  readonly endedAt?: string;
  readonly meta?: JsonRecord;
  readonly end?: Partial<Place> & Fence;
}

function closed<Result>(write: () => Result): Result {
  const result = getDb().transaction(write);
  stopCallWatch(signedInId());
  showVisitClosed();
  return result;
}

/** Null for an unknown visit. */
export function endVisitLocal(idOrServerId: string, ending: VisitEnd): LocalVisitRow | null {
  const row = getLocalVisit(idOrServerId);
  if (!row) return null;
  const { fields = {}, endedAt = nowIso(), meta, end = {} } = ending;
  const visit: LocalVisit = {
    ...merged(merged(row.data, fields), { metadata: meta }),
    ...placeFields('end', end, end),
    ended_at: row.data.ended_at ?? endedAt,
    status: 'completed',
  };
  return closed(() => save({ ...visit, end_op_id: queueBundle(visit, buildEndBundle(visit)) }, 'pending'));
}

/** Another phone has ended the visit that is open here. The form adds what was filled in here, also without a network. */
export const adoptServerEnd = (row: LocalVisitRow, there: VisitFacts): void =>
  void closed(() => save({ ...row.data, ...there }, 'synced'));

/** False for a visit that is unknown or completed. */
export function cancelVisitLocal(idOrServerId: string): boolean {
  const row = getLocalVisit(idOrServerId);
  if (!row || row.data.status === 'completed') return false;
  closed(() => {
    queueFieldRow({
      entity: 'visit',
      operation: 'crm_cancel_visit',
      clientUuid: row.id,
      payload: { client_uuid: row.id },
      // a start that waits for its client would be passed, and then open a visit that nobody ends
      dependsOn: [row.data.start_op_id],
    });
    save({ ...row.data, status: 'cancelled', ended_at: row.data.ended_at ?? nowIso() }, 'synced');
  });
  return true;
}
