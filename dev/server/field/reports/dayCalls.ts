/*
 * Shapes single visits and the route of a day for the reports. A call is the short form that
 * stands in a list, the detail adds the place, the distance and whether an order followed, and the
 * route joins the points of a person's work days with the stops made on them. They share the way a
 * client is named and the verdict on whether a visit counts, which is null as long as it is
 * undecided.
 */
import { addDays } from '../../../../src/core/format/days';
import type { Json, State } from '../../area';
import { clientOf } from '../../company/clients';
import { invoicesOf } from '../../company/ledger';
import type { Visit } from '../../company/records';
import { isCounted, minutesOf } from '../../company/visits';
import { workDaysOf } from '../../company/workDays';
import { type Person, personOf } from '../../people';
import { dayAt } from '../../sampleTime';
import { talkOf } from '../comments/threads';
import { visitRowOf } from '../myday/visitReports';
import { isFlagged, visitsMade } from './scope';

/** So long after a visit an order is put down to it. */
const ORDER_DAYS = 3;

/**
 * Where no client is found the three fields are undefined and nothing fails, so callers can spread
 * the result without a check.
 */
export function clientNamed(state: State, id: string | undefined) {
  const client = clientOf(state, id ?? '');
  return { client_id: client?.id, client_name: client?.arabic_name ?? client?.name, client_kind: client?.kind };
}

/** Null while it runs, or waits for its client to be approved. */
export const verdictOf = (visit: Visit): boolean | null =>
  visit.status === 'in-progress' || visit.outside_list === 'pending' ? null : isCounted(visit);

const notesOf = ({ notes, started_at }: Visit) => (notes ? [{ text: notes, at: started_at }] : []);

/**
 * Notes of a visit from the app go out as plain text in app_note, those from another source as a
 * list in notes. A reader has to look at the source first.
 */
export const callOf = (state: State, visit: Visit, viewer: Person): Json => ({
  source: visit.source,
  visit_id: visit.id,
  employee_id: visit.rep_id,
  ...clientNamed(state, visit.client_id),
  day: visit.business_day,
  start_at: visit.started_at,
  end_at: visit.ended_at,
  open: visit.status === 'in-progress',
  closed_by_system: visit.closed_by_system,
  duration_min: minutesOf(visit),
  counted: verdictOf(visit),
  flagged: isFlagged(state, visit),
  not_counted_rule: visit.not_counted_rule,
  ...(visit.source === 'app' ? { app_note: visit.notes } : { notes: notesOf(visit) }),
  ...talkOf(state, visit, viewer),
});

function orderCheckOf(state: State, { client_id: customer, rep_id, business_day: from }: Visit): Json | null {
  if (clientOf(state, customer)?.kind !== 'pharmacy') return null;
  const to = addDays(from, ORDER_DAYS);
  // Only orders that this same representative brought through the channel are looked for. A return
  // does not count, nor does an order from the company itself.
  const orders = invoicesOf(state, {
    source: 'channel',
    from,
    to,
    customer,
    sellers: [rep_id],
    status: ['sale', 'partial'],
  });
  // A visit on the 10th gives the 13th as its last day. Without an order it stays "pending"
  // through the 13th and becomes "no_order" on the 14th.
  return { state: orders.length > 0 ? 'ordered' : to < dayAt(state) ? 'no_order' : 'pending' };
}

export function visitDetailOf(state: State, visit: Visit, viewer: Person): Json {
  const client = clientOf(state, visit.client_id);
  return {
    ...visitRowOf(state, visit),
    employee_id: visit.rep_id,
    rep_name: personOf(state, visit.rep_id).name,
    source: visit.source,
    ended_at: visit.ended_at,
    start: visit.start,
    client_place: { lat: client?.lat, lng: client?.lng },
    distance_m: visit.start?.distance_m,
    in_geofence: visit.start?.in_geofence,
    order_check: orderCheckOf(state, visit),
    notes: notesOf(visit),
    metadata: visit.metadata,
    ...talkOf(state, visit, viewer),
  };
}

export function dayRouteOf(state: State, person: Person, day: string): Json {
  const span = { from: day, to: day };
  const days = workDaysOf(state, { ...span, employees: [person.id] });
  // Several work days on one date are joined into one path, in the order in which workDaysOf gives
  // them.
  const points = days.flatMap(({ route }) => route);
  const [began, ended] = [days[0]?.started_at, days.at(-1)?.ended_at];
  // A start time without any recorded point still gives a start, with the time but no coordinates,
  // because spreading undefined adds nothing. While the last work day has no end time, the end is
  // null.
  return {
    start: began ? { ...points[0], at: began } : null,
    end: ended ? { ...points.at(-1), at: ended } : null,
    stops: visitsMade(state, [person], span).map((visit) => ({
      source: visit.source,
      visit_id: visit.id,
      client_name: clientNamed(state, visit.client_id).client_name,
      start_at: visit.started_at,
      lat: visit.start?.lat,
      lng: visit.start?.lng,
      flagged: isFlagged(state, visit),
    })),
    path: points.map(({ lat, lng }) => [lat, lng]),
  };
}
