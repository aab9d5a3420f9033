import { orElse } from '@/core/async/quietly';
import type { KvStore } from '@/core/storage/memoryKv';
import { storage } from '@/core/storage/storage';
import { recordOf } from '@/core/sync/record';

export const FIRST_RUN_RECORD_KEY = 'firstrun.done.v1';
/** After these the employee goes through setup again. */
export const FIRST_RUN_RESET_REASONS: readonly string[] = ['terminated', 'revoked'];

/** The completed version by employee. */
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
  const version = employeeId ? readRecord(store)[employeeId] : 0;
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
  if (!employeeId || !Object.hasOwn(record, employeeId)) return;
  delete record[employeeId];
  writeRecord(store, record);
}
