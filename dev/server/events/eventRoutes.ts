/*
 * Serves events to those who may view them, and creation, edits and status changes to those who
 * may manage them. Reads find an event through eventFor, which chooses between 404 and 403;
 * changes to an existing one go through asSeen, which also demands the current version. A create
 * or edit must pass check before putEvent stores it, while a status change has rules of its own.
 * Each edit or status change raises the version by one.
 */
import type { Json, State } from '../area';
import { once } from '../http/once';
import { fault, refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { served } from '../http/served';
import { notify } from '../inbox/notify';
import { isOwner, type Person } from '../people';
import { baghdadDay, dayAt } from '../sampleTime';
import {
  closedReason,
  type DoctorEvent,
  eventsOf,
  hasBrand,
  holds,
  isAhead,
  mayEdit,
  maySee,
  putEvent,
  seatsTaken,
  shownEvent,
} from './events';
import { photoFaults, titleFaults } from './faults';

/**
 * The fields a client may set through writable. The id, version, status, author and answers are
 * left out, so naming them in a patch changes nothing.
 */
const WRITABLE = new Set([
  'title',
  'starts_at',
  'ends_at',
  'venue',
  'brand_id',
  'brand_color',
  'capacity',
  'max_guests_per_rsvp',
  'photo_file_ids',
]);
const writable = (body: unknown) =>
  Object.fromEntries(Object.entries(body ?? {}).filter(([name]) => WRITABLE.has(name)));

const isWithin = (value: unknown, min: number, max: number) =>
  Number.isInteger(value) && Number(value) >= min && Number(value) <= max;

/** `before` is null for a new one. */
function check(state: State, caller: Person, event: DoctorEvent, before: DoctorEvent | null): void {
  const { capacity, brand_id: brand, venue } = event;
  const start = Date.parse(event.starts_at);
  // A report is an event entered as closed after it took place, so its start must lie within the
  // last 30 days. An event closed before its start is not one, and moving it still needs a time
  // ahead. An unparsable start is NaN and fails either test.
  const isReport = event.status === 'closed' && !(before && isAhead(state, before));
  const isInTime = isReport ? start <= state.now() && baghdadDay(start) >= dayAt(state, -30) : start > state.now();
  // Brand and start are checked only when they differ from before, so an event already under way
  // can still have its title corrected. A missing end parses to NaN, which is never <= start and
  // gives no fault. A null capacity means no limit, but 0 is invalid; with 13 seats taken, 12 is
  // below_taken.
  const faults = [
    ...titleFaults(event.title),
    ...fault(!before && !brand && !isOwner(caller), 'brand_id', 'required'),
    ...fault(brand !== before?.brand_id && !hasBrand(caller, brand), 'brand_id', 'not_allowed'),
    ...fault(event.starts_at !== before?.starts_at && !isInTime, 'starts_at', isReport ? 'out_of_range' : 'in_past'),
    ...fault(Date.parse(event.ends_at ?? '') <= start, 'ends_at', 'before_start'),
    ...fault(!venue.name, 'venue.name', 'required'),
    ...fault(venue.name.length > 200, 'venue.name', 'too_long'),
    ...fault(!isWithin(capacity ?? 1, 1, 5000), 'capacity', 'invalid'),
    ...fault(capacity && capacity < seatsTaken(event), 'capacity', 'below_taken'),
    ...fault(!isWithin(event.max_guests_per_rsvp ?? 0, 0, 5), 'max_guests_per_rsvp', 'invalid'),
    ...photoFaults(state, caller, event.photo_file_ids ?? [], before?.photo_file_ids),
  ];
  if (faults.length > 0) refuseFields(faults);
}

/**
 * A draft the person may not see answers like a missing event. Editing needs both the view and the
 * manage right, since maySee is tested first; a viewer who may not edit gets 403.
 */
function eventFor(state: State, person: Person, id: string, toEdit = false): DoctorEvent {
  const event = eventsOf(state).get(id);
  if (!event || !maySee(event, person)) return refuse(404, 'not_found');
  return !toEdit || mayEdit(event, person) ? event : refuse(403, 'forbidden');
}

/**
 * A body with version 3 against a stored 4 gets 409 with the current event, so that no change
 * overwrites one its sender has not seen.
 */
function asSeen(state: State, person: Person, id: string, { version }: Json): DoctorEvent {
  const event = eventFor(state, person, id, true);
  return version === event.version ? event : refuse(409, 'conflict', { current: shownEvent(state, event, person) });
}

function announce(state: State, { id, title, author }: DoctorEvent): void {
  const notice = {
    kind: 'event.published',
    category: 'events',
    entity_ref: `event:${id}`,
    params: { title: { ar: title, en: title } },
  };
  for (const person of state.people.values())
    if (holds(person, 'events.view') && person !== author) notify(state, person.id, notice);
}

function create(state: State, author: Person, body: Json): string {
  // The empty defaults come before the body so that check reports a missing title, start or venue
  // name; the server's own fields come after it so that they win. Any status but live or closed
  // becomes draft.
  const event: DoctorEvent = {
    title: '',
    starts_at: '',
    venue: { name: '' },
    ...writable(body),
    id: `ev-${100 + eventsOf(state).size}`,
    version: 1,
    status: ['live', 'closed'].find((status) => status === body['status']) ?? 'draft',
    author,
    created_at: new Date(state.now()).toISOString(),
    rsvps: [],
  };
  check(state, author, event, null);
  if (event.status === 'live') announce(state, event);
  return putEvent(state, event).id;
}

function listOf(state: State, person: Person, query: URLSearchParams): Json {
  const all = [...eventsOf(state).values()]
    .filter((event) => maySee(event, person))
    .toSorted((a, b) => Date.parse(a.starts_at) - Date.parse(b.starts_at));
  const published = all.filter(({ status }) => status !== 'draft');
  const upcoming = published.filter((event) => isAhead(state, event));
  // An upcoming event is in neither open nor full when it was closed by hand or its deadline has
  // passed; the default list, also used for an unknown scope, still has it. The past runs newest
  // first.
  const scopes = new Map([
    ['open', upcoming.filter((event) => closedReason(state, event) === null)],
    ['full', upcoming.filter((event) => closedReason(state, event) === 'full')],
    ['drafts', all.filter(({ status }) => status === 'draft')],
    ['past', published.filter((event) => !isAhead(state, event)).toReversed()],
  ]);
  // Chips count whole scopes, before the limit cuts the list.
  const chips = Object.fromEntries([...scopes].map(([scope, { length }]) => [scope, length]));
  const items = (scopes.get(query.get('scope') ?? '') ?? upcoming).slice(0, Number(query.get('limit') ?? 50));
  return {
    items: items.map((event) => shownEvent(state, event, person)),
    counts: {
      upcoming: upcoming.length,
      open_now: chips['open'],
      guests: upcoming.reduce((sum, event) => sum + seatsTaken(event), 0),
    },
    chips,
  };
}

const reading = [
  signedIn('GET', '/events', ({ state, caller, query }) => ({ body: listOf(state, caller.person, query) })),
  signedIn('GET', '/events/:id', ({ state, caller: { person } }, { id }) => ({
    body: shownEvent(state, eventFor(state, person, id), person),
  })),
  signedIn('GET', '/events/:id/rsvps', ({ state, caller }, { id }) => ({
    body: { items: eventFor(state, caller.person, id, true).rsvps },
  })),
];

const writing = [
  signedIn('POST', '/events', ({ state, body, caller: { person } }) => {
    const id = once(state, person, body['client_uuid'], () => create(state, person, body));
    return { body: shownEvent(state, eventFor(state, person, id), person) };
  }),
  signedIn('PATCH', '/events/:id', ({ state, body, caller: { person } }, { id }) => {
    const before = asSeen(state, person, id, body);
    const event = { ...before, ...writable(body['patch']), version: before.version + 1 };
    check(state, person, event, before);
    return { body: shownEvent(state, putEvent(state, event), person) };
  }),
  signedIn('POST', '/events/:id/status', ({ state, body, caller: { person } }, { id }) => {
    const before = asSeen(state, person, id, body);
    // From live the only step is to closed; from draft or closed it is to live, and only while the
    // start is ahead.
    const status = before.status === 'live' ? 'closed' : 'live';
    if (body['status'] !== status) refuseFields([{ field: 'status', code: 'invalid_transition' }]);
    if (status === 'live' && !isAhead(state, before)) refuseFields([{ field: 'status', code: 'in_past' }]);
    // Only the first publication is announced; reopening a closed event is silent.
    if (before.status === 'draft') announce(state, before);
    return { body: shownEvent(state, putEvent(state, { ...before, status, version: before.version + 1 }), person) };
  }),
];

export const eventRoutes = [
  ...reading.map((route) => served('events.view', route)),
  ...writing.map((route) => served('events.manage', route)),
];
