import { expect, test } from 'vitest';

import { decimalInput, readDecimal, readWhole, wholeInput } from './typed';

test.each([
  ['85,000.00', 85_000],
  ['٨٥٬٠٠٠ د.ع', 85_000],
  ['\u202E120', 120],
  ['0', 0],
  ...['85.5', '٨٥٫٥', '85,5', '85.000', '1.250.000', '-5', '85k', '', '9'.repeat(17)].map(
    (text) => [text, null] as const,
  ),
] as const)('the amount %s is what was meant, or null', (text, amount) => expect(readWhole(text)).toBe(amount));

test.each([
  ['٠٠١٢٣٤', { group: true }, '1,234'],
  ['1,2345', { group: true }, '12,345'],
  ['000', {}, '0'],
  ['1234567', { max: 6 }, '123456'],
  ['abc', { group: true }, ''],
  ['85.5', { group: true }, '85.5'],
  ['85,5', {}, '85,5'],
])('%s in a field for whole numbers', (typed, options, shown) => expect(wholeInput(typed, options)).toBe(shown));

test.each([
  ['12.345', '12.34', null],
  ['.5', '0.5', 0.5],
  ['5.', '5.', 5],
  ['1.2.3', '1.23', null],
  ['١٢٫٥', '12.5', 12.5],
  ['12,5', '12.5', 12.5],
  ['1,234.50', '1234.50', 1234.5],
  ['1234567', '123456', 1_234_567],
  ['', '', null],
  ['.', '0.', null],
])('%s with two decimals', (typed, shown, number) =>
  expect([decimalInput(typed, { places: 2, max: 6 }), readDecimal(typed, 2)]).toEqual([shown, number]),
);
