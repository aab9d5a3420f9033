import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createStores } from '@/core/storage/stores';
import { createFakeClock } from '@/platform/clock/fakeClock';
import { createKeyValue } from '@/platform/key-value/store';
import { random } from '@/platform/random/random';
import { createSecureStore } from '@/platform/secure-store/memorySecureStore';

import { buildCardUser } from './cardUser';
import { createDevice } from './device';
import { createSessionStore } from './sessionStore';
import { createCredentialStore } from './tokens/credential';
import { setOwnerPersisted, useViewAs } from './view-as/viewAs';

const before = globalThis.__tarvoVaultPorts;
let entries: Map<string, string>;
let secure: Map<string, string>;
const spies = {
  tagUser: vi.fn(),
  clearPersistedQueryCache: vi.fn(),
  forgetEntitlements: vi.fn(),
  stopTracking: vi.fn(),
};

/** The app as it starts on the phone that this test has so far. */
function start() {
  const keyValue = createKeyValue(entries);
  const secureStore = createSecureStore(secure);
  globalThis.__tarvoVaultPorts = { secureStore, crypto: random, session: { clearRefreshToken: () => undefined } };
  const stores = createStores({
    keyValue,
    removeVaultDatabase: () => undefined,
    forgetPictures: () => undefined,
  });
  const credential = createCredentialStore({ secureStore, time: createFakeClock(), afterSave: () => undefined });
  const session = createSessionStore({
    vault: stores.vaultKvAdapter,
    general: stores.storage,
    clearRefreshToken: () => void credential.clearRefreshToken(),
    ...spies,
  });
  const device = createDevice({ stores, session, keyValue, databases: { exists: () => false } });
  return { stores, credential, session, device };
}

const signIn = (id: string, more: object = {}) => ({
  ...buildCardUser({ employeeId: id, phone: '0770', mustChangePw: false, language: 'ar' }),
  accessToken: `access-of-${id}`,
  refreshToken: `refresh-of-${id}`,
  sessionKind: 'card' as const,
  ...more,
});

beforeEach(() => {
  entries = new Map();
  secure = new Map();
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
});
afterEach(() => {
  globalThis.__tarvoVaultPorts = before;
  useViewAs.setState({ active: false });
  setOwnerPersisted(null);
  vi.restoreAllMocks();
});

test('a restart brings back the session and the phone, and tokens are only in the secure store', async () => {
  const first = start();
  const id = first.device.getDeviceId();
  expect(id).toMatch(/^[0-9a-f]{32}$/);
  first.stores.openVaultKv('7');
  first.session.getState().setSession(signIn('7', { phone: '07701000103' }));
  await first.credential.saveRefreshToken({ userId: '7', token: 'refresh-of-7' });
  first.session.getState().setBiometricEnabled(true);
  first.session.getState().setAccessToken('access-renewed');

  const next = start();
  expect(next.device.getDeviceId()).toBe(id);
  expect(next.session.getState()).toMatchObject({
    user: { id: '7' },
    isAuthenticated: true,
    sessionKind: 'card',
    phone: '07701000103',
    biometricEnabled: true,
    accessToken: null,
    refreshToken: null,
    sessionGen: 0,
  });
  expect(spies.tagUser).toHaveBeenLastCalledWith('7');
  expect(await next.credential.loadRefreshToken()).toEqual({
    status: 'ok',
    credential: { userId: '7', token: 'refresh-of-7' },
  });

  const stored = [...entries].join('\n');
  expect(stored).toContain('07701000103'); // the stores of this test can be read, so a token would show
  expect(stored).not.toMatch(/access-|refresh-/);
  expect([...secure.values()].join('\n')).not.toContain('access-');
});

test('the vault keeps the session of its own account only', () => {
  const first = start();
  first.stores.openVaultKv('7');
  first.session.getState().setSession(signIn('7'));
  first.session.getState().setSession(signIn('8'));
  expect(first.session.getState().user?.id).toBe('8');
  const next = start();
  expect([next.session.getState().user?.id, next.device.phoneOwner()]).toEqual(['7', '7']);

  // while the owner looks at the app as somebody else
  setOwnerPersisted({ user: { id: '7' }, phone: 'of the owner' });
  useViewAs.setState({ active: true });
  next.session.setState({ user: signIn('9').user, accessToken: 'viewing' });
  expect(start().session.getState()).toMatchObject({ user: { id: '7' }, phone: 'of the owner' });
});

test('the same employee keeps what was chosen on this phone; another one, or a later one, does not', () => {
  const { session } = start();
  const { setSession, setBiometricEnabled, setFirstRunVersion, setLanguagePick, logout } = session.getState();
  const chosen = () => {
    const { phone, biometricEnabled, firstRunVersion, setupCompletedThisSignIn, languagePick } = session.getState();
    return [phone, biometricEnabled, firstRunVersion, setupCompletedThisSignIn, languagePick];
  };
  setSession(signIn('7', { phone: '0771' }));
  setBiometricEnabled(true);
  setFirstRunVersion(2);
  setLanguagePick('en');
  vi.clearAllMocks();

  setSession(signIn('7', { sessionKind: undefined }));
  expect(chosen()).toEqual(['0771', true, 2, true, 'en']);
  expect(session.getState()).toMatchObject({ sessionKind: 'legacy', sessionGen: 2 });
  expect(spies.clearPersistedQueryCache).not.toHaveBeenCalled();
  setFirstRunVersion(1); // a later offer may step back; the record of the phone does not
  expect(chosen()[2]).toBe(1);

  setSession(signIn('8'));
  expect(chosen()).toEqual([null, false, 0, false, null]);
  expect(spies.clearPersistedQueryCache).toHaveBeenCalledOnce();
  expect(spies.forgetEntitlements).toHaveBeenCalledOnce();

  logout();
  expect(session.getState()).toMatchObject({ user: null, isAuthenticated: false, refreshToken: null, sessionGen: 4 });
  expect(spies.tagUser).toHaveBeenLastCalledWith(null);
  expect(spies.stopTracking).toHaveBeenCalledOnce();
  setSession(signIn('7'));
  expect(chosen()).toEqual([null, false, 2, false, null]);
});

test('signing out takes the credential along unless it is to stay', async () => {
  const { session, credential } = start();
  const save = () => credential.saveRefreshToken({ userId: '7', token: 't' });
  const status = async () => (await credential.loadRefreshToken()).status;
  await save();
  session.getState().logout({ keepCredential: true });
  expect(await status()).toBe('ok');
  session.getState().logout();
  expect(await status()).toBe('absent');
});

test('a stored session without a user is none, and a full disk does not undo a sign-in', () => {
  const { stores } = start();
  stores.openVaultKv('7').set('tarvo-auth', JSON.stringify({ state: { isAuthenticated: true }, version: 0 }));
  const { session, stores: now } = start();
  expect(session.getState().isAuthenticated).toBe(false);
  vi.spyOn(now.getVaultKv()!, 'set').mockImplementation(() => {
    throw new Error('disk full');
  });
  session.getState().setSession(signIn('7'));
  expect(session.getState().user?.id).toBe('7');
});

test('an id of an older build stays as long as its card session', () => {
  const { stores, device, session } = start();
  stores.storage.set('tarvo-device-id', 'old');
  session.getState().setSession(signIn('7'));
  expect([device.getDeviceId(), device.getDeviceId()]).toEqual(['old', 'old']);
  session.getState().logout();
  const made = device.getDeviceId({ cardSession: () => false });
  expect(made).toMatch(/^[0-9a-f]{32}$/);
  expect(device.getDeviceId({ cardSession: () => false })).toBe(made);
});

test('remembers the last 32 employees who signed in here, and whether the app left anything', () => {
  const { device, stores } = start();
  expect(device.tarvoDataOnPhone()).toBe(false);
  for (let n = 1; n <= 32; n++) device.markSignedIn(`e${n}`);
  device.markSignedIn('e1');
  device.markSignedIn('e33');
  expect(['e1', 'e2', 'e3', 'e33'].map(device.hasSignedInBefore)).toEqual([true, false, true, true]);
  expect(stores.bootKv.getString('auth.seen.v1')).not.toContain('e33');
  stores.openVaultKv('7');
  stores.closeVaultKv();
  expect([device.phoneOwner(), device.tarvoDataOnPhone()]).toEqual(['7', true]);
});
