import { afterEach, beforeEach, expect, test } from 'vitest';

import { useViewAs } from '@/core/session/view-as/viewAs';
import { createFakeClock } from '@/platform/clock/fakeClock';

import { createDirect, type DirectOptions } from './directClient';

const BASE = 'https://backend.example';
const json = (status: number, body?: unknown) =>
  new Response(body === undefined ? null : JSON.stringify(body), {
    status,
    headers: { 'content-type': 'application/json' },
  });

let clock: ReturnType<typeof createFakeClock>;
let replies: (Response | Error | 'nothing')[];
let sent: { url: string; method?: string; headers: Headers; body?: unknown }[];
let session: { token: string | null; next: string | null; userId: string | null };

function client() {
  return createDirect({
    async fetch(url, { method, headers, body }) {
      sent.push({ url, method, headers: new Headers(headers), body });
      const reply = replies.shift() ?? 'nothing';
      if (reply instanceof Error) throw reply;
      return reply === 'nothing' ? new Promise(() => undefined) : reply;
    },
    clock,
    baseUrl: BASE,
    publicKey: 'public',
    accessToken: () => session.token,
    refresh: async () => (session.token = session.next),
    captureSession: () => ({ gen: 1, userId: session.userId }),
    sessionStillCurrent: ({ userId }) => userId !== null && userId === session.userId,
    async readFile(uri) {
      if (uri !== 'file:///photo') throw new Error('no such file');
      return new Uint8Array([1, 2, 3]);
    },
    noteAnswer: () => undefined,
    noteTimeout: () => undefined,
  });
}
const ask = (path: string, options?: DirectOptions) =>
  client()
    .authedFetch(path, options)
    .catch((error: unknown) => String(error));
const upload = (uri = 'file:///photo') =>
  client()
    .uploadToStorage({ bucket: 'visit-photos', path: '7/a.jpg', uri })
    .catch((error: unknown) => String(error));
const bearers = () => sent.map(({ headers }) => headers.get('authorization'));

beforeEach(() => {
  clock = createFakeClock();
  replies = [];
  sent = [];
  session = { token: 'old', next: 'new', userId: '7' };
});
afterEach(() => useViewAs.setState(useViewAs.getInitialState(), true));

test('a read names its parameters and its region, and gives what came back', async () => {
  replies = [json(200, [{ id: 1 }]), new Response('text'), json(204)];
  const params = { name: 'eq.a b', limit: 2, order: null, offset: undefined };
  expect(await ask('/rest/v1/crm_visits?select=id,b&limit=9', { params })).toEqual([{ id: 1 }]);
  expect(await ask('/functions/v1/transcribe-note', { method: 'post', body: '{}' })).toBe('text');
  expect(await ask('/rest/v1/x', { headers: { Accept: 'application/json' } })).toBeNull();
  expect(sent.map(({ url }) => decodeURIComponent(url))).toEqual([
    `${BASE}/rest/v1/crm_visits?select=id,b&limit=2&name=eq.a+b`,
    `${BASE}/functions/v1/transcribe-note`,
    `${BASE}/rest/v1/x`,
  ]);
  expect(sent.map(({ headers }) => headers.get('x-region'))).toEqual([null, 'eu-central-1', null]);
  expect(Object.fromEntries(sent[2]?.headers ?? [])).toEqual({
    apikey: 'public',
    authorization: 'Bearer old',
    'content-type': 'application/json',
    'cache-control': 'no-store',
    accept: 'application/json',
  });
});

test('a refused token is renewed once', async () => {
  replies = [json(401), json(200, 1), json(401), json(401, { error: 'expired' })];
  expect([await ask('/a'), await ask('/a')]).toEqual([1, 'RefusedError: expired']);
  expect(bearers()).toEqual(['Bearer old', 'Bearer new', 'Bearer new', 'Bearer new']);
});

test('without any token a read goes out under the public key, and a write not at all', async () => {
  Object.assign(session, { token: null, next: null });
  replies = [json(200, [])];
  // what nobody may see is not what the employee has
  expect(await ask('/rest/v1/x')).toBe('NoAnswerError: not_authenticated');
  expect(await ask('/rest/v1/x', { method: 'POST' })).toBe('NoAnswerError: not_authenticated');
  expect(await upload()).toBe('Error: not_authenticated');
  session.userId = null;
  expect(await ask('/rest/v1/x')).toBe('Error: session_changed');
  expect(bearers()).toEqual(['Bearer public']);
  Object.assign(session, { userId: '7' });
  replies = [json(401), json(200, [1])];
  const late = ask('/rest/v1/x');
  session.next = 'new';
  expect(await late).toEqual([1]);
});

test('an answer for somebody who has gone is dropped', async () => {
  for (const work of [() => ask('/a'), upload]) {
    session.userId = '7';
    replies = [json(200, {})];
    const asked = work();
    session.userId = '8';
    expect(await asked).toBe('Error: session_changed');
  }
});

test('each way to fail has its own error', async () => {
  const slow = ask('/a');
  await clock.advance(15_000);
  expect(await slow).toBe('RequestTimeoutError: request_timeout');
  const abort = new AbortController();
  const given = ask('/a', { signal: abort.signal });
  await clock.advance(1);
  abort.abort();
  expect(await given).toMatch(/^AbortError/);
  expect(await ask('/a', { signal: abort.signal })).toMatch(/^AbortError/);

  const broken = new Response('[{"a":', { headers: { 'content-type': 'application/json' } });
  const refused = [json(400, { message: 'no' }), json(409, { error: 'taken' })];
  replies = [new Error('as the phone says it'), broken, json(200), ...refused];
  expect([await ask('/a'), await ask('/a'), await ask('/a'), await ask('/a'), await ask('/a')]).toEqual([
    'NoAnswerError: network request failed',
    'NoAnswerError: network request failed: the answer broke off',
    'NoAnswerError: network request failed: the answer broke off',
    'RefusedError: http_400',
    'RefusedError: taken',
  ]);
  replies = [json(200), json(200)];
  expect(await ask('/a', { method: 'POST' })).toBeNull();
  expect(await ask('/a', { method: 'POST', reads: true })).toMatch(/the answer broke off$/);
});

test('a file goes to its bucket whole, and its refusal is told in short', async () => {
  replies = [json(401), json(200, { Key: 'x' }), new Response('x'.repeat(500), { status: 400 })];
  expect(await upload()).toBe('7/a.jpg');
  expect(sent[1]).toMatchObject({
    url: `${BASE}/storage/v1/object/visit-photos/7/a.jpg`,
    method: 'POST',
    body: new Uint8Array([1, 2, 3]),
  });
  expect(Object.fromEntries(sent[1]?.headers ?? [])).toEqual({
    apikey: 'public',
    authorization: 'Bearer new',
    'content-type': 'image/jpeg',
    'x-upsert': 'true',
  });
  expect(await upload()).toBe(`RefusedError: upload_failed_400: ${'x'.repeat(120)}`);
  expect(await upload('file:///gone')).toBe('Error: file_read_failed');
  const stalled = upload();
  await clock.advance(120_000);
  expect(await stalled).toBe('RequestTimeoutError: request_timeout');
});

test('an owner who looks at the app as somebody else writes nothing', async () => {
  useViewAs.setState({ active: true });
  replies = [json(200, 1)];
  expect(await ask('/a')).toBe(1);
  expect([await ask('/a', { method: 'PATCH' }), await upload(), sent.length]).toEqual([
    'ViewOnlyError: view_only',
    'ViewOnlyError: view_only',
    1,
  ]);
  expect(useViewAs.getState().noticeAt).toBeGreaterThan(0);
});
