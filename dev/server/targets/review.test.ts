/*
 * Runs the app's own review of target changes against the development server, from preview to
 * save, and checks both what the review reports and what the server has on file afterwards. Each
 * test starts with a fresh app signed in as 1001. Most go through reviewOf, which wires the review
 * to the real requests and notes the UUID of every save in the shared list sent.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';

import { createSender } from '@/core/feature/onlineWrite';
import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { salesPaths } from '@/features/sales/apiPaths';
import { salesSource } from '@/features/sales/source';
import type { TargetsOp } from '@/features/targets/board/data/draft';
import { changedPeople, createReview } from '@/features/targets/board/data/review';
import { targetsWrite } from '@/features/targets/data/targetsWrite';
import { parseMatrix, repTotal } from '@/features/targets/matrix';

import { setTarget, targetHistoryOf } from '../company/targets';
import { idOf } from '../people';
import { monthAt } from '../sampleTime';
import { signedInApp } from '../signedInApp';
import { testPhone } from '../testPhone';

const [SARA, RUSUL] = [idOf(1003), idOf(1061)];
let app: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp('1001');
  await fetchBootstrap();
});
// The signal and the session kind live in imported modules and outlast a test, so they are put
// back by hand.
afterEach(async () => {
  await app.stop();
  setGraceSessionKind('legacy');
  bootDecided.reset();
});

const month = () => monthAt(app.state);
const sent: string[] = [];
const preview = (path: string, body: object) => salesSource.write('POST', path, body, { quiet: true });
function reviewOf(op: TargetsOp, brandId = 'b-cardeva') {
  let uuids = 0;
  // The list is shared by all reviews, so a new one has to empty it for the counts to hold.
  sent.length = 0;
  return createReview({
    op,
    brandId,
    period: month(),
    // Numbered, so that a save with a fresh UUID can be told from one that repeats the last.
    newUuid: () => `uuid-${brandId}-${++uuids}`,
    preview,
    save(path, body) {
      // Noted before the request goes out, so an attempt whose answer is lost counts too.
      sent.push((body as { client_uuid: string }).client_uuid);
      return createSender()(targetsWrite(salesSource, 'POST', path, body));
    },
  });
}
const figures = (employee_id: string, pieces: number): TargetsOp => ({
  kind: 'rep',
  employee_id,
  scope: 'standing',
  skus: [{ sku_code: 'CARD-5', pieces }],
});

async function boardOf(brand_id: string) {
  const read = await salesSource.load(salesPaths.matrix({ brand_id, period: month() }), { force: true });
  const matrix = parseMatrix('body' in read ? read.body : null, { money: true, v2: true });
  if (!matrix) throw new Error('there is no board');
  return matrix;
}
const saraOn = async () =>
  (await boardOf('b-cardeva')).reps.find(({ employee_id: id }) => id === SARA)?.cells['CARD-5'];

test('a lost answer and a double tap save once', async () => {
  const review = reviewOf(figures(SARA, 300));
  await review.preview();
  expect(review.state()).toMatchObject({ status: 'ready', preview: { rows: [{ after: 300, action: 'set' }] } });
  const before = targetHistoryOf(app.state).length;

  app.controls.fail({ path: '/sales/targets/bulk', drop: 'after' });
  // Two taps at once must share one request, and both learn that no answer came.
  expect(await Promise.all([review.confirm(), review.confirm()])).toEqual([null, null]);
  expect(sent).toHaveLength(1);
  const saved = await review.confirm();
  expect([saved && changedPeople(saved), review.state().status]).toEqual([[SARA], 'saved']);
  // The second attempt has to carry the first one's UUID, because the server knows a repeat by
  // nothing else.
  expect(new Set(sent).size).toBe(1);
  expect(await saraOn()).toEqual({ pieces: 300, source: 'standing' });
  // Only entries with 300 are counted, since saving a lasting figure also clears the month's own.
  const figuresSet = targetHistoryOf(app.state)
    .slice(before)
    .filter(({ after }) => after === 300);
  expect(figuresSet).toHaveLength(1);
});

test("a colleague's change brings a new preview, and then the save counts", async () => {
  const review = reviewOf(figures(SARA, 300));
  await review.preview();
  // The month's figure goes before the lasting one, so the figure in force becomes 77 and the
  // token of the first preview no longer fits.
  setTarget(app.state, { holder: SARA, sku: 'CARD-5', scope: 'month', month: month() }, 77, idOf(1000));
  expect(await review.confirm()).toBeNull();
  expect(review.state()).toMatchObject({ status: 'ready', refreshed: true, preview: { rows: [{ before: 77 }] } });
  expect(await review.confirm()).not.toBeNull();
  // The source proves that the 77 was cleared as well; left in place, it would still hide the 300.
  expect(await saraOn()).toEqual({ pieces: 300, source: 'standing' });
});

test('a raise names who would stay under the minimum, and moves the sums of the others as it said', async () => {
  // The minimum is checked over all brands although the copy changes one, so the same raise can be
  // refused for one brand and pass for another.
  const raise: TargetsOp = { kind: 'copy', from_period: monthAt(app.state, -1), pct_change: 12.5 };
  const refused = reviewOf(raise);
  await refused.preview();
  expect(refused.state()).toMatchObject({ preview: null, floor: [{ employee_id: RUSUL }] });

  const review = reviewOf(raise, 'b-gastera');
  await review.preview();
  const rows = review.state().preview?.rows ?? [];
  const before = await boardOf('b-gastera');
  expect(await review.confirm()).not.toBeNull();
  // A representative without any target has no total and counts as 0.
  const sum = (matrix: typeof before) => matrix.reps.reduce((total, { cells }) => total + (repTotal(cells) ?? 0), 0);
  const moved = rows.reduce((total, row) => total + (row.after ?? 0) - (row.before ?? 0), 0);
  const after = await boardOf('b-gastera');
  // The first supervisor's sum must move by the full amount, just as the sum of all
  // representatives does.
  expect([sum(after) - sum(before), after.supervisors[0]?.pieces]).toEqual([
    moved,
    (before.supervisors[0]?.pieces ?? 0) + moved,
  ]);
});

test('a plan fills only what is empty, and a past month takes no lasting figure', async () => {
  const plan = { kind: 'plan', group: null, reps: 'team', mode: 'fill_empty', scope: 'month' } as const;
  const review = reviewOf({ ...plan, skus: [{ sku_code: 'DERM-15', pieces: 40 }] }, 'b-dermalin');
  await review.preview();
  // Both rows already have a figure, so filling leaves them alone whatever number the plan asks
  // for.
  expect(review.state().preview?.rows.map(({ action }) => action)).toEqual(['skip_filled', 'skip_filled']);
  // Built by hand because reviewOf is tied to the running month. The preview is refused, so save
  // has nothing to do.
  const past = createReview({
    op: figures(SARA, 5),
    brandId: 'b-cardeva',
    period: monthAt(app.state, -1),
    newUuid: () => 'x',
    preview,
    save: async () => null,
  });
  await past.preview();
  expect(past.state()).toMatchObject({ preview: null, error: 'team_targets.error_in_past' });
});

test("only the country manager's board has dinars", async () => {
  const path = salesPaths.matrix({ brand_id: 'b-cardeva', period: month() });
  const boards = await Promise.all([1001, 1002, 1005].map((who) => testPhone(app, who).ask('GET', path)));
  // Searching the raw text finds a dinar amount in any member, even one that the board's parser
  // would pass over.
  expect(boards.map(({ status, text }) => [status, text.includes('IQD')])).toEqual([
    [200, true],
    [200, false],
    [200, false],
  ]);
});
