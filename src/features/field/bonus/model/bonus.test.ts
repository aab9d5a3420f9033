import { expect, test } from 'vitest';

import { parseRequests } from '../data/bonusRecords';
import { parseDispensed } from '../data/dispensed';
import { alertLimits } from './alertLimits';
import { bonusCounts, bonusRejectReason } from './bonusWords';
import { bonusSheets } from './bonusWorkbook';
import { asFiled, EMPTY_DRAFT, itemsIn, missingIn, requestRow, withBrand } from './requestDraft';

test('samples count by their trimmed name, and one without a number is one', () => {
  const list = [{ product: ' A ', qty: 2 }, { name: 'B' }, { product: '', name: 'B', qty: -3 }, { qty: 9 }];
  const visits = [{ samples_given: list }, { samples_given: { A: '4', ' ': 5, C: 0 } }, { samples_given: null }];
  expect(parseDispensed(visits)).toEqual({
    totalUnits: 9,
    items: [
      { name: 'A', qty: 6 },
      { name: 'B', qty: 2 },
      { name: 'C', qty: 1 },
    ],
  });
  expect(parseDispensed([])).toEqual({ totalUnits: 0, items: [] });
});

test('received goods have been delivered too, and a blank reason is none', () => {
  const rows = ['pending', 'approved', 'delivered', 'received', null].map((status) => ({ status }));
  expect(bonusCounts(rows)).toEqual({ total: 5, pending: 1, delivered: 2 });
  expect([' ', ' no '].map(bonusRejectReason)).toEqual([null, 'no']);
});

test.each([
  ['1', '0', { maxRequestsPerMonth: 1, minDaysBetweenRequests: 0 }],
  ['٢.7', '3', { maxRequestsPerMonth: 2, minDaysBetweenRequests: 3 }],
  ['0', '3', null],
  ['x', '3', null],
  ['4', '-1', null],
])('the limits %s and %s are %o', (max, days, limits) => {
  expect(alertLimits(max, days)).toEqual(limits);
});

test('a draft loses its items with its brand, and leaves out what is empty', () => {
  const draft = {
    ...EMPTY_DRAFT,
    brand_id: 'a',
    type: 'event',
    clientName: ' X ',
    quantities: { i: 2, j: 0 },
  } as const;
  expect(itemsIn(draft)).toEqual([{ item_id: 'i', requested_qty: 2 }]);
  expect(withBrand(draft, 'a')).toBe(draft);
  expect(missingIn(withBrand(draft, 'b'), 2)).toBe('items');
  // the answer was lost, and the request that is there is from before a correction
  const there = asFiled(draft, { brand_id: 'b', type: 'gifts', client_name: 'Y', notes: null });
  expect(there).toMatchObject({ brand_id: 'b', type: 'gifts', clientName: 'Y', notes: '', quantities: {} });
  const row = requestRow(draft, '7');
  expect(JSON.parse(JSON.stringify(row))).toEqual({
    brand_id: 'a',
    type: 'event',
    client_name: 'X',
    requested_by: '7',
  });
});

const NOW = Date.parse('2026-03-05T10:00:00Z');

test('the workbook sums what was asked for, and fails as a whole on a date that is none', () => {
  const items = [3, 4].map((requested_qty) => ({ item_id: `i${requested_qty}`, requested_qty }));
  const rows = { id: 'r', created_at: '2026-03-01T10:00:00+03:00', status: 'pending', items };
  const [summary, requests, lines] = bonusSheets(parseRequests([rows]) ?? [], NOW);
  expect(summary?.rows.slice(0, 8).map(({ value }) => value)).toEqual([1, 2, 7, 1, 0, 0, 0, 0]);
  expect(requests?.rows).toMatchObject([
    { created_at: '2026-03-01T07:00:00.000Z', units_approved: 0, approved_at: '' },
  ]);
  expect(lines?.rows.map((line) => [line['item_name'], line['approved_qty']])).toEqual([
    ['i3', null],
    ['i4', null],
  ]);
  expect(() => bonusSheets(parseRequests([{ ...rows, created_at: 'soon' }]) ?? [], NOW)).toThrow();
});
