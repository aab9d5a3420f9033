/*
 * Runs the token renewal against a real session store and a real credential lock, while the
 * server, the saving of the token and the unfinished password change are mocks. Each test gets a
 * new phone, signed in as employee 7 with refresh token 'r0'. The fake clock is shared by all
 * tests and keeps its time, so token ends are reckoned from its present moment. View-as and the
 * vault status live in modules and are put back after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { deleteVaultKey } from '@/core/storage/keyStore';
import { memoryKv } from '@/core/storage/memoryKv';
import { destroyVaultKv, openVaultKv } from '@/core/storage/storage';
import { createFakeClock } from '@/platform/clock/fakeClock';

import { buildCardUser } from '../cardUser';
import type { resumePendingChangeUnderLock } from '../password/resumePendingChange';
import { captureSession } from '../sessionSnapshot';
import { createSessionStore } from '../sessionStore';
import { useVaultStatus } from '../vaultStatus';
import { setViewAsRenewer, useViewAs } from '../view-as/viewAs';
import type { appAuthFetch } from './appAuth';
import { createCredentialLock } from './credentialLock';
import { onTerminal } from './terminal';
import { createTokenRefresh } from './tokenRefresh';

const HOUR = 3_600_000;
const time = createFakeClock();
const ask = vi.fn<typeof appAuthFetch>();
const saveRefreshToken = vi.fn(async () => true);
const resumePendingChange = vi.fn<typeof resumePendingChangeUnderLock>();

/**
 * The count of requests so far stands in front, so tokens from different answers differ. The
 * claims give the end in seconds, while the clock counts in milliseconds.
 */
const tokenOf = (owner: string, endsIn = HOUR) => {
  const claims = { sub: owner, aud: 'tarvo-app', exp: (time.now() + endsIn) / 1000 };
  return `${ask.mock.calls.length}.${btoa(JSON.stringify(claims))}.s`;
};
/**
 * The mock counts a call before it answers, so the first answer carries 'r1' and the second 'r2'.
 */
const pair = (owner = '7') => ({
  status: 200,
  body: { access_token: tokenOf(owner), refresh_token: `r${ask.mock.calls.length}` },
  headers: {},
});
const refusal = (error: string) => ({ status: 401, body: { error }, headers: {} });

let phone: ReturnType<typeof start>;
function start() {
  const nothing = () => undefined;
  const session = createSessionStore({
    vault: { getItem: () => null, setItem: nothing, removeItem: nothing },
    general: memoryKv(),
    tagUser: nothing,
    clearPersistedQueryCache: nothing,
    clearRefreshToken: nothing,
    forgetEntitlements: nothing,
    stopTracking: nothing,
  });
  const lock = createCredentialLock(time);
  const signIn = (id: string) =>
    session.getState().setSession({
      ...buildCardUser({ employeeId: id, phone: '0770', mustChangePw: false, language: 'ar' }),
      accessToken: null,
      refreshToken: 'r0',
      sessionKind: 'card',
    });
  // Comes before createTokenRefresh subscribes to the session, so this first token is not reported
  // as a change.
  signIn('7'); // as a cold start leaves it: a refresh token and no access token
  const ports = { session, lock, ask, saveRefreshToken, resumePendingChange, deviceId: () => 'd1', time };
  const refresh = createTokenRefresh(ports);
  return { session, lock, signIn, ...refresh };
}

beforeEach(() => {
  phone = start();
  // The reset also drops one-time answers that a test left unused; saveRefreshToken is merely
  // cleared and goes on answering true.
  ask.mockReset().mockImplementation(async () => pair());
  saveRefreshToken.mockClear();
  resumePendingChange.mockReset().mockResolvedValue('none');
});
afterEach(() => {
  useViewAs.setState({ active: false });
  useVaultStatus.setState({ signInNeeded: false });
  setViewAsRenewer(async () => null);
  destroyVaultKv();
  deleteVaultKey();
});

test('requests that are refused together share one renewal, also the ones that come back late', async () => {
  const { refreshAccessToken, session } = phone;
  const tokens = await Promise.all([refreshAccessToken(), refreshAccessToken(), refreshAccessToken()]);
  // Asked after the shared renewal has ended, this one is answered from the token noted less than
  // 10 seconds ago.
  tokens.push(await refreshAccessToken());
  expect(new Set(tokens)).toEqual(new Set([session.getState().accessToken]));
  expect(ask).toHaveBeenCalledExactlyOnceWith('/refresh', {
    body: { refresh_token: 'r0', device_id: 'd1' },
    legacy: false,
  });
  // At exactly 10,000 ms the token no longer counts as just renewed, so a second request goes out,
  // now with 'r1'.
  await time.advance(10_000);
  await refreshAccessToken();
  expect(ask).toHaveBeenLastCalledWith('/refresh', { body: { refresh_token: 'r1', device_id: 'd1' }, legacy: false });
});

test('a replaced refresh token is stored before anything uses the new pair', async () => {
  const { refreshAccessToken, session } = phone;
  let stored = (_isStored: boolean) => {};
  // Holds the save open, so that the test can look at the session while the new token is not yet
  // stored.
  saveRefreshToken.mockReturnValueOnce(new Promise((resolve) => void (stored = resolve)));
  const renewing = refreshAccessToken();
  await vi.waitFor(() => expect(saveRefreshToken).toHaveBeenCalled());
  await time.advance(0);
  expect(session.getState()).toMatchObject({ accessToken: null, refreshToken: 'r0' });
  stored(true);
  await renewing;
  expect(saveRefreshToken).toHaveBeenCalledWith({ userId: '7', token: 'r1' }, expect.anything());
  expect(session.getState()).toMatchObject({ refreshToken: 'r1', sessionGen: 1 });
});

// The first two leave no pair to install, the third is stopped by the owner check before the save,
// and the last rejects and is turned into null.
test.each([
  ['no answer', async () => ({ status: 0, body: { error: 'network' }, headers: {} })],
  ['no token in it', async () => ({ status: 200, body: null, headers: {} })],
  ["somebody else's token", async () => pair('8')],
  ['a failure', () => Promise.reject(new Error('crypto_unavailable'))],
] as const)('%s changes nothing', async (_name, reply) => {
  const { refreshAccessToken, session } = phone;
  const before = session.getState();
  ask.mockImplementation(reply);
  expect(await refreshAccessToken()).toBeNull();
  expect(session.getState()).toEqual(before);
  expect(saveRefreshToken).not.toHaveBeenCalled();
});

test('an answer for a session that has ended meanwhile is dropped', async () => {
  const { refreshAccessToken, refreshUnderLock, session, signIn, lock } = phone;
  const snapshot = captureSession(session);
  ask.mockImplementationOnce(async () => {
    // The same employee signs in again, yet it is another session: the same user id is not enough
    // for the answer to be installed.
    signIn('7');
    return pair();
  });
  expect(await refreshAccessToken()).toBeNull();
  // The snapshot is of the session before that sign-in, so this ends before the server is asked.
  expect(await refreshUnderLock(snapshot)).toBeNull();
  ask.mockImplementationOnce(async () => {
    // Here the session stays and only the lock's generation moves, which is enough to drop the
    // answer.
    lock.bumpSessionGeneration();
    return pair();
  });
  expect(await refreshAccessToken()).toBeNull();
  // The second sign-in set 'r0' again; neither of the dropped answers replaced it.
  expect(session.getState().refreshToken).toBe('r0');
});

test('after a start without a network the session has a token as soon as there is one', async () => {
  const { ensureAccessToken, withFreshBearer, session } = phone;
  const call = vi.fn(async (token: string) => `called with ${token.length > 0}`);
  ask.mockResolvedValueOnce({ status: 0, body: { error: 'timeout' }, headers: {} });
  // Without a token the call is not made at all, and the caller gets undefined instead of an
  // error.
  expect(await withFreshBearer(call)).toBeUndefined();
  expect(call).not.toHaveBeenCalled();
  expect(await withFreshBearer(call)).toBe('called with true');
  // The token has an hour left, so this sends nothing and the count stays at two.
  await ensureAccessToken();
  expect(ask).toHaveBeenCalledTimes(2);
  // 29 seconds are less than the 30 that a token must have left. It is also not the token that was
  // last renewed, so the 10 seconds of sharing do not apply.
  session.getState().setAccessToken(tokenOf('7', 29_000));
  await ensureAccessToken();
  expect(ask).toHaveBeenCalledTimes(3);
});

test('renews in turn with the other credential changes, and within one that asks for it', async () => {
  const { refreshAccessToken, refreshUnderLock, lock, session } = phone;
  const { release } = await lock.takeCredentialLock();
  // This one has already found no recent token and now waits for the lock, so it still makes its
  // own request once the lock is free.
  const outside = refreshAccessToken();
  // Goes ahead while the lock is held, because refreshUnderLock does not take it; otherwise the
  // two would wait for each other.
  const inside = await refreshUnderLock(captureSession(session));
  expect(inside).toBe(session.getState().accessToken);
  expect(ask).toHaveBeenCalledOnce();
  release();
  await outside;
  expect(ask).toHaveBeenCalledTimes(2);
});

test('a refused renewal asks for a new sign-in; an ended session is handed on with its generation', async () => {
  const { refreshAccessToken, session, lock } = phone;
  const needed = () => useVaultStatus.getState().signInNeeded;
  openVaultKv('7');
  ask.mockResolvedValueOnce(refusal('refresh_invalid'));
  // A refused renewal leaves the employee signed in; the mark alone says that a new sign-in is
  // needed.
  expect([await refreshAccessToken(), needed(), session.getState().isAuthenticated]).toEqual([null, true, true]);
  session.setState({ refreshToken: null });
  expect(needed()).toBe(false);
  // The mark belongs to the refused token: it returns with 'r0' and goes with any other.
  session.setState({ refreshToken: 'r0' }); // a restart
  expect(needed()).toBe(true);
  session.setState({ refreshToken: 'of an unlock with the password' });
  expect(needed()).toBe(false);

  const verdicts = vi.fn();
  const stop = onTerminal(verdicts);
  // Raises the generation from 0 to 1, so the verdict below shows that it carries the present one.
  lock.bumpSessionGeneration();
  ask.mockResolvedValueOnce(refusal('session_revoked'));
  // An ended session is announced instead of marked, so no new sign-in is asked for.
  expect([await refreshAccessToken(), needed()]).toEqual([null, false]);
  expect(verdicts).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ reason: 'revoked', generation: 1 }));
  // The listeners are shared by the whole module, so this one would otherwise hear the verdicts of
  // later tests.
  stop();
});

test('a password change whose answer was lost is finished first', async () => {
  const { refreshAccessToken, session } = phone;
  // Stands in for a resumed change that puts its own tokens into the session; the renewal returns
  // that access token without asking the server.
  resumePendingChange.mockImplementationOnce(async () => {
    session.setState({ accessToken: 'of the change', refreshToken: 'r9' });
    return 'installed';
  });
  expect(await refreshAccessToken()).toBe('of the change');
  // As long as the outcome of the change is unknown, nothing is renewed, since the server may no
  // longer know the stored token.
  resumePendingChange.mockResolvedValueOnce('unknown');
  expect(await refreshAccessToken()).toBeNull();
  expect(ask).not.toHaveBeenCalled();
  // A refused change leaves the old tokens in force, so the ordinary renewal follows.
  resumePendingChange.mockResolvedValueOnce('refused');
  expect(await refreshAccessToken()).not.toBeNull();
});

test('while an owner looks at the app as somebody else, the grant is renewed and nothing holds the lock', async () => {
  const { refreshAccessToken, lock } = phone;
  useViewAs.setState({ active: true });
  // The renewer takes the lock itself, so this would hang if refreshAccessToken already held it.
  setViewAsRenewer(() => lock.withCredentialLock(() => 'viewing'));
  expect(await refreshAccessToken()).toBe('viewing');
  // A renewer that fails gives null, and the owner's own session is not renewed in its place.
  setViewAsRenewer(() => Promise.reject(new Error('ended')));
  expect(await refreshAccessToken()).toBeNull();
  expect(ask).not.toHaveBeenCalled();
});
