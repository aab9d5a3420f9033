/*
 * Runs the account switch on a phone held in four maps, with the app's own stores, offline
 * database and switch on top. One helper fills the phone as employee A, the switch gives it to B,
 * and shared expectations check what is left, in the running app and in one started again on the
 * same maps. Because the maps report writes and removals, a test can copy the disk at each of them
 * and start the app from every copy, as after a kill. The maps are shared by the tests and emptied
 * before each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';
import type { Databases, SqlValue } from '@/platform/db/port';
import { createDatabases } from '@/platform/db/wasm/engine';
import { createFile } from '@/platform/db/wasm/memory-files';
import { createFiles } from '@/platform/files/memoryFiles';
import { createKeyValue } from '@/platform/key-value/store';
import { random } from '@/platform/random/random';
import { createSecureStore } from '@/platform/secure-store/memorySecureStore';

import { readFirstRunDone } from '../session/setup/firstRun';
import { createAccountSwitch } from './accountSwitch';
import { VAULT_DB_NAME, VAULT_NEXT_DB_NAME } from './databaseFiles';
import { createOfflineDb } from './offlineDb';
import { createStores } from './stores';
import type { VaultFilesHolder } from './vaultFilesHold';

/** Calls `onChange` before each change and after it. */
class WatchedMap<Value> extends Map<string, Value> {
  onChange: () => void = () => undefined;
  override set(key: string, value: Value) {
    this.onChange?.(); // not there yet while the map is built
    super.set(key, value);
    this.onChange?.();
    return this;
  }
  override delete(key: string) {
    this.onChange();
    const had = super.delete(key);
    this.onChange();
    return had;
  }
}

type File = ReturnType<typeof createFile>;
const phone = {
  databases: new WatchedMap<File>(),
  files: new WatchedMap<File>(),
  stores: new WatchedMap<string>(),
  secure: new WatchedMap<string>(),
};
type Disk = Record<keyof typeof phone, [string, string | Uint8Array][]>;

const inMemory = await createDatabases(phone.databases, () => phone.databases.onChange());
const engine: Databases = {
  ...inMemory,
  rename(from, to) {
    const { onChange } = phone.databases;
    phone.databases.onChange = () => undefined; // a real one has no moment in between
    inMemory.rename(from, to);
    phone.databases.onChange = onChange;
    onChange();
  },
};
const files = createFiles(phone.files, () => undefined);
const clock = createFakeClock();

/**
 * Copied, since a file's bytes may change in place, and cut at `size`, so that spare room in the
 * buffer is not taken for content.
 */
const bytesOf = (map: Map<string, File>): [string, Uint8Array][] =>
  [...map].map(([name, { bytes, size }]) => [name, bytes.slice(0, size)]);
const copyDisk = (): Disk => ({
  databases: bytesOf(phone.databases),
  files: bytesOf(phone.files),
  stores: [...phone.stores],
  secure: [...phone.secure],
});
/** The phone after a kill: what was written is there, and nothing is open. */
function restore(disk: Disk): void {
  for (const map of Object.values(phone)) map.clear();
  for (const name of ['databases', 'files'] as const) {
    for (const [key, bytes] of disk[name]) phone[name].set(key, createFile((bytes as Uint8Array).slice()));
  }
  for (const name of ['stores', 'secure'] as const) {
    for (const [key, text] of disk[name]) phone[name].set(key, text as string);
  }
}

let holder: VaultFilesHolder | null;
/**
 * A new launch on the same phone: memory starts empty, while the maps keep what earlier launches
 * wrote. Another `databases` lets a test make the engine fail.
 */
function start(databases: Databases = engine) {
  globalThis.__tarvoVaultPorts = {
    secureStore: createSecureStore(phone.secure),
    crypto: random,
    session: { clearRefreshToken: () => undefined },
  };
  const stores = createStores({
    keyValue: createKeyValue(phone.stores),
    removeVaultDatabase: () => databases.delete(VAULT_DB_NAME),
    forgetPictures: () => files.remove('cache/pictures'),
  });
  const db = createOfflineDb({
    databases,
    files,
    // A function, because the key changes in the middle of a switch and the database must then
    // open with the new one.
    dbKey: () => stores.getOpenVaultKey()?.dbKey,
    viewAsDb: () => null,
    now: clock.now,
  });
  const switching = createAccountSwitch({
    databases,
    db,
    stores,
    sweepViewTemp: () => files.remove('cache/vault-view'),
    vaultFilesHeldBy: () => holder,
    bumpSessionGeneration: () => undefined,
    sessionKind: () => 'card',
  });
  return { stores, db, ...switching };
}
type App = ReturnType<typeof start>;

const session = (id: string) => JSON.stringify({ state: { user: { id } } });
const names = (app: App, sql: string) =>
  app.db
    .getDb()
    .all<{ name: string }>(`${sql} ORDER BY name`)
    .map(({ name }) => name);

/**
 * Fills the columns a test does not care about; `row` wins over the defaults. Names go into the
 * SQL as text and values are bound, one mark for each column: a visit with `id`, `owner_id` and
 * `sync_status` gets two defaults more and so five marks.
 */
function addRow(app: App, table: string, row: Record<string, SqlValue>): void {
  const defaults: Record<string, Record<string, SqlValue>> = {
    sync_outbox: {
      entity: 'e',
      operation: 'o',
      client_uuid: 'u',
      payload: '{}',
      created_at: '',
      updated_at: '',
      seq: 1,
    },
    local_files: { kind: 'photo', created_at: '' },
    local_visits: { data: '{}', updated_at: '' },
    vault_files: { purpose: 'upload', state: 'staged', created_at: '' },
  };
  const all = { ...defaults[table], ...row };
  const marks = Object.keys(all).map(() => '?');
  app.db.getDb().run(`INSERT INTO ${table} (${Object.keys(all).join()}) VALUES (${marks.join()})`, Object.values(all));
}

/** A phone of employee A with work of A, of C, and of nobody. */
function usedPhone({ legacy = false } = {}): App {
  const app = start();
  app.stores.openVaultKv('A', { legacy });
  app.stores.vaultKvAdapter.setItem('tarvo-auth', session('A'));
  app.stores.storage.set('tarvo-app-language', 'en');
  app.stores.storage.set('draft', 'of A');
  app.stores.storage.set('firstrun.done.v1', '{"employee-a":2}');
  // Each pair gets a change, an uploaded file and its picture on the disk. An uploaded file is
  // carried only along with its change, so the one of `C-done` must go although it is not A's.
  for (const [owner, status] of [
    ['A', 'pending'],
    ['C', 'failed'],
    ['C', 'done'],
    [null, 'parked'],
  ] as const) {
    // The id of the last pair is the text `null-parked`, but its `owner_id` is a real NULL, which
    // `IS NOT 'A'` lets through.
    const id = `${owner}-${status}`;
    addRow(app, 'sync_outbox', { id, owner_id: owner, status, seq: 5 });
    addRow(app, 'local_files', {
      id,
      outbox_id: id,
      owner_id: owner,
      status: 'uploaded',
      local_uri: `file:///x/${id}.jpg`,
    });
    files.write(`documents/offline-media/${id}.jpg`, new Uint8Array(1));
  }
  for (const status of ['pending', 'synced'])
    addRow(app, 'local_visits', { id: status, owner_id: 'C', sync_status: status });
  // Both are C's, but only `staged` is named by a waiting upload, so `library` stays behind.
  for (const id of ['staged', 'library']) {
    addRow(app, 'vault_files', { id, owner_id: 'C' });
    app.db.getDb().run('INSERT INTO vault_file_chunks VALUES (?, 0, ?)', [id, new Uint8Array(9)]);
  }
  const upload = { operation: 'bff.file_upload', status: 'pending', owner_id: 'C' };
  addRow(app, 'sync_outbox', { id: 'C-upload', ...upload, payload: '{"file_id":"staged"}' });
  // Not JSON: the change itself is carried, and the search for file ids has to pass over it
  // without failing.
  addRow(app, 'sync_outbox', { id: 'C-unreadable', ...upload, payload: '{' });
  // Finished, and carried only because `C-waiting` depends on it; nothing waits for `C-done`,
  // which is left out.
  addRow(app, 'sync_outbox', { id: 'C-sent', ...upload, status: 'done' });
  addRow(app, 'sync_outbox', { id: 'C-waiting', status: 'pending', owner_id: 'C', depends_on: '["C-sent"]' });
  for (const status of ['conflict', 'inflight'])
    addRow(app, 'sync_outbox', { id: `C-${status}`, status, owner_id: 'C' });
  app.db.getDb().run("INSERT INTO vault_items (collection, id, owner_id, data) VALUES ('inbox', 'i', 'A', '{}')");
  files.write('cache/vault-view/payslip.pdf', new Uint8Array(1));
  files.write('cache/pictures/client.jpg', new Uint8Array(1));
  return app;
}

const portsBefore = globalThis.__tarvoVaultPorts;
beforeEach(() => {
  restore({ databases: [], files: [], stores: [], secure: [] });
  holder = null;
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
});
afterEach(() => {
  globalThis.__tarvoVaultPorts = portsBefore;
});

const CARRIED = [
  'C-conflict',
  'C-failed',
  'C-inflight',
  'C-sent',
  'C-unreadable',
  'C-upload',
  'C-waiting',
  'null-parked',
];

/**
 * The queries come first because they open the database: after a kill, the last steps of the
 * switch may be done just then.
 */
function expectNewOwner(app: App): void {
  expect(names(app, 'SELECT id AS name FROM sync_outbox')).toEqual(CARRIED);
  expect(names(app, 'SELECT id AS name FROM local_files')).toEqual(['C-failed', 'null-parked']);
  expect(names(app, 'SELECT id AS name FROM local_visits')).toEqual(['pending']);
  expect(names(app, 'SELECT file_id AS name FROM vault_file_chunks')).toEqual(['staged']);
  expect(names(app, 'SELECT id AS name FROM vault_items')).toEqual([]);
  expect(files.list('documents/offline-media').toSorted()).toEqual(['C-failed.jpg', 'null-parked.jpg']);
  expect(files.exists('cache/pictures')).toBe(false);
  expect([app.stores.vaultKvAdapter.getItem('tarvo-auth'), app.stores.storage.getString('draft')]).toEqual([
    null,
    undefined,
  ]);
}

test("the next employee gets the phone with other people's unsent work, and nothing of the previous owner", () => {
  const app = usedPhone();
  const forget = vi.fn();
  app.onAccountShred(forget);
  expect([app.needsAccountSwitch('A'), app.needsAccountSwitch('B')]).toEqual([false, true]);
  // Seven unsent changes, two files, one visit, one staged file and its one chunk make 12.
  // `C-sent` is carried too but not counted. The two files have different addresses, hence 2.
  expect(app.accountSwitchShred('B')).toEqual({ carriedRows: 12, carriedMedia: 2 });
  expectNewOwner(app);
  expect(app.db.getDb().first("SELECT owner_id, seq FROM sync_outbox WHERE id = 'C-failed'")).toEqual({
    owner_id: 'C',
    seq: 5,
  });
  expect(app.stores.storage.getString('tarvo-app-language')).toBe('en');
  expect(readFirstRunDone('employee-a', app.stores.storage)).toBe(2); // the first set-up is not asked for again
  // The mark is still found by the id, though the stored text no longer shows it.
  expect(app.stores.storage.getString('firstrun.done.v1')).not.toContain('employee-a');
  expect([files.exists('cache/vault-view'), app.needsAccountSwitch('B')]).toEqual([false, false]);
  // A single database is left, under the usual name: the one built beside it has taken its place.
  expect([forget.mock.calls.length, [...phone.databases.keys()]]).toEqual([1, [VAULT_DB_NAME]]);
  expectNewOwner(start());
});

// A `legacy` key makes the switch pass null as the previous owner, so no row is held back for
// being A's and `A-pending` comes along.
test('a vault that no card sign-in has confirmed has no previous owner to leave out', () => {
  const app = usedPhone({ legacy: true });
  app.accountSwitchShred('B');
  expect(names(app, 'SELECT id AS name FROM sync_outbox')).toEqual(['A-pending', ...CARRIED]);
});

test('a kill at any moment of the switch leaves the phone to one of the two, with all that is theirs', () => {
  const app = usedPhone();
  const disks: Disk[] = [];
  for (const map of Object.values(phone)) map.onChange = () => void disks.push(copyDisk());
  app.accountSwitchShred('B');
  // Silent again before the copies are played back, whose own writes would otherwise be recorded
  // as well.
  for (const map of Object.values(phone)) map.onChange = () => undefined;

  const owners = disks.map((disk) => {
    restore(disk);
    const next = start();
    const owner = next.stores.getOpenVaultKey()?.ownerId;
    if (owner === 'B') {
      expectNewOwner(next);
    } else {
      expect(names(next, 'SELECT id AS name FROM sync_outbox')).toContain('A-pending');
      expect(names(next, 'SELECT id AS name FROM vault_items')).toEqual(['i']);
      expect(next.stores.vaultKvAdapter.getItem('tarvo-auth')).toBe(session('A'));
      expect(files.list('documents/offline-media')).toHaveLength(4);
    }
    // Checked after the queries have opened the database: by then a half-built or not yet renamed
    // one is gone, whoever the owner is.
    expect(engine.exists(VAULT_NEXT_DB_NAME)).toBe(false);
    next.db.closeDb();
    return owner;
  });
  // One turning point: each copy before it belongs to A, and each from it on to B. Both sides must
  // have copies, as an empty set would match neither.
  const first = owners.indexOf('B');
  expect(new Set(owners.slice(0, first))).toEqual(new Set(['A']));
  expect(new Set(owners.slice(first))).toEqual(new Set(['B']));
});

test('a switch that cannot be prepared changes nothing and may be tried again', () => {
  const app = usedPhone();
  // While a wipe holds the vault files, the switch is refused before it touches anything.
  holder = 'wipe';
  expect(() => app.accountSwitchShred('B')).toThrow('account_switch_retry');
  holder = null;
  app.db.closeDb();

  // Only the new database fails to open; A's own still does. The message carries the key, and the
  // check of `stack` below shows that it does not get into the error.
  const open: Databases['open'] = (name, key) => {
    if (name === VAULT_NEXT_DB_NAME) throw new RangeError(`the disk is full: ${key}`);
    return engine.open(name, key);
  };
  const failing = start({ ...engine, open });
  const failure = (() => {
    try {
      return failing.accountSwitchShred('B');
    } catch (error) {
      return error;
    }
  })();
  expect(failure).toMatchObject({ code: 'account_switch_retry', retryable: true });
  expect((failure as Error).stack).toBe('AccountSwitchError: caused by RangeError');
  expect(names(failing, 'SELECT id AS name FROM sync_outbox')).toContain('A-pending');
  expect(failing.stores.getOpenVaultKey()?.ownerId).toBe('A');
  failing.db.closeDb();

  // Without a stored key there is nobody to switch from: a plain error, not one that may be
  // retried.
  restore({ databases: [], files: [], stores: [], secure: [] });
  expect(() => start().accountSwitchShred('B')).toThrow('no_vault_to_switch');
});
