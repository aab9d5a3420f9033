import { expect, test } from 'vitest';

import { parsePercent, pctText, percentInput } from './amounts';
import { discountValue, leftAfter } from './discount';

test.each([
  ['123', '12', 12],
  ['100', '10', 10],
  ['5.', '5.', 5],
  ['.5', '0.5', 0.5],
  ['7,25', '7.25', 7.25],
  ['1.2.3', '1.23', 1.23],
  ['٠٫٥', '0.5', 0.5],
  ['007', '7', 7],
  ['99.999', '99.99', 99.99],
  ['.', '0.', 0],
  ['%', '', null],
])('a percent typed as %s', (typed, shown, percent) =>
  expect([percentInput(typed), parsePercent(typed)]).toEqual([shown, percent]),
);

test('percents as text', () => {
  expect([12.5, 10, 3.456, 0, null, undefined].map(pctText)).toEqual(['12.5%', '10%', '3.46%', '0%', '', '']);
});

test('a discount is on what is paid, in whole dinars', () => {
  expect(leftAfter(1_000_000, 800_000, 5)).toBe(160_000);
  expect(leftAfter(100, 200, 0)).toBe(0);
  // halves go up, also where a fraction would fall short of them
  expect([discountValue(5000, 0.57), discountValue(50, 1), discountValue(49, 1)]).toEqual([29, 1, 0]);
  expect(discountValue(9_007_199_254_740_991, 99.99)).toBe(9_006_298_534_815_517);
});
