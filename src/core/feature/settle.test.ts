import { expect, test } from 'vitest';

import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { createFakeClock } from '@/platform/clock/fakeClock';

import { createSettle } from './settle';

const fields = [{ field: 'title', code: 'required' }];

test.each<[Partial<OutboxRow> | null, object]>([
  [
    { status: 'done', result_json: '{"id":"t1","data":{"n":1}}' },
    { kind: 'done', id: 't1', data: { n: 1 } },
  ],
  [
    { status: 'failed', last_error: 'final:invalid', conflict_json: JSON.stringify({ fields }) },
    { kind: 'refused', code: 'invalid', fields },
  ],
  [
    { status: 'expired', last_error: 'transient:timeout' },
    { kind: 'refused', code: 'expired' },
  ],
  [null, { kind: 'refused', code: 'gone' }],
  [{ status: 'failed', last_error: 'transient:timeout' }, { kind: 'queued' }],
  [{ status: 'parked' }, { kind: 'queued' }],
  [{ status: 'inflight' }, { kind: 'queued' }],
])('a row that becomes %o', async (end, settled) => {
  const clock = createFakeClock();
  let row: Partial<OutboxRow> | null = { status: 'pending' };
  const getOutbox = () => row && ({ kind: 'bff', ...row } as OutboxRow);
  const waiting = createSettle({ getOutbox, isOnline: () => true, clock })('r', { pollMs: 100, budgetMs: 500 });
  await clock.advance(200);
  row = end;
  await clock.advance(300);
  expect(await waiting).toMatchObject(settled);
});

test('offline nobody waits', async () => {
  const getOutbox = () => ({ status: 'pending' }) as OutboxRow;
  const settle = createSettle({ getOutbox, isOnline: () => false, clock: createFakeClock() });
  expect(await settle('r')).toEqual({ kind: 'queued' });
});
