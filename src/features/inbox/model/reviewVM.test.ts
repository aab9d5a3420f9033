import { describe, expect, test } from 'vitest';

import { applyApprovalPolicy } from '@/features/requests/approvalRows';

import type { DecisionState } from '../data/decisionState';
import { decidedStep, keyContext, managerBoot, sampleApproval, step } from '../testing/sampleApproval';
import { facts } from './reviewFacts';
import { reviewVM } from './reviewVM';

const ctx = keyContext();
const mine = { rowId: 'r1', decision: 'approve' } as const;

function review(state: DecisionState, item = sampleApproval(), more: object = {}) {
  const { type } = item;
  return reviewVM(ctx, { item, state, data: managerBoot, variant: 'manager', type, fileError: false, ...more });
}

const refused = (field: string, code: string): DecisionState => ({
  kind: 'failed',
  ...mine,
  code: 'validation_failed',
  fields: [{ field, code }],
});
const faster = (decided_at: string): DecisionState => ({
  kind: 'already_decided',
  ...mine,
  current: {
    status: 'rejected',
    version: 4,
    decided_by: { name: { ar: '', en: 'Omar' }, employee_id: '2' },
    decided_at,
  },
});

test.each<[string, DecisionState, object | null, object]>([
  ['nothing yet', { kind: 'none' }, null, { kind: 'decide', approveA11y: 'common.approve, Ali Fadhil' }],
  ['kept', { kind: 'queued', undo: true, ...mine }, { text: 'inbox.your_approval_is_saved_on_your' }, { kind: 'undo' }],
  [
    'parked',
    { kind: 'queued', undo: false, ...mine, decision: 'reject' },
    { text: 'inbox.your_rejection_is_saved' },
    { kind: 'none' },
  ],
  [
    'unanswered',
    { kind: 'queued', undo: false, isUnsure: true, ...mine },
    { text: 'sync.unsure_line' },
    { kind: 'none' },
  ],
  ['on its way', { kind: 'sending', ...mine }, { text: 'inbox.sending' }, { kind: 'none' }],
  ['taken', { kind: 'sent', ...mine, resultVersion: 4 }, { text: 'today.sent' }, { kind: 'none' }],
  [
    'too late by minutes',
    faster('2026-03-10T06:05:00Z'),
    {
      title: 'inbox.name_already_decided_this Omar',
      body: 'inbox.decided_before_yours inbox.decision_rejected 09:05',
    },
    { action: 'discard' },
  ],
  [
    'too late by days',
    faster('2026-03-08T06:05:00Z'),
    {
      body: expect.stringContaining(
        'services.date_weekday_day_month_time common.weekday_chip_1 8 common.month_3 09:05',
      ),
    },
    { action: 'discard' },
  ],
  [
    'too late, nobody knows why',
    { kind: 'already_decided', ...mine, current: null },
    { text: 'inbox.no_longer_waiting' },
    { action: 'discard' },
  ],
  [
    'about an older version',
    { kind: 'changed', ...mine, sentVersion: 2 },
    { title: 'inbox.this_request_changed' },
    { action: 'refresh' },
  ],
  [
    'for the web',
    refused('decision', 'decide_on_web'),
    { title: 'inbox.long_leave_decided_on_web' },
    { kind: 'decide', approve: null, reject: 'common.reject' },
  ],
  ['unsigned', refused('decision', 'signature_not_set'), { title: 'owner.set_signature_first' }, { action: 'discard' }],
  [
    'under a taken number',
    refused('document_no', 'document_no_taken'),
    { title: 'register.err_taken' },
    { kind: 'ok' },
  ],
  ['under a bad number', refused('document_no', 'x'), { title: 'register.err_invalid' }, { kind: 'ok' }],
  ['without a reason', refused('reason', 'required'), null, { kind: 'decide', approve: 'common.approve' }],
  [
    'about nothing',
    { kind: 'not_waiting', rowId: null },
    { kind: 'not_waiting', text: 'inbox.no_longer_waiting' },
    { action: 'back' },
  ],
])('the decision is %s', (_, state, banner, bar) => {
  const vm = review(state);
  if (banner) expect(vm.banner).toMatchObject(banner);
  else expect(vm.banner).toBeNull();
  expect(vm.bar).toMatchObject(bar);
});

test('a refused reason and an overtaken decision leave the request open to another decision', () => {
  const vm = review(refused('reason', 'required'));
  expect([vm.reopenReject, vm.reject.error, vm.signatureMissing]).toEqual([true, 'inbox.error_reason', false]);
  const overtaken = review({ kind: 'none' }, sampleApproval(), { overtaken: true });
  expect(overtaken).toMatchObject({ banner: { kind: 'changed', body: 'inbox.decide_again' }, bar: { kind: 'decide' } });
  const others = sampleApproval({ status: 'pending_hr', actions: { approve: false, reject: false } });
  const decidedForThem = review({ kind: 'none' }, others, { overtaken: true });
  expect(decidedForThem).toMatchObject({ banner: { body: 'inbox.no_longer_waiting' }, bar: { kind: 'none' } });
});

test('what was rejected can be approved after all, once', () => {
  const route = [decidedStep('manager', 'Omar', 'busy'), step('hr')];
  const rejected = sampleApproval({ status: 'rejected', route, actions: { reapprove: true } });
  const states: DecisionState[] = [
    { kind: 'none' },
    { kind: 'queued', undo: true, ...mine },
    { kind: 'sending', ...mine },
  ];
  expect(states.map((state) => review(state, rejected).reapprove?.label)).toEqual([
    'inbox.reapprove',
    undefined,
    undefined,
  ]);
});

describe('the history', () => {
  const titles = (changes: Record<string, unknown>, state: DecisionState = { kind: 'none' }) =>
    review(state, sampleApproval(changes)).history.map(({ title, state: now, lines }) => [title, now].concat(lines));

  test('tells who has decided, whose turn it is and why', () => {
    const detail = { route_reasons: ['short_rule_within', 'short_rule_over', 'personal_route', 'over_balance'] };
    const sent = ['inbox.request_sent', 'done'];
    const why = ['inbox.reason_short_rule_over', 'inbox.reason_over_balance'];
    const hr = ['inbox.then_hr', 'next'];
    expect(titles({ detail })).toEqual([sent, ['inbox.waiting_for_you', 'now', ...why], hr]);
    expect(titles({ detail }, { kind: 'sending', ...mine })[1]?.[0]).toBe('services.waiting_for_name MANAGER');
    expect(titles({ actions: { approve: false, reject: false } })[1]?.[0]).toBe('services.waiting_for_name MANAGER');
  });

  test('ends with whoever declined', () => {
    const route = [decidedStep('manager', 'Omar'), decidedStep('hr', 'HR', 'no cover')];
    expect(titles({ status: 'rejected', route }).slice(1)).toEqual([
      ['services.approved_by_name Omar', 'done'],
      ['services.declined_by_name common.hr', 'declined'],
    ]);
  });
});

test('a role reads no amount that is not its business', () => {
  const amount = { amount: 85000, currency: 'IQD' };
  const claim = sampleApproval({ type: 'reimbursement', detail: { amount, salary_iqd: 5 } });
  const raise = sampleApproval({ type: 'team_request', detail: { new_salary_iqd: 1250000, subject: 'Sara' } });
  const read = (variant: 'manager' | 'rep' | 'team_leader') =>
    JSON.stringify(applyApprovalPolicy([claim, raise], variant).map((item) => facts(ctx, item)));
  expect(read('manager')).toMatch(/85,000.*1,250,000/);
  expect(read('rep')).not.toMatch(/85|1,?250/);
  expect(read('team_leader')).toBe('[]');
});

test('facts of a leave and of an invoice', () => {
  const leave = sampleApproval({
    detail: {
      month_taken: { month: '2026-03', days: 1.5, items: [{ id: 'a', kind: 'annual', from: '2026-03-02', days: 1.5 }] },
      requester_balance: { year: 2026, before: 12, after: 9 },
      linked_part: { from: '2025-12-30', to: '2025-12-31', working_days: 2, year: 2025, before: 4, after: 2 },
    },
  });
  const { facts: shown, notes } = facts(ctx, leave);
  expect(shown.map(({ key, value }) => [key, value])).toEqual([
    ['kind', 'common.leave_kind_annual'],
    ['dates', '20–22 common.month_3'],
    ['days', '3'],
    ['month_taken', 'services.working_days_count 1.5 1.5'],
    ['requester_balance', 'services.working_days_count 12 12 · inbox.balance_left_after_approval 9'],
  ]);
  expect(shown[3]?.details?.rows).toMatchObject([
    { dates: '2 common.month_3', days: 'services.working_days_count 1.5 1.5' },
  ]);
  expect(notes).toEqual(['inbox.linked_part_started 30–31 common.month_12 2 2025 inbox.linked_part_balance 4 2']);

  const match = { day: '2026-03-02', product_name: 'Dermalin', vendaro_pieces: 12, invoice_pieces: 10 };
  const invoice = sampleApproval({
    type: 'outside_invoice',
    detail: { vendaro_flag: 'likely', vendaro_matches: Array.from({ length: 5 }, () => match) },
  });
  expect(facts(ctx, invoice).warning).toMatchObject({ tone: 'danger', lines: { length: 3 } });
});
