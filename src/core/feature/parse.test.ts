import { expect, test } from 'vitest';

import { dayOf, listOf, moneyOf, numberOf, oneOf, trimmedOf, wordsOf } from './parse';
import { errorCode, parseConflictCurrent, parseFieldErrors } from './refusal';

test('what does not fit is null, or missing from its list', () => {
  expect(['  a b ', ' ', 7].map(trimmedOf)).toEqual(['a b', null, null]);
  expect([0, -1.5, Number.NaN, Infinity, '7', null].map(numberOf)).toEqual([0, -1.5, null, null, null, null]);
  expect([oneOf('ar', ['ar', 'en']), oneOf('fr', ['ar', 'en'])]).toEqual(['ar', null]);
  expect([listOf([1, 'x', 2], numberOf), listOf({ 0: 1 }, numberOf)]).toEqual([[1, 2], []]);
  const words = [{ ar: 'سارة', en: 7 }, 'Sara', { ar: ' ', en: '' }, null, []].map(wordsOf);
  expect(words).toEqual([{ ar: 'سارة', en: '' }, { ar: 'Sara', en: 'Sara' }, null, null, null]);
  const money = { amount: 0, currency: 'IQD' };
  expect([money, { amount: '1', currency: 'IQD' }, { amount: 1 }, null].map(moneyOf)).toEqual([
    money,
    null,
    null,
    null,
  ]);
  expect(['2026-03-05', '2026-3-5', 20260305].map(dayOf)).toEqual(['2026-03-05', null, null]);
});

test('the queue remembers why the server did not take a change', () => {
  expect(['final:conflict', 'parked:x:y', 'busy', '', null].map(errorCode)).toEqual([
    'conflict',
    'x:y',
    'busy',
    null,
    null,
  ]);
  const fields = [
    { field: 'from', code: 'overlap', index: 2, more: 1 },
    { field: 'to', code: 'invalid', index: -1 },
    {},
    7,
  ];
  const read = [
    { field: 'from', code: 'overlap', index: 2 },
    { field: 'to', code: 'invalid' },
  ];
  expect([{ fields }, { details: { fields } }, { fields: 7 }, null].map(parseFieldErrors)).toEqual([
    read,
    read,
    [],
    [],
  ]);
  const by = { name: { ar: 'ليلى', en: 'Layla' }, employee_id: '1001' };
  expect(parseConflictCurrent({ status: 'approved', version: 3, decided_by: by })).toEqual({
    status: 'approved',
    version: 3,
    decided_by: by,
    decided_at: null,
  });
  expect(parseConflictCurrent({ fields })).toBeNull();
});
