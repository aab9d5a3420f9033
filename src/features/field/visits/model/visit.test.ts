import { expect, test } from 'vitest';

import { type CrmVisit, parseCrmVisit } from '../../workday/crmVisit';
import type { LocalVisitRow } from '../../workday/localVisits';
import { bestTemplate, type VisitTemplate } from '../data/templates';
import { parseOutletMetadata, parsePharmacyMetadata } from './answerRecords';
import {
  type CallForm,
  EMPTY_FORM,
  EMPTY_OUTLET_ANSWERS,
  EMPTY_PHARMACY_ANSWERS,
  missingCallRequirements,
  toggledDoctor,
} from './callForm';
import { canCorrectEnd, CORRECT_WINDOW_MS, endToCorrect, newEndFromPick } from './endCorrection';
import { endFields, isProved } from './endOfVisit';
import { applyTemplate, editedFields, editFormOf, withTyped } from './visitEdit';
import { withUnseen } from './visitRows';

const form = (change: Partial<CallForm>): CallForm => ({ ...EMPTY_FORM, ...change });

test.each([
  ['doctor', form({ notes: '  ' }), ['products', 'reaction', 'notes']],
  ['pharmacy', EMPTY_FORM, ['products', 'ordered', 'rx', 'notes']],
  ['beauty', EMPTY_FORM, ['products', 'list2', 'trained', 'ordered', 'notes']],
  ['warehouse', form({ notes: 'x', outlet: { ...EMPTY_OUTLET_ANSWERS, list1None: true, ordered: false } }), []],
] as const)('what a %s call lacks', (kind, filled, missing) => {
  expect(missingCallRequirements(kind, filled)).toEqual(missing);
});

test('an end sends only what still holds', () => {
  const doctors = Array.from({ length: 11 }, (_, n) => ({ id: `d${n}`, name: `Dr ${n}` }));
  const picked = doctors.reduce(toggledDoctor, { ...EMPTY_PHARMACY_ANSWERS, stockNone: true, rxFromDoctors: true });
  const samples = [
    { product: 'A', qty: 2 },
    { product: 'taken off', qty: 5 },
    { product: 'B', qty: 0 },
  ];
  const filled = form({ products: ['A', 'B'], samples, reaction: 5, pharmacy: picked });
  const fields = endFields('pharmacy', filled, null);
  expect(fields.samples_given).toEqual({ A: 2 });
  expect(fields).toMatchObject({
    doctor_reaction: null,
    metadata: { pharmacy: { stock: ['A', 'B'], stock_none: false } },
  });
  expect(parsePharmacyMetadata(fields.metadata).rxDoctorNames).toEqual(doctors.slice(0, 10).map(({ name }) => name));

  const denied = endFields('pharmacy', { ...filled, pharmacy: { ...picked, rxFromDoctors: false } }, null);
  expect(denied.metadata).toMatchObject({ pharmacy: { rx_doctor_ids: [], rx_doctor_names: [] } });
  expect(endFields('doctor', filled, null)).not.toHaveProperty('metadata');
});

test.each([
  ['beauty', { used: [], used_none: true, sold: ['A'], sold_none: false, staff_trained: false, ordered: true }],
  ['warehouse', { stock: [], stock_none: true, running_out: ['A'], ordered: true }],
] as const)('the record of a %s', (kind, record) => {
  const outlet = { list1None: true, list2: ['A'], list2None: true, trained: false, ordered: true };
  expect(endFields(kind, form({ outlet }), null).metadata).toEqual({ [kind]: record });
  expect(parseOutletMetadata(kind, { [kind]: record })).toMatchObject({ list1None: true, list2: ['A'], ordered: true });
});

test('an end is corrected once, by its representative, for 48 hours, and only to an earlier time', () => {
  const at = (day: number, hour: number, minute: number) => new Date(2026, 2, day, hour, minute).toISOString();
  const visit = {
    id: 'e0000000-0000-4000-8000-000000000001',
    rep_id: 'sara',
    status: 'completed',
    metadata: {},
    started_at: at(5, 22, 30),
    ended_at: at(6, 0, 40),
  };
  const last = Date.parse(visit.ended_at) + CORRECT_WINDOW_MS;
  expect([canCorrectEnd(visit, 'sara', last), canCorrectEnd(visit, 'sara', last + 1)]).toEqual([true, false]);
  for (const change of [
    { rep_id: 'ali' },
    { pending_sync: true },
    { metadata: { end_corrected: {} } },
    { ended_at: null },
  ])
    expect(canCorrectEnd({ ...visit, ...change }, 'sara', last)).toBe(false);
  const picks = [
    newEndFromPick(visit, 0, 15),
    newEndFromPick(visit, 22, 30),
    newEndFromPick(visit, 0, 40),
    newEndFromPick(visit, NaN, NaN),
  ];
  expect(picks).toEqual([at(6, 0, 15), null, null, null]);
  // of a forgotten visit the recorded time of day would be read as that of an earlier day
  expect([endToCorrect(visit), endToCorrect({ ...visit, ended_at: at(7, 22, 10) })]).toEqual(['00:40', '']);
});

test('a template adds products, and replaces no notes', () => {
  const template = { suggested_products: [' cardeva ', 'Gastera'], note_skeleton: 'Next:' };
  const typed = { products: 'Cardeva\n\n', reaction: null, notes: 'mine', hasTemplate: false };
  expect(editedFields(applyTemplate(typed, template), {})).toMatchObject({
    products_discussed: ['Cardeva', 'Gastera'],
    notes: 'mine',
  });
  expect(applyTemplate({ ...typed, notes: ' ' }, template).notes).toBe('Next:');
});

test('corrected products reach the answers too, which the manager reads, and words from two phones stand together', () => {
  const answers = { stock: ['Cardeva'], stock_none: false, ordered: true };
  const visit = {
    ...(parseCrmVisit({ id: 'v', products_discussed: ['Cardeva'], notes: 'first' }) as CrmVisit),
    metadata: { pharmacy: answers, start_check: 'ok' },
  };
  const typed = { ...editFormOf(visit), products: 'Gastera' };
  expect(editedFields(typed, visit.metadata).metadata).toEqual({ pharmacy: { ...answers, stock: ['Gastera'] } });
  expect(editedFields(typed, {}).metadata).toBeUndefined();

  const pharmacy = { ...EMPTY_PHARMACY_ANSWERS, ordered: false };
  const second = form({ products: ['Gastera'], samples: [{ product: 'Gastera', qty: 2 }], notes: 'second', pharmacy });
  expect(withTyped(visit, second)).toMatchObject({
    products_discussed: ['Cardeva', 'Gastera'],
    samples_given: { Gastera: 2 },
    notes: 'first\nsecond',
    metadata: { pharmacy: { ordered: false }, start_check: 'ok' },
  });
  expect(withTyped(visit, form({ notes: 'first' })).notes).toBe('first');
});

test('the sign of a first visit shows the place too, and no other photo shows the sign', () => {
  expect([isProved('place', 'clinic'), isProved('clinic', 'place'), isProved('place', null)]).toEqual([
    true,
    false,
    false,
  ]);
});

test('a waiting visit stands once in the log, and only in its range', () => {
  const at = (day: number) => `2026-03-0${day}T09:00:00Z`;
  const sent = (id: string, uuid: string | null, day: number) =>
    parseCrmVisit({ id, client_uuid_offline: uuid, started_at: at(day) }) as CrmVisit;
  const waiting = (id: string, serverId: string | null, day: number) =>
    ({ id, server_id: serverId, sync_status: 'pending', data: { started_at: at(day) } }) as unknown as LocalVisitRow;
  const log = withUnseen(
    [sent('s1', 'u1', 3), sent('s2', null, 4), sent('s3', null, 5)],
    [waiting('u1', null, 3), waiting('u2', 's2', 4), waiting('u4', null, 1)],
    at(2),
  );
  expect(log.map(({ id, pending_sync: isWaiting }) => [id, isWaiting === true])).toEqual([
    ['s3', false],
    ['s2', true],
    ['u1', true],
  ]);
});

test('the template nearest to the client wins, then the higher order', () => {
  const template = (name: string, change: Partial<VisitTemplate>) =>
    ({ name, client_type: 'doctor', speciality: null, brand_scope: [], sort_order: 0, ...change }) as VisitTemplate;
  const all = [
    template('any, of the speciality', { client_type: 'any', speciality: 'skin', sort_order: 9 }),
    template('doctors', {}),
    template('doctors, later', { sort_order: 1 }),
    template('of a brand', { brand_scope: ['b1'], sort_order: 2 }),
    template('of another speciality', { speciality: 'heart' }),
  ];
  const best = (...chosen: Parameters<typeof bestTemplate>) => bestTemplate(...chosen)?.name;
  expect([best(all, 'skin', ['b2']), best(all, 'skin', []), best(all, 'heart', []), best([], null, [])]).toEqual([
    'doctors, later',
    'of a brand',
    'of another speciality',
    undefined,
  ]);
});
