import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { invoiceErrorsVM, invoiceFieldErrors } from '../model/invoiceFormVM';
import { newFile } from './formFiles';
import { addPhoto, checkInvoice, EMPTY_INVOICE, type InvoiceDraft, invoiceFromLocal, invoicePayload } from './invoice';
import { clientListVM, searchText } from './invoiceClients';
import { osiProductOptions, productKey, withTyped } from './invoiceProducts';
import type { LocalRequestRow } from './localRequests';

beforeAll(() => lendTexts());

const NOW = Date.parse('2026-03-31T22:30:00Z'); // the first of April in Baghdad
const item = (sku_code: string, rest: object = {}) => ({
  brand_id: 'b1',
  sku_code,
  name: { en: `Item ${sku_code}` },
  ...rest,
});
const march =
  osiProductOptions(
    { items: [item('S1'), item('S2', { target_pieces: 40 }), item('S1', { name: 'Twin' }), {}] },
    'en',
  ) ?? [];
const photo = newFile({ uri: 'a.jpg', mime: 'image/jpeg' });
const sold: InvoiceDraft = {
  ...EMPTY_INVOICE,
  clientName: ' Nahrain ',
  invoiceDate: '2026-04-01',
  pieces: { [productKey('b1', 'S1')]: '12' },
  photos: [photo],
};

test('products with a target stand first, and the first of two equal ones wins', () => {
  expect(march.map(({ skuCode, name, hasTarget }) => [skuCode, name?.en, hasTarget])).toEqual([
    ['S2', 'Item S2', true],
    ['S1', 'Item S1', false],
  ]);
  expect(osiProductOptions('gone', 'en')).toBeNull();
});

test.each<[string, Partial<InvoiceDraft>, readonly string[]]>([
  ['a good one', {}, []],
  ['an empty form', EMPTY_INVOICE, ['client required', 'date required', 'lines required', 'photos required']],
  ["tomorrow's", { invoiceDate: '2026-04-02' }, ['date in_future']],
  ['an impossible day', { invoiceDate: '2026-02-30' }, ['date invalid']],
  ['half a piece', { pieces: { ...sold.pieces, [productKey('b1', 'S2')]: '1.5' } }, ['lines invalid_pieces']],
  ['no pieces', { pieces: { [productKey('b1', 'S1')]: '0' } }, ['lines required']],
])('checks %s', (_, part, expected) => {
  expect(checkInvoice({ ...sold, ...part }, NOW, march).map(({ field, code }) => `${field} ${code}`)).toEqual(expected);
});

test('pieces stay on the form and in the invoice when their product leaves the list', () => {
  const april = march.filter(({ skuCode }) => skuCode === 'S2');
  const shown = withTyped(april, sold.pieces, new Map(march.map((option) => [option.key, option])));
  expect(shown.map(({ name }) => name?.en)).toEqual(['Item S2', 'Item S1']);
  expect(invoicePayload(sold, shown)).toMatchObject({
    client_name: 'Nahrain',
    lines: [{ brand_id: 'b1', sku_code: 'S1', pieces: 12 }],
  });
  // one that came back may open before any list is there
  const row = {
    status: 'failed',
    body: invoicePayload(sold, shown),
    dependsOn: ['up-1'],
  } as unknown as LocalRequestRow;
  const back = invoiceFromLocal(row);
  expect(back).toEqual({ ...sold, clientName: 'Nahrain', photos: [{ kind: 'kept', dependencyId: 'up-1' }] });
  expect(invoicePayload(back, withTyped([], back.pieces, new Map()))).toEqual(row.body);
});

test('a photo is taken once', () => {
  expect(addPhoto(sold, { uri: 'a.jpg', mime: 'image/jpeg', size: 10 }).error).toBe('duplicate');
});

test('what the server refuses stands beside the field that can mend it', () => {
  const ctx = viewContext(NOW, 'en');
  const said = (field: string, code: string) => invoiceErrorsVM(ctx, invoiceFieldErrors([{ field, code }]));
  expect(said('decision', 'month_closed').byField).toEqual({ date: 'This month is closed' });
  expect(said('client', 'not_found').byField['client']).toMatch('not known');
  expect(said('employee', 'not_allowed').banner).toMatch('Only representatives');
  expect(said('employee', 'unheard_of').banner).toMatch("wasn't sent");
});

test.each([
  ['ن', null],
  ['💊', null],
  ['  نو ', 'نو'],
])('searches for "%s" as %s', (typed, expected) => {
  expect(searchText(typed)).toBe(expected);
});

test('a search shows forty clients, by their name in the language of the app', () => {
  const items = Array.from({ length: 60 }, (_, at) => ({
    id: `c${at}`,
    name: 'صيدلية',
    name_en: at ? 'Pharmacy' : ' ',
  }));
  const read = { settled: 'ph', status: 'ready', body: { items: [{ id: 'x' }, ...items] }, dimmed: false } as const;
  const list = clientListVM({ ...read, lang: 'en' });
  const names = list.kind === 'rows' ? list.rows.map(({ name }) => stripIsolates(name)) : [];
  expect([names.length, ...names.slice(0, 2)]).toEqual([40, 'صيدلية', 'Pharmacy']);
  expect(clientListVM({ ...read, lang: 'en', status: 'offline_empty' }).kind).toBe('error');
  expect(clientListVM({ ...read, lang: 'en', dimmed: true }).kind).toBe('loading');
});
