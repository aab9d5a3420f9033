import { expect, test } from 'vitest';

import { buildIcs } from './data/ics';
import { type LegacyEvent, parseLegacyEvent } from './data/legacyEvents';
import { formOf, isCapacityBad, newBody, rsvpBody } from './model/form';
import { mapLink } from './model/legacyVM';

const NOW = Date.parse('2025-03-01T09:00:00Z');
const eventOf = (fields: object = {}) =>
  parseLegacyEvent({ id: 'e', starts_at: '2025-03-04T09:00:00Z', ...fields }) as LegacyEvent;

test('no text adds a line to the calendar file', () => {
  const event = {
    uid: 'e\r\nATTENDEE:x',
    title: 'Dinner; talk, Q\\A\rEND:VEVENT\u0007',
    startsAt: '2025-03-04T12:00:00+03:00',
  };
  const lines = buildIcs(event, NOW).split(/\r\n|\r|\n/);
  expect(lines).toHaveLength(13);
  expect(lines.slice(8, 11)).toEqual([
    'DTSTART:20250304T090000Z',
    'DTEND:20250304T110000Z',
    String.raw`SUMMARY:Dinner\; talk\, Q\\A\nEND:VEVENT`,
  ]);
});

test('an RSVP has a number in Latin digits, at most the allowed guests, and comes in time', () => {
  const form = { title: 'Dr.', name: 'A', phone: '+٩٦٤ (٧٧٠) 1', specialty: '', notes: ' ', guests: 5 };
  expect(rsvpBody(eventOf({ max_guests_per_rsvp: 3 }), form, NOW)).toEqual({
    event_id: 'e',
    doctor_title: 'Dr.',
    doctor_name: 'A',
    phone: '+9647701',
    guests_count: 3,
  });
  expect(rsvpBody(eventOf(), { ...form, phone: 'none' }, NOW)).toBe('incomplete');
  expect(rsvpBody(eventOf({ rsvp_deadline: '2025-03-01T08:59:00Z' }), form, NOW)).toBe('late');
});

test('a capacity is read or refused, and every event has a slug', () => {
  const form = formOf(null, NOW);
  expect(['', '٥٠', '5o', '1.5'].map((capacity) => isCapacityBad({ ...form, capacity }))).toEqual([
    false,
    false,
    true,
    true,
  ]);
  expect(['Launch Day 2025!', 'أمسية'].map((title) => newBody({ ...form, title }, NOW).slug)).toEqual([
    'launch-day-2025',
    `event-${NOW}`,
  ]);
});

test('a map link of another scheme becomes a search', () => {
  expect(mapLink(eventOf({ venue_name: 'Hall', venue_maps_url: 'intent://x' }))).toMatch(/^https:.*\?q=Hall/);
});
