import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { storage } from '@/core/storage/storage';

import { getDeviceId } from '../device';
import { appAuthFetch, setAppAuthTransport } from './appAuth';
import { classifyAuthResponse, serverTimeFrom } from './authAnswer';

const transport = vi.fn<(url: string, request: RequestInit) => Promise<Response>>();
const answer = (status: number, body: string | null, headers: Record<string, string> = {}) =>
  transport.mockImplementation(async () => new Response(body, { status, headers }));

beforeEach(() => setAppAuthTransport(transport));
afterEach(() => {
  setAppAuthTransport(null);
  storage.remove('tarvo-app-language');
  vi.useRealTimers();
  transport.mockReset();
});

test('names the phone, its language and the caller', async () => {
  answer(200, '{"a":1}', { 'X-Server-Time': '2026-04-05T06:00:00Z' });
  const headersOf = async (...options: Parameters<typeof appAuthFetch>) => {
    await appAuthFetch(...options);
    return new Headers(transport.mock.lastCall?.[1].headers);
  };
  storage.set('tarvo-app-language', 'en');
  const plain = await headersOf('/login', { body: { a: 1 } });
  expect(Object.fromEntries(plain)).toEqual({
    apikey: 'stand-in',
    'content-type': 'application/json',
    'x-device-id': getDeviceId(),
    'x-runtime-version': '',
    'x-app-platform': 'android',
    'accept-language': 'en',
    'cache-control': 'no-store',
  });
  expect(transport.mock.lastCall?.[1]).toMatchObject({ method: 'POST', body: '{"a":1}', cache: 'no-store' });
  expect((await headersOf('/logout', { legacy: true })).get('authorization')).toBe('Bearer stand-in');
  expect((await headersOf('/me', { legacy: true, bearer: 't' })).get('authorization')).toBe('Bearer t');
});

test('gives every answer back as it is, and no answer as status 0', async () => {
  answer(500, 'oops', { date: 'Sun, 05 Apr 2026 06:00:00 GMT' });
  const refused = await appAuthFetch('/login');
  expect(refused).toMatchObject({ status: 500, body: null });
  expect(serverTimeFrom(refused.headers)).toBe('2026-04-05T06:00:00.000Z');
  answer(204, null);
  expect(await appAuthFetch('/logout')).toMatchObject({ status: 204, body: null });
  transport.mockRejectedValue(new TypeError('no route'));
  expect(await appAuthFetch('/login')).toEqual({ status: 0, body: { error: 'network' }, headers: {} });

  // the server may have changed the password: that is not a success without tokens
  const cut = new ReadableStream({ start: (stream) => stream.error(new Error('connection lost')) });
  transport.mockResolvedValue(new Response(cut, { status: 200 }));
  expect(await appAuthFetch('/change-password')).toMatchObject({ status: 0, body: { error: 'network' } });
});

test('gives up on a silent server', async () => {
  vi.useFakeTimers();
  answer(200, '{}');
  await appAuthFetch('/login');
  expect(vi.getTimerCount()).toBe(0);
  transport.mockReturnValue(new Promise(() => undefined));
  const silent = appAuthFetch('/login');
  await vi.advanceTimersByTimeAsync(15_000);
  expect(await silent).toEqual({ status: 0, body: { error: 'timeout' }, headers: {} });
  expect(transport.mock.lastCall?.[1].signal?.aborted).toBe(true);
});

const revoked = {
  error: 'session_revoked',
  details: { wipe: 'all_local_data', reason: 'terminated', employee_id: '7' },
};
test.each([
  [200, {}, { kind: 'ok' }],
  [401, { error: 'token_expired' }, { kind: 'renewable' }],
  [401, { error: 'invalid_credentials' }, { kind: 'bad_credentials' }],
  [401, null, { kind: 'transient', code: 'http_401', details: {} }],
  [
    401,
    revoked,
    {
      kind: 'terminal',
      event: {
        reason: 'terminated',
        wipe: 'all_local_data',
        wipe_receipt: null,
        code: 'session_revoked',
        employee_id: '7',
      },
    },
  ],
  [
    401,
    { error: 'session_revoked', details: { wipe: 'everything' } },
    { kind: 'terminal', event: { reason: 'revoked', wipe: 'session', wipe_receipt: null, code: 'session_revoked' } },
  ],
  [
    422,
    { details: { fields: [{ field: 'new_password', code: 'too_short' }, 'odd', { field: 'x' }] } },
    {
      kind: 'fields',
      fields: [
        { field: 'new_password', code: 'too_short' },
        { field: 'x', code: '' },
      ],
    },
  ],
  [422, { details: { fields: 'odd' } }, { kind: 'fields', fields: [] }],
  [400, {}, { kind: 'bad_request' }],
  [403, {}, { kind: 'transient' }],
  [0, { error: 'network' }, { kind: 'transient', code: 'network' }],
] as const)('an answer %i %j means', (status, body, meaning) => {
  expect(classifyAuthResponse({ status, body, headers: {} })).toMatchObject(meaning);
});

test.each([
  [{ retry_after_s: 12.2 }, '30', 13],
  [{}, '30', 30],
  [{ retry_after_s: -1 }, '', 900],
  [{}, 'Sun, 05 Apr 2026 06:00:00 GMT', 900],
])('a throttled sign-in waits: %j, header %j', (details, header, retryAfterS) => {
  const result = { status: 429, body: { details }, headers: { 'retry-after': header } };
  expect(classifyAuthResponse(result)).toMatchObject({ kind: 'throttled', retryAfterS });
});
