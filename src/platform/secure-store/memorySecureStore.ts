import { type SecureStore, KeychainLockedError } from './port';

interface Entries {
  get(key: string): string | null | undefined;
  set(key: string, text: string): void;
  delete(key: string): void;
}

/** A secure store over any map, with a switch that locks it as a phone that was just started. */
export function createSecureStore(entries: Entries): SecureStore & { locked: boolean } {
  const open = (): Entries => {
    if (store.locked) throw new KeychainLockedError('locked');
    return entries;
  };
  const store: SecureStore & { locked: boolean } = {
    locked: false,
    getSync: (key) => open().get(key) ?? null,
    setSync: (key, value) => open().set(key, value),
    deleteSync: (key) => open().delete(key),
    get: async (key) => store.getSync(key),
    set: async (key, value) => store.setSync(key, value),
    delete: async (key) => store.deleteSync(key),
  };
  return store;
}
