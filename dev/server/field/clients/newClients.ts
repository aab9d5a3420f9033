/*
 * Takes in clients that employees add in the field, lists the assignments awaiting a decision, and
 * carries those decisions out. Adding one stores three records: the client, its birth record with
 * the sign proof, and a waiting assignment that joins the client to the employee. The list
 * rebuilds one row from those three, with similar clients beside it. A decision then moves the
 * pending visits, rewrites or deletes the assignment, and may change the client itself. Both the
 * list and the decision pick assignments by the status "waiting", so that value must stay the same
 * in all places.
 */
import { randomUUID } from 'node:crypto';

import { trimmedOf } from '../../../../src/core/feature/parse';
import { metresBetween } from '../../../../src/core/format/metresBetween';
import { type Ask, type Json, type State, perState } from '../../area';
import { nowOf } from '../../company/calendar';
import { clientIdOf } from '../../company/clientId';
import { areasOf, assignmentsOf, clientsOf, holdersOf } from '../../company/clients';
import type { Point, Quarter } from '../../company/places';
import type { Assignment, Client } from '../../company/records';
import { SPECIALITIES } from '../../company/specialities';
import { putVisit, visitsOf } from '../../company/visits';
import { refuse } from '../../http/refuse';
import { type Person, idOf, personOf } from '../../people';
import { fieldRoute } from '../fieldRoute';
import { assignmentNamed } from '../lists/assignmentNumbers';
import { type Proof, proofOf, tellDecided, tellManager } from './changeRequests';
import {
  areaOf,
  assignmentsBy,
  changeClient,
  decidesFor,
  distanceOf,
  invalid,
  knownClient,
  pinOf,
  shownName,
  specialityOf,
  textIn,
} from './listing';
import { pictureLink } from './signPicture';
import { matchesOf, twinsOf } from './twins';

const KINDS = ['doctor', 'pharmacy', 'beauty_center', 'store'] as const;

/**
 * What is known of the adding itself, kept apart from the client record. A client without an entry
 * here was not added this way.
 */
interface Birth {
  readonly maker: string;
  readonly sign: Proof;
  readonly offline: boolean;
}

/** The clients that representatives have added, by id. */
const birthsOf = perState((state) => {
  const client = knownClient(state, clientIdOf(28));
  const taken_at = assignmentsOf(state).get('a-1007-28')?.created_at;
  // The seeded sign is put on the client's own pin, with the assignment's creation time as the
  // moment it was taken.
  const sign = { ...(pinOf(client) as Point), file_id: null, accuracy_m: 9, taken_at, mocked: false };
  return new Map<string, Birth>([[client.id, { maker: idOf(1007), sign, offline: false }]]);
});

/**
 * Builds the record without storing it, so that the twin check can run on a finished client first.
 * A kind outside the list becomes "other" instead of being refused.
 */
function clientIn(state: State, id: string, pin: Point, body: Json): Client {
  const areas = [...areasOf(state).values()];
  const area = areas.find((each) => each.id === body['area_id']);
  // The nearest area only lends its province when the given area is unknown; area_id then stays
  // null, so that no area is claimed which nobody chose.
  const [nearest] = areas.toSorted((a, b) => metresBetween(pin, a) - metresBetween(pin, b)) as [Quarter];
  // A speciality that matches an Arabic or English name is stored as its code; other text is kept
  // as it was typed.
  const speciality = trimmedOf(body['speciality']);
  return {
    id,
    name: textIn(body, 'name', 1, 200),
    arabic_name: trimmedOf(body['arabic_name']),
    kind: KINDS.find((kind) => kind === body['client_kind']) ?? 'other',
    speciality: SPECIALITIES.find(({ ar, en }) => ar === speciality || en === speciality)?.code ?? speciality,
    class: null,
    phone: trimmedOf(body['phone']),
    area_id: area?.id ?? null,
    province_code: (area ?? nearest).province,
    ...pin,
    location_status: 'proposed',
    clinics: [],
    cust_acc: null,
    depot: null,
    over_warning: false,
    closed: false,
    merged_into: null,
  };
}

/**
 * One shape for both comparisons: the check before a client is stored and the similar clients
 * shown to whoever decides.
 */
const likenessOf = (client: Client) => ({ name: shownName(client), phone: client.phone, near: pinOf(client) });

/** The id is the client UUID, so a repeat finds its client. "exists" uses no UUID up. */
function create(state: State, person: Person, body: Json) {
  const id = textIn(body, 'client_uuid', 36, 36).toLowerCase();
  // Must come before the conflict check: a repeat by the same person finds the id already taken by
  // their own first attempt. An id taken in any other way is a conflict.
  if (birthsOf(state).get(id)?.maker === person.id) return { status: 'created', id };
  if (clientsOf(state).has(id)) refuse(409, 'conflict');
  const pin = pinOf(body) ?? invalid('lat');
  const sign = proofOf(state, person, pin, (body['sign'] ?? {}) as Json, 'sign');
  const client = clientIn(state, id, pin, body);
  // Only a literal true in "keep" passes over this check. The test counts all twins, while the
  // answer lists just the strong matches. Returning before the writes below lets the same request
  // come again with "keep" set.
  if (body['keep'] !== true && twinsOf(state, likenessOf(client)).length > 0)
    return { status: 'exists', items: matchesOf(state, person, likenessOf(client)).filter(({ strong }) => strong) };

  clientsOf(state).set(id, client);
  // The client and its birth share one id; the repeat check above and the waiting list both rely
  // on that.
  birthsOf(state).set(id, { maker: person.id, sign, offline: body['offline'] === true });
  const wish = { id: randomUUID(), client_id: id, employee_id: person.id, created_at: nowOf(state) };
  assignmentsOf(state).set(wish.id, { ...wish, status: 'waiting', group: 'main' });
  tellManager(state, person, `client_assignment:${wish.id}`);
  return { status: 'created', id };
}

/**
 * By now the client is stored and can turn up as its own twin, hence the identity filter.
 * "on_list" refers to the requester's assignments, not to those of the person reading the list.
 */
function similarTo(state: State, client: Client, requester: string) {
  const own = assignmentsBy(state, requester);
  return twinsOf(state, likenessOf(client))
    .filter((twin) => twin.client !== client)
    .map(({ client: twin, reason }) => ({
      id: twin.id,
      name: shownName(twin),
      reason,
      level: reason === 'same_phone' ? 'certain' : 'probable',
      distance_m: distanceOf(twin, pinOf(client)),
      on_list: own.has(twin.id),
    }));
}

/** New clients, and known ones that somebody has visited off their list. */
export function waitingClients(ask: Ask, person: Person) {
  const { state } = ask;
  const waiting = [...assignmentsOf(state).values()].filter(
    ({ status, employee_id }) => status === 'waiting' && decidesFor(state, person, employee_id),
  );
  // A map keeps insertion order, so reversing it puts the latest additions first.
  return waiting.toReversed().map(({ id, client_id, employee_id, created_at }) => {
    const client = knownClient(state, client_id);
    // A known client has no birth record, so it gets offline false, no rep_at and no photos.
    const { sign, offline = false } = birthsOf(state).get(client.id) ?? {};
    return {
      assignment_id: id,
      client_id: client.id,
      name: client.name,
      arabic_name: client.arabic_name,
      kind: client.kind,
      speciality: specialityOf(client)?.ar ?? client.speciality,
      area: areaOf(state, client)?.ar ?? null,
      phone: client.phone,
      requester: personOf(state, employee_id).name.ar,
      created_at,
      lat: client.lat,
      lng: client.lng,
      accuracy_m: sign?.accuracy_m ?? null,
      offline,
      locked: client.location_status === 'verified',
      rep_at: sign ? { ...pinOf(sign), accuracy_m: sign.accuracy_m, distance_m: distanceOf(client, sign) } : null,
      photos: sign ? [{ ...sign, url: pictureLink(ask, sign.file_id), kind: 'place_front' }] : [],
      similar: similarTo(state, client, employee_id),
    };
  });
}

/**
 * Settles one assignment. The caller has already checked the action and the right to decide.
 * Removing leaves the client record itself in place.
 */
function settle(state: State, assignment: Assignment, { action, location, twin_id: twinId }: Json): void {
  const { id, employee_id: employee } = assignment;
  const client = knownClient(state, assignment.client_id);
  // Taken before the assignment is rewritten below, so that the requester's own approval is not
  // counted as a holder.
  const isNew = birthsOf(state).has(client.id) && holdersOf(state, client.id).length === 0;
  const target = action === 'link_existing' ? knownClient(state, twinId) : client;
  const outside_list = action === 'remove' ? 'rejected' : 'approved';
  // Only this employee's pending visits to this client move; visits with another outside_list
  // value stay as they are.
  for (const visit of visitsOf(state, { employees: [employee], client: client.id }))
    if (visit.outside_list === 'pending') putVisit(state, { ...visit, client_id: target.id, outside_list });

  // When the employee already holds the target, the waiting assignment is deleted too; keeping it
  // would leave two for the same pair.
  if (action === 'remove' || holdersOf(state, target.id).includes(employee)) assignmentsOf(state).delete(id);
  else assignmentsOf(state).set(id, { ...assignment, client_id: target.id, status: 'active' });
  if (isNew && target !== client) changeClient(state, client.id, { merged_into: target.id });
  // Without a location the spread adds no coordinates, so the client keeps its own pin and that
  // pin becomes verified.
  if (isNew && action === 'approve')
    changeClient(state, client.id, { ...pinOf(location ?? {}), location_status: 'verified' });
  tellDecided(state, employee, target.id);
}

/** By their ids, or all of one employee. What is decided already is passed over. */
function decide(state: State, person: Person, body: Json): number {
  const { action, ids, all_for: employee } = body;
  if (action !== 'approve' && action !== 'remove' && action !== 'link_existing') invalid('action');
  // Either an employee or a list of at most 500 ids is required. When both are given, the
  // selection is their union.
  if (!employee && !(Array.isArray(ids) && ids.length <= 500)) invalid('ids');
  // The result is not used: the call makes an unknown twin fail before any assignment has been
  // settled.
  if (action === 'link_existing') knownClient(state, body['twin_id']);
  const wanted = new Set(Array.isArray(ids) ? ids.map((id) => assignmentNamed(state, id)) : []);
  const waiting = [...assignmentsOf(state).values()].filter(
    ({ id, status, employee_id }) => status === 'waiting' && (wanted.has(id) || employee_id === employee),
  );
  // All or nothing: one assignment outside the person's authority refuses the whole batch. An
  // empty selection passes and gives 0.
  if (!waiting.every(({ employee_id }) => decidesFor(state, person, employee_id))) refuse(403, 'forbidden');
  for (const assignment of waiting) settle(state, assignment, body);
  return waiting.length;
}

export const newClientRoutes = [
  fieldRoute('POST', '/field/clients/new', ({ state, body, caller }) => ({ body: create(state, caller.person, body) })),
  fieldRoute('POST', '/field/assignments/decide', ({ state, body, caller }) => ({
    body: { changed: decide(state, caller.person, body) },
  })),
];
