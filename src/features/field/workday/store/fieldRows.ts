import { orElse } from '@/core/async/quietly';
import { DAY_MS } from '@/core/format/days';
import { getDb } from '@/core/storage/offlineDb';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { LOCAL_IS_OPEN, type LocalTable } from '@/core/storage/schema';
import { isoTime } from '@/core/storage/vault';
import { type LocalRow, parseLocalRow } from '@/core/sync/outbox/localRows';
import { clock } from '@/platform/clock/clock';

const KEEP_SYNCED_MS = 7 * DAY_MS;

export const nowIso = (): string => isoTime(clock.now());

function firstRow<Data>(sql: string, values: readonly string[]): LocalRow<Data> | null {
  const owner = getOfflineOwner();
  const row = owner && getDb().first<LocalRow<string>>(sql, [owner, ...values]);
  return row ? parseLocalRow<Data>(row) : null;
}

/** By the phone's id or the server's. Two of the phone's days can be one on the server: the open one is meant then. */
export const findLocal = <Data>(table: LocalTable, id: string): LocalRow<Data> | null =>
  // the plus keeps SQLite from walking all rows of the owner
  firstRow(
    `SELECT * FROM ${table} WHERE +owner_id = ?1 AND (id = ?2 OR server_id = ?2) ORDER BY ${LOCAL_IS_OPEN} DESC LIMIT 1`,
    [id],
  );

export const findOpenLocal = <Data>(table: LocalTable): LocalRow<Data> | null =>
  firstRow(`SELECT * FROM ${table} WHERE owner_id = ? AND ${LOCAL_IS_OPEN} ORDER BY updated_at DESC LIMIT 1`, []);

/** Deletes the rows that the server has had for a week. */
export function pruneSyncedLocalRows(table: LocalTable, ownerId = getOfflineOwner()): void {
  if (ownerId !== getOfflineOwner()) return;
  const sql = `DELETE FROM ${table} WHERE owner_id = ? AND updated_at < ? AND sync_status = 'synced'`;
  orElse(() => getDb().run(sql, [ownerId, isoTime(clock.now() - KEEP_SYNCED_MS)]), 0);
}
