/*
 * Pins down what decisionFor makes of an outbox row together with the version of the request on
 * the phone. Rows pass through latestByRef first, as decisionFor expects, so the filtering and the
 * choice of the newest row are tested along the way. The later tests cover that choice on its own
 * and the reading of refusals.
 */
import { expect, test } from 'vitest';

import type { OutboxRow } from '@/core/sync/outbox/outbox';
import type { ApprovalRow } from '@/features/requests/approvalRows';

import { decideRows, decisionFor, hasLiveDecision, latestByRef, reasonFailure, webOnlyFailure } from './decisionState';

const REF = 'leave:7';
/**
 * Only the version is filled in, since decisionFor reads nothing else of the request.
 */
const item = (version: number) => ({ version }) as ApprovalRow;

/**
 * By default an unsent approval of version 3; each case overrides just what it is about.
 */
const row = (changes: Partial<OutboxRow>): OutboxRow =>
  ({
    id: 'r1',
    entity: 'approval.decide',
    kind: 'bff',
    status: 'pending',
    payload: { expected_version: 3, body: { entity_ref: REF, decision: 'approve' } },
    last_error: null,
    conflict_json: null,
    result_json: null,
    created_at: '2026-03-05T08:00:00Z',
    ...changes,
  }) as OutboxRow;

/**
 * One permitted action is enough to put the request back before the same person, even though its
 * version equals the result's.
 */
const HERS_AGAIN = '{"version":5,"data":{"actions":{"approve":false,"reject":true}}}';

const conflict = (code: string, record: unknown = {}): Partial<OutboxRow> => ({
  status: 'conflict',
  last_error: `final:${code}`,
  conflict_json: JSON.stringify(record),
});

// The number is the version on the phone, null when the request is not there. After a result of
// version 5, version 5 still shows as sent and version 6 clears it; with an unreadable result
// nothing can be newer, so it stays sent. After a conflict on version 3, version 3 gives changed
// and version 4 gives none. A superseded row is filtered out, hence the null rowId.
test.each<[string, Partial<OutboxRow>, number | null, object]>([
  ['waits to be sent', {}, 3, { kind: 'queued', undo: true, decision: 'approve' }],
  ['was sent, and may have arrived', { last_error: 'transient:network' }, 3, { kind: 'queued', undo: false }],
  ['waits for the server to know it', { status: 'parked' }, 3, { kind: 'queued', undo: false }],
  ['is being sent', { status: 'inflight' }, 3, { kind: 'sending' }],
  ['was taken', { status: 'done', result_json: '{"version":5}' }, 5, { kind: 'sent', resultVersion: 5 }],
  ['was taken, and more has happened', { status: 'done', result_json: '{"version":5}' }, 6, { kind: 'none' }],
  ['was taken, and asks for her next one', { status: 'done', result_json: HERS_AGAIN }, 5, { kind: 'none' }],
  ['was taken, nobody knows how', { status: 'done', result_json: 'x' }, 6, { kind: 'sent', resultVersion: null }],
  ['came late', conflict('already_decided', { status: 'rejected' }), 3, { current: { status: 'rejected' } }],
  ['is about an older version', conflict('conflict'), 3, { kind: 'changed', sentVersion: 3 }],
  ['is about an older version, and the new one is here', conflict('conflict'), 4, { kind: 'none' }],
  ['is about something that is gone', conflict('conflict'), null, { kind: 'not_waiting', rowId: 'r1' }],
  ['was refused in another way', conflict('odd'), 3, { kind: 'failed', code: 'odd', fields: [] }],
  ['was refused', { status: 'failed', last_error: 'final:forbidden' }, 3, { kind: 'failed', code: 'forbidden' }],
  ['found nothing', { status: 'expired', last_error: 'not_found' }, 3, { kind: 'not_waiting', rowId: 'r1' }],
  ['was replaced', { status: 'superseded' }, null, { kind: 'not_waiting', rowId: null }],
])('a decision that %s', (_, changes, version, state) => {
  const latest = latestByRef([row(changes)]);
  expect(decisionFor(REF, version === null ? null : item(version), latest)).toMatchObject(state);
});

test('the newest decision on a request counts', () => {
  const older = row({ id: 'old', status: 'failed', created_at: '2026-03-05T07:00:00Z' });
  const other = row({ id: 'other', payload: { body: { entity_ref: 'leave:8', decision: 'reject' } } });
  // The oldest row comes first, so the order has to come from created_at. r1 and other share one
  // moment and keep their order. The last three are dropped for their entity, missing reference
  // and kind.
  const rows = [
    older,
    row({}),
    other,
    row({ entity: 'inbox.mark_read' }),
    row({ payload: null }),
    row({ kind: 'legacy' }),
  ];
  expect(decideRows(rows).map((each) => each.row.id)).toEqual(['r1', 'other', 'old']);
  const latest = latestByRef(rows);
  expect([latest.get(REF)?.row.id, latest.get('leave:8')?.decision]).toEqual(['r1', 'reject']);
  expect([hasLiveDecision(REF, latest), hasLiveDecision('leave:9', latest)]).toEqual([true, false]);
});

test('the server can ask for the web, or for another reason', () => {
  // The status is set after the spread, so these rows take the failed branch and not the conflict
  // one, while the field errors are still read from conflict_json.
  const refused = (code: string, ...fields: object[]) =>
    decisionFor(REF, item(3), latestByRef([row({ ...conflict(code, { fields }), status: 'failed' })]));
  const onWeb = refused('validation_failed', { field: 'decision', code: 'decide_on_web' });
  const badReason = refused('validation_failed', { field: 'reason', code: 'required' });
  expect([onWeb, badReason, { kind: 'none' } as const].map(webOnlyFailure)).toEqual(['decide_on_web', null, null]);
  // Both parts are needed: the last refusal names the reason field, but its code is not
  // validation_failed.
  expect([onWeb, badReason, refused('odd', { field: 'reason', code: 'x' })].map(reasonFailure)).toEqual([
    false,
    true,
    false,
  ]);
});
