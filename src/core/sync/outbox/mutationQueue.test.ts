import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { useViewAs } from '@/core/session/view-as/viewAs';

import type { OutboxStatus } from '../policy';
import { createMemoryQueue } from '../testing/memoryQueue';
import { errorOf, expiryFor, type NewMutation } from './mutationQueue';

const DAY_MS = 86_400_000;
let phone: ReturnType<typeof createMemoryQueue>;
beforeEach(() => {
  phone = createMemoryQueue();
});
afterEach(() => useViewAs.setState(useViewAs.getInitialState()));

const receipt = (name: string) => ({ uri: phone.photo(name), mime: 'image/jpeg', purpose: 'receipt' }) as const;
const claim = (...names: string[]): NewMutation => ({
  type: 'reimbursement.create',
  payload: { amount: 25_000 },
  files: names.map(receipt),
});
const inDays = (days: number) => new Date(phone.clock.now() + days * DAY_MS).toISOString();
const statuses = () => phone.listOutbox().map(({ entity, status }) => `${entity} ${status}`);
const codeOf = (work: () => unknown) => {
  try {
    work();
    return null;
  } catch (error) {
    return (error as Error).message;
  }
};

test('a change is queued after its files, and is on the phone when the call returns', () => {
  const notify = vi.fn();
  phone.setEnqueueNotifier(notify);
  const row = phone.enqueueMutation({ ...claim('a', 'b'), dependsOn: ['earlier'], earliestDependencyAt: inDays(-3) });
  const [first, second, last] = phone.listOutbox();
  expect([first?.entity, second?.entity, last?.id]).toEqual(['file.upload', 'file.upload', row.id]);
  expect(last).toMatchObject({
    entity: 'reimbursement.create',
    operation: 'bff.mutation',
    payload: { type: 'reimbursement.create', expected_version: null, body: { amount: 25_000 } },
    depends_on: ['earlier', first?.id, second?.id],
    expires_at: inDays(27),
  });
  expect(second).toMatchObject({ kind: 'bff', expires_at: inDays(30), payload: { state: 'staged', size: 1 } });
  expect([phone.copies(), notify.mock.calls.length]).toEqual([['a', 'b'], 1]);

  phone.setEnqueueNotifier(() => Promise.reject(new Error('no engine')));
  expect(phone.enqueueMutation({ type: 'prefs.update', payload: {}, expectedVersion: 4 })).toMatchObject({
    depends_on: null,
    expires_at: inDays(30),
    payload: { expected_version: 4 },
  });
  expect(expiryFor(inDays(0), inDays(1))).toBe(inDays(30));
});

test('what cannot be queued whole leaves nothing behind', () => {
  const withLostFile = claim('a');
  const lost = { ...receipt('b'), uri: 'blob:gone' };
  expect(() => phone.enqueueMutation({ ...withLostFile, files: [...(withLostFile.files ?? []), lost] })).toThrow();
  const loop: Record<string, unknown> = {};
  loop['itself'] = loop;
  expect(() => phone.enqueueMutation({ ...claim('a'), payload: loop })).toThrow('circular');
  useViewAs.setState({ active: true });
  expect(codeOf(() => phone.enqueueMutation(claim('a')))).toBe('view_only');
  useViewAs.setState({ active: false });
  phone.state.isOpen = false;
  expect(codeOf(() => phone.enqueueMutation(claim('a')))).toBe('vault_unavailable');
  expect([phone.listOutbox(), phone.copies()]).toEqual([[], []]);
  expect([errorOf(new Error('vault_unavailable')), errorOf(new Error('view_only'))]).toEqual([
    'vault_unavailable',
    'failed',
  ]);
});

function returned(status: OutboxStatus, mutation: NewMutation = claim('a', 'b')) {
  const row = phone.enqueueMutation(mutation);
  phone.updateOutboxStatus(row.id, status);
  return { id: row.id, uploads: row.depends_on ?? [] };
}

test.each<[string, () => string, string]>([
  ['an unknown row', () => 'nowhere', 'resubmit_row_not_found'],
  ['an upload', () => returned('failed').uploads[0] ?? '', 'resubmit_row_not_found'],
  ['a row that waits', () => returned('pending').id, 'resubmit_not_allowed'],
  ['a decision', () => returned('conflict', { type: 'approval.decide', payload: {} }).id, 'resubmit_not_allowed'],
  ['a file of another row', () => returned('failed').id, 'resubmit_bad_dependency'],
])('%s is not sent again', (_, prepare, code) => {
  const id = prepare();
  const before = phone.listOutbox();
  expect(codeOf(() => phone.resubmit(id, {}, null, { keepDependsOn: ['other'], files: [receipt('c')] }))).toBe(code);
  expect(phone.listOutbox()).toEqual(before);
});

test('a corrected change takes the place of the old one, with the files that it keeps', async () => {
  const old = returned('conflict');
  const [kept = '', dropped = ''] = old.uploads;
  phone.updateOutboxStatus(kept, 'done');
  await phone.clock.advance(DAY_MS);
  const fresh = phone.resubmit(old.id, { amount: 1 }, 7, { keepDependsOn: [kept, kept], files: [receipt('c')] });
  expect(fresh).toMatchObject({ payload: { expected_version: 7, body: { amount: 1 } }, expires_at: inDays(29) });
  expect(fresh.depends_on).toEqual([kept, expect.any(String)]);
  expect(phone.getOutbox(old.id)).toMatchObject({ status: 'superseded', superseded_by: fresh.id });
  expect([phone.getOutbox(dropped), phone.copies()]).toEqual([null, ['a', 'c']]);

  phone.updateOutboxStatus(fresh.id, 'failed');
  expect(phone.resubmit(fresh.id, {}, null)).toMatchObject({ depends_on: fresh.depends_on, expires_at: inDays(30) });
});

test('an edited change takes the place of one that still waits, and is the same change for the server', () => {
  const old = phone.enqueueMutation(claim('a'));
  const lost = { ...claim('b'), replaces: old.id, files: [{ ...receipt('b'), uri: 'blob:gone' }] };
  expect(() => phone.enqueueMutation(lost)).toThrow();
  expect([phone.getOutbox(old.id)?.status, phone.copies()]).toEqual(['pending', ['a']]);

  const fresh = phone.enqueueMutation({ ...claim('b'), replaces: old.id });
  expect(fresh.client_uuid).toBe(old.client_uuid);
  expect([phone.getOutbox(old.id), phone.copies()]).toEqual([null, ['b']]);
  phone.updateOutboxStatus(fresh.id, 'inflight');
  expect(codeOf(() => phone.enqueueMutation({ ...claim('c'), replaces: fresh.id }))).toBe('replace_not_allowed');
});

test.each<[OutboxStatus, string | null, boolean]>([
  ['conflict', null, false],
  ['failed', 'final:forbidden', false],
  ['failed', 'final:client_uuid_reused', true],
  ['failed', 'transient:timeout', true],
  ['expired', null, true],
])('sent again after %s (%s), it is the same change for the server: %s', (status, error, isSame) => {
  const { id, client_uuid: uuid } = phone.enqueueMutation({ type: 'leave.create', payload: {} });
  phone.updateOutboxStatus(id, status, { error });
  expect(phone.resubmit(id, {}, null).client_uuid === uuid).toBe(isSame);
});

test('a change whose files were given up with it goes out again with all of them', async () => {
  const old = returned('expired');
  const [sent = '', expired = ''] = old.uploads;
  phone.updateOutboxStatus(sent, 'done');
  phone.updateOutboxStatus(expired, 'expired');
  await phone.clock.advance(31 * DAY_MS);
  const fresh = phone.resubmit(old.id, {}, null, { keepDependsOn: old.uploads });
  const uploads = (fresh.depends_on ?? []).map(phone.getOutbox);
  expect(uploads).toMatchObject([{ status: 'pending' }, { status: 'pending', payload: { state: 'staged' } }]);
  expect([fresh.expires_at, phone.copies()]).toEqual([inDays(30), ['a', 'b']]);
  phone.discard(fresh.id);
  expect([statuses().filter((row) => !row.endsWith('superseded')), phone.copies()]).toEqual([[], []]);
});

test('a change is taken back with its files until it is being sent', () => {
  const sending = returned('inflight');
  const sent = returned('done');
  const failed = returned('failed', claim('c', 'd', 'e', 'f'));
  const [shared = '', uploaded = '', uploading = ''] = failed.uploads;
  const other = phone.enqueueMutation({ type: 'reimbursement.create', payload: {}, dependsOn: [shared] });
  phone.updateOutboxStatus(uploaded, 'done');
  phone.updateOutboxStatus(uploading, 'inflight');
  for (const id of [sending.id, sent.id, failed.id, 'nowhere']) phone.discard(id);
  expect([sending.id, sent.id, failed.id].map((id) => phone.getOutbox(id)?.status)).toEqual([
    'inflight',
    'done',
    undefined,
  ]);
  expect(failed.uploads.map((id) => phone.getOutbox(id)?.status)).toEqual(['pending', 'done', 'inflight', undefined]);
  expect(phone.copies()).toEqual(['a', 'b', 'a', 'b', 'c', 'e']);
  phone.discard(shared); // its change must not arrive without it
  expect(phone.getOutbox(shared)?.status).toBe('pending');
  phone.discard(other.id);
  expect(phone.getOutbox(shared)).toBeNull();
});

test('parked changes come back, and the drain is asked for when there are any', async () => {
  const drain = vi.fn(() => {
    throw new Error('no engine');
  });
  phone.setDrainRequester(drain);
  returned('parked', { type: 'news.create', payload: {} });
  await phone.clock.advance(6 * 3_600_000 - 1);
  expect([phone.retryParkedMutations(false), drain.mock.calls.length]).toEqual([0, 0]);
  await phone.clock.advance(1);
  expect([phone.retryParkedMutations(false), drain.mock.calls.length]).toEqual([1, 1]);
  returned('parked', { type: 'news.create', payload: {} });
  expect(phone.retryParkedMutations(true)).toBe(1);
});

test('the ids of its files go into a change once, and the same is sent at every attempt', async () => {
  const bodies: unknown[] = [];
  phone = createMemoryQueue({
    bffFetch: async (_, { body } = {}) => {
      bodies.push(body);
      if (bodies.length === 1) throw new Error('no answer');
      return { status: 200, headers: {}, body: bodies.length === 2 ? '<html>' : { result: { id: '9', version: 1 } } };
    },
  });
  phone.setDependencyResolver(phone.resolveUploadDependencies);
  const { id, depends_on: uploads } = phone.enqueueMutation(claim('a'));
  const send = () => phone.bffMutationHandler(null, { row: phone.getOutbox(id)! });
  expect(await send()).toEqual({ ok: false, error: 'upload_dependency_unresolved', permanent: true });
  phone.updateOutboxFields(uploads?.[0] ?? '', { result_json: '{"file_id":"f-1"}' });
  await expect(send()).rejects.toThrow('no answer');
  phone.updateOutboxFields(uploads?.[0] ?? '', { result_json: '{"file_id":"f-2"}' });
  await expect(send()).rejects.toMatchObject({ code: 'bad_answer', status: 0 });
  expect(await send()).toEqual({ ok: true, serverId: '9', result: { id: '9', version: 1 } });
  expect(bodies[0]).toMatchObject({ expected_version: null, payload: { amount: 25_000, receipt_file_ids: ['f-1'] } });
  expect([bodies[1], bodies[2]]).toEqual([bodies[0], bodies[0]]);
  phone.state.owner = null;
  expect(await send()).toEqual({ ok: false, error: 'no_owner' });
});
