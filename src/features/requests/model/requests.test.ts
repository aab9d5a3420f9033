/*
 * Checks the view models behind the request pages by feeding them made-up server requests and rows
 * from the phone's outbox, then comparing the finished English texts. `sent` puts requests through
 * the real parser and `row` builds an outbox row; `outline` and `timeline` flatten the resulting
 * view models into short lines that are easy to compare. Server requests get the ids 1, 2, 3 by
 * position, and the tests lean on these ids to link a local row or a withdrawal to its request.
 * The clock, the language and the version 4 of the requests are fixed, so the expected days,
 * durations and version comparisons depend on them.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { type LocalRequestRow, withArrived } from '../data/localRequests';
import { historyEvents } from '../historyEvents';
import { parseOwnRequests } from '../ownRequests';
import { detailVM } from './detailVM';
import { leaveHeroVM, leaveListsVM } from './leaveVM';
import { mergeRows, myRequestsVM, requestsHeroVM } from './myRequestsVM';
import { overtakenWithdrawals } from './withdrawal';

// The expected strings are the app's own sentences, so the texts must be in place before the first
// test. The hook runs after the constants of this module are built, so `ctx` exists before the
// texts are lent.
beforeAll(() => lendTexts());
/**
 * Expected times stand three hours ahead of UTC, so this moment is noon on Tuesday 5 May. Moving
 * it changes the waiting time, and which leaves are still to come.
 */
const NOW = Date.parse('2026-05-05T09:00:00Z');
const ctx = viewContext(NOW, 'en');
/**
 * Takes out the invisible marks around mixed-direction text and turns no-break spaces into plain
 * ones, so that expected strings can be typed normally. Null and undefined pass through unchanged,
 * which lets a test tell a missing text from a wrong one.
 */
const plain = (text: string | null | undefined) => text && stripIsolates(text).replaceAll('\u00A0', ' ');

const OMAR = { ar: 'عمر', en: 'Omar' };
const manager = { step: 'manager', approver_name: OMAR };
const decided = { ...manager, decided_at: '2026-05-03T09:00:00Z', decided_by: { name: OMAR, employee_id: '2' } };
const hr = { step: 'hr' };

interface Given {
  readonly id?: string;
  readonly type?: string;
  readonly status?: string;
  readonly route?: readonly object[];
  readonly detail?: object;
  readonly submitted_at?: string;
}
const ANNUAL = { leave_type: 'annual', from: '2026-05-09', to: '2026-05-11', working_days: 3 };
/**
 * Positions give the ids, so reordering the arguments of a call also changes the `s:` keys and
 * server ids that its test expects.
 */
const sent = (...items: readonly Given[]) =>
  parseOwnRequests(
    items.map((given, at) => {
      // `given` is spread last, so it replaces whole values: a new `detail` or `route` is not
      // merged with the default one.
      const data = {
        id: String(at + 1),
        type: 'leave',
        status: 'pending_manager',
        submitted_at: '2026-05-03T21:00:00Z',
        route: [manager, hr],
        detail: ANNUAL,
        ...given,
      };
      // The parser prefers this version to one inside the data, so each request built here is at
      // version 4. The withdrawals below are compared with that number.
      return { id: data.id, version: 4, updated_at: null, data };
    }),
  );

/**
 * By default a leave for one day, 20 May, that still waits to be sent. An override of `body`
 * replaces the whole body, so a row of another type has to bring its own.
 */
const row = (given: Partial<LocalRequestRow>): LocalRequestRow => ({
  id: 'row',
  type: 'leave.create',
  status: 'pending',
  body: { leave_type: 'annual', from: '2026-05-20', to: '2026-05-20' },
  expectedVersion: null,
  createdAt: '2026-05-01T09:00:00Z',
  updatedAt: '',
  dependsOn: [],
  error: null,
  conflict: null,
  serverId: null,
  ...given,
});

/**
 * One line for each row, in the order of the page: group, key, title, meta, pill. Keys begin with
 * `l:` for an outbox row and `s:` for a server request.
 */
const outline = (requests: ReturnType<typeof sent>, local: readonly LocalRequestRow[] = []) =>
  myRequestsVM(ctx, { requests, local, segment: 'all' }).groups.flatMap(({ group, rows }) =>
    rows.map(({ key, title, meta, pill }) => plain([group, key, title, meta, pill?.label].join(' | '))),
  );

test('what is not sent goes first, and a sent request shows once', () => {
  const requests = sent(
    {},
    { status: 'approved' },
    { status: 'rejected', route: [{ ...decided, reason: 'Stocktaking' }] },
  );
  // Each row is a different case: waiting, already in the list as request 1, taken by the server
  // as 99 but not pulled yet, failed, and a withdrawal. Request 1 hides the second row, 99 keeps
  // its own line until it arrives, and the withdrawal gets no line.
  const local = [
    row({}),
    row({ id: 'sent', status: 'done', serverId: '1' }),
    row({ id: 'new', status: 'done', serverId: '99' }),
    row({ id: 'back', status: 'failed' }),
    row({ id: 'cancel', type: 'leave.cancel' }),
  ];
  expect(outline(requests, local)).toEqual([
    'attention | l:back | Annual leave | 20 May | Not sent',
    'progress | l:row | Annual leave | 20 May, made offline | Waiting to send',
    'progress | l:new | Annual leave | 20 May | Sent',
    'progress | s:1 | Annual leave, 3 days | 9–11 May | With your manager',
    'finished | s:2 | Annual leave, 3 days | 9–11 May | Approved',
    'finished | s:3 | Annual leave, 3 days | Declined: Stocktaking | Declined',
  ]);
  const hero = requestsHeroVM(ctx, myRequestsVM(ctx, { requests, local, segment: 'all' }));
  // The figures are not simply the sizes of the groups: three rows are in progress, but `waiting`
  // is 1.
  expect(hero?.minis.map(({ key, value }) => `${key} ${value}`)).toEqual(['need_you 1', 'waiting 1', 'finished 2']);
  const all = myRequestsVM(ctx, { requests, local, segment: 'claims' });
  // The counts cover the whole list whichever segment is chosen: six in all, six leaves, none in
  // the other two. An empty segment has no groups but also no empty state, since there are
  // requests elsewhere.
  expect([all.segments.map(({ count }) => count), all.groups, all.empty]).toEqual([[6, 6, 0, 0], [], null]);
  const none = myRequestsVM(ctx, { requests: [], local: [], segment: 'all' });
  // Only with no requests at all does the page get its empty title, and then the hero is null.
  expect([none.empty?.title, requestsHeroVM(ctx, none)]).toEqual(['No requests yet', null]);
});

test('what was sent and never answered stands once, in true words', () => {
  // `isUnsure` marks a row that was sent without an answer coming back. It keeps its single line,
  // but the pill no longer says that it waits to be sent.
  const lost = row({ isUnsure: true });
  expect(outline([], [lost])).toEqual(['progress | l:row | Annual leave | 20 May | No answer yet']);
  const vm = detailVM(ctx, 'row', { requests: [], local: [lost] });
  expect([vm?.parkedLine, vm?.timeline]).toEqual([expect.stringContaining('no answer came'), []]);

  const day = { leave_type: 'annual', from: '2026-05-20', to: '2026-05-20' };
  const claim = { amount: { amount: 5000, currency: 'IQD' }, incurred_on: '2026-05-02' };
  const letter = { kind: 'work_certificate', addressed_to: 'Rafidain Bank', body: null };
  // Requests 1 and 2 differ only in status, and 3 differs from 4 and 5 only in being sent on 1
  // April, before the rows were created on 1 May. Request 6 is a letter in Arabic.
  const requests = sent(
    { status: 'withdrawn', detail: day },
    { detail: day },
    { type: 'reimbursement', detail: claim, submitted_at: '2026-04-01T06:00:00Z' }, // an older one, of which the phone has no row
    { type: 'reimbursement', detail: claim },
    { type: 'reimbursement', detail: claim },
    { type: 'hr_request', detail: { ...letter, letter_language: 'ar' } },
  );
  // `as const` keeps the status a literal, as the row type needs. These values are spread after
  // `isUnsure: true`, so `answered` can switch it off again.
  const claims = [
    { id: 'other', body: { ...claim, incurred_on: '2026-05-03' } },
    { id: 'answered', status: 'done', serverId: '4', isUnsure: false },
    { id: 'lost', body: claim },
    { id: 'lost too', body: claim },
  ] as const;
  const inEnglish = row({ type: 'hr_request.create', isUnsure: true, body: { ...letter, letter_language: 'en' } });
  const local = [
    lost,
    ...claims.map((each) => row({ type: 'reimbursement.create', isUnsure: true, ...each })),
    inEnglish,
  ];
  // A lost row is matched to a request with the same content, and a request is given away once.
  // The leave passes over the withdrawn 1 and gets 2. Claim 4 belongs to `answered`, so `lost`
  // gets 5 and `lost too` gets nothing, as 3 is older than the row. The other day and the other
  // language match nothing either.
  expect(withArrived(local, requests).map(({ serverId }) => serverId)).toEqual(['2', null, '4', '5', null, null]);
});

/**
 * Looks at request 1 only, so the request under test has to come first in `sent`. An event without
 * a meta line leaves no trailing separator.
 */
const timeline = (requests: ReturnType<typeof sent>, local: readonly LocalRequestRow[] = []) => {
  const vm = detailVM(ctx, '1', { requests, local });
  return {
    events: vm?.timeline.map(({ state, title, meta }) => plain([state, title, meta].filter(Boolean).join(' | '))),
    pill: vm?.pill?.label,
    withdraw: vm?.withdraw?.expectedVersion,
    conflict: vm?.cancelConflict,
  };
};
/**
 * The default request was sent on 3 May at 21:00 UTC, which is already midnight of 4 May on the
 * page.
 */
const SENT = 'done | You sent the request | Mon 4 May, 00:00';

// From 3 May 21:00 to 5 May 09:00 UTC is 36 hours, shown as 1 day. The version 4 under `withdraw`
// is what a withdrawal must send along. Once withdrawn, the steps that were still ahead are gone
// from the timeline.
test('a leave tells how long it has been with the manager, and can be withdrawn', () => {
  expect(timeline(sent({}))).toEqual({
    events: [SENT, 'now | Waiting for Omar | With your manager for 1 day', 'next | HR'],
    pill: 'With your manager',
    withdraw: 4,
    conflict: null,
  });
  const withdrawn = timeline(sent({ status: 'withdrawn' }));
  expect(withdrawn.events).toEqual([SENT, 'withdrawn | You withdrew the request']);
});

/**
 * `leave_id` ties the withdrawal to request 1, and the expected version equals the version that
 * the phone holds.
 */
const cancel = (given: Partial<LocalRequestRow>) =>
  row({ type: 'leave.cancel', body: { leave_id: '1' }, expectedVersion: 4, ...given });
/**
 * A withdrawal that the server refused because somebody had decided first; the conflict carries
 * that decision. Version 5 is newer than the phone's 4, so the decision may be shown over the
 * pulled request.
 */
const late = (status: string, version = 5) =>
  cancel({
    status: 'conflict',
    error: 'already_decided',
    conflict: { status, version, decided_by: { name: { ar: 'هدى', en: 'Huda' } }, decided_at: '2026-05-05T08:00:00Z' },
  });

test('a withdrawal shows at once, and gives way to a decision that was faster', () => {
  const requests = sent({ status: 'pending_hr', route: [decided, hr] });
  // A withdrawal that is `done` still counts as pending, because 4 is not below the version of the
  // request: the withdrawn copy has not been pulled yet.
  for (const status of ['pending', 'inflight', 'done'] as const) {
    expect(timeline(requests, [cancel({ status })])).toMatchObject({ pill: 'Waiting to send', withdraw: undefined });
  }
  // This one was for version 3 and the request is now at 4, so it no longer counts and a
  // withdrawal is offered again.
  expect(timeline(requests, [cancel({ status: 'done', expectedVersion: 3 })]).withdraw).toBe(4);
  // The withdrawal adds a line to the row of its request and no row of its own; matching an array
  // also checks its length.
  expect(mergeRows(ctx, requests, [cancel({})])).toMatchObject([{ withdrawLine: expect.stringContaining('withdrew') }]);
  // only an answer that the phone's copy does not show yet is a reason to fetch
  const answers = [cancel({}), cancel({ id: 'new', status: 'done' }), cancel({ status: 'done', expectedVersion: 3 })];
  // The first is still waiting, so it has no answer. The last was answered for version 3, and the
  // phone already has 4. Only `new` was answered for the version that the phone still holds.
  expect(overtakenWithdrawals(requests, answers)).toEqual(['new']);
  const approvedByOmar = 'done | Approved by Omar | Sun 3 May, 12:00';
  // The decision inside the conflict is shown as if it had been pulled: Huda's approval takes the
  // place of the open HR step, and the pill follows it.
  expect(timeline(requests, [late('approved')])).toMatchObject({
    events: [SENT, approvedByOmar, 'done | Approved by Huda | Tue 5 May, 11:00'],
    pill: 'Approved',
    conflict: expect.stringContaining('Ask HR'),
  });
  expect(timeline(requests, [late('rejected')])).toMatchObject({
    events: [SENT, approvedByOmar, 'declined | Rejected by Huda | Tue 5 May, 11:00'],
    pill: 'Declined',
    conflict: 'Your request was not withdrawn',
  });
  // At version 4 the conflict knows nothing newer than the phone, so the pill stays with HR. The
  // refusal still stands, so no withdrawal is offered.
  expect(timeline(requests, [late('approved', 4)])).toMatchObject({ pill: 'With HR', withdraw: undefined });
});

test('a request that came back says why, and is found by its row until the server has it', () => {
  const conflict = { fields: [{ field: 'from', code: 'policy' }] };
  const back = row({ status: 'conflict', conflict });
  expect(detailVM(ctx, 'row', { requests: [], local: [back] })).toMatchObject({
    kind: 'local',
    problem: "Your leave request wasn't sent",
    problemReason: expect.stringContaining('leave rules'),
    edit: { rowId: 'row' },
    discard: { rowId: 'row' },
  });
  // While a row is on its way it can be neither edited nor discarded.
  const inflight = detailVM(ctx, 'row', { requests: [], local: [row({ status: 'inflight' })] });
  expect([inflight?.edit, inflight?.discard, inflight?.timeline]).toEqual([null, null, []]);
  // The page was opened by the row id, and that id keeps working after the request arrives; it
  // then leads to server request 1.
  const arrived = detailVM(ctx, 'row', { requests: sent({}), local: [row({ status: 'done', serverId: '1' })] });
  expect(arrived).toMatchObject({ kind: 'server', id: '1' });
  // A withdrawal has no page of its own.
  expect(detailVM(ctx, 'row', { requests: [], local: [cancel({})] })).toBeNull();
});

/**
 * `more` lands beside `fields`, not inside the field error. The over-limit claim needs this, since
 * its amount and limit belong to the refusal as a whole.
 */
const faults = (field: string, code: string, more = {}) => ({ conflict: { fields: [{ field, code }], ...more } });

// Columns: type, what came back, the reason or null, and whether the request may be edited. The
// request that had already arrived is the one that may not. An unknown field gives null, not a
// sentence with a raw field name in it.
test.each<[string, Partial<LocalRequestRow>, string | null, boolean]>([
  ['leave', faults('medical', 'required'), 'Medical report: This is needed', true],
  ['leave', faults('from', 'overlap'), 'You have another leave on these days', true],
  ['leave', { error: 'dependency_unresolvable:failed=u1' }, 'A file did not arrive. Attach it again', true],
  ['reimbursement', faults('category', 'policy', { amount: 6e6, limit: 5e6 }), 'IQD 6,000,000 is over the limit', true],
  ['reimbursement', faults('incurred_on', 'invalid'), 'Day of the expense: This is not accepted', true],
  ['reimbursement', { error: 'client_uuid_reused' }, 'The first version had arrived', false],
  ['hr_request', faults('passport_number', 'too_long'), 'Passport number: At most 20', true],
  ['hr_request', faults('unheard_of', 'required'), null, true],
])('a %s that came back with %j says why', (type, given, reason, isEditable) => {
  const vm = detailVM(ctx, 'row', {
    requests: [],
    local: [row({ type: `${type}.create`, status: 'failed', ...given })],
  });
  expect(plain(vm?.problemReason)).toEqual(reason && expect.stringContaining(reason));
  expect(vm?.edit !== null).toBe(isEditable);
});

// Nothing is offered while a request is open. Approval gives a leave or a claim its record, but an
// HR request none. Once there is a signed document, it takes the place of the record.
test.each<[Given, string | undefined, string | undefined]>([
  [{}, undefined, undefined],
  [{ status: 'approved' }, 'leave', undefined],
  [{ status: 'approved', type: 'reimbursement' }, 'claim', undefined],
  [{ status: 'approved', type: 'hr_request' }, undefined, undefined],
  [{ status: 'approved', detail: { document: { id: 'd1', documentNo: '14' } } }, undefined, 'Signed document 14'],
])('the paper of %j', (given, record, document) => {
  const vm = detailVM(ctx, '1', { requests: sent(given), local: [] });
  expect([vm?.approvalRecord?.kind, plain(vm?.signedDocument?.label)]).toEqual([record, document]);
});

test('a change of a bonus shows what it is now and what it should become', () => {
  const facts = {
    kind: 'bonus_change',
    current_bonus_pct: 12.5,
    proposed_bonus_pct: 20,
    applies_on: 'mix',
    body: ' More ',
  };
  // The detail holds a brand and a start date, which the unsent request at the end of this test
  // lacks.
  const [request] = sent({
    type: 'hr_request',
    detail: { ...facts, brand: { name: 'Cardeva' }, starts_on: '2026-06-01' },
  });
  const vm = detailVM(ctx, '1', { requests: request ? [request] : [], local: [] });
  // Out of 10 pieces, 12.5% is 1.25 and 20% is 2. The body appears trimmed as the reason for the
  // change and must not appear a second time as a note.
  expect([vm?.note, plain(vm?.bonus?.current?.value), plain(vm?.bonus?.pieces), vm?.bonus?.reason?.text]).toEqual([
    null,
    '12.5%',
    'Free pieces out of 10: from 1.25 to 2',
    'More',
  ]);
  const rows = [...(vm?.bonus?.head ?? []), ...(vm?.bonus?.tail ?? [])].map(({ key, value }) => [key, plain(value)]);
  expect(rows).toEqual([
    ['brand', 'Cardeva'],
    ['applies', 'Invoices and Vendaro'],
    ['starts', '1 June 2026'],
  ]);
  const unsent = row({ type: 'hr_request.create', body: facts });
  // An unsent change is read from the row's body by the same rules; without a brand the head is
  // empty.
  expect(detailVM(ctx, 'row', { requests: [], local: [unsent] })).toMatchObject({ note: null, bonus: { head: [] } });
});

test('the leave page sorts by what is still to come', () => {
  const on = (from: string, status = 'approved') => ({ status, detail: { ...ANNUAL, from, to: from } });
  const requests = sent(
    on('2026-05-05'),
    on('2026-05-04'),
    on('2026-05-30', 'withdrawn'),
    on('2026-05-20'),
    on('2026-06-01'),
  );
  // A leave that is today still counts as coming up. Three rows are shown, the soonest first, so 1
  // June is left out, and on 20 May the unsent row stands before `s:4`. The withdrawn leave of 30
  // May goes to history although its day is ahead, and history starts with the latest day.
  const { comingUp, history } = leaveListsVM(ctx, requests, [row({}), row({ id: 'failed', status: 'failed' })]);
  expect([comingUp?.rows.map(({ key }) => key), comingUp?.all]).toEqual([['s:1', 'l:row', 's:4'], 'All']);
  expect(history?.rows.map(({ key }) => key)).toEqual(['s:3', 's:2']);
});

// A negative balance is shown with a true minus sign and its fraction stops at 0. A total of 0
// gives no fraction, as there is nothing to divide by, and an unknown total also shortens the unit
// to `days`.
test.each([
  [16, 21, '16', 'days left of 21', 16 / 21],
  [-2.4, 21, '\u22122', 'days left of 21', 0],
  [5, 0, '5', 'days left of 0', null],
  [5, null, '5', 'days', null],
])('a balance of %s out of %s', (remaining, total, remainingText, unit, fraction) => {
  const balance = { type: 'annual', remaining_days: remaining, total_days: total, used_days: 4, pending_days: 0 };
  const vm = leaveHeroVM(ctx, [balance]);
  expect(vm.annual).toEqual({ remainingText, unit, fraction });
  // Four days are used and none are pending; a figure of 0 gets no tile.
  expect(vm.minis.map(({ key }) => key)).toEqual(['used']);
  expect(leaveHeroVM(ctx, []).missing).toContain('HR');
});

test('the owner has decided, signed and chosen who pays', () => {
  const entry = { step: 'owner', by: OMAR, decision: 'approve', at: '2026-05-05T08:00:00Z', stamped: true };
  // Three entries give two events: the one without a person is left out. The extras of the first
  // are joined into its meta line in a fixed order, and the third, which has none, shows just the
  // time. A note becomes the reason.
  const events = historyEvents(ctx, [
    { ...entry, onBehalf: true, payChoice: 'beyond_paid', documentNo: '14' },
    { ...entry, by: null },
    { ...entry, step: 'hr', decision: 'reject', stamped: false, note: 'No' },
  ]);
  expect(events.map(({ title, meta, state, reason }) => [plain(title), plain(meta), state, reason])).toEqual([
    [
      'Management · approved by Omar',
      'Tue 5 May, 11:00 · on behalf · signed and stamped · the rest paid · No. 14',
      'done',
      null,
    ],
    ['HR · declined by Omar', 'Tue 5 May, 11:00', 'declined', 'No'],
  ]);
});
