/*
 * Checks the rules of the tasks feature without drawing a screen: how answers are parsed, which
 * tab a task falls into, how errors are worded, what may be queued, and how queued changes are
 * laid over a list. Small builders make the server's shapes, and each test overrides only the
 * fields it is about.
 */
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { rangeOf } from './data/newTaskForm';
import { parseIssues } from './data/parseIssues';
import { parseTasks } from './data/parseTasks';
import { pickProof, type ProofPorts } from './data/pickProof';
import { sendDecide, sendDone, sendEditDates } from './data/sendTask';
import { unseenChanges } from './data/useUnseenChanges';
import { errorLine } from './model/errorLine';
import { listVM } from './model/listVM';

beforeAll(() => lendTexts());
/**
 * A function and not a constant, because the texts are lent in `beforeAll`, after this line has
 * run.
 */
const ctx = () => viewContext(0, 'en');
const person = (id: string) => ({ id, name: { ar: '', en: id } });
const entry = (id: string, status: string, overdue = false) => ({ person: person(id), status, overdue });
/**
 * `more` is spread last, so a test can replace the start date as well as add fields.
 */
const task = (id: string, people: unknown[], more = {}) => ({ data: { id, starts_on: '2026-03-05', people, ...more } });

test('what does not fit is dropped or mended, and the rest stands', () => {
  const assigned = [
    task('a', [entry('x', 'odd'), entry('y', 'open')], { ends_on: '5', status: 'odd' }),
    task('b', [], { starts_on: '2026-3-05' }),
  ];
  // The array must match in length too. Task `a` keeps one person, its odd status becomes `open`,
  // and its unreadable end falls back to the start. Task `b` goes altogether, as its start has a
  // one-digit month.
  expect(parseTasks({ assigned })?.assigned).toMatchObject([
    { status: 'open', ends_on: '2026-03-05', people: [{ status: 'open' }] },
  ]);
  // A numeric string is read as its number, so '7' gives 7. An empty, negative, broken or missing
  // count gives 0.
  expect(['7', '', -1, 2.5, 'x', null].map((count) => parseTasks({ open_count: count })?.open_count)).toEqual([
    7, 0, 0, 0, 0, 0,
  ]);
  expect(parseTasks([])).toBeNull();
});

test('each task stands in one tab: a report hides a missed part, and the giver’s chip wins', () => {
  const both = task('both', [entry('me', 'open', true)]);
  const created = [
    task('open', [entry('x', 'open')]),
    task('review', [entry('x', 'done'), entry('y', 'open', true)]),
    task('cancelled', [entry('x', 'open', true)], { status: 'cancelled' }),
    both,
  ];
  const vm = listVM(ctx(), parseTasks({ can_assign: true, created, assigned: [both] })!, 'me');
  const tabs = [vm.mine, vm.given, vm.missed, vm.done].map((rows) =>
    rows.map(({ key, chip }) => `${key}: ${chip.label}`),
  );
  // `both` is overdue for me and was also given by me: it leaves `mine` empty and stands once,
  // under missed, with the giver's chip. `review` has a missed part as well, but the report of `x`
  // keeps it under given, ahead of `open`. The cancelled task is done in spite of its overdue
  // entry.
  expect(tabs).toEqual([
    [],
    ['review: 1 to review', 'open: 1 open'],
    ['missed-both: 1 missed'],
    ['done-cancelled: Cancelled'],
  ]);
});

// The problems come as a list, as an object by field, or as a bare string. In the second case
// `month_closed` wins over `too_long`, although it comes later; the bare string names no known
// problem and gets the general line.
test.each([
  [[{ path: 'people', reason: 'required' }], 'tasks.err_people_required'],
  [{ body: ['too_long'], task_id: 'month_closed' }, 'tasks.err_month_closed'],
  [{ ends_on: 'before_start' }, 'tasks.err_out_of_range'],
  [{ file_ids: 'invalid' }, 'tasks.err_files_failed'],
  ['forbidden', 'tasks.err_generic'],
] as const)('%j is told as %s', (problems, key) => {
  expect(errorLine(ctx(), parseIssues(problems))).toBe(ctx().t(key));
});

test('a change that fails its own check never reaches the queue', () => {
  // Reaching `enqueue` fails the test, so the check has to come before the queue is touched.
  const ports = { enqueue: () => expect.unreachable(), drainSoon: () => undefined };
  const six = Array.from({ length: 6 }, () => ({ uri: 'a', mime: 'image/jpeg' }));
  // In turn: a report with neither note nor files, one with six files, a rejection whose note is
  // only blanks, and an end one day before the start.
  const results = [
    sendDone(ports, 't', '', []),
    sendDone(ports, 't', '', six),
    sendDecide(ports, 't', 'x', false, '  '),
    sendEditDates(ports, 't', '2026-03-05', '2026-03-04'),
  ];
  for (const result of results) expect(result).toEqual({ ok: false, error: 'invalid' });
});

test('a decision stands in for the buttons until a list shows it, and a refused one gives them back', () => {
  const row = (status: string, employee_id: string, updated_at = '2026-03-05T09:00:00Z') => ({
    entity: 'task.decide',
    status,
    updated_at,
    payload: { body: { task_id: 't', employee_id } },
  });
  const outbox = [
    row('pending', 'ali'),
    row('done', 'sara'),
    row('done', 'omar', '2026-03-05T07:00:00Z'),
    row('failed', 'rusul'),
  ] as unknown as OutboxRow[];
  // The list is from 08:00. The pending row of `ali` still waits; `sara` was done at 09:00, which
  // that list cannot show yet; `omar` was done at 07:00 and is in it already. The failed row of
  // `rusul` is dropped, which brings the buttons back.
  const changes = unseenChanges(outbox, 't', '2026-03-05T08:00:00Z');
  expect(changes.map(({ employee, isWaiting }) => [employee, isWaiting])).toEqual([
    ['ali', true],
    ['sara', false],
  ]);
  expect(unseenChanges(outbox, 'other', null)).toEqual([]);
});

// The limit is 15 × 1024 × 1024 = 15,728,640 bytes, and a file of exactly that size still passes.
// An empty file and one of unknown size are turned down.
test.each([
  [15_728_640, true],
  [15_728_641, false],
  [0, false],
  [null, false],
])('a document of %s bytes is taken: %s', async (size, isTaken) => {
  const ports = { now: () => 1, document: async () => ({ uri: 'a', mime: 'application/pdf', name: 'a.pdf', size }) };
  const { files, error } = await pickProof(ports as ProofPorts, 'pdf', 1);
  expect([files.length, error]).toEqual(isTaken ? [1, null] : [0, 'tasks.err_files_failed']);
});

// 5 March 2026 is itself a Thursday, so the week ends the same day. From Friday the 6th it runs on
// to the 12th.
test.each([
  ['2026-03-05', '2026-03-05'],
  ['2026-03-06', '2026-03-12'],
])('the week of %s ends on Thursday %s', (today, end) => {
  expect(rangeOf({ body: '', people: [], mode: 'week', today, from: null, to: null })?.ends_on).toBe(end);
});
