import { expect, test } from 'vitest';

import { capDetails, detailsMax, rejectChipsFor, rejectReady, rejectReason } from './rejectReasons';

test('every type of request has reasons of its own, and another one last', () => {
  const types = ['leave', 'reimbursement', 'hr_request', 'design_request', 'outside_invoice', 'team_request'];
  for (const type of types) {
    const ids = rejectChipsFor(type).map(({ id }) => id);
    expect(ids.at(-1)).toBe('other');
    expect(new Set(ids).size).toBe(ids.length);
  }
  expect([rejectChipsFor('boat'), rejectChipsFor(null)]).toEqual([[], []]);
});

test('the words of a chip and the details make one reason that fits', () => {
  expect([
    rejectReady(null, 'x'),
    rejectReady('other', ' '),
    rejectReady('other', 'x'),
    rejectReady('busy', ''),
  ]).toEqual([false, false, true, true]);
  expect([rejectReason('Busy', ' '), rejectReason('Busy', ' all week ')]).toEqual(['Busy', 'Busy · all week']);
  expect([detailsMax('1234567'), detailsMax('x'.repeat(998))]).toEqual([990, 0]);
  expect(rejectReason('1234567', capDetails('1234567', 'x'.repeat(2000)))).toHaveLength(1000);
});
