import { whenTodayFirstFrame } from '@/core/nav/signals';
import { type BootSessionDecision, decideBootSession } from '@/core/session/bootDecision';
import { setGraceSessionKind } from '@/core/session/grace';
import { useAuthStore } from '@/core/session/sessionStore';
import { clearMigrationMarker, readMigrationMarker } from '@/core/session/sign-in/migrationMarker';
import type { SessionKind } from '@/core/session/tokens/accessToken';
import {
  clearRefreshToken,
  type CredentialLoad,
  loadRefreshToken,
  type RefreshCredential,
  saveRefreshToken,
} from '@/core/session/tokens/credential';
import { clearTrackedRep, setTrackedRep, stopTrackingTaskOnly } from '@/core/session/tracking';
import { ensureOfflineOwner } from '@/core/sync/ownership';
import { type FieldDay, fieldDay } from '@/features/field/fieldDay';

export type AuthBootResult =
  | { readonly decision: 'proceed'; readonly sessionKind: SessionKind }
  | {
      /**
       * `fail_closed`: the restored session was refused. `deferred`: the phone is locked, and nothing is known yet.
       * `superseded`: somebody has signed in or out meanwhile.
       */
      readonly decision: 'signed_out' | 'fail_closed' | 'deferred' | 'superseded';
      readonly sessionKind: null;
    };

export interface AuthBootOptions {
  storageLocked?(): boolean;
  inForeground?(): boolean;
  /** Runs before a card session's first request. */
  beforeRefresh?(): Promise<unknown>;
  refresh?(): Promise<unknown>;
}

interface Ports {
  session: Pick<typeof useAuthStore, 'getState' | 'setState'>;
  credentials: {
    saveRefreshToken: typeof saveRefreshToken;
    loadRefreshToken: typeof loadRefreshToken;
    clearRefreshToken: typeof clearRefreshToken;
  };
  migration: { readMigrationMarker: typeof readMigrationMarker; clearMigrationMarker: typeof clearMigrationMarker };
  tracking: {
    setTrackedRep: typeof setTrackedRep;
    clearTrackedRep: typeof clearTrackedRep;
    stopTrackingTaskOnly: typeof stopTrackingTaskOnly;
  };
  fieldDay: Pick<FieldDay, 'reconcileDayOnBoot'>;
  ensureOfflineOwner: typeof ensureOfflineOwner;
  setGraceSessionKind: typeof setGraceSessionKind;
}

const without = (decision: Exclude<AuthBootResult['decision'], 'proceed'>): AuthBootResult => ({
  decision,
  sessionKind: null,
});

/** The session is no longer the one that the start has found. */
class Superseded extends Error {}

/** Decides what becomes of the session that the phone has kept. */
export function createAuthBoot({ session, credentials, migration, tracking, ...ports }: Ports) {
  let hasDeferred = false;

  function defer(): AuthBootResult {
    hasDeferred = true;
    return without('deferred');
  }

  async function proceed(
    { userId, token, sessionKind }: Extract<BootSessionDecision, { action: 'proceed' }>,
    { beforeRefresh, refresh }: AuthBootOptions,
  ): Promise<AuthBootResult> {
    try {
      ports.ensureOfflineOwner(userId, { adoptOrphans: true });
    } catch (error) {
      console.warn('[auth] the phone’s data has no owner yet:', error instanceof Error ? error.name : 'error');
    }
    tracking.setTrackedRep(userId);
    void ports.fieldDay.reconcileDayOnBoot().catch(() => undefined);
    ports.setGraceSessionKind(sessionKind);
    session.setState({ refreshToken: token });
    const { accessToken } = session.getState();
    if (sessionKind === 'card') await beforeRefresh?.().catch(() => undefined);
    if (!accessToken) void refresh?.().catch(() => undefined);
    return { decision: 'proceed', sessionKind };
  }

  async function restore(options: AuthBootOptions): Promise<AuthBootResult> {
    const { isAuthenticated, user, refreshToken, sessionKind, sessionGen } = session.getState();
    const userId = user?.id ?? null;
    const stillValid = () => session.getState().sessionGen === sessionGen;
    async function current<T>(work: Promise<T>): Promise<T> {
      const result = await work;
      if (!stillValid()) throw new Superseded();
      return result;
    }
    // a renewal that is under way has stored a newer one
    const isNewest = () => stillValid() && session.getState().refreshToken === refreshToken;
    const save = (credential: RefreshCredential) =>
      current(credentials.saveRefreshToken(credential, { stillValid: isNewest }));

    /** A change to a new session was cut off: the older one goes on. */
    async function undoMigration(): Promise<void> {
      const marker = migration.readMigrationMarker();
      if (!marker) return;
      const { legacyId, legacyToken } = marker;
      if (userId === legacyId && legacyToken) await save({ userId: legacyId, token: legacyToken });
      migration.clearMigrationMarker();
    }

    async function loadCredential(): Promise<CredentialLoad> {
      if (refreshToken && userId) await save({ userId, token: refreshToken });
      const load = await current(credentials.loadRefreshToken());
      // newer than what is stored: a secure store that is slow may have made the employee unlock with the password
      const { refreshToken: token } = session.getState();
      return token && userId ? { status: 'ok', credential: { userId, token } } : load;
    }

    await undoMigration();
    const load = await loadCredential();
    const restored = decideBootSession({ isAuthenticated, persistedUserId: userId, load, sessionKind });
    if (restored.clearCredential) await current(credentials.clearRefreshToken({ stillValid }));
    if (restored.action === 'proceed') return proceed(restored, options);
    if (restored.action === 'signed_out') {
      tracking.clearTrackedRep();
      void tracking.stopTrackingTaskOnly();
      return without('signed_out');
    }
    if (restored.reason === 'credential_unreadable' && options.inForeground?.() === false) return defer();
    console.warn(`[auth] cold boot refused the restored session: ${restored.reason}`);
    session.getState().logout({ keepCredential: !restored.clearCredential });
    return without('fail_closed');
  }

  return {
    async runAuthBoot(options: AuthBootOptions = {}): Promise<AuthBootResult> {
      if (options.storageLocked?.()) return defer();
      const { sessionGen } = session.getState();
      try {
        return await restore(options);
      } catch (error) {
        if (error instanceof Superseded || session.getState().sessionGen !== sessionGen) return without('superseded');
        console.warn('[auth] cold boot failed:', error instanceof Error ? error.name : 'error');
        // half a session would open the app without an owner for its data
        session.getState().logout({ keepCredential: true });
        return without('signed_out');
      }
    },
    /** Whether a start has left the session undecided. */
    authBootDeferred: () => hasDeferred,
  };
}

export const { runAuthBoot, authBootDeferred } = createAuthBoot({
  session: useAuthStore,
  credentials: { saveRefreshToken, loadRefreshToken, clearRefreshToken },
  migration: { readMigrationMarker, clearMigrationMarker },
  tracking: { setTrackedRep, clearTrackedRep, stopTrackingTaskOnly },
  // Today does not show it, and it loads much of the field
  fieldDay: { reconcileDayOnBoot: () => whenTodayFirstFrame().then(() => fieldDay.reconcileDayOnBoot()) },
  ensureOfflineOwner,
  setGraceSessionKind,
});
