import { orElse } from '@/core/async/quietly';
import type { JsonRecord } from '@/core/feature/parse';
import { getDb } from '@/core/storage/offlineDb';
import { deleteLocal, getLocal, listLocal, type LocalRow, upsertLocal } from '@/core/sync/outbox/localRows';
import { newUuid } from '@/core/sync/outbox/outbox';

import { type CrmOperation, queueFieldRow } from '../base/fieldQueue';
import { invalidate } from '../base/invalidate';
import { localDateStr, localMidnight } from '../base/localDays';
import { pendingCreateOp } from '../base/pendingCreateOp';
import { hasEnded, listLocalVisits } from './localVisits';
import { openRowsAbout, PLAN_ENTITY, PLANNED } from './planned/planRows';
import { findLocal } from './store/fieldRows';

const KEEP_DAYS = 30;

interface PlanChange {
  /** 2026-03-05, by the phone's calendar. */
  readonly planned_date: string;
  /** "planned", "done", "moved" and the like. */
  readonly status: string;
  readonly visit_id: string | null;
}

/** What a row shows of its client. */
type PlannedClient = JsonRecord & { readonly id: string };

export interface LocalPlannedVisit extends PlanChange {
  /** Empty for an entry that no phone has made. */
  readonly client_uuid: string;
  readonly client_id: string;
  readonly client: PlannedClient | null;
  readonly source: string;
}
type LocalPlannedRow = LocalRow<LocalPlannedVisit>;

/** A row of the table "crm_planned_visits". */
export interface ServerPlannedRow extends PlanChange {
  readonly id: string;
  readonly client_uuid_offline?: string | null;
  readonly client_id?: string | null;
  readonly client?: PlannedClient | null;
  readonly source: string;
}

/** The plan entries that the phone keeps, the last written first. */
export const listLocalPlannedVisits = (): LocalPlannedRow[] => orElse(() => listLocal<LocalPlannedVisit>(PLANNED), []);

export const getLocalPlannedVisit = (id: string): LocalPlannedRow | null =>
  orElse(() => getLocal<LocalPlannedVisit>(PLANNED, id), null);

const findLocalPlannedByServer = (row: ServerPlannedRow): LocalPlannedRow | null =>
  getLocalPlannedVisit(row.client_uuid_offline ?? '') ??
  orElse(() => findLocal<LocalPlannedVisit>(PLANNED, row.id), null);

/** Every row about a new client waits for its creation: one that did not would pass those that do. */
const queue = (operation: CrmOperation, payload: object, clientId: string): void =>
  void queueFieldRow({ entity: PLAN_ENTITY, operation, payload, dependsOn: [pendingCreateOp(clientId)] });

const toUpsert = ({ client_uuid, client_id, planned_date, source, status, visit_id }: LocalPlannedVisit) => ({
  client_uuid,
  client_id,
  planned_date,
  source,
  status,
  visit_id,
});

function change<Result>(write: () => Result): Result {
  const result = getDb().transaction(write);
  invalidate('planned-visits');
  return result;
}

/** Answers how many were added: a client is planned once a day. */
export function addPlannedVisitsLocal(
  items: readonly { readonly client: PlannedClient; readonly date: string; readonly source: string }[],
): number {
  const standing = listLocalPlannedVisits().filter(({ data }) => data.status !== 'moved');
  const taken = new Set(standing.map(({ data }) => `${data.client_id}|${data.planned_date}`));
  // the entries of a client that is not on the server yet go by themselves, and hold up no others
  const batches = new Map<string, LocalPlannedVisit[]>();
  return change(() => {
    for (const { client, date, source } of items) {
      if (taken.has(`${client.id}|${date}`)) continue;
      taken.add(`${client.id}|${date}`);
      const facts = { client_id: client.id, client, planned_date: date, source };
      const entry = { client_uuid: newUuid(), ...facts, status: 'planned', visit_id: null };
      upsertLocal(PLANNED, entry.client_uuid, entry, 'pending');
      const waitsFor = pendingCreateOp(client.id) ? client.id : '';
      batches.set(waitsFor, [...(batches.get(waitsFor) ?? []), entry]);
    }
    for (const [clientId, entries] of batches) queue('planned_visit_upsert', { rows: entries.map(toUpsert) }, clientId);
    return [...batches.values()].flat().length;
  });
}

/** False for an unknown entry. A null that is given is applied. */
export function updatePlannedVisitLocal(id: string, patch: Partial<PlanChange>): boolean {
  const row = getLocalPlannedVisit(id);
  if (!row) return false;
  const { planned_date = row.data.planned_date, status = row.data.status, visit_id = row.data.visit_id } = patch;
  const changed = { planned_date, status, visit_id };
  const entry = { ...row.data, ...changed };
  change(() => {
    upsertLocal(PLANNED, id, entry, 'pending');
    if (entry.client_uuid === id) queue('planned_visit_upsert', { rows: [toUpsert(entry)] }, entry.client_id);
    else if (row.server_id) queue('planned_visit_patch', { id: row.server_id, patch: changed }, entry.client_id);
  });
  return true;
}

export function deletePlannedVisitLocal(id: string): void {
  const row = getLocalPlannedVisit(id);
  if (!row) return;
  const which = row.server_id ? { id: row.server_id } : { client_uuid: row.data.client_uuid || id };
  change(() => {
    deleteLocal(PLANNED, id);
    queue('planned_visit_delete', which, row.data.client_id);
  });
}

/** The server still lists an entry that was deleted on the phone. A screen leaves it out. */
const isDeleteWaiting = (row: ServerPlannedRow): boolean =>
  openRowsAbout([row.id, row.client_uuid_offline]).some(({ operation }) => operation === 'planned_visit_delete');

/** Keeps a copy of the server's entry and answers its id on the phone. An unsent change wins, a deletion too. */
export function adoptServerPlannedRow(row: ServerPlannedRow): string {
  const local = findLocalPlannedByServer(row);
  const id = local?.id ?? (row.client_uuid_offline || row.id);
  if (local ? local.sync_status !== 'synced' : isDeleteWaiting(row)) return id;
  const entry: LocalPlannedVisit = {
    client_uuid: row.client_uuid_offline ?? '',
    client_id: row.client_id ?? '',
    client: row.client ?? local?.data.client ?? null,
    planned_date: row.planned_date,
    source: row.source,
    status: row.status,
    visit_id: row.visit_id,
  };
  orElse(() => upsertLocal(PLANNED, id, entry, 'synced', row.id), null);
  return id;
}

/** The end of a visit marks only the entries that the phone has by then. */
function markVisited(ids: ReadonlySet<string>): void {
  const open = [...ids].flatMap((id) => getLocalPlannedVisit(id) ?? []).filter(({ data }) => data.status === 'planned');
  const visits = open.length > 0 ? orElse(listLocalVisits, []).filter(hasEnded) : [];
  for (const { id, data } of open) {
    const visit = visits.find(
      ({ data: { client_id, ended_at } }) =>
        client_id === data.client_id && localDateStr(new Date(ended_at ?? '')) === data.planned_date,
    );
    if (visit) updatePlannedVisitLocal(id, { status: 'done', visit_id: visit.server_id ?? data.visit_id });
  }
}

/**
 * Takes in the server's answer for some days. `settled` are the entries of those days that were synced when it was
 * asked: one that a whole answer lacks was removed elsewhere.
 */
export function adoptServerPlan(rows: readonly ServerPlannedRow[], settled: readonly LocalPlannedRow[]): void {
  getDb().transaction(() => {
    const listed = new Set(rows.map(adoptServerPlannedRow));
    markVisited(listed);
    for (const { id, data } of settled.filter((row) => !listed.has(row.id))) {
      const now = getLocalPlannedVisit(id);
      if (now?.sync_status === 'synced' && now.data.planned_date === data.planned_date) deleteLocal(PLANNED, id);
    }
  });
}

export function markPlannedDoneForClientToday(clientId: string, visitId: string | null): void {
  const today = localDateStr();
  const row = listLocalPlannedVisits().find(
    ({ data }) => data.client_id === clientId && data.planned_date === today && data.status === 'planned',
  );
  if (row) updatePlannedVisitLocal(row.id, { status: 'done', visit_id: visitId ?? row.data.visit_id });
}

/** Deletes what is long past, but never an entry that the server lacks. */
export function pruneOldPlannedVisits(): void {
  const cutoff = localDateStr(localMidnight(undefined, -KEEP_DAYS));
  for (const { id, sync_status, data } of listLocalPlannedVisits()) {
    if (sync_status === 'synced' && data.planned_date < cutoff) orElse(() => deleteLocal(PLANNED, id), null);
  }
}
