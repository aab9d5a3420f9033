/*
 * Checks the report from the raw answer to the finished view lines and paper, through the same
 * parser and report kind that the screen uses. Texts are lent once before the tests, as the
 * expected wording is English.
 */
import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';

import { paperIn } from '../testing/paperIn';
import { parseVendaroLines } from './parse';
import { vendaroTop } from './topReport';
import { vendaroLinesVM } from './view';

beforeAll(() => lendTexts());

/**
 * Numbers come both as texts and as numbers, one name holds markup, and the last row has no name
 * and must vanish. That leaves 2 rows against a tile of 250.
 */
const BODY = {
  min_iqd: '5000000',
  cancelled: 'include',
  store: 'baghdad',
  brand: 'Gastera',
  tiles: { pharmacies: 250, total_iqd: '9000000', units: 12 },
  rows: [
    { pharmacy: '<img src=x onerror=alert(1)>', value_iqd: 5_000_000, cancelled_iqd: 0 },
    { rank: 7, pharmacy: 'Dijla', customer: 12, value_iqd: 4_000_000, orders: '3.5', cancelled_iqd: 1000 },
    { rank: 1 },
  ],
  truncated: true,
  lines_inline: false,
};

test('numbers may come as texts, and a row without a rank takes its place', () => {
  expect(vendaroTop.parse(BODY)).toMatchObject({
    min_iqd: 5_000_000,
    rows: [
      { rank: 1, customer: '<img src=x onerror=alert(1)>' },
      { rank: 7, customer: '12', orders: 4, gross_iqd: 0 },
    ],
  });
  // Choices are matched letter for letter, so 'Baghdad' with a capital falls back to 'all'.
  expect(vendaroTop.parse({ store: 'Baghdad' })).toMatchObject({
    min_iqd: 3_000_000,
    store: 'all',
    lines_inline: true,
  });
});

test('an order after midnight stands on its day in Baghdad', () => {
  // Baghdad is three hours ahead of UTC, so 22:30 on 1 March is 01:30 on 2 March there. A bare
  // date keeps its day.
  const lines = parseVendaroLines([
    { order_code: 9, at: '2026-03-01T22:30:00Z', product: 'Gastera 20', qty: ' 12 ', cancelled: 'true' },
    { at: '2026-03-01', cancelled: 2 },
    'no line',
  ])!;
  expect(vendaroLinesVM(lines, 'en')).toMatchObject([
    { headline: 'Gastera 20 × 12', meta: '9 · 2 Mar', cancelled: true },
    { headline: '— × —', meta: '— · 1 Mar', cancelled: false },
  ]);
  // A record without lines is an empty list, but a plain text is no answer at all.
  expect([parseVendaroLines({}), parseVendaroLines('x')]).toEqual([[], null]);
});

test('the paper says that the list is cut, and a name in it is never HTML', () => {
  const html = paperIn('en', vendaroTop, BODY);
  expect(html).toContain('Top Vendaro pharmacies — Baghdad and the south — Gastera');
  expect(html).toContain('2 of 250 pharmacies are shown.');
  expect(html).toContain('&lt;img src=x onerror=alert(1)&gt;');
  expect(html).not.toContain('<img');
  // Five fixed columns, one for the units of the brand and one for the cancelled amounts.
  expect(html.match(/<th>/g)).toHaveLength(7);
});
