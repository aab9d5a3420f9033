import { orElse } from '@/core/async/quietly';
import { messageOf } from '@/core/report/errorText';
import { fnv1a32 } from '@/core/session/saved-accounts/fnv1a32';
import { viewAsKv } from '@/core/session/view-as/viewAs';
import type { KeyValue } from '@/platform/key-value/store';
import { KeychainLockedError } from '@/platform/secure-store/port';

import { ensureInstall } from './install';
import {
  createVaultKey,
  loadOrCreateDeviceKey,
  readVaultKey,
  rotateDeviceKey,
  storeVaultKey,
  type VaultKey,
} from './keyStore';
import { type KvStore, memoryKv } from './memoryKv';
import { authBlobOwner, BOOT_KEY_TYPES, LEGACY_KV_ID, migrateLegacyKv, VAULT_KEYS } from './splitLegacyStore';
import { getVaultPorts, isPhoneRuntime } from './vaultPorts';

export const BOOT_KV_ID = 'tarvo-boot';
export const GENERAL_KV_ID = 'tarvo-general';
export const VAULT_KV_ID = 'tarvo-vault-kv';
/**
 * Large and always changing. A full store is written anew in place, and a kill in the middle of that empties it: the
 * session must not be in the same one.
 */
export const CACHE_KV_ID = 'tarvo-vault-cache';

/**
 * `memory`: the secure store did not answer, so nothing is known about the session and nothing new is kept.
 * `legacy`: there is no phone and no stand-in for one.
 */
export type KvMode = 'encrypted' | 'memory' | 'legacy';

interface StorePorts {
  keyValue: KeyValue;
  /** A new vault key makes the database of an earlier one unreadable: remove it. */
  removeVaultDatabase(): void;
  /** The pictures that were shown lie on the phone as well, outside the vault. */
  forgetPictures(): void;
}

/** Read before anything is drawn, and the same for whoever uses the phone next. */
export const APP_LANGUAGE_KEY = 'tarvo-app-language';

/** Which version of the first set-up each employee has completed here. */
export const FIRST_RUN_RECORD_KEY = 'firstrun.done.v1';

const FINGERPRINT = /^[\da-f]{1,8}$/;

/** The same record, with a fingerprint in the place of each employee's id. */
function withoutNames(record: string | undefined): string | null {
  const entries = orElse(() => Object.entries(JSON.parse(record ?? '{}') as object), []);
  const unnamed = entries.map(([id, version]) => [FINGERPRINT.test(id) ? id : fnv1a32(id), version]);
  return entries.length > 0 ? JSON.stringify(Object.fromEntries(unnamed)) : null;
}

/** The phone's key-value stores. Everything answers at once; opening happens here, before the first screen. */
export function createStores({ keyValue, removeVaultDatabase, forgetPictures }: StorePorts) {
  const bootKv: KvStore = keyValue.open(BOOT_KV_ID);
  let mode: KvMode = 'encrypted';
  let general: KvStore = memoryKv();
  let vault: KvStore | null = null;
  let cache: KvStore | null = null;
  let openKey: VaultKey | null = null;
  let installId: string | null = null;
  let adapterPaused = false;

  function attachVault(key: VaultKey): KvStore {
    const { unopened, ...known } = key;
    if (unopened) replaceStores(known);
    vault = keyValue.open(VAULT_KV_ID, key.kvKey);
    cache = keyValue.open(CACHE_KV_ID, key.kvKey);
    openKey = known;
    return vault;
  }

  /**
   * The first opening after an account switch. Of all that the earlier owner has left, only the language stays, and that
   * somebody has passed the first set-up, without saying who.
   */
  function replaceStores(key: VaultKey): void {
    const language = general.getString(APP_LANGUAGE_KEY);
    const firstRuns = withoutNames(general.getString(FIRST_RUN_RECORD_KEY));
    forgetPictures();
    destroyVaultKv();
    destroyGeneralKv();
    if (language === 'ar' || language === 'en') general.set(APP_LANGUAGE_KEY, language);
    if (firstRuns) general.set(FIRST_RUN_RECORD_KEY, firstRuns);
    if (installId) storeVaultKey(installId, key);
  }

  function openGeneral(id: string): void {
    const { kvKey } = loadOrCreateDeviceKey(id, () => keyValue.delete(GENERAL_KV_ID));
    general = keyValue.open(GENERAL_KV_ID, kvKey);
  }

  const deleteVaultFiles = (): void => [VAULT_KV_ID, CACHE_KV_ID].forEach(keyValue.delete);

  function openVaultKv(ownerId: string, { legacy = false } = {}): KvStore {
    if (mode !== 'encrypted') return (vault ??= memoryKv());
    if (vault && openKey?.ownerId === ownerId) return vault;
    if (!installId) throw new Error('vault_not_initialised');
    const stored = readVaultKey(installId);
    if (stored && stored.ownerId !== ownerId) throw new Error('vault_owned_by_another_account');
    if (stored) return attachVault(stored);
    deleteVaultFiles();
    removeVaultDatabase();
    return attachVault(createVaultKey(ownerId, installId, { legacy }));
  }

  function splitOlderStore(): void {
    try {
      migrateLegacyKv({
        boot: bootKv,
        general,
        legacyExists: (id) => keyValue.exists(id),
        openLegacy: (id) => keyValue.open(id),
        openVaultFor: (ownerId) => openVaultKv(ownerId, { legacy: true }),
        deleteStore: (id) => keyValue.delete(id),
      });
    } catch (error) {
      if (error instanceof KeychainLockedError) throw error;
      console.warn('[vault] kv migration incomplete, will retry:', messageOf(error));
    }
  }

  function keepInMemory(): void {
    mode = 'memory';
    general = memoryKv();
    vault = memoryKv();
    cache = openKey = null;
  }

  function open(): void {
    if (!getVaultPorts()) {
      // on a phone a plain store would keep the session readable for ever
      if (isPhoneRuntime()) return keepInMemory();
      mode = 'legacy';
      general = vault = keyValue.open(LEGACY_KV_ID);
      return;
    }
    try {
      const legacyNonEmpty = keyValue.exists(LEGACY_KV_ID) && keyValue.open(LEGACY_KV_ID).getAllKeys().length > 0;
      const hasGeneral = keyValue.exists(GENERAL_KV_ID);
      installId = ensureInstall(bootKv, { legacyNonEmpty, hasGeneral }).installId;
      openGeneral(installId);
      vault = cache = openKey = null;
      mode = 'encrypted';
      splitOlderStore();
      const key = vault ? null : readVaultKey(installId);
      if (key) attachVault(key);
    } catch (error) {
      if (!(error instanceof KeychainLockedError)) {
        console.warn('[vault] encrypted storage unavailable:', messageOf(error));
      }
      keepInMemory();
    }
  }

  const storeOf = (key: string): KvStore => (mode !== 'legacy' && key in BOOT_KEY_TYPES ? bootKv : general);

  /** Sends each key to the boot or the general store. Holds no store itself: they are replaced while the app runs. */
  const storage: KvStore = {
    getString: (key) => storeOf(key).getString(key),
    getNumber: (key) => storeOf(key).getNumber(key),
    getBoolean: (key) => storeOf(key).getBoolean(key),
    set: (key, value) => storeOf(key).set(key, value),
    remove: (key) => storeOf(key).remove(key),
    contains: (key) => storeOf(key).contains(key),
    getAllKeys: () => general.getAllKeys(),
    clearAll: () => general.clearAll(),
  };

  function vaultForSession(text: string): void {
    const owner = authBlobOwner(text);
    if (!owner) return;
    try {
      openVaultKv(owner, { legacy: true });
    } catch (error) {
      console.warn('[vault] could not open the vault for this session:', messageOf(error));
    }
  }

  /** Keeps the session store. Works on the vault itself, also while an owner looks at the app as somebody else. */
  const vaultKvAdapter = {
    getItem: (key: string): string | null => vault?.getString(key) ?? null,
    setItem(key: string, text: string): void {
      if (adapterPaused) return;
      if (!vault && key === 'tarvo-auth') vaultForSession(text);
      if (!vault) return;
      const owner = key === 'tarvo-auth' && mode === 'encrypted' ? authBlobOwner(text) : null;
      if (owner && openKey && openKey.ownerId !== owner) {
        console.warn("[vault] refusing to store another account's session in this vault");
        return;
      }
      vault.set(key, text);
    },
    removeItem: (key: string): void => void vault?.remove(key),
  };

  function clearQuietly(store: KvStore | null): void {
    try {
      store?.clearAll();
    } catch {
      // the store is deleted or forgotten next
    }
  }

  function destroyVaultKv(): void {
    if (mode === 'legacy') return VAULT_KEYS.forEach((key) => general.remove(key));
    clearQuietly(vault);
    vault = mode === 'memory' ? memoryKv() : null;
    cache = openKey = null;
    if (mode !== 'encrypted') return;
    try {
      deleteVaultFiles();
    } catch (error) {
      console.warn('[vault] could not delete the vault KV file:', messageOf(error));
    }
  }

  function destroyGeneralKv(): void {
    if (mode === 'legacy') {
      const kept = (key: string) => key in BOOT_KEY_TYPES || VAULT_KEYS.includes(key);
      for (const key of general.getAllKeys()) if (!kept(key)) general.remove(key);
      return;
    }
    clearQuietly(general);
    general = memoryKv();
    if (mode !== 'encrypted' || !installId) return;
    try {
      keyValue.delete(GENERAL_KV_ID);
    } catch {
      // the new key makes what is left unreadable
    }
    try {
      general = keyValue.open(GENERAL_KV_ID, rotateDeviceKey(installId).kvKey);
    } catch {
      // the memory store stays
    }
  }

  open();

  return {
    storage,
    bootKv,
    vaultKvAdapter,
    openVaultKv,
    kvMode: () => mode,
    currentInstallId: () => installId,
    getOpenVaultKey: () => openKey,
    /** Per-account records; null while no vault is open. */
    getVaultKv: (): KvStore | null => viewAsKv() ?? vault,
    /** For the query cache alone. */
    getCacheKv: (): KvStore | null => viewAsKv() ?? cache ?? vault,
    closeVaultKv(): void {
      if (mode === 'legacy') return;
      vault = mode === 'memory' ? memoryKv() : null;
      cache = openKey = null;
    },
    destroyVaultKv,
    destroyGeneralKv,
    /** Answers whether storage is encrypted now. */
    reopenAfterUnlock(): boolean {
      if (mode === 'memory') open();
      return mode === 'encrypted';
    },
    /** While the phone is being wiped, a late write of the session must not make a new vault for it. */
    pauseVaultAdapter(paused: boolean): void {
      adapterPaused = paused;
    },
  };
}
