/*
 * Pins the message chosen for a refused request, and the way dates, percentages and money are
 * written on these pages. The refusal cases go through rqErrorKey with ready-made faults, while
 * fieldErrors is tested apart on the shapes in which details can come.
 */
import { expect, it } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';

import { fieldErrors, rqErrorKey } from './data/rqError';
import { dmyText, expText, money, monthLabel, monthParts, pctLabel, percent, points, rt, share } from './formats';

// Status 0 beats even a known code, and a known code among the faults beats the general text for
// 422. A prefix is ignored for the known codes, but invalid_transition has to match whole: with x/
// before it, a 400 is generic.
it.each([
  [0, 'already_approved', [], 'err_offline'],
  [409, 'samples/already_approved', [], 'err_month_approved'],
  [422, 'validation_failed', ['x/target_not_achieved'], 'err_not_achieved'],
  [409, 'already_requested', [], 'err_already_requested'],
  [422, 'validation_failed', ['empty'], 'err_team_empty'],
  [409, 'x/invalid_transition', [], 'err_changed'],
  [400, 'invalid_transition', [], 'err_changed'],
  [400, 'x/invalid_transition', [], 'err_generic'],
  [422, 'other', [], 'err_check'],
  [500, 'http_500', [], 'err_generic'],
])('a refusal %d %s %j says %s', (status, code, codes, key) =>
  expect(
    rqErrorKey(
      status,
      code,
      codes.map((each) => ({ field: '', code: each })),
    ),
  ).toBe(key),
);

it('finds the faults wherever the server put them', () => {
  const errors = [{ field: 'amount', code: 'empty' }, { code: 4 }, { code: 'late' }];
  const found = [errors[0], { field: '', code: 'late' }];
  // A bare list, an empty `fields` that falls through to `errors`, and a list nested inside
  // `fields`. The entry with the numeric code 4 is missing from each result.
  for (const details of [errors, { errors, fields: [] }, { fields: { errors } }]) {
    expect(fieldErrors(details)).toEqual(found);
  }
  expect(fieldErrors('x')).toEqual([]);
});

it('writes days, months and percentages', () => {
  expect([dmyText('2026-03-07T10:00:00Z'), dmyText(null)]).toEqual(['07/03/2026', '']);
  // Month 13 gives null, not a date in the next year.
  expect([expText('2026-11-30'), expText('soon'), monthParts('2026-13')]).toEqual(['11/2026', '', null]);
  expect([monthLabel('ar', '2026-03-05', true), monthLabel('en', '2026-03'), monthLabel('en', 'x')]).toEqual([
    'مارس 2026',
    'March',
    '',
  ]);
  // Converting back to a number removes trailing zeros: 10 with three digits is '10.000' and then
  // '10'.
  expect([pctLabel(7.5), pctLabel(10, 3), pctLabel(2.4567), pctLabel(null)]).toEqual(['7.5%', '10%', '2.46%', '']);
  expect(rt(viewContext(0, 'en'))('no_such_text' as never, { n: 1 })).toBe('');
});

it('writes what a bonus change costs', () => {
  const texts = [
    money(-2_500_000, 'en'),
    money(-2_500_000, 'en', true),
    money(2_500_000, 'ar'),
    money(950_000, 'ar'),
    percent(0, true),
    points(-1.25),
  ];
  // Isolates are invisible direction marks and are stripped before comparing. Without `signed` the
  // loss shows only its size, 0 never gets a sign, and amounts below a million are written in
  // full.
  expect(texts.map(stripIsolates)).toEqual(['2.5M', '−2.5M', '2.5 مليون', '950,000 د.ع', '0.0%', '−1.3']);
  // A share of a zero total is 0, not infinity.
  expect([share(1, 4), share(1, 0)]).toEqual([25, 0]);
});
