import { afterEach, beforeEach, expect, test } from 'vitest';

import { isBffError } from '@/core/net/BffError';
import { getDb } from '@/core/storage/offlineDb';
import { listVaultItems } from '@/core/storage/vaultItems';
import { bffMutationHandler, enqueueMutation, setDependencyResolver } from '@/core/sync/outbox/mutationQueue';
import { applyMutationResult } from '@/core/sync/outbox/mutationResult';
import { listOutbox, updateOutboxFields } from '@/core/sync/outbox/outbox';
import { uploadFileOnline } from '@/core/sync/uploads/fileTransfer';
import { FILE_UPLOAD_OP, fileUploadHandler, resolveUploadDependencies } from '@/core/sync/uploads/uploadQueue';
import { files } from '@/platform/files/files';

import { filesOf } from './core/files';
import type { Fault } from './http/faults';
import { idOf } from './people';
import { signedInApp } from './signedInApp';

const ME = idOf(1003);
let server: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  server = await signedInApp(ME);
  setDependencyResolver(resolveUploadDependencies);
});
afterEach(() => server.stop());

function photo(name: string): string {
  files.write(`cache/${name}`, new TextEncoder().encode(name));
  return files.uri(`cache/${name}`);
}

/** Sends what waits, in order, until something fails. Answers the failure. */
async function sendAll(): Promise<string | null> {
  for (const row of listOutbox('pending')) {
    const handler = row.operation === FILE_UPLOAD_OP ? fileUploadHandler : bffMutationHandler;
    try {
      const outcome = await handler(row.payload, { row, ownerId: ME });
      if (!outcome.ok) return outcome.error;
      updateOutboxFields(row.id, { status: 'done', result_json: JSON.stringify(outcome.result) });
      applyMutationResult(row.entity, outcome.result, ME);
    } catch (error) {
      return isBffError(error) ? `${error.kind} ${error.code}` : String(error);
    }
  }
  return null;
}

const count = (path: string) => server.controls.requests().filter((request) => request.path.endsWith(path)).length;

test.each<[string, Fault | null, string | null]>([
  ['on a good day', null, null],
  ['when the answer to the change is lost', { path: '/mutations', drop: 'after' }, 'network network'],
  ['when the answer to the change breaks off', { path: '/mutations', cut: true }, 'network network'],
  ['when the answer to a new file is lost', { path: '/files', drop: 'after' }, 'network network'],
  ['when the bytes break off', { path: '/storage/*', drop: 'before' }, 'network network'],
  ['when the bytes arrive unnoticed', { path: '/storage/*', drop: 'after', skip: 1 }, 'network network'],
  ['when the store is down', { path: '/storage/*', status: 503 }, 'http storage_503'],
  ['when the link has run out', { path: '/storage/*', status: 403 }, null],
  ['when the next link is refused too', { path: '/storage/*', status: 403, times: 2 }, 'http storage_403'],
  ['when the last word on a file is lost', { path: '/files/*/complete', drop: 'after' }, 'network network'],
])('a change with two files arrives once %s', async (_, fault, failure) => {
  enqueueMutation({
    type: 'hr_request.create',
    payload: { kind: 'data_correction', body: 'الاسم بالإنكليزي' },
    files: [
      { uri: photo('passport'), mime: 'image/jpeg', purpose: 'document' },
      { uri: photo('receipt'), mime: 'image/png', purpose: 'receipt' },
    ],
  });
  files.remove('cache/passport'); // the phone may empty its cache at any time
  if (fault) server.controls.fail(fault);
  expect(await sendAll()).toBe(failure);
  if (failure) expect(await sendAll()).toBeNull();

  const [write, ...others] = server.controls.writes();
  const { passport_file_id: passport, receipt_file_ids: receipts } = write?.payload ?? {};
  const mine = [...filesOf(server.state).values()].filter(({ owner }) => owner === ME);
  expect([others, mine.length]).toEqual([[], 2]);
  const stored = [passport, ...(receipts as string[])].map((id) => filesOf(server.state).get(String(id)));
  expect(stored.map((file) => [file?.bytes?.toString(), file?.mime, file?.complete])).toEqual([
    ['passport', 'image/jpeg', true],
    ['receipt', 'image/png', true],
  ]);
  expect(listVaultItems('requests', ME)).toMatchObject([{ id: write?.result.id, data: { status: 'pending_hr' } }]);
  expect(listOutbox().map(({ status }) => status)).toEqual(['done', 'done', 'done']);
  expect(files.list('cache/vault-view')).toEqual([]);
});

test('a file goes on where it was cut off', async () => {
  const file = { uri: photo('a'), mime: 'image/jpeg', purpose: 'receipt' } as const;
  enqueueMutation({ type: 'prefs.update', payload: {}, files: [file] });
  server.controls.fail({ path: '/files/*/complete', status: 500 });
  server.controls.fail({ path: '/storage/*', status: 500 });
  for (const left of ['http storage_500', 'http http_500', null]) expect(await sendAll()).toBe(left);
  expect([count('/files'), count('/complete')]).toEqual([1, 2]);
  expect(server.controls.requests().filter(({ method }) => method === 'PUT')).toHaveLength(2);
  expect(getDb().first('SELECT state, length(sha256) AS hash FROM vault_files')).toEqual({
    state: 'uploaded',
    hash: 64,
  });

  enqueueMutation({ type: 'prefs.update', payload: {}, files: [file] });
  getDb().run('DELETE FROM vault_files');
  expect(await sendAll()).toBe('upload_file_missing');
});

test.each([false, true])('a screen that waits for its file gets its id, with progress: %s', async (isStreamed) => {
  const shares: number[] = [];
  const upload = (clientUuid: string) =>
    uploadFileOnline({
      clientUuid,
      uri: photo('a'),
      mime: 'image/jpeg',
      purpose: 'avatar',
      size: 1,
      ...(isStreamed ? { stream: { onProgress: (share) => shares.push(share) } } : {}),
    });
  server.controls.fail({ path: '/storage/*', status: 403 });
  const id = await upload('u-1');
  expect(filesOf(server.state).get(id)).toMatchObject({ complete: true, purpose: 'avatar' });
  expect(shares.at(-1)).toBe(isStreamed ? 1 : undefined);
  server.controls.fail({ path: '/storage/*', drop: 'before' });
  await expect(upload('u-2')).rejects.toMatchObject({ kind: 'network', code: 'network', status: 0 });
});
