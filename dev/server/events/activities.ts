/*
 * Keeps reports of staff activities and serves the routes that list, post, correct and show them.
 * A posted or corrected body goes through save, which checks it and stores it as pending with
 * putActivity; a decision stores through putActivity too, so photo access is set on each path.
 * Once decideActivity has moved a report out of pending, its poster can no longer correct it.
 */
import { type Ask, type Json, type State, perState } from '../area';
import { makeLink, shareFile } from '../core/files';
import { once } from '../http/once';
import { fault, refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { served, serves } from '../http/served';
import { notify } from '../inbox/notify';
import { BRANDS, isOwner, type Person } from '../people';
import { dayAt, monthAt } from '../sampleTime';
import { hasBrand } from './events';
import { photoFaults, titleFaults } from './faults';

export interface Activity {
  readonly id: string;
  readonly poster: Person;
  readonly status: string;
  readonly title: string;
  readonly brand_id: string;
  readonly activity_date: string;
  readonly notes: string | null;
  readonly photo_file_ids: readonly string[];
}

export const activitiesOf = perState(() => new Map<string, Activity>());

/** Of those who owe a post every month. */
export const POSTING_ROLES: Readonly<Record<string, string>> = { country_manager: 'cm', product_manager: 'pm' };

/**
 * The rule given for each photo admits owners and the poster. Corrections and decisions keep the
 * poster, so the rule stays right for later copies.
 */
export function putActivity(state: State, report: Activity): Activity {
  activitiesOf(state).set(report.id, report);
  for (const id of report.photo_file_ids) shareFile(state, id, (person) => isOwner(person) || person === report.poster);
  return report;
}

function shown(ask: Ask, report: Activity, reader: Person): Json {
  const { id, poster, status, title, notes } = report;
  return {
    id,
    title,
    notes,
    status,
    date: report.activity_date,
    editable: poster === reader && status === 'pending',
    brand: BRANDS.find((brand) => brand.id === report.brand_id),
    poster: { employee_id: poster.id, name: poster.name },
    photos: report.photo_file_ids.map((file) => ({ file_id: file, url: makeLink(ask, file, 'download') })),
  };
}

/**
 * A correction replaces the report instead of merging: only the id carries over, so a body without
 * notes clears them. A new id comes from the map's size, act-104 after four reports, and is unique
 * only while none is removed.
 */
function save(state: State, poster: Person, body: Json, before?: Activity): Activity {
  const { title, brand_id: brand, activity_date: day, notes, photo_file_ids: ids } = body;
  const report = {
    id: before?.id ?? `act-${100 + activitiesOf(state).size}`,
    poster,
    status: 'pending',
    title: String(title),
    brand_id: String(brand),
    activity_date: String(day),
    notes: typeof notes === 'string' ? notes : null,
    photo_file_ids: Array.isArray(ids) ? ids.map(String) : [],
  };
  // Days compare as text, and both bounds pass: today and 30 days ago. A missing day becomes the
  // text 'undefined', which sorts after digits and so is out of range.
  const faults = [
    ...titleFaults(title),
    ...fault(!hasBrand(poster, brand), 'brand_id', 'brand_not_allowed'),
    ...fault(
      report.activity_date < dayAt(state, -30) || report.activity_date > dayAt(state),
      'activity_date',
      'date_out_of_range',
    ),
    ...fault((report.notes?.length ?? 0) > 2000, 'notes', 'too_long'),
    ...photoFaults(state, poster, report.photo_file_ids, before?.photo_file_ids),
  ];
  return faults.length > 0 ? refuseFields(faults) : putActivity(state, report);
}

/**
 * Someone else's report gives the same 404 as a missing one. Posters are compared by identity, so
 * a record must hold the state's own Person object.
 */
function own(state: State, person: Person, id: string): Activity {
  const report = activitiesOf(state).get(id);
  return report?.poster === person ? report : refuse(404, 'not_found');
}

const posting = [
  signedIn('GET', '/activities/mine', (ask) => {
    const { state, caller } = ask;
    const reports = [...activitiesOf(state).values()]
      .filter(({ poster }) => poster === caller.person)
      .toSorted((a, b) => b.activity_date.localeCompare(a.activity_date));
    // Counts cover the current month only, while rows hold every report of the caller.
    const count = (status: string) =>
      reports.filter((each) => each.status === status && each.activity_date.startsWith(monthAt(state))).length;
    const counts = { approved: count('approved'), pending: count('pending'), rejected: count('rejected') };
    return { body: { rows: reports.map((report) => shown(ask, report, caller.person)), counts } };
  }),
  signedIn('POST', '/activities', (ask) => {
    const {
      state,
      body,
      caller: { person },
    } = ask;
    const id = once(state, person, body['client_uuid'], () => save(state, person, body).id);
    return { body: shown(ask, own(state, person, id), person) };
  }),
  signedIn('PATCH', '/activities/:id', (ask, { id }) => {
    const { person } = ask.caller;
    const before = own(ask.state, person, id);
    // A decided report is frozen; the conflict carries the current record for the client to show.
    if (before.status !== 'pending') refuse(409, 'conflict', { current: shown(ask, before, person) });
    return { body: shown(ask, save(ask.state, person, ask.body, before), person) };
  }),
];

/**
 * '/activities/mine' has to precede '/activities/:id', which would match it too. The last route
 * stands outside served because either of two capabilities opens it.
 */
export const activityRoutes = [
  ...posting.map((route) => served('activities.post', route)),
  signedIn('GET', '/activities/:id', (ask, { id }) => {
    const {
      state,
      caller: { person },
    } = ask;
    const approves = serves(state, person, 'activities.approve');
    if (!approves && !serves(state, person, 'activities.post')) refuse(404, 'not_found', { reason: 'not_served' });
    // For an approver with an unknown id the left side is undefined, and own answers 404.
    const report = (approves && activitiesOf(state).get(id)) || own(state, person, id);
    return { body: shown(ask, report, person) };
  }),
];

export function decideActivity(state: State, { id, decision, reason = null }: Json): void {
  const report = activitiesOf(state).get(String(id)) ?? refuse(404, 'not_found');
  // Any decision other than 'reject' approves, a missing one included.
  const status = decision === 'reject' ? 'rejected' : 'approved';
  putActivity(state, { ...report, status });
  notify(state, report.poster.id, {
    kind: 'activity.decided',
    category: 'activities',
    entity_ref: `activity:${report.id}`,
    params: { status, reason },
  });
}
