/*
 * Serves the profile page of a client and takes the writes made from it. Reading joins attributes,
 * notes, flags, brand stages, linked clients and channel orders into one answer shaped for the
 * person asking. Attribute changes are either saved at once or filed as a request, depending on
 * who sends them; a filed request comes back to its requester as "pending" until it is settled.
 * Writes that may be repeated go through clientWrite, which finds the client and hands the work to
 * once under the phone's client_uuid.
 */
import { randomUUID } from 'node:crypto';

import { trimmedOf } from '../../../../src/core/feature/parse';
import { isRealDate } from '../../../../src/core/format/days';
import { type Json, type State, perState } from '../../area';
import { sum } from '../../company/by';
import { nowOf } from '../../company/calendar';
import { clientOf, holdersOf } from '../../company/clients';
import { total } from '../../company/ledger';
import type { Client } from '../../company/records';
import { visitsOf } from '../../company/visits';
import { once } from '../../http/once';
import { refuse } from '../../http/refuse';
import { BRANDS, type Person, isOwner, personOf } from '../../people';
import { fieldRoute } from '../fieldRoute';
import { reminderDaysOf } from '../workday/plannedVisits';
import { fileRequest, requestsOf } from './changeRequests';
import { accountsOf, channelLines } from './channel';
import { areaOf, assignmentsBy, attrsOf, invalid, isDone, isLeader, knownClient, shownName, textIn } from './listing';
import { checkedAttrs, clientFlagsOf, linkedTo, notesOf, saveAttrs, stagesOf } from './profileRecords';
import { isSale, orderedSince } from './purchases';

/**
 * Typed as a set of unknown so that an unchecked value from the request can be tested without a
 * cast.
 */
const FLAG_REASONS = new Set<unknown>(['closed', 'moved', 'wrong_location', 'duplicate', 'refuses_visits']);
/**
 * Spread first wherever attributes are answered, so that each of these keys is present, as null,
 * for a client without answers.
 */
const NO_ATTRS = {
  doctor_type: null,
  cooperative: null,
  sees_reps: null,
  best_time: null,
  updated_at: null,
  updated_by: null,
};

/** By "<employee>/<client>"; the day is with the plan. */
const reminderNotesOf = perState(() => new Map<string, string | null>());

/** Whoever has added a client fills it in, also while it waits. */
const editsDirectly = (state: State, person: Person, { id }: Client): boolean =>
  isLeader(state, person) ||
  holdersOf(state, id).includes(person.id) ||
  (holdersOf(state, id).length === 0 && assignmentsBy(state, person.id).has(id));

const hasBrand = ({ brands }: Person, brand: unknown) => brands.some(({ id }) => id === brand);

/**
 * The author's id stays out of the answer; the reader gets a name and whether the note is their
 * own.
 */
function noteOf(state: State, { id, body, at, author }: ReturnType<typeof notesOf>[number], reader: Person) {
  return { id, body, at, by: personOf(state, author).name.ar, mine: author === reader.id, brand: null };
}

function channelOf(state: State, client: Client) {
  const [accounts, lines] = [accountsOf(state, client), channelLines(state, client, 365)];
  const returned = lines.filter((line) => !isSale(line));
  // Sales and returns are summed together here. A net of 27,500 gives 2 points, and a negative net
  // gives 0. Return lines count pieces below zero, hence the minus sign further down: two lines of
  // one return invoice with -3 and -2 pieces show as count 1, pieces 5.
  const { orders, net } = total(lines);
  return {
    vendaro: accounts.length > 0 ? { accounts, orders_12m: orders, value_12m: net } : null,
    // a point for every 10,000 dinars
    points: accounts.length > 0 ? { balance: Math.max(0, Math.floor(net / 10_000)) } : null,
    returns:
      returned.length > 0
        ? { count: new Set(returned.map(({ invoice }) => invoice.no)).size, pieces: -total(returned).pieces }
        : null,
  };
}

function profileOf(state: State, person: Person, client: Client) {
  // Compares the client that a record's id resolves to, not the stored id itself.
  const isAbout = ({ client_id }: { readonly client_id: string }) => clientOf(state, client_id)?.id === client.id;
  // The latest pending request of this person only; a colleague's request does not show here.
  const waiting = [...requestsOf(state).values()].findLast(
    (each) => isAbout(each) && each.kind === 'profile' && each.status === 'pending' && each.requester_id === person.id,
  );
  const seesSpent = isOwner(person) || person.level === 'country_manager';
  // A function, so that the visits are read only for someone who may see the figure.
  const samples = () =>
    sum(visitsOf(state, { client: client.id }).filter(isDone), (visit) =>
      sum(Object.values(visit.samples_given), Number),
    );
  // Read once for all linked pharmacies. Their value_3m is the net of these 90 days, 0 for a
  // pharmacy without lines and null for a linked client of another kind.
  const ordered = orderedSince(state, 90);
  return {
    client_id: client.id,
    kind: client.kind,
    class: client.class,
    attrs: { ...NO_ATTRS, ...attrsOf(state).get(client.id) },
    contact: { phone: client.phone, whatsapp: client.phone },
    can_edit_direct: editsDirectly(state, person, client),
    pending: waiting ? { changes: waiting.changes, at: waiting.created_at } : null,
    notes: notesOf(state)
      .filter(isAbout)
      .toReversed()
      .map((note) => noteOf(state, note, person)),
    flags: clientFlagsOf(state)
      .filter(isAbout)
      .toReversed()
      .map(({ id, reason, note, at, author }) => ({ id, reason, note, at, by: personOf(state, author).name.ar })),
    adoption: BRANDS.map(({ id, name }) => ({
      brand_id: id,
      brand: name.en,
      stage: stagesOf(state).get(`${client.id}/${id}`) ?? null,
      mine: hasBrand(person, id),
    })),
    links: linkedTo(state, client).map((other) => ({
      client_id: other.id,
      kind: other.kind === 'pharmacy' ? 'pharmacy' : 'doctor',
      name: shownName(other),
      area: areaOf(state, other)?.ar ?? null,
      value_3m: other.kind === 'pharmacy' ? total(ordered.get(other.id) ?? []).net : null,
    })),
    ...channelOf(state, client),
    can_see_spent: seesSpent,
    // the company books no gifts or events against a client
    spent: seesSpent ? { samples: samples(), gifts_iqd: 0, events_iqd: 0 } : null,
  };
}

/** A write about one client that a phone may repeat. */
export const clientWrite = (
  tail: string,
  make: (state: State, person: Person, client: Client, body: Json) => unknown,
) =>
  fieldRoute(
    'POST',
    `/field/clients/:id/${tail}` as '/field/clients/:id/…',
    ({ state, body, caller: { person } }, { id }) => ({
      body: once(state, person, body['client_uuid'], () => make(state, person, knownClient(state, id), body) ?? {}),
    }),
  );

export const profileRoutes = [
  fieldRoute('GET', '/field/clients/:id/profile', ({ state, caller }, { id }) => ({
    body: profileOf(state, caller.person, knownClient(state, id)),
  })),

  clientWrite('profile', (state, person, client, body) => {
    // Checked ahead of the branch, so a filed request holds changes that have passed the same test
    // as saved ones.
    const changes = checkedAttrs(state, body['attrs']);
    if (editsDirectly(state, person, client))
      return { applied: true, attrs: saveAttrs(state, client.id, changes, person) };
    // The answers as they stand now are filed beside the changes and also returned, since nothing
    // has been applied yet.
    const old = { ...NO_ATTRS, ...attrsOf(state).get(client.id) };
    fileRequest(state, person, client, { kind: 'profile', changes, old });
    return { applied: false, attrs: old };
  }),

  clientWrite('notes', (state, person, client, body) => {
    const note = {
      id: randomUUID(),
      client_id: client.id,
      author: person.id,
      at: nowOf(state),
      body: textIn(body, 'body', 1, 500),
    };
    // Added at the end to keep the oldest-first order that profileOf reverses for display.
    notesOf(state).push(note);
    return noteOf(state, note, person);
  }),

  fieldRoute('POST', '/field/notes/:id/delete', ({ state, caller }, { id }) => {
    const at = notesOf(state).findIndex((note) => note.id === id);
    // An unknown id gives index -1, which reads as undefined and ends in a 404. Without this stop,
    // splice(-1, 1) below would delete the last note.
    const { author } = notesOf(state)[at] ?? refuse(404, 'not_found');
    if (author !== caller.person.id) refuse(403, 'forbidden');
    notesOf(state).splice(at, 1);
    return { body: {} };
  }),

  fieldRoute('POST', '/field/clients/:id/adoption', ({ state, body, caller: { person } }, { id }) => {
    const client = knownClient(state, id);
    const rows = Array.isArray(body['rows']) ? (body['rows'] as Json[]) : invalid('rows');
    // Strict comparison: the number 3 passes, the text "3" does not. Both checks cover all rows
    // before the first is written, so a bad row leaves no half-saved set.
    if (!rows.every(({ stage }) => [0, 1, 2, 3, 4, 5].includes(stage as number))) invalid('rows');
    if (!rows.every(({ brand_id }) => hasBrand(person, brand_id))) refuse(403, 'forbidden');
    for (const { brand_id, stage } of rows) stagesOf(state).set(`${client.id}/${String(brand_id)}`, Number(stage));
    return { body: {} };
  }),

  clientWrite('flag', (state, person, client, { reason, note }) => {
    if (!FLAG_REASONS.has(reason)) invalid('reason');
    const flag = { id: randomUUID(), client_id: client.id, author: person.id, at: nowOf(state) };
    // Nothing is returned here; clientWrite turns that into an empty body.
    clientFlagsOf(state).push({ ...flag, reason: String(reason), note: trimmedOf(note) });
  }),

  fieldRoute('GET', '/field/clients/:id/reminder', ({ state, caller }, { id }) => {
    // The key uses the id of the client found, as the write below does, and not the raw id from
    // the path.
    const key = `${caller.person.id}/${knownClient(state, id).id}`;
    const date = reminderDaysOf(state).get(key);
    return { body: { reminder: date ? { date, note: reminderNotesOf(state).get(key) ?? null } : null } };
  }),

  clientWrite('reminder', (state, person, client, { date, note }) => {
    const [key, day] = [`${person.id}/${client.id}`, trimmedOf(date)];
    if (day && !isRealDate(day)) invalid('date');
    // A request without a date clears the reminder.
    if (day) reminderDaysOf(state).set(key, day);
    else reminderDaysOf(state).delete(key);
    // Written in both cases: without a day the old note is replaced too, so its text does not
    // outlive the reminder it belonged to.
    reminderNotesOf(state).set(key, day && trimmedOf(note));
  }),
];
