import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { bffFetch } from '@/core/net/bff';
import { servers } from '@/core/net/servers';
import { changePassword, login, logout } from '@/core/session/auth';
import { setGraceSessionKind } from '@/core/session/grace';
import { whenPostLoginSettled } from '@/core/session/sign-in/postSignIn';
import { setLoginRetryDelay } from '@/core/session/sign-in/requestCardLogin';
import { unlockWithPassword } from '@/core/session/sign-in/unlockWithPassword';
import { whenLogoutSent } from '@/core/session/sign-out/signOut';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { getDb } from '@/core/storage/offlineDb';
import { bootKv, getCacheKv, getOpenVaultKey, getVaultKv, storage } from '@/core/storage/storage';
import { enqueueMutation } from '@/core/sync/outbox/mutationQueue';
import { syncNow } from '@/core/sync/syncEngine';
import { reporter } from '@/platform/reporter/reporter.node';

import { type Server, startServer } from './createServer';
import { idOf } from './people';

const PASSWORDS = { right: 'tarvo-2026', wrong: 'a typing mistake', next: 'my own one' };
const LEVELS = ['debug', 'error', 'info', 'log', 'warn'] as const;

let server: Server;
let secrets: Set<string>;

beforeEach(async () => {
  server = await startServer();
  secrets = new Set(Object.values(PASSWORDS));
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async (url: string, request: RequestInit) => {
    const answer = await fetch(url.replace(`${servers.appApi}/`, `${server.url}/`), request);
    const text = await answer.clone().text();
    for (const [, token] of text.matchAll(/"(?:access|refresh)_token":"([^"]+)"/g)) secrets.add(token ?? '');
    return answer;
  });
  setLoginRetryDelay(0);
  reporter.reports.length = 0;
  for (const level of LEVELS) vi.spyOn(console, level).mockReturnValue();
});
afterEach(async () => {
  await logout();
  await whenLogoutSent();
  useVaultStatus.setState(INITIAL_VAULT_STATUS);
  setGraceSessionKind('legacy');
  setLoginRetryDelay(null);
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  await server.close();
});

const textOf = (value: unknown): string =>
  JSON.stringify(value, (_, part: unknown) => (part instanceof Error ? [part.stack, Object.entries(part)] : part));

/** Everything that could be read by somebody else, or lands in a report. */
function written(): Record<string, string> {
  const tables = getDb().all<{ name: string }>("SELECT name FROM sqlite_master WHERE type = 'table'");
  const stores = [bootKv, storage, getVaultKv(), getCacheKv()].flatMap((store) =>
    store?.getAllKeys().map((key) => store.getString(key)),
  );
  return {
    console: textOf(LEVELS.flatMap((level) => vi.mocked(console[level]).mock.calls)),
    reports: textOf(reporter.reports),
    stores: textOf(stores),
    database: textOf(tables.map(({ name }) => getDb().all(`SELECT * FROM "${name}"`))),
    requests: textOf(server.controls.requests()),
  };
}

test('no password, token or key is written down outside the secure store, whatever goes wrong', async () => {
  const { fail } = server.controls;
  await login('07701000103', PASSWORDS.wrong);
  fail({ path: '*/login', cut: true });
  await login('07701000103', PASSWORDS.right);
  await whenPostLoginSettled();
  await unlockWithPassword(PASSWORDS.wrong);

  for (const fault of [{ status: 500 }, { cut: true }, { status: 401, body: { error: 'token_expired' } }]) {
    fail({ path: '/mutations', ...fault });
    fail({ path: '/bootstrap', ...fault });
    enqueueMutation({ type: 'prefs.update', payload: { language: 'ar' } });
    await Promise.allSettled([syncNow(), bffFetch('/bootstrap')]);
  }
  fail({ path: '*/change-password', drop: 'after' });
  const change = { clientUuid: 'one', current: PASSWORDS.right, next: PASSWORDS.next };
  await changePassword(change);
  const afterLoss = written();
  await changePassword(change);

  const { dbKey = '', kvKey = '' } = getOpenVaultKey() ?? {};
  const all = [...secrets, dbKey, kvKey];
  expect(all.length).toBeGreaterThan(8);
  expect(all).not.toContain('');
  const places = [...Object.entries(afterLoss), ...Object.entries(written())];
  expect(places.filter(([, text]) => text.includes(idOf(1003))).length).toBeGreaterThan(5);
  expect(places.filter(([, text]) => all.some((secret) => text.includes(secret)))).toEqual([]);
});
