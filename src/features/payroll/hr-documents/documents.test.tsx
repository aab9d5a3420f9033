/*
 * Checks the documents feature without a phone or a server: how opening ends, how long a picture's
 * copy lives, what a resend keeps, and what the list says when it is empty or waits for Wi-Fi.
 * Ports are small fakes that each test bends to its case. Failures are provoked by throwing from
 * those fakes, and the list is checked through the cells of its view model.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeAll, expect, test, vi } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { appState } from '@/platform/app-state/appState.node';

import { type EmployeeDocument, localUpload } from './data/documentsSource';
import { type DocumentFilePorts, openDocument } from './data/openDocument';
import { checkUpload, createDocumentSender, uploadFromLocal } from './data/upload';
import { useOpenedDocument } from './data/useOpenedDocument';
import { type DocumentsInput, documentsVM } from './model/documentsVM';

// The list tests compare real English sentences, so the texts must be there first.
beforeAll(() => lendTexts());

/**
 * The type is in capitals on purpose: it must still count as a picture.
 */
const picture = { id: 'd', mime: 'IMAGE/PNG', payroll_sensitive: true } as EmployeeDocument;

/**
 * `copies` holds the readable copies that are alive: opening adds one, releasing removes it. Its
 * size shows a leak.
 */
function phone(differs: Partial<DocumentFilePorts> = {}) {
  const copies = new Set<object>();
  function openFile() {
    const copy = { uri: 'copy', release: () => void copies.delete(copy) };
    copies.add(copy);
    return { value: copy };
  }
  // By default the phone is online and lacks the file, so each opening goes through a download
  // that works.
  const ports = { isOnline: () => true, isComplete: () => false, download: async () => undefined, openFile };
  return { copies, ports: { ...ports, readBytes: () => ({ value: null }), ...differs } };
}

// Each case changes one port, and the rest of the path stays sound, so the outcome can come from
// that port alone.
test.for<[string, Partial<DocumentFilePorts>]>([
  ['opens_online', { isOnline: () => false }],
  ['not_available', { download: () => Promise.reject(new Error('http_404')) }],
  ['check_failed', { download: () => Promise.reject(new Error('sha_mismatch')) }],
  ['failed', { openFile: () => ({ value: null }) }],
  ['locked', { openFile: () => ({ denied: true }) }],
])('opening ends as %s', async ([kind, differs]) => {
  expect(await openDocument(phone(differs).ports, picture)).toEqual({ kind });
});

test("a picture's readable copy is there only while somebody looks", async () => {
  const { ports, copies } = phone();
  const { result, unmount } = renderHook(() => useOpenedDocument(picture, true, ports));
  await waitFor(() => expect(result.current.result?.kind).toBe('file'));
  act(() => appState.move('background'));
  // Both in one line: the viewer must show nothing, and the copy must be gone from the phone too.
  expect([result.current.result, copies.size]).toEqual([null, 0]);
  act(() => appState.move('active'));
  await waitFor(() => expect([result.current.result?.kind, copies.size]).toEqual(['file', 1]));
  act(() => result.current.retry());
  // The retry has already released the old copy and started a new opening, whose end nobody waits
  // for any more.
  unmount(); // while it opens again
  // Lets the pending opening finish. It makes its copy after the unmount, and the hook must
  // release it on arrival.
  await act(async () => undefined);
  expect(copies.size).toBe(0);
});

/**
 * Depends on the file row 'f', which each test supplies in the state it needs or leaves out. The
 * spaces in the title show that it is trimmed before it is sent.
 */
const row = {
  id: 'old',
  depends_on: ['f'],
  payload: { body: { category: 'certificate', title: ' A ' } },
} as unknown as OutboxRow;
const formWith = (...files: object[]) => uploadFromLocal(localUpload(row, files as OutboxRow[]));

test('a resend keeps a file that can still be sent, and asks again for any other', () => {
  // A file row that is done, one that has failed, and none at all. The form holds no new file, so
  // only the kept one can satisfy the check.
  const faults = [[{ id: 'f', status: 'done' }], [{ id: 'f', status: 'failed' }], []].map((files) =>
    checkUpload(formWith(...files)),
  );
  const missing = [{ field: 'file', code: 'required' }];
  expect(faults).toEqual([[], missing, missing]);
});

test('a new file replaces the kept one, and what is queued counts as sent whatever follows', () => {
  // `JSON.parse('')` is a short way to throw. The first resubmit fails with it, later ones return
  // the row 'new'.
  const resubmit = vi.fn(() => ({ id: 'new' }) as OutboxRow).mockImplementationOnce(() => JSON.parse('') as never);
  // Here the drain throws each time, after the row is already queued.
  const send = createDocumentSender({ resubmit, enqueue: vi.fn(), drainSoon: () => void JSON.parse('') });
  // Holds both a kept file and a new one, so the sender has to choose.
  const form = { ...formWith({ id: 'f', status: 'done' }), file: { uri: 'u', mime: 'image/png', size: 1 } };
  // The first call queues nothing, so a second try is allowed. The second gets its row, and the
  // failing drain doesn't undo that. The third is refused, because one sender queues one document.
  expect([1, 2, 3].map(() => send(form, 'old'))).toEqual([
    { ok: false, error: 'failed' },
    { ok: true, rowId: 'new' },
    { ok: false, error: 'busy' },
  ]);
  // The empty `keepDependsOn` drops the old file. The new one has no name, so no `name` key is
  // sent.
  expect(resubmit).toHaveBeenLastCalledWith('old', { category: 'certificate', title: 'A' }, null, {
    keepDependsOn: [],
    files: [{ uri: 'u', mime: 'image/png', purpose: 'document' }],
  });
});

/**
 * Nothing loaded, nothing under way, offline. Each case states only how it differs.
 */
const none: DocumentsInput = {
  documents: [],
  files: new Map(),
  library: { state: 'idle', pendingBytes: 0 },
  filter: 'all',
  uploads: [],
  uploadServed: false,
  receivedAt: null,
  fetch: 'idle',
  isOnline: false,
};

// A failed fetch is worded by whether the phone is online, but only while nothing has ever
// arrived. Once `receivedAt` is set, an empty list is a true answer and the error no longer shows.
test.for([
  [{}, "Your documents haven't reached this phone yet"],
  [{ fetch: 'error' }, "Couldn't reach Tarvo"],
  [{ fetch: 'error', isOnline: true }, 'This could not be loaded'],
  [{ fetch: 'error', receivedAt: '1970-01-01' }, 'No documents yet'],
] as const)('an empty list after %o says %s', ([differs, title]) => {
  // Sending is not served here, so no send cell follows and the state is the last one.
  const cells = documentsVM(viewContext(0, 'en'), { ...none, ...differs });
  expect(cells.at(-1)).toMatchObject({ message: { title } });
});

test('waiting for Wi-Fi beats half a file, and the banner counts past the filter', () => {
  const documents = ['id', 'policy'].map((category) => ({ id: category, category }) as EmployeeDocument);
  // The id has 4 of 9 bytes and would count as downloading, were the library not waiting for
  // Wi-Fi. The policy has no file at all and waits too, which makes two in the banner though the
  // filter shows one. 1,572,864 bytes are 1.5 times 1,048,576.
  const cells = documentsVM(viewContext(0, 'en'), {
    ...none,
    documents,
    files: new Map([['id', { state: 'partial', size: 9, bytes_stored: 4, last_opened_at: null }]]),
    library: { state: 'waiting_wifi', pendingBytes: 1_572_864 },
    filter: 'id',
  });
  // Skips the hero and the filters. The length must match as well, so a second row or a stamp
  // would fail the test.
  expect(cells.slice(2)).toMatchObject([
    { text: '2 documents are waiting for Wi-Fi (1.5 MB)' },
    { type: 'title' },
    { row: { pill: { label: 'Waiting for Wi-Fi' }, progress: null } },
  ]);
});
