import { expect, test } from 'vitest';

import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { decidedSince } from './decidedHere';

const COUNTED = '2026-03-05T08:00:00Z';
const row = (changes: Partial<OutboxRow>, decision = 'approve'): OutboxRow =>
  ({
    entity: 'approval.decide',
    kind: 'bff',
    status: 'pending',
    payload: { body: { entity_ref: 'leave:7', decision } },
    created_at: '2026-03-05T07:00:00Z',
    updated_at: '2026-03-05T09:00:00Z',
    ...changes,
  }) as OutboxRow;

test.each<[string, OutboxRow, number]>([
  ['waits to be sent', row({}), 1],
  ['was taken after the count', row({ status: 'done' }), 1],
  ['was taken before it', row({ status: 'done', updated_at: '2026-03-05T07:59:00Z' }), 0],
  [
    'was taken, and asks for the next one',
    row({ status: 'done', result_json: '{"data":{"actions":{"approve":true}}}' }),
    0,
  ],
  ['came too late', row({ status: 'conflict', last_error: 'final:already_decided' }), 1],
  ['was refused', row({ status: 'failed', last_error: 'final:validation_failed' }), 0],
  ['approves what was rejected', row({}, 'reapprove'), 0],
])('a decision that %s', (_, decision, gone) => {
  expect(decidedSince([decision], COUNTED)).toBe(gone);
});
