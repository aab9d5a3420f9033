import { installOfDeviceKey, shredAllKeysSync } from './keyStore';
import type { KvStore } from './memoryKv';
import { cryptoUuid } from './randomValues';
import { getSessionPort } from './vaultPorts';

export const INSTALL_KEY = 'install.v1';

export const readInstallId = (store: KvStore): string | null => store.getString(INSTALL_KEY) ?? null;

interface Install {
  installId: string;
  kind: 'existing' | 'upgrade' | 'new_install';
}

interface Found {
  /** The store of older builds. */
  legacyNonEmpty: boolean;
  /** The general store, which goes with an uninstall. */
  hasGeneral: boolean;
}

/** Keys and credentials can outlive an uninstall: a new install starts by shredding what an earlier one has left. */
export function ensureInstall(bootStore: KvStore, { legacyNonEmpty, hasGeneral }: Found): Install {
  const known = readInstallId(bootStore);
  if (known) return { installId: known, kind: 'existing' };
  // a phone that loses its power can come back with an empty boot store, and with the work of its owner
  const earlier = hasGeneral ? installOfDeviceKey() : null;
  if (earlier) {
    bootStore.set(INSTALL_KEY, earlier);
    return { installId: earlier, kind: 'existing' };
  }
  const installId = cryptoUuid();
  if (legacyNonEmpty) {
    bootStore.set(INSTALL_KEY, installId);
    return { installId, kind: 'upgrade' };
  }
  shredAllKeysSync(); // when it throws there is no id, and the next start tries again
  bootStore.set(INSTALL_KEY, installId);
  getSessionPort().clearRefreshToken();
  return { installId, kind: 'new_install' };
}
