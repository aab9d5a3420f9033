/*
 * Serves an employee's plan for today and takes additions to it. The clients are gathered from
 * several sources into one map, where the first reason given to a client stays and the order of
 * insertion becomes the order of the plan. The rows, with their distance and whether they are
 * done, are then built from that map. An addition goes into the same store of planned visits that
 * the plan reads, so the next request for the plan finds it.
 */
import { addDays } from '../../../../src/core/format/days';
import { metresBetween } from '../../../../src/core/format/metresBetween';
import type { State } from '../../area';
import { clientOf } from '../../company/clients';
import { flagsOf } from '../../company/flags';
import { visitById, visitsOf } from '../../company/visits';
import { refuse, refuseFields } from '../../http/refuse';
import { baghdadDay, dayAt } from '../../sampleTime';
import { clientTypeOf } from '../clientType';
import { fieldRoute } from '../fieldRoute';
import { lastVisitDays, missedOf, plannedFor, plannedOf, reminderDaysOf, roundOf } from './plannedVisits';

const OVERDUE_ROWS = 3;

/** The days that the employee has picked for clients: by a reminder, or at the end of the last visit. */
function pickedDays(state: State, rep: string): readonly (readonly [client: string, day: string])[] {
  const visits = visitsOf(state, { employees: [rep], to: dayAt(state, -1) });
  const next = visits.flatMap(({ client_id, next_visit_at: at }) =>
    at ? [[client_id, baghdadDay(Date.parse(at))] as const] : [],
  );
  const reminders = [...reminderDaysOf(state)]
    .filter(([key]) => key.startsWith(`${rep}/`))
    .map(([key, day]) => [key.slice(rep.length + 1), day] as const);
  // A later pair replaces the day of an earlier one for the same client, so a reminder overrides a
  // day picked at a visit. The order of the two lists decides this.
  return [...new Map([...next, ...reminders])];
}

/**
 * An entry that is done still counts; one that was moved does not.
 */
const plannedToday = (state: State, rep: string) =>
  [...plannedOf(state).values()].filter(
    ({ rep_id, planned_date, status }) => rep_id === rep && planned_date === dayAt(state) && status !== 'moved',
  );

/** Why each client is in today's plan. Today's visits change nothing here, so a row that is done stays. */
function reasonsOf(state: State, rep: string, last: ReadonlyMap<string, string>): ReadonlyMap<string, string> {
  const today = dayAt(state);
  const reasons = new Map<string, string>();
  // Unknown clients and those that have a reason already drop out before the cut, so `most` is
  // spent on new rows.
  function add(reason: string, clients: readonly string[], most = Infinity): void {
    const ids = clients.flatMap((id) => clientOf(state, id)?.id ?? []).filter((id) => !reasons.has(id));
    for (const id of ids.slice(0, most)) reasons.set(id, reason);
  }
  // A visit on the picked day or later settles the pick: for a pick of 2026-04-03, a last visit on
  // 04-02 keeps it and one on 04-03 drops it.
  const picked = pickedDays(state, rep).filter(([client, day]) => day <= today && (last.get(client) ?? '') < day);
  const flags = [...flagsOf(state).values()].filter(
    ({ employee_id, status, business_day }) => employee_id === rep && status === 'open' && business_day < today,
  );
  const round = roundOf(state, rep)
    .filter(({ closed, lat }) => !closed && lat !== null)
    .map(({ id }) => id);
  const lastOf = (id: string) => last.get(id) ?? '';

  add(
    'picked',
    picked.flatMap(([client, day]) => (day === today ? client : [])),
  );
  // The picks of today have their reason by now, so only those of earlier days get this one.
  add(
    'picked_overdue',
    picked.map(([client]) => client),
  );
  add(
    'added',
    plannedToday(state, rep).map(({ client_id }) => client_id),
  );
  // Visits count up to yesterday here. With the default, a visit of today would take its row out
  // of the plan.
  add(
    'carried',
    missedOf(state, rep, today, addDays(today, -1)).map(({ client_id }) => client_id),
  );
  add(
    'flagged',
    flags.flatMap(({ visit_ids: [id = ''] }) => visitById(state, id)?.client_id ?? []),
    1,
  );
  add(
    'new',
    round.filter((id) => !last.has(id)),
    1,
  );
  // Those with the oldest last visit come first, so the cut keeps the clients that have waited
  // longest.
  add(
    'overdue',
    round.filter((id) => last.has(id)).toSorted((a, b) => lastOf(a).localeCompare(lastOf(b))),
    OVERDUE_ROWS,
  );
  return reasons;
}

function planOf(state: State, rep: string, near: string | null) {
  // Without `near` this gives lat 0 and lng NaN. The test on the sum below catches NaN in either
  // one and leaves the distance null.
  const [lat = NaN, lng = NaN] = (near ?? '').split(',').map(Number);
  const last = lastVisitDays(state, rep, dayAt(state, -1));
  // Unlike `last`, this takes in today, and so decides `done` without touching the reasons.
  const untilNow = lastVisitDays(state, rep);
  // Not limited to this employee: a client that is 'new' to them has `first_visit` false once a
  // colleague has completed a visit there.
  const visited = new Set(visitsOf(state).flatMap((visit) => (visit.status === 'completed' ? visit.client_id : [])));
  return [...reasonsOf(state, rep, last)].flatMap(([id, reason], at) => {
    const client = clientOf(state, id);
    if (!client) return [];
    const pin = client.lat === null || client.lng === null ? null : { lat: client.lat, lng: client.lng };
    return {
      client_id: id,
      name: client.name,
      arabic_name: client.arabic_name,
      client_type: clientTypeOf(client),
      lat: client.lat,
      lng: client.lng,
      first_visit: !visited.has(id),
      distance_m: pin && Number.isFinite(lat + lng) ? Math.round(metresBetween({ lat, lng }, pin)) : null,
      ord: at + 1,
      done: untilNow.get(id) === dayAt(state),
      reason,
    };
  });
}

export const planRoutes = [
  fieldRoute('GET', '/field/plan', ({ state, query, caller }) => ({
    body: { date: dayAt(state), items: planOf(state, caller.person.id, query.get('near')) },
  })),
  fieldRoute('POST', '/field/plan/edit', ({ state, body, caller: { person } }) => {
    if (body['action'] !== 'add') refuseFields([{ field: 'action', code: 'invalid' }]);
    const client = clientOf(state, String(body['client_id'])) ?? refuse(404, 'not_found');
    const row = plannedFor(person.id, client.id, dayAt(state));
    // Adding a client twice on one day keeps the first row and gives the same answer.
    if (!plannedToday(state, person.id).some(({ client_id }) => client_id === client.id))
      plannedOf(state).set(row.id, row);
    return { body: {} };
  }),
];
