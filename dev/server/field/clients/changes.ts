/*
 * Files, lists and decides the requests to change a client. askForChange checks the body, finds a
 * photo for a pin and hands over to fileRequest. decide checks rights and status, lets apply write
 * an approved change to the client, and then stores the decision. The routes answer through
 * viewOf, which compares a pending edit with the client as it is now.
 */
import { recordOf, trimmedOf } from '../../../../src/core/feature/parse';
import { metresBetween } from '../../../../src/core/format/metresBetween';
import type { Ask, Json, State } from '../../area';
import { nowOf } from '../../company/calendar';
import type { Point } from '../../company/places';
import type { Client } from '../../company/records';
import { once } from '../../http/once';
import { refuse } from '../../http/refuse';
import { type Person, personOf } from '../../people';
import { fieldRoute } from '../fieldRoute';
import {
  type ChangeRequest,
  type Proof,
  fileRequest,
  oldValues,
  proofOf,
  requestsOf,
  tellDecided,
} from './changeRequests';
import { changeClient, decidesFor, distanceOf, invalid, knownClient, pinOf, shownName, specialityOf } from './listing';
import { waitingClients } from './newClients';
import { linkAccount, saveAttrs } from './profileRecords';
import { pictureLink } from './signPicture';
import { visitPhotos } from './visitPhotos';

/**
 * The only keys the change route takes. Profile changes and account links have other keys, so they
 * cannot be filed through it.
 */
const FIELDS = new Set(['name', 'arabic_name', 'phone', 'speciality', 'class', 'location']);

const wantedPin = ({ changes }: Pick<ChangeRequest, 'changes'>): Point | null => pinOf(recordOf(changes['location']));
/**
 * Decides what an approved pin does: it is added to the client's clinics and does not move the
 * client.
 */
const isNewClinic = ({ changes }: ChangeRequest): boolean => recordOf(changes['location'])['new_clinic'] === true;

/** Another request may have changed the client since this one was filed. */
const asOfNow = (state: State, request: ChangeRequest): ChangeRequest =>
  request.kind === 'client_edit' && request.status === 'pending'
    ? { ...request, old: oldValues(knownClient(state, request.client_id), request.changes) }
    : request;

/**
 * The refreshed old values go into the reply only. The stored request stays as it was.
 */
function viewOf(ask: Ask, filed: ChangeRequest) {
  const { state } = ask;
  // The proof is taken out because the reply shows it in another form, under photos and rep_at.
  const { proof, ...request } = asOfNow(state, filed);
  const client = knownClient(state, request.client_id);
  // The distance moved needs both pins. For a client that had none, or a request without a
  // location, it is null.
  const [from, to] = [pinOf(request.old), wantedPin(request)];
  return {
    ...request,
    client_id: client.id,
    client_name: shownName(client),
    requester: personOf(state, request.requester_id).name.ar,
    decided_by: request.decided_by && personOf(state, request.decided_by).name.ar,
    moved_m: from && to ? Math.round(metresBetween(from, to)) : null,
    client: { lat: client.lat, lng: client.lng, kind: client.kind, speciality: specialityOf(client)?.ar ?? null },
    phone: client.phone,
    photos: proof ? [{ ...proof, url: pictureLink(ask, proof.file_id), kind: 'place_front' }] : [],
    rep_at: proof && { ...pinOf(proof), accuracy_m: proof.accuracy_m, distance_m: distanceOf(client, proof) },
  };
}

/** A pin needs a photo: its own, or one of a visit of the caller's. */
function pinProof(ask: Ask, person: Person, location: Json): Proof {
  const [pin, photo] = [pinOf(location) ?? invalid('location'), recordOf(location['photo'])];
  const uuid = trimmedOf(photo['visit_photo_uuid']);
  // Without a visit photo's uuid the photo has to be a finished upload, and proofOf checks that.
  if (!uuid) return proofOf(ask.state, person, pin, photo, 'location');
  // The path has to begin with the caller's id, which keeps out the photos of others. The slash
  // makes the whole file name count: b1 does not match a path ending in /ab1.jpg.
  const isIt = ({ storage_path: path }: Json) =>
    String(path).startsWith(person.id) && String(path).endsWith(`/${uuid}.jpg`);
  const { file_id, photo: taken } = visitPhotos(ask, isIt)[0] ?? invalid('location');
  const { accuracy_m = null, taken_at = null, mocked } = taken;
  return { ...pin, file_id, accuracy_m, taken_at, mocked: mocked === true };
}

/**
 * Checks everything before filing, so a refused body leaves no request and no notice.
 */
function askForChange(ask: Ask, person: Person, client: Client): ChangeRequest {
  const changes = recordOf(ask.body['changes']);
  // The location is an object, so it is kept apart from the check that the other values are texts
  // or null.
  const { location, ...texts } = changes;
  const keys = Object.keys(changes);
  // One unknown key refuses the whole request, even beside valid ones.
  if (keys.length === 0 || !keys.every((key) => FIELDS.has(key))) invalid('changes');
  if (!Object.values(texts).every((text) => text === null || typeof text === 'string')) invalid('changes');
  // A name may be left out but not emptied. The other texts may be null.
  if ('name' in texts && !trimmedOf(texts['name'])) invalid('name');
  const proof = location ? pinProof(ask, person, recordOf(location)) : null;
  const [old, note] = [oldValues(client, changes), trimmedOf(ask.body['note'])];
  return fileRequest(ask.state, person, client, { kind: 'client_edit', changes, old, note, proof });
}

/**
 * Writes an approved request to the client, in one of three ways: profile attributes, an account
 * link, or the client's own fields and pin.
 */
function apply(state: State, request: ChangeRequest, pin: Point | null): void {
  const client = knownClient(state, request.client_id);
  // The location and the link are taken out so that they are not written as plain fields of the
  // client.
  const { location: _, vendaro, ...fields } = request.changes;
  if (request.kind === 'profile')
    return void saveAttrs(state, client.id, fields, personOf(state, request.requester_id));
  if (vendaro)
    return linkAccount(state, client, String(recordOf(vendaro)['pharmacy_key']), recordOf(vendaro)['on'] === true);
  // Runs before the pin so that a request with both a phone and a location changes both.
  changeClient(state, client.id, fields);
  if (!pin) return;
  // Returns early: another clinic leaves the client's own pin alone, so proposed moves stay open.
  if (isNewClinic(request)) return changeClient(state, client.id, { clinics: [...client.clinics, pin] });
  changeClient(state, client.id, { ...pin, location_status: 'verified' });
  // Once the client has moved, other pending moves make no sense. Only requests with nothing but a
  // location are closed. One that also wants a new phone stays pending.
  for (const other of requestsOf(state).values()) {
    const isMove =
      other.status === 'pending' && wantedPin(other) && !isNewClinic(other) && Object.keys(other.changes).length === 1;
    if (isMove && other.client_id === request.client_id)
      requestsOf(state).set(other.id, { ...other, status: 'superseded', decided_at: nowOf(state) });
  }
}

/**
 * All checks come before the first write. They run from 404 over 403 to 409, so somebody without
 * the right to decide gets 403 even for a decided request.
 */
function decide(state: State, person: Person, id: string, { decision, reason, location }: Json): ChangeRequest {
  // The refreshed old values are stored with the decision, so a decided edit shows what the client
  // had at that moment.
  const request = asOfNow(state, requestsOf(state).get(id) ?? refuse(404, 'not_found'));
  if (!decidesFor(state, person, request.requester_id)) refuse(403, 'forbidden');
  if (request.status !== 'pending') refuse(409, 'already_decided');
  if (decision !== 'approve' && decision !== 'reject') invalid('decision');
  if (decision === 'reject' && !trimmedOf(reason)) invalid('reason');
  // The manager may send a corrected pin, which then replaces the wanted one. It is ignored when
  // the request wants no pin. The stored changes keep the pin that was asked for.
  if (decision === 'approve')
    apply(state, request, wantedPin(request) && (pinOf(recordOf(location)) ?? wantedPin(request)));
  const decided: ChangeRequest = {
    ...request,
    status: decision === 'approve' ? 'approved' : 'rejected',
    decided_at: nowOf(state),
    decided_by: person.id,
    decision_reason: trimmedOf(reason),
  };
  // Has to come after apply. A request for a move alone is itself still pending in the map there
  // and gets marked superseded, and this line replaces that with the decision.
  requestsOf(state).set(id, decided);
  tellDecided(state, request.requester_id, request.client_id);
  return decided;
}

export const changeRoutes = [
  fieldRoute('GET', '/field/client-changes', (ask) => {
    const { state, caller } = ask;
    // Newest first, by filing. Storing a decision under an existing id keeps its place in the map,
    // so it does not move up.
    const listed = (keep: (request: ChangeRequest) => boolean) =>
      [...requestsOf(state).values()]
        .filter(keep)
        .toReversed()
        .map((request) => viewOf(ask, request));
    return {
      body: {
        waiting: listed(
          ({ status, requester_id }) => status === 'pending' && decidesFor(state, caller.person, requester_id),
        ),
        waiting_clients: waitingClients(ask, caller.person),
        mine: listed(({ requester_id }) => requester_id === caller.person.id),
      },
    };
  }),

  fieldRoute('POST', '/field/clients/:id/change', (ask, { id }) => {
    const { state, body, caller } = ask;
    // Passed on uncalled, so that once can settle by the client_uuid whether a request has to be
    // filed at all.
    const make = () => askForChange(ask, caller.person, knownClient(state, id));
    return { body: viewOf(ask, once(state, caller.person, body['client_uuid'], make)) };
  }),

  fieldRoute('POST', '/field/client-changes/:id/decide', (ask, { id }) => ({
    body: viewOf(ask, decide(ask.state, ask.caller.person, id, ask.body)),
  })),
];
