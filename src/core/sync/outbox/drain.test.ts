import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';

import { BffError } from '@/core/net/BffError';
import { reporter } from '@/platform/reporter/reporter.node';

import type { OutboxStatus } from '../policy';
import { createMemoryEngine } from '../testing/memoryEngine';
import { createMemoryQueue } from '../testing/memoryQueue';
import type { OutboxRow } from './outbox';
import { backoffMs, MAX_ATTEMPTS } from './retryTimes';
import { onRowDone } from './rowDone';
import { createRpcHandler } from './rpcHandler';
import { MAX_PARALLEL_SENDS, setSubject } from './sendOrder';
import type { SyncHandler, SyncHandlerResult } from './syncHandler';

const OK: SyncHandlerResult = { ok: true };
const refused = (status: number, code: string, details = {}) => new BffError({ status, code, details, kind: 'http' });
const noAnswer = () => new BffError({ code: 'network', kind: 'network' });

let phone: ReturnType<typeof createMemoryEngine>;
/** What went out, by the rows' entities. */
let sent: string[];
/** What the servers answer; a row that is not here is taken. */
let answers: Record<string, () => SyncHandlerResult | Promise<SyncHandlerResult>>;
const send: SyncHandler = async (_, { row }) => {
  sent.push(row.entity);
  return answers[row.entity]?.() ?? OK;
};

function open(options?: Parameters<typeof createMemoryEngine>[0]): void {
  phone = createMemoryEngine(options);
  for (const operation of ['bff.mutation', 'field']) phone.registerSyncHandler(operation, send);
  phone.registerSyncHandler('bff.file_upload', send, { isFile: true });
}
beforeEach(() => {
  [sent, answers] = [[], {}];
  vi.spyOn(console, 'warn').mockReturnValue();
  open();
});

type Given = Partial<Parameters<typeof phone.enqueueOutbox>[0]>;
const add = (entity: string, row: Given = {}) =>
  phone.enqueueOutbox({ entity, operation: 'bff.mutation', kind: 'bff', ...row }).id;
const addField = (entity: string, row: Given = {}) => add(entity, { operation: 'field', kind: 'legacy', ...row });
const row = (id: string): OutboxRow | null => phone.getOutbox(id);
const statuses = () => phone.listOutbox().map(({ status }) => status);
const throws = (error: unknown) => async () => {
  throw error;
};
/** An answer that comes when the test wants it to. */
function later() {
  let answer = (_result: Promise<SyncHandlerResult>) => {};
  const promise = new Promise<SyncHandlerResult>((resolve) => (answer = resolve));
  return {
    wait: () => promise,
    answer: () => answer(Promise.resolve(OK)),
    fail: (error: Error) => answer(throws(error)()),
  };
}
const settle = () => phone.clock.advance(0);

test('a pass sends in order, and keeps what the server answered', async () => {
  answers = {
    'leave.create': () => ({ ok: true, result: { id: '9', version: 2, data: { days: 3 }, status: 'open' } }),
  };
  const id = add('leave.create');
  addField('visit');
  add('stranger', { operation: 'unknown' });
  expect(await phone.drainOutbox()).toEqual({ processed: 2, done: 2, failed: 0, skipped: 1, offline: false });
  expect([sent, statuses()]).toEqual([
    ['leave.create', 'visit'],
    ['done', 'done', 'pending'],
  ]);
  expect(JSON.parse(row(id)?.result_json ?? '')).toMatchObject({ id: '9', version: 2 });
  expect(phone.db.first("SELECT data FROM vault_items WHERE collection = 'requests' AND id = '9'")).toEqual({
    data: '{"days":3,"status":"open"}',
  });
  expect(phone.status.getState()).toMatchObject({ pendingCount: 1, failedCount: 0, isSyncing: false, lastError: null });
});

type Outcome = [string, unknown, Partial<OutboxRow>, sentAfter: boolean];
test.each<Outcome>([
  [
    'a conflict',
    refused(409, 'taken', { current: { version: 3 } }),
    { status: 'conflict', last_error: 'final:taken', conflict_json: '{"version":3}' },
    true,
  ],
  [
    'wrong fields',
    refused(422, 'invalid', { fields: [{ field: 'from' }] }),
    { status: 'failed', last_error: 'final:invalid', conflict_json: '{"fields":[{"field":"from"}]}' },
    true,
  ],
  [
    'an unserved type',
    refused(400, 'type_not_supported'),
    { status: 'parked', last_error: 'parked:type_not_supported' },
    true,
  ],
  [
    'a bad request',
    refused(400, 'bad_request'),
    { status: 'failed', last_error: 'final:bad_request', attempt_count: 0 },
    true,
  ],
  ['a busy server', refused(503, 'busy'), { status: 'pending', last_error: 'transient:busy', attempt_count: 1 }, true],
  ['a handler that broke', new Error('bug'), { status: 'pending', last_error: 'transient:unexpected' }, true],
  ['no answer', noAnswer(), { status: 'pending', last_error: 'transient:network', attempt_count: 0 }, false],
  ['the end of the session', refused(401, 'session_revoked'), { status: 'pending', last_error: null }, false],
])('%s shows in the row, and holds up the others only when it is about all of them', async (_, error, left, goesOn) => {
  answers = { first: throws(error) };
  const id = add('first');
  add('second');
  await phone.drainOutbox();
  expect(row(id)).toMatchObject(left);
  expect(sent).toEqual(goesOn ? ['first', 'second'] : ['first']);
});

test('rows with other handlers are judged by the texts of their errors', async () => {
  answers = {
    lost: () => ({ ok: false, error: 'local_file_missing', permanent: true }),
    early: () => ({ ok: false, error: 'visit_not_on_server_yet' }),
    wrong: throws(new Error('http_404')),
    late: throws(new Error('http_503')),
    slip: throws(new TypeError('null has no id')),
  };
  reporter.reports.length = 0;
  const ids = ['lost', 'early', 'wrong', 'late', 'slip'].map((entity) => addField(entity));
  expect(await phone.drainOutbox()).toMatchObject({ processed: 5, failed: 2, offline: false });
  expect(ids.map((id) => `${row(id)?.status} ${row(id)?.last_error}`)).toEqual([
    'failed local_file_missing',
    'pending visit_not_on_server_yet',
    'failed http_404',
    'pending http_503',
    'pending null has no id',
  ]);
  // nobody else hears of a slip in a handler
  expect(reporter.reports).toMatchObject([{ error: { message: 'null has no id' } }]);
});

test('however often it is asked for during a pass, one more follows; none when the network was lost', async () => {
  const first = later();
  answers = { first: first.wait };
  add('first');
  const pass = phone.drainOutbox();
  await settle();
  add('second');
  const asked = [phone.drainOutbox(), phone.drainOutbox(), phone.syncNow()];
  first.answer();
  await Promise.all([pass, ...asked]);
  expect(sent).toEqual(['first', 'second']);

  const third = later();
  answers = { third: third.wait };
  add('third');
  const last = phone.drainOutbox();
  await settle();
  add('fourth');
  void phone.drainOutbox();
  phone.setOnline(false);
  third.fail(noAnswer());
  await last;
  await phone.clock.advance(60_000);
  expect(sent).toEqual(['first', 'second', 'third']);
});

test('what was cut off in the middle of sending goes first again, and what was withdrawn meanwhile does not go', async () => {
  phone.updateOutboxFields(add('cut off'), { status: 'inflight', attempt_count: 3 });
  await phone.clock.advance(backoffMs(3));
  const first = later();
  answers = { first: first.wait };
  add('first');
  const withdrawn = add('withdrawn');
  const pass = phone.drainOutbox();
  await settle();
  phone.discard(withdrawn);
  first.answer();
  await pass;
  expect(sent).toEqual(['cut off', 'first']);
});

test('a success and the next claim are one commit, and the next row can be taken back until then', async () => {
  const [, second, third] = ['a', 'b', 'c', 'd'].map((entity) => add(entity));
  answers['a'] = () => {
    expect(statuses()).toEqual(['inflight', 'pending', 'pending', 'pending']);
    phone.discard(second!);
    return OK;
  };
  const seen: string[] = [];
  onTestFinished(
    onRowDone(['c'], () => {
      seen.push(...statuses());
      phone.session.setState({ sessionGen: 2 });
    }),
  );
  await phone.drainOutbox();
  expect([sent, row(third!)?.status, seen]).toEqual([['a', 'c'], 'done', ['done', 'done', 'inflight']]);
  // claimed, but its pass ended before it went
  expect(statuses()).toEqual(['done', 'done', 'pending']);
});

test('a row waits for its time, and the queue wakes up for it', async () => {
  answers = { busy: throws(refused(429, 'slow_down', { retry_after_s: 30 })), down: throws(refused(500, 'down')) };
  add('busy');
  add('down');
  phone.updateOutboxFields(add('unreadable'), { next_attempt_at: 'soon' });
  await phone.drainOutbox();
  answers = {};
  sent = [];
  expect(await phone.drainOutbox()).toMatchObject({ skipped: 2, processed: 0 });
  await phone.clock.advance(backoffMs(1) - 1);
  expect(sent).toEqual([]);
  await phone.clock.advance(1);
  expect(sent).toEqual(['down']);
  await phone.clock.advance(30_000 - backoffMs(1));
  expect(sent).toEqual(['down', 'busy']);
});

test('after many passing failures a row counts as failed until the employee comes back', async () => {
  answers = { 'leave.create': throws(refused(503, 'busy')) };
  const id = add('leave.create');
  await phone.drainOutbox();
  await phone.clock.advance(3 * 3_600_000);
  expect([sent.length, row(id)]).toMatchObject([MAX_ATTEMPTS, { status: 'failed', last_error: 'transient:busy' }]);
  answers = {};
  phone.initSyncEngine();
  await phone.clock.advance(3000);
  expect(row(id)?.status).toBe('done');
});

test('a row whose dependency is lost dies with all that need it; one that can still come is waited for', async () => {
  const upload = (status: OutboxStatus, error: string | null = null) => {
    const id = add('file', { operation: 'bff.file_upload' });
    phone.updateOutboxFields(id, { status, last_error: error });
    return id;
  };
  const needs = (...dependsOn: string[]) => add('change', { dependsOn });
  const refusedFile = upload('failed', 'final:too_large');
  const dead = needs('long gone', refusedFile);
  const ids = [
    dead,
    needs(dead),
    needs('long gone'),
    needs(upload('parked')),
    needs(upload('failed', 'transient:busy')),
  ];
  expect(await phone.drainOutbox()).toMatchObject({ processed: 1, failed: 2, skipped: 2 });
  expect(ids.map((id) => row(id)?.status)).toEqual(['failed', 'failed', 'done', 'pending', 'pending']);
  expect(row(dead)).toMatchObject({ last_error: `dependency_unresolvable:failed=${refusedFile}`, attempt_count: 0 });
  expect(phone.status.getState().lastError).toBe(`dependency_unresolvable:failed=${dead}`);
});

test('marks go out several at a time, settings one by one, and everything else alone', async () => {
  const underway = new Map<string, ReturnType<typeof later>>();
  phone.registerSyncHandler('bff.mutation', async (_, { row: { id, entity } }) => {
    sent.push(entity);
    underway.set(id, later());
    return underway.get(id)!.wait();
  });
  const marks = Array.from({ length: MAX_PARALLEL_SENDS + 2 }, () => add('inbox.mark_read'));
  const prefs = [add('prefs.update'), add('prefs.update')];
  const decision = add('approval.decide');
  const pass = phone.drainOutbox();
  const under = async () => {
    await settle();
    return [...marks, ...prefs, decision].flatMap((id, index) => (row(id)?.status === 'inflight' ? index : []));
  };
  const answer = async (...at: number[]) => {
    for (const index of at) underway.get([...marks, ...prefs, decision][index]!)?.answer();
    return under();
  };
  expect(await under()).toEqual([0, 1, 2, 3]);
  expect(await answer(1)).toEqual([0, 2, 3, 4]);
  expect(await answer(0, 2, 3)).toEqual([4, 5, 6]);
  expect(await answer(4, 5)).toEqual([6]);
  expect(await answer(6)).toEqual([7]);
  expect(await answer(7)).toEqual([8]);
  await answer(8);
  expect(await pass).toMatchObject({ done: 9 });
});

test('an older setting never comes after a newer one, also when it has to be tried again', async () => {
  answers = { 'prefs.update': throws(refused(503, 'busy')) };
  add('prefs.update');
  add('leave.create');
  add('prefs.update');
  await phone.drainOutbox();
  expect(sent).toEqual(['prefs.update', 'leave.create']);
  answers = {};
  await phone.clock.advance(backoffMs(1));
  expect([sent.length, statuses()]).toEqual([4, ['done', 'done', 'done']]);

  const tired = add('prefs.update');
  phone.updateOutboxFields(tired, { status: 'failed', last_error: 'transient:busy', attempt_count: MAX_ATTEMPTS });
  add('prefs.update');
  await phone.drainOutbox();
  expect(statuses().slice(3)).toEqual(['failed', 'pending']);
});

test('while a password change is due, only rows that go elsewhere are sent', async () => {
  answers = { 'leave.create': throws(refused(403, 'forbidden', { reason: 'must_change_pw' })) };
  add('leave.create');
  addField('visit');
  await phone.drainOutbox();
  await phone.clock.advance(1000);
  expect([sent, phone.vaultStatus.getState().mustChangePassword]).toEqual([['leave.create', 'visit'], true]);
  answers = {};
  phone.initSyncEngine();
  await phone.clock.advance(10_000);
  expect(sent).toHaveLength(2);
  phone.vaultStatus.setState({ mustChangePassword: false });
  await phone.clock.advance(1000);
  expect(sent).toEqual(['leave.create', 'visit', 'leave.create']);
});

test('a row that nobody answers holds up the others for a while only', async () => {
  answers = { odd: throws(new TypeError('network request failed')) };
  const odd = addField('odd');
  add('leave.create');
  expect(await phone.drainOutbox()).toMatchObject({ offline: true, processed: 1 });
  await phone.clock.advance(60_000);
  expect([row(odd)?.status, phone.listOutbox()[1]?.status]).toEqual(['pending', 'done']);
});

test('a file on a slow line lets the others pass, but not what needs it', async () => {
  const slow = later();
  answers = { slow: slow.wait };
  const file = add('slow', { operation: 'bff.file_upload' });
  add('claim', { dependsOn: [file] });
  add('second file', { operation: 'bff.file_upload' });
  add('leave.create');
  const pass = phone.drainOutbox();
  await phone.clock.advance(30_000);
  expect(sent).toEqual(['slow', 'leave.create']);
  add('news.create');
  await phone.syncNow();
  expect([sent.at(-1), row(file)?.status, phone.status.getState().isSyncing]).toEqual([
    'news.create',
    'inflight',
    true,
  ]);
  slow.answer();
  await pass;
  expect([sent.slice(3), phone.status.getState().isSyncing]).toEqual([['claim', 'second file'], false]);
});

test('a pass ends with the session that it began in', async () => {
  const first = later();
  answers = { first: first.wait };
  const id = add('first');
  add('second');
  const pass = phone.drainOutbox();
  await settle();
  phone.session.setState({ sessionGen: 2 });
  first.answer();
  await pass;
  expect([sent, row(id)?.status]).toEqual([['first'], 'done']);

  const nobody = { processed: 0, done: 0, failed: 0, skipped: 0, offline: false };
  phone.session.setState({ isAuthenticated: false });
  expect(await phone.drainOutbox()).toEqual(nobody);
  phone.session.setState({ isAuthenticated: true });
  phone.vaultStatus.setState({ graceLocked: true });
  expect(await phone.drainOutbox()).toEqual(nobody);
  phone.vaultStatus.setState({ graceLocked: false });
  phone.state.owner = '8';
  expect([await phone.drainOutbox(), sent]).toEqual([nobody, ['first']]);
});

test('a refusal that ends no session is met with a new token once, and then with a word to the employee', async () => {
  const refreshAccessToken = vi.fn(async () => 'new');
  open({ ports: { refreshAccessToken } });
  answers = { 'leave.create': throws(refused(401, 'not_authenticated')) };
  add('leave.create');
  await phone.drainOutbox();
  await phone.clock.advance(60_000);
  expect([sent.length, refreshAccessToken.mock.calls.length]).toEqual([2, 1]);
  expect([phone.vaultStatus.getState().signInNeeded, statuses()]).toEqual([true, ['pending']]);
});

test('a start without a network leaves no token: nothing is sent without one, and the queue tries again', async () => {
  const ensureAccessToken = vi.fn(async (): Promise<string | null> => null);
  open({ ports: { ensureAccessToken } });
  expect(await phone.drainOutbox()).toMatchObject({ offline: false });
  expect(ensureAccessToken).not.toHaveBeenCalled();
  add('leave.create');
  expect([await phone.drainOutbox(), sent]).toMatchObject([{ offline: true }, []]);
  ensureAccessToken.mockResolvedValue('token');
  await phone.clock.advance(backoffMs(1));
  expect(sent).toEqual(['leave.create']);
});

test('a sign-out can wait for what is under way', async () => {
  const first = later();
  answers = { first: first.wait };
  add('first');
  void phone.drainOutbox();
  await settle();
  const settled = vi.fn();
  void phone.outboxSettled().then(settled);
  await settle();
  expect(settled).not.toHaveBeenCalled();
  first.answer();
  await settle();
  expect(settled).toHaveBeenCalledOnce();
});

test('a call of a backend function goes out once its name is known', async () => {
  const fetch = vi.fn(async () => null);
  phone.registerSyncHandler('rpc', createRpcHandler(fetch));
  const call = (payload: unknown) => addField('call', { operation: 'rpc', payload });
  const ids = [call({ rpcName: 'save/note', args: { id: 1 } }), call({ args: {} })];
  await phone.drainOutbox();
  expect(fetch.mock.calls).toEqual([['/rest/v1/rpc/save%2Fnote', { method: 'POST', body: '{"id":1}' }]]);
  expect(ids.map((id) => row(id)?.last_error)).toEqual([null, 'rpc_payload_missing_rpcName']);
});

test('rows that the filter refuses wait', async () => {
  phone.setRowFilter(({ entity }) => entity !== 'visit');
  addField('visit');
  add('leave.create');
  expect([await phone.drainOutbox(), sent]).toMatchObject([{ skipped: 1 }, ['leave.create']]);
  phone.setRowFilter(null);
  await phone.drainOutbox();
  expect(sent).toEqual(['leave.create', 'visit']);
});

test('a broken outbox is reported and ends the pass', async () => {
  const queue = createMemoryQueue();
  open({ queue });
  add('first');
  vi.spyOn(queue.db, 'transaction').mockImplementation(() => {
    throw new Error('disk full');
  });
  await expect(phone.drainOutbox()).rejects.toThrow('disk full');
  expect(phone.status.getState().isSyncing).toBe(false);
  add('inbox.mark_read');
  await expect(phone.drainOutbox()).rejects.toThrow('disk full');
});

test('an answer that comes when the phone belongs to somebody else is not written into it', async () => {
  const first = later();
  answers = {
    'leave.create': async () => first.wait().then(() => ({ ok: true, result: { id: '9', version: 1, data: {} } })),
  };
  const id = add('leave.create');
  const pass = phone.drainOutbox();
  await settle();
  phone.state.owner = '8';
  first.answer();
  expect(await pass).toMatchObject({ processed: 1, done: 0 });
  phone.state.owner = '7';
  expect([row(id)?.status, phone.db.all('SELECT id FROM vault_items')]).toEqual(['inflight', []]);
});

test('rows of one subject keep their order, and whoever asked hears of each that arrives', async () => {
  setSubject(['lesson.answer', 'lesson.finish'], () => 'lesson');
  const heard: string[] = [];
  const stop = onRowDone(['lesson.finish'], ({ entity }) => heard.push(entity));
  answers['lesson.answer'] = throws(refused(500, 'internal'));
  for (const entity of ['lesson.answer', 'lesson.finish', 'other']) add(entity);
  await phone.drainOutbox();
  expect([sent, heard]).toEqual([['lesson.answer', 'other'], []]);
  answers = {};
  await phone.clock.advance(backoffMs(1));
  stop();
  expect([sent.slice(2), heard]).toEqual([['lesson.answer', 'lesson.finish'], ['lesson.finish']]);
});

test('what needs a legacy row waits while that has only failed for a passing reason', async () => {
  const [tired, refusedRow] = [addField('tired'), addField('refused')];
  phone.updateOutboxFields(tired, { status: 'failed', last_error: 'http_503', attempt_count: MAX_ATTEMPTS });
  phone.updateOutboxFields(refusedRow, { status: 'failed', last_error: 'http_400' });
  const needing = [tired, refusedRow].map((id) => addField('photo', { dependsOn: [id] }));
  await phone.drainOutbox();
  expect(needing.map((id) => row(id)?.status)).toEqual(['pending', 'failed']);
});
