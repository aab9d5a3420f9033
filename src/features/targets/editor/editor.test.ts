/*
 * Checks the target editor without rendering it: typed text to pieces, state to request, and state
 * to the words on the page. Bodies go through the real schemas, become an editor state, take
 * values through setValue, and are then compared as save bodies or as view models. State is
 * replaced and not mutated, so one starting state can serve several edits within a test.
 */
import { beforeAll, expect, test } from 'vitest';

import { parseWith } from '@/core/feature/schema';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { bare, english, iqd, NOW } from '@/features/sales/testing/december';

import { BrandTargetsSchema, TargetsSchema } from '../data/targetSchemas';
import {
  backToStandingBody,
  changedRows,
  initBrandEditor,
  initEditor,
  parseTyped,
  saveBody,
  setValue,
  totals,
  withDoubt,
  withEdits,
  withoutValues,
} from './model/editor';
import { brandEditorVM, editorVM, rowErrors } from './model/editorVM';

beforeAll(() => lendTexts());

const sara = { ar: 'سارة', en: 'Sara' };
/**
 * A price of 0.01 here reads as 10,000 IQD in the rows below, so 100 pieces make 1,000,000.
 */
const sku = (sku_code: string, more: object = {}) => ({ sku_code, name: sku_code, unit_price: iqd(0.01), ...more });
/**
 * Parsing fills in what a test leaves out: a missing override_pieces arrives as null, and the
 * model's checks against null depend on that.
 */
function targets(skus: readonly object[], period = '2026-12') {
  const body = parseWith(TargetsSchema, { employee_id: 'e-1', name: sara, period, editable: true, skus });
  if (!body) throw new Error('no targets');
  return body;
}

// Empty or blank text is null, meaning no target, and not an error. Leading zeros drop out and
// scripts may mix within one number. Seven digits, signs, separators and inner spaces are refused.
test.each([
  ['', null],
  ['  ', null],
  [' 42 ', 42],
  ['000123', 123],
  ['٠٠١٢', 12],
  ['۱۲۳', 123],
  ['1٢', 12],
  ...['1234567', '12a', '-5', '1,000', '1.5', '1 2'].map((text) => [text, 'invalid'] as const),
] as const)('%j is typed as %j', (text, pieces) => expect(parseTyped(text)).toBe(pieces));

test('only what differs is sent, and 0 takes a target away', () => {
  const body = targets([
    sku('none', { standing_pieces: null }),
    sku('set', { standing_pieces: 5 }),
    sku('brand', { source: 'brand', brand_pieces: 9 }),
    sku('same', { standing_pieces: 7 }),
  ]);
  let state = initEditor(body, 'standing');
  // For "none", 0 equals the null it started from, so it is not sent. "set" goes from 5 to 0 and
  // is sent as null. "brand" starts from 9 and is clamped from 2,000,000 to 1,000,000. "same" is
  // never touched.
  for (const [code, pieces] of Object.entries({ none: 0, set: 0, brand: 2_000_000 }))
    state = setValue(state, code, pieces);
  expect(changedRows(state)).toEqual([
    { sku_code: 'set', pieces: null },
    { sku_code: 'brand', pieces: 1_000_000 },
  ]);
});

test('what a lost save may have set goes out again as the editor shows it now', () => {
  const before = initEditor(
    targets([sku('a', { standing_pieces: 176 }), sku('b', { standing_pieces: 5 })]),
    'standing',
  );
  // Both saves start from the same state: the lost one set a to 300, the new one changes b alone.
  // As the editor shows 176 for a, that figure is added to undo a possible 300.
  const lost = saveBody('e-1', setValue(before, 'a', 300), '2026-12', NOW);
  const request = saveBody('e-1', setValue(before, 'b', 6), '2026-12', NOW);
  expect(withDoubt(request, lost, before).skus).toEqual([
    { sku_code: 'b', pieces: 6 },
    { sku_code: 'a', pieces: 176 },
  ]);
  // A lost save of the other scope wrote other figures, so nothing is added and the one row stays.
  expect(withDoubt({ ...request, scope: 'month' }, lost, before).skus).toHaveLength(1);

  const body = targets([sku('a'), sku('b', { override_pieces: 7 })]);
  const month = setValue(initEditor(body, 'month'), 'a', 300);
  // Going back clears b, the one override the answer knows of. The lost save may have set a as
  // well. With the values emptied a reads as null and is cleared too; passing month itself would
  // send 300 again.
  const back = withDoubt(backToStandingBody('e-1', body), saveBody('e-1', month, '2026-12', NOW), withoutValues(month));
  expect(back.skus).toEqual(['b', 'a'].map((code) => ({ sku_code: code, pieces: null })));
});

test('a newer answer leaves what was changed, and brings the rest', () => {
  const [before, after] = [5, 6].map((pieces) =>
    initEditor(targets([sku('a', { standing_pieces: pieces }), sku('b', { standing_pieces: pieces })]), 'standing'),
  );
  // Only a differs from its own start of 5, so a keeps 50 while b takes the newer 6. When the
  // scopes differ, the edits are dropped and the fresh state stands.
  const edited = setValue(before!, 'a', 50);
  expect(withEdits(after!, edited).values).toEqual({ a: 50, b: 6 });
  expect(withEdits({ ...after!, scope: 'month' }, edited).values).toEqual({ a: 6, b: 6 });
});

test('what holds every month is never saved for a month that is over', () => {
  const body = targets([sku('a', { standing_pieces: 5, override_pieces: 8 }), sku('b')], '2026-11');
  const periodOf = (scope: 'standing' | 'month', period: string) =>
    saveBody('e-1', initEditor(body, scope), period, NOW).period;
  // NOW falls in December 2026. A standing figure for November moves up to December, one for
  // February 2027 keeps its month, and a figure for November alone stays there.
  expect([periodOf('standing', '2026-11'), periodOf('standing', '2027-02'), periodOf('month', '2026-11')]).toEqual([
    '2026-12',
    '2027-02',
    '2026-11',
  ]);
  // Clearing a past month's own figures keeps that month, and b is absent because it has no
  // override to clear.
  expect(backToStandingBody('e-1', body)).toMatchObject({
    scope: 'month',
    period: '2026-11',
    skus: [{ sku_code: 'a', pieces: null }],
  });
});

test('the value leaves out what has no price, and says so', () => {
  const body = targets([sku('a', { standing_pieces: 100 }), sku('b', { standing_pieces: 10, unit_price: null })]);
  const state = initEditor(body, 'standing');
  // Pieces count with or without a price: 100 + 10 = 110. The value takes a alone, 100 × 10,000,
  // and b is counted as unpriced.
  expect(totals(state)).toEqual({ pieces: 110, value: 1_000_000, unpriced: 1 });
  const view = (money: boolean) => bare(editorVM(english(), body, state, { money, errors: {}, v2: false }));
  expect(view(true).totals).toMatchObject({ value: '1.0', partial: 'Without 1 product that has no price' });
  expect(view(true).rows.map(({ meta }) => meta)).toEqual(['10,000 IQD each, 1.0M\u00A0IQD', 'No price on file']);
  expect(JSON.stringify(view(false))).not.toContain('IQD');
});

test('a row says whether its figure is the brand’s, or another than every month', () => {
  const body = targets([
    sku('a', { source: 'brand', brand_pieces: 9, pieces: 9 }),
    sku('b', { standing_pieces: 5, override_pieces: 8, pieces: 8 }),
  ]);
  const metas = (scope: 'standing' | 'month', pieces: number) =>
    bare(
      editorVM(english(), body, setValue(initEditor(body, scope), 'a', pieces), {
        money: false,
        errors: {},
        v2: false,
      }),
    ).rows.map(({ meta }) => meta);
  // At 9 the row still matches the brand's figure; at 10 it no longer does. For the month alone
  // the brand is not named, and b shows 5 because its 8 differs from the standing figure.
  expect([metas('standing', 9), metas('standing', 10), metas('month', 9)]).toEqual([
    ['From the brand target', null],
    [null, null],
    [null, 'Every month 5'],
  ]);
});

test('0 takes a figure away, and the row says which one then counts', () => {
  const body = targets([
    sku('own', { standing_pieces: 176, brand_pieces: 9, pieces: 176 }),
    sku('brand', { source: 'brand', brand_pieces: 9, pieces: 9 }),
    sku('alone', { override_pieces: 5, pieces: 5 }),
  ]);
  const metas = (scope: 'standing' | 'month', pieces: number | null) => {
    const state = ['own', 'brand', 'alone'].reduce((now, code) => setValue(now, code, pieces), initEditor(body, scope));
    return bare(editorVM(english(), body, state, { money: false, errors: {}, v2: false })).rows.map(({ meta }) => meta);
  };
  const counts = (pieces: number) => `With 0 or nothing here, ${pieces} counts`;
  // For one month the standing 176 lies beneath, or the brand's 9 where there is none. "alone" has
  // neither, so it says nothing.
  expect(metas('month', 0)).toEqual([counts(176), counts(9), null]);
  // For every month only the brand's 9 can lie beneath. "alone" started from null here, so nothing
  // is taken away.
  expect(metas('standing', null)).toEqual([counts(9), counts(9), null]);
});

test('the errors of a refusal count the rows that were sent', () => {
  const sent = [{ sku_code: 'b' }, { sku_code: 'd' }];
  // Only the first can be placed: index 1 is d. The others have an unknown code that is also the
  // name of an inherited object property, an index past the list, and no index at all.
  const errors = [
    { field: 'skus', index: 1, code: 'invalid_pieces' },
    { field: 'skus', index: 0, code: 'constructor' },
    { field: 'skus', index: 7, code: 'invalid_pieces' },
    { field: 'period', code: 'invalid_pieces' },
  ];
  expect(rowErrors(english(), sent, errors)).toEqual({ d: 'This number of pieces is not accepted' });
});

test('a brand’s totals are one representative’s, and beside them the team’s', () => {
  const body = parseWith(BrandTargetsSchema, {
    brand_id: 'b',
    name: 'Cardeva',
    period: '2026-12',
    reps: 4,
    skus: [sku('a', { pieces: 100 })],
  });
  if (!body) throw new Error('no targets');
  // One representative's 100 pieces are worth 1.0M; four of them make 400 pieces and 4.0M.
  const view = bare(brandEditorVM(english(), body, initBrandEditor(body), { money: true, errors: {} }));
  expect(view).toMatchObject({
    subtitle: 'Cardeva, 4 representatives, every month',
    monthNote: null,
    totals: { pieces: '100', value: '1.0' },
    team: 'If everyone has it: 400 pcs, 4.0M\u00A0IQD',
  });
});
