import { expect, test } from 'vitest';

import type { WriteOutcome } from '@/core/feature/pathSource';

import { outcomeOfAll, progressOf, saveAll, type SaveStatus, saveStatusOf, statusesOf } from './model/batch';
import { bestMonths, parseSuggestion } from './model/suggestion';
import {
  belowFloorReps,
  buildWrites,
  currentValues,
  parseGrowth,
  repTotals,
  setPieces,
  suggestedValues,
  withAnswer,
} from './model/values';

test.each([
  ['15', 15],
  ['+200', 200],
  ['-50', -50],
  ['−12.5', -12.5],
  ['١٥', 15],
  ['١٢٫٥', 12.5],
  ['12,5', 12.5],
  ['15%', 15],
  ...['200.1', '-50.5', '1000', '12.25', '', '١٥٪'].map((text) => [text, 'invalid'] as const),
] as const)('a growth of %j is %j', (text, growth) => expect(parseGrowth(text)).toBe(growth));

const cell = (suggested: number, current: number | null = null) => ({ suggested, current });
const BODY = {
  period: '2026-12',
  brand_id: 'b',
  floor: { amount: 1000, currency: 'IQD' },
  skus: [{ sku_code: 'a', unit_price: { amount: 10, currency: 'IQD' } }, { sku_code: 'new' }, { name: 'no code' }],
  reps: [
    { employee_id: 'e-1', other_brands_value_iqd: 500, cells: { a: cell(49.5, 40), new: cell(0) } },
    { employee_id: 'e-2', other_brands_value_iqd: 0, cells: { a: cell(60, 60), new: 'broken' } },
    { employee_id: 'e-3', other_brands_value_iqd: 0, cells: { a: cell(-3, 5), new: cell(7, 7) } },
    'nobody',
  ],
};
const suggestion = parseSuggestion(BODY)!;

test('bad parts of a suggestion are left out, and a body without its lists is none', () => {
  expect(suggestion.skus).toHaveLength(2);
  expect(suggestedValues(suggestion)).toEqual({
    'e-1': { a: 50, new: 0 },
    'e-2': { a: 60, new: null },
    'e-3': { a: 0, new: 7 },
  });
  expect([{ ...BODY, reps: null }, { ...BODY, period: '' }, [BODY]].map(parseSuggestion)).toEqual([null, null, null]);
  const months = [
    { month: '2026-01', pieces: 40 },
    { month: '2026-02', pieces: 40 },
    { month: '2026-03', pieces: 0 },
  ];
  expect(bestMonths({ suggested: 1, current: null, months }).map(({ month }) => month)).toEqual(['2026-02', '2026-01']);
});

test('somebody is below the floor only when all their pieces have a price', () => {
  const values = suggestedValues(suggestion);
  expect(suggestion.reps.map((rep) => repTotals(suggestion, rep, values).status)).toEqual(['ok', 'below', 'unknown']);
  expect(belowFloorReps(suggestion, values)).toEqual(['e-2']);
  expect(belowFloorReps({ ...suggestion, floor: null }, values)).toEqual([]);
});

test('only what differs from the targets on file is written', () => {
  const values = setPieces(suggestedValues(suggestion), 'e-1', 'new', 3.6);
  const writes = buildWrites(suggestion, values, currentValues(suggestion));
  expect(writes.map(({ body: { employee_id, skus } }) => [employee_id, skus])).toEqual([
    [
      'e-1',
      [
        { sku_code: 'a', pieces: 50 },
        { sku_code: 'new', pieces: 4 },
      ],
    ],
    ['e-3', [{ sku_code: 'a', pieces: null }]],
  ]);
});

test('after a save the figures that the server has show, and not those that it did not take', () => {
  const changes = setPieces({}, 'e-1', 'a', 0);
  const saved = { 'e-1': { a: 0, new: 0 }, 'e-2': { a: 60 } };
  // 0 has brought the 40 of every month back
  expect(withAnswer(suggestion, changes, saved)).toEqual({ 'e-1': { a: 40 } });
  const typedSince = setPieces({}, 'e-1', 'a', 33);
  expect(withAnswer(suggestion, typedSince, saved)).toBe(typedSince);
});

const failure = { code: '', status: 0, fields: [], details: {}, unanswered: false };

test('a lost connection ends the batch; another refusal does not', async () => {
  const writes = ['1', '2', '3', '4'].map((employee_id) => ({
    employee_id,
    body: { employee_id, scope: 'month', period: '2026-12', skus: [] },
  }));
  const answers: WriteOutcome[] = [
    { kind: 'ok', body: {} },
    { ...failure, kind: 'invalid', details: { floor: [] } },
    { ...failure, kind: 'offline' },
  ];
  const statuses: Record<string, SaveStatus> = {};
  let sent = 0;
  const given = await saveAll(
    writes,
    async () => answers[sent++]!,
    (id, status) => (statuses[id] = status),
  );
  expect(sent).toBe(3);
  expect(outcomeOfAll(given, 4)).toMatchObject({ kind: 'error', unanswered: false, details: { saved: 1, total: 4 } });
  expect(outcomeOfAll(given.slice(0, 1), 1).kind).toBe('ok');
  const ids = writes.map(({ employee_id: id }) => id);
  const told = { 2: 'below_floor', 3: 'offline', 4: 'waiting' };
  expect(statusesOf({ ids, statuses }, writes.slice(1))).toEqual({ 1: 'saved', ...told });
  // a figure of the first was changed after the save
  expect(statusesOf({ ids, statuses }, writes)).toEqual(told);
  expect(progressOf(statuses, ids)).toEqual({ done: 3, total: 4, failed: 2 });
  // the next read shows that the third was saved after all
  expect(statusesOf({ ids, statuses }, writes.slice(3))['3']).toBe('saved');
  expect(saveStatusOf({ ...failure, kind: 'conflict' })).toBe('error');
});
