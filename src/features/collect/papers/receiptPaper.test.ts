/*
 * Prints a receipt whose note holds a tag and a spaced number, then reads the HTML that the Node
 * printer recorded to see that both came through as text.
 */
import { expect, test } from 'vitest';

import { isolate, stripIsolates } from '@/core/format/bidi';
import { printed } from '@/platform/print/printer.node';

import { printReceipt } from './receiptPaper';

test('what the collector has noted stands on the receipt as it was typed', async () => {
  const money = { total_iqd: 5000, discount_iqd: 0, received_iqd: 5000, remaining_after_iqd: 0 };
  const people = { cust_acc: '41020', customer: null, collector: null };
  const note = 'الباقي <img src=x> (0770 123 4567) غدا';
  await printReceipt({
    id: 1,
    pay_no: 'P-1',
    at: '2026-04-10T08:00:00Z',
    status: '',
    items: [],
    note,
    ...money,
    ...people,
  });
  const html = printed.at(-1)?.html ?? '';
  // Isolates are stripped for the two tag checks, so their places do not matter; the number's
  // check needs them and reads the raw HTML.
  expect(stripIsolates(html)).toContain('&lt;img src=x&gt;');
  expect(stripIsolates(html)).not.toContain('<img src=x>');
  expect(html).toContain(`(${isolate('0770 123 4567')})`); // in Arabic its groups would stand the other way round
});
