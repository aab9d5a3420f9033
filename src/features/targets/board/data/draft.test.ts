/*
 * Covers the draft of unsaved figures in two layers: the pure functions that parse and change it,
 * and the store that keeps it in memory and on the phone. A Map stands in for the phone's storage,
 * and the owner and turn are variables that the second half changes midway, so its steps depend on
 * their order.
 */
import { expect, test } from 'vitest';

import { afterSave, editRep, EMPTY_DRAFT, parseDraft, type TargetsDraft, withPending, withRep } from './draft';
import { createDraftStore } from './draftStore';

const entry = (pieces: number | null) => ({ scope: 'month' as const, skus: { A: pieces } });
const repOp = (id: string) => ({ kind: 'rep' as const, employee_id: id, scope: 'month' as const, skus: [] });
const copy = (from_period: string, pct_change: number) => ({ kind: 'copy', from_period, pct_change });
const two: TargetsDraft = { reps: { a: entry(1), b: entry(2) }, pending: repOp('a') };

// Figures and pending operation are parsed apart, so a fault in one leaves the other; only a wrong
// version loses both.
test.each([
  ['another version', { v: 2, reps: {}, pending: null }, EMPTY_DRAFT],
  [
    'half a piece loses the figures',
    { v: 1, reps: { a: entry(1.5) }, pending: repOp('a') },
    { reps: {}, pending: repOp('a') },
  ],
  ['too many percent', { v: 1, reps: two.reps, pending: copy('2026-11', 600) }, { reps: two.reps, pending: null }],
  ['a month of one digit', { v: 1, reps: two.reps, pending: copy('2026-1', 5) }, { reps: two.reps, pending: null }],
  ['more than it knows', { v: 1, pending: { ...copy('2026-11', 5), x: 1 } }, { reps: {}, pending: copy('2026-11', 5) }],
])('a stored draft: %s', (_, stored, draft) => expect(parseDraft(stored)).toEqual(draft));

test('a later figure withdraws the review of the earlier ones, and a save deletes what it has saved', () => {
  expect(editRep(two, 'a', entry(5))).toEqual({ reps: { b: entry(2), a: entry(5) }, pending: null });
  // The pending review concerns `a`, so editing `b` leaves it waiting.
  expect(editRep(two, 'b', entry(5)).pending).toEqual(repOp('a'));
  expect(afterSave(two, repOp('a'))).toEqual({ reps: { b: entry(2) }, pending: null });
  expect(withRep(two, 'a', null).reps).toEqual({ b: entry(2) });
});

test('a draft outlasts a restart and belongs to one employee', () => {
  const phone = new Map<string, unknown>();
  let [owner, turn]: [string | null, object] = ['layla', {}];
  // Each call makes a store with empty memory over the same phone, which is what a restart amounts
  // to.
  const start = () =>
    createDraftStore({
      owner: () => owner,
      turn: () => turn,
      get: (id, key) => (phone.has(id + key) ? { body: phone.get(id + key) } : null),
      put: (id, key, body) => phone.set(id + key, JSON.parse(JSON.stringify(body))),
      now: () => 0,
    });
  const store = start();
  store.set('b', '2026-12', two);
  expect([store.get('b', '2026-12'), start().get('b', '2026-12')]).toEqual([two, two]);
  // Identity matters: useSyncExternalStore needs an unchanged snapshot to be the same object.
  expect(store.get('b', '2026-12')).toBe(two);
  expect(store.get('b', '2026-11')).toBe(store.get('b', '2026-11'));

  // the phone was wiped, and the same employee signs in again
  phone.clear();
  // A new turn object drops the memory, although the owner is still layla.
  turn = {};
  expect(store.get('b', '2026-12')).toEqual(EMPTY_DRAFT);
  store.set('b', '2026-12', withPending(two, null));
  owner = null;
  expect(store.get('b', '2026-12')).toBe(EMPTY_DRAFT);
});
