import { createEmitter } from '@/core/async/emitter';

import { isoTime, parseJson, type Vault, vault as phone } from './vault';
import { mayKeepMoney, textWithoutMoney } from './withoutMoney';

/** What an employee's own requests cost. */
const OWN_MONEY = ['today.open_requests.detail'];

/** The server's last word on who the employee is and what the phone may do. */
export interface StoredBootstrap {
  readonly etag: string | null;
  /** As the server sent it, but for money that the employee may not see. */
  readonly body: unknown;
  readonly server_time: string | null;
  /** For how long it allowed offline use. */
  readonly grace_len_ms: number | null;
  /** When it was stored, or last confirmed unchanged. */
  readonly received_at: string;
}

export function createStoredBootstrap({ getDb, vaultWritable, databaseState, owner, now }: Vault) {
  const stored = createEmitter<[ownerId: string]>();
  /** By the state of the database: what was read goes with it when the phone changes hands. */
  const memos = new WeakMap<object, { owner: string; record: StoredBootstrap }>();

  function readStoredBootstrap(ownerId: string | null): StoredBootstrap | null {
    if (!ownerId) return null;
    const memo = memos.get(databaseState());
    if (memo?.owner === ownerId) return memo.record;
    try {
      const row = getDb().first<StoredBootstrap & { body: string }>(
        'SELECT etag, body, server_time, grace_len_ms, received_at FROM vault_bootstrap WHERE owner_id = ?',
        [ownerId],
      );
      const body = parseJson(row?.body);
      if (!row || body === undefined) return null;
      const record = { ...row, body };
      memos.set(databaseState(), { owner: ownerId, record });
      return record;
    } catch {
      return null;
    }
  }

  /** Whether the company's money may lie on this employee's phone. Not before the server has said who they are. */
  const ownerKeepsMoney = (ownerId: string | null): boolean => mayKeepMoney(readStoredBootstrap(ownerId)?.body);

  return {
    readStoredBootstrap,
    ownerKeepsMoney,
    /** The owner's bootstrap for screens that also say why there is none. */
    readCachedBootstrap: (): { locked: boolean; body: unknown } =>
      vaultWritable()
        ? { locked: false, body: readStoredBootstrap(owner())?.body ?? null }
        : { locked: true, body: null },
    storeBootstrap(ownerId: string | null, record: Partial<Omit<StoredBootstrap, 'received_at'>>): void {
      if (!ownerId || !vaultWritable()) return;
      const { etag = null, body = null, server_time: serverTime = null, grace_len_ms: graceLength = null } = record;
      const isWhole = mayKeepMoney(body);
      const isOtherRight = ownerKeepsMoney(ownerId) !== isWhole;
      const text = isWhole ? JSON.stringify(body) : textWithoutMoney(body, OWN_MONEY);
      memos.delete(databaseState());
      getDb().transaction(() => {
        getDb().run(
          `INSERT OR REPLACE INTO vault_bootstrap (owner_id, etag, body, server_time, grace_len_ms, received_at)
           VALUES (?, ?, ?, ?, ?, ?)`,
          [ownerId, etag, text, serverTime, graceLength, isoTime(now())],
        );
        // answers that were kept under the other right have holes where amounts belong, or amounts that must go
        if (isOtherRight)
          getDb().run("DELETE FROM vault_read_cache WHERE owner_id = ? AND key NOT LIKE 'local:%'", [ownerId]);
      });
      stored.emit(ownerId);
    },
    /** The server has nothing newer. */
    touchBootstrap(ownerId: string | null): void {
      if (!ownerId || !vaultWritable()) return;
      const receivedAt = isoTime(now());
      getDb().run('UPDATE vault_bootstrap SET received_at = ? WHERE owner_id = ?', [receivedAt, ownerId]);
      const memo = memos.get(databaseState());
      if (memo?.owner === ownerId) memo.record = { ...memo.record, received_at: receivedAt };
      stored.emit(ownerId);
    },
    /** Told after every store and every confirmation. */
    onBootstrapStored: stored.on,
  };
}

export const {
  readStoredBootstrap,
  ownerKeepsMoney,
  readCachedBootstrap,
  storeBootstrap,
  touchBootstrap,
  onBootstrapStored,
} = createStoredBootstrap(phone);
