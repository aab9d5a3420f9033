import { createEmitter } from '@/core/async/emitter';
import { abortAllBffRequests } from '@/core/net/bff';
import { clearAppIconBadge } from '@/core/push/badge';
import { dropPushToken, unregisterNotifications } from '@/core/push/pushToken';
import { LEGACY_DB_NAME, VAULT_DB_NAME, VAULT_NEXT_DB_NAME } from '@/core/storage/databaseFiles';
import { deleteDeviceKey, deleteVaultKey, readVaultKey } from '@/core/storage/keyStore';
import { MEDIA_DIR_NAME } from '@/core/storage/media';
import { clearPersistedQueryCache, queryClient } from '@/core/storage/queryCache';
import { CACHE_KV_ID, type createStores, VAULT_KV_ID } from '@/core/storage/stores';
import { PLAIN_FOLDERS } from '@/core/storage/vaultFiles';
import { unregisterBackgroundSync } from '@/core/sync/backgroundSync';
import { forgetPrefs } from '@/core/sync/preferences/notifPrefs';
import type { Databases } from '@/platform/db/port';
import type { Files } from '@/platform/files/port';
import type { KeyValue } from '@/platform/key-value/store';
import { clearPhotos } from '@/platform/photo/clearPhotos';

import { setEntitlements } from '../entitlements';
import { forgetPasswordsAfter } from '../saved-accounts/savedPasswords';
import type { useAuthStore } from '../sessionStore';
import type { clearRefreshToken, loadRefreshToken } from '../tokens/credential';
import { bumpSessionGeneration } from '../tokens/credentialLock';
import { stopTrackingTaskOnly } from '../tracking';
import { useVaultStatus } from '../vaultStatus';
import { clearUrlCache } from './urlCache';
import type { Wipe, WipeRecords } from './wipeRecords';

/** The parts of the phone that hold an employee's data. */
export interface WipedPhone {
  stores: Pick<
    ReturnType<typeof createStores>,
    'storage' | 'currentInstallId' | 'closeVaultKv' | 'destroyVaultKv' | 'destroyGeneralKv'
  >;
  keyValue: Pick<KeyValue, 'exists'>;
  databases: Pick<Databases, 'exists'>;
  deleteDatabases(): void;
  files: Pick<Files, 'exists' | 'remove'>;
  credential: { clearRefreshToken: typeof clearRefreshToken; loadRefreshToken: typeof loadRefreshToken };
  session: Pick<typeof useAuthStore, 'getState'>;
  records: Pick<WipeRecords, 'retryPendingWipeReceipt'>;
}

const MEDIA_DIR = `documents/${MEDIA_DIR_NAME}` as const;

const timers = createEmitter();

/** `cancel` runs in every wipe, for work that would come back to data that is gone. Returns the function that takes it back. */
export const registerWipeTimerCanceller = timers.on;

/** What each step of a wipe does. Every one of them may be repeated. */
export function createWipeSteps(phone: WipedPhone) {
  const { stores, files, credential, session } = phone;
  return {
    unregisterBackgroundSync,
    stopLocation: stopTrackingTaskOnly,
    cancelTimers: () => timers.emit(),
    abortRequests: abortAllBffRequests,
    deleteVaultKey,
    deleteDeviceKey,
    clearRefreshToken: () => credential.clearRefreshToken(),
    deleteDatabases() {
      stores.closeVaultKv(); // without its key nobody can open the database anew before the wipe has ended
      phone.deleteDatabases();
    },
    deleteViewTemp() {
      for (const folder of PLAIN_FOLDERS) files.remove(folder);
    },
    clearPhotos,
    deleteMedia: () => files.remove(MEDIA_DIR),
    clearUrlCache,
    destroyVaultKv: stores.destroyVaultKv,
    destroyGeneralKv: stores.destroyGeneralKv,
    forgetPrefs: () => forgetPrefs(stores.storage),
    clearQueryCache() {
      queryClient.clear();
      clearPersistedQueryCache();
    },
    storeLogout() {
      bumpSessionGeneration(); // a late verdict on this session must not end the next one
      session.getState().logout();
    },
    clearEntitlements: () => setEntitlements(null),
    forgetPasswords: forgetPasswordsAfter,
    unregisterNotifications,
    dropPushToken,
    clearAppIconBadge,
    postWiped: () => phone.records.retryPendingWipeReceipt(),
    setSignedOut: ({ reason, level }: Wipe) => useVaultStatus.setState({ signedOut: { reason, wipe: level } }),
  } satisfies Record<string, (wipe: Wipe) => unknown>;
}

export type WipeSteps = Record<keyof ReturnType<typeof createWipeSteps>, (wipe: Wipe) => unknown>;

/** Whether nothing is left that could be read. Some of the steps keep their failure to themselves. */
export async function isPhoneClean({ stores, keyValue, databases, files, credential }: WipedPhone): Promise<boolean> {
  const installId = stores.currentInstallId();
  if (installId && readVaultKey(installId)) return false;
  if ([VAULT_DB_NAME, VAULT_NEXT_DB_NAME, LEGACY_DB_NAME].some(databases.exists)) return false;
  if ([...PLAIN_FOLDERS, MEDIA_DIR].some(files.exists)) return false;
  if ([VAULT_KV_ID, CACHE_KV_ID].some(keyValue.exists)) return false;
  return (await credential.loadRefreshToken()).status === 'absent';
}
