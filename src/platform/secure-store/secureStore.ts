import * as native from 'expo-secure-store';

import { appState } from '../app-state/appState';
import { type Accessibility, type SecureStore, KeychainLockedError } from './port';

const ACCESS = {
  afterFirstUnlock: { keychainAccessible: native.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY },
  whenUnlocked: { keychainAccessible: native.WHEN_UNLOCKED_THIS_DEVICE_ONLY },
} satisfies Record<Accessibility, native.SecureStoreOptions>;

/** The keystore and the app's own preferences answer so before the first unlock. */
const isLocked = (error: unknown) =>
  error instanceof Error &&
  /user not authenticated|credential encrypted storage|locked|not unlocked/i.test(error.message);

function guard<T>(work: () => T): T {
  try {
    return work();
  } catch (error) {
    if (isLocked(error)) throw new KeychainLockedError('locked');
    throw error;
  }
}

const present = (value: string | null) => value || null;

export const secureStore: SecureStore = {
  getSync: (key) => guard(() => present(native.getItem(key))),
  setSync: (key, value) => guard(() => native.setItem(key, value, ACCESS.afterFirstUnlock)),
  // The package deletes only asynchronously, and such a delete could overtake the next value: an empty text stays.
  deleteSync: (key) => guard(() => native.setItem(key, '', ACCESS.afterFirstUnlock)),
  get: async (key) => present(await native.getItemAsync(key)),
  set: (key, value, accessibility) => native.setItemAsync(key, value, ACCESS[accessibility]),
  delete: (key) => native.deleteItemAsync(key),
};

/**
 * On a full phone the package keeps a value in memory only, and says nothing. The next write takes it along, so one is
 * made whenever the app is left: without the vault's key all unsent work would be lost with the process.
 */
appState.subscribe((status) => {
  if (status === 'background') native.deleteItemAsync('none').catch(() => undefined);
});
