import { dayOf, type JsonRecord, listOf, membersOf, recordOf, textOf } from '@/core/feature/parse';
import { captureSession } from '@/core/session/sessionSnapshot';
import { getDb } from '@/core/storage/offlineDb';

import { demandSameSession } from '../../base/fieldUser';
import { readRows } from '../../base/hosted';
import { localDateStr } from '../../base/localDays';
import {
  addPlannedVisitsLocal,
  adoptServerPlan,
  listLocalPlannedVisits,
  type ServerPlannedRow,
  updatePlannedVisitLocal,
} from '../../workday/plannedVisits';

const SELECT =
  'id,client_id,planned_date,source,status,visit_id,client_uuid_offline,client:crm_clients(id,name,arabic_name,client_type,speciality)';
const LIMIT = 500;

export type PlanClient = { readonly id: string } & Readonly<
  Record<'name' | 'arabic_name' | 'client_type' | 'speciality', string | null>
>;

export interface PlannedVisit {
  /** The phone's. */
  readonly id: string;
  readonly client_id: string;
  readonly client: PlanClient;
  readonly planned_date: string;
  readonly status: string;
  readonly pending_sync: boolean;
}

/** All that a plan keeps of a client. */
export const planClientOf = (id: string, client: unknown): PlanClient => ({
  id,
  ...membersOf(recordOf(client), textOf, ['name', 'arabic_name', 'client_type', 'speciality']),
});

export const planFilter = (repId: string, from: string, to: string) => ({
  rep_id: `eq.${repId}`,
  planned_date: `gte.${from}`,
  and: `(planned_date.lte.${to})`,
  limit: LIMIT,
});

function serverRowOf(row: JsonRecord): ServerPlannedRow | null {
  const { id, client_id, source, status, ...rest } = membersOf(row, textOf, [
    'id',
    'client_id',
    'source',
    'status',
    'visit_id',
    'client_uuid_offline',
  ]);
  const day = dayOf(row['planned_date']);
  if (!id || !client_id || !day) return null;
  const client = row['client'] ? planClientOf(client_id, row['client']) : null;
  return { id, client_id, client, planned_date: day, source: source ?? 'manual', status: status ?? 'planned', ...rest };
}

const localBetween = (from: string, to: string) =>
  listLocalPlannedVisits().filter(({ data }) => data.planned_date >= from && data.planned_date <= to);

/** The phone's plan, by day and name. */
export function readLocalPlan(from: string, to: string): PlannedVisit[] {
  const { compare } = new Intl.Collator();
  return localBetween(from, to)
    .map(({ id, sync_status, data: { client_id, client, planned_date, status } }) => ({
      id,
      client_id,
      planned_date,
      status,
      client: planClientOf(client_id, client),
      pending_sync: sync_status !== 'synced',
    }))
    .toSorted(
      (a, b) =>
        Date.parse(a.planned_date) - Date.parse(b.planned_date) || compare(a.client.name ?? '', b.client.name ?? ''),
    );
}

/** Brings the phone's rows up to the server's. `signal` ends it when the plan changes meanwhile: the answer is then old. */
export async function pullPlan(repId: string, from: string, to: string, signal?: AbortSignal): Promise<void> {
  const session = captureSession();
  const settled = localBetween(from, to).filter(({ sync_status }) => sync_status === 'synced');
  const rows = await readRows('crm_planned_visits', {
    select: SELECT,
    order: 'planned_date.asc',
    ...planFilter(repId, from, to),
  });
  demandSameSession(session);
  if (!signal?.aborted)
    adoptServerPlan(
      listOf(rows, (row) => serverRowOf(recordOf(row))),
      rows.length < LIMIT ? settled : [],
    );
}

/** A missed entry stays as "moved". False when the client is planned for that day already. */
export function movePlanned(row: PlannedVisit, day: string): boolean {
  const isTaken = localBetween(day, day).some(
    ({ data }) => data.client_id === row.client_id && data.status !== 'moved',
  );
  if (isTaken) return false;
  const isPast = row.planned_date < localDateStr();
  getDb().transaction(() => {
    if (!updatePlannedVisitLocal(row.id, isPast ? { status: 'moved' } : { planned_date: day }))
      throw new Error('planned_visit_not_found');
    if (isPast) addPlannedVisitsLocal([{ client: row.client, date: day, source: 'manual' }]);
  });
  return true;
}
