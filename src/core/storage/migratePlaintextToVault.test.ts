import { beforeEach, expect, test } from 'vitest';

import type { Database, Databases } from '@/platform/db/port';
import { createDatabases } from '@/platform/db/wasm/engine';
import type { MemoryFiles } from '@/platform/db/wasm/memory-files';

import { migratePlaintextToVault, qualifyCreateIndex, qualifyCreateTable } from './migratePlaintextToVault';

const KEY = 'a'.repeat(64);
const disk: MemoryFiles = new Map();
const databases = await createDatabases(disk, () => undefined);

let legacy: Database;
const migrate = (ports: Partial<Databases> = {}) =>
  migratePlaintextToVault({ legacy, databases: { ...databases, ...ports }, vaultName: 'vault.db', dbKey: KEY });

beforeEach(() => {
  disk.clear();
  legacy = databases.open('old.db');
});

test.each([
  ['CREATE TABLE t (n)', 'CREATE TABLE vault."t" (n)'],
  ['create table if not exists "a ""b""" (n)', 'CREATE TABLE vault."t" (n)'],
  ['CREATE TABLE `a b`(n) STRICT', 'CREATE TABLE vault."t"(n) STRICT'],
  ['  CREATE TABLE [a b] (n DEFAULT "$&")', 'CREATE TABLE vault."t" (n DEFAULT "$&")'],
  ["CREATE TABLE 't' (n)", null],
  ["CREATE TABLE IF NOT EXISTS 't' (n)", null],
  ['CREATE VIRTUAL TABLE t USING fts5(n)', null],
])('%s', (ddl, qualified) => {
  if (qualified) expect(qualifyCreateTable(ddl, 't')).toBe(qualified);
  else expect(() => qualifyCreateTable(ddl, 't')).toThrow('unexpected_table_ddl:t');
});

test('an index keeps its kind', () => {
  expect(qualifyCreateIndex('CREATE UNIQUE INDEX IF NOT EXISTS i ON t (n)', 'i"')).toBe(
    'CREATE UNIQUE INDEX vault."i""" ON t (n)',
  );
  expect(qualifyCreateIndex('create index `i` on t (n)', 'i')).toBe('CREATE INDEX vault."i" on t (n)');
  expect(() => qualifyCreateIndex('CREATE TRIGGER i', 'i')).toThrow('unexpected_index_ddl:i');
});

test('copies tables, rows, indexes and version, over the rest of an earlier try', () => {
  legacy.exec(`CREATE TABLE "a ""b""" (n PRIMARY KEY, s); CREATE INDEX s ON "a ""b""" (s);
    INSERT INTO "a ""b""" VALUES (1, 'x'), (2, 'y'); CREATE TABLE empty (n); PRAGMA user_version = 5`);
  databases.open('vault.db.tmp').exec('CREATE TABLE "a ""b""" (half)');
  disk.get('vault.db.tmp')!.handles.clear();
  const vault = migrate();
  expect(vault.all('SELECT * FROM "a ""b"""')).toEqual([
    { n: 1, s: 'x' },
    { n: 2, s: 'y' },
  ]);
  const names = 'SELECT name FROM sqlite_master WHERE sql IS NOT NULL ORDER BY name';
  expect(vault.all(names)).toEqual(legacy.all(names));
  expect(vault.first('PRAGMA user_version')).toEqual({ user_version: 5 });
  expect([...disk.keys()]).toEqual(['old.db', 'vault.db']);
});

test('a failure leaves the plain database alone, and nothing that could pass for a vault', () => {
  legacy.exec('CREATE TABLE t (n); INSERT INTO t VALUES (1); CREATE VIRTUAL TABLE f USING fts5(n)');
  expect(() => migrate()).toThrow('unexpected_table_ddl:f');
  legacy.exec('DROP TABLE f');

  const changed = (sql: string) => (name: string, key?: string) => {
    const vault = databases.open(name, key);
    vault.exec(sql);
    return vault;
  };
  for (const sql of ['DELETE FROM t', 'PRAGMA user_version = 9', 'DROP TABLE t']) {
    expect(() => migrate({ open: changed(sql) })).toThrow(/vault_verify_failed|no such table/);
  }
  const noRename = () => {
    throw new Error('disk');
  };
  expect(() => migrate({ rename: noRename })).toThrow('disk');
  expect([...disk.keys()]).toEqual(['old.db']);
  expect(migrate().all('SELECT n FROM t')).toEqual([{ n: 1 }]);
});
