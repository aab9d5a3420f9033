import { expect, test, vi } from 'vitest';

import { createMemoryVault } from './memoryVault';
import { createStoredBootstrap } from './storedBootstrap';

test('the bootstrap is kept for its owner, and listeners hear of every confirmation', async () => {
  const phone = createMemoryVault();
  const stored = createStoredBootstrap(phone.vault);
  const listener = vi.fn();
  const stop = stored.onBootstrapStored(listener);
  stored.touchBootstrap('7');
  expect([stored.readStoredBootstrap('7'), stored.readCachedBootstrap()]).toEqual([
    null,
    { locked: false, body: null },
  ]);

  stored.storeBootstrap('7', { etag: 'e', body: { employee: 1 }, grace_len_ms: 5 });
  const first = stored.readStoredBootstrap('7');
  expect(first).toMatchObject({ etag: 'e', body: { employee: 1 }, server_time: null, grace_len_ms: 5 });
  expect([stored.readStoredBootstrap('7') === first, stored.readStoredBootstrap('8')]).toEqual([true, null]);
  await phone.clock.advance(1000);
  stored.touchBootstrap('7');
  const touched = { ...first, received_at: new Date(phone.clock.now()).toISOString() };
  expect([stored.readStoredBootstrap('7'), createStoredBootstrap(phone.vault).readStoredBootstrap('7')]).toEqual([
    touched,
    touched,
  ]);
  stop();
  stored.storeBootstrap('7', {});
  expect(listener.mock.calls).toEqual([['7'], ['7'], ['7']]);

  phone.db.run("UPDATE vault_bootstrap SET body = '{'");
  expect(createStoredBootstrap(phone.vault).readStoredBootstrap('7')).toBeNull();
  phone.state.isOpen = false;
  stored.storeBootstrap('7', { etag: 'x' });
  expect(stored.readCachedBootstrap()).toEqual({ locked: true, body: null });
});
