import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { useLockStore } from '@/core/lock/lockStore';
import { bffFetch } from '@/core/net/bff';
import { servers } from '@/core/net/servers';
import { fetchMe, login, logout, signOut } from '@/core/session/auth';
import { setAuthPorts } from '@/core/session/authPorts';
import { buildCardUser } from '@/core/session/cardUser';
import { hasSignedInBefore, phoneOwner, tarvoDataOnPhone } from '@/core/session/device';
import { graceSessionKind, isGraceLocked, setGraceSessionKind } from '@/core/session/grace';
import { heldFirstLoginPassword } from '@/core/session/password/firstLoginPassword';
import { useAuthStore } from '@/core/session/sessionStore';
import {
  abandonMigration,
  completeMigrationChange,
  confirmMigrationSwitch,
  migrateLegacySession,
} from '@/core/session/sign-in/legacyMigration';
import { readMigrationMarker } from '@/core/session/sign-in/migrationMarker';
import { whenPostLoginSettled } from '@/core/session/sign-in/postSignIn';
import { registerDevice } from '@/core/session/sign-in/registerDevice';
import { setLoginRetryDelay } from '@/core/session/sign-in/requestCardLogin';
import { storedAccount } from '@/core/session/sign-in/storedAccount';
import { unlockWithPassword } from '@/core/session/sign-in/unlockWithPassword';
import { whenLogoutSent } from '@/core/session/sign-out/signOut';
import { finishWipe, handleTerminalAuthError, runWipe } from '@/core/session/sign-out/wipe';
import { loadRefreshToken } from '@/core/session/tokens/credential';
import { sessionGeneration } from '@/core/session/tokens/credentialLock';
import { onTerminal } from '@/core/session/tokens/terminal';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { getDb } from '@/core/storage/offlineDb';
import { bootKv, openVaultKv } from '@/core/storage/storage';
import { enqueueOutbox, listOutbox, updateOutboxStatus } from '@/core/sync/outbox/outbox';
import { ensureOfflineOwner } from '@/core/sync/ownership';
import { readLocalNotifPrefs } from '@/core/sync/preferences/notifPrefs';
import { prefsPorts } from '@/core/sync/preferences/prefsPorts';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { files } from '@/platform/files/files';
import { network } from '@/platform/network/network';
import { notifications } from '@/platform/notifications/notifications';

import { type Server, startServer } from './createServer';
import { idOf } from './people';

const SARA = '07701000103';
const ALI = '07701000107';
const RUSUL = '07701000161';
const AHMED = '07701000162';
const PASSWORD = 'tarvo-2026';
const LOGIN = '/functions/v1/app-auth/login';

let server: Server;
let stop: () => void;
/** Whether any data was on the phone when the server was told of a wipe. */
let wipedEarly: boolean[];
const applyLanguage = vi.fn(async () => undefined);

beforeEach(async () => {
  server = await startServer();
  const { fetch } = globalThis;
  wipedEarly = [];
  vi.stubGlobal('fetch', (url: string, request: RequestInit) => {
    if (url.endsWith('/devices/wiped')) wipedEarly.push(tarvoDataOnPhone());
    return fetch(url.replace(`${servers.appApi}/`, `${server.url}/`), request);
  });
  setAuthPorts({ bootstrap: fetchBootstrap, pushToken: async () => 'push-1', applyLanguage });
  setLoginRetryDelay(0);
  stop = onTerminal((event) => void handleTerminalAuthError(event));
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
});
afterEach(async () => {
  await whenPostLoginSettled();
  await runWipe({ level: 'all_local_data', reason: 'signed_out', receipt: null });
  stop();
  bootKv.clearAll();
  useVaultStatus.setState(INITIAL_VAULT_STATUS);
  setGraceSessionKind('legacy');
  setAuthPorts(null);
  setLoginRetryDelay(null);
  applyLanguage.mockClear();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  await server.close();
});

const me = () => useAuthStore.getState();
const logins = () => server.controls.requests({ path: LOGIN }).length;
const queue = () => enqueueOutbox({ entity: 'prefs.update', operation: 'bff.mutation', kind: 'bff' });

test('a sign-in brings the session, the grant for offline use, the first data and the notifications', async () => {
  expect(await login('٠٧٧٠ ١٠٠ ٠١٠٣', PASSWORD)).toEqual({
    ok: true,
    employeeId: idOf(1003),
    mustChangePassword: false,
  });
  expect(me()).toMatchObject({ isAuthenticated: true, sessionKind: 'card', user: { id: idOf(1003), full_name: '' } });
  expect([graceSessionKind(), isGraceLocked(), hasSignedInBefore(idOf(1003))]).toEqual(['card', false, true]);
  expect(await loadRefreshToken()).toMatchObject({ credential: { userId: idOf(1003), token: me().refreshToken } });
  await whenPostLoginSettled();
  expect(me().user).toMatchObject({ full_name: 'سارة حسن', role: 'medical_rep' });
  expect(server.controls.devices()).toMatchObject([{ employee: idOf(1003), push_token: 'push-1' }]);

  // the same employee again, at the unlock screen
  useLockStore.setState({ appLocked: true });
  const { sessionGen } = me();
  await login(SARA, PASSWORD);
  expect([me().user?.full_name, me().sessionGen, useLockStore.getState().appLocked]).toEqual([
    'سارة حسن',
    sessionGen + 1,
    false,
  ]);
  await fetchMe();
});

test('the language of the HR record is taken once, and not over a choice', async () => {
  await login(ALI, PASSWORD, { languagePicked: true });
  expect([applyLanguage.mock.calls, me().languagePick]).toEqual([[], 'ar']);
  await logout();
  bootKv.clearAll();
  await login(ALI, PASSWORD);
  await login(ALI, PASSWORD);
  expect(applyLanguage.mock.calls).toEqual([['en']]);
});

test('a temporary password is known to the change that follows', async () => {
  const temporary = 'HKTM-4W7R-PX29-QDNE';
  expect(await login(RUSUL, temporary)).toMatchObject({ ok: true, mustChangePassword: true });
  expect(heldFirstLoginPassword(idOf(1061), sessionGeneration())).toBe(temporary);
  expect([useVaultStatus.getState().mustChangePassword, await registerDevice({ force: true })]).toEqual([
    true,
    'skipped',
  ]);
});

const fail = (fault: object) => server.controls.fail({ path: LOGIN, times: 0, ...fault });
const nothing = () => undefined;
const offline = () =>
  vi
    .spyOn(network, 'refresh')
    .mockResolvedValue({ type: 'none', connected: false, reachable: false, expensive: false });
const suspended = { reason: 'suspended', wipe: 'none', wiped: false };

test.each<[string, string, string, () => unknown, object, number]>([
  ['a wrong password', SARA, 'no', nothing, { reason: 'bad_credentials' }, 1],
  ['a number that nobody has', '0770', 'no', nothing, { reason: 'bad_credentials' }, 1],
  ['nothing typed', SARA, '', nothing, { reason: 'bad_credentials' }, 0],
  ['no network', SARA, PASSWORD, offline, { reason: 'offline' }, 0],
  ['a paused access', '07701000160', PASSWORD, nothing, { reason: 'refused', signedOut: suspended }, 1],
  ['a server that is down', SARA, PASSWORD, () => fail({ status: 503 }), { code: 'http_503' }, 2],
  ['a lost line', SARA, PASSWORD, () => fail({ drop: 'before' }), { code: 'network' }, 2],
  ['half an answer', SARA, PASSWORD, () => fail({ merge: { refresh_token: null } }), { code: 'bad_body' }, 1],
  [
    "somebody else's token",
    SARA,
    PASSWORD,
    () => fail({ merge: { employee_id: idOf(1007) } }),
    { code: 'token_user_mismatch' },
    1,
  ],
])('%s signs nobody in', async (_, phone, password, prepare, outcome, requests) => {
  prepare();
  expect(await login(phone, password)).toMatchObject({ ok: false, ...outcome });
  expect([me().isAuthenticated, tarvoDataOnPhone(), logins()]).toEqual([false, false, requests]);
});

test('too many tries have to wait, whoever has the number', async () => {
  for (const phone of [SARA, '0770']) {
    for (let n = 0; n < 5; n++) await login(phone, 'no');
    expect(await login(phone, PASSWORD)).toMatchObject({ reason: 'throttled', retryAfterS: expect.closeTo(900, -1) });
  }
});

test("another employee's sign-in asks before unsent work is lost, and then leaves nothing of the first", async () => {
  await login(SARA, PASSWORD);
  await whenPostLoginSettled();
  queue();
  expect(storedAccount()).toEqual({ phone: SARA, fullName: 'سارة حسن', unsent: 1 });
  const question = { ok: false, reason: 'confirm_switch', firstName: 'سارة', unsent: 1, held: false };
  expect(await login(ALI, PASSWORD)).toEqual(question);
  expect([phoneOwner(), listOutbox().length]).toEqual([idOf(1003), 1]);

  // also when the session has ended meanwhile, and the phone has forgotten who was signed in
  me().logout();
  expect(storedAccount()).toEqual({ phone: SARA, fullName: 'سارة حسن', unsent: 1 });
  expect(await login(ALI, PASSWORD)).toEqual(question);

  expect(await login(ALI, PASSWORD, { confirmedSwitch: true })).toMatchObject({ ok: true, employeeId: idOf(1007) });
  expect([phoneOwner(), me().user?.id, storedAccount()?.phone]).toEqual([idOf(1007), idOf(1007), ALI]);
  for (const table of ['sync_outbox', 'vault_items', 'vault_bootstrap']) {
    expect(getDb().all(`SELECT 1 FROM ${table} WHERE owner_id = '${idOf(1003)}'`)).toEqual([]);
  }
});

test.each([
  ['none', true, []],
  ['session', false, [false]],
  ['all_local_data', false, [false]],
] as const)('a session that the server ends takes with it: %s', async (wipe, isKept, proofs) => {
  await login(SARA, PASSWORD);
  await whenPostLoginSettled();
  const verdict = server.controls.revoke({ employee: 1003, wipe, reason: 'terminated' });
  const refused = await Promise.allSettled([bffFetch('/bootstrap'), bffFetch('/bootstrap')]);
  expect(refused.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  await vi.waitFor(() => expect(useVaultStatus.getState().signedOut).toEqual({ reason: 'terminated', wipe }));
  expect([tarvoDataOnPhone(), me().isAuthenticated, wipedEarly]).toEqual([isKept, isKept, proofs]);
  expect(server.controls.wiped()).toMatchObject(proofs.map(() => ({ wipe, wipe_receipt: verdict.wipe_receipt })));
});

test('a refused sign-in wipes the phone of that employee, and nobody else’s', async () => {
  const revoke = () => server.controls.revoke({ employee: 1003, blocked: true, reason: 'terminated' });
  const refused = (wiped: boolean) => ({ signedOut: { reason: 'terminated', wipe: 'session', wiped } });
  revoke();
  expect(await login(SARA, PASSWORD)).toMatchObject(refused(false));
  expect(server.controls.wiped()).toHaveLength(1); // there is nothing that could still go
  await login(ALI, PASSWORD);
  revoke();
  expect(await login(SARA, PASSWORD)).toMatchObject(refused(false));
  expect([phoneOwner(), server.controls.wiped().length]).toEqual([idOf(1007), 1]);
  server.controls.unblock({ employee: 1003 });
  await login(SARA, PASSWORD);
  revoke();
  expect(await login(SARA, PASSWORD)).toMatchObject(refused(true));
  expect([tarvoDataOnPhone(), wipedEarly, server.controls.wiped().length]).toEqual([false, [false, false], 2]);
});

test('a sign-out warns of unsent work, clears the phone and ends the session on the server', async () => {
  await login(SARA, PASSWORD);
  await whenPostLoginSettled();
  updateOutboxStatus(queue().id, 'failed'); // it came back, and can be corrected
  queue();
  expect(await signOut()).toEqual({ needsConfirm: 2 });
  const { refreshToken } = me();
  expect([await signOut({ confirmed: true }), tarvoDataOnPhone()]).toEqual([{ signedOut: true }, false]);
  expect([me().isAuthenticated, (await loadRefreshToken()).status]).toEqual([false, 'absent']);
  await whenLogoutSent();
  const answer = await fetch(`${servers.appApi}/functions/v1/app-auth/refresh`, {
    method: 'POST',
    body: JSON.stringify({ refresh_token: refreshToken, device_id: 'd' }),
  });
  expect(await answer.json()).toMatchObject({ error: 'refresh_invalid' });
});

test('settings that could not be sent, and the number on the icon, do not stay for the next employee', async () => {
  await login(SARA, PASSWORD);
  await whenPostLoginSettled();
  prefsPorts.writePending({ language: 'en', categories: { news: false } });
  const setBadge = vi.spyOn(notifications, 'setBadge');
  await logout();
  expect([prefsPorts.readPending(), readLocalNotifPrefs(), setBadge.mock.calls]).toEqual([null, null, [[0]]]);
});

test('what is left of an ended session does not touch the next one', async () => {
  await login(SARA, PASSWORD);
  await whenPostLoginSettled();
  const generation = sessionGeneration();
  vi.spyOn(files, 'exists').mockReturnValue(true); // something cannot be deleted, so the wipe is never whole
  await logout();
  expect(await login(SARA, PASSWORD)).toMatchObject({ ok: true });
  await finishWipe();
  const late = { reason: 'revoked', code: 'session_revoked', wipe: 'session', wipe_receipt: null } as const;
  expect(await handleTerminalAuthError({ ...late, employee_id: idOf(1003), generation })).toBeNull();
  expect([me().isAuthenticated, phoneOwner()]).toEqual([true, idOf(1003)]);
});

test('the password unlocks for the signed-in employee alone', async () => {
  await login(SARA, PASSWORD);
  const { refreshToken, sessionGen } = me();
  expect(await unlockWithPassword('no')).toEqual({ result: 'wrong' });
  useAuthStore.setState({ phone: ALI });
  expect([await unlockWithPassword(PASSWORD), me().refreshToken]).toEqual([{ result: 'wrong' }, refreshToken]);
  useAuthStore.setState({ phone: SARA });
  expect(await unlockWithPassword(PASSWORD)).toEqual({ result: 'ok' });
  expect([me().refreshToken === refreshToken, me().sessionGen]).toEqual([false, sessionGen]);

  const registered = () => server.controls.requests({ path: '/devices/register' }).length;
  await whenPostLoginSettled();
  const before = registered();
  useVaultStatus.setState({ signInNeeded: true }); // the server has refused the session, and may have forgotten the phone
  await unlockWithPassword(PASSWORD);
  await whenPostLoginSettled();
  expect(registered()).toBe(before + 1);

  fail({ status: 429, body: { error: 'too_many_attempts', details: { retry_after_s: 60 } } });
  expect(await unlockWithPassword(PASSWORD)).toEqual({ result: 'throttled', retryAfterS: 60 });
  server.controls.clearFaults();
  server.controls.revoke({ employee: 1003, blocked: true });
  expect([await unlockWithPassword(PASSWORD), tarvoDataOnPhone()]).toEqual([{ result: 'terminal' }, false]);
});

/** The phone as an older build has left it, with work that has not been sent. */
function olderSession(phone: string | null = AHMED) {
  const tokens = server.controls.signIn({ employee: 1062, legacy: true });
  openVaultKv('rep-17', { legacy: true });
  me().setSession({
    ...buildCardUser({ employeeId: 'rep-17', phone, mustChangePw: false, language: 'ar' }),
    accessToken: tokens.access_token,
    refreshToken: tokens.refresh_token,
  });
  ensureOfflineOwner('rep-17');
  enqueueOutbox({ entity: 'visit', operation: 'crm_post' });
  getDb().run("INSERT INTO vault_items (collection, id, owner_id, data) VALUES ('inbox', 'i', 'rep-17', '{}')");
}
const itemsLeft = () => getDb().all('SELECT id FROM vault_items').length;

test('an older session becomes a card session and keeps its data', async () => {
  olderSession();
  await fetchMe();
  expect(me().user).toMatchObject({ id: 'rep-17', full_name: 'أحمد سلمان' });
  expect(await migrateLegacySession('+964 770 100 0162', PASSWORD)).toMatchObject({ ok: true, employeeId: idOf(1062) });
  expect([phoneOwner(), itemsLeft(), readMigrationMarker()]).toEqual([idOf(1062), 1, null]);
  await whenPostLoginSettled();
  expect(listOutbox()).toMatchObject([{ entity: 'visit', owner_id: idOf(1062) }]);
});

test('a kill before the card session is there leaves the older one, with its token', async () => {
  olderSession();
  const { refreshToken: legacyToken } = me();
  globalThis.__tarvoAuthBoundaryHook = (checkpoint) => {
    if (checkpoint === 'migrate.before_publish') throw new Error('killed');
  };
  await expect(migrateLegacySession(AHMED, PASSWORD)).rejects.toThrow('killed');
  globalThis.__tarvoAuthBoundaryHook = undefined;
  expect(readMigrationMarker()).toEqual({ legacyId: 'rep-17', employeeId: idOf(1062), legacyToken });
  expect([phoneOwner(), me().user?.id]).toEqual(['rep-17', 'rep-17']);
  expect(await migrateLegacySession(AHMED, PASSWORD)).toMatchObject({ ok: true }); // nothing is held for ever
});

test("somebody else's older session is replaced only after a question", async () => {
  olderSession(SARA);
  const question = { ok: false, reason: 'confirm_switch', firstName: '', unsent: 0, held: true };
  expect(await migrateLegacySession(AHMED, PASSWORD)).toEqual(question);
  expect([phoneOwner(), await confirmMigrationSwitch()]).toMatchObject([
    'rep-17',
    { ok: true, employeeId: idOf(1062) },
  ]);
  expect([phoneOwner(), itemsLeft()]).toEqual([idOf(1062), 0]);
  expect(getDb().all("SELECT id FROM sync_outbox WHERE entity = 'visit'")).toHaveLength(1);
  expect(await confirmMigrationSwitch()).toMatchObject({ reason: 'try_again' });
});

test('a password that is due is changed before the older session goes', async () => {
  olderSession();
  server.controls.requirePasswordChange({ employee: 1062 });
  const change = (next: string) => completeMigrationChange({ clientUuid: 'c-1', current: '', next });
  expect(await migrateLegacySession(AHMED, PASSWORD)).toEqual({ ok: false, reason: 'must_change' });
  abandonMigration();
  expect([await change('new-password'), me().user?.id]).toEqual([
    { ok: false, reason: 'try_again', retryable: false },
    'rep-17',
  ]);
  await migrateLegacySession(AHMED, PASSWORD);
  expect(await change('x')).toMatchObject({ reason: 'fields' });
  server.controls.fail({ path: '/functions/v1/app-auth/change-password*', drop: 'after', times: 2 });
  expect(await change('new-password')).toEqual({ ok: false, reason: 'try_again', retryable: true });
  expect([await change('new-password'), me().user]).toMatchObject([
    { ok: true },
    { id: idOf(1062), must_change_pw: false },
  ]);
  expect([phoneOwner(), itemsLeft()]).toEqual([idOf(1062), 1]);
});
