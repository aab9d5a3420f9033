/*
 * Checks the rules behind the forms and decisions for conferences, free samples, incentives and
 * bonus changes. The cases call the model functions directly, and the payloads pass through JSON
 * first, so that a field left undefined counts as absent. Several cases chain functions as a
 * decision does: batches are picked and then judged and sent, and incentive amounts are worked out
 * and then summed and sent.
 */
import { describe, expect, it } from 'vitest';

import {
  confAmount,
  confBudgetView,
  confCreateBody,
  type ConfForm,
  confFormProblems,
  confRoom,
  iqd,
  sizeText,
} from '../conference';
import { parseConfBudget } from '../data/confRecords';
import { bonusDecidePayload, stepBonusPct, validBonusPct } from './bonusDecision';
import {
  amountRows,
  clampPct,
  defaultYear,
  incDecidePayload,
  quartersOf,
  ruleAmounts,
  stepPct,
  sumAmounts,
  totalFromPct,
} from './incentive';
import {
  batchKey,
  decisionProblem,
  defaultBatches,
  fmsCreateBody,
  fmsDecidePayload,
  fmsFormProblems,
  fmsLines,
  sortedStock,
} from './samples';

/** What is really sent: JSON leaves out what is undefined. */
const sent = (body: unknown): unknown => JSON.parse(JSON.stringify(body));

describe('a conference', () => {
  // A form without problems; the cases below change single fields of it. The title has spaces to
  // trim, the place is blank, and the amount has separators.
  const form: ConfForm = {
    brand_id: 'b',
    title: ' Cardiology days ',
    place: '  ',
    note: '',
    starts_on: '2026-05-10',
    ends_on: '2026-05-10',
    amount: '2,500,000',
    uploads: [{ state: 'done', fileId: 'f1' }],
  };
  it('is sent without what was left empty', () =>
    expect(sent(confCreateBody(form))).toEqual({
      brand_id: 'b',
      title: 'Cardiology days',
      starts_on: '2026-05-10',
      ends_on: '2026-05-10',
      amount_iqd: 2500000,
      file_ids: ['f1'],
    }));

  // The title is measured after trimming, so ' a ' is too short. A conference may end on the day
  // it starts, and a malformed start is reported alone, without a second complaint about the end.
  // Problems come in a fixed order: 'uploading' precedes 'failed' although the failed upload is
  // first in the list.
  it.each<[Partial<ConfForm>, string]>([
    [{}, ''],
    [{ title: ' a ' }, 'title'],
    [{ title: 'x'.repeat(201) }, 'title'],
    [{ ends_on: '2026-05-09' }, 'ends'],
    [{ starts_on: '2026-5-1', ends_on: '2026-01-01' }, 'starts'],
    [{ amount: '000' }, 'amount'],
    [
      {
        brand_id: '',
        uploads: [
          { state: 'failed', fileId: null },
          { state: 'uploading', fileId: null },
        ],
      },
      'brand,uploading,failed',
    ],
  ])('waits for %j', (change, problems) => expect(confFormProblems({ ...form, ...change }).join()).toBe(problems));

  it('knows its limits', () => {
    // An empty text, a fraction and a number of 17 digits, which is beyond the exact integers of
    // JavaScript, are all refused.
    expect([confAmount(''), confAmount('85.5'), confAmount('9'.repeat(17))]).toEqual([null, null, null]);
    // More files than the limit leave room for 0, not a negative number.
    expect([confRoom(Array(12)), confRoom([1], 3)]).toEqual([0, 2]);
    // A small file shows as 1 KB and not 0 KB; 1,572,864 bytes are 1.5 times 1024 times 1024.
    expect([0, 300, 1572864].map(sizeText)).toEqual(['', '1 KB', '1.5 MB']);
    expect([iqd(1234567.4), iqd(-100)]).toEqual(['1,234,567', '−100']);
  });

  // Without a budget nothing can be exceeded, whatever was spent. Otherwise 1000 − 900 − 200 gives
  // −100 and is over, unless the record brings its own remainder: 50 then wins over the
  // calculation.
  it.each([
    [{ budget: null, spent: 5 }, false, null, false],
    [{ budget: 1000, spent: 900, this: 200 }, true, -100, true],
    [{ budget: 1000, spent: 900, this: 200, remaining_after: 50 }, true, 50, false],
  ])('of the budget %j', (budget, hasBudget, remainingAfter, overBudget) => {
    const record = parseConfBudget(budget) ?? expect.fail('not read');
    expect(confBudgetView(record)).toMatchObject({ hasBudget, remainingAfter, overBudget });
  });
});

describe('free samples', () => {
  const batch = (name: string, exp_date: string | null, qty: number, more = {}) => ({
    store_no: 10,
    batch_no: name,
    exp_date,
    qty,
    sellable: true,
    location: null,
    ...more,
  });
  // A has enough for 20 but expires after B, and the blocked batch expires first and is the
  // largest. Picking by date or by size alone would therefore give a wrong answer in the cases
  // below.
  const A = batch('A', '2026-05-31', 30);
  const B = batch('B', '2026-03-31', 10);
  const BLOCKED = batch('C', '2026-01-31', 99, { sellable: false });
  const stock = [A, BLOCKED, B];

  // One batch that covers the quantity is preferred to splitting: 20 comes from A, though B
  // expires sooner. When none is enough, batches are used up by date, so 35 is B10 and A25. A
  // preferred batch goes first, unless it is blocked. Asking for 50 yields only the 40 there are,
  // without an error.
  it.each([
    ['one batch that has enough', 20, null, 'A20'],
    ['the soonest first when none has', 35, null, 'B10 A25'],
    ['the preferred one, and the rest from others', 20, B, 'B10 A10'],
    ['the preferred one alone', 5, A, 'A5'],
    ['no batch that may not be sold', 20, BLOCKED, 'A20'],
    ['all there is', 50, null, 'B10 A30'],
    ['nothing', 0, null, ''],
  ])('come from %s', (_, qty, prefer, expected) => {
    const picks = defaultBatches(stock, qty, prefer && batchKey(prefer));
    expect(picks.map(({ batch_no: name, qty: pieces }) => name + pieces).join(' ')).toBe(expected);
  });

  it('are listed by what expires first, and last what cannot be given', () => {
    const undated = batch('U', null, 5);
    const other = batch('A2', '2026-05-31', 5, { store_no: 20 });
    const names = sortedStock([undated, BLOCKED, other, A, B]).map(({ batch_no: name }) => name);
    // The blocked batch is last in spite of the earliest date, and the undated one follows all
    // dated ones that can be given.
    expect(names).toEqual(['B', 'A', 'A2', 'U', 'C']);
  });

  it('are approved only when every piece has its batch', () => {
    const line = (item: string, qty: number) => ({ item_no: item, qty, picks: defaultBatches(stock, qty) });
    // Zero and negative quantities both count as giving nothing, and an approval that gives
    // nothing is refused.
    expect(decisionProblem([line('X', 0), line('Y', -2)])).toBe('none');
    // Only 40 pieces can be picked for 50, so the batches do not cover the quantity.
    expect(decisionProblem([line('X', 50)])).toBe('batches');
    const lines = [line('X', 5), line('Y', 0)];
    expect(decisionProblem(lines)).toBeNull();
    // A line with nothing approved is still sent, with quantity 0 and no batches, and the blank
    // note is left out.
    expect(sent(fmsDecidePayload(lines, '  '))).toEqual({
      approve: true,
      lines: [
        { item_no: 'X', qty: 5, batches: [{ store_no: 10, batch_no: 'B', qty: 5 }] },
        { item_no: 'Y', qty: 0, batches: [] },
      ],
    });
  });

  it('are asked for in whole pieces', () => {
    const qtys = { X: 2.7, Y: 0.4 };
    // Quantities are cut down, not rounded: 2.7 becomes 2, and 0.4 becomes 0 and drops out. Z is
    // in the order but has no quantity.
    expect(fmsLines(qtys, ['Y', 'X', 'Z'])).toEqual([{ item_no: 'X', qty: 2 }]);
    expect(fmsFormProblems({ brand_id: '', month: '', qtys: {}, order: [] })).toEqual(['brand', 'month', 'lines']);
    const draft = { brand_id: 'b', month: '2026-03-05', qtys, order: ['X'] };
    // A full date is cut to its month before sending.
    expect(sent(fmsCreateBody(draft, ' for doctors '))).toMatchObject({ month: '2026-03', note: 'for doctors' });
  });
});

describe('an incentive', () => {
  const member = (id: string, points: number, weight = 0, worked = 0, days = 0) => ({
    employee_id: id,
    points,
    weight,
    days_worked: worked,
    days_in_quarter: days,
  });

  // From 0.05 a step down would reach 0 and is held at 0.05, and 9.98 plus 0.05 is capped at 10.
  // An uneven start such as 0.123 keeps its third decimal.
  it.each([
    [0.5, 1, 0.55],
    [0.5, -1, 0.45],
    [0.05, -1, 0.05],
    [9.98, 1, 10],
    [10, 1, 10],
    [0.123, 1, 0.173],
  ] as const)('steps from %d by %d', (pct, direction, next) => expect(stepPct(pct, direction)).toBe(next));

  // Unlike a step, a typed value may end at 0: 0.0004 has nothing left after rounding to three
  // places.
  it('keeps a typed percentage in range', () =>
    expect([12, 0.12345, -1, 0.0004, Number.NaN].map(clampPct)).toEqual([10, 0.123, 0, 0, 0]));

  it('is shared by points, in whole thousands', () => {
    expect(totalFromPct(250_000_000, 0.5)).toBe(1_250_000);
    const shares = (total: number, ...team: ReturnType<typeof member>[]) => [...ruleAmounts(total, team).values()];
    // A third is 333,333 and rounds to 333,000, so the shares add up to 999,000 and not to the
    // total.
    expect(shares(1_000_000, member('a', 1), member('b', 1), member('c', 1))).toEqual([333_000, 333_000, 333_000]);
    // Member a has no points, so they are worked out as 1.2 × 60 / 90 = 0.8. Of 2.8 points in all,
    // that is 714,286, rounded to 714,000. Member c has no days either and gets 0 instead of a
    // division by zero.
    expect(shares(2_500_000, member('a', 0, 1.2, 60, 90), member('b', 2), member('c', 0))).toEqual([
      714_000, 1_786_000, 0,
    ]);
    expect(shares(2_500_000, member('a', 0))).toEqual([0]);
  });

  it('takes the amounts that the owner typed, and sends everybody', () => {
    // The rule gives each 500,000. Typing that same amount is no edit, so a stays null, while the
    // 0 for b is a real edit and must not fall back to the rule.
    const rows = amountRows(1_000_000, [member('a', 1), member('b', 1)], { a: 500_000, b: 0 });
    expect(rows.map(({ edited }) => edited)).toEqual([null, 0]);
    expect(sumAmounts(rows)).toBe(500_000);
    expect(sent(incDecidePayload(0.4, rows, ''))).toEqual({
      approve: true,
      pct: 0.4,
      amounts: [
        { employee_id: 'a', amount: 500_000 },
        { employee_id: 'b', amount: 0 },
      ],
    });
  });

  it('starts with the last year that can be paid', () => {
    const quarter = (year: number, number: number, finished: boolean) => ({
      year,
      quarter: number,
      finished,
      ends_on: '',
    });
    const open = [quarter(2026, 2, false), quarter(2026, 1, false)];
    // A finished quarter in 2025 beats the later, open year 2026. With only open quarters the
    // latest year is taken, and an empty list gives null.
    expect([defaultYear([quarter(2025, 4, true), ...open]), defaultYear(open), defaultYear([])]).toEqual([
      2025,
      2026,
      null,
    ]);
    expect(quartersOf(open, 2026).map((each) => each.quarter)).toEqual([1, 2]);
  });
});

describe('the answer to a bonus change', () => {
  it('names a percentage only when it is another one', () => {
    // Both values are compared at two decimals, so 5.004 equals the proposed 5 and no percentage
    // is sent.
    expect(sent(bonusDecidePayload(true, 5, 5.004, ' '))).toEqual({ approve: true });
    expect(sent(bonusDecidePayload(true, 5, 5.5, ' ok '))).toEqual({ approve: true, pct: 5.5, note: 'ok' });
    // A rejection carries no percentage, even when one was chosen.
    expect(sent(bonusDecidePayload(false, 5, 6, ''))).toEqual({ approve: false });
  });
  it('stays between 0 and 100', () => {
    // A step that would reach 0 or pass 100 leaves the value as it was: 99.8 stays and does not
    // jump to 100, while 99.5 reaches 100 exactly.
    expect([stepBonusPct(0.5, -1), stepBonusPct(99.8, 1), stepBonusPct(99.5, 1), stepBonusPct(4.25, 1)]).toEqual([
      0.5, 99.8, 100, 4.75,
    ]);
    expect([0, 100, 100.1, null].map(validBonusPct)).toEqual([false, true, false, false]);
  });
});
