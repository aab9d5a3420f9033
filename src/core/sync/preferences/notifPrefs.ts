import type { KvStore } from '@/core/storage/memoryKv';
import { storage } from '@/core/storage/storage';
import { parseJson } from '@/core/storage/vault';

import { isRecord, type JsonRecord, recordOf } from '../record';

/** `categories`, `quiet_hours` and `training_streak`, as the server has them and as a change names them. */
export type NotifPrefs = JsonRecord;

/** The phone's copy of what the employee is told of, and when. */
const KEY = 'prefs.notifications.v1';
/** Changed preferences that could neither be queued nor sent, as one record. */
export const PENDING_PREFS_KEY = 'prefs.pending.v1';

/** Both are the employee's own, but lie in the general store, which outlives a sign-out. */
export function forgetPrefs(general: Pick<KvStore, 'remove'>): void {
  for (const key of [KEY, PENDING_PREFS_KEY]) general.remove(key);
}

/** Categories change one by one, and quiet hours may be given as null. What a change does not name stays. */
export function mergeNotifPrefs(current: unknown, change: NotifPrefs): NotifPrefs {
  const { categories, quiet_hours: quietHours, training_streak: streak } = change;
  const before = recordOf(current);
  return {
    ...before,
    ...(isRecord(categories) ? { categories: { ...recordOf(before['categories']), ...categories } } : {}),
    ...(quietHours === undefined ? {} : { quiet_hours: quietHours || null }),
    ...(typeof streak === 'boolean' ? { training_streak: streak } : {}),
  };
}

export function createNotifPrefs(kv: Pick<KvStore, 'getString' | 'set'>) {
  /** Null before the first bootstrap. */
  const readLocalNotifPrefs = (): unknown => parseJson(kv.getString(KEY)) ?? null;
  const writeLocalNotifPrefs = (prefs: NotifPrefs): void => kv.set(KEY, JSON.stringify(prefs));

  return {
    readLocalNotifPrefs,
    writeLocalNotifPrefs,
    /** Shows a change at once, before the server has it. */
    saveLocalNotifPrefs(change: NotifPrefs): void {
      if (Object.keys(mergeNotifPrefs({}, change)).length === 0) return;
      try {
        writeLocalNotifPrefs(mergeNotifPrefs(readLocalNotifPrefs(), change));
      } catch {
        // the change itself is on its way, and the next bootstrap brings it back
      }
    },
  };
}

export const { readLocalNotifPrefs, writeLocalNotifPrefs, saveLocalNotifPrefs } = createNotifPrefs(storage);
