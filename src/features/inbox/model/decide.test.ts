/*
 * Runs the decision functions against an in-memory outbox and checks their results, the queued
 * payloads and the state read back. `approver()` gives a fresh phone whose outbox ports share one
 * queue, and `answer` plays the server by changing the newest row. `state()` reads the outbox anew
 * on each call, so a result that was kept is a snapshot and can go stale, which the undo tests
 * depend on.
 */
import { expect, test, vi } from 'vitest';

import { createMemoryQueue } from '@/core/sync/testing/memoryQueue';

import { decisionFor, latestByRef } from '../data/decisionState';
import { approve } from '../decisionActions';
import { sampleApproval } from '../testing/sampleApproval';
import { acknowledge, decideApprove, decideReapprove, decideReject, undoDecision } from './decide';

const item = sampleApproval();

function approver() {
  const queue = createMemoryQueue();
  const ports = {
    enqueue: queue.enqueueMutation,
    discard: queue.discard,
    statusOf: (id: string) => queue.getOutbox(id)?.status ?? null,
    outbox: () => queue.listOutbox(),
    drainSoon: vi.fn(),
    changed: vi.fn(),
  };
  // The known decisions are empty. They matter only when the outbox cannot be read, as in the last
  // test.
  const target = { item, online: false, latest: latestByRef([]) };
  return {
    ...ports,
    ports,
    queue,
    target,
    /** What the server has made of the newest decision. */
    answer(status: 'done' | 'conflict' | 'failed' | 'expired' | 'parked', error = '', conflict: object = {}): void {
      // Needs a queued decision: with an empty outbox there is no row to take the id from.
      const { id } = queue.listOutbox().at(-1)!;
      queue.updateOutboxFields(id, { status, last_error: `final:${error}`, conflict_json: JSON.stringify(conflict) });
    },
    state: () => decisionFor(item.ref, item, latestByRef(queue.listOutbox())),
    bodies: () => queue.listOutbox().map(({ payload }) => payload),
  };
}

/**
 * Follows the order of the parameters of `answer`, so it can be spread into the call.
 */
const refusedFor = (field: string, code: string) =>
  ['failed', 'validation_failed', { fields: [{ field, code }] }] as const;

test('a decision is one row with what belongs to it, and leaves at once only when online', () => {
  const { ports, target, bodies } = approver();
  // The note has 1002 characters with its spaces but 1000 once trimmed, which is still allowed.
  // The document number is nineteen Arabic-Indic sevens, a space and an 8; nineteen Latin sevens
  // are expected, with the rest cut off.
  const options = { pay: null, documentNo: ` ${'٧'.repeat(19)} 8 `, note: ` ${'n'.repeat(1000)} ` };
  expect(decideApprove(ports, target, options)).toMatchObject({ ok: true });
  expect(bodies()).toEqual([
    {
      type: 'approval.decide',
      expected_version: 3,
      body: { entity_ref: 'leave:7', decision: 'approve', reason: 'n'.repeat(1000), document_no: '7'.repeat(19) },
    },
  ]);
  // The change is announced even when offline; only the sending waits.
  expect([ports.changed.mock.calls.length, ports.drainSoon.mock.calls.length]).toEqual([1, 0]);

  const online = approver();
  // A blank reason passes here because it is marked optional.
  decideReject(online.ports, { ...online.target, online: true }, ' ', { optional: true });
  expect(online.bodies()).toMatchObject([{ body: { entity_ref: 'leave:7', decision: 'reject' } }]);
  expect(online.drainSoon).toHaveBeenCalledOnce();
});

test('nothing is queued that the server would have to refuse', () => {
  const { ports, target, bodies, answer } = approver();
  const long = 'n'.repeat(1001);
  const rejected = sampleApproval({ status: 'rejected', actions: { reapprove: true } });
  // Blank and overlong texts are refused before the outbox is read. The last case has a good
  // reason, but its request does not offer reapproval.
  const errors = [
    decideApprove(ports, target, { note: long }),
    decideReject(ports, target, ' '),
    decideReject(ports, target, long),
    decideReapprove(ports, rejected, ' ', false),
    decideReapprove(ports, rejected, long, false),
    decideReapprove(ports, item, 'why', false),
  ];
  const codes = ['too_long', 'no_reason', 'too_long', 'no_reason', 'too_long', 'not_actionable'];
  expect(errors).toEqual(codes.map((error) => ({ ok: false, error })));
  expect(bodies()).toEqual([]);

  decideApprove(ports, target);
  // A parked decision is still live. Both samples have the same ref, so approving again and
  // reapproving are both busy.
  answer('parked');
  const busy = { ok: false, error: 'busy' };
  expect([decideApprove(ports, target), decideReapprove(ports, rejected, 'why', false)]).toEqual([busy, busy]);
  // Below decideApprove, approve keeps the same rule by itself and returns null when its port
  // reports a live decision.
  expect(approve({ ...ports, liveDecision: () => true }, { entityRef: item.ref, version: 3 })).toBeNull();
  expect(bodies()).toHaveLength(1);
});

// The two flags tell whether approving and rejecting are possible after the refusal. A missing
// reason reopens both, an approval that needs the web leaves rejecting, and a number already taken
// leaves neither.
test.each([
  ['for its reason', refusedFor('reason', 'required'), true, true],
  ['since it needs the web', refusedFor('decision', 'decide_on_web'), false, true],
  ['for its number', refusedFor('document_no', 'document_no_taken'), false, false],
] as const)(
  'after a refusal %s it can be decided again as far as that makes sense',
  (_, refusal, mayApprove, mayReject) => {
    const decideAgain = (decide: (phone: ReturnType<typeof approver>) => { ok: boolean }) => {
      const phone = approver();
      decideApprove(phone.ports, phone.target);
      phone.answer(...refusal);
      const { ok } = decide(phone);
      // If the second decision is allowed, the refused row was discarded before the new one was
      // written; if not, the refused row is still there. Either way there is one.
      expect(phone.bodies()).toHaveLength(1); // never two for one request
      return ok;
    };
    expect(decideAgain(({ ports, target }) => decideApprove(ports, target))).toBe(mayApprove);
    expect(decideAgain(({ ports, target }) => decideReject(ports, target, 'why'))).toBe(mayReject);
  },
);

test('a decision can be taken back until it is on its way', () => {
  const { ports, target, state, bodies, answer } = approver();
  decideApprove(ports, target);
  const queued = state();
  expect([undoDecision(ports, queued), bodies()]).toEqual([true, []]);
  decideApprove(ports, target);
  // Taken before the row is parked, so it still claims that undo is possible. The undo has to look
  // at the row itself to turn it down.
  const again = state();
  answer('parked');
  expect([undoDecision(ports, again), undoDecision(ports, state()), bodies().length]).toEqual([false, false, 1]);
});

test.each([
  ['was not sent after all', null, true],
  ['got no answer, and may count', 'transient:network', false],
])('a decision that %s', (_, error, mayUndo) => {
  const { ports, target, state, queue } = approver();
  decideApprove(ports, target);
  const seen = state();
  const { id } = queue.listOutbox()[0]!;
  // Claiming the row and giving it back leaves it queued again. The error makes the difference:
  // null means it was not sent, while a network error leaves open whether the server has it.
  queue.claimOutbox(id);
  queue.unclaimOutbox(id, undefined, error);
  // The state has to be read before the undo, which removes the row when it succeeds.
  expect([state(), undoDecision(ports, seen)]).toMatchObject([{ kind: 'queued', undo: mayUndo }, mayUndo]);
});

test.each([
  ['somebody else was faster', ['conflict', 'already_decided', { status: 'approved' }], 'discarded'],
  ['an odd conflict', ['conflict', 'odd'], 'discarded'],
  ['a refusal', ['failed', 'forbidden'], 'discarded'],
  ['it is gone', ['failed', 'not_found'], 'discarded'],
  ['it was never sent in time', ['expired', 'expired'], 'discarded'],
  ['it has changed', ['conflict', 'conflict'], 'refresh'],
  ['it was taken', ['done'], 'none'],
] as const)('one tap leaves it behind: %s', (_, outcome, answered) => {
  const { ports, target, state, bodies, answer } = approver();
  decideApprove(ports, target);
  // The cases have one to three entries. The cast gives the spread a single shape, and entries
  // left out take the defaults of `answer`.
  answer(...(outcome as unknown as ['failed', string, object]));
  expect(acknowledge(ports, state())).toBe(answered);
  expect(bodies()).toHaveLength(answered === 'discarded' ? 0 : 1);
  // Only discarding makes room. After 'refresh' or 'none' the row stays and a new decision is
  // refused.
  expect(decideApprove(ports, target).ok).toBe(answered === 'discarded');
});

test('a phone that cannot store says so', () => {
  const { ports, target } = approver();
  const locked = () => {
    throw new Error('vault_unavailable');
  };
  const failed = { ok: false, error: 'vault_unavailable' };
  // The failed read falls back on `latest`, so it is the write that reports the error.
  expect(decideApprove({ ...ports, enqueue: locked, outbox: locked }, target)).toEqual(failed);
  const rejected = sampleApproval({ status: 'rejected', actions: { reapprove: true } });
  // Reapproving has no such fallback: the failed read alone stops it, although enqueue works here.
  expect(decideReapprove({ ...ports, outbox: locked }, rejected, 'why', false)).toEqual(failed);
});
