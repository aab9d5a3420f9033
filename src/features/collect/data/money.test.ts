import { expect, test } from 'vitest';

import { fromDiscount, fromReceived, type InvoicePick, moneyOk, pctAmount, pickedLines, setPart } from './money';
import { periodRange, startPeriod, tapRange } from './ranges';
import { needsOwner, returnTotals, returnValue } from './returns';

const invoice = (no: string, remaining_iqd: number, claim_iqd = 0) => ({
  key: no,
  no,
  date: '2026-03-01',
  remaining_iqd,
  claim_iqd,
});

test('picks take no more than is collectable, in the order of the numbers', () => {
  const invoices = [invoice('10', 500, 200), invoice('9', 400), invoice('11', 100, 100), invoice('12', 50)];
  const picks = new Map<string, InvoicePick>([
    ['10', { mode: 'part', amount: 450 }],
    ['9', { mode: 'part', amount: 150 }],
    ['11', { mode: 'full', amount: 0 }],
    ['12', { mode: 'part', amount: -5 }],
  ]);
  expect(pickedLines(invoices, picks).map(({ no, amount, full }) => [no, amount, full])).toEqual([
    ['9', 150, false],
    ['10', 300, true],
  ]);
  expect(setPart(invoice('10', 500, 200), 300).mode).toBe('full');
});

test('something must be received, and not more than the total', () => {
  const records = [
    fromReceived(100, 100),
    fromDiscount(100, 99),
    fromDiscount(100, 100),
    fromReceived(100, 120),
    fromDiscount(0, 0),
  ];
  expect(records.map(moneyOk)).toEqual([true, true, false, false, false]);
});

test.each([
  [200_000, '12,5', 25_000],
  [200_000, '٢٫٥', 5000],
  [1000, '1٥', 150],
  [750, '4.6', 35],
  [1000, '.5', 5],
  [1000, '100', 0],
  [1000, '1.2.3', 0],
  [1000, '', 0],
])('of %i, "%s" percent is %i', (total, text, amount) => expect(pctAmount(total, text)).toBe(amount));

test('a return rounds an exact half up, and four months run over a short one', () => {
  const line = { item_no: '1', batch: null, qty: 26, bonus: 2, value_iqd: 3750, available: 7 };
  expect(returnValue(line, 7)).toBe(938);
  expect(returnTotals([line], new Map([['1|', 8]]))).toEqual({ pieces: 7, value: 938, lines: 1 });
  expect(['2025-03-01', '2025-03-02'].map((day) => needsOwner(day, '2025-06-30'))).toEqual([true, false]);
});

test('periods', () => {
  expect(periodRange('week', '2025-06-13', null).from).toBe('2025-06-07');
  expect(periodRange('prev_month', '2025-01-05', null)).toEqual({ from: '2024-12-01', to: '2024-12-31' });
  expect(tapRange(tapRange(null, '2025-06-10'), '2025-06-05')).toEqual({ from: '2025-06-05', to: '2025-06-10' });
  expect(['2025-06-01', '2025-06-02', 'x'].map((from) => startPeriod(from, '2025-06-13', '2025-06-13').period)).toEqual(
    ['month', 'range', 'month'],
  );
});
