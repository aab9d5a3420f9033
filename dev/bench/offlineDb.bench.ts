import { test } from 'vitest';

import { createVaultItems } from '@/core/storage/vaultItems';
import { createOutbox } from '@/core/sync/outbox';

import { median, ms, openVault, print, timeOf } from './measure';

const BODY = { leave_type: 'annual', from: '2026-05-03', to: '2026-05-07', reason: 'سفر مع العائلة' };
const add = (outbox: ReturnType<typeof createOutbox>) =>
  outbox.enqueueOutbox({ entity: 'leave.create', operation: 'bff.mutation', kind: 'bff', payload: BODY });

test('adding a write', async () => {
  const queues = await Promise.all(
    [5, 2000].map(async (waiting) => {
      const vault = await openVault();
      const outbox = createOutbox(vault);
      vault.getDb().transaction(() => Array.from({ length: waiting }, () => add(outbox)));
      return { vault, outbox, times: [] as number[] };
    }),
  );
  // by turns, so that whatever else the machine does slows both; each row goes again
  for (let round = 0; round < 600; round++) {
    for (const { outbox, times } of queues) {
      let id = '';
      times.push(timeOf(() => (id = add(outbox).id)));
      outbox.deleteOutbox(id);
    }
  }
  const [few = 0, many = 0] = queues.map(({ times }) => median(times.slice(100)));
  print('add a write, 5 waiting', ms(few));
  print('add a write, 2,000 waiting', ms(many));
  print('ratio (at most 1.3)', (many / few).toFixed(2));
  const { vault, outbox } = queues[1]!;
  const together = timeOf(() => vault.getDb().transaction(() => Array.from({ length: 5000 }, () => add(outbox))));
  print('writes added a second, each on its own', String(Math.round(1000 / many)));
  print('writes added a second, in one transaction', String(Math.round(5_000_000 / together)));
});

test('reading a collection', async () => {
  const vault = await openVault();
  const { applySyncPage, listVaultItems, upsertVaultItems } = createVaultItems(vault);
  const items = Array.from({ length: 5000 }, (_, n) => ({
    id: `item-${n}`,
    version: 1,
    updated_at: new Date(1.7e12 + n * 60_000).toISOString(),
    data: { title: 'Annual leave approved', entity_ref: `leave:${n}`, read: n % 3 === 0, from: { name: 'Noor Hadi' } },
  }));
  const read = () => void listVaultItems('inbox', '7');
  print('store 5,000 items of a pull', ms(timeOf(() => applySyncPage('inbox', '7', { items }))));
  const first = timeOf(read);
  print('read 5,000 items, the first time', ms(first));
  const again = timeOf(() => Array.from({ length: 1000 }, read)) / 1000;
  print('read them again', ms(again));
  const changed = Array.from({ length: 50 }, (_, n) => {
    upsertVaultItems('inbox', [{ ...items[n * 7]!, version: 2 }], '7');
    return timeOf(read);
  });
  print('read them after one has changed', ms(median(changed)));
  print('first reading / reading after a change', (first / median(changed)).toFixed(0));
});
