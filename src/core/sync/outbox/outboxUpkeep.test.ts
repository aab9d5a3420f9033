import { beforeEach, expect, test } from 'vitest';

import { memoryKv } from '@/core/storage/memoryKv';
import { createMemoryVault } from '@/core/storage/memoryVault';
import { createVaultFiles } from '@/core/storage/vaultFiles';

import type { OutboxStatus } from '../policy';
import { createLocalFiles } from '../uploads/localFiles';
import { createOutbox } from './outbox';
import { createOutboxUpkeep } from './outboxUpkeep';

const DAY_MS = 86_400_000;
const kv = memoryKv();
let phone: ReturnType<typeof createMemoryVault>;
let outbox: ReturnType<typeof createOutbox>;
let upkeep: ReturnType<typeof createOutboxUpkeep>;
let deleted: string[];
beforeEach(() => {
  deleted = [];
  kv.clearAll();
  phone = createMemoryVault();
  outbox = createOutbox(phone.vault);
  const deleteFiles = (uris: readonly string[]) => void deleted.push(...uris);
  upkeep = createOutboxUpkeep({ ...phone.vault, kv: () => kv, deleteFiles, outboxChanged: outbox.outboxChanged });
});

const at = (ms: number) => new Date(phone.clock.now() + ms).toISOString();
type Given = Partial<Parameters<typeof outbox.enqueueOutbox>[0]> & { status?: OutboxStatus; error?: string };
function add({ status = 'pending', error, ...row }: Given = {}): string {
  const { id } = outbox.enqueueOutbox({ entity: 'hr_request.create', operation: 'bff.mutation', kind: 'bff', ...row });
  outbox.updateOutboxFields(
    id,
    { status, last_error: error, attempt_count: 2, next_attempt_at: 'later' },
    row.owner ?? '7',
  );
  return id;
}
const statuses = () => outbox.listOutbox().map(({ status }) => status);

test('rows of the app API expire a moment after their time, unless they wait for the user', () => {
  for (const status of ['pending', 'inflight', 'failed', 'parked', 'conflict', 'done'] as const) {
    add({ status, expiresAt: at(-1) });
  }
  add({ expiresAt: at(0) });
  add({ kind: 'legacy', expiresAt: at(-1) });
  add({ owner: '8', expiresAt: at(-1) });
  expect(statuses()).toHaveLength(8);
  expect([upkeep.expireBffRows(), upkeep.expireBffRows()]).toEqual([4, 0]);
  expect(statuses()).toEqual([...Array(4).fill('expired'), 'conflict', 'done', 'pending', 'pending']);
});

test('a type that the server did not know gets one more chance, once for each owner', () => {
  const failed = { status: 'failed', error: 'final:bad_request' } as const;
  add(failed);
  add({ ...failed, entity: 'approval.decide' });
  add({ ...failed, error: 'final:bad_request_2' });
  expect([upkeep.parkUnservedFailedRowsOnce(), statuses()]).toEqual([1, ['parked', 'failed', 'failed']]);
  expect(outbox.listOutbox()[0]).toMatchObject({
    last_error: 'parked:bad_request',
    attempt_count: 1,
    next_attempt_at: null,
  });
  add(failed);
  expect([upkeep.parkUnservedFailedRowsOnce(), outbox.parkedCount()]).toEqual([0, 1]);
});

test('parked rows come back, with a time only those that were parked until then', async () => {
  add({ status: 'parked' });
  add({ status: 'parked', kind: 'legacy' });
  const first = at(0);
  await phone.clock.advance(1);
  add({ status: 'parked' });
  expect([upkeep.releaseParkedOutbox(first), statuses()]).toEqual([1, ['pending', 'parked', 'parked']]);
  expect([upkeep.releaseParkedOutbox(), statuses()]).toEqual([1, ['pending', 'parked', 'pending']]);
});

test('what failed for a passing reason is tried again, what was refused waits for the user', () => {
  add({ status: 'failed', error: 'transient:timeout' });
  add({ status: 'failed', error: 'final:forbidden' });
  add({ status: 'conflict', error: 'transient:x' });
  for (const status of ['failed', 'conflict', 'parked'] as const) add({ status, kind: 'legacy', error: 'http_404' });
  expect(upkeep.resetFailedOutbox()).toBe(3);
  expect(statuses()).toEqual(['pending', 'failed', 'conflict', 'pending', 'pending', 'parked']);
  // the error stays: what was tried may have arrived
  const first = { attempt_count: 0, last_error: 'transient:timeout', next_attempt_at: null };
  expect(outbox.listOutbox()[0]).toMatchObject(first);
});

test('a sent row goes after seven days with its copy of the file, unless another row still needs it', async () => {
  const files = createVaultFiles(phone.vault, phone.files);
  const upload = () => {
    const file = files.createFileRow({ owner: '7', purpose: 'upload', state: 'uploaded' });
    files.appendChunk(file.id, 0, new Uint8Array(1));
    return add({ operation: 'bff.file_upload', payload: { file_id: file.id }, status: 'done' });
  };
  const [old, needed, mayBeNeeded, neededBefore] = [upload(), upload(), upload(), upload()];
  add({ status: 'conflict', dependsOn: [needed] });
  add({ status: 'expired', dependsOn: [mayBeNeeded] });
  add({ status: 'superseded', dependsOn: [neededBefore] });
  const unreadable = add({ status: 'pending' });
  phone.db.run("UPDATE sync_outbox SET depends_on = 'x' WHERE id = ?", [unreadable]);
  await phone.clock.advance(7 * DAY_MS);
  expect(upkeep.pruneDoneOutbox()).toBe(0);
  await phone.clock.advance(1);
  const recent = upload();
  expect(upkeep.pruneDoneOutbox()).toBe(2);
  expect([old, needed, mayBeNeeded, neededBefore, recent].map((id) => outbox.getOutbox(id)?.status)).toEqual([
    undefined,
    'done',
    'done',
    undefined,
    'done',
  ]);
  const count = (table: string) => phone.db.first<{ n: number }>(`SELECT count(*) AS n FROM ${table}`)?.n;
  expect([count('vault_files'), count('vault_file_chunks')]).toEqual([3, 3]);
  phone.state.owner = null;
  expect([upkeep.pruneDoneOutbox(0), upkeep.expireBffRows(), upkeep.resetFailedOutbox()]).toEqual([0, 0, 0]);
});

test('"send now" ends the wait after a failure, but not the one that the server has asked for', () => {
  for (const row of [{}, { status: 'failed' }, { owner: '8' }] as const) add(row);
  expect(upkeep.endBackoff()).toBe(1);
  expect(outbox.listOutbox()).toMatchObject([{ attempt_count: 0, next_attempt_at: 'later' }, { attempt_count: 2 }]);
});

test('an upload stays for as long as a legacy row needs its file', async () => {
  const upload = add({ operation: 'bff.file_upload', status: 'done' });
  add({ kind: 'legacy', operation: 'field', dependsOn: [upload] });
  await phone.clock.advance(8 * DAY_MS);
  expect(upkeep.pruneDoneOutbox()).toBe(0);
});

test('photos and recordings leave the phone a week after they were sent, and no earlier', async () => {
  const { addLocalFile, listLocalFiles } = createLocalFiles(phone.vault);
  const photo = (localUri: string) => {
    const outboxId = add({ operation: 'bff.file_upload', status: 'done' });
    addLocalFile({ kind: 'photo', localUri, outboxId });
    return outboxId;
  };
  const recording = (localUri: string, status: OutboxStatus) =>
    add({
      kind: 'legacy',
      operation: 'upload_file',
      payload: { file_id: addLocalFile({ kind: 'audio', localUri }).id },
      status,
    });
  photo('sent.jpg');
  recording('sent.m4a', 'done');
  add({ kind: 'legacy', status: 'failed', dependsOn: [photo('refused.jpg')] });
  recording('waiting.m4a', 'pending');
  await phone.clock.advance(7 * DAY_MS + 1);
  photo('new.jpg');
  upkeep.pruneDoneOutbox();
  expect(deleted).toEqual(['sent.jpg', 'sent.m4a']);
  expect(listLocalFiles().map((file) => file.local_uri)).toEqual(['refused.jpg', 'waiting.m4a', 'new.jpg']);
});
