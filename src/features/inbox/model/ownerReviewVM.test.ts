import { expect, test } from 'vitest';

import { keyContext, sampleApproval } from '../testing/sampleApproval';
import { ownerReviewVM } from './ownerReviewVM';

const ctx = keyContext();
const signing = (detail: object, changes: object = {}) =>
  ownerReviewVM(ctx, sampleApproval({ ...changes, detail: { owner_step: true, pay_choice_allowed: true, ...detail } }));

test('a leave that costs no annual leave offers all ways to pay, with what each leaves', () => {
  const vm = signing({ leave_type: 'work_leave', working_days: 5, balance_now: 3.24 });
  expect(vm?.pay).toEqual([
    { key: 'rules', label: 'owner.pay_rules', hint: 'owner.pay_rules_hint_after 3.2 1.8 0' },
    { key: 'all_paid', label: 'owner.pay_all_paid', hint: 'owner.pay_all_paid_hint 5 −1.8' },
    { key: 'all_unpaid', label: 'owner.pay_all_unpaid', hint: 'owner.pay_all_unpaid_hint_after 5 3.2' },
  ]);
  expect(vm?.balanceSummary).toBe('owner.balance_summary 3.2 3.2');
  expect(signing({ leave_type: 'long', working_days: 2, balance_now: 3 })?.balanceSummary).toMatch(/3 1$/);
  expect(signing({ leave_type: 'long' })?.pay.map(({ hint }) => hint)).toEqual([
    'owner.pay_rules_hint 0 3 ',
    null,
    'owner.pay_all_unpaid_hint 3 ',
  ]);
});

test('of annual leave only the days beyond the balance are a choice', () => {
  const beyond = signing({ balance_now: 0, from_balance_days: 2, beyond_balance_days: 1 });
  expect(beyond).toMatchObject({
    balanceLine: 'owner.split_beyond 2 1',
    balanceSummary: 'owner.balance_summary 2 0',
    pay: [
      { key: 'beyond_paid', label: 'owner.pay_beyond_paid' },
      { key: 'rules', label: 'owner.pay_beyond_unpaid' },
    ],
  });
  expect(signing({ from_balance_days: 3 })).toMatchObject({ balanceLine: 'owner.split_all_from_balance 3', pay: [] });
});

test('there is no signature to give where the request does not wait for it', () => {
  expect(signing({ owner_step: false })).toBeNull();
  expect(signing({}, { status: 'approved' })).toBeNull();
  expect(signing({}, { actions: { approve: false, reject: true } })).toBeNull();
  expect(ownerReviewVM(ctx, null)).toBeNull();
});
