/*
 * Checks the pure functions behind the targets boards by feeding them plain data and comparing
 * what comes back; nothing is rendered or sent. Most tests take one server answer, BODY, with a
 * few keys replaced, and pass it through parseMatrix before a view model or an operation builder
 * sees it. The figures in BODY are therefore shared: changing one shifts the sums expected in
 * several tests. Texts are lent once before the first test, and the clock is fixed, because
 * expectations depend on both wording and month.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parseMatrix, type TargetsMatrix, teamCounts } from '../matrix';
import { clampPieces, parsePieces } from '../pieces';
import { targetsView } from '../targetsView';
import { brandStep } from './data/brandStep';
import { editableMatrix } from './data/editableMatrix';
import type { ReviewState } from './data/review';
import { boardVM } from './model/boardVM';
import { modeDeltas } from './model/deltas';
import { copyEstimate, copyOp, initialPlan, parsePct, planOp } from './model/operations';
import { repEditorVM, repOp } from './model/repEditorVM';
import { reviewVM } from './model/reviewVM';
import { copySheetVM } from './model/sheetsVM';
import { supervisorGroups } from './model/structure';
import { supervisorBoardVM } from './model/supervisorBoardVM';

beforeAll(() => lendTexts());
/**
 * The clock stands in December 2026, so BODY's 2026-12 is the running month and 2026-11 is already
 * over.
 */
const ctx = () => viewContext(Date.parse('2026-12-10T09:00:00Z'), 'en');
const name = (en: string) => ({ ar: '', en });
const iqd = (amount: number) => ({ amount, currency: 'IQD' });
const cell = (pieces: number, source = 'standing') => ({ pieces, source });
const rep = (id: string, cells: object, more: object = {}) => ({ employee_id: id, name: name(id), cells, ...more });
/**
 * The pieces of A, 10 + 3 + 7, make the 20 that omar reports, and duaa's 7 are all that yasir
 * reports. Some entries are irregular on purpose: GONE is not among the products, duaa's B is not
 * a cell, and one leader row has no employee.
 */
const BODY = {
  period: '2026-12',
  brand_id: 'b',
  editable: true,
  skus: ['A', 'B'].map((sku_code) => ({ sku_code, name: name(sku_code), unit_price: iqd(100) })),
  reps: [
    rep('sara', { A: cell(10), GONE: cell(5) }, { supervisor_id: 'omar', floor_state: 'ok', achievement_mode: 'own' }),
    rep('rusul', { A: cell(3, 'brand') }, { supervisor_id: 'omar', team_head_id: 'sara', achievement_mode: null }),
    rep('duaa', { A: cell(7, 'override'), B: 'odd' }, { team_leader_id: 'yasir', floor_state: 'below' }),
  ],
  team_leaders: [
    { employee_id: null, reps: 0 },
    { employee_id: 'yasir', name: name('yasir'), supervisor_id: 'omar', reps: 1, pieces: 7, target_mode: 'team_sum' },
  ],
  supervisors: [{ employee_id: 'omar', name: name('omar'), reps: 3, pieces: 20, target_mode: 'team_sum' }],
  team_heads: { sara: { name: name('sara') } },
  base: { period: '2026-11', cells_by_rep: { sara: { A: 9 } }, sold_by_rep: { sara: { A: 8 } } },
};
/**
 * The spread is shallow, so an override replaces a whole key: passing `reps` with one person
 * removes the other two. The cast hides the null that parseMatrix gives for a body it rejects.
 */
const matrixOf = (more: object = {}, rights = { money: true, v2: true }) =>
  parseMatrix({ ...BODY, ...more }, rights) as TargetsMatrix;
/**
 * Both sides of a comparison go through this, so that invisible direction marks around names and
 * numbers do not matter.
 */
const said = (value: unknown) => stripIsolates(JSON.stringify(value));

test('a matrix has a cell for each of its products, and dinars only with the right to them', () => {
  const matrix = matrixOf({ reps: [{ ...BODY.reps[0], value_iqd: iqd(9), floor_iqd: null }] });
  // sara was sent no cell for B, and gets one with nulls. Amounts arrive with a currency and come
  // out as bare numbers, while a null amount stays null.
  expect(matrix.reps[0]).toMatchObject({
    cells: { A: cell(10), B: { pieces: null, source: null } },
    value_iqd: 9,
    floor_iqd: null,
  });
  // The row without an employee is first in BODY and last after parsing.
  expect(matrix.team_leaders.map(({ employee_id: id }) => id)).toEqual(['yasir', null]);
  const bare = (v2: boolean) =>
    JSON.stringify(matrixOf({ reps: [{ ...BODY.reps[0], value_iqd: iqd(9) }] }, { money: false, v2 }));
  // Searching the serialized text catches a key that is still there with a null value, which a
  // check of the values would miss.
  expect(bare(false)).not.toMatch(/iqd|price|floor_state|achievement_mode/);
  expect(bare(true)).not.toMatch(/iqd|price/);
  expect([parseMatrix({ ...BODY, period: 'soon' }), parseMatrix(null)]).toEqual([null, null]);
});

test("whoever sets a team's targets has no row of their own, and stays in the sums as its leader", () => {
  const own = { employee_id: 'yasir', name: name('yasir'), role: 'team_leader', cells: { A: cell(5) } };
  const matrix = editableMatrix(matrixOf({ managers: [own] }), 'yasir');
  // yasir's own row leaves `managers`, but his entry in `team_leaders` stays, since editableMatrix
  // filters only the people. All 3 representatives remain because none of them is him.
  expect([matrix.managers, matrix.reps.length, matrix.team_leaders[0]?.employee_id]).toEqual([[], 3, 'yasir']);
});

test('who is measured nowhere is set aside from the count, and not from the sum', () => {
  // rusul's achievement_mode is null, so total is 2 while her 3 pieces still count towards 20.
  // Without the v2 right the mode is not known, nobody is set aside, and total is 3.
  expect(teamCounts(matrixOf())).toEqual({ total: 2, manual: 2, pieces: 20, set_ok: 1 });
  expect(teamCounts(matrixOf({}, { money: false, v2: false }))).toEqual({ total: 3, manual: 2, pieces: 20 });
});

// A comma is accepted only where it groups thousands, so 1,200 passes and 1,5 does not. Seven
// digits are lowered to the maximum of a million, eight are refused, and blank text means no
// target rather than an error.
test.each([
  ['1,200', 1200],
  ['١٢٠٠', 1200],
  ['9999999', 1_000_000],
  ['99999999', 'invalid'],
  ['  ', null],
  ['-5', 'invalid'],
  ['12.5', 'invalid'],
  ['1,5', 'invalid'],
])('«%s» is %s pieces', (text, pieces) => expect(parsePieces(text)).toBe(pieces));

test('a supervisor without modes: the sums tell what is right under him', () => {
  const leader = (employee_id: string, reps: number, pieces: number) => ({
    employee_id,
    supervisor_id: 'omar',
    reps,
    pieces,
  });
  const [group] =
    supervisorGroups(
      matrixOf({
        team_leaders: [leader('a', 4, 150), leader('b', 3, 250)],
        supervisors: [{ employee_id: 'omar', reps: 10, pieces: 500 }, { employee_id: 'idle' }],
      }),
      true,
    ) ?? [];
  // What the leaders do not account for is omar's directly: 10 - 4 - 3 = 3 people and 500 - 150 -
  // 250 = 100 pieces.
  expect(group).toMatchObject({ directReps: 3, directPieces: 100, pieces: 500, reps: 10 });
  const uncounted = matrixOf({ team_leaders: [], supervisors: [{ employee_id: 'omar', reps: 0 }] });
  // sara and rusul name omar as supervisor and have no leader, so they are listed under him even
  // though he reports 0 people.
  expect(supervisorGroups(uncounted, true)?.map(({ direct }) => direct.length)).toEqual([2]);
  expect(supervisorGroups(matrixOf(), false)).toBeNull();
});

test('the editing board groups the leaders; one that may only be read leads nowhere', () => {
  const options = { brandId: 'b', brands: [], tiers: true, pending: true };
  const view = boardVM(ctx(), matrixOf(), options);
  // `none` is the key of a group and also of rows inside two groups, so a row's key is unique only
  // within its group.
  expect(view.groups?.map(({ key, children }) => [key, children.map((row) => row.key)])).toEqual([
    ['omar', ['yasir', 'head:sara', 'none']],
    ['none', ['none']],
  ]);
  // duaa's cell is an override, yet her chip speaks of the minimum: a floor_state of `below`
  // outranks the source of the figure.
  expect(said(view.reps.map(({ chip, value }) => [chip?.text, value]))).toBe(
    said([
      ['Set', '10'],
      ["The brand's", '3'],
      ['Below the minimum', '7'],
    ]),
  );
  expect([view.actions.length, view.pending !== null, view.reps[0]?.target]).toEqual([
    3,
    true,
    '/targets/team/sara?brand_id=b&period=2026-12',
  ]);
  const read = supervisorBoardVM(ctx(), matrixOf({ editable: false }), options);
  expect(read.groups?.map(({ key, open, children }) => [key, open, children.map((row) => row.target)])).toEqual([
    ['yasir', true, [null]],
    ['none', false, [null, null]],
  ]);
  // The options still say `pending: true`, but a board that is only read offers no review to
  // resume.
  expect([read.actions, read.pending, read.reps]).toEqual([[], null, []]);
});

/**
 * Works on the first representative only, so a test that replaces `reps` must put its person
 * first. The view and the operation come from the same edit, and `online` reaches the view alone.
 */
const editor = (matrix: TargetsMatrix, skus: Record<string, number | null>, online = true) => {
  const edit = { scope: 'standing' as const, skus };
  const person = matrix.reps[0]!;
  return {
    view: repEditorVM(ctx(), matrix, person, edit, { brandName: null, online }),
    op: repOp(ctx(), matrix, person, edit),
  };
};

test('one person: what stops the review, and what goes into it', () => {
  const priced = matrixOf({ reps: [{ ...BODY.reps[0], value_iqd: 1000, floor_iqd: 900 }] });
  const ctaOf = (...args: Parameters<typeof editor>) => editor(...args).view.cta;
  // A piece costs 100 dinars: 12 pieces are worth 1200, above the floor of 900, and the 5 below
  // are worth only 500.
  expect(ctaOf(priced, { A: 12 })).toMatchObject({ disabled: false, note: null });
  expect(said(ctaOf(priced, { A: 5 }))).toContain('worth 500');
  expect(ctaOf(priced, { A: 12 }, false)).toMatchObject({
    disabled: true,
    note: expect.stringContaining('No internet'),
  });
  // 0 and nothing are the same target
  expect(ctaOf(priced, { A: 10, B: 0 })).toMatchObject({ disabled: true });
  // A cleared figure is sent as 0 pieces, not left out, because an omitted product would not be
  // changed.
  expect(editor(priced, { A: null, B: 4 }).op).toMatchObject({
    scope: 'standing',
    skus: [
      { sku_code: 'A', pieces: 0 },
      { sku_code: 'B', pieces: 4 },
    ],
  });
});

test('a month that is over is changed for itself alone, and a board that is only read not at all', () => {
  // The edit asks for `standing`, but November is over by the fixed clock, so the operation is
  // narrowed to `month` and the toggle is locked off.
  const past = editor(matrixOf({ period: '2026-11' }), { A: 12 });
  expect([past.op, past.view.toggle]).toMatchObject([{ scope: 'month' }, { on: false, disabled: true }]);
  const { view } = editor(matrixOf({ editable: false }), { A: 12 });
  expect([view.editable, view.toggle.disabled, view.cta.disabled]).toEqual([false, true, true]);
});

// One decimal place is the limit, and 500 is the highest raise, as in the schema of a stored
// draft. Unlike a blank number of pieces, a blank percentage is invalid.
test.each([
  ['12.5', 12.5],
  ['١٢٫٥', 12.5],
  ['−20%', -20],
  ['501', 'invalid'],
  ['12.55', 'invalid'],
  ['', 'invalid'],
])('«%s» is %s percent', (text, percent) => expect(parsePct(text)).toBe(percent));

test('a plan holds whole pieces for the chosen team, and none without a figure', () => {
  const plan = { ...initialPlan, skus: { A: 2.5, B: 2_000_000 }, scope: 'standing' as const };
  // 2.5 is rounded to 3 and two million is cut to one million. Only duaa belongs to yasir's team,
  // and the `standing` asked for becomes `month`.
  expect(planOp(matrixOf(), { ...plan, group: 'yasir' }, true)).toMatchObject({
    reps: ['duaa'],
    scope: 'month',
    skus: [{ pieces: 3 }, { pieces: 1_000_000 }],
  });
  // There is no operation without figures, and none for a group in which nobody is found.
  expect([planOp(matrixOf(), initialPlan, false), planOp(matrixOf(), { ...plan, group: 'nobody' }, false)]).toEqual([
    null,
    null,
  ]);
  expect(clampPieces(null)).toBeNull();
});

test('the estimate of a raise needs the chosen month, and leaves alone who had no target in it', () => {
  const state = { kind: 'raise' as const, base: '2026-11', pct: 'other', other: '50', showMore: false };
  const options = { period: '2026-12', estimate: matrixOf(), brandName: 'B', online: true };
  // Only sara had a target in November: 9 raised by half is 13.5, rounded to 14. With the
  // unchanged 3 and 7 that makes 24.
  expect(copyEstimate(matrixOf(), 50)).toEqual({ from: 20, to: 24 });
  expect(said(copySheetVM(ctx(), state, options).preview)).toContain('"to":"24"');
  // The matrix carries base figures for 2026-11 alone, so there is nothing to estimate October
  // from.
  expect(copySheetVM(ctx(), { ...state, base: '2026-10' }, options).preview).toBeNull();
  expect(copyOp({ ...state, other: '501' }, '2026-12')).toBeNull();
});

test('a review names those whose unsaved figures it deletes, and tries nothing again that the minimum refuses', () => {
  const row = { name: null, team_leader_id: null, sku_code: 'A', before: 1, after: 2 };
  // rusul's row is skipped by the copy, so her typed figures survive and she must not be named.
  const rows = [
    { ...row, employee_id: 'sara', action: 'set' },
    { ...row, employee_id: 'duaa', action: 'set' },
    { ...row, employee_id: 'rusul', action: 'skip_filled' },
  ];
  const state = { status: 'ready', error: null, floor: null, offline: false, refreshed: false } as const;
  const typed = (pieces: number) => ({ scope: 'month' as const, skus: { B: pieces } });
  const view = (op: Parameters<typeof reviewVM>[1], more: Partial<ReviewState>) =>
    reviewVM(
      ctx(),
      op,
      { ...state, preview: null, ...more },
      {
        matrix: matrixOf(),
        before: null,
        unsaved: { sara: typed(4), duaa: typed(0), rusul: typed(4) },
        brandName: null,
        period: '2026-12',
        tiers: true,
        money: false,
        online: true,
      },
    );
  const copy = { kind: 'copy', from_period: '2026-11', pct_change: null } as const;
  const preview = { preview_token: 't', rows };
  // duaa's 0 is what she has
  expect(said(view(copy, { preview }).unsaved)).toBe(
    said('If you save this, your unsaved figures for sara are deleted'),
  );
  // Here sara's own figures are what is being saved, so there is no loss to warn of.
  expect(view({ kind: 'rep', employee_id: 'sara', scope: 'month', skus: [] }, { preview }).unsaved).toBeNull();
  expect([view(copy, {}).retry, view(copy, { floor: [{}] }).retry]).toEqual(['Try again', null]);
});

test('the sums above the representatives move with them', () => {
  const matrix = matrixOf();
  const changes = new Map([
    ['duaa', 5],
    ['sara', -2],
  ]);
  const { leaders, supervisors } = modeDeltas(ctx(), matrix, [], changes, supervisorGroups(matrix, true), true);
  // duaa's +5 lifts yasir from 7 to 12. omar gets both changes, +5 and -2, and goes from 20 to 23.
  expect(said([leaders, supervisors])).toBe(
    said([
      [{ key: 'yasir', title: 'yasir', from: '7', to: '12' }],
      [{ key: 'omar', title: 'omar', from: '20', to: '23' }],
    ]),
  );
});

test('the brand of a board follows the answer', () => {
  const [a, b] = [{ id: 'a' }, { id: 'b' }];
  const base = { status: 'ready' as const, body: null, chosen: null, known: null, probed: false };
  const ready = (brands: object[]) => brandStep({ ...base, body: matrixOf({ brands }) });
  // The answer's own brand `b` wins when it is listed, otherwise the first one listed does. An
  // empty list leaves the brand as it is.
  expect([ready([a, b]), ready([a]), ready([])]).toEqual([
    { kind: 'use', brandId: 'b' },
    { kind: 'use', brandId: 'a' },
    { kind: 'keep' },
  ]);
  const gone = (known: typeof base.known | { id: string }[], probed = false) =>
    brandStep({ ...base, status: 'not_found', chosen: 'x', known, probed }).kind;
  // A missing board moves to the first known brand unless that is the one just refused. With no
  // known brands the server is asked once, and `probed` prevents asking again.
  expect([gone([{ id: 'x' }]), gone([b]), gone(null), gone(null, true)]).toEqual(['keep', 'use', 'probe', 'keep']);
});

// The third and fourth rows differ only in level: without the right to edit, a given level decides
// before the variant does.
test.each([
  [true, 'country_manager', null, 'team_edit'],
  [true, 'team_leader', 'team_leader', 'delegated'],
  [false, 'team_leader', 'supervisor', 'supervisor'],
  [false, 'team_leader', null, 'team_leader'],
  [false, 'rep', null, 'own'],
] as const)('edit %s, %s, %s: %s', (edits, variant, level, view) =>
  expect(targetsView(edits, variant, level)).toBe(view),
);
