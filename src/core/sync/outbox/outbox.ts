import { refuseIfViewing } from '@/core/session/view-as/viewAs';
import { cryptoUuid } from '@/core/storage/randomValues';
import { createRowLists } from '@/core/storage/rowLists';
import { setClause } from '@/core/storage/setClause';
import { isoTime, parseJson, type Vault, vault } from '@/core/storage/vault';

import type { OutboxStatus } from '../policy';

export { cryptoUuid as newUuid } from '@/core/storage/randomValues';

/** Names the handler that sends a row, such as `bff.mutation`. */
export type OutboxOperation = string;

/** One change that a server does not have yet. */
export interface OutboxRow {
  readonly id: string;
  /** What it is about: the type of a mutation, or a record of the field force. */
  readonly entity: string;
  readonly operation: OutboxOperation;
  /** The same at every attempt, so that a server applies the change once. */
  readonly client_uuid: string;
  /** Rows that must be done first. */
  readonly depends_on: readonly string[] | null;
  readonly payload: unknown;
  readonly status: OutboxStatus;
  readonly attempt_count: number;
  readonly last_error: string | null;
  readonly created_at: string;
  readonly updated_at: string;
  readonly owner_id?: string | null;
  /** `bff` rows go to the app API and expire; `legacy` rows have handlers of their own. */
  readonly kind: 'bff' | 'legacy';
  readonly expires_at: string | null;
  /** The place in the queue. */
  readonly seq: number;
  readonly next_attempt_at: string | null;
  readonly conflict_json: string | null;
  readonly result_json: string | null;
  readonly superseded_by: string | null;
}

type StoredOutboxRow = Omit<OutboxRow, 'depends_on' | 'payload'> & {
  readonly depends_on: string | null;
  readonly payload: string | null;
};

interface NewOutboxRow {
  entity: string;
  operation: OutboxOperation;
  kind?: OutboxRow['kind'];
  payload?: unknown;
  dependsOn?: readonly string[] | null;
  clientUuid?: string;
  createdAt?: string;
  /** Only a `bff` row expires. */
  expiresAt?: string | null;
  /** Null leaves the row to whoever adopts it. */
  owner?: string | null;
}

interface OutboxChanges {
  status?: OutboxStatus;
  last_error?: string | null;
  conflict_json?: string | null;
  result_json?: string | null;
  next_attempt_at?: string | null;
  superseded_by?: string | null;
  payload?: unknown;
  attempt_count?: number;
  /** One more attempt than stored, in place of `attempt_count`. */
  incrementAttempt?: boolean;
}

/** Never fails: what cannot be read is null, or a payload the text that is stored. */
export function parseOutboxRow({ depends_on: dependsOn, payload, ...row }: StoredOutboxRow): OutboxRow {
  const ids = parseJson(dependsOn);
  const value = parseJson(payload);
  return {
    ...row,
    depends_on: Array.isArray(ids) ? (ids as string[]) : null,
    payload: value === undefined ? payload : value,
  };
}

const inOrder = (a: OutboxRow, b: OutboxRow) => a.seq - b.seq || (a.created_at < b.created_at ? -1 : 1);
const LIST = 'outbox';
const NOTHING = { waiting: 0, returned: 0 };
// each part reads nothing but its stretch of the index
const COUNTS = `SELECT
  (SELECT count(*) FROM sync_outbox WHERE owner_id = ?1 AND status IN ('pending', 'inflight', 'parked')) AS waiting,
  (SELECT count(*) FROM sync_outbox WHERE owner_id = ?1 AND status IN ('failed', 'conflict', 'expired')) AS returned`;

/** The queue of changes that still have to reach the servers. Only the sync engine sends them and writes what came of it. */
export function createOutbox({ getDb, databaseState, owner, now }: Vault) {
  const lists = createRowLists<OutboxRow>({
    readAll: (_, ownerId) =>
      getDb()
        .all<StoredOutboxRow>('SELECT * FROM sync_outbox WHERE owner_id = ? ORDER BY seq, created_at', [ownerId])
        .map(parseOutboxRow),
    readSome: (_, ownerId, ids) =>
      getDb()
        .all<StoredOutboxRow>(
          'SELECT * FROM sync_outbox WHERE owner_id = ? AND id IN (SELECT value FROM json_each(?))',
          [ownerId, JSON.stringify(ids)],
        )
        .map(parseOutboxRow),
    compare: inOrder,
    databaseState,
  });
  const changed = (ids: readonly string[] | null) => lists.changed(LIST, ids);

  function updateOutboxFields(rowId: string, changes: OutboxChanges, ownerId = owner()): void {
    if (!ownerId) return;
    const { incrementAttempt, payload, attempt_count: attempts, ...fields } = changes;
    const { sql, values } = setClause({
      ...fields,
      updated_at: isoTime(now()),
      payload: payload === undefined ? undefined : JSON.stringify(payload),
      attempt_count: incrementAttempt ? undefined : attempts,
    });
    const attempt = incrementAttempt ? ', attempt_count = attempt_count + 1' : '';
    getDb().run(`UPDATE sync_outbox SET ${sql}${attempt} WHERE id = ? AND owner_id = ?`, [...values, rowId, ownerId]);
    changed([rowId]);
  }

  function countRows(status: OutboxStatus): number {
    const ownerId = owner();
    if (!ownerId) return 0;
    const sql = 'SELECT count(*) AS n FROM sync_outbox WHERE owner_id = ? AND status = ?';
    return getDb().first<{ n: number }>(sql, [ownerId, status])?.n ?? 0;
  }

  return {
    /** Asks nobody to send it: that is the caller's next step. */
    enqueueOutbox(row: NewOutboxRow): OutboxRow {
      refuseIfViewing();
      const kind = row.kind ?? 'legacy';
      const createdAt = row.createdAt ?? isoTime(now());
      const queued = {
        id: cryptoUuid(),
        entity: row.entity,
        operation: row.operation,
        client_uuid: row.clientUuid ?? cryptoUuid(),
        depends_on: row.dependsOn?.length ? row.dependsOn : null,
        payload: row.payload ?? null,
        status: 'pending',
        attempt_count: 0,
        last_error: null,
        created_at: createdAt,
        updated_at: createdAt,
        kind,
        expires_at: kind === 'bff' ? (row.expiresAt ?? null) : null,
        next_attempt_at: null,
        conflict_json: null,
        result_json: null,
        superseded_by: null,
      } as const;
      const place = getDb().first<{ seq: number }>(
        `INSERT INTO sync_outbox (id, entity, operation, client_uuid, depends_on, payload, status, created_at,
           updated_at, owner_id, kind, expires_at, seq)
         VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, (SELECT coalesce(max(seq), 0) + 1 FROM sync_outbox))
         RETURNING seq`,
        [
          queued.id,
          queued.entity,
          queued.operation,
          queued.client_uuid,
          queued.depends_on && JSON.stringify(queued.depends_on),
          JSON.stringify(queued.payload),
          queued.status,
          createdAt,
          createdAt,
          row.owner === undefined ? owner() : row.owner,
          kind,
          queued.expires_at,
        ],
      );
      changed([queued.id]);
      return { ...queued, seq: place?.seq ?? 0 };
    },
    updateOutboxFields,
    updateOutboxStatus(
      rowId: string,
      status: OutboxStatus,
      { error, incrementAttempt }: { error?: string | null; incrementAttempt?: boolean } = {},
      ownerId = owner(),
    ): void {
      updateOutboxFields(rowId, { status, last_error: error, incrementAttempt }, ownerId);
    },
    /**
     * Takes a row for sending, as it is stored now. Null when it does not wait any more: the employee may have taken it
     * back a moment ago.
     */
    claimOutbox(rowId: string, ownerId = owner()): OutboxRow | null {
      const row = getDb().first<StoredOutboxRow>(
        `UPDATE sync_outbox SET status = 'inflight' WHERE id = ? AND owner_id = ? AND status = 'pending' RETURNING *`,
        [rowId, ownerId],
      );
      if (!row) return null;
      changed([rowId]);
      return parseOutboxRow(row);
    },
    /** Puts a row back whose sending came to nothing. It keeps its times, and so its turn. `error`: it may have arrived. */
    unclaimOutbox(rowId: string, ownerId = owner(), error: string | null = null): void {
      getDb().run(
        `UPDATE sync_outbox SET status = 'pending', last_error = coalesce(?, last_error)
         WHERE id = ? AND owner_id = ? AND status = 'inflight'`,
        [error, rowId, ownerId],
      );
      changed([rowId]);
    },
    /** Answers whether the row could still take it. */
    updateOutboxPayload(rowId: string, payload: unknown): boolean {
      const ownerId = owner();
      if (!ownerId) return false;
      const count = getDb().run(
        `UPDATE sync_outbox SET payload = ?, updated_at = ?
         WHERE id = ? AND owner_id = ? AND status IN ('pending', 'failed')`,
        [JSON.stringify(payload ?? null), isoTime(now()), rowId, ownerId],
      );
      changed([rowId]);
      return count > 0;
    },
    deleteOutbox(rowId: string): void {
      getDb().run('DELETE FROM sync_outbox WHERE id = ?', [rowId]);
      changed([rowId]);
    },
    /** In queue order. Without a status it is the same array until something is written. */
    listOutbox(status?: OutboxStatus): readonly OutboxRow[] {
      const ownerId = owner();
      if (!ownerId) return [];
      const rows = lists.read(LIST, ownerId);
      return status ? rows.filter((row) => row.status === status) : rows;
    },
    getOutbox(rowId: string): OutboxRow | null {
      const row = getDb().first<StoredOutboxRow>('SELECT * FROM sync_outbox WHERE id = ?', [rowId]);
      return row ? parseOutboxRow(row) : null;
    },
    /** `waiting` goes by itself, `returned` needs the employee. */
    outboxCounts(): Readonly<typeof NOTHING> {
      const ownerId = owner();
      return (ownerId && getDb().first<typeof NOTHING>(COUNTS, [ownerId])) || NOTHING;
    },
    pendingCount: () => countRows('pending'),
    parkedCount: () => countRows('parked'),
    failedCount: () => countRows('failed'),
    /** For the few other files that write rows of the table. Null: any row may be another one now. */
    outboxChanged: changed,
  };
}

export const {
  enqueueOutbox,
  updateOutboxFields,
  updateOutboxStatus,
  updateOutboxPayload,
  claimOutbox,
  unclaimOutbox,
  deleteOutbox,
  listOutbox,
  getOutbox,
  outboxCounts,
  pendingCount,

  failedCount,
  outboxChanged,
} = createOutbox(vault);
