import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts, textsOf } from '@/core/lang/testing/lendTexts';

import { claimErrorsVM, claimFieldErrors, claimRouteLine } from '../model/claimFormVM';
import { parseServicesBootstrap } from '../requestsBootstrap';
import { addReceipt, checkClaim, type ClaimDraft, claimFromLocal, claimPayload, EMPTY_CLAIM } from './claim';
import { newFile } from './formFiles';
import { DETAIL_MAX, OWNER_THRESHOLD, RECEIPTS_MAX } from './limits';
import type { LocalRequestRow } from './localRequests';

beforeAll(() => lendTexts());
// 01:30 of the next day in Baghdad
const NOW = Date.parse('2026-05-05T22:30:00Z');
const ctx = viewContext(NOW, 'en');

const file = (name: string, size = 1000) => ({ uri: `file:///${name}`, mime: 'image/jpeg', size });
const trip: ClaimDraft = {
  ...EMPTY_CLAIM,
  category: 'travel',
  amountDigits: '45000',
  incurredOn: '2026-05-06',
  details: { destination: ' Hilla ', purpose: 'Visits' },
  receipts: [newFile(file('a'))],
};
const gift = { ...trip, category: 'client_gift', details: { item: 'Pen', quantity: '2', client_id: ' ' } };

test.each<[string, ClaimDraft, readonly string[]]>([
  ['a good one', trip, []],
  ['an empty form', EMPTY_CLAIM, ['category required', 'amount required', 'date required', 'receipts required']],
  ['blanks for an answer', { ...trip, details: { destination: ' ', purpose: 'x' } }, ['destination required']],
  ['a long answer', { ...trip, details: { destination: 'x', purpose: ` ${'x'.repeat(DETAIL_MAX)} ` } }, []],
  ['a gift to nobody', gift, ['client_id required']],
  ['no money', { ...trip, amountDigits: '0' }, ['amount invalid']],
  ['tomorrow', { ...trip, incurredOn: '2026-05-07' }, ['date invalid']],
  ['a day that no calendar has', { ...trip, incurredOn: '2026-02-30' }, ['date invalid']],
  ['an old kind', { ...trip, category: 'other' }, ['category required', 'explanation required']],
])('checks %s', (_, draft, expected) => {
  expect(checkClaim(draft, NOW).map(({ field, code }) => `${field} ${code}`)).toEqual(expected);
});

test('receipts are taken once each, up to a limit', () => {
  expect(addReceipt(trip, file('a'))).toEqual({ draft: trip, error: 'duplicate' });
  expect(addReceipt(trip, { ...file('b'), mime: 'text/html' }).error).toBe('file_type');
  expect(addReceipt(trip, file('b')).draft.receipts).toHaveLength(2);
  const full = { ...trip, receipts: Array.from({ length: RECEIPTS_MAX }, (_, at) => newFile(file(String(at)))) };
  expect(addReceipt(full, file('0')).error).toBe('file_count');
});

const row = (status: string, body: object) => ({ status, body, dependsOn: ['u1', 'u2'] }) as unknown as LocalRequestRow;

test('what was sent opens again as it was', () => {
  const payload = claimPayload({ ...trip, details: { ...trip.details, item: 'of another kind', client_id: 'c-1' } });
  expect(payload).toMatchObject({
    amount: { amount: 45_000, currency: 'IQD' },
    details: { destination: 'Hilla', purpose: 'Visits' },
  });
  expect(payload.details).not.toHaveProperty('client_id');
  const kept = ['u1', 'u2'].map((dependencyId) => ({ kind: 'kept', dependencyId }));
  const details = { destination: 'Hilla', purpose: 'Visits' };
  expect(claimFromLocal(row('conflict', payload))).toEqual({ ...trip, details, receipts: kept });
  expect(claimFromLocal(row('pending', payload)).receipts).toEqual([]);
});

test('says what is wrong beside the fields, and above them what no field can show', () => {
  const refused = claimFieldErrors([
    { field: 'receipt_file_ids', code: 'not_found' },
    { field: 'payroll', code: 'closed' },
  ]);
  expect(claimErrorsVM(ctx, refused)).toEqual({
    banner: 'Not sent yet: check one field',
    byField: { receipts: 'A file did not arrive. Attach it again' },
  });
  const twice = [
    { field: 'amount', code: 'invalid' },
    { field: 'amount', code: 'over_budget' },
  ];
  expect(claimErrorsVM(ctx, twice)).toMatchObject({ banner: "Your claim wasn't sent", byField: { amount: /./ } });
  const policy = claimErrorsVM(ctx, [{ field: 'category', code: 'policy' }]);
  expect(policy).toEqual({ banner: textsOf('en')['services.error_claim_policy'], byField: {} });
});

const omar = { ar: '', en: 'Omar' };
test.each<[string, object, number | null, string | null]>([
  ['nothing known of the employee', {}, null, 'services.claim_route_both'],
  ['a small amount', {}, 5, 'services.claim_route_cm'],
  ['a large one', {}, OWNER_THRESHOLD, 'services.claim_route_owner'],
  ['nobody first', { claim_route: { first: 'none' } }, 5, 'services.claim_route_none'],
  ['a manager', { claim_route: { first: 'manager', approver: { name: omar } } }, null, 'services.claim_route_mgr_both'],
  ['one without a name', { claim_route: { first: 'manager' } }, 5, 'services.claim_route_cm'],
  ['HR', { is_hr: true }, 5, null],
  ['one who decides alone', { is_hr: true, personal_approver: { name: omar } }, 5, 'services.name_decides_alone'],
])('who approves: %s', (_, employee, amount, key) => {
  const line = claimRouteLine(ctx, parseServicesBootstrap({ employee }), amount);
  const texts = textsOf('en');
  expect(line && stripIsolates(line)).toBe(key && texts[key]?.replace('{{name}}', 'Omar'));
});
