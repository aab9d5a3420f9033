/*
 * Feeds rows of the outbox through the link and card builders and checks the wording and buttons
 * that come out. The test context answers with text keys followed by their values, so an expected
 * string shows both which text was chosen and what was put into it. Most cases go through
 * shownProblem, which fills gaps that the plain card leaves open; one calls problemCardVM directly
 * to see such a gap.
 */
import { expect, test } from 'vitest';

import { keyCtx, outboxRow, plainly } from '../testing/fakeDay';
import { problemCardVM, problemLinks, shownProblem } from './problem';

/**
 * Only types ending in `.create` get a form here, so an edit button is expected for those alone.
 */
const links = {
  approval: (ref: string) => `/approvals/${ref}`,
  request: (id: string) => `/requests/${id}`,
  editRequest: (rowId: string, type?: string) => (type?.endsWith('.create') ? `/edit/${rowId}` : null),
};
/**
 * The row is failed unless a case sets another status, and its links are derived from that same
 * row, as the card needs them to match.
 */
const card = (given: Parameters<typeof outboxRow>[0], show = shownProblem) => {
  const row = outboxRow({ status: 'failed', ...given });
  return plainly(show(keyCtx, row, problemLinks(links, row)));
};

test('a claim over its limit says by how much, and a withdrawal leads to its request', () => {
  const conflict_json = JSON.stringify({ amount: 1_250_000, limit: 1_000_000 });
  expect(card({ entity: 'reimbursement.update', conflict_json })).toMatchObject({
    title: 'today.your_claim_couldnt_be_sent',
    body: 'today.iqd_n1_is_over_the_iqd 1,250,000 1,000,000',
    primary: null,
    secondary: { action: 'discard' },
  });
  const row = outboxRow({ entity: 'leave.cancel', status: 'failed', body: { leave_id: '42' } });
  expect(problemLinks(links, row)).toEqual({ request: '/requests/42', editRequest: null });
  expect(card(row)).toMatchObject({ primary: { label: 'today.view_request', action: 'view' } });
  // Without a leave_id in the body there is no request to lead to, so the button is gone.
  expect(card({ entity: 'leave.cancel' })).toMatchObject({ primary: null });
});

test("a refused request of one's own can be corrected, although the queue calls it a conflict", () => {
  const body = { leave_type: 'annual', from: '2026-03-12' };
  // The status is turned into failed before the card is built, which brings the edit and discard
  // buttons. A leave has no failure text of its own, so the body names its type and dates instead.
  expect(card({ status: 'conflict', conflict_json: '{"fields":[]}', body })).toMatchObject({
    body: 'common.leave_kind_annual · 12 common.month_3',
    kind: 'failed',
    title: 'today.leave_request_couldnt_be_sent',
    primary: { label: 'today.edit_request', action: 'edit' },
    secondary: { action: 'discard' },
  });
});

test('a request that was corrected after a lost answer has arrived, and cannot be corrected', () => {
  const last_error = 'final:client_uuid_reused';
  expect(card({ entity: 'hr_request.create', last_error })).toMatchObject({
    kind: 'conflict',
    title: null,
    body: 'services.error_filed_already',
    primary: { action: 'ok' },
    secondary: null,
  });
  // A news post takes its own path for the same error and keeps its own wording.
  expect(card({ entity: 'news.create', last_error })).toMatchObject({ body: 'news.went_out_uncorrected' });
});

/**
 * The employee's own decision is always an approval here, which matters when the server does not
 * say what the other person decided. 05:04 UTC is 08:04 in Baghdad.
 */
const decided = (theirs: object) =>
  card({
    entity: 'approval.decide',
    status: 'conflict',
    body: { entity_ref: 'leave:1', decision: 'approve' },
    conflict_json: JSON.stringify({ decided_at: '2026-03-10T05:04:00Z', ...theirs }),
  });

// A pending status counts as approved, since the request has moved to its next step. With neither
// status nor decision, the opposite of the own approval is assumed, hence rejected. Without a time
// the sentence cannot be formed, and the failure title becomes the body.
test.each([
  [
    { decided_by: { name: { ar: '', en: 'Layla' } }, status: 'approved' },
    'today.conflict_approved_before_you Layla 08:04',
  ],
  [
    { decided_by: { name: { ar: '', en: 'Layla' } }, status: 'rejected' },
    'today.conflict_rejected_before_you Layla 08:04',
  ],
  [{ decided_by: 'Layla', status: 'pending_hr' }, 'today.conflict_approved_before_you Layla 08:04'],
  [{ decided_by: 'Layla', decision: 'approve' }, 'today.conflict_approved_before_you Layla 08:04'],
  [{ decided_by: { ar: 'ليلى' } }, 'today.conflict_rejected_before_you ليلى 08:04'],
  [{ decided_at: null }, 'today.decision_couldnt_be_sent'],
])('somebody else was faster: %j', (theirs, body) => {
  expect(decided(theirs)).toMatchObject({ kind: 'conflict', title: null, body, secondary: { action: 'view' } });
});

test('a decision on a request that was withdrawn meanwhile says why it did not count', () => {
  expect(card({ entity: 'approval.decide', last_error: 'final:not_found' })).toMatchObject({
    title: 'today.decision_couldnt_be_sent',
    body: 'inbox.no_longer_waiting',
  });
});

test('what was too old to be sent comes back with its reason, and as refused by nobody', () => {
  // Expiry changes the title of a decision to the general one, but leaves that of a leave request
  // as it is.
  const [leave, decision] = ['leave.create', 'approval.decide'].map((entity) => card({ entity, status: 'expired' }));
  expect(leave).toMatchObject({ title: 'today.leave_request_couldnt_be_sent', body: 'today.waited_too_long' });
  expect(decision).toMatchObject({ title: 'today.action_couldnt_be_sent', secondary: { action: 'discard' } });
});

test('a conflict that cannot be read still has its button', () => {
  // Broken JSON yields no name or time. shownProblem would put a text in place of the null body,
  // so the plain card is asked.
  const vm = card({ entity: 'approval.decide', status: 'conflict', conflict_json: '{' }, problemCardVM);
  expect(vm).toMatchObject({ body: null, primary: { action: 'ok' }, secondary: null });
});

// Only an error that says the request was overtaken gives the text about having moved on; a
// forbidden withdrawal keeps the plain one.
test.each([
  [{ status: 'failed' }, { title: 'today.not_withdrawn', secondary: { label: 'today.give_up_withdrawal' } }],
  [{ status: 'conflict', last_error: 'final:conflict' }, { body: 'today.not_withdrawn_moved_on' }],
  [{ status: 'conflict', last_error: 'final:forbidden' }, { body: 'today.not_withdrawn' }],
] as const)('a withdrawal that came back never says that its request was not sent: %j', (row, says) => {
  for (const entity of ['leave.cancel', 'reimbursement.cancel']) expect(card({ entity, ...row })).toMatchObject(says);
});
