import { type StoredJson, storedJson } from '@/core/feature/storedJson';
import { storage } from '@/core/storage/storage';
import { ownerScopedKey } from '@/core/sync/policy';

/** One employee's value in the general store, which a task can read without a session and which outlasts a sign-out. */
export const generalJson = <Value>(
  key: string,
  owner: string | null | undefined,
  read: (stored: unknown) => Value | null,
): StoredJson<Value> => storedJson(ownerScopedKey(key, owner), read, () => storage);
