/*
 * Runs the app's real sync engine and outbox against the development server and checks what
 * arrives and what the phone remembers. Each test signs in to a fresh server, queues changes,
 * disturbs the network, the answers or the session, and lets the queue drain. It then compares two
 * sides: the server's list of writes and the rows in the outbox. The last test swaps in an
 * in-memory engine so that it can hold an upload and move the clock itself.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { bffFetch } from '@/core/net/bff';
import { setGraceSessionKind, writeGrace } from '@/core/session/grace';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { listVaultItems } from '@/core/storage/vaultItems';
import { bffMutationHandler, enqueueMutation, type NewMutation } from '@/core/sync/outbox/mutationQueue';
import { claimOutbox, getOutbox, listOutbox, type OutboxRow } from '@/core/sync/outbox/outbox';
import { drainOutbox, initSyncEngine, syncNow } from '@/core/sync/syncEngine';
import { useSyncStore } from '@/core/sync/syncStore';
import { createMemoryEngine } from '@/core/sync/testing/memoryEngine';
import { createMemoryQueue } from '@/core/sync/testing/memoryQueue';
import { defaultUploadPort } from '@/core/sync/uploads/mediaPut';
import { files } from '@/platform/files/files';
import { network } from '@/platform/network/network.node';

import type { Fault } from './http/faults';
import { idOf } from './people';
import { signedInApp } from './signedInApp';

const ME = idOf(1003);
const DAY_MS = 86_400_000;
let server: Awaited<ReturnType<typeof signedInApp>>;

// A new server for each test keeps writes and request counts apart. The grace period is written
// after sign-in and ends a day from now, so it does not run out during a test.
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  server = await signedInApp(ME);
  const now = Date.now();
  writeGrace({ until: now + DAY_MS, lenMs: DAY_MS, maxServerTime: now });
  setGraceSessionKind('card');
});
// Network, session kind and stores belong to modules that the tests share, so they are put back by
// hand; otherwise an offline network or a due password change would leak into the next test.
afterEach(async () => {
  network.change({ connected: true, reachable: true });
  setGraceSessionKind('legacy');
  useVaultStatus.setState(INITIAL_VAULT_STATUS);
  useSyncStore.setState(useSyncStore.getInitialState());
  await server.stop();
});

/**
 * The file is really written, with its own name as content, so that the upload has bytes to read
 * at the uri.
 */
function photo(name: string) {
  files.write(`cache/${name}`, new TextEncoder().encode(name));
  return { uri: files.uri(`cache/${name}`), mime: 'image/jpeg', purpose: 'document' } as const;
}
/**
 * Each name adds one photo and therefore one upload. Without names no file is touched, which lets
 * the tables below call this while tests are still being collected.
 */
const letter = (kind: string, ...names: string[]): NewMutation => ({
  type: 'hr_request.create',
  payload: { kind },
  files: names.map(photo),
});
/**
 * Reduces the server's writes to type and kind, in the server's order, so that one comparison
 * shows loss, doubling and wrong order.
 */
const written = () => server.controls.writes().map(({ type, payload }) => `${type} ${String(payload['kind'])}`);

/** The server has the change, and the phone was killed before it could write that down. */
async function killedAfterSending({ id }: OutboxRow): Promise<void> {
  // Claims the row and calls the handler directly. Its result is dropped, so the outbox never
  // learns that the change was sent and has to send it again.
  const row = claimOutbox(id);
  if (row) await bffMutationHandler(row.payload, { row, ownerId: ME });
}

// skip: 1 lets the first request to the path through, so the fault hits the second. '/nowhere'
// matches none of the requests made here and just marks the case in which the app is killed.
test.each<[string, Fault | null]>([
  ['on a good day', null],
  ['although the answer to the second is lost', { path: '/mutations', drop: 'after', skip: 1 }],
  ['although the answer to the second breaks off', { path: '/mutations', cut: true, skip: 1 }],
  ['although the app was killed right after the first', { path: '/nowhere' }],
])('changes made without a network arrive once and in order after it returns, %s', async (_, fault) => {
  const stop = initSyncEngine();
  network.change({ connected: false, reachable: false });
  const first = enqueueMutation(letter('salary_certificate'));
  enqueueMutation(letter('work_certificate', 'passport'));
  enqueueMutation(letter('salary_certificate', 'card'));
  await syncNow();
  // Nothing has reached the server, and five rows wait: three changes and the two photos that go
  // with them.
  expect([server.controls.requests(), useSyncStore.getState().pendingCount]).toEqual([[], 5]);

  if (fault) server.controls.fail(fault);
  // Sent before the network is reported back, so that the engine's own run comes after it and
  // meets a change the server already has.
  if (fault?.path === '/nowhere') await killedAfterSending(first);
  network.change({ connected: true, reachable: true });
  await vi.waitFor(() => expect(written().length).toBeGreaterThan(1), 4000);
  await syncNow();
  await syncNow();
  stop();
  expect(written()).toEqual([
    'hr_request.create salary_certificate',
    'hr_request.create work_certificate',
    'hr_request.create salary_certificate',
  ]);
  // Every fault costs exactly one repeated request, 4 instead of 3, while the writes above stay at
  // three. The server must therefore recognise a repeated change.
  expect(server.controls.requests({ path: '/mutations' })).toHaveLength(fault ? 4 : 3);
  expect(listOutbox().map(({ status }) => status)).toEqual(Array(5).fill('done'));
  expect(useSyncStore.getState()).toMatchObject({ pendingCount: 0, failedCount: 0, lastError: null });
  expect(listVaultItems('requests', ME)).toHaveLength(3);
});

const refusal = (status: number, error: string, details = {}): Fault => ({
  path: '/mutations',
  status,
  body: { error, details },
});

// Cases with a Fault get a forced answer; those with null rely on the server's own checking. The
// same wrong field ends as 'failed' for preferences but as 'conflict' for a letter, which a person
// can still correct.
test.each<[string, NewMutation, Fault | null, Partial<OutboxRow>]>([
  [
    'a conflict',
    { type: 'approval.decide', payload: { entity_ref: 'leave:9100', decision: 'approve' } },
    refusal(409, 'already_decided', { current: { status: 'approved' } }),
    { status: 'conflict', last_error: 'final:already_decided', conflict_json: '{"status":"approved"}' },
  ],
  [
    'wrong fields',
    { type: 'prefs.update', payload: { language: 'fr' } },
    null,
    {
      status: 'failed',
      last_error: 'final:validation_failed',
      conflict_json: '{"fields":[{"field":"language","code":"invalid"}]}',
    },
  ],
  [
    'wrong fields of a form that can be corrected',
    letter('unheard of'),
    null,
    { status: 'conflict', conflict_json: '{"fields":[{"field":"kind","code":"invalid"}]}' },
  ],
  [
    'a type that the server does not know yet',
    { type: 'loan.create', payload: {} },
    null,
    { status: 'parked', last_error: 'parked:type_not_supported' },
  ],
  [
    'too many requests',
    letter('work_certificate'),
    refusal(429, 'slow_down', { retry_after_s: 30 }),
    { status: 'pending', next_attempt_at: expect.stringMatching(/Z$/) as string, attempt_count: 0 },
  ],
])('%s shows in its row, and the next change goes out', async (_, mutation, fault, left) => {
  // The fault is set before anything is queued, so it meets the first change; the next one then
  // has to go through untouched.
  if (fault) server.controls.fail(fault);
  const { id } = enqueueMutation(mutation);
  const next = enqueueMutation(letter('salary_certificate'));
  await drainOutbox();
  expect(getOutbox(id)).toMatchObject(left);
  // The first change must leave no write on the server, so the only one is the letter queued after
  // it.
  expect([getOutbox(next.id)?.status, written()]).toEqual(['done', ['hr_request.create salary_certificate']]);
});

test('changes wait while a password change is due, and go out after it', async () => {
  server.controls.requirePasswordChange({ employee: ME });
  const { id } = enqueueMutation(letter('salary_certificate'));
  // The first run learns from the refusal that a password change is due. The second must not send
  // at all, which is why one request is expected after two runs.
  await drainOutbox();
  await drainOutbox();
  expect([getOutbox(id)?.status, useVaultStatus.getState().mustChangePassword]).toEqual(['pending', true]);
  expect(server.controls.requests({ path: '/mutations' })).toHaveLength(1);
  server.controls.requirePasswordChange({ employee: ME, due: false });
  // Lifting the demand on the server is not enough: the phone keeps its own flag, and it is
  // cleared here as well before the next run.
  useVaultStatus.setState({ mustChangePassword: false });
  await drainOutbox();
  expect(written()).toEqual(['hr_request.create salary_certificate']);
});

test('a file on a slow line holds up only the change that needs it', async () => {
  const queue = createMemoryQueue({ bffFetch });
  let arrive: (() => void) | undefined;
  // The upload stops at a promise that the test resolves through arrive, then goes on with the
  // ordinary port.
  queue.setUploadPort(async (...file) => {
    await new Promise<void>((resolve) => (arrive = resolve));
    return defaultUploadPort(...file);
  });
  const phone = createMemoryEngine({ queue });
  const passport = { uri: phone.photo('passport'), mime: 'image/jpeg', purpose: 'document' } as const;
  phone.enqueueMutation({ ...letter('work_certificate'), files: [passport] });
  phone.enqueueMutation(letter('salary_certificate'));
  const all = phone.drainOutbox();
  // arrive is set only once the upload has begun, so waiting for it makes sure that the clock
  // moves while the file is under way.
  await vi.waitFor(() => expect(arrive).toBeDefined());
  await phone.clock.advance(10_000);
  const statuses = () => phone.listOutbox().map(({ status }) => status);
  // The rows are the photo, its change and the other letter. The change waits for its photo, while
  // the letter queued later is already done.
  await vi.waitFor(() => expect(statuses()).toEqual(['inflight', 'pending', 'done']));
  arrive?.();
  // Awaited only after arrive is called, since the run cannot end while the upload is held.
  await all;
  expect(statuses()).toEqual(['done', 'done', 'done']);
});
