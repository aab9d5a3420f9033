import type { Database, Databases } from '@/platform/db/port';
import type { Files } from '@/platform/files/port';

import { LEGACY_DB_NAME, VAULT_DB_NAME, VAULT_NEXT_DB_NAME } from './databaseFiles';
import { keepOnlyMedia } from './media';
import { migratePlaintextToVault } from './migratePlaintextToVault';
import { schemaVersion } from './schema';

interface Ports {
  databases: Databases;
  files: Files;
}

/** Nothing when the key does not fit or the file is damaged: nobody can read it any more, so it makes room. */
function openOrRemove(databases: Databases, name: string, key?: string): Database | null {
  try {
    return databases.open(name, key);
  } catch (error) {
    if (!(error instanceof Error && /not a database|malformed/i.test(error.message))) throw error;
    console.warn(`[vault] removing ${name}, which cannot be read`);
    databases.delete(name);
    return null;
  }
}

/**
 * The second half of an account switch, also when the app was killed in between. The first half has ended exactly when
 * the next database opens with the key that is stored now.
 */
function finishSwitch({ databases, files }: Ports, key: string): void {
  if (!databases.exists(VAULT_NEXT_DB_NAME)) return;
  // cut off while it was written. Opened with another key, it would undo the last change with that key
  if (databases.exists(`${VAULT_NEXT_DB_NAME}-journal`)) return databases.delete(VAULT_NEXT_DB_NAME);
  const next = openOrRemove(databases, VAULT_NEXT_DB_NAME, key);
  if (!next) return;
  const isBuilt = schemaVersion(next) > 0; // any key opens an empty file
  const media = isBuilt ? next.all<{ uri: string }>('SELECT local_uri AS uri FROM local_files') : [];
  next.close();
  if (!isBuilt) return databases.delete(VAULT_NEXT_DB_NAME);
  keepOnlyMedia(
    files,
    media.map(({ uri }) => uri),
  );
  databases.delete(VAULT_DB_NAME);
  databases.rename(VAULT_NEXT_DB_NAME, VAULT_DB_NAME);
}

/** The client directory is pulled again: its search index cannot be copied, and its rows are useless without one. */
function dropClientDirectory(legacy: Database): void {
  if (!legacy.first("SELECT 1 FROM sqlite_master WHERE name = 'client_dir'")) return;
  legacy.transaction(() =>
    legacy.exec(
      "DROP TABLE IF EXISTS client_dir_fts; DROP TABLE client_dir; DELETE FROM sync_state WHERE domain = 'client_dir'",
    ),
  );
}

/** Older builds kept everything in a plain file. */
function migrate(databases: Databases, dbKey: string): Database | null {
  const legacy = openOrRemove(databases, LEGACY_DB_NAME);
  if (!legacy) return null;
  try {
    dropClientDirectory(legacy);
    return migratePlaintextToVault({ legacy, databases, vaultName: VAULT_DB_NAME, dbKey });
  } finally {
    legacy.close();
  }
}

/** Opens the vault's file, whatever an earlier run of the app was in the middle of. */
export function openVault(ports: Ports, key: string): Database {
  const { databases } = ports;
  finishSwitch(ports, key);
  const hasLegacy = databases.exists(LEGACY_DB_NAME);
  const vault =
    (databases.exists(VAULT_DB_NAME) ? openOrRemove(databases, VAULT_DB_NAME, key) : null) ??
    (hasLegacy ? migrate(databases, key) : null) ??
    databases.open(VAULT_DB_NAME, key);
  if (hasLegacy) databases.delete(LEGACY_DB_NAME);
  return vault;
}
