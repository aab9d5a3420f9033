import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { bffFetch } from '@/core/net/bff';
import { authedFetch, uploadToStorage } from '@/core/net/direct';
import { signOut } from '@/core/session/auth';
import { refreshCardUserFromBootstrap } from '@/core/session/cardProfile';
import { getEntitlements } from '@/core/session/entitlements';
import { readGrace, writeGrace } from '@/core/session/grace';
import { createSessionStore, useAuthStore } from '@/core/session/sessionStore';
import { loadRefreshToken, saveRefreshToken } from '@/core/session/tokens/credential';
import { isCurrentGeneration, sessionGeneration } from '@/core/session/tokens/credentialLock';
import { refreshAccessToken } from '@/core/session/tokens/tokenRefresh';
import { useVaultStatus } from '@/core/session/vaultStatus';
import { isViewingAs, useViewAs } from '@/core/session/view-as/viewAs';
import { exitViewAs, startViewAs } from '@/core/session/view-as/viewAsFlow';
import { listViewAsPeople, type ViewAsPerson } from '@/core/session/view-as/viewAsPeople';
import { INSTALL_KEY } from '@/core/storage/install';
import { getDb } from '@/core/storage/offlineDb';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { queryClient } from '@/core/storage/queryCache';
import { QUERY_CACHE_PREFIX } from '@/core/storage/splitLegacyStore';
import { bootKv, currentInstallId, getVaultKv } from '@/core/storage/storage';
import { createStores } from '@/core/storage/stores';
import { listVaultItems } from '@/core/storage/vaultItems';
import { runLibrary } from '@/core/sync/library/runLibrary';
import { enqueueMutation } from '@/core/sync/outbox/mutationQueue';
import { enqueueOutbox, listOutbox } from '@/core/sync/outbox/outbox';
import { readLocalNotifPrefs } from '@/core/sync/preferences/notifPrefs';
import { writePrefs } from '@/core/sync/preferences/preferences';
import { prefsPorts } from '@/core/sync/preferences/prefsPorts';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { refreshSyncCounts } from '@/core/sync/syncEngine';
import { useSyncStore } from '@/core/sync/syncStore';
import { databases } from '@/platform/db/databases';
import { keyValue } from '@/platform/key-value/keyValue';

import { idOf } from './people';
import { signedInApp } from './signedInApp';

const OWNER = idOf(1000);
const BASE = '/functions/v1/app-auth/view-as';

let app: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  app = await signedInApp(OWNER);
  await saveRefreshToken({ userId: OWNER, token: useAuthStore.getState().refreshToken ?? '' });
  await fetchBootstrap();
});
afterEach(async () => {
  app.controls.clearFaults();
  await exitViewAs();
  await app.stop();
  useViewAs.setState(useViewAs.getInitialState(), true);
  useSyncStore.setState(useSyncStore.getInitialState(), true);
  vi.restoreAllMocks();
});

const timesAsked = (path: string) => app.controls.requests({ path: BASE + path }).length;

async function personNamed(query: string): Promise<ViewAsPerson> {
  const [person] = await listViewAsPeople(query);
  if (!person) throw new Error(`nobody is called ${query}`);
  return person;
}
const view = async (query: string) => startViewAs(await personNamed(query));

/** All that the owner must find again. */
function ownState() {
  const { sessionGen: _, ...session } = useAuthStore.getState();
  const kv = getVaultKv();
  const keys = kv?.getAllKeys().filter((key) => key !== QUERY_CACHE_PREFIX);
  const stored = keys?.map((key) => [key, kv?.getString(key)]);
  const tables = ['sync_outbox', 'vault_bootstrap', 'vault_items'].map((name) => getDb().all(`SELECT * FROM ${name}`));
  const { pendingCount } = useSyncStore.getState();
  return { session, stored, tables, entitlements: getEntitlements(), pendingCount, prefs: readLocalNotifPrefs() };
}

/** The session that the phone brings back after the app was killed. */
function restarted() {
  bootKv.set(INSTALL_KEY, currentInstallId() ?? ''); // other tests clear the store that they share with this one
  const stores = createStores({
    keyValue,
    removeVaultDatabase: () => undefined,
    forgetPictures: () => undefined,
  });
  const nothing = () => undefined;
  const session = createSessionStore({
    vault: stores.vaultKvAdapter,
    general: stores.storage,
    tagUser: nothing,
    clearPersistedQueryCache: nothing,
    clearRefreshToken: nothing,
    forgetEntitlements: nothing,
    stopTracking: nothing,
  });
  return session.getState();
}

test('the owner sees what the employee sees, and finds everything of their own again', async () => {
  enqueueOutbox({ entity: 'prefs.update', operation: 'bff.mutation', kind: 'bff' });
  refreshSyncCounts();
  useAuthStore.setState({ phone: '07701000100' });
  queryClient.setQueryData(['team'], 'of the owner');
  const before = ownState();
  const grace = readGrace();

  await view('noor');
  refreshCardUserFromBootstrap(idOf(1011)); // as after every pull
  const target = { id: idOf(1011), name: 'نور علي', jobTitle: 'مندوب علمي' };
  expect(useViewAs.getState()).toMatchObject({ active: true, target, epoch: 1 });
  expect(useAuthStore.getState()).toMatchObject({
    user: { id: idOf(1011), full_name: 'نور علي', role: 'medical_rep', phone: null },
    refreshToken: null,
    isAuthenticated: true,
    sessionKind: 'card',
  });
  expect([getOfflineOwner(), listOutbox(), getEntitlements()]).toEqual([idOf(1011), [], []]);
  expect([queryClient.getQueryData(['team']), useSyncStore.getState().pendingCount]).toEqual([undefined, 0]);
  expect(readGrace()?.until).toBeGreaterThanOrEqual(grace?.until ?? Number.NaN);
  await vi.waitFor(() => expect(listVaultItems('documents', idOf(1011))).not.toEqual([]));
  expect(await runLibrary()).toMatchObject({ downloaded: 0, pendingBytes: 0 });
  expect(await listViewAsPeople('')).toEqual([]);

  // killed now, the phone is the owner's
  expect([restarted(), await loadRefreshToken()]).toMatchObject([
    { user: { id: OWNER }, phone: '07701000100' },
    { credential: { userId: OWNER } },
  ]);

  queryClient.setQueryData(['team'], 'of the employee');
  writeGrace({ until: 0, lenMs: 0, maxServerTime: 0 });
  const generation = sessionGeneration();
  await exitViewAs();
  // a late verdict on the employee's session must not wipe the owner's phone
  expect([isCurrentGeneration(generation), useVaultStatus.getState().graceLocked]).toEqual([false, false]);
  expect(ownState()).toEqual(before);
  expect([isViewingAs(), useViewAs.getState().epoch, queryClient.getQueryData(['team'])]).toEqual([
    false,
    2,
    'of the owner',
  ]);
  expect(await refreshAccessToken()).toBe(useAuthStore.getState().accessToken);
  await vi.waitFor(() => expect(timesAsked('/end')).toBe(1));
});

test.each<[string, () => unknown]>([
  ['a queued change', () => enqueueMutation({ type: 'prefs.update', payload: {} })],
  ['a setting', () => writePrefs({ categories: { news: false } }, prefsPorts)],
  ['a request of the app', () => bffFetch('/mutations', { method: 'POST', body: {} })],
  ['a request of the hosted backend', () => authedFetch('/rest/v1/crm_visits', { method: 'PATCH' })],
  ['a file', () => uploadToStorage({ bucket: 'visit-photos', path: 'a', uri: 'b' })],
])('while looking, %s is refused on the phone', async (_, write) => {
  const before = ownState();
  await view('sara');
  await expect(async () => write()).rejects.toThrow(/view_only|forbidden/);
  expect(useViewAs.getState().noticeAt).toBeGreaterThan(0);
  await exitViewAs();
  expect([ownState(), app.controls.writes()]).toEqual([before, []]);
});

test('the token is renewed while the server allows it; its refusal ends the looking', async () => {
  await view('sara');
  app.controls.fail({ path: '/bootstrap', status: 401, body: { error: 'token_expired' } });
  app.controls.configure({ accessTokenMs: 60_000 }); // or the new token would be the old one
  const { accessToken } = useAuthStore.getState();
  expect((await bffFetch('/bootstrap')).status).toBe(200);
  expect([timesAsked('/renew'), useAuthStore.getState().accessToken === accessToken]).toEqual([1, false]);

  app.controls.fail({ path: `${BASE}/renew`, status: 500 });
  expect([await refreshAccessToken(), isViewingAs()]).toEqual([null, true]);
  app.controls.fail({ path: `${BASE}/renew`, status: 401 });
  expect(await Promise.all([refreshAccessToken(), refreshAccessToken()])).toEqual([null, null]);
  await vi.waitFor(() => expect(useAuthStore.getState().user?.id).toBe(OWNER));
  expect([isViewingAs(), timesAsked('/renew')]).toEqual([false, 3]);

  // an answer that comes when the owner is back
  await view('sara');
  app.controls.fail({ path: `${BASE}/renew`, delayMs: 100 });
  app.controls.fail({ path: `${BASE}/end`, drop: 'before' });
  const late = refreshAccessToken();
  await exitViewAs();
  const own = useAuthStore.getState().accessToken;
  expect([await late, useAuthStore.getState().accessToken]).toEqual([null, own]);
});

const fail = (fault: object) => () => app.controls.fail({ path: `${BASE}/start`, ...fault });
test.each<[string, () => unknown, string, number]>([
  ['without an answer', fail({ drop: 'before' }), 'view_as_offline', 1],
  ['when the server says no', fail({ status: 403 }), 'view_as_forbidden', 1],
  ['for somebody who has left', fail({ status: 404 }), 'view_as_not_found', 1],
  ['without a way to renew the token', fail({ merge: { grant_secret: null } }), 'view_as_unavailable', 1],
  ['in a session of an older build', () => useAuthStore.setState({ sessionKind: 'legacy' }), 'view_as_forbidden', 0],
  [
    'without room for the data',
    () =>
      vi.spyOn(databases, 'open').mockImplementationOnce(() => {
        throw new Error('no memory');
      }),
    'no memory',
    1,
  ],
])('%s nothing changes', async (_, prepare, message, requests) => {
  const sara = await personNamed('sara');
  prepare();
  const before = ownState();
  await expect(startViewAs(sara)).rejects.toThrow(message);
  expect([ownState(), isViewingAs(), timesAsked('/start')]).toEqual([before, false, requests]);
});

test('who is looked at next takes the place of the one before; a sign-out only ends it', async () => {
  const [sara, ali] = [await personNamed('sara'), await personNamed('ali')];
  await startViewAs(sara);
  await startViewAs(ali);
  expect([useViewAs.getState().target?.id, timesAsked('/end')]).toEqual([ali.id, 1]);
  useAuthStore.getState().setBiometricEnabled(true); // the phone's, whoever is looked at
  expect(await signOut()).toEqual({ signedOut: true });
  for (const session of [useAuthStore.getState(), restarted()]) {
    expect(session).toMatchObject({ isAuthenticated: true, user: { id: OWNER }, biometricEnabled: true });
  }

  // two at once, or a sign-out while the server thinks
  queryClient.setQueryData(['team'], 'of the owner');
  const both = await Promise.allSettled([startViewAs(sara), startViewAs(ali)]);
  expect(both.map(({ status }) => status).toSorted()).toEqual(['fulfilled', 'rejected']);
  await Promise.all([exitViewAs(), exitViewAs()]);
  expect([useAuthStore.getState().user?.id, queryClient.getQueryData(['team'])]).toEqual([OWNER, 'of the owner']);
  const start = startViewAs(sara);
  useAuthStore.getState().logout({ keepCredential: true });
  await expect(start).rejects.toThrow('view_as');
  expect([isViewingAs(), useAuthStore.getState().isAuthenticated]).toEqual([false, false]);
});
