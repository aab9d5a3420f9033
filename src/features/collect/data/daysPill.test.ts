import { expect, test } from 'vitest';

import { daysLeftOn, daysOld, daysPill } from './daysPill';

test('an answer from four days ago counts its days from today', () => {
  const invoice = { end_date: '2026-12-30', days_left: 3 };
  expect(daysPill(daysLeftOn('2026-12-27', invoice))).toMatchObject({ key: 'inv_days_left', days: 3 });
  expect(daysPill(daysLeftOn('2026-12-30', invoice))).toMatchObject({ key: 'inv_last_day_today' });
  expect(daysPill(daysLeftOn('2027-01-01', invoice))).toMatchObject({ key: 'inv_past', days: 2 });
  // 23:30 in Baghdad is still the 27th
  expect(daysOld('2027-01-01', { dataUpdatedAt: Date.parse('2026-12-27T20:30:00Z') })).toBe(5);
});

test('what has no last day has no days left', () => {
  expect(daysLeftOn('2027-01-01', { end_date: null, days_left: null })).toBeNull();
  expect(daysLeftOn('2027-01-01', { end_date: null, days_left: 4 })).toBe(4);
});
