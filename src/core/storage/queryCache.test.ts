import { onlineManager, QueryObserver } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';

import { type KvStore, memoryKv } from './memoryKv';
import { createPersistWriter, type PersistedClient, persistFingerprint } from './persistWriter';
import { createQueryCache, queryClient as appClient } from './queryCache';

const client = (...at: [string, number][]): PersistedClient => ({
  clientState: {
    queries: at.map(([queryHash, dataUpdatedAt]) => ({ queryHash, state: { dataUpdatedAt } })),
    mutations: [
      { state: { submittedAt: 5, status: 'pending' } },
      { mutationKey: ['m'], state: { submittedAt: 4, status: 'idle' } },
    ],
  },
});

test('the fingerprint is the same for the same contents in any order', () => {
  const mixed = client(['b', 2], ['a', 1]);
  const reversed = {
    clientState: { queries: mixed.clientState.queries, mutations: mixed.clientState.mutations.toReversed() },
  };
  expect(persistFingerprint(mixed)).toBe('a@1|b@2#["m"]@4:idle|null@5:pending');
  expect(persistFingerprint(reversed)).toBe(persistFingerprint(client(['a', 1], ['b', 2])));
});

test('a cache that changes all the time is written once a period, for its owner only', async () => {
  const clock = createFakeClock();
  let scope: string | null = 'a';
  let blocked = false;
  const write = vi.fn();
  const writer = createPersistWriter({
    scope: () => scope,
    blocked: () => blocked,
    write,
    setTimer: clock.after,
    clearTimer: (cancel) => cancel(),
    throttleMs: 1000,
  });
  const written = async (ms = 1000) => {
    await clock.advance(ms);
    return write.mock.calls.splice(0).map(([state]) => persistFingerprint(state as PersistedClient).split('#')[0]);
  };

  writer.schedule(client(['x', 1]));
  await clock.advance(600);
  writer.schedule(client(['x', 2]));
  writer.schedule(client(['x', 2]));
  expect(await written(400)).toEqual(['x@2']);
  writer.schedule(client(['x', 2]));
  expect(await written()).toEqual([]);

  writer.schedule(client(['x', 3]));
  scope = 'b';
  expect(await written()).toEqual([]);
  writer.schedule(client(['x', 3]));
  blocked = true;
  writer.schedule(client(['x', 4]));
  writer.flush();
  expect(await written(0)).toEqual(['x@3']);
  blocked = false;

  write.mockImplementationOnce(() => {
    throw new Error('full');
  });
  writer.schedule(client(['x', 5]));
  expect(await written()).toEqual(['x@5']);
  writer.schedule(client(['x', 5]));
  expect(await written()).toEqual(['x@5']);
  writer.reset();
  writer.schedule(client(['x', 5]));
  expect(await written()).toEqual(['x@5']);
  writer.markStored(client(['x', 6]));
  writer.schedule(client(['x', 6]));
  expect(await written()).toEqual([]);
});

let kv: KvStore;
let caches: ReturnType<typeof createQueryCache>[];
/** The app as it starts on the phone that this test has so far. */
function start(now = Date.now()) {
  const cache = createQueryCache({ kv: () => kv, clock: createFakeClock(now), keepsMoney: () => true });
  caches.push(cache);
  return cache;
}
beforeEach(() => {
  kv = memoryKv();
  caches = [];
});
afterEach(() => caches.forEach(({ queryClient }) => queryClient.clear()));

test('the next start shows the last data of the same employee, and nobody else’s', async () => {
  const first = start();
  first.setQueryCacheScope('7');
  first.queryClient.setQueryData(['sales'], [1, 2]);
  first.queryClient.setQueryData(['large'], 'x'.repeat(2_000_000), { updatedAt: Date.now() + 9 });
  await first.queryClient.fetchQuery({ queryKey: ['once'], queryFn: () => 'secret', meta: { persist: false } });
  // a read that fails keeps its earlier data
  await expect(
    first.queryClient.fetchQuery({ queryKey: ['sales'], queryFn: () => Promise.reject(new Error('offline')) }),
  ).rejects.toThrow('offline');
  first.queryClient.setQueryData(['plan'], 'today', { updatedAt: Date.now() + 1 }); // the newest comes first, also within a millisecond
  first.flushQueryPersist();

  const again = start();
  again.setQueryCacheScope('7');
  const all = ({ queryClient }: ReturnType<typeof start>) =>
    queryClient
      .getQueryCache()
      .getAll()
      .map(({ queryKey, state }) => [queryKey[0], state.data, state.status]);
  expect(all(again)).toEqual([
    ['plan', 'today', 'success'],
    ['sales', [1, 2], 'success'],
  ]);

  again.setQueryCacheScope('view-as:8');
  again.queryClient.setQueryData(['sales'], 'of 8');
  again.flushQueryPersist();
  again.setQueryCacheScope('7');
  expect(again.queryClient.getQueryData(['sales'])).toEqual([1, 2]);

  const other = start();
  other.setQueryCacheScope('8');
  expect(all(other)).toEqual([]);
  const later = start(Date.now() + 8 * 24 * 3_600_000);
  later.setQueryCacheScope('7');
  expect(all(later)).toEqual([]);

  const corrected = start(Date.now() - 24 * 3_600_000);
  corrected.setQueryCacheScope('7');
  const sales = corrected.queryClient.getQueryCache().find({ queryKey: ['sales'] });
  expect([sales?.state.data, sales?.isStaleByTime(60_000)]).toEqual([[1, 2], true]);

  again.clearPersistedQueryCache();
  again.setQueryCacheScope(null);
  expect([all(again), kv.getAllKeys()]).toEqual([[], []]);
  kv.set('tarvo-query-cache', '{"scope":"7","queries":[{}]}');
  again.setQueryCacheScope('7');
  expect(all(again)).toEqual([]);
});

test('what a screen could not read is read again when the network returns', async () => {
  const queryFn = vi.fn<() => Promise<string>>().mockRejectedValueOnce(new Error('offline')).mockResolvedValue('there');
  const read = new QueryObserver(appClient, { queryKey: ['again'], queryFn, meta: { persist: false } });
  onlineManager.setOnline(false);
  const leave = read.subscribe(() => undefined);
  await vi.waitFor(() => expect(read.getCurrentResult().isError).toBe(true));
  onlineManager.setOnline(true);
  await vi.waitFor(() => expect(read.getCurrentResult().data).toBe('there'));
  leave();
  appClient.clear();
});
