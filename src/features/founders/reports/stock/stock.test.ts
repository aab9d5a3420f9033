import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';

import { paperIn } from '../testing/paperIn';
import { stock } from './stockReport';
import { stockVM } from './view';

beforeAll(() => lendTexts());

const NOW = Date.parse('2026-03-01T22:30:00Z');
const item = { item_no: 12345, store: 10 };

test.each([
  ['shipment after the stock ends', { days_left: 9, next_po_days: 20 }, { fill: 20, urgent: true }],
  ['shipment in time', { days_left: 30, next_po_days: 12 }, { urgent: false, rightBad: false }],
  ['no shipment', { days_left: 80 }, { fill: 100, marker: null, right: { key: 'founders.no_shipment' } }],
  [
    'late shipment',
    { next_po_overdue: true },
    { fill: 0, rightBad: true, left: { key: 'founders.stock_days_unknown' } },
  ],
])('what runs out: %s', (_, facts, expected) => {
  const report = stock.parse({
    runout: [
      { ...item, ...facts },
      { store: 30, item_no: 1 },
    ],
  })!;
  expect(stockVM(report, 'en', NOW).runout).toMatchObject([{ name: '12345', ...expected }]);
});

test('a batch is sold soon for 60 days from today in Baghdad', () => {
  const expiry = ['2026-05-01', '2026-05-02', '2026-01-01', null].map((sell_by) => Object.assign({ sell_by }, item));
  const { expiry: rows } = stockVM(stock.parse({ expiry })!, 'en', NOW);
  expect(rows.map(({ soon }) => soon)).toEqual([true, false, true, false]);
});

test('its paper keeps the note on batches when there are none', () => {
  const html = paperIn('en', stock, { overstock: [{ ...item, on_hand: 1200 }] });
  expect(html.match(/<h2>.*?<\/h2>/g)).toEqual(['<h2>Has to be sold soon</h2>', '<h2>Too much</h2>']);
  expect(html).toContain('<td>One line</td>');
});
