import { createEmitter } from '@/core/async/emitter';
import { errorName } from '@/core/report/errorText';
import { graceSessionKind } from '@/core/session/grace';
import { bumpSessionGeneration } from '@/core/session/tokens/credentialLock';
import { databases } from '@/platform/db/databases';
import type { Database, Databases } from '@/platform/db/port';

import { VAULT_DB_NAME, VAULT_NEXT_DB_NAME } from './databaseFiles';
import { mintVaultKey, storeVaultKey } from './keyStore';
import { closeDb, getDb, getVaultDbMode } from './offlineDb';
import { LOCAL_TABLES, runMigrations } from './schema';
import { closeVaultKv, currentInstallId, getOpenVaultKey, kvMode, openVaultKv } from './storage';
import type { createStores } from './stores';
import { emitVaultCounter } from './vaultCounters';
import { sweepViewTemp } from './vaultFiles';
import { vaultFilesHeldBy, type VaultFilesHolder } from './vaultFilesHold';

/** The phone could not be given to the next employee yet. Nothing is lost, and it may be tried again. */
export class AccountSwitchError extends Error {
  override name = 'AccountSwitchError';
  readonly code = 'account_switch_retry';
  readonly retryable = true;
  constructor(cause?: unknown) {
    super('account_switch_retry');
    // a database's own message may hold a key
    if (cause instanceof Error) this.stack = `${this.name}: caused by ${cause.name}`;
  }
}
export const isAccountSwitchError = (value: unknown): value is AccountSwitchError =>
  value instanceof AccountSwitchError;

interface Ports {
  databases: Databases;
  db: { getDb(): Database; getVaultDbMode(): string; closeDb(): void };
  stores: Pick<
    ReturnType<typeof createStores>,
    'kvMode' | 'currentInstallId' | 'getOpenVaultKey' | 'openVaultKv' | 'closeVaultKv'
  >;
  sweepViewTemp(): void;
  vaultFilesHeldBy(): VaultFilesHolder | null;
  bumpSessionGeneration(): void;
  sessionKind(): string;
}

interface Carried {
  carriedRows: number;
  carriedMedia: number;
}

/**
 * Copies into the schema `next` what other employees have not sent yet: their rows, and the files that these need. All
 * else on the phone came from the server, or belongs to the previous owner.
 */
function carryUnsent(db: Database, previousOwner: string | null): Carried {
  // a vault that no card sign-in has confirmed has no owner to leave out
  const copy = (table: string, unsent: string) =>
    db.run(`INSERT INTO next.${table} SELECT * FROM main.${table} WHERE owner_id IS NOT ? AND ${unsent}`, [
      previousOwner ?? '',
    ]);
  const uploads = `SELECT payload ->> 'file_id' FROM next.sync_outbox
    WHERE operation = 'bff.file_upload' AND json_valid(payload)`;
  const changes = copy('sync_outbox', "status IN ('pending', 'inflight', 'failed', 'conflict', 'parked')");
  // a finished upload tells the server's id of a file to the change that waits for it
  db.exec(`INSERT INTO next.sync_outbox SELECT * FROM main.sync_outbox WHERE status = 'done' AND id IN (
    SELECT needed.value FROM next.sync_outbox AS carried, json_each(carried.depends_on) AS needed)`);
  const carriedRows =
    changes +
    copy('local_files', "(status <> 'uploaded' OR outbox_id IN (SELECT id FROM next.sync_outbox))") +
    LOCAL_TABLES.reduce((sum, table) => sum + copy(table, "sync_status <> 'synced'"), 0) +
    db.run(`INSERT INTO next.vault_files SELECT * FROM main.vault_files WHERE id IN (${uploads})`) +
    db.run(
      'INSERT INTO next.vault_file_chunks SELECT * FROM main.vault_file_chunks WHERE file_id IN (SELECT id FROM next.vault_files)',
    );
  const media = db.first<{ n: number }>(
    "SELECT count(DISTINCT local_uri) AS n FROM next.local_files WHERE local_uri <> ''",
  );
  return { carriedRows, carriedMedia: media?.n ?? 0 };
}

/** Gives the phone to another employee: the previous owner's data goes, other people's unsent work stays. */
export function createAccountSwitch(ports: Ports) {
  const { db, stores } = ports;
  const shreds = createEmitter();

  /** Nothing when there is no vault to carry from. */
  function openPrevious(): Database | null {
    try {
      const previous = db.getDb();
      return db.getVaultDbMode() === 'encrypted' ? previous : null;
    } catch (error) {
      emitVaultCounter('account_switch_snapshot_failed');
      if (ports.databases.exists(VAULT_DB_NAME)) throw new AccountSwitchError(error);
      return null;
    }
  }

  function buildNext(previous: Database, previousOwner: string | null, dbKey: string): Carried {
    try {
      ports.databases.delete(VAULT_NEXT_DB_NAME);
      const next = ports.databases.open(VAULT_NEXT_DB_NAME, dbKey);
      try {
        runMigrations(next);
      } finally {
        next.close();
      }
      previous.attach(VAULT_NEXT_DB_NAME, 'next', dbKey);
      try {
        return previous.transaction(() => carryUnsent(previous, previousOwner));
      } finally {
        previous.exec('DETACH next');
      }
    } catch (error) {
      ports.databases.delete(VAULT_NEXT_DB_NAME);
      emitVaultCounter('account_switch_build_failed');
      throw new AccountSwitchError(error);
    }
  }

  /** What is left is also done at the next start, or when the database is next opened. */
  function quietly(work: () => void): void {
    try {
      work();
    } catch (error) {
      console.warn('[vault] the account switch goes on later:', errorName(error));
    }
  }

  function accountSwitchShred(newOwnerId: string, options: { legacy?: boolean } = {}): Carried {
    if (ports.vaultFilesHeldBy() === 'wipe') throw new AccountSwitchError();
    ports.bumpSessionGeneration();
    const previousKey = stores.getOpenVaultKey();
    const installId = stores.currentInstallId();
    if (!previousKey || !installId) throw new Error('no_vault_to_switch');
    const legacy = options.legacy ?? ports.sessionKind() !== 'card';

    const key = mintVaultKey(newOwnerId, { legacy });
    const previous = openPrevious();
    const carried = previous
      ? buildNext(previous, previousKey.legacy ? null : previousKey.ownerId, key.dbKey)
      : { carriedRows: 0, carriedMedia: 0 };

    // from this write on the phone is the new owner's; a kill before it changes nothing, a kill after it undoes nothing
    storeVaultKey(installId, { ...key, unopened: true });
    db.closeDb();
    stores.closeVaultKv();
    stores.openVaultKv(newOwnerId, { legacy });
    quietly(ports.sweepViewTemp);
    quietly(db.getDb);
    shreds.emit();
    emitVaultCounter('account_switch_shred');
    return carried;
  }

  return {
    accountSwitchShred,
    needsAccountSwitch(employeeId: string): boolean {
      const owner = stores.getOpenVaultKey()?.ownerId;
      return stores.kvMode() === 'encrypted' && owner !== undefined && owner !== employeeId;
    },
    /** For features that keep the signed-in employee's data in memory. */
    onAccountShred: shreds.on,
    notifyShredListeners: shreds.emit,
  };
}

export const { accountSwitchShred, needsAccountSwitch, onAccountShred, notifyShredListeners } = createAccountSwitch({
  databases,
  db: { getDb, getVaultDbMode, closeDb },
  stores: { kvMode, currentInstallId, getOpenVaultKey, openVaultKv, closeVaultKv },
  sweepViewTemp,
  vaultFilesHeldBy,
  bumpSessionGeneration,
  sessionKind: graceSessionKind,
});
