import { createMMKV, deleteMMKV, existsMMKV } from 'react-native-mmkv';

import type { KeyValue } from './store';

/** The package calls this on every store whenever the app comes to the front: on a deleted one it ends the app. */
const QUIET = { checkContentChanged: { value: () => undefined } };

export const keyValue: KeyValue = {
  open(id, encryptionKey) {
    // or it would begin empty after a sudden loss of power
    const plain = { id, recoveryStrategy: 'recover-on-error' } as const;
    const store = createMMKV(encryptionKey ? { id, encryptionKey, encryptionType: 'AES-256' } : plain);
    return Object.defineProperties(store, QUIET);
  },
  exists: (id) => existsMMKV(id),
  delete: (id) => void deleteMMKV(id),
};
