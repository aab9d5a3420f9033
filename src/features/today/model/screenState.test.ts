import { expect, test } from 'vitest';

import { asTold } from '@/core/feature/queued';

import { bootstrapOf, NOW, outboxRow } from '../testing/fakeDay';
import { type DrainSnapshot, nextDrainSnapshot, sendingProgress, todayScreenState } from './screenState';
import { parseToday } from './todayData';

const rep = parseToday(bootstrapOf());
const minutesAgo = (minutes: number) => new Date(NOW - minutes * 60_000).toISOString();
const stateOf = (given: Partial<Parameters<typeof todayScreenState>[0]>) =>
  todayScreenState({
    gate: 'open',
    data: rep,
    receivedAt: minutesAgo(1),
    fetch: 'idle',
    online: true,
    outbox: [],
    requests: [],
    library: 'idle',
    firstToday: false,
    drain: null,
    now: NOW,
    ...given,
  });

test('the banner tells the most important thing, and a photo is not told beside its claim', () => {
  const outbox = [
    outboxRow({ id: 'a', status: 'failed', updated_at: minutesAgo(9) }),
    outboxRow({ id: 'b', status: 'conflict', updated_at: minutesAgo(3) }),
    outboxRow({ id: 'old', status: 'expired', updated_at: minutesAgo(20) }),
    outboxRow({ id: 'read', entity: 'inbox.mark_read', status: 'expired' }),
    outboxRow({ id: 'photo', entity: 'file.upload', status: 'failed' }),
    asTold(outboxRow({ id: 'unanswered', status: 'failed', last_error: 'transient:http_504' })),
    outboxRow({ id: 'c' }),
    outboxRow({ id: 'visit', kind: 'legacy' }),
  ];
  const bannerOf = (given: Parameters<typeof stateOf>[0]) => stateOf(given).banner;
  expect(stateOf({ outbox }).problems.map(({ id }) => id)).toEqual(['b', 'a', 'old']);
  expect(bannerOf({ outbox, online: false })).toEqual({ kind: 'offline', queued: 2 });
  expect(bannerOf({ outbox, library: 'storage_low' })).toEqual({ kind: 'attention', count: 3 });
  const sending = [outboxRow({ id: 'c', status: 'inflight' })];
  expect(bannerOf({ outbox: sending, drain: { ids: ['c'] }, library: 'waiting_wifi' })).toEqual({
    kind: 'sending',
    i: 1,
    n: 1,
  });
  expect([bannerOf({ library: 'waiting_wifi' })?.kind, bannerOf({ library: 'downloading' })?.kind]).toEqual([
    'waiting_wifi',
    'library_downloading',
  ]);
  expect(bannerOf({ data: null, online: false })).toBeNull();
});

test('"2 of 3" counts what waited when the sending began', () => {
  const row = (id: string, status: 'pending' | 'inflight' | 'done') => outboxRow({ id, status });
  let drain: DrainSnapshot | null = nextDrainSnapshot(null, [row('a', 'pending')]);
  expect(drain).toBeNull();
  drain = nextDrainSnapshot(drain, [row('a', 'inflight'), row('b', 'pending'), row('c', 'pending')]);
  const later = [row('a', 'done'), row('b', 'inflight'), row('c', 'pending'), row('d', 'pending')];
  drain = nextDrainSnapshot(drain, later);
  expect(sendingProgress(later, drain)).toEqual({ i: 2, n: 3 });
  expect(nextDrainSnapshot(drain, [row('d', 'done')])).toBeNull();
});

test('a page says how old it is when it is old, and that a refresh has failed', () => {
  const kindOf = (given: Parameters<typeof stateOf>[0]) => stateOf(given).freshness?.kind;
  expect([
    kindOf({}),
    kindOf({ receivedAt: minutesAgo(16) }),
    kindOf({ online: false }),
    kindOf({ fetch: 'error' }),
  ]).toEqual([undefined, 'quiet', 'quiet', 'warn']);
});

test('a decision shows until the server tells of it', () => {
  const decide = (ref: string, status: 'pending' | 'failed' | 'done', at = minutesAgo(0)) =>
    outboxRow({ entity: 'approval.decide', status, updated_at: at, body: { entity_ref: ref } });
  const outbox = [
    decide('leave:1', 'failed'),
    decide('leave:1', 'pending'),
    decide('leave:2', 'done'),
    decide('leave:3', 'done', minutesAgo(5)),
  ];
  expect([...stateOf({ outbox }).items]).toEqual([
    ['leave:1', 'queued'],
    ['leave:2', 'completed'],
  ]);
});

test('a leave that has gone out stays until the server lists it, and is never there twice', () => {
  const outbox = [outboxRow({ status: 'done', updated_at: minutesAgo(2), result_json: '{"id":"7"}' })];
  const listed = parseToday(bootstrapOf({ open_requests: [{ id: '7', type: 'leave', status: 'pending_manager' }] }));
  const sentOf = (given: Parameters<typeof stateOf>[0]) =>
    stateOf({ outbox, ...given }).queuedLeave.map(({ isSent }) => isSent);
  const receivedAt = minutesAgo(3);
  expect([sentOf({ receivedAt }), sentOf({ receivedAt, data: listed }), sentOf({})]).toEqual([[true], [], []]);

  const days = { from: '2026-03-17', to: '2026-03-18' };
  const lost = [outboxRow({ last_error: 'transient:http_504', body: days })];
  const unsureOf = (detail: object, status = 'pending_manager') => {
    const open_requests = [{ id: '7', type: 'leave', status, detail }];
    const data = parseToday(bootstrapOf({ open_requests }));
    // one that has been decided is no open request any more
    const given = status === 'approved' ? { requests: data?.openRequests } : { data };
    return stateOf({ outbox: lost, ...given }).queuedLeave.map(({ isUnsure }) => isUnsure);
  };
  expect([unsureOf({ ...days, to: '2026-03-19' }), unsureOf(days), unsureOf(days, 'approved')]).toEqual([
    [true],
    [],
    [],
  ]);
});

test('each face has its time', () => {
  const screenOf = (given: Parameters<typeof stateOf>[0]) => stateOf(given).screen;
  const leader = parseToday(bootstrapOf({}, { role_code: 'supervisor' }));
  expect([
    screenOf({ gate: 'app_lock' }),
    screenOf({ data: null }),
    screenOf({ data: null, fetch: 'error' }),
    screenOf({}),
    screenOf({ firstToday: true }),
    screenOf({ outbox: [outboxRow({})] }),
    screenOf({ data: leader }),
  ]).toEqual(['locked', 'loading', 'error', 'empty', 'first_today', 'ready', 'ready']);
});
