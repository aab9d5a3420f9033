import { expect, test, vi } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';
import { createSecureStore } from '@/platform/secure-store/memorySecureStore';

import { decideBootSession } from '../bootDecision';
import { createCredentialStore, type CredentialLoad, mayUseLoadedCredential } from './credential';

const OLD = 'tarvo_refresh_token';
const NEW = 'tarvo_refresh_token_v2';

function phone() {
  const entries = new Map<string, string>();
  const time = createFakeClock();
  const secureStore = createSecureStore(entries);
  const afterSave = vi.fn();
  return { entries, time, secureStore, afterSave, ...createCredentialStore({ secureStore, time, afterSave }) };
}
const ok = (userId: string | null, token: string): CredentialLoad => ({ status: 'ok', credential: { userId, token } });

test('operations run in the order in which they were asked for, each by what holds at its turn', async () => {
  const { saveRefreshToken, loadRefreshToken, clearRefreshToken, afterSave } = phone();
  let valid = true;
  const results = [
    saveRefreshToken({ userId: '7', token: 'a' }),
    loadRefreshToken(),
    saveRefreshToken({ userId: '8', token: 'b' }, { stillValid: () => valid }),
    clearRefreshToken({ stillValid: () => valid }),
    loadRefreshToken(),
    clearRefreshToken(),
    loadRefreshToken(),
    saveRefreshToken({ userId: '', token: 'c' }),
  ];
  valid = false;
  expect(await Promise.all(results)).toEqual([
    true,
    ok('7', 'a'),
    false,
    undefined,
    ok('7', 'a'),
    undefined,
    { status: 'absent' },
    false,
  ]);
  expect(afterSave).toHaveBeenCalledTimes(2);
});

test('a secure store that fails or hangs gives the fallback, and the next operation still runs', async () => {
  const { time, secureStore, saveRefreshToken, loadRefreshToken, clearRefreshToken } = phone();
  await saveRefreshToken({ userId: '7', token: 'a' });
  secureStore.locked = true;
  expect(await saveRefreshToken({ userId: '7', token: 'b' })).toBe(false);
  expect(await loadRefreshToken()).toEqual({ status: 'unreadable' });
  await clearRefreshToken();
  secureStore.locked = false;

  vi.spyOn(secureStore, 'get').mockReturnValueOnce(new Promise(() => undefined));
  const hanging = loadRefreshToken();
  const next = loadRefreshToken();
  let isDone = false;
  void hanging.finally(() => {
    isDone = true;
  });
  await time.advance(4999);
  expect(isDone).toBe(false);
  await time.advance(1);
  expect(await hanging).toEqual({ status: 'unreadable' });
  expect(await next).toEqual(ok('7', 'a'));
});

test('the bare token of an older build is moved, and deleted only when it has arrived', async () => {
  const { entries, secureStore, loadRefreshToken, saveRefreshToken } = phone();
  entries.set(OLD, 'bare');
  vi.spyOn(secureStore, 'set').mockResolvedValueOnce(undefined); // says yes and writes nothing
  expect(await loadRefreshToken()).toEqual(ok(null, 'bare'));
  expect([...entries]).toEqual([[OLD, 'bare']]);
  await loadRefreshToken();
  expect([...entries]).toEqual([[NEW, 'bare']]);

  entries.set(OLD, 'bare');
  await saveRefreshToken({ userId: '7', token: 'a' });
  expect([...entries.keys()]).toEqual([NEW]);
  for (const damaged of ['{"v":2,"userId":"","token":"a"}', '{"v":1,"userId":"7","token":"a"}', '{']) {
    entries.set(NEW, damaged);
    expect(await loadRefreshToken()).toEqual(ok(null, damaged));
  }
});

const proceed = { action: 'proceed', userId: '7', token: 't', clearCredential: false };
const closed = (reason: string, clearCredential: boolean) => ({ action: 'fail_closed', reason, clearCredential });

test.each([
  ['signed out, credential left', { isAuthenticated: false }, { action: 'signed_out', clearCredential: true }],
  [
    'signed out',
    { isAuthenticated: false, load: { status: 'absent' } },
    { action: 'signed_out', clearCredential: false },
  ],
  ['no user', { persistedUserId: null }, closed('no_persisted_user', true)],
  ['unreadable', { load: { status: 'unreadable' } }, closed('credential_unreadable', false)],
  ['absent', { load: { status: 'absent' } }, closed('credential_absent', false)],
  ['of nobody', { load: ok(null, 't') }, closed('credential_owner_unknown', true)],
  ['of somebody else', { load: ok('8', 't') }, closed('credential_owner_mismatch', true)],
  ['its own', {}, { ...proceed, sessionKind: 'card' }],
  ['its own, older', { sessionKind: null }, { ...proceed, sessionKind: 'legacy' }],
] as const)('a cold start with a credential that is %s', (_name, part, decision) => {
  const restored = { isAuthenticated: true, persistedUserId: '7', load: ok('7', 't'), sessionKind: 'card' } as const;
  expect(decideBootSession({ ...restored, ...part })).toEqual(decision);
});

test('a loaded credential serves its owner only', () => {
  const uses = [ok('7', 't'), ok('8', 't'), ok(null, 't'), { status: 'absent' } as const];
  expect(uses.map((load) => mayUseLoadedCredential(load, '7'))).toEqual([true, false, false, false]);
  expect(mayUseLoadedCredential(ok(null, 't'), null)).toBe(false);
});
