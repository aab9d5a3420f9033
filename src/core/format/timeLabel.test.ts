import { expect, test } from 'vitest';

import { groupOf, isOverdue, moneyText, shortDate, timeLabel } from './timeLabel';
import { viewContext } from './viewContext';

/** Thursday, 10:00 in Baghdad. */
const NOW = Date.parse('2026-03-05T07:00:00Z');
const ctx = { ...viewContext(NOW, 'en'), t: (key: string) => key, has: () => true };

test.each([
  ['a moment ahead', '2026-03-05T07:04:00Z', '10:04', 'today'],
  ['after midnight', '2026-03-04T21:30:00Z', '00:30', 'today'],
  ['the evening before', '2026-03-04T20:30:00Z', 'common.yesterday', 'week'],
  ['six days ago', '2026-02-27T08:00:00Z', 'common.weekday_6', 'week'],
  ['seven days ago', '2026-02-26T08:00:00Z', '26\u00A0common.month_chip_2', 'earlier'],
  ['no time', 'soon', null, 'today'],
])('%s', (_, iso, label, group) => {
  expect([timeLabel(ctx, iso), groupOf(NOW, iso)]).toEqual([label, group]);
});

test('two days are too long, and a mistaken amount is no amount', () => {
  const waiting = ['2026-03-03T07:00:00Z', '2026-03-03T07:00:01Z', 'x', null];
  expect(waiting.map((iso) => isOverdue(NOW, iso))).toEqual([true, false, false, false]);
  expect([shortDate(ctx, '2025-03-07'), shortDate(ctx, '2025-3-7')]).toEqual([
    'common.weekday_chip_6 7 common.month_chip_3',
    null,
  ]);
  expect(moneyText(ctx, { amount: -1, currency: 'IQD' })).toBeNull();
});
