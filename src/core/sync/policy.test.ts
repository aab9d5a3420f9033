import { expect, test } from 'vitest';

import {
  classifyDependencies,
  FOREGROUND_PULL_MIN_GAP_MS as GAP,
  type OutboxStatus,
  ownerScopedKey,
  planBackgroundRegistration,
  shouldPullOnForeground,
  splitPingsByOwner,
} from './policy';

type Rows = Record<string, OutboxStatus>;

test.each<[Rows, object]>([
  [{}, { state: 'ready' }],
  [{ a: 'done' }, { state: 'ready' }],
  [
    { a: 'parked', b: 'inflight' },
    { state: 'waiting', blockedBy: ['a', 'b'] },
  ],
  [
    { a: 'pending', b: 'expired' },
    { state: 'dead', deadIds: ['b'], reason: 'dependency_unresolvable:failed=b' },
  ],
  [
    { c: 'failed', a: 'superseded', b: 'conflict', d: 'pending' },
    { state: 'dead', deadIds: ['c', 'a', 'b'], reason: 'dependency_unresolvable:failed=c,a,b' },
  ],
])('a row waits for the rows that it builds on: %o', (rows, verdict) => {
  expect(classifyDependencies([...Object.keys(rows), 'pruned'], (id) => rows[id])).toEqual(verdict);
});

test('a return to the app pulls when the last pull is old; a cold start does not', () => {
  const now = 10 * GAP;
  const due = (lastSuccessAt: number | null, wasBackgrounded = true, at = now) =>
    shouldPullOnForeground({ wasBackgrounded, lastSuccessAt, now: at });
  expect([due(null), due(now - GAP), due(0, true, GAP)]).toEqual([true, true, true]);
  expect([due(null, false), due(now - GAP + 1), due(0, true, GAP - 1)]).toEqual([false, false, false]);
});

test('the background task is registered again when its configuration changed', () => {
  const plan = (registered: boolean, storedVersion?: string) =>
    planBackgroundRegistration({ registered, storedVersion });
  expect([plan(false, 'interval-15m'), plan(true, 'interval-15m'), plan(true, 'interval-30m'), plan(true)]).toEqual([
    'register',
    'keep',
    'reregister',
    'reregister',
  ]);
});

test('what is stored for one employee stays apart from the others', () => {
  expect([ownerScopedKey('k', '7'), ownerScopedKey('k', ''), ownerScopedKey('k', null)]).toEqual([
    'k::7',
    'k::__anon',
    'k::__anon',
  ]);
  const pings = [{ rep_id: '7', at: 1 }, { rep_id: '8', at: 2 }, { at: 3 }, { rep_id: '7', at: 4 }];
  expect(splitPingsByOwner(pings, '7')).toEqual({ mine: [pings[0], pings[3]], foreign: [pings[1], pings[2]] });
  expect(splitPingsByOwner(pings, null)).toEqual({ mine: [], foreign: pings });
});
