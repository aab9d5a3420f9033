/*
 * Tests the model of the client desk without rendering anything: grouping, rows for an approver,
 * the verdict on the form, the choice of photo and the maps link. Texts are lent once before all
 * tests, since the expected rows contain translated labels. Change requests pass through
 * parseChangeRequest, so those tests start from raw records.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parseChangeRequest } from '../../clientbook/clientChanges';
import { photoSpot } from '../data/evidence';
import { groupChanges, pinDistanceM } from './changeGroups';
import { fieldRows } from './changeWords';
import { compareMapsUrl } from './compareMapsUrl';
import { EMPTY_FORM, submitVerdict } from './newClientForm';

beforeAll(() => lendTexts());

const location = { lat: 33.001, lng: 44 };
/**
 * The id doubles as created_at, so a higher digit is a newer request. The extra fields are spread
 * last and can replace the status or the client.
 */
const request = (id: string, more: object) =>
  parseChangeRequest({ id, status: 'pending', client_id: 'a', created_at: id, ...more });

test('what waits is grouped by client, newest first, with pure pins apart', () => {
  // Handed in out of order on purpose. Request 5 is the newest, but it is approved and has to drop
  // out, so client b leads with request 4.
  const groups = groupChanges([
    request('1', { changes: { location }, old: { lat: 30, lng: 44 }, requester: 'Sara', client_name: 'Maha' }),
    request('4', { changes: { phone: '1' }, client_id: 'b' }),
    request('3', { changes: { location, phone: '1' }, client: { lat: 33, kind: 'doctor' }, requester: 'Ali' }),
    request('2', { changes: { location }, moved_m: 7.6, requester: 'Sara' }),
    request('5', { changes: { location }, status: 'approved' }),
  ]);
  // Ali stands before Sara because request 3 is newer, and Sara is listed once for her two
  // requests. Request 3 also changes a phone, which puts it among the others.
  expect(groups).toMatchObject([
    { clientId: 'b', current: null, name: null },
    { name: 'Maha', kind: 'doctor', requesters: ['Ali', 'Sara'], current: { lat: 33, lng: 44 }, others: [{ id: '3' }] },
  ]);
  // The pins are requests 2 and 1, in that order. The first rounds its moved_m of 7.6 to 8; the
  // second has none and is measured, and 0.001 degree of latitude is about 111 metres.
  expect(groups[1]?.pins.map((pin) => pinDistanceM(pin, groups[1]?.current ?? null))).toEqual([8, 111]);
});

test('an approver sees every key of a request, also a cleared and an unknown one', () => {
  const changes = { cooperative: 'no', best_time: null, buys_from: [], speciality: 'gastro', colour: 'red' };
  const old = { cooperative: 'yes', best_time: '17:00', buys_from: ['a', 'b'] };
  // The upper-case function stands in for the lookup of speciality names, so GASTRO proves that
  // the code went through it.
  const rows = fieldRows(viewContext(0, 'en'), request('1', { changes, old }), (code) => code.toUpperCase());
  // Cooperative was the first key of the request but comes last, because rows from
  // profileChangeRows follow those built for the remaining keys.
  expect(rows.map(({ label, now, next }) => stripIsolates(`${label}: ${now} > ${next}`))).toEqual([
    'Best time: 5:00 pm > —',
    'Buys from: a، b > —',
    'Speciality: null > GASTRO',
    'colour: null > red',
    'Cooperative: Yes > No',
  ]);
});

test('a client is created only when the form is whole and the check has cleared what is typed now', () => {
  const form = { ...EMPTY_FORM, kind: 'pharmacy', arabic: 'صيدلية الغد' } as const;
  const checks = ['clear', 'running', 'failed', 'blocked'] as const;
  expect(checks.map((check) => submitVerdict(form, true, check))).toEqual(['create', 'wait', 'unchecked', 'exists']);
  // Each case has one gap: no photo, a doctor without a speciality, a name cut to its first word,
  // and a phone of four digits.
  expect([
    submitVerdict(form, false, 'clear'),
    submitVerdict({ ...form, kind: 'doctor' }, true, 'clear'),
    submitVerdict({ ...form, arabic: 'صيدلية' }, true, 'clear'),
    submitVerdict({ ...form, phone: '٠٧٧٠' }, true, 'clear'),
  ]).toEqual(['incomplete', 'incomplete', 'incomplete', 'incomplete']);
});

test('the best photo gives the place, and the maps link leads past every pin', () => {
  // The index serves as lat, so the result tells which photo won. Accuracies 25, null, 12 and 12
  // give lat 2, the first of the two best. The extra photo claims an accuracy of 1 but has no
  // coordinates, so it must be passed over.
  const photos = [25, null, 12, 12].map((accuracy_m, lat) => ({ lat, lng: 44, accuracy_m }));
  expect(photoSpot([{ lat: null, lng: null, accuracy_m: 1 }, ...photos])?.lat).toBe(2);
  const [a, b, c] = [
    { lat: 1, lng: 2 },
    { lat: 3, lng: 4 },
    { lat: 5, lng: 6 },
  ];
  expect(compareMapsUrl(null)).toBeNull();
  expect(compareMapsUrl(a)).toContain('/maps/search/?api=1&query=1,2');
  // The current pin is the origin, the last pin the destination, and the one between them a
  // waypoint.
  expect(compareMapsUrl(a, [b, c])).toContain(
    '/maps/dir/?api=1&origin=1,2&destination=5,6&waypoints=3%2C4&travelmode=walking',
  );
});
