/*
 * Checks the names, pills and amounts under which a request is shown. English results are compared
 * with the literal wording, Arabic ones with the texts behind the expected keys. The tests share
 * one English context and one title, and need the lent texts.
 */
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts, textsOf } from '@/core/lang/testing/lendTexts';

import { claimAmountText, ownClaimAmount } from './claimAmount';
import { entryOf, LEAVE_CHIPS, LEAVE_TYPE_OF } from './requestKinds';
import { localNoun, type NamedRequest, requestNoun } from './requestNoun';
import { localPill, serverPill } from './requestPills';

// The expected names are wording and not keys, so the texts have to be in place before the first
// test runs.
beforeAll(() => lendTexts());
const ctx = viewContext(0, 'en');
const title = { ar: 'عنوان', en: 'A title' };

// The rows with a title show what wins: a known code beats it, special_paid without a reason falls
// back to it, and outside_invoice ignores it. 'toString' makes sure that a name which every object
// inherits does not count as a code.
test.each<[NamedRequest, string]>([
  [{ type: 'leave', detail: { leave_type: 'annual' }, title }, 'Annual leave'],
  [{ type: 'leave', detail: { leave_type: 'special_paid', special_reason: 'accident' } }, 'Accident leave'],
  [{ type: 'leave', detail: { leave_type: 'special_paid' }, title }, 'A title'],
  [{ type: 'leave', detail: { leave_type: 'toString' } }, 'Leave'],
  [{ type: 'reimbursement', detail: { category: 'client_gift' } }, 'Gifts to clients'],
  [{ type: 'reimbursement', detail: { category: 'boat' } }, 'Expense claim'],
  [{ type: 'hr_request', detail: { kind: 'work_certificate' }, title }, 'Work certificate'],
  [{ type: 'hr_request', detail: { kind: 'salary_letter' } }, 'Salary certificate'],
  [{ type: 'hr_request' }, 'Other request'],
  [{ type: 'team_request', title: { ar: ' ', en: '' } }, 'Team request'],
  [{ type: 'team_request', title }, 'A title'],
  [{ type: 'outside_invoice', title }, 'Outside invoice'],
  [{ type: 'something_new' }, ''],
])('%j is called %s', (request, noun) => {
  expect(requestNoun(ctx, request)).toBe(noun);
});

test('a request on the phone has the name that it will have at the server', () => {
  expect(localNoun(ctx, 'leave.create', { leave_type: 'special_paid', special_reason: 'sickness' })).toBe('Sick leave');
  // A kind that is not text counts as absent, so 7 ends at the general name.
  expect(localNoun(ctx, 'hr_request.create', { kind: 7 })).toBe('Other request');
});

test('a stored leave leads back to the chip of its form', () => {
  // Sick and special leave are both stored as special_paid, so only the reason leads back to the
  // right chip; the other chips ignore the reason that they are handed.
  const back = LEAVE_CHIPS.map(({ chip }) => entryOf(LEAVE_TYPE_OF[chip], chip === 'sick' ? 'sickness' : 'marriage'));
  expect(back).toEqual(LEAVE_CHIPS.map(({ chip }) => chip));
  expect([entryOf('special_paid', null), entryOf('x', null), entryOf(null, null)]).toEqual([null, null, null]);
});

test('pills say where a request is, in the form that its name needs', () => {
  const arabic = viewContext(0, 'ar');
  const labels = [serverPill(arabic, 'leave', 'approved'), serverPill(arabic, 'reimbursement', 'approved')];
  expect(labels.map((pill) => pill?.label)).toEqual([
    textsOf('ar')['services.approved'],
    textsOf('ar')['services.approved_2'],
  ]);
  // The step matters here: the same status without one would name the supervisor.
  expect(serverPill(ctx, 'outside_invoice', 'pending_manager', 'country_manager')).toEqual({
    tone: 'amber',
    label: 'With the country manager',
  });
  expect([serverPill(ctx, 'leave', 'draft'), localPill(ctx, 'done')]).toEqual([null, null]);
  expect(localPill(ctx, 'conflict')).toEqual({ tone: 'red', label: 'Not sent' });
});

test('only dinars are shown of a claim, on one line', () => {
  const amounts = [
    { amount: 85000, currency: 'IQD' },
    { amount: 1500, currency: 'USD' },
    { amount: Number.NaN, currency: 'IQD' },
  ];
  // NaN has to be refused although its currency is right.
  expect(amounts.map(ownClaimAmount)).toEqual([85000, null, null]);
  expect(claimAmountText({ lang: 'ar' }, 85000)).not.toContain(' ');
});
