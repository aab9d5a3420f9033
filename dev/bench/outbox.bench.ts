import { test } from 'vitest';

import { createMemoryEngine } from '@/core/sync/memoryEngine';
import { createMemoryQueue } from '@/core/sync/memoryQueue';
import type { MutationType } from '@/core/sync/mutationQueue';
import { createFakeClock } from '@/platform/clock/fakeClock';
import { createFiles } from '@/platform/files/memoryFiles';

import { median, ms, openVault, print, timeOf } from './measure';

/** A phone with so many changes in its queue. The servers answer at once. */
async function phoneWith(waiting: number, type: MutationType = 'leave.create') {
  const clock = createFakeClock();
  const vault = { ...(await openVault()), now: clock.now };
  const files = createFiles(new Map(), () => undefined);
  const queue = createMemoryQueue({
    phone: { vault, db: vault.getDb(), clock, files, state: { owner: '7', isOpen: true } },
    bffFetch: async () => ({ status: 200, headers: {}, body: { result: { id: '1', version: 1 } } }),
  });
  const phone = createMemoryEngine({ queue });
  const add = () => phone.enqueueMutation({ type, payload: { reason: 'سفر مع العائلة', from: '2026-05-03' } });
  vault.getDb().transaction(() => Array.from({ length: waiting }, add));
  phone.setEnqueueNotifier(() => {
    phone.refreshSyncCounts();
    phone.scheduleDrain();
  });
  return { ...phone, add, times: [] as number[] };
}

test('a tap that changes something', async () => {
  const phones = await Promise.all([5, 2000].map((waiting) => phoneWith(waiting)));
  // by turns, so that whatever else the machine does slows both; each row goes again
  for (let round = 0; round < 600; round++) {
    for (const { add, discard, times } of phones) {
      let id = '';
      times.push(timeOf(() => (id = add().id)));
      discard(id);
    }
  }
  const [few = 0, many = 0] = phones.map(({ times }) => median(times.slice(100)));
  print('queue a change and count the badges, 5 waiting', ms(few));
  print('queue a change and count the badges, 2,000 waiting', ms(many));
  print('ratio', (many / few).toFixed(2));
});

test.each<[string, MutationType]>([
  ['one after the other', 'leave.create'],
  ['side by side', 'inbox.mark_read'],
])('sending 2,000 changes %s', async (how, type) => {
  const phone = await phoneWith(2000, type);
  const start = performance.now();
  const { done } = await phone.drainOutbox();
  const seconds = (performance.now() - start) / 1000;
  print(`changes sent a second, ${how}`, String(Math.round(done / seconds)));
});
