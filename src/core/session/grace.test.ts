import { beforeEach, expect, test } from 'vitest';
import { createStore } from 'zustand';

import { memoryKv } from '@/core/storage/memoryKv';
import { createFakeClock } from '@/platform/clock/fakeClock';

import { createGrace, GRACE_KEY } from './grace';
import { appStatusLine, INITIAL_VAULT_STATUS } from './vaultStatus';

const DAY = 86_400_000;
const iso = (time: number) => new Date(time).toISOString();

let phone: ReturnType<typeof start>;
function start(kv = memoryKv(), time = createFakeClock()) {
  const status = createStore(() => INITIAL_VAULT_STATUS);
  const grace = createGrace({ kv: () => kv, time, status });
  grace.setGraceSessionKind('card');
  return { kv, time, status, ...grace };
}
beforeEach(() => {
  phone = start();
});

test('a card session is usable until its grant has run out, also after a restart', async () => {
  const { kv, time, status, isGraceLocked, evaluateGrace, renewGraceFromAuth } = phone;
  expect(evaluateGrace()).toEqual({ locked: true, reason: 'no_grace', lenDays: null });
  const until = time.now() + 7 * DAY;
  renewGraceFromAuth({ server_time: iso(time.now()), session: { offline_grace_until: iso(until) } });
  expect(status.getState()).toMatchObject({ graceLocked: false, graceLenDays: 7 });
  await time.advance(7 * DAY);
  expect(isGraceLocked()).toBe(false);
  await time.advance(1);
  expect(start(kv, time).status.getState()).toMatchObject({ graceLocked: true, graceLenDays: 7 });
  expect(evaluateGrace(time.now(), undefined, 'legacy').reason).toBe('expired');
  expect(evaluateGrace(time.now(), null, 'legacy').locked).toBe(false);
});

test('a clock that was set back locks, five minutes of difference do not', () => {
  const { time, renewGraceFrom, renewGraceByLength, evaluateGrace } = phone;
  const server = time.now();
  renewGraceFrom(iso(server), iso(server + DAY));
  expect([evaluateGrace(server - 300_000).reason, evaluateGrace(server - 300_001).reason]).toEqual([
    null,
    'clock_rollback',
  ]);
  // an answer that was under way for long does not move the newest time back
  expect(renewGraceByLength(iso(server - 1000))).toEqual({
    until: server - 1000 + DAY,
    lenMs: DAY,
    maxServerTime: server,
  });
});

test('a grant that cannot be read changes nothing', () => {
  const { kv, time, renewGraceFrom, renewGraceByLength, renewGraceFromAuth, readGrace, clearGrace, status } = phone;
  const now = iso(time.now());
  expect(renewGraceByLength(now)).toBeNull();
  expect(renewGraceFrom(now, iso(time.now() - 1))).toBeNull();
  expect([renewGraceFrom(null, now), renewGraceFrom(now, 'soon'), renewGraceFromAuth(null)]).toEqual([
    null,
    null,
    null,
  ]);
  expect(kv.getAllKeys()).toEqual([]);
  expect(renewGraceByLength(new Date(time.now()).toUTCString(), 1.5 * DAY)).not.toBeNull();
  expect(status.getState()).toMatchObject({ graceLocked: false, graceLenDays: 2 });
  for (const damaged of ['{', 'null', '{"until":1,"lenMs":"2","maxServerTime":3}']) {
    kv.set(GRACE_KEY, damaged);
    expect(readGrace()).toBeNull();
  }
  clearGrace();
  expect(status.getState().graceLocked).toBe(true);
});

test('the status line says what matters most', () => {
  const all = {
    signedOut: { reason: 'revoked', wipe: 'session' },
    online: false,
    queued: 2,
    conflicts: 0,
    failed: 1,
    library: 'waiting_wifi',
    libraryPendingBytes: 9,
  } as const;
  const lines = [
    all,
    { ...all, signedOut: null },
    { ...all, signedOut: null, online: true },
    { ...all, signedOut: null, online: true, failed: 0 },
    { ...all, signedOut: null, online: true, failed: 0, library: 'idle' },
  ] as const;
  expect(lines.map((now) => appStatusLine(now))).toEqual([
    { kind: 'revoked', reason: 'revoked' },
    { kind: 'offline', queued: 2 },
    { kind: 'attention', conflicts: 0, failed: 1 },
    { kind: 'waiting_wifi', bytes: 9 },
    null,
  ]);
});
