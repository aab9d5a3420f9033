/*
 * Takes one sample body through the parser, the view model, the headline and the paper, checking
 * the edges where a tone, a store or a total changes.
 */
import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';

import { paperIn } from '../testing/paperIn';
import { debts } from './debtsReport';
import { debtsHeadline, debtsVM } from './view';

beforeAll(() => lendTexts());

/**
 * The odd parts are deliberate input for the edge cases: an empty store, an old count of 0 with an
 * amount, and a stopped row without a customer.
 */
const BODY = {
  stores: { 10: { owed_iqd: 4_000_000, customers: 3 }, 30: {} },
  aging: { 10: { d0_30: 3_000_000, d90p: 1_000_000 } },
  chase: [30, 31, 90, null].map((days) => ({ customer: 'Dijla', amount_iqd: 1500, store: 20, days_overdue: days })),
  old: { count: 0, amount_iqd: 5 },
  stopped: { rows: [{ customer: 'Furat' }, {}] },
};

test('the tones follow the days, and a store without figures gives way to the other', () => {
  // 30 days is still 'stone', 31 is 'warn' and 90 is 'bad'. Store 20 is asked for but has no
  // aging, so 10 is shown, with 3,000,000 of 4,000,000 as 75%.
  const report = debts.parse(BODY)!;
  const { chase, aging, old, stopped } = debtsVM(report, 'en', '20');
  expect(chase.map(({ tone }) => tone)).toEqual(['stone', 'warn', 'bad', 'stone']);
  expect([aging?.store, aging?.segs.map(({ pct }) => pct), old, stopped?.rows.length]).toEqual([
    '10',
    [75, 0, 0, 25],
    null,
    1,
  ]);
  expect(debtsHeadline(report, 'en').tiles).toMatchObject([{ value: { text: '25%' }, tone: 'down' }, {}]);
  expect(debtsHeadline(debts.parse({})!, 'en').value).toEqual({ text: '—' });
});

test('its paper sums up the stores that somebody owes', () => {
  const html = paperIn('en', debts, BODY);
  // Four debts of 1,500 each, none of them at the other store.
  expect(html).toContain('<tr class="tot"><td>Total Erbil</td><td></td><td>6,000</td><td></td><td></td></tr>');
  expect(html).not.toContain('Total Baghdad');
});
