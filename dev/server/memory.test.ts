import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';

import { afterAll, expect, test } from 'vitest';

import { lastValue } from '@/core/feature/lastValue';
import { perOwner } from '@/core/feature/perOwner';
import { cardProfile } from '@/core/session/cardProfile';
import { useAuthStore } from '@/core/session/sessionStore';
import { deleteVaultKey } from '@/core/storage/keyStore';
import { createMemoryVault } from '@/core/storage/memoryVault';
import { destroyVaultKv } from '@/core/storage/storage';
import { createVaultItems } from '@/core/storage/vaultItems';

setFlagsFromString('--expose-gc');
const collectGarbage = runInNewContext('gc') as () => void;

// a user in the session store makes a vault
afterAll(() => {
  destroyVaultKv();
  deleteVaultKey();
});

test('what is kept in memory for one employee goes when the phone changes hands, and not only when it is read again', async () => {
  let database = {};
  const { vault } = createMemoryVault();
  const items = createVaultItems({ ...vault, databaseState: () => database });
  const filters = perOwner(() => ({ client: 'Dijla' }));
  const titles = lastValue((_owner: string) => ['Dijla']);
  const read = () => [filters(), titles('7'), items.listVaultItems('inbox', '7')];
  const isThere = async (refs: readonly WeakRef<object>[]) => {
    await new Promise(setImmediate); // what was looked at stays until the end of the turn
    collectGarbage();
    return refs.map((ref) => ref.deref() !== undefined);
  };

  useAuthStore.setState(cardProfile('7', { phone: '07701000107', mustChangePw: false }));
  items.upsertVaultItems('inbox', [{ id: 'a', data: { client: 'Dijla' } }], '7');
  const refs = read().map((value) => new WeakRef<object>(value));
  expect(await isThere(refs)).toEqual([true, true, true]);
  useAuthStore.getState().logout();
  database = {};
  expect(await isThere(refs)).toEqual([false, false, false]);
});
