import { toLatinDigits } from '@/core/format/bidi';
import { readWhole } from '@/core/format/typed';

import type { LegacyEvent } from '../data/legacyEvents';

export const BRAND_COLOURS = [
  '#E11D2B',
  '#0066CC',
  '#10B981',
  '#7C3AED',
  '#F59E0B',
  '#0F172A',
  '#EC4899',
  '#0EA5E9',
] as const;

type Texts =
  | 'brand'
  | 'colour'
  | 'eyebrow'
  | 'title'
  | 'subtitle'
  | 'description'
  | 'venue'
  | 'address'
  | 'mapLink'
  | 'capacity';

export interface LegacyForm extends Readonly<Record<Texts, string>> {
  /** In epoch milliseconds. */
  readonly start: number;
  readonly end: number | null;
  readonly deadline: number | null;
  readonly maxGuests: number;
  readonly status: LegacyEvent['status'];
}

const instant = (text: string | null | undefined) => Date.parse(text ?? '') || null;
const iso = (at: number | null) => (at === null ? null : new Date(at).toISOString());
const within = (n: number, max: number) => Math.min(max, Math.max(1, n));

/** A new one begins tomorrow evening. */
export const formOf = (event: LegacyEvent | null, now: number): LegacyForm => ({
  brand: event?.brand ?? '',
  colour: event?.brand_color ?? BRAND_COLOURS[0],
  eyebrow: event?.eyebrow ?? '',
  title: event?.title ?? '',
  subtitle: event?.subtitle ?? '',
  description: event?.description ?? '',
  start: instant(event?.starts_at) ?? new Date(now + 86_400_000).setHours(18, 0, 0, 0),
  end: instant(event?.ends_at),
  deadline: instant(event?.rsvp_deadline),
  venue: event?.venue_name ?? '',
  address: event?.venue_address ?? '',
  mapLink: event?.venue_maps_url ?? '',
  capacity: String(event?.capacity || ''),
  maxGuests: event?.max_guests_per_rsvp ?? 1,
  status: event?.status ?? 'draft',
});

/** What cannot be read must not go out as "no limit". */
export const isCapacityBad = ({ capacity }: LegacyForm): boolean =>
  capacity.trim() !== '' && readWhole(capacity) === null;
export const endsEarly = ({ start, end }: LegacyForm): boolean => end !== null && end <= start;
export const isFilled = ({ brand, title, venue }: LegacyForm): boolean =>
  [brand, title, venue].every((text) => text.trim());

const slugify = (text: string): string =>
  text
    .toLowerCase()
    .normalize('NFKD')
    .replace(/[^\w\s-]/g, '')
    .trim()
    .replace(/[\s_-]+/g, '-')
    .slice(0, 60);

/** What is empty is null, so that an edit can clear it. */
export const updateBody = (form: LegacyForm) => ({
  brand: form.brand.trim(),
  brand_color: form.colour,
  eyebrow: form.eyebrow.trim() || 'Event',
  title: form.title.trim(),
  subtitle: form.subtitle.trim() || null,
  description: form.description.trim() || null,
  starts_at: iso(form.start),
  ends_at: iso(form.end),
  timezone: 'Asia/Baghdad',
  venue_name: form.venue.trim(),
  venue_address: form.address.trim() || null,
  venue_maps_url: form.mapLink.trim() || null,
  rsvp_deadline: iso(form.deadline),
  capacity: readWhole(form.capacity),
  max_guests_per_rsvp: within(form.maxGuests, 99),
  status: form.status,
});

const withoutNulls = (body: object) => Object.fromEntries(Object.entries(body).filter(([, value]) => value !== null));

export const newBody = (form: LegacyForm, now: number) => ({
  ...withoutNulls(updateBody(form)),
  slug: slugify(form.title) || `event-${now}`,
});

export interface RsvpForm extends Readonly<Record<'title' | 'name' | 'phone' | 'specialty' | 'notes', string>> {
  readonly guests: number;
}

/** The body, or why there is none. The number is tested as it would be sent. */
export function rsvpBody(event: LegacyEvent, form: RsvpForm, now: number): object | 'incomplete' | 'late' {
  const phone = toLatinDigits(form.phone).replace(/[^\d+]/g, '');
  if (!form.name.trim() || !/\d/.test(phone)) return 'incomplete';
  if ((instant(event.rsvp_deadline) ?? now) < now) return 'late';
  return withoutNulls({
    event_id: event.id,
    doctor_title: form.title,
    doctor_name: form.name.trim(),
    phone,
    specialty: form.specialty.trim() || null,
    guests_count: within(form.guests, event.max_guests_per_rsvp),
    notes: form.notes.trim() || null,
  });
}
