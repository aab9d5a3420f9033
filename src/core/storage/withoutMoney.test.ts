import { expect, test } from 'vitest';

import { memoryKv } from './memoryKv';
import { createMemoryVault } from './memoryVault';
import { createQueryCache } from './queryCache';
import { createReadCache } from './readCache';
import { createStoredBootstrap } from './storedBootstrap';
import { createVaultItems } from './vaultItems';

const MONEY = { amount: 5, currency: 'IQD' };
const SLIPPED = { net_iqd: 5, sales: MONEY, pieces: 3 };

function createPhone() {
  const { vault, clock } = createMemoryVault();
  const { storeBootstrap, readStoredBootstrap, ownerKeepsMoney: keepsMoney } = createStoredBootstrap(vault);
  const cache = createReadCache({ ...vault, keepsMoney });
  const kv = memoryKv();
  const queries = createQueryCache({ kv: () => kv, clock, keepsMoney });
  queries.setQueryCacheScope('7');
  return {
    bodyOf: () => readStoredBootstrap('7')?.body,
    items: createVaultItems(vault),
    become: (role: string, today?: object) =>
      storeBootstrap('7', { etag: role, body: { employee: { role_code: role }, ...SLIPPED, today } }),
    write: (key: string, ownMoney?: boolean) => cache.writeCached('7', key, SLIPPED, undefined, ownMoney),
    /** What the next start would find of a query's data. */
    storedQuery(data: unknown): string {
      queries.queryClient.setQueryData(['q'], data);
      queries.flushQueryPersist();
      return kv
        .getAllKeys()
        .map((key) => kv.getString(key))
        .join('');
    },
    read: (...keys: string[]) => keys.map((key) => cache.readCached('7', key)?.body ?? null),
  };
}

test('the phone keeps no money of the company for a representative, but what is their own business', () => {
  const { become, bodyOf, items, read, storedQuery, write } = createPhone();
  become('medical_rep', { open_requests: [{ detail: { amount: MONEY }, ...SLIPPED }] });
  expect(bodyOf()).toEqual({
    employee: { role_code: 'medical_rep' },
    pieces: 3,
    today: { open_requests: [{ detail: { amount: MONEY }, pieces: 3 }] },
  });
  for (const key of ['/training/home', 'local:draft']) write(key);
  write('collect:/collect/home', true);
  expect(read('/training/home', 'collect:/collect/home', 'local:draft')).toEqual([{ pieces: 3 }, SLIPPED, SLIPPED]);
  expect(storedQuery(SLIPPED)).toMatch(/"data":{"pieces":3}/);
  items.upsertVaultItems('requests', [{ id: 'r', data: { detail: { amount: MONEY }, ...SLIPPED } }], '7');
  expect(items.getVaultItemData('requests', 'r', '7')).toEqual({ detail: { amount: MONEY }, pieces: 3 });
});

test('with the right to see money, what was kept without it is read anew; drafts stay', () => {
  const { become, read, write } = createPhone();
  const keys = ['/sales/summary', 'local:draft'];
  become('supervisor');
  keys.forEach((key) => write(key));
  become('medical_rep');
  expect(read(...keys)).toEqual([{ pieces: 3 }, SLIPPED]);
  become('country_manager');
  expect(read(...keys)).toEqual([null, SLIPPED]);
  keys.forEach((key) => write(key));
  expect(read(...keys)).toEqual([SLIPPED, SLIPPED]);
  become('supervisor');
  expect(read(...keys)).toEqual([null, SLIPPED]);
});
