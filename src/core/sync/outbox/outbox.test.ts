import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { useViewAs } from '@/core/session/view-as/viewAs';
import { createMemoryVault } from '@/core/storage/memoryVault';

import { createOutbox } from './outbox';

let phone: ReturnType<typeof createMemoryVault>;
let outbox: ReturnType<typeof createOutbox>;
beforeEach(() => {
  phone = createMemoryVault();
  outbox = createOutbox(phone.vault);
});
afterEach(() => useViewAs.setState(useViewAs.getInitialState()));

const add = (row: Partial<Parameters<typeof outbox.enqueueOutbox>[0]> = {}) =>
  outbox.enqueueOutbox({ entity: 'leave.create', operation: 'bff.mutation', kind: 'bff', ...row });

test('a queued row comes back as it was given, in queue order over all owners', () => {
  const now = new Date(phone.clock.now()).toISOString();
  const first = add({ payload: { days: 2 }, dependsOn: [], expiresAt: '2026-05-01T00:00:00.000Z' });
  expect(first).toMatchObject({ seq: 1, depends_on: null, payload: { days: 2 }, created_at: now, updated_at: now });
  expect(add({ owner: '8' }).seq).toBe(2);
  const field = { entity: 'shift', operation: 'crm_start_shift', kind: undefined };
  const second = add({ ...field, dependsOn: [first.id], clientUuid: 'u', expiresAt: now });
  expect(second).toMatchObject({ seq: 3, kind: 'legacy', expires_at: null, client_uuid: 'u', payload: null });
  const stored = [
    { ...first, owner_id: '7' },
    { ...second, owner_id: '7' },
  ];
  expect([outbox.listOutbox(), outbox.getOutbox(second.id)]).toEqual([stored, stored[1]]);

  phone.state.owner = null;
  const orphan = add();
  expect([outbox.listOutbox(), outbox.pendingCount(), outbox.getOutbox(orphan.id)?.owner_id]).toEqual([[], 0, null]);
  useViewAs.setState({ active: true });
  expect(() => add()).toThrow('view_only');
});

test('the list is the same until a row changes, and survives an undone transaction', () => {
  const row = add();
  const list = outbox.listOutbox();
  expect(outbox.listOutbox()).toBe(list);
  expect(() =>
    phone.db.transaction(() => {
      add();
      expect(outbox.listOutbox()).toHaveLength(2);
      throw new Error('the local row failed');
    }),
  ).toThrow('local row');
  expect(outbox.listOutbox()).toEqual(list);
  outbox.updateOutboxStatus(row.id, 'failed', { error: 'final:x', incrementAttempt: true });
  expect(outbox.listOutbox()).toMatchObject([{ status: 'failed', last_error: 'final:x', attempt_count: 1 }]);
  expect([outbox.failedCount(), outbox.pendingCount(), outbox.listOutbox('pending')]).toEqual([1, 0, []]);
  outbox.deleteOutbox(row.id);
  expect(outbox.listOutbox()).toEqual([]);
});

test('an update changes what is given, in rows of the owner alone', async () => {
  const { id } = add({ payload: 1 });
  await phone.clock.advance(5);
  outbox.updateOutboxFields(id, { last_error: 'x', result_json: '{}', payload: { a: 1 }, attempt_count: 4 });
  outbox.updateOutboxStatus(id, 'inflight');
  outbox.updateOutboxStatus(id, 'done', {}, '8');
  const changed = { status: 'inflight', last_error: 'x', result_json: '{}', payload: { a: 1 }, attempt_count: 4 };
  const updatedAt = new Date(phone.clock.now()).toISOString();
  expect(outbox.getOutbox(id)).toMatchObject({ ...changed, updated_at: updatedAt });
  expect(outbox.updateOutboxPayload(id, 2)).toBe(false);
  outbox.updateOutboxStatus(id, 'pending', { error: null });
  expect([outbox.updateOutboxPayload(id, 2), outbox.getOutbox(id)]).toMatchObject([
    true,
    { payload: 2, last_error: null },
  ]);
  phone.state.owner = null;
  outbox.updateOutboxStatus(id, 'done');
  expect([outbox.updateOutboxPayload(id, 3), outbox.getOutbox(id)]).toMatchObject([false, { status: 'pending' }]);
});

test('stored text that is no JSON fails nobody', () => {
  const { id } = add();
  phone.db.run("UPDATE sync_outbox SET payload = '{', depends_on = 'a'");
  expect(outbox.getOutbox(id)).toMatchObject({ payload: '{', depends_on: null });
});

test('adding a row reads and writes the same few pages however many are waiting', () => {
  const plan = phone.db.all<{ detail: string }>('EXPLAIN QUERY PLAN SELECT coalesce(max(seq), 0) + 1 FROM sync_outbox');
  expect(plan.map(({ detail }) => detail)).toEqual([expect.stringContaining('INDEX sync_outbox_seq')]);
  const all = vi.spyOn(phone.db, 'all');
  for (let n = 0; n < 50; n++) add();
  outbox.listOutbox();
  add();
  expect([outbox.listOutbox().length, all.mock.calls.at(-1)?.[1]?.[1]]).toEqual([
    51,
    expect.stringMatching(/^\["[^,]+"\]$/),
  ]);
});

test('a parked row counts as waiting: a sign-out would lose it like any other', () => {
  for (const status of ['pending', 'inflight', 'parked', 'done', 'superseded'] as const)
    outbox.updateOutboxFields(add().id, { status });
  expect(outbox.outboxCounts().waiting).toBe(3);
});

test('only a change that still waits can be taken for sending, and once', () => {
  const [taken, returned] = [add().id, add().id];
  outbox.updateOutboxStatus(returned, 'failed');
  expect([taken, taken, returned].map((id) => outbox.claimOutbox(id)?.status)).toEqual([
    'inflight',
    undefined,
    undefined,
  ]);
  expect(outbox.getOutbox(returned)?.status).toBe('failed');
});
