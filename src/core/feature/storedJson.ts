import type { KvStore } from '@/core/storage/memoryKv';
import { getVaultKv } from '@/core/storage/storage';
import { parseJson } from '@/core/storage/vault';

export interface StoredJson<Value> {
  /** Null when nothing is stored, or nothing that can be read. */
  get(): Value | null;
  /** Answers whether it was stored. */
  set(value: Value): boolean;
  remove(): void;
}

/**
 * One small value in the employee's vault: it outlasts a restart and goes with their data. `read` checks what an older
 * build may have left. Nothing here throws.
 */
export function storedJson<Value>(
  key: string,
  read: (stored: unknown) => Value | null,
  kv: () => KvStore | null = getVaultKv,
): StoredJson<Value> {
  function attempt<Result>(work: (store: KvStore) => Result): Result | null {
    try {
      const store = kv();
      return store && work(store);
    } catch {
      return null;
    }
  }
  return {
    get: () =>
      attempt((store) => {
        const stored = parseJson(store.getString(key)) ?? null;
        return stored === null ? null : read(stored);
      }),
    set: (value) =>
      attempt((store) => {
        store.set(key, JSON.stringify(value));
        return true;
      }) ?? false,
    remove: () => void attempt((store) => store.remove(key)),
  };
}
