import { createMMKV, deleteMMKV, existsMMKV } from 'react-native-mmkv';

import type { KeyValue } from './store';

export const keyValue: KeyValue = {
  open: (id, encryptionKey) => createMMKV(encryptionKey ? { id, encryptionKey, encryptionType: 'AES-256' } : { id }),
  exists: (id) => existsMMKV(id),
  delete: (id) => void deleteMMKV(id),
};
