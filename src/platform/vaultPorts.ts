import type { Random } from './random/port';
import { random } from './random/random';
import type { SecureStore } from './secure-store/port';
import { secureStore } from './secure-store/secureStore';

/** What the storage core needs of its host before anything else. */
export interface VaultPorts {
  secureStore: SecureStore;
  crypto: Random;
}

export const hostVaultPorts: VaultPorts = { secureStore, crypto: random };
