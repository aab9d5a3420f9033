/*
 * Checks which port each news write goes through and with what arguments, against fake ports and
 * no real queue. A test sets the status of the row being corrected, runs `publish`, `saveEdit` or
 * `cancelPost`, and looks at what was recorded or returned.
 */
import { expect, test } from 'vitest';

import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { queued } from '../testing/samples';
import { type LocalNewsRow, localNewsRows } from './localPosts';
import { cancelPost, type NewsWritePorts, publish, saveEdit } from './newsWrites';

/** Ports that write down what was queued; `status` is that of the row which is being corrected. */
function portsAt(status: OutboxRow['status'] | null = null, live = false) {
  const sent: unknown[] = [];
  const write = (...args: unknown[]) => {
    // `enqueue` gets one argument and is recorded as that object; `resubmit` gets several and is
    // recorded as an array. The shape of an entry thus tells which one was called.
    sent.push(args.length > 1 ? args : args[0]);
    return { id: 'new' } as OutboxRow;
  };
  const ports: NewsWritePorts = {
    enqueue: write,
    resubmit: write,
    statusOf: () => status,
    hasLive: () => live,
    drainSoon: () => undefined,
  };
  return { ports, sent };
}
const rowOf = (entity: string, status: OutboxRow['status'], more: Partial<OutboxRow> = {}) =>
  localNewsRows([queued(entity, status, { id: 'p' }, more)])[0] as LocalNewsRow;

test('a corrected post takes the place of the one that waits, with its photos, and of one that came back', () => {
  const waiting = portsAt('pending');
  publish(waiting.ports, {}, rowOf('news.create', 'pending', { depends_on: ['u'] }));
  expect(waiting.sent).toMatchObject([{ replaces: 'row', dependsOn: ['u'] }]);
  const refused = portsAt('failed');
  publish(refused.ports, {}, rowOf('news.create', 'failed', { depends_on: ['u'] }));
  expect(refused.sent).toMatchObject([['row', {}, null, { keepDependsOn: ['u'] }]]);
});

test('what is being sent cannot be corrected', () => {
  // An `inflight` row does not go to `resubmit`, so `publish` tries `enqueue`, and the thrown
  // message becomes `not_editable`.
  const { ports } = portsAt('inflight');
  const enqueue = () => {
    throw new Error('replace_not_allowed');
  };
  expect(publish({ ...ports, enqueue }, {}, rowOf('news.create', 'inflight'))).toEqual({
    ok: false,
    error: 'not_editable',
  });
});

test("an edit that is corrected does not overwrite a colleague's, which has come meanwhile", () => {
  const { ports, sent } = portsAt('pending');
  const first = rowOf('news.update', 'pending', { payload: { expected_version: 3, body: { id: 'p' } } });
  // The local row was made from version 3, which wins over the 4 passed in; the call without a
  // local row uses the 4.
  saveEdit(ports, {}, 4, first);
  saveEdit(ports, {}, 4);
  expect(sent).toMatchObject([{ expectedVersion: 3, replaces: 'row' }, { expectedVersion: 4 }]);
});

test('a meeting is cancelled once, and a new try takes the place of a refused one', () => {
  const { ports, sent } = portsAt(null, true);
  // With a live cancellation the result is still ok, but nothing is queued.
  expect([cancelPost(ports, 'p', 1), sent]).toEqual([{ ok: true, rowId: 'live' }, []]);
  const again = portsAt('failed');
  cancelPost(again.ports, 'p', 2, rowOf('news.cancel', 'failed', { id: 'old' }));
  expect(again.sent).toEqual([['old', { id: 'p' }, 2]]);
});
