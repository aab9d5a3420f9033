import { orElse } from '@/core/async/quietly';
import type { KvStore } from '@/core/storage/memoryKv';
import { storage } from '@/core/storage/storage';
import { FIRST_RUN_RECORD_KEY } from '@/core/storage/stores';
import { recordOf } from '@/core/sync/record';

import { fnv1a32 } from '../saved-accounts/fnv1a32';

/** After these the employee goes through setup again. */
export const FIRST_RUN_RESET_REASONS: readonly string[] = ['terminated', 'revoked'];

/** The completed version by employee; by the fingerprint of the id after the phone has changed hands. */
export type FirstRunRecord = Record<string, unknown>;

const readRecord = (store: KvStore): FirstRunRecord =>
  orElse(() => ({ ...recordOf(JSON.parse(store.getString(FIRST_RUN_RECORD_KEY) ?? '{}')) }), {});

function writeRecord(store: KvStore, record: FirstRunRecord): void {
  try {
    store.set(FIRST_RUN_RECORD_KEY, JSON.stringify(record));
  } catch {
    // the employee sees setup once more
  }
}

/** The version of first-run setup that an employee has completed on this phone; 0 for none. */
export function readFirstRunDone(employeeId: string | null | undefined, store: KvStore = storage): number {
  const record = readRecord(store);
  const version = employeeId ? (record[employeeId] ?? record[fnv1a32(employeeId)]) : 0;
  return typeof version === 'number' && Number.isFinite(version) && version > 0 ? version : 0;
}

/** Raises the employee's version, and never lowers it. */
export function rememberFirstRunDone(
  employeeId: string | null | undefined,
  version: number,
  store: KvStore = storage,
): void {
  if (!employeeId || !(version > readFirstRunDone(employeeId, store))) return;
  writeRecord(store, { ...readRecord(store), [employeeId]: version });
}

export function forgetFirstRunDone(employeeId: string | null | undefined, store: KvStore = storage): void {
  const record = readRecord(store);
  const keys = employeeId ? [employeeId, fnv1a32(employeeId)].filter((key) => Object.hasOwn(record, key)) : [];
  if (keys.length === 0) return;
  for (const key of keys) delete record[key];
  writeRecord(store, record);
}
