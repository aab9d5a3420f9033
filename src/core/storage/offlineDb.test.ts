import { beforeEach, expect, test, vi } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';
import type { Database } from '@/platform/db/port';
import { createDatabases } from '@/platform/db/wasm/engine';
import type { MemoryFiles } from '@/platform/db/wasm/memory-files';
import { createFiles } from '@/platform/files/memoryFiles';

import { LEGACY_DB_NAME, VAULT_DB_NAME, VAULT_NEXT_DB_NAME } from './databaseFiles';
import { createOfflineDb } from './offlineDb';
import { MIGRATIONS, runMigrations } from './schema';

const KEY = '0123456789abcdef'.repeat(4);
const OTHER = 'f'.repeat(64);

const disk: MemoryFiles = new Map();
const databases = await createDatabases(disk, () => undefined);
const files = createFiles(new Map(), () => undefined);
const clock = createFakeClock();

/** The app as it starts on the phone that this test has so far. */
const start = (ports: Partial<Parameters<typeof createOfflineDb>[0]> = {}) =>
  createOfflineDb({ databases, files, dbKey: () => KEY, viewAsDb: () => null, now: clock.now, ...ports });

const addRow = (db: Database, id: string) =>
  db.run(
    `INSERT INTO sync_outbox (id, entity, operation, client_uuid, payload, status, created_at, updated_at, seq)
     VALUES (?, 'leave.create', 'bff.mutation', 'u', '{"reason":"surgery"}', 'pending', 'now', 'now', 1)`,
    [id],
  );
const idsIn = (db: Database) => db.all<{ id: string }>('SELECT id FROM sync_outbox ORDER BY id').map(({ id }) => id);

beforeEach(() => {
  disk.clear();
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
});

test('the file tells nothing without its key', () => {
  const offline = start();
  addRow(offline.getDb(), 'a');
  expect(offline.getVaultDbMode()).toBe('encrypted');
  offline.closeDb();
  const onDisk = new TextDecoder('latin1').decode(disk.get(VAULT_DB_NAME)!.bytes);
  for (const text of ['SQLite format', 'sync_outbox', 'surgery', KEY]) expect(onDisk.includes(text)).toBe(false);
  expect(() => databases.open(VAULT_DB_NAME)).toThrow('not a database');
  expect(() => databases.open(VAULT_DB_NAME, OTHER)).toThrow('not a database');
  expect(idsIn(start().getDb())).toEqual(['a']);
});

test('the plain database of an older build moves into the vault with all its rows', () => {
  const old = databases.open(LEGACY_DB_NAME);
  runMigrations(old, MIGRATIONS.slice(0, 1));
  for (const id of ['a', 'b']) addRow(old, id);
  old.exec(`CREATE TABLE client_dir (id, fold);
    CREATE VIRTUAL TABLE client_dir_fts USING fts5(fold, content = 'client_dir');
    CREATE TRIGGER client_dir_ai AFTER INSERT ON client_dir BEGIN
      INSERT INTO client_dir_fts (rowid, fold) VALUES (new.rowid, new.fold);
    END;
    INSERT INTO client_dir VALUES ('c', 'pharmacy');
    INSERT INTO sync_state VALUES ('client_dir', 'now', 'cursor'), ('other', 'now', 'cursor')`);
  old.close();

  const offline = start();
  const db = offline.getDb();
  expect(idsIn(db)).toEqual(['a', 'b']);
  expect(db.all('SELECT domain, epoch FROM sync_state')).toEqual([{ domain: 'other', epoch: null }]);
  expect(db.first('PRAGMA user_version')).toEqual({ user_version: MIGRATIONS.length });
  expect([...disk.keys()]).toEqual([VAULT_DB_NAME]);
  offline.closeDb();

  // killed between the last two steps
  databases.open(LEGACY_DB_NAME).close();
  expect([idsIn(start().getDb()), databases.exists(LEGACY_DB_NAME)]).toEqual([['a', 'b'], false]);
});

test('a file that its key does not open makes room; any other failure leaves it, and is not tried at every read', async () => {
  const first = start();
  addRow(first.getDb(), 'a');
  first.closeDb();

  const open = vi.fn(() => {
    throw new Error(`disk I/O error near "PRAGMA key = ${KEY}"`);
  });
  const failing = start({ databases: { ...databases, open } });
  expect(() => failing.getDb()).toThrow(/^disk I\/O error near "PRAGMA key = …"$/);
  expect([failing.vaultWritable(), failing.getVaultDbMode(), open.mock.calls.length]).toEqual([false, 'closed', 1]);
  await clock.advance(3000);
  expect([failing.vaultWritable(), open.mock.calls.length]).toEqual([false, 2]);
  expect(idsIn(start().getDb())).toEqual(['a']);

  disk.clear();
  databases.open(VAULT_DB_NAME, OTHER).exec('CREATE TABLE t (n)');
  disk.get(VAULT_DB_NAME)!.handles.clear();
  expect(idsIn(start().getDb())).toEqual([]);
  expect(() => start({ dbKey: () => undefined }).getDb()).toThrow('vault_locked');
});

test('a next database that no switch has finished goes away, an empty one too', () => {
  const first = start();
  addRow(first.getDb(), 'a');
  first.closeDb();
  for (const leave of [
    () => runMigrations(databases.open(VAULT_NEXT_DB_NAME, OTHER)),
    () => databases.open(VAULT_NEXT_DB_NAME, KEY),
  ]) {
    leave();
    disk.get(VAULT_NEXT_DB_NAME)!.handles.clear();
    const offline = start();
    expect([idsIn(offline.getDb()), databases.exists(VAULT_NEXT_DB_NAME)]).toEqual([['a'], false]);
    offline.closeDb();
  }
});

test('while an owner looks at the app as somebody else, a database in memory stands in', () => {
  let standIn: Database | null = null;
  const offline = start({ viewAsDb: () => standIn });
  addRow(offline.getDb(), 'a');
  const before = offline.databaseState();
  standIn = offline.openMemoryDb();
  expect([idsIn(offline.getDb()), offline.vaultWritable()]).toEqual([[], true]);
  const during = offline.databaseState();
  expect([during === before, offline.databaseState() === during]).toEqual([false, true]);
  standIn = null;
  expect([idsIn(offline.getDb()), offline.databaseState() === during]).toEqual([['a'], false]);
  offline.deleteDatabases();
  expect([...disk.keys()]).toEqual([]);
});

test('with encryption switched off nothing counts as a vault', () => {
  const offline = start({ encrypted: false });
  expect([idsIn(offline.getDb()), offline.getVaultDbMode(), offline.vaultWritable()]).toEqual([[], 'plain', false]);
});
