import type { SecureStore } from '@/platform/secure-store/port';

import { randomBytesHex, randomKeyB64url } from './randomValues';
import { getVaultPorts } from './vaultPorts';

/** Key of the store that belongs to the phone. */
export interface DeviceKey {
  kvKey: string;
}

/** Keys of the one account that owns the phone's data. */
export interface VaultKey {
  ownerId: string;
  kvKey: string;
  /** 64 hexadecimal digits. */
  dbKey: string;
  /** Made for an owner that no card sign-in confirmed. */
  legacy?: boolean;
  /** Stored by an account switch, and no store was opened with it yet: what they hold is the earlier owner's. */
  unopened?: boolean;
}

const DEVICE_ENTRY = 'tarvo.device-key.v1';
const VAULT_ENTRY = 'tarvo.vault-key.v1';

/** The fast key-value storage takes at most 32 bytes. */
const newKvKey = () => randomKeyB64url(24);

function secureStore(): SecureStore {
  const ports = getVaultPorts();
  if (!ports) throw new Error('crypto_unavailable');
  return ports.secureStore;
}

/** A record of another install is none: its stores are gone, or not ours to open. */
function read<T>(entry: string, installId: string): T | null {
  const text = secureStore().getSync(entry);
  if (!text) return null;
  const record = JSON.parse(text) as T & { installId: string };
  return record.installId === installId ? record : null;
}

/** The install that has stored the device key; null when there is none. */
export function installOfDeviceKey(): string | null {
  const text = secureStore().getSync(DEVICE_ENTRY);
  return text ? (JSON.parse(text) as { installId: string }).installId : null;
}

const write = (entry: string, record: object) => secureStore().setSync(entry, JSON.stringify(record));

export function rotateDeviceKey(installId: string): DeviceKey {
  const key = { kvKey: newKvKey() };
  write(DEVICE_ENTRY, { installId, ...key });
  return key;
}

/** `onCreate` runs before a new key is used: whatever an older key has left is unreadable from then on. */
export function loadOrCreateDeviceKey(installId: string, onCreate?: () => void): DeviceKey {
  const stored = read<DeviceKey>(DEVICE_ENTRY, installId);
  if (stored) return { kvKey: stored.kvKey };
  onCreate?.();
  return rotateDeviceKey(installId);
}

export function readVaultKey(installId: string): VaultKey | null {
  const stored = read<VaultKey>(VAULT_ENTRY, installId);
  if (!stored) return null;
  const { ownerId, kvKey, dbKey, legacy, unopened } = stored;
  return { ownerId, kvKey, dbKey, ...(legacy ? { legacy } : {}), ...(unopened ? { unopened } : {}) };
}

/** Not stored yet: an account switch first builds the next database with it. */
export function mintVaultKey(ownerId: string, { legacy = false } = {}): VaultKey {
  const key = { ownerId, kvKey: newKvKey(), dbKey: randomBytesHex(32) };
  return legacy ? { ...key, legacy } : key;
}

export const storeVaultKey = (installId: string, key: VaultKey): void => write(VAULT_ENTRY, { installId, ...key });

export function createVaultKey(ownerId: string, installId: string, options: { legacy?: boolean } = {}): VaultKey {
  const key = mintVaultKey(ownerId, options);
  storeVaultKey(installId, key);
  return key;
}

export const deleteVaultKey = (): void => secureStore().deleteSync(VAULT_ENTRY);
export const deleteDeviceKey = (): void => secureStore().deleteSync(DEVICE_ENTRY);

export function shredAllKeysSync(): void {
  deleteVaultKey();
  deleteDeviceKey();
}
