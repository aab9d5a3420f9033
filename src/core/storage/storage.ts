import { quietly } from '@/core/async/quietly';
import { databases } from '@/platform/db/databases';
import { keyValue } from '@/platform/key-value/keyValue';
import { clearPhotos } from '@/platform/photo/clearPhotos';

import { VAULT_DB_NAME } from './databaseFiles';
import { createStores } from './stores';

/** The phone's own stores, opened when this module loads. */
export const {
  storage,
  bootKv,
  vaultKvAdapter,
  openVaultKv,
  kvMode,
  currentInstallId,
  getOpenVaultKey,
  getVaultKv,
  getCacheKv,
  closeVaultKv,
  destroyVaultKv,
  destroyGeneralKv,
  reopenAfterUnlock,
  pauseVaultAdapter,
} = createStores({
  keyValue,
  removeVaultDatabase: () => databases.delete(VAULT_DB_NAME),
  forgetPictures: () => void quietly(() => clearPhotos()),
});
