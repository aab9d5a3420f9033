import { singleFlight } from '@/core/async/once';
import { addAuthBreadcrumb } from '@/core/report/report';
import { recordOf, textOf } from '@/core/sync/record';
import { clock, type Clock } from '@/platform/clock/clock';

import { getDeviceId } from '../device';
import { announceLateChange, resumePendingChangeUnderLock } from '../password/resumePendingChange';
import { captureSession, type SessionSnapshot, sessionStillCurrent } from '../sessionSnapshot';
import { useAuthStore } from '../sessionStore';
import { followRefreshToken, needSignIn, noteRenewed } from '../signInNeeded';
import { isViewingAs, renewViewAsToken } from '../view-as/viewAs';
import { accessTokenExpiry, tokenOwnerId, verifyMintedToken } from './accessToken';
import { appAuthFetch } from './appAuth';
import { classifyAuthResponse } from './authAnswer';
import { saveRefreshToken } from './credential';
import { type CredentialLock, isCurrentGeneration, sessionGeneration, withCredentialLock } from './credentialLock';
import { announceTerminal } from './terminal';

interface RefreshPorts {
  session: Pick<typeof useAuthStore, 'getState' | 'setState' | 'subscribe'>;
  lock: Pick<CredentialLock, 'withCredentialLock' | 'sessionGeneration' | 'isCurrentGeneration'>;
  ask: typeof appAuthFetch;
  saveRefreshToken: typeof saveRefreshToken;
  /**
   * After a password change whose answer was lost, the server knows only the tokens of that answer: they have to be
   * fetched before anything can be renewed.
   */
  resumePendingChange: typeof resumePendingChangeUnderLock;
  deviceId(): string;
  time: Pick<Clock, 'now'>;
}

/** A token that ends sooner may not outlast the request that it is for. */
const MIN_LIFE_MS = 30_000;
/** Requests that were under way with the old token come back refused one after the other: one renewal is for them all. */
const SHARED_MS = 10_000;

interface TokenPair {
  readonly accessToken: string;
  readonly refreshToken: string;
}

export function createTokenRefresh({ session, lock, ask, deviceId, time, ...ports }: RefreshPorts) {
  let latest: { token: string; at: number } | null = null;

  session.subscribe((now, before) => {
    if (now.refreshToken !== before.refreshToken) followRefreshToken(now.refreshToken);
  });

  async function askForPair(generation: number, isCurrent: () => boolean): Promise<TokenPair | null> {
    const { refreshToken, sessionKind } = session.getState();
    if (!refreshToken || !isCurrent()) return null;
    const body = { refresh_token: refreshToken, device_id: deviceId() };
    const answer = await ask('/refresh', { body, legacy: sessionKind !== 'card' });
    const verdict = classifyAuthResponse(answer);
    if (verdict.kind === 'terminal') announceTerminal({ ...verdict.event, generation });
    else if (verdict.status === 401 && isCurrent()) needSignIn(refreshToken);
    const accessToken = verdict.kind === 'ok' ? textOf(recordOf(answer.body)['access_token']) : null;
    return accessToken
      ? { accessToken, refreshToken: textOf(recordOf(answer.body)['refresh_token']) ?? refreshToken }
      : null;
  }

  async function install(pair: TokenPair, userId: string, isCurrent: () => boolean): Promise<string | null> {
    const { accessToken, refreshToken } = pair;
    const tokenUserId = tokenOwnerId(accessToken, session.getState().sessionKind);
    if (verifyMintedToken({ expectedUserId: userId, tokenUserId }).action === 'fail_closed') {
      addAuthBreadcrumb({ event: 'refresh_token_user_mismatch' });
      return null;
    }
    // first to where it outlives the process: the server soon forgets the one before it
    await ports.saveRefreshToken({ userId, token: refreshToken }, { stillValid: isCurrent });
    if (!isCurrent()) return null;
    session.setState({ accessToken, refreshToken });
    noteRenewed();
    latest = { token: accessToken, at: time.now() };
    return accessToken;
  }

  async function renew(snapshot: SessionSnapshot, tellLateChange?: () => void): Promise<string | null> {
    const { userId } = snapshot;
    const generation = lock.sessionGeneration();
    const isCurrent = () => lock.isCurrentGeneration(generation) && sessionStillCurrent(snapshot, session);
    if (!userId || !isCurrent()) return null;
    const resumed = await ports.resumePendingChange();
    if (resumed === 'installed') {
      tellLateChange?.();
      return isCurrent() ? session.getState().accessToken : null;
    }
    if (resumed === 'unknown') return null;
    const pair = await askForPair(generation, isCurrent);
    return pair && install(pair, userId, isCurrent);
  }

  const renewOnce = singleFlight(async () => {
    const snapshot = captureSession(session);
    return lock.withCredentialLock(() => renew(snapshot, announceLateChange)).catch(() => null);
  });

  /** A new access token, or null when none can be had: then nothing has changed. Never rejects. */
  async function refreshAccessToken(): Promise<string | null> {
    // outside the lock: a refused grant ends view-as, which takes the lock itself
    if (isViewingAs()) return renewViewAsToken().catch(() => null);
    const { accessToken } = session.getState();
    const isFresh = latest !== null && latest.token === accessToken && Math.abs(time.now() - latest.at) < SHARED_MS;
    return isFresh ? accessToken : renewOnce();
  }

  /**
   * The session's access token, renewed when it is missing or about to end. Call it when the network returns and before
   * a sync: after a start without a network the session has no token, and requests do not ask for one by themselves.
   */
  async function ensureAccessToken(): Promise<string | null> {
    const { accessToken } = session.getState();
    const end = accessTokenExpiry(accessToken) ?? Number.POSITIVE_INFINITY;
    return accessToken && end - time.now() > MIN_LIFE_MS ? accessToken : refreshAccessToken();
  }

  return {
    refreshAccessToken,
    ensureAccessToken,
    /** For a caller that holds the credential lock. */
    refreshUnderLock: (snapshot: SessionSnapshot): Promise<string | null> => renew(snapshot).catch(() => null),
    /** Nothing, without a call, when no token can be had. */
    async withFreshBearer<T>(call: (token: string) => Promise<T>): Promise<T | undefined> {
      const token = await ensureAccessToken();
      return token === null ? undefined : call(token);
    },
  };
}

export const { refreshAccessToken, ensureAccessToken, refreshUnderLock, withFreshBearer } = createTokenRefresh({
  session: useAuthStore,
  lock: { withCredentialLock, sessionGeneration, isCurrentGeneration },
  ask: appAuthFetch,
  saveRefreshToken,
  resumePendingChange: resumePendingChangeUnderLock,
  deviceId: getDeviceId,
  time: clock,
});
