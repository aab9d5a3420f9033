/*
 * Times storing a page of 5,000 items in a new vault, reading them for the first time, and reading
 * them after a change. The order of the steps matters: the first read has to come before any
 * other, and each later one directly after a write.
 */
import { createVaultItems } from '@/core/storage/vaultItems';

import { type Figure, median, openVault, pair, timeOf } from '../measure';

export async function figures(): Promise<Figure[]> {
  const vault = await openVault();
  const { applySyncPage, listVaultItems, upsertVaultItems } = createVaultItems(vault);
  const items = Array.from({ length: 5000 }, (_, n) => ({
    id: `item-${n}`,
    version: 1,
    updated_at: new Date(1.7e12 + n * 60_000).toISOString(),
    data: { title: 'Annual leave approved', entity_ref: `leave:${n}`, read: n % 3 === 0, from: { name: 'Noor Hadi' } },
  }));
  const read = () => void listVaultItems('inbox', '7');
  const stored = timeOf(() => applySyncPage('inbox', '7', { items }));
  const first = timeOf(read);
  // Only the read is timed, not the write before it. The 50 changes go to different items, 0, 7
  // and so on up to 343.
  const changed = Array.from({ length: 50 }, (_, n) => {
    upsertVaultItems('inbox', [{ ...items[n * 7]!, version: 2 }], '7');
    return timeOf(read);
  });
  return [
    { label: 'store 5,000 items of a pull', value: stored, unit: 'ms' },
    ...pair('ms', ['read them the first time', 'read them after one has changed'], [first, median(changed)]),
  ];
}
