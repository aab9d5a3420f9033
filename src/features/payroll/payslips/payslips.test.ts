import { beforeAll, expect, test, vi } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parsePayslipBody } from './data/payslip';
import { createPayslipFetcher } from './data/payslipFetcher';
import { receiptWrite } from './data/receiptWrite';
import { savePdf, type SavePdfPorts } from './data/savePdf';
import { payslipVM, withSynced } from './model/payslipVM';

beforeAll(() => lendTexts());

const body = { id: 'p', period: '2024-02', currency: 'USD', net: 797.52, pay_date: '2024-03-03', pdf_file_id: 'f' };

test('cents survive, a nameless line stays, and a stale or withdrawn copy cannot be confirmed', () => {
  const earnings = [{ code: null, amount: 0.29 }, 'odd', { code: 'transport', amount: 1, amount_minor: 150 }];
  const payslip = parsePayslipBody({ ...body, earnings, note: ' ' })!;
  const ctx = viewContext(0, 'en');
  const vm = payslipVM(ctx, payslip, false);
  expect(vm).toMatchObject({ hero: { big: '797.52' }, note: null, hint: 'For 1 to 29 February, pay day 3 March' });
  expect(vm.sections[0]?.lines.map(({ label, amount }) => `${label} ${amount}`)).toEqual([
    'Other 0.29',
    'Transport allowance 1.50',
  ]);
  const item = { id: 'p', period: '2024-02', revision: 0, isVoid: false, receivedAt: '2024-03-04' };
  const receipts = [0, 1].map((revision) => withSynced({ ...payslip, revision }, item).received_at);
  expect(receipts).toEqual(['2024-03-04', null]); // of the payslip as it was before its correction
  const offers = [vm, payslipVM(ctx, payslip, true), payslipVM(ctx, { ...payslip, void: true }, false)];
  expect(offers.map(({ confirm }) => confirm !== null)).toEqual([true, false, false]);
  expect(parsePayslipBody({ ...body, net: null })).toBeNull();
});

test('dinars have no smaller unit, also where the server sends the amount alone', () => {
  const payslip = parsePayslipBody({ ...body, currency: 'IQD', net: 1_450_000 })!;
  expect(payslipVM(viewContext(0, 'en'), payslip, false).hero).toMatchObject({ big: '1,450,000' });
});

test('a payslip is asked for once a revision, and again after a failure', async () => {
  const fetch = vi.fn(async () => ({ value: body })).mockRejectedValueOnce(new Error('http_500'));
  let online = false;
  const fetcher = createPayslipFetcher({ unlocked: () => true, isOnline: () => online, fetch });
  const load = async (metaRevision: number | null, revision?: number, id = 'p') =>
    (await fetcher.load(id, { metaRevision, stored: revision === undefined ? null : { revision } })).kind;

  expect([await load(0), await load(1, 0), await load(0, 0), await load(null, 0)]).toEqual([
    'opens_online',
    'stale',
    'stored',
    'stored',
  ]);
  online = true;
  expect(await load(4)).toBe('error');
  expect(await Promise.all([load(4), load(4)])).toEqual(['fresh', 'fresh']);
  expect(await load(4, 3)).toBe('stale');
  expect(fetch).toHaveBeenCalledTimes(2);
  expect([await load(5), await load(5, undefined, 'other')]).toEqual(['fresh', 'not_available']);

  fetch.mockRejectedValueOnce(new Error('http_404'));
  expect([await load(6), await load(6), await load(6, 5)]).toEqual(Array(3).fill('not_available'));
  expect(fetch).toHaveBeenCalledTimes(5);
});

test.for<[string, Partial<SavePdfPorts>]>([
  ['shared', { isOnline: () => false, hasLocalPdf: () => true }],
  ['opens_online', { isOnline: () => false }],
  ['cancelled', { confirm: async () => false }],
  ['failed', { download: () => Promise.reject(new Error('sha_mismatch')) }],
  ['locked', { read: () => ({ denied: true }) }],
])('saving the PDF ends as %s', async ([outcome, differs]) => {
  const share = vi.fn(async () => true);
  const ports = {
    confirm: async () => true,
    isOnline: () => true,
    hasLocalPdf: () => false,
    download: async () => undefined,
  };
  const read = () => ({ value: new Uint8Array(1) });
  expect(await savePdf({ ...ports, read, share, ...differs }, parsePayslipBody(body)!)).toBe(outcome);
  expect(share).toHaveBeenCalledTimes(outcome === 'shared' ? 1 : 0);
});

test.for([
  ['unavailable', 'no_lock'],
  ['lockout', 'cancelled'],
] as const)('the prompt "%s" sends no receipt', async ([who, code]) => {
  const { via, method, path, body: sent } = receiptWrite('p', async () => who);
  expect(await via?.(method, path, sent)).toMatchObject({ code, unanswered: false });
});
