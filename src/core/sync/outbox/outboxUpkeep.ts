import { deleteMedia } from '@/core/storage/media';
import type { KvStore } from '@/core/storage/memoryKv';
import { getVaultKv } from '@/core/storage/storage';
import { isoTime, type Vault, vault } from '@/core/storage/vault';
import { STAGED_PURPOSE } from '@/core/storage/vaultFiles';
import type { SqlValue } from '@/platform/db/port';
import { files } from '@/platform/files/files';

import { outboxChanged } from './outbox';

/** Mutations that servers learned to take after phones could already send them. */
const PARK_ONCE_TYPES: readonly string[] = [
  'hr_request.create',
  'outside_invoice.create',
  'team_request.create',
  'document.upload',
  'visit_flag.explain',
  'design_request.create',
  'design_comment.create',
  'profile.photo_set',
];
const PARK_ONCE_KEY = 'outbox.parked-once.v1';
const DAY_MS = 86_400_000;

/** Also what has expired: the employee may send it again, and then with its files. */
const MAY_STILL_BE_SENT = "('pending', 'inflight', 'failed', 'conflict', 'parked', 'expired')";

/** The ids that rows of the owner still wait for. */
const NEEDED = `
  SELECT needed.value FROM sync_outbox AS waiting,
    json_each(CASE WHEN json_valid(waiting.depends_on) THEN waiting.depends_on ELSE '[]' END) AS needed
  WHERE waiting.owner_id = ? AND waiting.status IN ${MAY_STILL_BE_SENT}
    AND needed.value IS NOT NULL`;

const UPLOADED_FROM = `
  SELECT payload ->> 'file_id' FROM sync_outbox
  WHERE operation = 'bff.file_upload' AND json_valid(payload) AND payload ->> 'file_id' IS NOT NULL`;

/** What sends a file of the media folder: a photo names its row, and a recording is named by it. */
const MEDIA_SENDERS = `
  SELECT id FROM sync_outbox UNION ALL
  SELECT payload ->> 'file_id' FROM sync_outbox
  WHERE operation = 'upload_file' AND json_valid(payload) AND payload ->> 'file_id' IS NOT NULL`;

interface Ports extends Pick<Vault, 'getDb' | 'owner' | 'now'> {
  kv(): KvStore | null;
  /** Of the media folder. */
  deleteFiles(localUris: readonly string[]): void;
  outboxChanged(ids: null): void;
}

/** What keeps the queue in order between sends. Each answers how many rows it changed: none without an owner. */
export function createOutboxUpkeep({ getDb, owner, now, kv, deleteFiles, outboxChanged: changed }: Ports) {
  function change(sql: string, params: readonly SqlValue[]): number {
    const count = getDb().run(sql, params);
    if (count > 0) changed(null);
    return count;
  }

  /** Copies of sent files, some of them passports and medical reports, go with the rows that sent them. */
  function deleteStagedCopies(ownerId: string, before: string): void {
    const unused = getDb().all<{ id: string }>(
      `SELECT id FROM vault_files
       WHERE owner_id = ? AND purpose = '${STAGED_PURPOSE}' AND created_at < ? AND id NOT IN (${UPLOADED_FROM})`,
      [ownerId, before],
    );
    if (unused.length === 0) return;
    const ids = JSON.stringify(unused.map(({ id }) => id));
    getDb().run('DELETE FROM vault_file_chunks WHERE file_id IN (SELECT value FROM json_each(?))', [ids]);
    getDb().run('DELETE FROM vault_files WHERE id IN (SELECT value FROM json_each(?))', [ids]);
  }

  /** A phone's camera makes photos of some megabytes, and in a few months they would fill it. */
  function deleteSentMedia(ownerId: string, before: string): void {
    const sent = getDb().all<{ id: string; uri: string }>(
      `SELECT id, local_uri AS uri FROM local_files
       WHERE owner_id = ? AND created_at < ? AND coalesce(outbox_id, id) NOT IN (${MEDIA_SENDERS})`,
      [ownerId, before],
    );
    if (sent.length === 0) return;
    const ids = JSON.stringify(sent.map(({ id }) => id));
    getDb().run('DELETE FROM local_files WHERE id IN (SELECT value FROM json_each(?))', [ids]);
    deleteFiles(sent.map(({ uri }) => uri));
  }

  return {
    expireBffRows(nowMs = now(), ownerId = owner()): number {
      if (!ownerId) return 0;
      return change(
        `UPDATE sync_outbox SET status = 'expired', updated_at = ?
         WHERE owner_id = ? AND kind = 'bff' AND status IN ('pending', 'inflight', 'failed', 'parked') AND expires_at < ?`,
        [isoTime(now()), ownerId, isoTime(nowMs)],
      );
    },
    /** Once for each owner, mutations that an earlier server refused as unknown get another chance. */
    parkUnservedFailedRowsOnce(): number {
      try {
        const ownerId = owner();
        const store = kv();
        if (!ownerId || !store || store.getString(PARK_ONCE_KEY) === ownerId) return 0;
        const count = change(
          `UPDATE sync_outbox SET status = 'parked', last_error = 'parked:bad_request',
             attempt_count = max(attempt_count - 1, 0), next_attempt_at = NULL, updated_at = ?
           WHERE owner_id = ? AND kind = 'bff' AND operation = 'bff.mutation' AND status = 'failed'
             AND last_error = 'final:bad_request' AND entity IN (SELECT value FROM json_each(?))`,
          [isoTime(now()), ownerId, JSON.stringify(PARK_ONCE_TYPES)],
        );
        store.set(PARK_ONCE_KEY, ownerId);
        return count;
      } catch {
        return 0;
      }
    },
    /** With a time, only the rows that were parked until then. */
    releaseParkedOutbox(olderThanIso?: string | null, ownerId = owner()): number {
      if (!ownerId) return 0;
      return change(
        `UPDATE sync_outbox SET status = 'pending', next_attempt_at = NULL, updated_at = ?
         WHERE owner_id = ? AND kind = 'bff' AND status = 'parked' AND updated_at <= ?`,
        [isoTime(now()), ownerId, olderThanIso ?? '9999'],
      );
    },
    /** Puts back what failed for a passing reason. A final refusal or a conflict waits for the user. */
    resetFailedOutbox(ownerId = owner()): number {
      if (!ownerId) return 0;
      return change(
        `UPDATE sync_outbox
         SET status = 'pending', attempt_count = 0, next_attempt_at = NULL, updated_at = ?
         WHERE owner_id = ? AND (kind = 'legacy' AND status IN ('failed', 'conflict')
           OR kind = 'bff' AND status = 'failed' AND last_error LIKE 'transient:%')`,
        [isoTime(now()), ownerId],
      );
    },
    /** The employee has asked to send now: no row sits out its last failure. A time that the server has named still holds. */
    endBackoff(ownerId = owner()): number {
      if (!ownerId) return 0;
      return change(
        `UPDATE sync_outbox SET attempt_count = 0 WHERE owner_id = ? AND status = 'pending' AND attempt_count > 0`,
        [ownerId],
      );
    },
    /** Deletes what was sent long ago, unless a row that may still be sent needs its result. */
    pruneDoneOutbox(days = 7, ownerId = owner()): number {
      if (!ownerId) return 0;
      const before = isoTime(now() - days * DAY_MS);
      return getDb().transaction(() => {
        const count = change(
          `DELETE FROM sync_outbox WHERE owner_id = ? AND status = 'done' AND updated_at < ? AND id NOT IN (${NEEDED})`,
          [ownerId, before, ownerId],
        );
        deleteStagedCopies(ownerId, before);
        deleteSentMedia(ownerId, before);
        return count;
      });
    },
  };
}

export const {
  expireBffRows,
  parkUnservedFailedRowsOnce,
  releaseParkedOutbox,
  resetFailedOutbox,
  endBackoff,
  pruneDoneOutbox,
} = createOutboxUpkeep({
  ...vault,
  kv: getVaultKv,
  deleteFiles: (localUris) => deleteMedia(files, localUris),
  outboxChanged,
});
