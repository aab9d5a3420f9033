import type { Database } from '@/platform/db/port';

import { ownerKeepsMoney } from './storedBootstrap';
import { isoTime, parseJson, type Vault, vault as phone } from './vault';
import { textWithoutMoney } from './withoutMoney';

export const READ_CACHE_MAX_ENTRIES = 60;
/** For all of one owner's answers, and so also for the largest. */
export const READ_CACHE_MAX_BYTES = 2_097_152;
export const LOCAL_MAX_ENTRIES = 200;

const LOCAL = 'local:';

/** Who comes to an event changes by the minute. */
const NO_CACHE: readonly RegExp[] = [/^\/events\/[^/?]+\/rsvps(\?|$)/];
export const cacheable = (key: string): boolean => !NO_CACHE.some((pattern) => pattern.test(key));

/** The least recently used entries that are over the limit of their kind. */
const OVERFLOW = `
  SELECT key FROM (
    SELECT key, substr(key, 1, ${LOCAL.length}) = '${LOCAL}' AS is_local,
      count(*) OVER recent AS place, sum(bytes) OVER recent AS total
    FROM vault_read_cache WHERE owner_id = ?
    WINDOW recent AS (
      PARTITION BY substr(key, 1, ${LOCAL.length}) = '${LOCAL}'
      ORDER BY used_at DESC, received_at DESC ROWS UNBOUNDED PRECEDING
    )
  )
  WHERE CASE WHEN is_local THEN place > ${LOCAL_MAX_ENTRIES}
    ELSE place > ${READ_CACHE_MAX_ENTRIES} OR total > ${READ_CACHE_MAX_BYTES} END`;

interface Ports extends Vault {
  /** Whether the company's money may lie on this employee's phone. */
  keepsMoney(ownerId: string): boolean;
}

/** What screens last read from the servers, to have something to show without a network. Nothing here throws. */
export function createReadCache({ getDb, vaultWritable, now, ...ports }: Ports) {
  const canUse = (ownerId: string | null, key: string): ownerId is string =>
    Boolean(ownerId) && cacheable(key) && vaultWritable();

  /**
   * What was read since the last answer was stored, which notes it: a write of its own would wait for the disk, and
   * screens read while they are drawn. It goes with the database that was read.
   */
  const uses = new WeakMap<Database, Map<string, readonly [usedAt: string, ownerId: string, key: string]>>();

  function noteUse(db: Database, ownerId: string, key: string): void {
    const noted = uses.get(db) ?? new Map();
    uses.set(db, noted.set(`${ownerId} ${key}`, [isoTime(now()), ownerId, key]));
  }

  function writeUses(db: Database): void {
    for (const use of uses.get(db)?.values() ?? [])
      db.run('UPDATE vault_read_cache SET used_at = ? WHERE owner_id = ? AND key = ?', use);
    uses.delete(db);
  }

  function drop(ownerId: string | null, key: string, where: string): void {
    if (!ownerId || !key || !vaultWritable()) return;
    try {
      getDb().run(`DELETE FROM vault_read_cache WHERE owner_id = ?1 AND ${where}`, [ownerId, key]);
    } catch {
      // the entries are replaced by the next answer
    }
  }

  return {
    readCached(ownerId: string | null, key: string): { body: unknown; received_at: string } | null {
      if (!canUse(ownerId, key)) return null;
      try {
        const db = getDb();
        const row = db.first<{ body: string; received_at: string }>(
          'SELECT body, received_at FROM vault_read_cache WHERE owner_id = ? AND key = ?',
          [ownerId, key],
        );
        const body = parseJson(row?.body);
        if (!row || body === undefined) return null;
        noteUse(db, ownerId, key);
        return { body, received_at: row.received_at };
      } catch {
        return null;
      }
    },
    /**
     * Answers whether it was stored. `ownMoney`: its amounts are the employee's own work, as are those of the phone's own
     * records, and stay whole whatever their role.
     */
    writeCached(
      ownerId: string | null,
      key: string,
      body: unknown,
      receivedAt = isoTime(now()),
      ownMoney = key.startsWith(LOCAL),
    ): boolean {
      if (!canUse(ownerId, key)) return false;
      try {
        const isWhole = ownMoney || ports.keepsMoney(ownerId);
        const text = isWhole ? JSON.stringify(body ?? null) : textWithoutMoney(body);
        const bytes = 2 * text.length;
        if (bytes > READ_CACHE_MAX_BYTES) return false;
        const db = getDb();
        db.transaction(() => {
          writeUses(db);
          db.run(
            `INSERT OR REPLACE INTO vault_read_cache (owner_id, key, body, bytes, received_at, used_at)
             VALUES (?, ?, ?, ?, ?, ?)`,
            [ownerId, key, text, bytes, receivedAt, isoTime(now())],
          );
          db.run(`DELETE FROM vault_read_cache WHERE owner_id = ? AND key <> ? AND key IN (${OVERFLOW})`, [
            ownerId,
            key,
            ownerId,
          ]);
        });
        return true;
      } catch {
        return false;
      }
    },
    dropCached: (ownerId: string | null, keyPrefix: string): void =>
      drop(ownerId, keyPrefix, 'substr(key, 1, length(?2)) = ?2'),
    /** Those whose key passes the test. What was typed on the phone stays. */
    dropCachedWhere(ownerId: string | null, isGone: (key: string) => boolean): void {
      if (!ownerId || !vaultWritable()) return;
      try {
        const rows = getDb().all<{ key: string }>('SELECT key FROM vault_read_cache WHERE owner_id = ?', [ownerId]);
        for (const { key } of rows) if (!key.startsWith(LOCAL) && isGone(key)) drop(ownerId, key, 'key = ?2');
      } catch {
        // as above
      }
    },
    /** That key alone: `/posts/1` begins `/posts/12` as well. */
    dropCachedKey: (ownerId: string | null, key: string): void => drop(ownerId, key, 'key = ?2'),
  };
}

export const { readCached, writeCached, dropCached, dropCachedKey, dropCachedWhere } = createReadCache({
  ...phone,
  keepsMoney: ownerKeepsMoney,
});
