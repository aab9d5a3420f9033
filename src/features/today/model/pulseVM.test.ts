/*
 * Checks what counts as waiting for the employee, how the first approval and the overdue ones are
 * told, and which headline fits. Needs, list rows and local item states are built by small helpers
 * and passed to pulseVM together, because the count depends on how the three agree. The test
 * context returns text keys with their values, so the expectations name keys instead of sentences.
 */
import { expect, test } from 'vitest';

import { keyCtx, NOW, plainly } from '../testing/fakeDay';
import { approvalsFreshFor, detailsFor, NO_PULSE_LINKS, oldestSince, pulseVM } from './pulseVM';
import { parseRequestRow, type RequestRow } from './requestRows';
import type { Need } from './todayData';

/**
 * Links not named here stay null, which is why the training row further down has no target.
 */
const links = {
  ...NO_PULSE_LINKS,
  approval: (ref: string) => `/approvals/${ref}`,
  approvalsList: '/approvals',
  hrInfo: () => '/documents',
};
const need = (kind: string, ref: string, more: Partial<Need> = {}): Need => ({
  kind,
  entity_ref: ref,
  title: { ar: '', en: `Title of ${ref}` },
  since: '2026-03-10T04:00:00Z',
  done: null,
  total: null,
  count: null,
  ...more,
});
/**
 * Splits the ref the same way the code under test joins it, so need and row match. It throws when
 * the parser refuses the row, so that no test runs on with a missing one.
 */
const rowOf = (ref: string, detail: object = {}, status = 'pending_manager'): RequestRow => {
  const [type, id] = ref.split(':');
  const row = parseRequestRow({ id, type, status, detail: { requester: { name: 'Ali Fadhil' }, ...detail } });
  if (!row) throw new Error(ref);
  return row;
};
const pulse = (given: Partial<Parameters<typeof pulseVM>[1]>) =>
  pulseVM(keyCtx, {
    variant: 'manager',
    needs: [],
    approvals: [],
    items: new Map(),
    isListFresh: true,
    links,
    ...given,
  });

// Days are those of Baghdad: 20:59 UTC on the 9th is 23:59 there, still yesterday. Six days back
// is named by its weekday, seven days back by its date.
test.each([
  ['2026-03-10T04:05:00Z', 'today.oldest_since_time 07:05'],
  ['2026-03-09T20:59:00Z', 'today.oldest_since_yesterday'],
  ['2026-03-04T09:00:00Z', 'today.oldest_since_weekday common.weekday_4'],
  ['2026-03-03T09:00:00Z', 'today.oldest_since_date 3 common.month_3'],
])('%s reads as %s', (at, text) => expect(oldestSince(keyCtx, at)).toBe(text));

test('what was decided here or by somebody else does not wait, unless the list is older than the news', () => {
  const needs = ['leave:1', 'leave:2', 'leave:3'].map((ref) => need('approval', ref));
  const given = {
    needs,
    approvals: [rowOf('leave:1'), rowOf('leave:2')],
    items: new Map([['leave:1', 'queued'] as const]),
  } as const;
  // leave:1 is already queued here and leave:3 is missing from the list. A fresh list leaves only
  // leave:2; an older one cannot prove that leave:3 is gone, so two remain.
  expect([pulse(given)?.count, pulse({ ...given, isListFresh: false })?.count]).toEqual([1, 2]);
  // A failed decision puts leave:1 back among the waiting.
  expect(pulse({ ...given, items: new Map([['leave:1', 'failed']] as const) })?.count).toBe(2);
  expect(pulse({ needs: needs.slice(2) })).toBeNull();
  // The list still holds the request as approved; that status is believed only while the list is
  // fresh.
  const decided = { needs: needs.slice(0, 1), approvals: [rowOf('leave:1', {}, 'approved')] };
  expect([pulse(decided), pulse({ ...decided, isListFresh: false })?.count]).toEqual([null, 1]);
  const received = new Date(NOW).toISOString();
  // Equal times count as fresh, and a list that was never pulled does not.
  expect([approvalsFreshFor(received, received), approvalsFreshFor(null, received)]).toEqual([true, false]);
});

test('the first request is told with its facts, and those that wait too long by their number', () => {
  // The older request stands second, so its age cannot go into the first one's line and gets the
  // overdue line.
  const needs = [need('approval', 'leave:1'), need('approval', 'reimbursement:2', { since: '2026-03-07T09:00:00Z' })];
  const approvals = [
    rowOf('leave:1', { leave_type: 'annual', from: '2026-03-10', working_days: 1 }),
    rowOf('reimbursement:2', { category: 'travel', amount: { amount: 85000, currency: 'IQD' } }),
  ];
  const today = 'today.name_request_type Ali Fadhil';
  expect(plainly(pulse({ needs, approvals }))).toMatchObject({
    count: 2,
    inline: {
      title: `${today} common.leave_kind_annual`,
      meta: 'today.days_today 1',
      target: '/approvals/leave:1',
      details: { count: 2, target: '/approvals' },
    },
    overdue: {
      title: 'today.overdue 1',
      meta: 'today.oldest_since_weekday common.weekday_7',
    },
  });
  // Now the overdue claim is itself the first: its age joins the amount, and the separate overdue
  // line disappears.
  const alone = plainly(pulse({ needs: needs.slice(1), approvals }));
  expect(alone).toMatchObject({
    inline: { meta: expect.stringMatching(/85,000 · today.oldest_since_weekday/), details: { count: 1 } },
    overdue: null,
  });
  const hoursAgo = (hours: number) => new Date(NOW - hours * 3_600_000).toISOString();
  // leave:3 has no row in the list, so the list is passed as not fresh to keep it waiting. The
  // limit lies at 48 hours, inclusive.
  const lateAfter = (hours: number) =>
    pulse({ needs: [needs[0]!, need('approval', 'leave:3', { since: hoursAgo(hours) })], isListFresh: false })?.overdue;
  expect([lateAfter(47), lateAfter(48)?.title]).toEqual([null, 'today.overdue 1']); // as in the list
  expect([detailsFor(3, '/a', null), detailsFor(1, null, '/list'), detailsFor(0, '/a', '/list')]).toEqual([
    { count: 3, target: '/a' },
    null,
    null,
  ]);
});

test('other work has a row for each kind, and HR its queue in chips when there is more than one', () => {
  // Two documents share one row with +1, and 3 of 8 gives 0.375. The unknown kind is neither shown
  // nor counted, which leaves a count of 3.
  const needs = [
    need('document', 'document:1'),
    need('document', 'document:2'),
    need('training', 'course:1', { done: 3, total: 8 }),
    need('something_new', 'x:1'),
  ];
  const vm = pulse({ needs, variant: 'rep' });
  expect([vm?.count, vm?.inline]).toEqual([3, null]);
  expect(
    plainly(vm?.rows.map(({ tile, title, target, pill, progress }) => [tile, title, target, pill?.label, progress])),
  ).toEqual([
    ['document', 'Title of document:1', '/documents', '+1', null],
    ['training', 'Title of course:1', null, '3/8', 0.375],
  ]);
  // leave:3 waits for a manager and is in no HR queue. Without leave:1 a single kind remains, and
  // one kind gets no chip.
  const queue = [rowOf('leave:1', {}, 'pending_hr'), rowOf('hr_request:2', {}, 'pending_hr'), rowOf('leave:3')];
  const chipsOf = (approvals: typeof queue) => pulse({ needs, variant: 'hr', approvals })?.chips.map(({ key }) => key);
  expect([chipsOf(queue), chipsOf(queue.slice(1))]).toEqual([['leave', 'hr_request'], []]);
});

test('the card speaks of signatures only where all that it counts asks for one', () => {
  // A review is the employee's own work, so it alone or beside an approval switches the owner's
  // headline to the general one.
  const [asked, own] = [need('approval', 'leave:1'), need('review360', 'review:1')];
  const headlineOf = (...needs: Need[]) => pulse({ variant: 'owner', needs, approvals: [rowOf('leave:1')] })?.headline;
  expect([headlineOf(asked), headlineOf(own), headlineOf(asked, own)]).toEqual([
    'today.approvals_waiting_headline 1',
    'today.needs_you_headline_before 1',
    'today.needs_you_headline_before 2',
  ]);
});
