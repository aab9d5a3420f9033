/*
 * Runs sample requests through approvalsListVM and nextPending and checks the order, groups, chips
 * and pills that come out. Waiting times follow from the day given to `asked`, since the
 * expectations depend on a fixed clock. Texts come out as their keys, so an expected row reads
 * 'inbox.newer'. `list` flattens the view model to strings, and `queued` supplies outbox rows
 * where a decision made on the phone matters.
 */
import { expect, test } from 'vitest';

import type { OutboxRow } from '@/core/sync/outbox/outbox';
import type { ApprovalRow } from '@/features/requests/approvalRows';

import { latestByRef } from '../data/decisionState';
import { keyContext, managerBoot, sampleApproval } from '../testing/sampleApproval';
import { approvalsListVM, parseTypeChip } from './approvalsListVM';
import { nextPending } from './nextPending';

const ctx = keyContext();
/** Now is the 10th of March. */
const asked = (id: string, day: number, changes: object = {}) =>
  sampleApproval({ id, submitted_at: `2026-03-0${day}T05:00:00Z`, ...changes });

/**
 * Groups appear as their label and other cells as their key, so one array shows headings and order
 * together.
 */
function list(
  approvals: readonly ApprovalRow[],
  { type = 'all', data = managerBoot, outbox = [] as OutboxRow[] } = {},
) {
  const vm = approvalsListVM(ctx, { data, approvals, outbox, type: parseTypeChip(type) });
  const rows = vm.cells.map((cell) => (cell.kind === 'group' ? cell.label : cell.key));
  return {
    ...vm,
    rows,
    shownChips: vm.chips.map(({ id, count, selected }) => `${id} ${count}${selected ? ' on' : ''}`),
  };
}

const queued = (ref: string, status = 'pending') =>
  ({
    id: ref,
    entity: 'approval.decide',
    kind: 'bff',
    status,
    last_error: null,
    payload: { expected_version: 3, body: { entity_ref: ref, decision: 'approve' } },
    created_at: '2026-03-10T08:00:00Z',
  }) as OutboxRow;

test('those that have waited too long come first, and the oldest has a name', () => {
  // On the 10th, the requests of the 5th and 4th are overdue and that of the 9th is not. The input
  // is not in the expected order, so the rows must have been sorted on the way.
  const vm = list([asked('new', 9), asked('old', 5), asked('older', 4), asked('done', 3, { status: 'approved' })]);
  expect(vm.rows).toEqual([
    'inbox.overdue_2_days',
    'w:leave:older',
    'w:leave:old',
    'inbox.newer',
    'w:leave:new',
    'inbox.done_group',
    'w:leave:done',
  ]);
  // The 4th is six days back, still under seven, so its weekday is named.
  expect(vm.oldest).toBe('inbox.oldest_type_since_weekday common.leave_kind_annual common.weekday_4');
  const long = list([asked('long', 4, { submitted_at: '2026-02-18T05:00:00Z' })]);
  expect(long.oldest).toMatch(/18 common\.month_2$/);
  // The total leaves out the approved request while the chip counts it. With a single type, "all"
  // is the only chip.
  expect([vm.total, vm.shownChips]).toEqual([3, ['all 4 on']]);
  expect(list([asked('new', 9)])).toMatchObject({ oldest: null, rows: ['inbox.waiting_for_you', 'w:leave:new'] });
  // A conflict hands the decision back to the approver, so the request stays among the waiting
  // ones.
  const changed = { ...queued('leave:new', 'conflict'), last_error: 'final:conflict' };
  expect(list([asked('new', 9)], { outbox: [changed] }).rows).toEqual(['inbox.waiting_for_you', 'w:leave:new']);
});

test('the desks are told apart only for whoever has both', () => {
  const atHr = (mine: boolean) => asked('b', 8, { status: 'pending_hr', actions: { approve: mine, reject: mine } });
  const pillsOf = (vm: ReturnType<typeof list>) =>
    vm.cells.flatMap((cell) => (cell.kind === 'waiting' ? [cell.row.pill?.label ?? null] : []));
  expect(pillsOf(list([asked('a', 9), atHr(true)]))).toEqual(['inbox.hr_step', 'inbox.your_team']);
  // approved here, and gone on
  expect(pillsOf(list([asked('a', 9), atHr(false)]))).toEqual([null, 'services.with_hr']);
});

test('types are chips once there are two of them', () => {
  const both = [asked('a', 9), asked('b', 9, { type: 'design_request' })];
  expect(list(both, { type: 'design_request' })).toMatchObject({
    shownChips: ['all 2', 'leave 1', 'design_request 1 on'],
    rows: ['inbox.waiting_for_you', 'w:design_request:b'],
  });
  // There is no team request, so that chip is not offered and the choice falls back to "all".
  expect(list(both, { type: 'team_request' }).shownChips[0]).toBe('all 2 on');
  expect(['leave', 'boat', undefined, 'toString'].map(parseTypeChip)).toEqual(['leave', 'all', 'all', 'all']);
});

test('an empty list says so in the words of the role', () => {
  expect(list([]).cells).toMatchObject([{ kind: 'empty', title: 'inbox.no_approvals_waiting' }]);
  const data = { ...managerBoot, variant: 'hr' as const };
  expect(list([], { data }).cells).toMatchObject([{ title: 'inbox.nothing_waiting_for_hr' }]);
  // Without the served collections the employee may not approve, so even a waiting request is left
  // out.
  expect(list([asked('a', 9)], { data: { ...managerBoot, served_collections: [] } }).total).toBe(0);
});

test('after a decision the longest waiting request is next', () => {
  const approvals = [
    asked('here', 1),
    asked('approved', 2, { status: 'approved' }),
    asked('theirs', 2, { actions: { approve: false, reject: false } }),
    asked('queued', 3),
    asked('b/c', 5),
    asked('refused', 6),
  ];
  // A pending decision takes its request out of the running; a failed one leaves it there.
  const latest = latestByRef([queued('leave:queued'), queued('leave:refused', 'failed')]);
  // The two that remain are b/c and refused. The slash is encoded so that the id stays one segment
  // of the path.
  expect(nextPending(approvals, latest, 'leave:here')).toEqual({
    ref: 'leave:b/c',
    path: '/approvals/leave/b%2Fc',
    remaining: 2,
  });
  expect(nextPending(approvals.slice(0, 4), latest, 'leave:here')).toBeNull();
});
