import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { onTerminal, type TerminalAuthEvent } from '@/core/session/tokens/terminal';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { createFakeClock } from '@/platform/clock/fakeClock';

import { type BffOptions, createBff } from './bffClient';
import { BffError } from './BffError';

const BASE = 'https://api.example';
/** A token that ends so many seconds after the test's start. */
const token = (name: string, seconds: number) =>
  `${name}.${btoa(JSON.stringify({ exp: clock.now() / 1000 + seconds }))}.s`;
const json = (status: number, body?: unknown, headers: Record<string, string> = {}) =>
  new Response(body === undefined ? null : JSON.stringify(body), {
    status,
    headers: { 'content-type': 'application/json', ...headers },
  });
const expired = () => json(401, { error: 'token_expired' });

type Reply = Response | Error | 'nothing';

let clock: ReturnType<typeof createFakeClock>;
let replies: Reply[];
let sent: { url: string; method?: string; headers: Headers; body?: unknown }[];
let session: { token: string | null; next: (string | null)[]; generation: number };
let reports: unknown[];
let withdrawn: string[];
const noteTimeout = vi.fn();

function client() {
  return createBff({
    async fetch(url, { method, headers, body, signal }) {
      sent.push({ url, method, headers: new Headers(headers), body });
      const reply = replies.shift() ?? 'nothing';
      if (reply instanceof Error) throw reply;
      if (reply !== 'nothing') return reply;
      return new Promise((_, reject) =>
        signal?.addEventListener('abort', () => reject(new Error('aborted by signal'))),
      );
    },
    clock,
    baseUrl: BASE,
    ownHeaders: () => ({ apikey: 'key', 'Content-Type': 'application/json', 'Accept-Language': 'ar' }),
    accessToken: () => session.token,
    async refresh() {
      const next = session.next.shift();
      if (next === undefined) throw new Error('no renewal expected');
      session.token = next ?? session.token;
      return next;
    },
    generation: () => session.generation,
    report: (sample) => reports.push(sample),
    noteAnswer: () => undefined,
    withdraw: (path) => withdrawn.push(path),
    noteTimeout,
  });
}
const ask = (path: string, options?: BffOptions, bff = client()) =>
  bff.bffFetch(path, options).catch((error: unknown) => error as BffError);
const bearers = () => sent.map(({ headers }) => headers.get('authorization')?.split('.')[0] ?? null);

beforeEach(() => {
  clock = createFakeClock();
  replies = [];
  sent = [];
  reports = [];
  withdrawn = [];
  session = { token: token('old', 60), next: [], generation: 1 };
  noteTimeout.mockClear();
});
afterEach(() => useViewAs.setState(useViewAs.getInitialState(), true));

test('a request carries who asks; the caller may change everything but the ban on keeping the answer', async () => {
  replies = [json(200, { a: 1 }, { ETag: '"7"' }), json(304), new Response('plain'), json(200, {})];
  const headers = { 'accept-language': 'en', 'Cache-Control': 'max-age=9', authorization: 'mine' };
  expect(await ask('/a?b=1', { method: 'post', body: { c: 2 }, headers })).toEqual({
    status: 200,
    body: { a: 1 },
    headers: { 'content-type': 'application/json', etag: '"7"' },
  });
  expect(sent[0]).toMatchObject({ url: `${BASE}/a?b=1`, method: 'POST', body: '{"c":2}' });
  expect(Object.fromEntries(sent[0]?.headers ?? [])).toEqual({
    apikey: 'key',
    'content-type': 'application/json',
    'accept-language': 'en',
    'cache-control': 'no-store',
    authorization: `Bearer ${session.token}`,
  });
  expect(await ask('/b')).toMatchObject({ status: 304, body: null });
  expect(await ask('/c')).toMatchObject({ body: 'plain' });
  await ask('https://files.example/x', { absolute: true });
  expect(Object.fromEntries(sent[3]?.headers ?? [])).toEqual({ 'cache-control': 'no-store' });
  expect(reports.at(-1)).toEqual({ method: 'GET', path: '/storage', status: 200, ms: 0 });
});

test.each<[string, Partial<typeof session>, Reply[], (string | null)[], object]>([
  [
    'a refused token is renewed once',
    { next: ['new'] },
    [expired(), json(200, {})],
    ['Bearer old', 'Bearer new'],
    { status: 200 },
  ],
  ['but not twice', { next: ['new'] }, [expired(), expired()], ['Bearer old', 'Bearer new'], { code: 'token_expired' }],
  ['nor without a new one', { next: [null] }, [expired()], ['Bearer old'], { code: 'token_expired' }],
  ['another refusal renews nothing', {}, [json(401, { error: 'other' })], ['Bearer old'], { code: 'other' }],
  [
    'a session that has just started gets its first',
    { token: null, next: ['new'] },
    [json(200, {})],
    ['Bearer new'],
    { status: 200 },
  ],
])('%s', async (_, state, answers, expected, result) => {
  Object.assign(session, state);
  replies = answers;
  expect(await ask('/a')).toMatchObject(result);
  expect(bearers()).toEqual(expected);
});

test('a token that has ended is renewed before it is sent, unless the clock of the phone is wrong', async () => {
  const bff = client();
  session = { ...session, token: token('ended', 0), next: [token('new', 60)] };
  replies = [expired()];
  expect(await ask('/a', {}, bff)).toMatchObject({ code: 'token_expired' });
  expect(bearers()).toEqual(['Bearer new']);

  session = { ...session, token: token('ended', 0), next: [token('future', -9)] };
  replies = [json(200), json(200)];
  await ask('/a', {}, bff);
  await ask('/a', {}, bff);
  expect(bearers().slice(1)).toEqual(['Bearer future', 'Bearer future']);
});

test('what was begun for one employee is never signed by the next', async () => {
  session.next = ['other'];
  const bff = client();
  replies = [expired()];
  const asked = ask('/a', { method: 'POST' }, bff);
  session.generation++;
  expect(await asked).toMatchObject({ code: 'aborted', kind: 'network' });
  expect(sent.length).toBeLessThan(2);
});

test.each<[string, Record<string, string>, number]>([
  ['GET', {}, 2],
  ['GET', { 'retry-after': '1' }, 2],
  ['GET', { 'retry-after': '600' }, 1],
  ['POST', {}, 1],
])('a busy server is asked again by a read that need not wait long: %s %o', async (method, headers, times) => {
  replies = [json(503, {}, headers), json(503, { error: 'busy', message: 'later' }, headers)];
  const asked = ask('/a', { method });
  await clock.advance(10_000);
  expect(await asked).toMatchObject({ status: 503, kind: 'http', details: {} });
  expect(sent.length).toBe(times);
});

test('a long answer on a slow line arrives', async () => {
  const body = new ReadableStream({
    start: (line) =>
      void clock.after(60_000, () => {
        line.enqueue(new TextEncoder().encode('{"a":1}'));
        line.close();
      }),
  });
  replies = [new Response(body, { headers: { 'content-type': 'application/json' } })];
  const asked = ask('/long');
  await clock.advance(61_000);
  expect(await asked).toMatchObject({ body: { a: 1 } });
});

test('each way to lose an answer has its own error', async () => {
  const bff = client();
  const lost = async (reply: Reply, then: () => unknown = () => undefined) => {
    replies = [reply];
    const asked = ask('/a', {}, bff);
    await clock.advance(1);
    await then();
    const { kind, code, status } = (await asked) as BffError;
    return `${kind} ${code} ${status}`;
  };
  const stalled = () => new Response(new ReadableStream({ start: (body) => body.enqueue(new Uint8Array([123])) }));
  const broken = () => new Response('{"a":', { headers: { 'content-type': 'application/json' } });

  expect(await lost(new TypeError('no route'))).toBe('network network 0');
  expect(await lost('nothing', bff.abortAllBffRequests)).toBe('network aborted 0');
  expect(await lost(stalled(), bff.abortAllBffRequests)).toBe('network aborted 0');
  expect(await lost(broken())).toBe('network network 0');
  expect(await lost(json(200))).toBe('network network 0');
  expect(noteTimeout).not.toHaveBeenCalled();
  reports = [];
  expect(await lost('nothing', () => clock.advance(15_000))).toBe('timeout timeout 0');
  expect(reports).toEqual([{ method: 'GET', path: '/a', status: 0, ms: 15_000, timedOut: true }]);
  expect(await lost(stalled(), () => clock.advance(120_000))).toBe('timeout timeout 0');
  expect(noteTimeout).toHaveBeenCalledTimes(2);
  expect(await lost(new Response('<h1>Oops</h1>', { status: 500 }))).toBe('http http_500 500');
});

test('only the app API itself takes away what a path gave', async () => {
  const refused = (details?: object, error = 'forbidden') => json(403, { error, details });
  const asked: [string, BffOptions, Reply][] = [
    ['/gone', {}, json(404, { error: 'not_found' })],
    ['/closed', {}, refused()],
    ['/gateway', {}, json(404, { message: 'no route' })],
    ['/page', {}, new Response('<h1>Sign in to the network</h1>', { status: 403 })],
    ['/password', {}, refused({ reason: 'must_change_pw' })],
    ['/area', {}, refused({}, 'module_disabled')],
    ['/write', { method: 'POST' }, refused()],
    ['https://files.example/x', { absolute: true }, refused()],
  ];
  for (const [path, options, reply] of asked) {
    replies = [reply];
    await ask(path, options);
  }
  expect(withdrawn).toEqual(['/gone', '/closed']);
});

test('a verdict that ends the session is told with the generation in which the request began', async () => {
  const heard: TerminalAuthEvent[] = [];
  const stop = onTerminal((event) => heard.push(event));
  const revoked = () =>
    json(401, { error: 'session_revoked', details: { wipe: 'all_local_data', reason: 'terminated' } });
  replies = [revoked(), revoked(), revoked()];
  expect(await ask('/a')).toMatchObject({ terminal: true });
  await ask('/devices/wiped', { method: 'POST', auth: false });
  await ask('https://files.example/x', { absolute: true });
  stop();
  const event = { reason: 'terminated', wipe: 'all_local_data', wipe_receipt: null, code: 'session_revoked' };
  expect(heard).toEqual([{ ...event, generation: 1 }]);
});

test('an owner who looks at the app as somebody else can read, and change nothing', async () => {
  useViewAs.setState({ active: true });
  replies = [json(200), json(200), json(403, { error: 'forbidden', details: { reason: 'view_only' } })];
  expect(await ask('/mutations?x', { method: 'post' })).toMatchObject({
    status: 403,
    code: 'forbidden',
    kind: 'http',
    details: { reason: 'view_only' },
  });
  expect([sent.length, useViewAs.getState().noticeAt > 0]).toEqual([0, true]);
  useViewAs.setState({ noticeAt: 0 });
  await ask('/a');
  await ask('/devices/wiped', { method: 'POST', auth: false });
  expect([sent.length, useViewAs.getState().noticeAt]).toEqual([2, 0]);
  await ask('/a');
  expect(useViewAs.getState().noticeAt).toBeGreaterThan(0);
});

test('a part of a file comes as bytes, and a cut one not at all', async () => {
  const { bffFetchBytes } = client();
  replies = [
    new Response(new Uint8Array([1, 2]), { status: 206, headers: { 'content-range': 'bytes 0-1/9' } }),
    new Response(new Uint8Array([1, 2]), { headers: { 'content-length': '9' } }),
    json(403),
  ];
  const range = { headers: { Range: 'bytes=0-1' } };
  expect(await bffFetchBytes('https://files.example/x', range)).toMatchObject({
    status: 206,
    bytes: new Uint8Array([1, 2]),
    headers: { 'content-range': 'bytes 0-1/9' },
  });
  expect(Object.fromEntries(sent[0]?.headers ?? [])).toEqual({ range: 'bytes=0-1', 'cache-control': 'no-store' });
  await expect(bffFetchBytes('https://files.example/x')).rejects.toMatchObject({ kind: 'network' });
  await expect(bffFetchBytes('https://files.example/x')).rejects.toMatchObject({ status: 403, code: 'http_403' });
});
