import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parseOwnerLetter } from './letter/ownerLetter';
import { ownerLetterVM } from './letter/ownerLetterVM';
import { strokePath } from './model/strokePath';
import { confirmSigning } from './signature';

beforeAll(() => lendTexts());

const EMPLOYEE = { name: { ar: 'سارة', en: ' ' }, brands: [{ name: 'Cardeva' }, 7], team: 'Karkh' };

/** The values of the letter by their labels, in English. */
function read(kind: string, request: object, more: object = {}) {
  const letter = parseOwnerLetter({ letter: { kind, employee: EMPLOYEE, request, ...more } });
  const vm = letter && ownerLetterVM(viewContext(0, 'en'), letter);
  const rows = [...(vm?.employee ?? []), ...(vm?.request ?? []), ...(vm?.path ?? [])];
  return Object.fromEntries(rows.map(({ label, value }) => [label, stripIsolates(value).replace(/\u2060/g, '')]));
}

test('a letter needs its kind and its two halves, and takes what it can of the rest', () => {
  expect(parseOwnerLetter({ letter: { kind: 'other', employee: {}, request: {} } })).toBeNull();
  expect(parseOwnerLetter({ letter: { kind: 'leave', employee: {} } })).toBeNull();
  const trail = [{ step: 'hr' }, { step: 'manager', at: '2025-03-31T22:30:00Z', comment: 'fine' }, 5];
  expect(read('leave', {}, { trail })).toEqual({
    Name: 'سارة', // an empty name in this language does not hide the other
    Position: 'Karkh',
    'Started on': '—',
    'Approved by': '— 2025-04-01 — fine',
  });
});

test.each([
  ['annual', { working_days: 5 }, '20 before, 15 after', undefined],
  ['annual', { from_balance_days: 3, beyond_balance_days: 2, beyond_paid: false }, '20 before, 17 after', 'unpaid: 2'],
  ['sick', { working_days: 5 }, '20 before, 20 after', undefined],
  ['long', { working_days: 26 }, '20 before, 0 after', undefined],
])('a leave of the kind %s costs what its rules say', (kind, request, balance, pay) => {
  const rows = read('leave', { kind, balance_before: 20, ...request });
  expect(rows['Leave balance']).toBe(balance);
  expect(rows['Pay']).toEqual(pay ? expect.stringContaining(pay) : undefined);
});

test('a claim names its money, its answers and how many receipts there are', () => {
  const details = { destination: ' Hilla ', companions: ' ', quantity: 4 };
  expect(read('claim', { amount_minor: 123_456, currency: 'USD', details, receipt_count: 0 })).toMatchObject({
    Amount: '$1,234.56',
    Destination: 'Hilla',
    Receipts: '0',
  });
  expect(read('claim', { amount_minor: 250_000 })['Amount']).toBe('250,000 IQD');
});

test('a stroke becomes a line, and a tap a dot', () => {
  expect([[], [10, 20], [10, 20, 15.5, 22, 18]].map(strokePath)).toEqual([
    '',
    'M10.0 20.0 l0.1 0',
    'M10.0 20.0 L15.5 22.0',
  ]);
});

test.each([
  ['ok', true, true],
  ['cancelled', true, false],
  ['lockout', true, false],
  ['failed', true, false],
  ['unavailable', true, false],
  ['unavailable', false, true],
] as const)('who answers the phone with "%s" (locked: %s) may sign: %s', async (answer, enrolled, maySign) => {
  const phone = { authenticate: async () => answer, capability: async () => ({ label: null, enrolled }) };
  expect(await confirmSigning(phone)).toBe(maySign);
});
