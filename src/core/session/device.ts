import { orElse } from '@/core/async/quietly';
import { LEGACY_DB_NAME, VAULT_DB_NAME } from '@/core/storage/databaseFiles';
import { readVaultKey } from '@/core/storage/keyStore';
import { randomBytesHex } from '@/core/storage/randomValues';
import { LEGACY_KV_ID } from '@/core/storage/splitLegacyStore';
import { bootKv, currentInstallId, getOpenVaultKey, storage } from '@/core/storage/storage';
import type { createStores } from '@/core/storage/stores';
import { databases } from '@/platform/db/databases';
import { keyValue } from '@/platform/key-value/keyValue';

import { fnv1a32 } from './saved-accounts/fnv1a32';
import { useAuthStore } from './sessionStore';

export const DEVICE_ID_KEY = 'tarvo-device-id';
export const DEVICE_ID_VERSION_KEY = 'tarvo-device-id.v';
export const DEVICE_ID_RE = /^[0-9a-f]{32}$/;
const DEVICE_ID_VERSION = 2;

const SEEN_KEY = 'auth.seen.v1';
const MAX_SEEN = 32;

interface DevicePorts {
  stores: Pick<ReturnType<typeof createStores>, 'bootKv' | 'storage' | 'currentInstallId' | 'getOpenVaultKey'>;
  session: Pick<typeof useAuthStore, 'getState'>;
  keyValue: Pick<typeof keyValue, 'exists' | 'open'>;
  databases: Pick<typeof databases, 'exists'>;
}

export function createDevice({ stores, session, keyValue: files, databases: dbs }: DevicePorts) {
  const { bootKv: boot } = stores;

  const cardSessionOnPhone = (): boolean =>
    orElse(() => {
      const { isAuthenticated, sessionKind } = session.getState();
      if (isAuthenticated && sessionKind === 'card') return true;
      const key = stores.getOpenVaultKey();
      return key !== null && !key.legacy;
    }, false);

  function makeDeviceId(): string {
    const id = randomBytesHex(16);
    if (!DEVICE_ID_RE.test(id)) throw new Error('crypto_unavailable');
    boot.set(DEVICE_ID_KEY, id);
    boot.set(DEVICE_ID_VERSION_KEY, DEVICE_ID_VERSION);
    return id;
  }

  /** The employee whose data is on the phone, signed in or not. */
  function phoneOwner(): string | null {
    const storedOwner = () => {
      const install = stores.currentInstallId();
      return install && readVaultKey(install)?.ownerId;
    };
    return (
      orElse(() => stores.getOpenVaultKey()?.ownerId, null) ||
      orElse(storedOwner, null) ||
      orElse(() => session.getState().user?.id, null) ||
      null
    );
  }

  function signedInBefore(): string[] {
    const list: unknown = orElse(() => JSON.parse(boot.getString(SEEN_KEY) ?? '[]'), []);
    return Array.isArray(list) ? list.filter((entry) => typeof entry === 'string') : [];
  }
  const hashOf = (employeeId: string) => fnv1a32(employeeId).padStart(8, '0');

  return {
    cardSessionOnPhone,
    phoneOwner,
    /** The phone's name to the servers. Throws "crypto_unavailable" when it has none and none can be made. */
    getDeviceId({ cardSession = cardSessionOnPhone } = {}): string {
      const id = orElse(() => boot.getString(DEVICE_ID_KEY) ?? stores.storage.getString(DEVICE_ID_KEY), undefined);
      if (!id) return makeDeviceId();
      const isOwn = boot.getNumber(DEVICE_ID_VERSION_KEY) === DEVICE_ID_VERSION;
      // an older build's id is replaced, but not under a session that the server knows by it
      return isOwn || cardSession() ? id : makeDeviceId();
    },
    /** Whether the app has left any data on the phone, an older build of it included. */
    tarvoDataOnPhone: (): boolean =>
      phoneOwner() !== null ||
      orElse(() => dbs.exists(VAULT_DB_NAME) || dbs.exists(LEGACY_DB_NAME), false) ||
      orElse(() => files.exists(LEGACY_KV_ID) && files.open(LEGACY_KV_ID).getAllKeys().length > 0, false),
    hasSignedInBefore: (employeeId: string): boolean => signedInBefore().includes(hashOf(employeeId)),
    markSignedIn(employeeId: string): void {
      const hash = hashOf(employeeId);
      const seen = [...signedInBefore().filter((entry) => entry !== hash), hash].slice(-MAX_SEEN);
      orElse(() => boot.set(SEEN_KEY, JSON.stringify(seen)), undefined);
    },
  };
}

export const { phoneOwner, getDeviceId, tarvoDataOnPhone, hasSignedInBefore, markSignedIn } = createDevice({
  stores: { bootKv, storage, currentInstallId, getOpenVaultKey },
  session: useAuthStore,
  keyValue,
  databases,
});
