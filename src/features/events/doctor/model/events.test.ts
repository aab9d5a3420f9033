/*
 * Pins down the rules of the event forms and view models that are easy to break unnoticed: dates
 * at the edge of a window, what a patch contains, who sees what. The tests run on a fixed clock
 * and on one sample event, and each overrides just the fields it is about. Texts are lent once
 * before all tests, since some of them compare finished wording.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { eventsServed } from '../../rights';
import { createBody, patchBody } from '../data/bodies';
import { draftFrom, type EventDraft, initialDraft } from '../data/draft';
import { type EventDetail, parseEventDetail } from '../data/event';
import { checkDraft, serverErrs } from './checks';
import { detailVM } from './detailVM';
import { seats } from './eventWords';

beforeAll(() => lendTexts());
/** Noon in Baghdad. */
const NOW = Date.parse('2026-03-04T09:00:00Z');
const ORGANISER = eventsServed(['events.view', 'events.manage']);
/**
 * Built by the real parser, so the tests see an event in the shape the app gets. In Baghdad it
 * runs from 18:00 to 21:00 on the day after NOW. The cast drops the parser's null, so overrides
 * must leave the event readable.
 */
const eventOf = (fields: object = {}) =>
  parseEventDetail({
    id: 'e',
    status: 'live',
    title: 'A',
    starts_at: '2026-03-05T15:00:00Z',
    ends_at: '2026-03-05T18:00:00Z',
    venue: { name: 'Hall' },
    can_edit: true,
    ...fields,
  }) as EventDetail;

test('without the right to view the others count for nothing', () => {
  expect(Object.values(eventsServed(['events.manage', 'events.compliance']))).toEqual([false, false, false]);
});

// Faults are listed in the order in which `checkDraft` spreads its keys. An end at 18:00 equals
// the start, and a start at 12:00 equals NOW; both are refused, as the comparisons are strict. For
// reports, 2 February lies 30 days back and still passes, 1 February does not, and 18:00 on 4
// March is six hours ahead. The capacity 'x' goes unnoticed there because a report has no seats.
test.each<[Partial<EventDraft>, 'event' | 'report', string]>([
  [{}, 'event', ''],
  [{ capacity: '12a', maxGuests: '6', endTime: '18:00' }, 'event', 'end capacity guests'],
  [{ capacity: '0', startDate: '2026-03-04', startTime: '12:00' }, 'event', 'start capacity'],
  [{ startDate: '2026-02-02', capacity: 'x' }, 'report', ''],
  [{ startDate: '2026-02-01' }, 'report', 'start'],
  [{ startDate: '2026-03-04' }, 'report', 'start'],
])('%o as %s lacks "%s"', (fields, mode, faults) =>
  expect(Object.keys(checkDraft({ ...draftFrom(eventOf()), ...fields }, mode, NOW, false)).join(' ')).toBe(faults),
);

test('a report that is begun after midnight starts the evening before', () => {
  // At 00:20 an evening hour on the same date would still lie ahead, and `checkDraft` would refuse
  // it. The date has to step back along with the hour.
  expect(initialDraft('report', Date.parse('2026-03-04T00:20:00+03:00'), null)).toMatchObject({
    startDate: '2026-03-03',
    startTime: '23:00',
  });
});

test('a report invites nobody, and an event only when it is published at once', () => {
  const statusOf = (mode: 'event' | 'report', status: EventDraft['status']) =>
    createBody({ ...draftFrom(eventOf()), status }, mode, []).status;
  // The first case asks for 'live' and still gets 'closed': for a report the mode decides, not the
  // status in the draft.
  expect([statusOf('report', 'live'), statusOf('event', 'live'), statusOf('event', 'draft')]).toEqual([
    'closed',
    'live',
    'draft',
  ]);
});

test('a patch holds what has changed, and the end goes with the day', () => {
  const patch = (fields: Partial<EventDraft>) =>
    patchBody(eventOf(), { ...draftFrom(eventOf()), ...fields }, 'event', []);
  // Emptying the guests field is no change for this event, whereas removing the end is one and
  // must be sent as an explicit null.
  expect([patch({ maxGuests: '' }), patch({ endTime: null })]).toEqual([{}, { ends_at: null }]);
  // Only the day was edited, yet both moments move, because the draft keeps one date for start and
  // end. 15:00 and 18:00 UTC are 18:00 and 21:00 in Baghdad.
  expect(patch({ startDate: '2026-03-06' })).toEqual({
    starts_at: '2026-03-06T18:00:00+03:00',
    ends_at: '2026-03-06T21:00:00+03:00',
  });
});

test('too long is not called missing', () => {
  // Any other code for the venue would give the message that it is required.
  expect(serverErrs([{ field: 'venue.name', code: 'too_long' }], 'event')).toMatchObject({
    venue: { key: 'services.error_too_long' },
  });
});

test("the server's free seats beat the counts", () => {
  // The isolates are invisible marks around figures and would make a plain comparison fail.
  const taken = (free: number | null) =>
    stripIsolates(
      seats(viewContext(NOW, 'en'), eventOf({ capacity: 100, seats_left: free, rsvp_count: 50, guest_count: 20 })) ??
        '',
    );
  // 100 - 40 is 60; with null the counts give 50 + 20; 100 - 120 is below zero and shows as 0.
  expect([40, null, 120].map(taken)).toEqual(['60 of 100 seats', '70 of 100 seats', '0 of 100 seats']);
});

test("only the web opens as a map, and a colleague's event has no actions or guests", () => {
  const vm = (fields: object) => detailVM(viewContext(NOW), ORGANISER, eventOf(fields));
  const mapOf = (url: string) => vm({ venue: { name: 'Hall', maps_url: url } }).venue?.map;
  // The other two are well-formed links, but they would open an app or the dialler instead of a
  // map.
  expect(['https://m.example/a', 'intent://a', 'tel:1'].map(mapOf)).toEqual(['https://m.example/a', null, null]);
  // The viewer is an organiser, but `can_edit` is off. The link stays because it depends on the
  // right to manage alone.
  expect(vm({ can_edit: false, public_url: 'u' })).toMatchObject({
    invite: 'u',
    edit: null,
    actions: [],
    attendance: { guestList: null },
  });
});
