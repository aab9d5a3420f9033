import { clock } from '@/platform/clock/clock';
import type { Database } from '@/platform/db/port';

import { databaseState, getDb, vaultWritable } from './offlineDb';
import { getOfflineOwner } from './offlineOwner';

/** What everything that keeps rows on the phone stands on. Tests have their own, from `createMemoryVault`. */
export interface Vault {
  getDb(): Database;
  vaultWritable(): boolean;
  databaseState(): object;
  owner(): string | null;
  now(): number;
}

export const vault: Vault = { getDb, vaultWritable, databaseState, owner: getOfflineOwner, now: clock.now };

/** Every stored time has this form, so that SQL can compare them as text. */
export const isoTime = (ms: number): string => new Date(ms).toISOString();

/** Nothing for a text that was cut off or never was JSON: one bad row must not hide the others. */
export function parseJson(text: string | null | undefined): unknown {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return undefined;
  }
}
