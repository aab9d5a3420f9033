import { beforeEach, expect, test, vi } from 'vitest';

import { BffError } from '@/core/net/BffError';
import type { LibraryState } from '@/core/session/vaultStatus';
import { memoryKv } from '@/core/storage/memoryKv';
import { createMemoryVault } from '@/core/storage/memoryVault';
import { createStoredBootstrap } from '@/core/storage/storedBootstrap';
import type { VaultFile } from '@/core/storage/vaultFiles';
import { createVaultItems } from '@/core/storage/vaultItems';

import { createCellularConsent } from './cellularConsent';
import { buildManifest, payslipPdfEntry } from './libraryManifest';
import { createLibrary, libraryCaps } from './runLibrary';

const MIB = 1_048_576;
const line = { online: true, unmetered: true, freeMib: 2000, storedMib: 0 };
const kv = memoryKv();
const evictTo = vi.fn(() => 7);
let phone: ReturnType<typeof createMemoryVault>;
let items: ReturnType<typeof createVaultItems>;
let stored: ReturnType<typeof createStoredBootstrap>;
let library: ReturnType<typeof createLibrary>;
let consent: ReturnType<typeof createCellularConsent>;
let published: [LibraryState, number][];
let failures: Record<string, Error>;
let fetched: string[];
const complete = new Set<string>();
const freed = new Set<string>();
beforeEach(() => {
  kv.clearAll();
  complete.clear();
  freed.clear();
  evictTo.mockClear();
  [published, failures, fetched] = [[], {}, []];
  Object.assign(line, { online: true, unmetered: true, freeMib: 2000, storedMib: 0 });
  phone = createMemoryVault();
  items = createVaultItems(phone.vault);
  stored = createStoredBootstrap(phone.vault);
  consent = createCellularConsent(kv, phone.clock.now);
  library = createLibrary({
    ...phone.vault,
    ...stored,
    ...consent,
    env: { network: async () => line, freeBytes: () => line.freeMib * MIB },
    buildManifest: (ownerId) => buildManifest(ownerId, items.listVaultItems),
    completeFiles: () => (entry) => complete.has(entry.itemId),
    freedFiles: () => (entry) => freed.has(entry.itemId),
    storedBytes: () => line.storedMib * MIB,
    evictTo,
    async downloadEntry({ itemId }) {
      fetched.push(itemId);
      if (failures[itemId]) throw failures[itemId];
      complete.add(itemId);
      return {} as VaultFile;
    },
    publish: (...status) => published.push(status),
  });
  items.upsertVaultItems(
    'documents',
    [
      { id: 'd1', data: { size: 20 * MIB } },
      { id: 'd2', data: { size: 5 } },
    ],
    '7',
  );
  items.upsertVaultItems('directory', [{ id: 'p1', data: { photo_url: 'https://x.test/p' } }, { id: 'p2' }], '7');
});
const PENDING = 20 * MIB + 5;

test('the library lists documents, then photos, then pictures of events', () => {
  const data = { file_id: 'f', size: '12', sha256: 'AB', mime: 'image/png', updated_at: '2026-01' };
  items.upsertVaultItems('documents', [{ id: 'd3', updated_at: '2026-02', data }], '7');
  items.upsertVaultItems('events', [{ id: 'e1', data: { image_url: 'https://x.test/e' } }], '7');
  const manifest = buildManifest('7', items.listVaultItems);
  expect(manifest.map(({ itemId, cls }) => `${itemId} ${cls}`)).toEqual([
    'd3 document',
    'd1 document',
    'd2 document',
    'p1 directory_photo',
    'e1 event_image',
  ]);
  expect(manifest[0]).toMatchObject({ fileId: 'f', size: 12, sha256: 'AB', updatedAt: '2026-01' });
  expect(manifest[1]).toMatchObject({ fileId: 'd1', mime: null, updatedAt: null });
  expect(payslipPdfEntry({ id: 's' }, { pdf_file_id: 'f', pdf_sha256: 'AB' })).toMatchObject({
    fileId: 'f',
    sha256: 'ab',
  });
  expect([payslipPdfEntry({ id: 's' }, {}), payslipPdfEntry({}, { pdf_file_id: 'f' })]).toEqual([null, null]);
});

test('a run fetches what is missing, and says so meanwhile', async () => {
  complete.add('d2');
  failures = { d1: new BffError({ status: 404, code: 'not_found', kind: 'http' }) };
  expect(await library.runLibrary()).toEqual({
    state: 'idle',
    downloaded: 1,
    pendingBytes: 20 * MIB,
    evictedBytes: 0,
  });
  expect([fetched, published]).toEqual([
    ['d1', 'p1'],
    [
      ['downloading', 20 * MIB],
      ['idle', 0],
    ],
  ]);
});

test('what the employee gave up for room does not come back by itself', async () => {
  freed.add('d1');
  await library.runLibrary();
  expect(fetched).toEqual(['d2', 'p1']);
});

test.each([
  ['a short phone', { freeMib: 300 }, 'storage_low', 0, 0],
  ['a full phone', { freeMib: 150 }, 'storage_low', 0, 7],
  ['mobile data without consent', { unmetered: false }, 'waiting_wifi', PENDING, 0],
  ['no network', { online: false, unmetered: false }, null, 0, 0],
] as const)('%s fetches nothing', async (_, now, state, pendingBytes, evictedBytes) => {
  consent.revokeCellularConsent();
  Object.assign(line, now);
  const run = await library.runLibrary();
  expect([run.state, run.evictedBytes, fetched]).toEqual([state ?? 'idle', evictedBytes, []]);
  expect(published).toEqual(state ? [[state, pendingBytes]] : []);
  expect(evictTo.mock.calls).toEqual(evictedBytes ? [['7', 250 * MIB]] : []);
});

test('mobile data may be used until the employee says no, and again after a yes', async () => {
  expect(consent.hasCellularConsent()).toBe(true);
  consent.revokeCellularConsent();
  expect(consent.hasCellularConsent()).toBe(false);
  consent.grantCellularConsent(5);
  line.unmetered = false;
  expect(await library.runLibrary()).toMatchObject({ downloaded: 3 });
});

test('a run ends at the limit, which is higher for who answers for others', async () => {
  line.storedMib = 390;
  expect([(await library.runLibrary()).downloaded, fetched]).toEqual([0, []]);
  stored.storeBootstrap('7', { body: { employee: { is_manager: true } } });
  expect((await library.runLibrary()).downloaded).toBe(3);
  expect([libraryCaps({ is_hr: true }), libraryCaps(null)]).toEqual([
    { soft: 419_430_400, hard: 629_145_600 },
    { soft: 262_144_000, hard: 419_430_400 },
  ]);
});

test('a lost line ends the run; a file that never fits its checksum is not paid for again', async () => {
  failures = { d1: new Error('sha_mismatch'), d2: new BffError({ code: 'timeout', kind: 'timeout' }) };
  await library.runLibrary();
  await library.runLibrary();
  expect(fetched).toEqual(['d1', 'd2', 'd2']);
  items.upsertVaultItems('documents', [{ id: 'd1', updated_at: '2026-05' }], '7');
  await library.runLibrary();
  expect(fetched.at(-2)).toBe('d1');
});
