import type { Store } from '@/platform/key-value/store';

/** The synchronous interface of every key-value store. */
export type KvStore = Store;

export function memoryKv(): KvStore {
  const entries = new Map<string, string | number | boolean>();
  const get = (key: string, type: string) => {
    const value = entries.get(key);
    return typeof value === type ? (value as never) : undefined;
  };
  return {
    getString: (key) => get(key, 'string'),
    getNumber: (key) => get(key, 'number'),
    getBoolean: (key) => get(key, 'boolean'),
    set: (key, value) => void entries.set(key, value),
    remove: (key) => entries.delete(key),
    contains: (key) => entries.has(key),
    getAllKeys: () => [...entries.keys()],
    clearAll: () => entries.clear(),
  };
}
