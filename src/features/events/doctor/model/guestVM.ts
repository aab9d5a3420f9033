/*
 * Prepares the guest list of an event: one row for each reply, and the tiles above the rows.
 * `guestVM` works from a single reply, while `guestKpis` prefers the event's own totals and adds
 * up the replies only where the event is not there.
 */
import { isolateNumber, toLatinDigits } from '@/core/format/bidi';
import { counted } from '@/core/format/figures';
import { phoneLinks } from '@/core/format/phoneLinks';
import type { ViewContext } from '@/core/format/viewContext';

import { text } from '../../kit/text';
import type { EventDetail, EventRsvp } from '../data/event';
import { kpiTiles } from './eventWords';

export function guestVM(ctx: ViewContext, rsvp: EventRsvp) {
  const [specialty, guests] = [text(rsvp.specialty), counted(ctx, 'events.guests_count', rsvp.guests_count)];
  // Digits are made Latin once, ahead of both uses, so the number shown and the number dialled are
  // the same. A missing phone becomes an empty text and shows as null.
  const phone = toLatinDigits(rsvp.phone ?? '');
  return {
    key: rsvp.id,
    name: text([rsvp.doctor_title, rsvp.name].filter(Boolean).join(' ')) ?? '',
    meta: specialty ? ctx.t('events.specialty_guests', { specialty, guests }) : guests,
    phone: phone ? isolateNumber(phone) : null,
    dial: phoneLinks(phone).call,
  };
}

export type GuestVM = ReturnType<typeof guestVM>;

export function guestKpis(ctx: ViewContext, event: EventDetail | null, guests: readonly EventRsvp[]) {
  const rsvps = event?.rsvp_count ?? guests.length;
  // Three replies that bring 1, 0 and 2 guests give 3 replies and, with guests, 6 people. Seats
  // left have no such fallback, so without an event that tile is missing.
  const brought = event?.guest_count ?? guests.reduce((sum, guest) => sum + guest.guests_count, 0);
  return kpiTiles(ctx, [
    [rsvps, 'events.rsvps_label'],
    [rsvps + brought, 'events.with_guests'],
    [event?.seats_left, 'events.seats_left_label'],
  ]);
}
