import type { Database, Databases } from '@/platform/db/port';

import { schemaVersion } from './schema';

const quote = (name: string) => `"${name.replaceAll('"', '""')}"`;

/** The optional words, and a name in any quotes but single ones. */
const NAME = /(?:IF\s+NOT\s+EXISTS\s+)?(?:"(?:[^"]|"")*"|`(?:[^`]|``)*`|\[[^\]]*\]|(?!IF\s)[^\s"'`[(]+)/.source;
const TABLE_HEAD = new RegExp(`^\\s*CREATE\\s+TABLE\\s+${NAME}`, 'i');
const INDEX_HEAD = new RegExp(`^\\s*CREATE\\s+(UNIQUE\\s+)?INDEX\\s+${NAME}`, 'i');

/** The same statement, for the schema `vault`. */
export function qualifyCreateTable(ddl: string, name: string): string {
  if (!TABLE_HEAD.test(ddl)) throw new Error(`unexpected_table_ddl:${name}`);
  return ddl.replace(TABLE_HEAD, () => `CREATE TABLE vault.${quote(name)}`);
}

export function qualifyCreateIndex(ddl: string, name: string): string {
  if (!INDEX_HEAD.test(ddl)) throw new Error(`unexpected_index_ddl:${name}`);
  return ddl.replace(INDEX_HEAD, (_, unique) => `CREATE ${unique ? 'UNIQUE ' : ''}INDEX vault.${quote(name)}`);
}

const countRows = (db: Database, tables: readonly string[], schema = 'main'): string =>
  JSON.stringify(tables.map((name) => db.first(`SELECT count(*) AS n FROM ${schema}.${quote(name)}`)));

const definitions = (db: Database, type: 'table' | 'index') =>
  db.all<{ name: string; sql: string }>(
    `SELECT name, sql FROM main.sqlite_master
     WHERE type = ? AND sql IS NOT NULL AND name NOT LIKE 'sqlite\\_%' ESCAPE '\\' ORDER BY rowid`,
    [type],
  );

interface Migration {
  /** Open. Nothing in it changes. */
  legacy: Database;
  databases: Databases;
  vaultName: string;
  dbKey: string;
}

/** Copies everything into the schema `vault`, and answers the names of the tables. */
function copyAll(legacy: Database): string[] {
  const tables = definitions(legacy, 'table');
  for (const { name, sql } of tables) {
    legacy.exec(qualifyCreateTable(sql, name));
    legacy.exec(`INSERT INTO vault.${quote(name)} SELECT * FROM main.${quote(name)}`);
  }
  for (const { name, sql } of definitions(legacy, 'index')) legacy.exec(qualifyCreateIndex(sql, name));
  legacy.exec(`PRAGMA vault.user_version = ${schemaVersion(legacy)}`);
  const names = tables.map(({ name }) => name);
  if (countRows(legacy, names) !== countRows(legacy, names, 'vault')) throw new Error('row_count_mismatch');
  return names;
}

function verified({ legacy, databases, vaultName, dbKey }: Migration, tables: readonly string[]): Database {
  const vault = databases.open(vaultName, dbKey);
  try {
    const isWhole =
      countRows(vault, tables) === countRows(legacy, tables) && schemaVersion(vault) === schemaVersion(legacy);
    if (!isWhole) throw new Error('vault_verify_failed');
    return vault;
  } catch (error) {
    vault.close();
    throw error;
  }
}

/** The error that ended the copy is the one to hear of. */
function detach(legacy: Database): void {
  try {
    legacy.exec('DETACH vault');
  } catch {
    // then the file cannot be renamed either
  }
}

/** Copies a plain database into a new encrypted one, under its final name only when it is complete. */
export function migratePlaintextToVault(migration: Migration): Database {
  const { legacy, databases, vaultName, dbKey } = migration;
  const copy = `${vaultName}.tmp`;
  databases.delete(copy);
  let tables: string[];
  try {
    legacy.exec('PRAGMA wal_checkpoint(TRUNCATE)');
    legacy.attach(copy, 'vault', dbKey);
    legacy.exec('PRAGMA vault.auto_vacuum = INCREMENTAL');
    try {
      tables = legacy.transaction(() => copyAll(legacy));
    } finally {
      detach(legacy);
    }
    databases.rename(copy, vaultName);
  } catch (error) {
    databases.delete(copy);
    throw error;
  }
  try {
    return verified(migration, tables);
  } catch (error) {
    databases.delete(vaultName); // left in place, it would pass for the vault at the next start
    throw error;
  }
}
