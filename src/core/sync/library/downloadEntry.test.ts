/*
 * Runs the downloader on a phone kept in memory, against a file server whose behaviour each test
 * sets. Every byte request leaves its Range header in `ranges`, and `phone.asked` holds the paths
 * asked for a link, so both costs can be counted. `beforeEach` builds a new phone and puts the
 * shared `server` back, because the tests change it in place.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { BffError } from '@/core/net/BffError';
import { sha256Hex } from '@/core/storage/randomValues';
import { CHUNK_SIZE, createVaultFiles } from '@/core/storage/vaultFiles';

import { createMemoryTurn } from '../testing/memoryTurn';
import { createDownloadEntry } from './downloadEntry';
import { createLibraryFiles } from './libraryFiles';
import type { LibraryEntry } from './libraryManifest';

/**
 * Two whole chunks and a short one, so a full download takes three requests and the last part ends
 * the file.
 */
const SIZE = 2 * CHUNK_SIZE + 100;
/**
 * 251 is prime, so chunks stored in the wrong order would show, unless the chunk size were a
 * multiple of it.
 */
const original = Uint8Array.from({ length: SIZE }, (_, n) => n % 251);
/**
 * Same length, and the wrong byte lies in the first chunk: only a hash or a comparison can tell.
 */
const damaged = original.with(5, 0);
/**
 * Size 0 stands for not known and a null hash skips the check; tests that need either one override
 * it.
 */
const ENTRY: LibraryEntry = {
  collection: 'documents',
  itemId: 'd/1',
  cls: 'document',
  fileId: 'f/1',
  size: 0,
  sha256: null,
  mime: 'application/pdf',
  updatedAt: null,
};

/** How the file server behaves; `before` may change it, or fail, at each request. */
const server = { bytes: original, ranges: true, says: true, before: (_request: number): void => undefined };
const emitVaultCounter = vi.fn();
let ranges: (string | undefined)[];
let phone: ReturnType<typeof createMemoryTurn>;
let files: ReturnType<typeof createVaultFiles>;
let library: ReturnType<typeof createLibraryFiles>;
let download: ReturnType<typeof createDownloadEntry>;
beforeEach(() => {
  Object.assign(server, { bytes: original, ranges: true, says: true, before: () => undefined });
  emitVaultCounter.mockClear();
  ranges = [];
  phone = createMemoryTurn(() => ({ body: { url: 'https://files.test/signed' } }));
  files = createVaultFiles(phone.vault, phone.files);
  library = createLibraryFiles({ ...phone.vault, ...files, noteFreed: vi.fn(), emitVaultCounter });
  download = createDownloadEntry({
    ...phone.vault,
    ...phone,
    ...library,
    files,
    emitVaultCounter,
    // The request is noted before `before` runs, so one that fails counts too and the first has
    // number 1.
    async bffFetchBytes(_, { headers } = {}) {
      ranges.push(headers?.['Range']);
      server.before(ranges.length);
      const { bytes } = server;
      if (!server.ranges) return { status: 200, bytes: bytes.slice(), headers: {} };
      // The end of a Range is inclusive, hence `to + 1` below; `slice` stops at the end of the
      // file, which makes the last part short.
      const [from = 0, to = 0] = (headers?.['Range'] ?? '').match(/\d+/g)?.map(Number) ?? [];
      const answerHeaders: Record<string, string> = server.says
        ? { 'content-range': `bytes ${from}-${to}/${bytes.length}` }
        : {};
      return { status: 206, bytes: bytes.slice(from, to + 1), headers: answerHeaders };
    },
  });
});

const refusal = (status: number) => new BffError({ status, code: `http_${status}`, kind: 'http' });
const offline = new BffError({ code: 'network', kind: 'network' });
const failAt = (at: number, error: Error) => (request: number) => {
  if (request === at) throw error;
};
/** Comparing half a million numbers one by one takes the test runner seconds. */
const isSame = (a: Uint8Array, b: Uint8Array) => a.length === b.length && a.every((byte, at) => byte === b[at]);
const found = () => library.findLibraryFile('7', 'documents', 'd/1');
const isWhole = (id: string) => isSame(files.readAllBytes(id), original);

test('a download that broke off goes on from its last whole chunk, and a complete file is never fetched again', async () => {
  // Requests 1 and 2 store two chunks, and the first answer has already told the size. A network
  // error is no refusal, so no new link is asked for and the error comes out as it is.
  server.before = failAt(3, offline);
  await expect(download(ENTRY)).rejects.toBe(offline);
  expect(found()).toMatchObject({ state: 'partial', bytes_stored: 2 * CHUNK_SIZE, priority: 1, size: SIZE });
  const file = await download(ENTRY, { userTapped: true });
  expect(file).toMatchObject({ state: 'complete', size: SIZE, priority: 0, server_file_id: 'f/1' });
  expect(isWhole(file.id)).toBe(true);
  // Requests 3 and 4 want the same range: the one that failed, and the one that goes on from
  // there.
  expect(ranges.slice(2)).toEqual(Array(2).fill(`bytes=${2 * CHUNK_SIZE}-${3 * CHUNK_SIZE - 1}`));
  expect(phone.asked).toEqual(['/files/f%2F1/url', '/files/f%2F1/url']);
  expect(await download({ ...ENTRY, updatedAt: 'later' })).toEqual(file);
  expect(ranges).toHaveLength(4);
});

// The last column is the number of requests. A 200 answer is stored whole at once. Without an
// announced size a short part marks the end; a file of exactly one chunk needs a second, empty
// part to show that nothing follows.
test.each([
  ['that ignores ranges', { ranges: false }, 1],
  ['that does not say how long the file is', { says: false }, 3],
  ['whose files end with a chunk', { says: false, bytes: original.subarray(0, CHUNK_SIZE) }, 2],
])('a file comes whole from a server %s', async (_, behaviour, requests) => {
  Object.assign(server, behaviour);
  const file = await download(ENTRY);
  expect([file.state, file.size, ranges.length]).toEqual(['complete', server.bytes.length, requests]);
  expect(isSame(files.readAllBytes(file.id), server.bytes)).toBe(true);
});

// With one byte too many announced, the fourth request brings the last 100 bytes again; no
// progress ends the loop, which would otherwise ask forever.
test.each([
  ['shorter than announced', { says: false }, { size: SIZE + 1 }],
  ['empty', { bytes: new Uint8Array(), says: false }, {}],
  ['empty and whole', { bytes: new Uint8Array(), ranges: false }, {}],
])('an answer that is %s makes no complete file', async (_, behaviour, entry) => {
  Object.assign(server, behaviour);
  await expect(download({ ...ENTRY, ...entry })).rejects.toThrow(/cut_off|empty_answer/);
  expect(found()?.state).toBe('partial');
});

test('a link that has run out is asked for once more', async () => {
  server.before = failAt(2, refusal(403));
  expect(await download(ENTRY)).toMatchObject({ state: 'complete' });
  expect(phone.asked).toHaveLength(2);
  server.before = () => {
    throw refusal(403);
  };
  await expect(download({ ...ENTRY, itemId: 'd/2' })).rejects.toThrow('http_403');
  await expect(download({ ...ENTRY, itemId: 'd/3', fileId: undefined, url: 'https://x.test' })).rejects.toThrow('403');
  // The first download makes 4 requests, one of them refused, and asks for 2 links. The second
  // makes 2 and asks for 2. The third came with its own address and no file id, so it gives up
  // after 1 request and asks for none.
  expect([phone.asked.length, ranges.length]).toEqual([4, 4 + 2 + 1]);
});

test('a damaged file is fetched once more, and then given up', async () => {
  // Upper case, because the downloader must compare hashes whatever their case.
  const entry = { ...ENTRY, sha256: (await sha256Hex(original)).toUpperCase() };
  server.bytes = damaged;
  // Requests 1 to 3 bring the damaged file; the repeat starts at request 4 and finds the good one,
  // 6 in all.
  server.before = (request) => {
    if (request === 4) server.bytes = original;
  };
  const { id } = await download(entry);
  expect([isWhole(id), ranges.length, emitVaultCounter.mock.calls]).toEqual([true, 6, [['library_sha_mismatch']]]);

  Object.assign(server, { bytes: damaged, before: () => undefined });
  await expect(download({ ...entry, itemId: 'd/2' })).rejects.toThrow('sha_mismatch');
  expect(library.findLibraryFile('7', 'documents', 'd/2')).toBeNull();
});

test('halves of two versions never become one file', async () => {
  // The damaged first chunk stays on the phone. If the new `updatedAt` did not clear it, the
  // finished file would hold its wrong byte.
  Object.assign(server, { bytes: damaged, before: failAt(2, offline) });
  await expect(download(ENTRY)).rejects.toBe(offline);
  Object.assign(server, { bytes: original, before: () => undefined });
  const file = await download({ ...ENTRY, updatedAt: 'later' });
  expect([isWhole(file.id), file.server_updated_at]).toEqual([true, 'later']);
});

test('a tap on what is being fetched waits for it', async () => {
  // The second call finds the row of the first and lowers its priority to 0 before it joins the
  // running download, so both get the same row.
  const [first, second] = await Promise.all([download(ENTRY), download(ENTRY, { userTapped: true })]);
  expect([second, ranges.length, second.priority]).toEqual([first, 3, 0]);
});

test('nothing is kept for an item that has gone, or on a phone that has changed hands', async () => {
  // The row goes while its second part is on the way; that part must fail on arrival and leave no
  // chunk without a file.
  server.before = (request) => request === 2 && files.deleteFile(found()?.id ?? '');
  await expect(download(ENTRY)).rejects.toThrow('file_removed');
  server.before = () => void phone.session.gen++;
  await expect(download(ENTRY)).rejects.toThrow('aborted');
  expect(phone.db.first('SELECT count(*) AS n FROM vault_file_chunks')).toEqual({ n: 0 });

  await expect(download(ENTRY, { owner: '8' })).rejects.toThrow('vault_unavailable');
  phone.state.isOpen = false;
  await expect(download(ENTRY)).rejects.toThrow('vault_unavailable');
});
