import type { KvStore } from './memoryKv';

export const LEGACY_KV_ID = 'tarvo-app-storage';
export const LEGACY_SECURE_CACHE_ID = 'tarvo-app-secure-cache';

type ValueType = 'string' | 'number' | 'boolean';

/** Keys that must be readable before the secure store is. */
export const BOOT_KEY_TYPES: Readonly<Record<string, ValueType>> = {
  'tarvo-device-id': 'string',
  'tarvo-launch-tagline-index': 'number',
};
/** The older store's keys that do not hold text. */
export const LEGACY_VALUE_TYPES: Readonly<Record<string, ValueType>> = { ...BOOT_KEY_TYPES };
/** Keys that belong to the account. */
export const VAULT_KEYS: readonly string[] = ['tarvo-auth', 'offline_owner_id'];
export const QUERY_CACHE_PREFIX = 'tarvo-query-cache';
export const KV_MIGRATION_MARKER = 'migr.kv';

/** The owner of a persisted session. */
export function authBlobOwner(text: string | null | undefined): string | null {
  if (!text) return null;
  try {
    const id = (JSON.parse(text) as { state?: { user?: { id?: unknown } } } | null)?.state?.user?.id;
    return typeof id === 'string' && id ? id : null;
  } catch {
    return null;
  }
}

export function readTyped(
  store: KvStore,
  key: string,
  type: ValueType = LEGACY_VALUE_TYPES[key] ?? 'string',
): string | number | boolean | undefined {
  if (type === 'number') return store.getNumber(key);
  return type === 'boolean' ? store.getBoolean(key) : store.getString(key);
}

export function copyTyped(from: KvStore, to: KvStore, key: string, type?: ValueType): boolean {
  const value = readTyped(from, key, type);
  if (value === undefined) return false;
  to.set(key, value);
  return true;
}

interface SplitPorts {
  boot: KvStore;
  general: KvStore;
  legacyExists(id: string): boolean;
  openLegacy(id: string): KvStore;
  openVaultFor(ownerId: string): KvStore;
  deleteStore(id: string): void;
}

function split({ boot, general, openLegacy, openVaultFor }: SplitPorts): void {
  const legacy = openLegacy(LEGACY_KV_ID);
  const keys = legacy.getAllKeys();
  if (general.getAllKeys().length > 0) general.clearAll(); // the rest of a split that did not end
  for (const key of keys) if (key in BOOT_KEY_TYPES) copyTyped(legacy, boot, key);

  const owner = authBlobOwner(legacy.getString('tarvo-auth'));
  if (owner) {
    const vault = openVaultFor(owner);
    for (const key of VAULT_KEYS) copyTyped(legacy, vault, key, 'string');
  }

  const others = keys.filter(
    (key) => !(key in BOOT_KEY_TYPES) && !VAULT_KEYS.includes(key) && !key.startsWith(QUERY_CACHE_PREFIX),
  );
  const copied = others.filter((key) => copyTyped(legacy, general, key, 'string'));
  const lost = copied.filter((key) => !general.contains(key)).length;
  if (lost > 0) throw new Error(`kv_migration_verify_failed:${lost}`);
}

/** Divides the single plain store of older builds, once. Until it has ended well, the older store stays as it was. */
export function migrateLegacyKv(ports: SplitPorts): 'nothing_to_do' | 'migrated' {
  const { boot, legacyExists, deleteStore } = ports;
  if (boot.getString(KV_MIGRATION_MARKER) === 'done') return 'nothing_to_do';
  if (legacyExists(LEGACY_KV_ID)) {
    split(ports);
    deleteStore(LEGACY_KV_ID);
  }
  if (legacyExists(LEGACY_SECURE_CACHE_ID)) deleteStore(LEGACY_SECURE_CACHE_ID);
  boot.set(KV_MIGRATION_MARKER, 'done');
  return 'migrated';
}
