/*
 * Holds the planned visits and reminders of the dev server, starting from a few samples. The day
 * plan and the hosted table work on the same map of rows, so what one writes the other reads.
 * Rounds, last visits and missed entries are not stored but worked out from the records at each
 * call.
 */
import { randomUUID } from 'node:crypto';

import { addDays } from '../../../../src/core/format/days';
import { type State, perState } from '../../area';
import { firstDayOf, workdayUpTo } from '../../company/calendar';
import { clientIdOf } from '../../company/clientId';
import { assignmentsOf, clientOf } from '../../company/clients';
import type { Client } from '../../company/records';
import { visitsOf } from '../../company/visits';
import { tablesOf } from '../../hosted/tables';
import { idOf } from '../../people';
import { hasCrm, seesWorkOf } from '../fieldRoute';

/**
 * The rows made here all carry this tenant, and it is the single row of the `tenants` table below.
 */
const TENANT = '7e000000-0000-4000-8000-000000000001';
const MISSED_DAYS = 14;

export type Planned = {
  readonly id: string;
  readonly tenant_id: string;
  readonly rep_id: string;
  readonly client_id: string;
  readonly planned_date: string;
  readonly source: string;
  readonly status: string;
  readonly visit_id: string | null;
  readonly client_uuid_offline: string | null;
};

/**
 * Only builds the row; the caller has to store it under its `id`. That id is new at each call, so
 * two calls for the same client and day make two different rows.
 */
export const plannedFor = (rep: string, client: string, day: string): Planned => ({
  id: randomUUID(),
  tenant_id: TENANT,
  rep_id: rep,
  client_id: client,
  planned_date: day,
  source: 'manual',
  status: 'planned',
  visit_id: null,
  client_uuid_offline: null,
});

/** The day of an employee's last completed visit, by client. */
export function lastVisitDays(state: State, rep: string, to?: string): ReadonlyMap<string, string> {
  // Without `to`, visits of today count as well. Callers that want the state of this morning pass
  // yesterday.
  const visits = visitsOf(state, { employees: [rep], to }).filter(({ status }) => status === 'completed');
  // For a client with several visits the last one in the list wins, so this needs them in order of
  // time.
  return new Map(visits.map((visit) => [clientOf(state, visit.client_id)?.id ?? '', visit.business_day]));
}

/** The clients that an employee visits in turn. */
export const roundOf = (state: State, rep: string): readonly Client[] =>
  [...assignmentsOf(state).values()]
    .filter(({ employee_id, status, group }) => employee_id === rep && status === 'active' && group === 'main')
    .flatMap(({ client_id }) => clientOf(state, client_id) ?? []);

/** Sample clients whom the employee has not seen for a week, from the end of the list. */
function unseen(state: State, rep: string): readonly Client[] {
  const last = lastVisitDays(state, rep);
  const limit = addDays(firstDayOf(state), -7);
  // A client without any completed visit gets the limit itself as its day, is not below it and
  // drops out. With a first day of 2026-04-06 the limit is 03-30: a last visit on 03-29 qualifies,
  // one on 03-30 does not.
  return roundOf(state, rep)
    .filter(({ id }) => (last.get(id) ?? limit) < limit)
    .toReversed();
}

const [SARA, ALI] = [idOf(1003), idOf(1007)];

/** Sara has a visit of today to a client without a pin, and has missed one; Ali has missed two. */
const samplesOf = perState((state) => {
  const today = firstDayOf(state);
  const ago = (days: number) => workdayUpTo(addDays(today, -days));
  const saras = unseen(state, SARA);
  // Two different clients, so that the missed visit and the old reminder give two rows in the day
  // plan.
  const [missed, reminded] = saras.filter(({ lat }) => lat !== null);
  const [first, second] = unseen(state, ALI);
  // An empty list where the samples have no fitting client; `flat` below then drops it.
  const plan = (rep: string, client: Client | undefined, day: string) =>
    client ? plannedFor(rep, client.id, day) : [];
  const planned = [
    plan(
      SARA,
      roundOf(state, SARA).findLast(({ lat }) => lat === null),
      today,
    ),
    plan(SARA, missed, ago(2)),
    plan(ALI, first, ago(1)),
    plan(ALI, second, ago(4)),
  ].flat();
  // One for today and one for an earlier day, which the day plan tells apart as 'picked' and
  // 'picked_overdue'.
  const reminders = [
    [`${SARA}/${clientIdOf(23)}`, today],
    [`${SARA}/${reminded?.id}`, ago(3)],
  ] as const;
  return { planned: new Map(planned.map((row) => [row.id, row])), reminders: new Map<string, string>(reminders) };
});

/** The rows of "crm_planned_visits", by id. */
export const plannedOf = (state: State): Map<string, Planned> => samplesOf(state).planned;
/** The day on which an employee wants to be reminded of a client, by "<employee>/<client>". */
export const reminderDaysOf = (state: State): Map<string, string> => samplesOf(state).reminders;

/** Planned for one of the last days, and not visited since. Newest first. */
export function missedOf(state: State, rep: string, today: string, visitsUpTo = today): readonly Planned[] {
  // Today itself is not missed yet. On 2026-04-06 the window runs from 03-23 to 04-05, both
  // included.
  const open = [...plannedOf(state).values()].filter(
    ({ rep_id, status, planned_date: day }) =>
      rep_id === rep && status === 'planned' && day < today && day >= addDays(today, -MISSED_DAYS),
  );
  const last = open.length > 0 ? lastVisitDays(state, rep, visitsUpTo) : null;
  // A visit on the planned day or later settles the entry, even if its status still says
  // 'planned': for 04-04, a last visit on 04-04 drops it and one on 04-03 keeps it.
  return open
    .filter(({ client_id, planned_date }) => (last?.get(client_id) ?? '') < planned_date)
    .toSorted((a, b) => b.planned_date.localeCompare(a.planned_date));
}

export function addPlanTables(state: State): void {
  tablesOf(state)
    .set('tenants', { rows: [{ id: TENANT }] })
    .set('crm_planned_visits', {
      // A getter, so that each read sees the map as it is then, with entries that the day plan has
      // added since.
      get rows() {
        return [...plannedOf(state).values()];
      },
      shows: (row, person) => seesWorkOf(state, person, String(row['rep_id'])),
      // Narrower than `shows`: rows of others may be visible, but an employee writes only their
      // own, and only for a client that exists.
      mayWrite: (row, person) =>
        hasCrm(person) && row['rep_id'] === person.id && clientOf(state, String(row['client_id'])) !== undefined,
      writable: ['planned_date', 'status', 'visit_id'],
      defaults: () => ({ source: 'manual', status: 'planned', visit_id: null, client_uuid_offline: null }),
      unique: ['client_uuid_offline'],
      relations: { crm_clients: { from: 'client_id' } },
      // No `row` means a deletion, and the id then comes from the row as it was before.
      save(row, before) {
        if (row) plannedOf(state).set(String(row['id']), row as Planned);
        else plannedOf(state).delete(String(before?.['id']));
      },
    });
}
