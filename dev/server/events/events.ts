/*
 * Holds the event record and the rules that other event code asks: who may see or edit one, how
 * many seats are taken, and why answers are closed. Records are not changed in place; a caller
 * passes a new copy to putEvent, which stores it, enters it in the collection and shares its
 * photos. shownEvent combines the rules into the reply for one reader.
 */
import { type Json, type State, perState } from '../area';
import { EVERYONE } from '../collections';
import { clientsOf } from '../company/clients';
import { SPECIALITIES } from '../company/specialities';
import { shareFile } from '../core/files';
import { BRANDS, isOwner, type Person } from '../people';

export interface Rsvp {
  readonly id: string;
  readonly doctor_title: string | null;
  readonly name: string;
  readonly phone: string | null;
  readonly specialty: string | null;
  readonly guests_count: number;
}

/** Named as the bodies of a save name them. */
export interface DoctorEvent {
  readonly id: string;
  readonly version: number;
  readonly status: string;
  readonly author: Person;
  readonly created_at: string;
  readonly title: string;
  readonly eyebrow?: string;
  readonly description?: string;
  readonly starts_at: string;
  readonly ends_at?: string | null;
  readonly rsvp_deadline?: string;
  readonly venue: { readonly name: string; readonly address?: string | null; readonly maps_url?: string | null };
  readonly brand_id?: string;
  readonly brand_color?: string;
  readonly capacity?: number | null;
  readonly max_guests_per_rsvp?: number;
  readonly photo_file_ids?: readonly string[];
  readonly rsvps: readonly Rsvp[];
}

export const eventsOf = perState(() => new Map<string, DoctorEvent>());

export const holds = ({ permissions }: Person, right: string): boolean =>
  permissions.includes('*') || permissions.includes(right);
export const hasBrand = (person: Person, brand: unknown): boolean => person.brands.some(({ id }) => id === brand);

/**
 * Colleagues who hold the event's brand may edit it as its author may. The manage right is needed
 * even of owners and authors.
 */
export const mayEdit = (event: DoctorEvent, person: Person): boolean =>
  holds(person, 'events.manage') &&
  (isOwner(person) || event.author.id === person.id || hasBrand(person, event.brand_id));
export const maySee = (event: DoctorEvent, person: Person): boolean =>
  holds(person, 'events.view') && (event.status !== 'draft' || mayEdit(event, person));

export const isAhead = (state: State, event: DoctorEvent): boolean => Date.parse(event.starts_at) > state.now();
/**
 * Each answer takes one seat for the doctor and one for each guest: four answers with 1, 1, 0 and
 * 2 guests make 8.
 */
export const seatsTaken = ({ rsvps }: DoctorEvent): number =>
  rsvps.reduce((sum, rsvp) => sum + 1 + rsvp.guests_count, 0);

/**
 * The first reason that applies wins: a closed event that is also full says 'status'. Without a
 * capacity there is no limit, and without a deadline answers close at the start.
 */
export function closedReason(state: State, event: DoctorEvent): string | null {
  if (event.status !== 'live') return 'status';
  if (event.capacity && seatsTaken(event) >= event.capacity) return 'full';
  return Date.parse(event.rsvp_deadline ?? event.starts_at) <= state.now() ? 'deadline' : null;
}

export function shownEvent(state: State, event: DoctorEvent, reader: Person): Json {
  // Takes out what the reply must not carry raw, above all the answers with their phone numbers.
  // The rest passes as it is, so a field added to DoctorEvent would be shown to readers too.
  const { rsvps, author, brand_id: brand, photo_file_ids: photos = [], ...plain } = event;
  const reason = closedReason(state, event);
  return {
    ...plain,
    author: { name: author.name },
    brand: BRANDS.find(({ id }) => id === brand) ?? { id: null, name: null },
    rsvp_open: reason === null,
    closed_reason: reason,
    seats_left: event.capacity ? event.capacity - seatsTaken(event) : null,
    rsvp_count: rsvps.length,
    guest_count: seatsTaken(event) - rsvps.length,
    public_url: event.status === 'live' ? `https://tarvo.example/rsvp/${event.id}` : null,
    photos: photos.map((id, position) => ({ file_id: id, position })),
    can_edit: mayEdit(event, reader),
  };
}

/** What Today and the collection have of it. */
export const lineOf = ({ id, title, starts_at, venue, status }: DoctorEvent): Json => ({
  id,
  title,
  starts_at,
  place: venue.name,
  status,
});

/**
 * The time is that of the collection entry, which a draft does not get. The photo rule holds this
 * copy of the event, so a change of status or brand has to come through here to be taken up.
 */
export function putEvent(state: State, event: DoctorEvent, at = state.now()): DoctorEvent {
  eventsOf(state).set(event.id, event);
  if (event.status !== 'draft') state.collections.put('events', EVERYONE, event.id, lineOf(event), { at });
  for (const id of event.photo_file_ids ?? []) shareFile(state, id, (person) => maySee(event, person));
  return event;
}

/** The answers of some of the company's doctors, who each bring so many guests. */
export function rsvpsOf(state: State, guests: readonly number[], skip = 0): readonly Rsvp[] {
  // With too few doctors left after skip there are fewer answers. Ids come from the doctor, so
  // calls for one event need ranges that do not overlap.
  const doctors = [...clientsOf(state).values()]
    .filter(({ kind }) => kind === 'doctor')
    .slice(skip, skip + guests.length);
  return doctors.map(({ id, name, arabic_name: arabic, phone, speciality }, at) => ({
    id: `rsvp-${id}`,
    doctor_title: null,
    name: arabic ?? name,
    phone,
    specialty: SPECIALITIES.find(({ code }) => code === speciality)?.ar ?? null,
    guests_count: guests[at] ?? 0,
  }));
}
