import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createKeyValue, type KeyValue } from '@/platform/key-value/store';
import { random } from '@/platform/random/random';
import { createSecureStore } from '@/platform/secure-store/memorySecureStore';

import { createStores } from './stores';
import { setSessionPort } from './vaultPorts';

const session = (id: string) => JSON.stringify({ state: { user: { id } }, version: 0 });

let entries: Map<string, string>;
let keyValue: KeyValue;
let secureStore: ReturnType<typeof createSecureStore>;
const before = globalThis.__tarvoVaultPorts;
const clearRefreshToken = vi.fn();
const removeVaultDatabase = vi.fn();
const forgetPictures = () => undefined;
/** The app as it starts on the phone that this test has so far. */
const start = () => createStores({ keyValue, removeVaultDatabase, forgetPictures });

beforeEach(() => {
  entries = new Map();
  keyValue = createKeyValue(entries);
  secureStore = createSecureStore(new Map());
  globalThis.__tarvoVaultPorts = { secureStore, crypto: random, session: { clearRefreshToken } };
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  clearRefreshToken.mockClear();
});
afterEach(() => {
  globalThis.__tarvoVaultPorts = before;
  vi.restoreAllMocks();
});

test('a new install shreds what an earlier one left, and keeps its own data over a restart', () => {
  secureStore.setSync('tarvo.vault-key.v1', '{"installId":"old","ownerId":"7"}');
  const first = start();
  expect([first.kvMode(), secureStore.getSync('tarvo.vault-key.v1')]).toEqual(['encrypted', null]);
  expect(clearRefreshToken).toHaveBeenCalledOnce();
  first.storage.set('tarvo-app-language', 'en');
  first.storage.set('tarvo-device-id', 'd1');
  first.vaultKvAdapter.setItem('tarvo-auth', session('7'));

  const second = start();
  expect(second.currentInstallId()).toBe(first.currentInstallId());
  expect(second.storage.getString('tarvo-app-language')).toBe('en');
  expect([second.bootKv.getString('tarvo-device-id'), second.storage.getAllKeys()]).toEqual([
    'd1',
    ['tarvo-app-language'],
  ]);
  expect(second.vaultKvAdapter.getItem('tarvo-auth')).toBe(session('7'));
  expect(second.getOpenVaultKey()).toMatchObject({ ownerId: '7', legacy: true });
  expect(clearRefreshToken).toHaveBeenCalledOnce();
});

test('a phone that has lost only its boot store keeps its keys, and with them the work', () => {
  const first = start();
  first.storage.set('tarvo-app-language', 'en');
  first.openVaultKv('7').set('x', 'work');
  removeVaultDatabase.mockClear();
  clearRefreshToken.mockClear();
  keyValue.delete('tarvo-boot');
  const next = start();
  expect([next.getVaultKv()?.getString('x'), next.storage.getString('tarvo-app-language')]).toEqual(['work', 'en']);
  expect(start().currentInstallId()).toBe(first.currentInstallId());
  expect([removeVaultDatabase, clearRefreshToken].flatMap(({ mock }) => mock.calls)).toEqual([]);
});

test('the vault belongs to one account', () => {
  const stores = start();
  const vault = stores.openVaultKv('7');
  vault.set('x', 1);
  expect(stores.openVaultKv('7')).toBe(vault);
  expect(() => stores.openVaultKv('8')).toThrow('vault_owned_by_another_account');
  stores.vaultKvAdapter.setItem('tarvo-auth', session('8'));
  expect(vault.getString('tarvo-auth')).toBeUndefined();
  expect(() => start().openVaultKv('8')).toThrow('vault_owned_by_another_account');
  expect(stores.getCacheKv()?.getAllKeys()).toEqual([]);
  stores.destroyVaultKv();
  expect([stores.getCacheKv(), keyValue.exists('tarvo-vault-cache')]).toEqual([null, false]);
  expect([stores.getVaultKv(), start().getVaultKv()?.getAllKeys()]).toEqual([null, []]);
});

test('a locked phone starts from memory, and from its own data once it is unlocked', () => {
  start().storage.set('a', 'kept');
  secureStore.locked = true;
  const stores = start();
  expect([stores.kvMode(), stores.storage.getString('a'), stores.reopenAfterUnlock()]).toEqual([
    'memory',
    undefined,
    false,
  ]);
  stores.storage.set('a', 'of no session');
  expect(stores.openVaultKv('7')).toBe(stores.openVaultKv('8'));
  expect(console.warn).not.toHaveBeenCalled();
  secureStore.locked = false;
  expect([stores.reopenAfterUnlock(), stores.storage.getString('a')]).toEqual([true, 'kept']);
});

test('a store whose key is lost is begun anew instead of failing for ever', () => {
  const stores = start();
  stores.storage.set('a', 'lost');
  stores.openVaultKv('7').set('b', 'lost');
  secureStore.deleteSync('tarvo.device-key.v1');
  secureStore.deleteSync('tarvo.vault-key.v1');
  removeVaultDatabase.mockClear();
  const next = start();
  expect([next.kvMode(), next.storage.getAllKeys(), next.openVaultKv('7').getAllKeys()]).toEqual(['encrypted', [], []]);
  expect(removeVaultDatabase).toHaveBeenCalledOnce();
  next.storage.set('a', 'old key');
  next.destroyGeneralKv();
  expect([next.storage.getAllKeys(), start().storage.getAllKeys()]).toEqual([[], []]);
});

test('the single store of older builds is divided once, and again after a failure', () => {
  const old = keyValue.open('tarvo-app-storage');
  old.set('tarvo-device-id', 'd0');
  old.set('tarvo-launch-tagline-index', 3);
  old.set('tarvo-auth', session('7'));
  old.set('offline_owner_id', '7');
  old.set('tarvo-query-cache-1', 'large');
  old.set('tarvo-app-language', 'en');
  old.set('a number', 5);

  const failing: KeyValue = {
    ...keyValue,
    delete: (id) => {
      if (id === 'tarvo-app-storage') throw new Error('disk');
      keyValue.delete(id);
    },
  };
  createStores({ keyValue: failing, removeVaultDatabase, forgetPictures });
  expect(keyValue.exists('tarvo-app-storage')).toBe(true);

  const stores = start();
  expect(stores.storage.getAllKeys()).toEqual(['tarvo-app-language']);
  expect([stores.storage.getNumber('tarvo-launch-tagline-index'), stores.bootKv.getString('migr.kv')]).toEqual([
    3,
    'done',
  ]);
  expect([stores.vaultKvAdapter.getItem('tarvo-auth'), stores.getVaultKv()?.getString('offline_owner_id')]).toEqual([
    session('7'),
    '7',
  ]);
  expect([keyValue.exists('tarvo-app-storage')]).toEqual([false]);
  expect(clearRefreshToken).not.toHaveBeenCalled();
});

test('without ports everything is one plain store; the credential is cleared even when it loads late', () => {
  globalThis.__tarvoVaultPorts = null;
  const stores = start();
  stores.storage.set('tarvo-device-id', 'd1');
  stores.storage.set('x', 'y');
  expect([stores.kvMode(), stores.bootKv.contains('tarvo-device-id')]).toEqual(['legacy', false]);
  stores.destroyGeneralKv();
  expect(stores.storage.getAllKeys()).toEqual(['tarvo-device-id']);

  entries.clear();
  globalThis.__tarvoVaultPorts = { secureStore, crypto: random };
  setSessionPort(null); // another test file may have loaded it
  start();
  const late = vi.fn();
  setSessionPort({ clearRefreshToken: late });
  expect(late).toHaveBeenCalledOnce();
});
