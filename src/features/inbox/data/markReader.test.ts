import { expect, test } from 'vitest';

import { createMarkReader } from '@/core/feature/markReader';
import type { OutboxStatus } from '@/core/sync/policy';
import { createFakeClock } from '@/platform/clock/fakeClock';

import { createLocalReads, locallyRead } from '../localReads';

function phone() {
  const clock = createFakeClock();
  const sent: string[][] = [];
  const marked: string[] = [];
  const state = { served: true, known: ['old'], isLocked: false };
  const reader = createMarkReader(
    {
      enqueue({ payload }) {
        if (state.isLocked) throw new Error('vault_unavailable');
        sent.push([...(payload as { ids: string[] }).ids]);
      },
      onMarked: (ids) => marked.push(...ids),
      served: () => state.served,
      alreadyRead: () => new Set(state.known),
      setTimer: clock.after,
    },
    'inbox.mark_read',
  );
  return { clock, sent, marked, state, reader };
}

test('what is read within a second is sent together, and each only once', async () => {
  const { clock, sent, marked, reader } = phone();
  reader.mark(['a', 'old', '']);
  await clock.advance(900);
  reader.mark(['b', 'a']);
  expect([marked, sent]).toEqual([['a', 'b'], []]);
  await clock.advance(100);
  expect(sent).toEqual([['a', 'b']]);
  reader.mark(['c']);
  reader.flush(); // the screen goes
  reader.flush();
  await clock.advance(5000);
  expect(sent).toEqual([['a', 'b'], ['c']]);
});

test('a long list goes out in parts, and nothing when the server does not take it', () => {
  const { sent, marked, state, reader } = phone();
  reader.mark(Array.from({ length: 450 }, (_, at) => `n${at}`));
  reader.flush();
  expect(sent.map((ids) => [ids[0], ids.length])).toEqual([
    ['n0', 200],
    ['n200', 200],
    ['n400', 50],
  ]);
  state.isLocked = true;
  reader.mark(['x']);
  reader.flush();
  state.served = false;
  reader.mark(['y']);
  reader.flush();
  expect([sent.length, marked.at(-1)]).toEqual([3, 'x']);
});

test('a notification is read here until its change is not on the way any more', () => {
  const row = (id: string, status: OutboxStatus, entity = 'inbox.mark_read') => ({
    entity,
    status,
    payload: { body: { ids: [id, 7] } },
  });
  const outbox = [row('a', 'pending'), row('b', 'inflight'), row('c', 'done'), row('d', 'superseded')];
  expect([...locallyRead([...outbox, row('e', 'pending', 'news.mark_read')])]).toEqual(['a', 'b', 'c']);
  const reads = createLocalReads();
  expect([reads.settle(outbox), reads.note(['a', 'b', 'c', '']), reads.note(['a']), reads.size()]).toEqual([
    false,
    true,
    false,
    3,
  ]);
  expect([reads.settle(outbox), reads.settle(outbox), reads.size(), reads.has('c')]).toEqual([true, false, 2, false]);
});
