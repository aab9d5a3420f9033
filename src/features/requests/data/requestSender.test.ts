import { beforeEach, expect, test } from 'vitest';

import type { OutboxStatus } from '@/core/sync/policy';
import { createMemoryQueue } from '@/core/sync/testing/memoryQueue';

import type { OutboxPorts } from '../servicesEnv';
import { keptFiles, missingFilesKey, newFile, withUsableFiles } from './formFiles';
import { draftFromLocal, initialDraft, type LeaveDraft, sendLeave } from './leave';
import { localRows } from './localRequests';
import { canEdit, createSender, discardLocal, withdraw } from './requestSender';

let phone: ReturnType<typeof createMemoryQueue>;
let ports: OutboxPorts;
let drains: number;

beforeEach(() => {
  phone = createMemoryQueue();
  drains = 0;
  ports = {
    enqueue: phone.enqueueMutation,
    resubmit: phone.resubmit,
    discard: phone.discard,
    outbox: () => phone.listOutbox(),
    statusOf: (id) => phone.getOutbox(id)?.status ?? null,
    drainSoon: () => void drains++,
  };
});

const photo = (name: string) => newFile({ uri: phone.photo(name), mime: 'image/jpeg' });
const business = (...names: string[]): LeaveDraft => ({
  ...initialDraft('business'),
  from: '2026-05-03',
  to: '2026-05-04',
  details: ' Congress ',
  photos: names.map(photo),
});
const leaves = () => localRows(phone.listOutbox()).map(({ status, body }) => [status, body['description']]);
const rowOf = (id: string) => {
  const row = localRows(phone.listOutbox()).find((each) => each.id === id);
  if (!row) throw new Error(`no row ${id}`);
  return row;
};
const idOf = (result: ReturnType<typeof sendLeave>) => (result.ok ? result.rowId : result.error);
const edit = (id: string) => ({ rowId: id, status: rowOf(id).status });

test('a form sends once, with its photos in order, and a double tap changes nothing', () => {
  const sender = createSender(ports);
  const draft = business('a', 'b');
  const id = idOf(sendLeave(sender, draft));
  expect(sendLeave(sender, draft)).toEqual({ ok: false, error: 'busy' });
  expect([leaves(), phone.copies(), drains]).toEqual([[['pending', 'Congress']], ['a', 'b'], 1]);
  expect(rowOf(id)).toMatchObject({ type: 'leave.create', expectedVersion: null, dependsOn: { length: 2 } });
});

test('a refused leave opens with its files, and the corrected one takes its place', () => {
  const first = idOf(sendLeave(createSender(ports), business('a', 'b')));
  phone.updateOutboxStatus(first, 'conflict');
  const [a = '', b = ''] = rowOf(first).dependsOn;
  phone.updateOutboxStatus(a, 'done');
  phone.updateOutboxStatus(b, 'failed'); // would take the next attempt down with it
  const usable = withUsableFiles(rowOf(first), ports.statusOf);
  expect([missingFilesKey(rowOf(first), usable), missingFilesKey(usable, usable)]).toEqual([
    'services.error_file_gone',
    null,
  ]);
  const draft = draftFromLocal(usable);
  expect(draft).toMatchObject({ entry: 'business', span: 'many', details: 'Congress' });
  expect(draft.photos).toEqual([{ kind: 'kept', dependencyId: a }]);

  const corrected = { ...draft, details: 'Campaign', photos: [...draft.photos, photo('c')] };
  const second = idOf(sendLeave(createSender(ports), corrected, edit(first)));
  expect(leaves()).toEqual([['pending', 'Campaign']]);
  expect(rowOf(second).dependsOn).toEqual([a, expect.any(String)]);
  expect(phone.copies()).toEqual(['a', 'c']);
});

test('a leave that goes out again by itself while it is corrected keeps its photos', () => {
  const first = idOf(sendLeave(createSender(ports), business('a', 'b')));
  phone.updateOutboxFields(first, { status: 'failed', last_error: 'transient:busy' });
  const [target, draft] = [edit(first), draftFromLocal(rowOf(first))];
  phone.resetFailedOutbox(); // as on every return to the app
  const second = idOf(sendLeave(createSender(ports), { ...draft, details: 'Campaign' }, target));
  expect([leaves(), phone.copies(), rowOf(second).dependsOn.length]).toEqual([
    [['pending', 'Campaign']],
    ['a', 'b'],
    2,
  ]);
});

test('a leave that still waits is replaced, and stays when it cannot be', () => {
  const first = idOf(sendLeave(createSender(ports), business('a')));
  const target = edit(first);
  expect(keptFiles(rowOf(first))).toEqual([]);
  const sender = createSender(ports);
  const lost = { ...business(), photos: [newFile({ uri: 'blob:gone', mime: 'image/jpeg' })] };
  expect(sendLeave(sender, lost, target)).toEqual({ ok: false, error: 'failed' });
  expect(leaves()).toEqual([['pending', 'Congress']]);

  const second = idOf(sendLeave(sender, { ...business('b'), details: 'Other' }, target));
  expect([leaves(), phone.copies()]).toEqual([[['pending', 'Other']], ['b']]);
  const late = { rowId: second, status: 'pending' as const };
  phone.updateOutboxStatus(second, 'inflight');
  expect(sendLeave(createSender(ports), business('c'), late)).toEqual({ ok: false, error: 'not_editable' });
  phone.state.isOpen = false;
  expect(sendLeave(createSender(ports), business())).toEqual({ ok: false, error: 'vault_unavailable' });
});

test('a request is withdrawn once, as the employee saw it', () => {
  expect(withdraw(ports, '7', 3, 'reimbursement').ok).toBe(true);
  expect(withdraw(ports, '7', 3, 'reimbursement')).toEqual({ ok: false, error: 'busy' });
  expect(withdraw(ports, '7', 3, 'design_request')).toEqual({ ok: false, error: 'failed' });
  const [cancel] = localRows(phone.listOutbox());
  expect(cancel).toMatchObject({ type: 'reimbursement.cancel', body: { reimbursement_id: '7' }, expectedVersion: 3 });
});

test.each<[OutboxStatus, boolean, boolean]>([
  ['pending', true, true],
  ['failed', true, true],
  ['expired', true, true],
  ['parked', false, true],
  ['inflight', false, false],
  ['done', false, false],
])('%s: can be edited %s, can be discarded %s', (status, isEditable, isGone) => {
  const id = idOf(sendLeave(createSender(ports), business()));
  phone.updateOutboxStatus(id, status);
  expect([canEdit(status), discardLocal(ports, id)]).toEqual([isEditable, isGone]);
});
