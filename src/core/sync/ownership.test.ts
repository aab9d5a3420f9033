import { beforeEach, expect, test, vi } from 'vitest';

import { createMemoryVault } from '@/core/storage/memoryVault';
import { createSyncState } from '@/core/storage/syncState';

import { assertLocalTable, createLocalRows } from './outbox/localRows';
import { createOutbox } from './outbox/outbox';
import { createOwnership } from './ownership';
import { createLocalFiles } from './uploads/localFiles';

let phone: ReturnType<typeof createMemoryVault>;
let outbox: ReturnType<typeof createOutbox>;
let rows: ReturnType<typeof createLocalRows>;
let files: ReturnType<typeof createLocalFiles>;
let ownership: ReturnType<typeof createOwnership>;
const needsAccountSwitch = vi.fn(() => false);
const accountSwitchShred = vi.fn();
const warn = vi.spyOn(console, 'warn');

beforeEach(() => {
  vi.clearAllMocks();
  warn.mockImplementation(() => undefined);
  phone = createMemoryVault('A');
  outbox = createOutbox(phone.vault);
  rows = createLocalRows(phone.vault);
  files = createLocalFiles(phone.vault);
  ownership = createOwnership({
    ...phone.vault,
    setOwner: (id) => void (phone.state.owner = id),
    files: phone.files,
    outboxChanged: outbox.outboxChanged,
    needsAccountSwitch,
    accountSwitchShred,
  });
});

const owners = () =>
  phone.db
    .all<{ owner_id: string | null }>(
      `SELECT owner_id FROM sync_outbox UNION SELECT owner_id FROM local_files UNION SELECT owner_id FROM local_visits
       ORDER BY owner_id`,
    )
    .map((row) => row.owner_id);

/** A sent change, a photo and a visit of that employee. */
function leaveWork(owner: string | null, { visit = 'synced' }: { visit?: 'synced' | 'pending' } = {}): void {
  phone.state.owner = owner;
  const { id } = outbox.enqueueOutbox({ entity: 'visit', operation: 'x' });
  phone.db.run("UPDATE sync_outbox SET status = 'done' WHERE id = ?", [id]);
  phone.files.write(`documents/offline-media/${owner}.jpg`, new Uint8Array(1));
  files.addLocalFile({ kind: 'photo', localUri: `file:///data/offline-media/${owner}.jpg` });
  rows.upsertLocal('local_visits', `visit of ${owner}`, {}, visit, null, owner);
}

test('a new owner keeps only the accounts that still have something to send, and pulls everything again', () => {
  leaveWork('A');
  leaveWork('C', { visit: 'pending' });
  const { setSyncState, getSyncState } = createSyncState(phone.vault);
  setSyncState('client_dir', { cursor: 'c' });
  ownership.stampOfflineOwner('C');
  expect([owners(), getSyncState('client_dir')?.cursor]).toEqual([['A', 'C'], 'c']);

  ownership.stampOfflineOwner('B');
  expect([owners(), getSyncState('client_dir'), phone.state.owner]).toEqual([['C'], null, 'B']);
  expect(phone.files.list('documents/offline-media')).toEqual(['C.jpg']);
  expect(warn.mock.calls).toEqual([[expect.stringContaining('keeping un-synced work for 1 other account(s)')]]);
});

test('rows without an owner are adopted when asked, and never beside rows of somebody else', () => {
  leaveWork(null);
  phone.state.owner = 'A';
  expect(outbox.listOutbox()).toEqual([]);
  ownership.ensureOfflineOwner('A');
  expect(owners()).toEqual([null]);
  ownership.ensureOfflineOwner('A', { adoptOrphans: true });
  expect([owners(), outbox.listOutbox().length]).toEqual([['A'], 1]);
  expect(warn).toHaveBeenLastCalledWith('[offline] adopted 2 pre-ownership rows into the restored session');

  leaveWork(null);
  ownership.ensureOfflineOwner('B', { adoptOrphans: true });
  expect([owners(), phone.state.owner]).toEqual([[null], 'B']);
  expect(warn).toHaveBeenLastCalledWith(expect.stringContaining('orphan rows left unadopted'));
});

test("an employee's older ids become one", () => {
  leaveWork('old 1');
  leaveWork('old 2');
  leaveWork('C');
  expect(ownership.adoptLegacyOwnerRows('A', ['old 1', 'old 2', '', 5, 'A'])).toBe(6);
  expect([owners(), ownership.adoptLegacyOwnerRows(null, ['C'])]).toEqual([['A', 'C'], 0]);
});

test('the vault is rebuilt before a phone of somebody else is stamped', () => {
  ownership.ensureOfflineOwner('');
  needsAccountSwitch.mockReturnValueOnce(true);
  accountSwitchShred.mockImplementationOnce(() => {
    throw new Error('account_switch_retry');
  });
  expect(() => ownership.ensureOfflineOwner('B')).toThrow('account_switch_retry');
  expect([phone.state.owner, accountSwitchShred.mock.calls]).toEqual(['A', [['B']]]);
});

test('a wipe leaves no work of anybody', () => {
  leaveWork('A');
  leaveWork('C', { visit: 'pending' });
  phone.db.exec('CREATE TABLE client_dir (id); INSERT INTO client_dir VALUES (1)');
  outbox.listOutbox();
  ownership.wipeOfflineData();
  expect([owners(), outbox.listOutbox(), phone.db.all('SELECT * FROM client_dir')]).toEqual([[], [], []]);
  expect(phone.files.list('documents/offline-media')).toEqual([]);
  phone.db.exec('DROP TABLE client_dir');
  ownership.wipeOfflineData();
});

test('a local row keeps its owner and its server id', async () => {
  rows.upsertLocal('local_visits', 'v', { n: 1 }, 'pending', 's1');
  await phone.clock.advance(1);
  rows.upsertLocal('local_visits', 'v', { n: 2 }, 'synced');
  rows.upsertLocal('local_visits', 'w', { n: 3 }, 'pending');
  expect(rows.getLocal('local_visits', 'v')).toMatchObject({ data: { n: 2 }, server_id: 's1', sync_status: 'synced' });
  rows.upsertLocal('local_visits', 'v', { n: 9 }, 'pending', 's9', 'B');
  expect(rows.listLocal('local_visits', 'synced')).toMatchObject([{ data: { n: 2 }, server_id: 's1' }]);
  rows.deleteLocal('local_visits', 'v');
  expect(rows.listLocal('local_visits').map(({ id }) => id)).toEqual(['w']);
  phone.state.owner = null;
  rows.upsertLocal('local_visits', 'x', {}, 'pending');
  expect([rows.listLocal('local_visits'), rows.getLocal('local_visits', 'x')]).toEqual([[], null]);
  expect(() => assertLocalTable('sync_outbox')).toThrow('unknown_local_table');
});

test('a local file goes from the phone to the storage', async () => {
  const first = files.addLocalFile({ id: 'f', kind: 'photo', localUri: 'file:///a.jpg' });
  expect(first).toMatchObject({
    id: 'f',
    outbox_id: null,
    remote_path: null,
    size: 0,
    status: 'pending',
    owner_id: 'A',
  });
  await phone.clock.advance(1);
  files.addLocalFile({ kind: 'audio', localUri: 'file:///b.m4a', outboxId: 'o', size: 5 });
  files.updateLocalFileStatus('f', 'uploaded', 'x/a.jpg');
  files.updateLocalFileStatus('f', 'uploading');
  files.updateLocalFileStatus('f', 'pending', null, 'B');
  expect(files.listLocalFiles()).toMatchObject([{ remote_path: 'x/a.jpg', status: 'uploading' }, { kind: 'audio' }]);
  expect(files.listLocalFiles('pending')).toMatchObject([{ outbox_id: 'o', size: 5 }]);
});
