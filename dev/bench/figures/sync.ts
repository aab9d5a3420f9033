/*
 * Times the first pull of 10,000 items into an empty vault, in pages of 100 and in pages of the
 * usual size. `get` plays the server from an array in memory, and each run of `firstPull` opens a
 * vault of its own, so no run finds what another has stored.
 */
import { randomUUID } from 'node:crypto';

import { createVaultItems } from '@/core/storage/vaultItems';
import { createPullCollection, type PullOptions } from '@/core/sync/pull/pullCollection';
import { clock } from '@/platform/clock/clock';

import { type Figure, median, openVault, pair } from '../measure';

const ITEMS = 10_000;

/** UUIDs come in no order, so every page touches the whole index. */
const items = Array.from({ length: ITEMS }, (_, n) => ({
  id: randomUUID(),
  version: 1,
  updated_at: new Date(Date.now() - n * 60_000).toISOString(),
  data: { title: 'Annual leave approved', entity_ref: `leave:${n}`, read: n % 3 === 0, from: { name: 'Noor Hadi' } },
}));

/**
 * The cursor is a position in the array: `since=200` with `limit=100` gives items 200 to 299 and
 * the next cursor "300". Without `since`, `Number(null)` is 0, which is the first page.
 */
async function get(path: string) {
  const query = new URLSearchParams(path.split('?')[1]);
  const start = Number(query.get('since'));
  const end = start + Number(query.get('limit'));
  const text = JSON.stringify({
    items: items.slice(start, end),
    next_cursor: `${end}`,
    has_more: end < ITEMS,
    epoch: 1,
  });
  // Parsing the text again gives each page objects of its own, and makes the pull pay for the
  // parse as it would with a real answer.
  return { status: 200, headers: { 'content-length': `${text.length}` }, body: JSON.parse(text) as unknown };
}

/** Milliseconds, into an empty vault. The server answers at once. */
export async function firstPull(options?: PullOptions): Promise<number> {
  const vault = await openVault();
  const stored = createVaultItems(vault);
  const pull = createPullCollection({
    ...vault,
    after: clock.after,
    items: stored,
    readStoredBootstrap: () => null,
    ownerTurn: () => ({ ownerId: '7', keep: (work) => work, get }),
  });
  const start = performance.now();
  await pull('inbox', options);
  const time = performance.now() - start;
  // A pull that stopped early would look fast, so the stored items are counted once the clock has
  // stopped.
  if (stored.listVaultItems('inbox', '7').length !== ITEMS) throw new Error('items are missing');
  return time;
}

export async function figures(): Promise<Figure[]> {
  const [small, usual]: [number[], number[]] = [[], []];
  for (let round = 0; round < 5; round++) {
    small.push(await firstPull({ limit: 100 }));
    usual.push(await firstPull());
  }
  const labels: [string, string] = [
    'first pull of 10,000 items, in pages of 100',
    'the same, as the app asks for them',
  ];
  return pair('ms', labels, [median(small), median(usual)]);
}
