import { expect, test, vi } from 'vitest';

import { createSessionStore } from '@/core/session/sessionStore';
import type { MigrationMarker } from '@/core/session/sign-in/migrationMarker';
import { createCredentialStore } from '@/core/session/tokens/credential';
import { memoryKv } from '@/core/storage/memoryKv';

import { type AuthBootOptions, createAuthBoot } from './authBoot';

const SARA = { id: '1003', must_change_pw: false } as NonNullable<
  ReturnType<ReturnType<typeof createSessionStore>['getState']>['user']
>;

interface Phone {
  user?: typeof SARA | null;
  kind?: 'card' | 'legacy';
  stored?: { userId: string; token: string } | null;
  marker?: MigrationMarker | null;
  /** Runs while the secure store is asked. */
  meanwhile?(session: ReturnType<typeof createSessionStore>): void;
}

function phone({ user = SARA, kind = 'card', stored = null, marker = null, meanwhile }: Phone = {}) {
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
  session.setState({ user, sessionKind: user && kind, isAuthenticated: user !== null });
  const entries = new Map(stored ? [['tarvo_refresh_token_v2', JSON.stringify({ v: 2, ...stored })]] : []);
  const credentials = createCredentialStore({
    secureStore: {
      async get(entry) {
        meanwhile?.(session);
        return entries.get(entry) ?? null;
      },
      set: async (entry, text) => void entries.set(entry, text),
      delete: async (entry) => void entries.delete(entry),
    },
    afterSave: nothing,
  });
  const did: string[] = [];
  const logout = vi.spyOn(session.getState(), 'logout');
  const { runAuthBoot, authBootDeferred } = createAuthBoot({
    session,
    credentials,
    migration: { readMigrationMarker: () => marker, clearMigrationMarker: () => void did.push('marker cleared') },
    tracking: {
      setTrackedRep: (id) => void did.push(`track ${id}`),
      clearTrackedRep: () => void did.push('track nobody'),
      stopTrackingTaskOnly: async () => undefined,
    },
    fieldDay: { reconcileDayOnBoot: () => Promise.reject(new Error('no day')) },
    ensureOfflineOwner: (id) => void did.push(`owner ${id}`),
    setGraceSessionKind: (of) => void did.push(`grace ${of}`),
  });
  const boot = (options?: AuthBootOptions) => runAuthBoot(options).then(({ decision }) => decision);
  return { session, entries, did, logout, boot, authBootDeferred };
}

const own = { userId: '1003', token: 'refresh' };

test('the session goes on with its own credential', async () => {
  const { boot, session, did } = phone({ stored: own });
  const steps: string[] = [];
  const step = (name: string) => async () => void steps.push(name);
  expect(await boot({ beforeRefresh: step('before'), refresh: step('refresh') })).toBe('proceed');
  expect(did).toEqual(['owner 1003', 'track 1003', 'grace card']);
  expect(steps).toEqual(['before', 'refresh']);
  expect(session.getState()).toMatchObject({ refreshToken: 'refresh', sessionGen: 0 });
});

test.each<[string, Phone, string, boolean]>([
  ['nobody', { user: null }, 'signed_out', false],
  ['nobody, with a credential left', { user: null, stored: own }, 'signed_out', false],
  ["somebody else's credential", { stored: { ...own, userId: '1007' } }, 'fail_closed', false],
  ['no credential', {}, 'fail_closed', false],
])('a phone with %s opens nothing', async (_, kept, decision, left) => {
  const { boot, session, entries } = phone(kept);
  expect(await boot()).toBe(decision);
  expect(session.getState().isAuthenticated).toBe(false);
  expect(entries.size > 0).toBe(left);
});

test('a credential that cannot be read refuses the session, but only where somebody can sign in', async () => {
  const fails = () => {
    throw new Error('busy');
  };
  const front = phone({ stored: own, meanwhile: fails });
  expect(await front.boot({ inForeground: () => true })).toBe('fail_closed');
  expect(front.logout).toHaveBeenCalledWith({ keepCredential: true });

  const back = phone({ stored: own, meanwhile: fails });
  expect(await back.boot({ inForeground: () => false })).toBe('deferred');
  expect([back.session.getState().isAuthenticated, back.authBootDeferred()]).toEqual([true, true]);
  expect(await phone().boot({ storageLocked: () => true })).toBe('deferred');
});

test('whoever signs in or out meanwhile has the last word', async () => {
  const { boot, did, session } = phone({ stored: own, meanwhile: (store) => store.getState().logout() });
  expect(await boot()).toBe('superseded');
  expect([did, session.getState().refreshToken]).toEqual([[], null]);

  const unlocked = phone({
    meanwhile(store) {
      store.setState({ refreshToken: 'newer' });
      throw new Error('secure_store_timeout');
    },
  });
  expect(await unlocked.boot()).toBe('proceed');
  expect(unlocked.session.getState().refreshToken).toBe('newer');
});

test('a change to a new session that was cut off gives the older one back', async () => {
  const marker = { legacyId: '1003', employeeId: '1062', legacyToken: 'older' };
  const { boot, did, entries } = phone({ kind: 'legacy', stored: { userId: '1062', token: 'new' }, marker });
  expect(await boot()).toBe('proceed');
  expect(did).toEqual(['marker cleared', 'owner 1003', 'track 1003', 'grace legacy']);
  expect([...entries.values()].join()).toContain('older');
});

test('a start that fails signs out and keeps the credential', async () => {
  const { boot, session, entries, logout } = phone({ stored: own });
  const failing = { storageLocked: () => false, inForeground: () => false };
  vi.spyOn(session, 'setState').mockImplementationOnce(() => {
    throw new Error('disk');
  });
  expect(await boot(failing)).toBe('signed_out');
  expect(logout).toHaveBeenCalledWith({ keepCredential: true });
  expect([session.getState().isAuthenticated, entries.size]).toEqual([false, 1]);
});
