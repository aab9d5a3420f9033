/*
 * Reads the signed-in employee again and puts the result into the auth store. A card session goes
 * through the bootstrap port and refreshes the user from it, while other sessions ask /me
 * directly. Both paths take a snapshot of the session first and compare it after waiting, so that
 * an answer for a session that has since ended is not applied.
 */
import { authPorts } from '../authPorts';
import { refreshCardUserFromBootstrap } from '../cardProfile';
import { type CardUser, permissionsArrayToFlags, type UserBrand } from '../cardUser';
import { captureSession, type SessionSnapshot, sessionStillCurrent } from '../sessionSnapshot';
import { useAuthStore } from '../sessionStore';
import { appAuthFetch } from '../tokens/appAuth';
import { refreshAccessToken } from '../tokens/tokenRefresh';

/** What the sign-in function tells a session of an older build. */
interface MeAnswer {
  readonly user?: CardUser;
  readonly permissions?: readonly string[];
  readonly brands?: readonly UserBrand[];
}

function stayCurrent(session: SessionSnapshot): void {
  if (!sessionStillCurrent(session)) throw new Error('session_changed');
}

/**
 * Each 401 uses up one renewal, so with the default of 2 there are at most three requests, and a
 * third 401 ends in unauthorized.
 */
async function fetchOlderMe(session: SessionSnapshot, renewals = 2): Promise<void> {
  const bearer = useAuthStore.getState().accessToken ?? (await refreshAccessToken());
  if (!bearer) throw new Error('no_token');
  stayCurrent(session);
  const { status, body } = await appAuthFetch('/me', { method: 'GET', bearer });
  if (status === 401) {
    if (renewals === 0 || !(await refreshAccessToken())) throw new Error('unauthorized');
    stayCurrent(session);
    return fetchOlderMe(session, renewals - 1);
  }
  const { user, permissions = [], brands = [] } = (body ?? {}) as MeAnswer;
  if (status < 200 || status > 299 || !user) throw new Error(`me_failed_${status}`);
  stayCurrent(session);
  // The session may be unchanged and the answer still name another employee, whose profile must
  // not replace this one.
  if (user.id !== session.userId) throw new Error('session_changed');
  useAuthStore.setState({
    user: { ...user, must_change_pw: user.must_change_pw ?? false },
    permissions: permissionsArrayToFlags(permissions),
    brands,
  });
}

/** Reads the signed-in employee anew. The message of its error says why it could not. */
export async function fetchMe(): Promise<void> {
  const session = captureSession();
  if (useAuthStore.getState().sessionKind !== 'card') return fetchOlderMe(session);
  if (!session.userId) throw new Error('no_token');
  await authPorts().bootstrap();
  stayCurrent(session);
  refreshCardUserFromBootstrap(session.userId);
}
