import { createMemoryEngine } from '@/core/sync/testing/memoryEngine';
import { createMemoryQueue } from '@/core/sync/testing/memoryQueue';
import { createFakeClock } from '@/platform/clock/fakeClock';
import { createFiles } from '@/platform/files/memoryFiles';

import { type Figure, median, openVault, pair, timeOf } from '../measure';

/** A phone with so many changes in its queue. The servers answer at once. */
async function phoneWith(waiting: number) {
  const clock = createFakeClock();
  const vault = { ...(await openVault()), now: clock.now };
  const files = createFiles(new Map(), () => undefined);
  const queue = createMemoryQueue({
    phone: { vault, db: vault.getDb(), clock, files, state: { owner: '7', isOpen: true } },
    bffFetch: async () => ({ status: 200, headers: {}, body: { result: { id: '1', version: 1 } } }),
  });
  const phone = createMemoryEngine({ queue });
  const add = () =>
    phone.enqueueMutation({ type: 'leave.create', payload: { reason: 'سفر مع العائلة', from: '2026-05-03' } });
  const fill = () => vault.getDb().transaction(() => Array.from({ length: waiting }, add));
  fill();
  phone.setEnqueueNotifier(() => {
    phone.refreshSyncCounts();
    phone.scheduleDrain();
  });
  return { ...phone, waiting, add, fill, times: [] as number[] };
}

type Phone = Awaited<ReturnType<typeof phoneWith>>;

/** Empties the queue, and fills it again until 2,000 changes were sent. */
async function sentASecond({ waiting, fill, drainOutbox }: Phone): Promise<number> {
  let time = 0;
  for (let sent = 0; sent < 2000; sent += waiting) {
    if (sent > 0) fill();
    const start = performance.now();
    const { done } = await drainOutbox();
    time += performance.now() - start;
    if (done !== waiting) throw new Error(`${done} of ${waiting} changes were sent`);
  }
  return 2_000_000 / time;
}

/** Adding is the whole tap: the row on disk, and the badges counted. */
export async function figures(): Promise<Figure[]> {
  const phones = await Promise.all([5, 2000].map(phoneWith));
  // by turns, so that whatever else the machine does slows both; each row goes again
  for (let round = 0; round < 600; round++) {
    for (const { add, discard, times } of phones) {
      let id = '';
      times.push(timeOf(() => (id = add().id)));
      discard(id);
    }
  }
  const added = phones.map(({ times }) => 1000 / median(times.slice(100)));
  const sent: number[] = [];
  for (const phone of phones) sent.push(await sentASecond(phone));
  return [
    ...pair('a second', ['changes added, 5 waiting', 'changes added, 2,000 waiting'], added),
    ...pair('a second', ['changes sent, 5 waiting', 'changes sent, 2,000 waiting'], sent),
  ];
}
