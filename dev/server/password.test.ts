import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import type { Checkpoint } from '@/core/session/boundary';
import { getDeviceId } from '@/core/session/device';
import { setGraceSessionKind } from '@/core/session/grace';
import { changeCardPassword } from '@/core/session/password/changeCardPassword';
import { readPendingChange } from '@/core/session/password/pendingChange';
import { onLateChange } from '@/core/session/password/resumePendingChange';
import { useAuthStore } from '@/core/session/sessionStore';
import { whenPostLoginSettled } from '@/core/session/sign-in/postSignIn';
import { appAuthFetch } from '@/core/session/tokens/appAuth';
import { loadRefreshToken, saveRefreshToken } from '@/core/session/tokens/credential';
import { refreshAccessToken } from '@/core/session/tokens/tokenRefresh';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { network } from '@/platform/network/network.node';
import { secureStore } from '@/platform/secure-store/secureStore.node';

import { idOf } from './people';
import { signedInApp } from './signedInApp';

const CHANGE = '/functions/v1/app-auth/change-password';
const RESUME = `${CHANGE}/resume`;
const REFRESH = '/functions/v1/app-auth/refresh';
const RUSUL = { id: idOf(1061), phone: '07701000161', password: 'HKTM-4W7R-PX29-QDNE' };
const change = { clientUuid: 'first', current: RUSUL.password, next: 'my own one' };
const LOST = { ok: false, reason: 'try_again', retryable: true };
const REFUSED = { ...LOST, retryable: false };

let app: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  app = await signedInApp(RUSUL.id);
  await signIn();
});
afterEach(async () => {
  delete globalThis.__tarvoAuthBoundaryHook;
  await whenPostLoginSettled();
  await app.stop();
  useVaultStatus.setState(INITIAL_VAULT_STATUS, true);
});

/** With the temporary password, which has to be changed. */
async function signIn(): Promise<void> {
  const tokens = app.controls.signIn({ employee: RUSUL.id, device: getDeviceId() });
  const [accessToken, refreshToken] = [tokens.access_token, tokens.refresh_token];
  await saveRefreshToken({ userId: RUSUL.id, token: refreshToken });
  useAuthStore.setState(({ user }) => ({ accessToken, refreshToken, user: user && { ...user, must_change_pw: true } }));
  useVaultStatus.setState({ mustChangePassword: true });
}
/** As a cold start leaves it. */
async function restart(): Promise<void> {
  const stored = await loadRefreshToken();
  const refreshToken = stored.status === 'ok' ? stored.credential.token : null;
  useAuthStore.setState({ accessToken: null, refreshToken });
}
const timesAsked = (path: string) => app.controls.requests({ path }).length;

async function expectChanged(password = change.next): Promise<void> {
  const { accessToken, user } = useAuthStore.getState();
  expect((await appAuthFetch('/me', { method: 'GET', bearer: accessToken })).status).toBe(200);
  expect([user?.must_change_pw, useVaultStatus.getState().mustChangePassword]).toEqual([false, false]);
  expect(readPendingChange()).toBeNull();
  const login = { identifier: RUSUL.phone, password, device_id: 'another', system: 'tarvo_app' };
  expect((await appAuthFetch('/login', { body: login })).status).toBe(200);
}

test('a change brings new tokens and ends the duty to change', async () => {
  expect(await changeCardPassword(change)).toEqual({ ok: true });
  await expectChanged();
});

test.each([
  ['lost', { drop: 'after' }],
  ["a gateway's", { applied: true, status: 504 }],
  ['without its tokens', { applied: true, status: 200, body: { access_token: 'without the other' } }],
] as const)('a change whose answer was %s is known to be made', async (_name, fault) => {
  app.controls.fail({ path: CHANGE, ...fault });
  expect(await changeCardPassword(change)).toEqual({ ok: true });
  await expectChanged();
});

test('on a dead line the same change can be sent again, and is made once', async () => {
  app.controls.fail({ path: CHANGE, drop: 'after' });
  app.controls.fail({ path: RESUME, drop: 'before' });
  expect(await changeCardPassword(change)).toEqual(LOST);
  expect(readPendingChange()).toMatchObject({ client_uuid: change.clientUuid });
  expect(await changeCardPassword(change)).toEqual({ ok: true });
  await expectChanged();
});

test.each<[Checkpoint, boolean]>([
  ['change.before_send', false],
  ['change.after_server', true],
  ['change.after_credential', true],
])('an app that is killed at %s has a session that works', async (moment, wasMade) => {
  globalThis.__tarvoAuthBoundaryHook = (checkpoint) => {
    if (checkpoint === moment) throw new Error('killed');
  };
  await expect(changeCardPassword(change)).rejects.toThrow('killed');
  delete globalThis.__tarvoAuthBoundaryHook;
  await restart();
  expect(await refreshAccessToken()).toBe(useAuthStore.getState().accessToken);
  if (!wasMade) expect(await changeCardPassword(change)).toEqual({ ok: true });
  await expectChanged();
});

test('another change first fetches the tokens of one whose answer was lost', async () => {
  app.controls.fail({ path: CHANGE, drop: 'after' });
  app.controls.fail({ path: RESUME, status: 503, times: 2 });
  await changeCardPassword(change);
  const second = { clientUuid: 'second', current: change.next, next: 'a better one' };
  expect(await changeCardPassword(second)).toEqual(LOST);
  expect(readPendingChange()).toMatchObject({ client_uuid: change.clientUuid });
  expect(await changeCardPassword(second)).toEqual({ ok: true });
  await expectChanged(second.next);
});

test('whoever chooses another password meanwhile is told that the first one counts', async () => {
  const told = vi.fn();
  const stop = onLateChange(told);
  app.controls.fail({ path: CHANGE, drop: 'after' });
  app.controls.fail({ path: RESUME, drop: 'before' });
  await changeCardPassword(change);
  expect(told).not.toHaveBeenCalled();
  const second = { ...change, clientUuid: 'second', next: 'a better one' };
  expect(await changeCardPassword(second)).toEqual({ ok: false, reason: 'earlier' });
  expect(told).toHaveBeenCalledOnce();
  await expectChanged();
  stop();
});

test('a server that does not say what became of a change still renews the session', async () => {
  app.controls.fail({ path: CHANGE, drop: 'before' });
  app.controls.fail({ path: RESUME, status: 403, times: 0 });
  expect(await changeCardPassword(change)).toEqual(LOST);
  await restart();
  expect(await refreshAccessToken()).not.toBeNull();
});

test('tokens that the phone could not store are fetched again', async () => {
  secureStore.locked = true;
  expect(await changeCardPassword(change)).toEqual({ ok: true });
  secureStore.locked = false;
  await restart();
  await refreshAccessToken();
  await expectChanged();
});

const fields = [{ field: 'current_password', code: 'wrong' }];
test.each([
  [422, { error: 'validation', details: { fields } }, { ok: false, reason: 'fields', fields }],
  [429, { error: 'throttled', details: { retry_after_s: 30 } }, { ok: false, reason: 'throttled', retryAfterS: 30 }],
  [400, { error: 'bad_request' }, REFUSED],
  [401, { error: 'invalid_credentials' }, REFUSED],
  [503, { error: 'unavailable' }, LOST],
])('the answer %i %j', async (status, body, result) => {
  app.controls.fail({ path: CHANGE, status, body });
  expect(await changeCardPassword(change)).toEqual(result);
  // without a definite answer the server may have made the change
  expect(readPendingChange() !== null).toBe(status === 503);
});

test('a token that is about to end is renewed first, and one that the server refuses afterwards', async () => {
  app.controls.configure({ accessTokenMs: 119_000 });
  await signIn();
  app.controls.configure({ accessTokenMs: 125_000 });
  app.controls.fail({ path: CHANGE, status: 401, body: { error: 'token_expired' } });
  expect(await changeCardPassword(change)).toEqual({ ok: true });
  expect([timesAsked(REFRESH), timesAsked(CHANGE)]).toEqual([2, 2]);
  await expectChanged();
});

test('nothing is sent offline, nor while an owner looks at the app as somebody else', async () => {
  network.change({ connected: false });
  expect(await changeCardPassword(change)).toEqual({ ok: false, reason: 'offline' });
  network.change({ connected: true });
  useViewAs.setState({ active: true });
  expect(await changeCardPassword(change)).toEqual(REFUSED);
  useViewAs.setState({ active: false });
  expect([timesAsked(CHANGE), readPendingChange()]).toEqual([0, null]);
});

test('a session that the server has ended is over at once', async () => {
  setGraceSessionKind('card');
  app.controls.revoke({ employee: RUSUL.id, reason: 'terminated' });
  expect(await changeCardPassword(change)).toEqual({ ok: false, reason: 'terminal' });
  expect(useAuthStore.getState().isAuthenticated).toBe(false);
  expect(useVaultStatus.getState().signedOut).toMatchObject({ reason: 'terminated' });
  setGraceSessionKind('legacy');
});
