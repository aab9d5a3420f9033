import { expect, test, vi } from 'vitest';

import { BffError } from '@/core/net/BffError';
import { invalidateSalesReads, REFOCUS_FRESH_MS } from '@/core/sync/pull/readState';

import type { AppGate } from './gate';
import { recordOf } from './parse';
import { createPathReader } from './pathReader';
import { createPathSource, type PathPorts } from './pathSource';
import { fakeReadPorts } from './testing/fakePorts';

const refusal = (status: number, details = {}) => new BffError({ code: 'no', kind: 'http', status, details });

/** Only bosses see what things cost. */
const depots = (ports: PathPorts) =>
  createPathSource(ports, {
    parse: (body) => recordOf(body) as { depots?: boolean; boss?: boolean },
    served: (boot) => boot?.depots === true,
    serves: (served) => served,
    clean: (body, _path, boot) => (boot?.boss ? body : { ...recordOf(body), cost: undefined }),
  });

test('an answer is stored for its owner as he may see it, and asked for once at a time', async () => {
  const request = vi.fn(async () => ({ name: 'Karkh', cost: 9 }));
  const ports = fakeReadPorts({ body: { depots: true }, request });
  const source = depots(ports);
  const [first, second] = await Promise.all([source.load('/depots/1'), source.load('/depots/1')]);
  const body = { name: 'Karkh', cost: undefined };
  expect([first, second === first, request.mock.calls.length]).toEqual([
    { kind: 'fresh', body, receivedAt: '2026-03-05T07:00:00.000Z' },
    true,
    1,
  ]);
  expect(ports.readCached('1003', '/depots/1')?.body).toEqual(body);
  expect([source.peek('/depots/1')?.body, source.peek('/depots/2')]).toEqual([body, null]);
  await source.load('/depots?page=2', { cache: false });
  expect(source.peek('/depots?page=2')).toBeNull();
});

test('an answer that was withdrawn is not kept, and one that only fails to come is', async () => {
  const request = vi.fn<PathPorts['request']>(async () => ({ name: 'Karkh' }));
  const source = depots(fakeReadPorts({ body: { depots: true }, request }));
  await source.load('/depots/1');
  request.mockRejectedValueOnce(refusal(500)).mockRejectedValueOnce(refusal(403));
  await source.load('/depots/1');
  expect(source.peek('/depots/1')).not.toBeNull();
  await source.load('/depots/1');
  expect(source.peek('/depots/1')).toBeNull();
});

test('an answer that finds another employee on the phone is dropped', async () => {
  let owner = '1003';
  const request = async () => {
    owner = '1007';
    return {};
  };
  const writeCached = vi.fn(() => true);
  const source = depots(fakeReadPorts({ body: { depots: true }, owner: () => owner, request, writeCached }));
  expect(await source.load('/depots')).toEqual({ kind: 'gated' });
  expect(writeCached).not.toHaveBeenCalled();
});

test.each<[unknown, string]>([
  [refusal(404), 'not_found'],
  [refusal(403), 'forbidden'],
  [refusal(409), 'error'],
  [refusal(503), 'error'],
  [new BffError({ code: 'network', kind: 'network' }), 'offline'],
  [new BffError({ code: 'timeout', kind: 'timeout' }), 'error'],
  [new Error('bug'), 'error'],
])('%s reads as %s', async (error, kind) => {
  const request = vi.fn<PathPorts['request']>().mockRejectedValue(error);
  const source = depots(fakeReadPorts({ body: { depots: true }, request }));
  expect(await source.load('/depots')).toMatchObject({ kind });
});

test('an area that the server has closed stays closed until the next bootstrap', async () => {
  const request = vi.fn(async () => Promise.reject(refusal(404, { reason: 'not_served' })));
  const fetchBootstrap = vi.fn(async () => Promise.reject(new Error('network')));
  const body = { depots: true };
  const ports = fakeReadPorts({ body, request, fetchBootstrap });
  const source = depots(ports);
  const listener = vi.fn();
  source.subscribe(listener);
  expect(await source.load('/depots', { optional: true })).toEqual({ kind: 'not_served' });
  expect([source.context(), listener.mock.calls.length]).toMatchObject([{ served: true }, 0]);
  await source.load('/depots');
  expect([source.context(), listener.mock.calls.length, fetchBootstrap.mock.calls.length]).toMatchObject([
    { served: false },
    1,
    1,
  ]);
  expect([await source.load('/depots'), request.mock.calls.length]).toEqual([{ kind: 'gated' }, 2]);
  ports.storeBootstrap(body, '2026-03-05T07:30:00.000Z'); // the server has only confirmed it
  expect(source.context()).toMatchObject({ served: false });
  ports.storeBootstrap({ depots: true }, '2026-03-05T08:00:00.000Z');
  expect([source.context(), listener.mock.calls.length]).toMatchObject([{ served: true }, 3]);
});

test('a change tells what the server made of it', async () => {
  const request = vi.fn<PathPorts['request']>(async () => ({ id: 1 }));
  const state = { isOnline: false };
  const source = depots(fakeReadPorts({ body: { depots: true }, request, isOnline: () => state.isOnline }));
  expect(await source.write('POST', '/depots', { name: 'x' })).toMatchObject({ kind: 'offline', unanswered: false });
  state.isOnline = true;
  expect(await source.write('POST', '/depots', { name: 'x' })).toEqual({ kind: 'ok', body: { id: 1 } });
  expect(request.mock.calls).toEqual([['POST', '/depots', { name: 'x' }, {}]]);
  const fields = [{ field: 'name', code: 'taken' }, { field: 'x' }];
  request.mockRejectedValueOnce(refusal(422, { fields }));
  expect(await source.write('PUT', '/depots/1')).toMatchObject({ kind: 'invalid', fields: fields.slice(0, 1) });
  invalidateSalesReads(0);
});

test('a change that is answered behind the lock is told as it went, and not to the next employee', async () => {
  const phone = { gate: 'open' as AppGate, owner: '1003' };
  const request = vi.fn<PathPorts['request']>(async () => void (phone.gate = 'app_lock'));
  const source = depots(
    fakeReadPorts({ body: { depots: true }, request, gate: () => phone.gate, owner: () => phone.owner }),
  );
  expect(await source.write('POST', '/depots')).toMatchObject({ kind: 'ok' });
  phone.gate = 'open';
  request.mockImplementationOnce(async () => void (phone.owner = '1007'));
  expect(await source.write('POST', '/depots')).toMatchObject({ kind: 'gated', unanswered: true });
});

test('an answer that is stored without its links is never fresh', async () => {
  const request = async () => ({ name: 'Logo', url: 'signed' });
  const source = createPathSource(fakeReadPorts({ request }), {
    parse: () => null,
    served: () => true,
    serves: () => true,
    stored: (body, path) => (path === '/secret' ? null : { ...recordOf(body), url: null }),
  });
  expect(await source.load('/file')).toMatchObject({ body: { url: 'signed' } });
  await source.load('/secret');
  expect([source.peek('/file'), source.peek('/secret')]).toMatchObject([{ body: { url: null }, isFresh: false }, null]);
});

test('a screen shows the stored answer at once and fetches only when it is old', async () => {
  let now = Date.now() + 1;
  let n = 0;
  const request = vi.fn(async () => ({ n: ++n }));
  const source = depots(fakeReadPorts({ body: { depots: true, boss: true }, request, now: () => now }));
  await source.load('/a');
  const reader = createPathReader(source, () => now);
  reader.show('/a');
  now += REFOCUS_FRESH_MS - 1;
  reader.resume();
  expect(reader.state()).toMatchObject({ body: { n: 1 }, inFlight: false, fetched: false });
  now += 1;
  reader.resume();
  reader.resume();
  await vi.waitFor(() => expect(reader.state()).toMatchObject({ body: { n: 2 }, inFlight: false, fetched: true }));
  expect(request).toHaveBeenCalledTimes(2);
});
