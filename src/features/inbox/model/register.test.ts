import { expect, test } from 'vitest';

import { entryName, entryRoute, parseEntries, parseNext, registerPath, yearChips } from './register';

const entry = (changes: object) => parseEntries({ entries: [{ id: 'a', document_no: '7', ...changes }] })[0]!;

test('the register is asked for no more than was chosen', () => {
  expect([registerPath(' ', null), registerPath(' كتاب ٧', 2026, 1000), registerPath('', 0, 0)]).toEqual([
    '/register?limit=100',
    `/register?q=${encodeURIComponent('كتاب')}+7&year=2026&limit=500`,
    '/register?limit=1',
  ]);
  expect(yearChips(new Date(2026, 5))).toEqual([2026, 2025, 2024, 2023, null]);
  expect(yearChips(new Date(2020, 5))).toEqual([2020, null]);
});

test('entries without a number are left out, and the others are complete', () => {
  expect(parseEntries({ entries: [{ id: 'a' }, null, { id: 'b', document_no: '7' }] })).toEqual([
    expect.objectContaining({ id: 'b', year: 0, in_series: true, subject: '', source: 'manual', employee: null }),
  ]);
  expect([parseEntries(null), parseNext({ document_no: ' 8 ' }), parseNext({ document_no: ' ' })]).toEqual([
    [],
    '8',
    null,
  ]);
});

test('an entry leads to its request, and names whom it is about', () => {
  expect([
    entryRoute(entry({ request_kind: 'claim', request_id: 'a/b' })),
    entryRoute(entry({ request_kind: 'design_request', request_id: '7' })),
    entryRoute(entry({ request_kind: 'leave' })),
  ]).toEqual(['/approvals/reimbursement/a%2Fb', null, null]);
  expect(entryName(entry({ employee: { ar: '', en: 'Sara' } }), 'ar')).toBe('Sara');
  expect(entryName(entry({ employee_code: 'T-7' }), 'en')).toBe('T-7');
});
