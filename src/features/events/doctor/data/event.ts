import { isRecord, listOf, numberOf, oneOf, recordOf, textOf, trimmedOf, wordsOf } from '@/core/feature/parse';
import { pathOf } from '@/core/net/paths';

import type { EventsServed } from '../../rights';

export const eventApi = (id: string, ...tail: string[]): string => pathOf('/events', id, ...tail);

const EVENT_STATUSES = ['draft', 'live', 'closed'] as const;

function photoOf(value: unknown) {
  const id = textOf(recordOf(value)['file_id']);
  return id ? { file_id: id, position: numberOf(recordOf(value)['position']) ?? 0 } : null;
}

export function parseEventDetail(body: unknown) {
  const event = recordOf(body);
  const id = textOf(event['id']);
  if (!id) return null;
  const [venue, brand] = [recordOf(event['venue']), recordOf(event['brand'])];
  return {
    id,
    /** Goes back as it came. */
    version: event['version'],
    status: oneOf(event['status'], EVENT_STATUSES) ?? 'closed',
    title: textOf(event['title']) ?? '',
    eyebrow: textOf(event['eyebrow']),
    subtitle: textOf(event['subtitle']),
    description: textOf(event['description']),
    starts_at: textOf(event['starts_at']) ?? '',
    ends_at: textOf(event['ends_at']),
    rsvp_deadline: textOf(event['rsvp_deadline']),
    rsvp_open: event['rsvp_open'] === true,
    closed_reason: oneOf(event['closed_reason'], ['full', 'deadline', 'status'] as const),
    /** Null is no limit. */
    capacity: numberOf(event['capacity']),
    seats_left: numberOf(event['seats_left']),
    rsvp_count: numberOf(event['rsvp_count']) ?? 0,
    guest_count: numberOf(event['guest_count']) ?? 0,
    max_guests_per_rsvp: numberOf(event['max_guests_per_rsvp']),
    venue: { name: textOf(venue['name']), address: textOf(venue['address']), maps_url: trimmedOf(venue['maps_url']) },
    brand: { id: textOf(brand['id']), name: wordsOf(brand['name']) },
    brand_color: /^#[\da-f]{6}$/i.exec(textOf(event['brand_color']) ?? '')?.[0] ?? null,
    author: wordsOf(recordOf(event['author'])['name']),
    public_url: trimmedOf(event['public_url']),
    photos: listOf(event['photos'], photoOf).toSorted((a, b) => a.position - b.position),
    can_edit: event['can_edit'] === true,
  } as const;
}

export type EventDetail = NonNullable<ReturnType<typeof parseEventDetail>>;

export const mayEdit = ({ manage }: EventsServed, event: EventDetail): boolean => manage && event.can_edit;

export function parseEventList(body: unknown) {
  const { items, counts, chips } = recordOf(body);
  if (!Array.isArray(items)) return null;
  const count = (name: string) => numberOf(recordOf(counts)[name]);
  const chip = (name: string) => numberOf(recordOf(chips)[name]);
  return {
    items: listOf(items, parseEventDetail),
    counts: { upcoming: count('upcoming'), open_now: count('open_now'), guests: count('guests') },
    chips: {
      upcoming: count('upcoming'),
      open: chip('open'),
      full: chip('full'),
      drafts: chip('drafts'),
      past: chip('past'),
    },
  } as const;
}

export type EventList = NonNullable<ReturnType<typeof parseEventList>>;

function rsvpOf(value: unknown) {
  const rsvp = recordOf(value);
  const id = textOf(rsvp['id']);
  if (!id) return null;
  return {
    id,
    doctor_title: trimmedOf(rsvp['doctor_title']),
    name: trimmedOf(rsvp['name']),
    phone: trimmedOf(rsvp['phone']),
    specialty: trimmedOf(rsvp['specialty']),
    guests_count: numberOf(rsvp['guests_count']) ?? 0,
  } as const;
}

export type EventRsvp = NonNullable<ReturnType<typeof rsvpOf>>;

export function parseRsvps(body: unknown): readonly EventRsvp[] | null {
  const items = isRecord(body) ? body['items'] : body;
  return Array.isArray(items) ? listOf(items, rsvpOf) : null;
}

function posterOf(value: unknown) {
  const { employee_id: key, name, role, posts, reminded_at: remindedAt } = recordOf(value);
  const id = textOf(key);
  if (!id) return null;
  return {
    id,
    name: wordsOf(name),
    role: oneOf(role, ['cm', 'pm'] as const),
    posts: numberOf(posts) ?? 0,
    reminded_at: textOf(remindedAt),
  };
}

export function parseCompliance(body: unknown) {
  const { posted, required, people } = recordOf(body);
  if (!Array.isArray(people)) return null;
  return {
    posted: numberOf(posted) ?? 0,
    required: numberOf(required) ?? 0,
    people: listOf(people, posterOf),
  } as const;
}

export type ComplianceMonth = NonNullable<ReturnType<typeof parseCompliance>>;
