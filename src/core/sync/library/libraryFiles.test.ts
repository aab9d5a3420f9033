/*
 * Checks what the library gives up for room, with real rows in a database in memory. Files are
 * added with an age, a source and a last opening, then room is asked for, and the byte counts and
 * the names left over tell what went. The list of freed files is wired in as well, since a removal
 * has to be remembered there.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { memoryKv } from '@/core/storage/memoryKv';
import { createMemoryVault } from '@/core/storage/memoryVault';
import { createVaultFiles } from '@/core/storage/vaultFiles';

import { createFreedFiles } from './freedFiles';
import { createLibraryFiles } from './libraryFiles';
import type { LibraryEntry } from './libraryManifest';

const DAY_MS = 86_400_000;
const emitVaultCounter = vi.fn();
let phone: ReturnType<typeof createMemoryVault>;
let files: ReturnType<typeof createVaultFiles>;
let library: ReturnType<typeof createLibraryFiles>;
let freed: ReturnType<typeof createFreedFiles>;
beforeEach(() => {
  emitVaultCounter.mockClear();
  phone = createMemoryVault();
  files = createVaultFiles(phone.vault, phone.files);
  // One store for the whole test: the getter runs at every read and write, and a new store each
  // time would forget what was noted.
  const kv = memoryKv();
  freed = createFreedFiles(() => kv);
  library = createLibraryFiles({ ...phone.vault, ...files, ...freed, emitVaultCounter });
});

interface About {
  days?: number;
  opened?: string;
  keep?: boolean;
  purpose?: string;
}
/** 10 bytes of `source`, named after its item. */
function add(sourceRef: string, sourceKind: string, { days = 0, opened, keep, purpose = 'library' }: About = {}) {
  // Ages count back from the phone's own clock, not from today.
  const serverUpdatedAt = new Date(phone.clock.now() - days * DAY_MS).toISOString();
  const of = { owner: '7', purpose, sourceKind, sourceRef };
  const { id } = files.createFileRow({ ...of, state: 'complete', serverUpdatedAt });
  files.appendChunk(id, 0, new Uint8Array(10));
  files.updateFile(id, { last_opened_at: opened, keep_offline: keep ? 1 : 0 });
}
/**
 * Rows come in the order they were added, so whole lists can be compared.
 */
const left = () =>
  phone.db.all<{ ref: string }>('SELECT source_ref AS ref FROM vault_files ORDER BY rowid').map(({ ref }) => ref);

test('room is made with what is cheap to fetch again, and papers of the last years stay', () => {
  add('slip', 'payslips', { days: 366 });
  add('new slip', 'payslips', { days: 364 });
  add('paper', 'documents', { days: 731 });
  add('new paper', 'documents', { days: 729 });
  add('image', 'events');
  add('seen lately', 'directory', { opened: '2026-04' });
  add('seen once', 'directory', { opened: '2026-01' });
  add('never seen', 'directory');
  add('kept', 'directory', { keep: true });
  add('to send', 'directory', { purpose: 'upload' });
  // Ten files make 100 bytes, which already fits. For 85 two must go, as files go whole: 80 are
  // left.
  expect([library.evictTo('7', 100), library.evictTo('7', 85)]).toEqual([0, 20]);
  expect(left()).not.toContain('seen once');
  expect([library.evictTo('7', 70), left().includes('seen lately')]).toEqual([10, false]);
  // Even a target of 0 stops at 40 bytes: a payslip under a year, a document under two, the kept
  // file and the upload.
  expect([library.evictTo('7', 0), library.storedBytes('7')]).toEqual([30, 40]);
  expect(left()).toEqual(['new slip', 'new paper', 'kept', 'to send']);
  // Four calls, but the first freed nothing and is not counted.
  expect(emitVaultCounter).toHaveBeenCalledTimes(3);
});

test('the room goes back to the phone, and does not stay inside the database', () => {
  // SQLite counts emptied pages in `page_count` until they are given back, so a plain delete would
  // not make this smaller.
  const size = () =>
    Number(phone.db.first('SELECT page_count * page_size AS n FROM pragma_page_count, pragma_page_size')?.n);
  add('old', 'documents', { days: 731 });
  files.appendChunk(library.oldDocumentFiles('7')[0]?.id ?? '', 1, new Uint8Array(200_000));
  const before = size();
  library.removeOldDocuments('7');
  expect(before - size()).toBeGreaterThan(190_000);
});

test('old documents go when the employee asks for room, and nothing else', () => {
  add('old', 'documents', { days: 731 });
  add('kept', 'documents', { days: 731, keep: true });
  // The edge: at 730 days a document still stays, at 731 it goes.
  add('new', 'documents', { days: 730 });
  add('slip', 'payslips', { days: 999 });
  expect(library.oldDocumentFiles('7')).toHaveLength(1);
  // Read before the removal, since the row goes with the file.
  const updatedAt = library.oldDocumentFiles('7')[0]?.server_updated_at ?? null;
  expect([library.removeOldDocuments('7'), library.removeOldDocuments('7')]).toEqual([10, 0]);
  expect(left()).toEqual(['kept', 'new', 'slip']);

  const entry = { collection: 'documents', itemId: 'old', updatedAt } as LibraryEntry;
  // Has to come after the removal, because the list is read once, when this function is made.
  const isFreed = freed.freedFiles();
  // HR has put another file in its place
  expect([isFreed(entry), isFreed({ ...entry, updatedAt: '2026-05-01' })]).toEqual([true, false]);
});
