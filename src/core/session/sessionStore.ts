import { create } from 'zustand';
import { createJSONStorage, persist, type StateStorage } from 'zustand/middleware';

import type { Language } from '@/core/lang/i18n';
import { errorName } from '@/core/report/errorText';
import { setReporterUser } from '@/core/report/report';
import type { KvStore } from '@/core/storage/memoryKv';
import { clearPersistedQueryCache, setQueryCacheScope } from '@/core/storage/queryCache';
import { storage, vaultKvAdapter } from '@/core/storage/storage';

import type { CardUser, PermissionFlags, UserBrand } from './cardUser';
import { setEntitlements } from './entitlements';
import { readFirstRunDone, rememberFirstRunDone } from './setup/firstRun';
import type { SessionKind } from './tokens/accessToken';
import { clearRefreshToken } from './tokens/credential';
import { clearTrackedRep, stopTrackingTaskOnly } from './tracking';
import { ownerPersistedWhileViewing } from './view-as/viewAs';

export interface SessionState {
  user: CardUser | null;
  permissions: PermissionFlags | null;
  brands: readonly UserBrand[];
  accessToken: string | null;
  refreshToken: string | null;
  biometricEnabled: boolean;
  isAuthenticated: boolean;
  sessionKind: SessionKind | null;
  /** As typed at a card sign-in; unlocking with the password signs in with it again. */
  phone: string | null;
  /** The version of first-run setup that this employee has completed on this phone. */
  firstRunVersion: number;
  setupCompletedThisSignIn: boolean;
  /** Chosen on the sign-in screen, before anybody was signed in. */
  languagePick: Language | null;
  /** Raised by every sign-in, sign-out and view-as change; other writes leave it as it is. */
  sessionGen: number;
}

interface NewSession extends Pick<SessionState, 'user' | 'permissions' | 'brands' | 'accessToken' | 'refreshToken'> {
  sessionKind?: SessionKind | null;
  phone?: string | null;
}

interface SessionActions {
  setSession(session: NewSession): void;
  setAccessToken(token: string | null): void;
  setBiometricEnabled(on: boolean): void;
  setFirstRunVersion(version: number): void;
  setLanguagePick(language: Language | null): void;
  logout(options?: { keepCredential?: boolean }): void;
}

/** What a restart brings back. A token must never be among it. */
const PERSISTED = [
  'user',
  'permissions',
  'brands',
  'biometricEnabled',
  'isAuthenticated',
  'sessionKind',
  'phone',
  'firstRunVersion',
  'setupCompletedThisSignIn',
  'languagePick',
] as const satisfies readonly (keyof SessionState)[];
export type PersistedSession = Pick<SessionState, (typeof PERSISTED)[number]>;

export const persistedPart = (state: PersistedSession): PersistedSession =>
  Object.fromEntries(PERSISTED.map((field) => [field, state[field]])) as PersistedSession;

const SIGNED_OUT: Omit<SessionState, 'sessionGen'> = {
  user: null,
  permissions: null,
  brands: [],
  accessToken: null,
  refreshToken: null,
  biometricEnabled: false,
  isAuthenticated: false,
  sessionKind: null,
  phone: null,
  firstRunVersion: 0,
  setupCompletedThisSignIn: false,
  languagePick: null,
};

interface SessionPorts {
  /** Keeps the session; refuses the one of another account than its own. */
  vault: StateStorage<void>;
  /** Keeps who has completed first-run setup, also after a sign-out. */
  general: KvStore;
  /** Whose reports and cached answers these are from now on. */
  tagUser(employeeId: string | null): void;
  clearPersistedQueryCache(): void;
  clearRefreshToken(): void;
  forgetEntitlements(): void;
  stopTracking(): void;
}

export function createSessionStore(ports: SessionPorts) {
  const { general } = ports;

  /** A full disk must not undo a sign-in: what could not be written is written with the next change. */
  const vault: StateStorage<void> = {
    ...ports.vault,
    setItem(name, text) {
      try {
        ports.vault.setItem(name, text);
      } catch (error) {
        console.warn('[session] could not be stored:', errorName(error));
      }
    },
  };

  return create<SessionState & SessionActions>()(
    persist(
      (set, get) => ({
        ...SIGNED_OUT,
        sessionGen: 0,

        setSession({ user, permissions, brands, accessToken, refreshToken, sessionKind, phone }) {
          const before = get();
          const isSame = before.user !== null && before.user.id === user?.id;
          if (!isSame) {
            ports.clearPersistedQueryCache();
            ports.forgetEntitlements();
          }
          ports.tagUser(user?.id ?? null);
          set({
            ...(isSame ? {} : { ...SIGNED_OUT, firstRunVersion: readFirstRunDone(user?.id, general) }),
            user,
            permissions,
            brands,
            accessToken,
            refreshToken,
            sessionKind: sessionKind ?? 'legacy',
            phone: phone ?? (isSame ? before.phone : null),
            isAuthenticated: true,
            sessionGen: before.sessionGen + 1,
          });
        },
        setAccessToken: (accessToken) => set({ accessToken }),
        setBiometricEnabled: (biometricEnabled) => set({ biometricEnabled }),
        setFirstRunVersion(version) {
          const { user, firstRunVersion, setupCompletedThisSignIn } = get();
          rememberFirstRunDone(user?.id, version, general);
          set({
            firstRunVersion: version,
            setupCompletedThisSignIn: setupCompletedThisSignIn || version > firstRunVersion,
          });
        },
        setLanguagePick: (languagePick) => set({ languagePick }),
        logout({ keepCredential = false } = {}) {
          set({ ...SIGNED_OUT, sessionGen: get().sessionGen + 1 });
          ports.clearPersistedQueryCache();
          ports.tagUser(null);
          if (!keepCredential) ports.clearRefreshToken();
          ports.forgetEntitlements();
          ports.stopTracking();
        },
      }),
      {
        name: 'tarvo-auth',
        storage: createJSONStorage(() => vault),
        // while an owner looks at the app as somebody else, the vault keeps the owner
        partialize: (state) => ownerPersistedWhileViewing() ?? persistedPart(state),
        merge(stored, initial) {
          const kept = persistedPart({ ...initial, ...(stored as Partial<PersistedSession> | undefined) });
          return { ...initial, ...kept, isAuthenticated: kept.user !== null };
        },
        onRehydrateStorage: () => (state) => {
          ports.tagUser(state?.user?.id ?? null);
          rememberFirstRunDone(state?.user?.id, state?.firstRunVersion ?? 0, general);
        },
      },
    ),
  );
}

/** Who is signed in, and the only holder of the tokens. */
export const useAuthStore = createSessionStore({
  vault: vaultKvAdapter,
  general: storage,
  tagUser(employeeId) {
    setReporterUser(employeeId);
    setQueryCacheScope(employeeId);
  },
  clearPersistedQueryCache,
  clearRefreshToken: () => void clearRefreshToken(),
  forgetEntitlements: () => setEntitlements(null),
  stopTracking() {
    clearTrackedRep();
    void stopTrackingTaskOnly();
  },
});
