import { messageOf } from '@/core/report/errorText';
import { viewAsDb } from '@/core/session/view-as/viewAs';
import { clock } from '@/platform/clock/clock';
import { databases } from '@/platform/db/databases';
import type { Database, Databases } from '@/platform/db/port';
import { files } from '@/platform/files/files';
import type { Files } from '@/platform/files/port';

import { LEGACY_DB_NAME, VAULT_DB_NAME, VAULT_NEXT_DB_NAME } from './databaseFiles';
import { keepStatements } from './keepStatements';
import { openVault } from './openVault';
import { runMigrations } from './schema';
import { getOpenVaultKey } from './storage';

/** False would leave the phone with the plain database of older builds, where nothing can be queued or pulled. */
export const VAULT_SQLCIPHER_ENABLED: boolean = true;
/** False would keep the sync engine from filling the vault by itself. */
export const VAULT_PULL_ENABLED: boolean = true;

type VaultDbMode = 'encrypted' | 'plain' | 'closed';

interface Ports {
  databases: Databases;
  files: Files;
  /** 64 hexadecimal digits; nothing while no vault is open. */
  dbKey(): string | undefined;
  /** The database in memory that stands in while an owner looks at the app as somebody else. */
  viewAsDb(): Database | null;
  now(): number;
  encrypted?: boolean;
}

/** Screens ask at every render whether the database is open, and an opening that fails can take long. */
const RETRY_MS = 3000;

/** The phone's one database: what the server has sent, and what still has to reach it. */
export function createOfflineDb(ports: Ports) {
  const { dbKey, encrypted = VAULT_SQLCIPHER_ENABLED } = ports;
  let open: Database | null = null;
  let failed: { key: string; at: number; error: Error } | null = null;
  let standIn: Database | null = null;
  let state = {};

  const renewState = () => {
    state = {};
  };

  /** Brings a database that was just opened up to date. */
  function prepare(db: Database): Database {
    try {
      runMigrations(db);
      // each commit waits for the disk: a phone whose battery dies keeps what its owner has just done
      db.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL');
      return keepStatements(db, renewState);
    } catch (error) {
      db.close();
      throw error;
    }
  }

  function openFile(): Database {
    const key = dbKey();
    if (!key) throw new Error('vault_locked');
    if (failed?.key === key && Math.abs(ports.now() - failed.at) < RETRY_MS) throw failed.error;
    try {
      return prepare(encrypted ? openVault(ports, key) : ports.databases.open(LEGACY_DB_NAME));
    } catch (error) {
      // the text of a failed statement may hold the key
      const text = messageOf(error).replaceAll(key, '…');
      failed = { key, at: ports.now(), error: new Error(text) };
      throw failed.error;
    }
  }

  function getDb(): Database {
    const viewed = ports.viewAsDb();
    if (viewed) return viewed;
    if (open) return open;
    open = openFile();
    renewState();
    return open;
  }

  function getVaultDbMode(): VaultDbMode {
    if (ports.viewAsDb()) return 'encrypted'; // in memory: nothing is written to the phone
    if (!open) return 'closed';
    return encrypted ? 'encrypted' : 'plain';
  }

  function closeDb(): void {
    open?.close();
    open = failed = null;
    renewState();
  }

  return {
    getDb,
    getVaultDbMode,
    closeDb,
    /** Whether the server's data may be kept now. Opens the database if need be. */
    vaultWritable(): boolean {
      try {
        getDb();
        return getVaultDbMode() === 'encrypted';
      } catch {
        return false;
      }
    },
    /** An empty database with every table, in memory. */
    openMemoryDb: (): Database => prepare(ports.databases.open(':memory:')),
    /** Another object whenever rows that were read may be wrong: another database, or a transaction was undone. */
    databaseState(): object {
      if (standIn !== ports.viewAsDb()) {
        standIn = ports.viewAsDb();
        renewState();
      }
      return state;
    },
    deleteDatabases(): void {
      closeDb();
      for (const name of [VAULT_DB_NAME, VAULT_NEXT_DB_NAME, LEGACY_DB_NAME]) ports.databases.delete(name);
    },
  };
}

export const { getDb, getVaultDbMode, closeDb, vaultWritable, openMemoryDb, databaseState, deleteDatabases } =
  createOfflineDb({ databases, files, dbKey: () => getOpenVaultKey()?.dbKey, viewAsDb, now: clock.now });
