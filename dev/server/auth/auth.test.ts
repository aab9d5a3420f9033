import { afterAll, beforeEach, expect, test } from 'vitest';

import { startServer } from '../createServer';
import { idOf } from '../people';
import { testPhone } from '../testPhone';

const server = await startServer();
const { controls } = server;
beforeEach(() => controls.reset());
afterAll(() => server.close());

const BASE = '/functions/v1/app-auth';
const phone = () => testPhone(server, 1003);
const login = (identifier: string, password: string) =>
  phone().ask('POST', `${BASE}/login`, { identifier, password, device_id: 'd-1', system: 'tarvo_app' });

test.each([
  ['a right password, with the country code', '+964 770 100 0103', 'tarvo-2026', 200, undefined],
  ['a wrong password', '07701000103', 'wrong', 401, 'invalid_credentials'],
  ['a number that nobody has', '07709999999', 'tarvo-2026', 401, 'invalid_credentials'],
  ['a suspended employee', '07701000160', 'tarvo-2026', 401, 'session_revoked'],
])('sign-in with %s', async (_, identifier, password, status, error) => {
  const answer = await login(identifier, password);
  expect([answer.status, answer.body.error]).toEqual([status, error]);
});

test('the sixth try waits, whether anybody has the number or not', async () => {
  for (const number of ['07701000103', '07709999999']) {
    for (let tries = 0; tries < 5; tries++) await login(number, 'wrong');
    const sixth = await login(number, 'tarvo-2026');
    expect([sixth.status, sixth.headers.get('retry-after')]).toEqual([429, '900']);
  }
});

test('a refresh token is replaced; the one before works a little longer, since its answer may be lost', async () => {
  const { refresh_token: first } = controls.signIn({ employee: 1003 });
  const refresh = (token: string) => phone().ask('POST', `${BASE}/refresh`, { refresh_token: token, device_id: 'd-1' });
  const second = (await refresh(first)).body.refresh_token;
  expect(second).not.toBe(first);
  expect((await refresh(first)).body.refresh_token).toBe(second);
  controls.setClock({ offsetMs: 10 * 60_000 });
  expect((await refresh(first)).body.error).toBe('refresh_invalid');
  expect((await refresh(second)).status).toBe(200);
});

test('an expired token can be told from a revoked session, and a wipe is proven by its receipt', async () => {
  const caller = phone();
  controls.setClock({ offsetMs: 16 * 60_000 });
  expect((await caller.ask('GET', '/bootstrap')).body.error).toBe('token_expired');
  controls.setClock({ offsetMs: 0 });

  const verdict = controls.revoke({ employee: 1003, reason: 'terminated', wipe: 'all_local_data' });
  const { status, body } = await caller.ask('GET', '/bootstrap');
  expect([status, body.error, body.details]).toEqual([401, 'session_revoked', { ...verdict, employee_id: idOf(1003) }]);
  const prove = (wipe_receipt: string | null) =>
    caller.ask('POST', '/devices/wiped', { device_id: 'd-1', wipe_receipt });
  expect([(await prove('made up')).status, (await prove(verdict.wipe_receipt)).status]).toEqual([400, 200]);
  expect(controls.wiped()).toHaveLength(1);
});

test('a password change whose answer was lost can be resumed with the old refresh token', async () => {
  const pair = controls.signIn({ employee: 1061, device: 'd-1' });
  const caller = testPhone(server, 1061);
  caller.useToken(pair.access_token);
  expect((await caller.change('prefs.update', { language: 'en' })).body.details).toEqual({ reason: 'must_change_pw' });

  const change = { client_uuid: 'c-1', current_password: 'HKTM-4W7R-PX29-QDNE', new_password: 'دجلة-2026' };
  const short = await caller.ask('POST', `${BASE}/change-password`, { ...change, new_password: 'ab' });
  expect(short.body.details).toEqual({ fields: [{ field: 'new_password', code: 'too_short' }] });
  controls.fail({ path: `${BASE}/change-password`, drop: 'after' });
  await expect(caller.ask('POST', `${BASE}/change-password`, change)).rejects.toThrow('fetch failed');

  const proof = { client_uuid: 'c-1', device_id: 'd-1', refresh_token: pair.refresh_token };
  expect((await caller.ask('POST', `${BASE}/change-password/resume`, { ...proof, device_id: 'd-2' })).status).toBe(404);
  const resumed = await caller.ask('POST', `${BASE}/change-password/resume`, proof);
  expect(resumed.body).toMatchObject({ must_change_pw: false, refresh_token: expect.any(String) });
  expect((await caller.change('prefs.update', { language: 'en' })).status).toBe(200);

  controls.revoke({ employee: 1061 });
  const ended = await caller.ask('POST', `${BASE}/change-password/resume`, proof);
  expect([ended.status, ended.body.error]).toEqual([401, 'session_revoked']);
});

test('who looks at the app as somebody else reads and never writes', async () => {
  const owner = testPhone(server, 1000);
  expect((await phone().ask('POST', `${BASE}/view-as/start`, { employee_id: idOf(1007) })).status).toBe(403);
  owner.useToken((await owner.ask('POST', `${BASE}/view-as/start`, { employee_id: idOf(1003) })).body.access_token);
  expect((await owner.ask('GET', '/bootstrap')).body).toMatchObject({ employee: { employee_id: idOf(1003) } });
  const refused = await owner.change('prefs.update', { language: 'en' });
  expect([refused.status, refused.body.details]).toEqual([403, { reason: 'view_only' }]);
});
