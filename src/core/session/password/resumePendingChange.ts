import { createEmitter } from '@/core/async/emitter';
import { addAuthBreadcrumb } from '@/core/report/report';

import { boundary } from '../boundary';
import { getDeviceId } from '../device';
import { type GraceAnswer, renewGraceFromAuth } from '../grace';
import { captureSession, sessionStillCurrent } from '../sessionSnapshot';
import { useAuthStore } from '../sessionStore';
import { employeeIdFromAccessToken } from '../tokens/accessToken';
import { type AppAuthResult, appAuthFetch } from '../tokens/appAuth';
import { classifyAuthResponse, serverTimeFrom } from '../tokens/authAnswer';
import { loadRefreshToken, mayUseLoadedCredential, saveRefreshToken } from '../tokens/credential';
import { isCurrentGeneration, sessionGeneration } from '../tokens/credentialLock';
import { announceTerminal } from '../tokens/terminal';
import { setMustChangePassword } from '../vaultStatus';
import { clearPendingChange, dropLeftBehind, readPendingChange } from './pendingChange';

/** What the server answers to a password change that was made. */
export interface ChangeAnswer extends GraceAnswer {
  readonly access_token?: unknown;
  readonly refresh_token?: unknown;
  readonly must_change_pw?: unknown;
}

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';

/** Puts the tokens of a change in the place of the old ones, which the server no longer takes. */
export async function installPair(
  answer: ChangeAnswer | null,
  userId: string,
  isCurrent: () => boolean,
): Promise<boolean> {
  const { access_token: accessToken, refresh_token: refreshToken, must_change_pw: told } = answer ?? {};
  const mustChange = told === true;
  if (!isText(accessToken) || !isText(refreshToken)) return false;
  if ((employeeIdFromAccessToken(accessToken) ?? userId) !== userId) {
    addAuthBreadcrumb({ event: 'change_token_user_mismatch' });
    return false;
  }
  if (!isCurrent()) return false;
  const isSaved = await saveRefreshToken({ userId, token: refreshToken }, { stillValid: isCurrent });
  boundary('change.after_credential');
  if (!isCurrent()) return false;
  const { user } = useAuthStore.getState();
  useAuthStore.setState({ accessToken, refreshToken, user: user && { ...user, must_change_pw: mustChange } });
  // a token that is only in memory goes with the process: then the next renewal has to fetch the pair again
  if (isSaved) clearPendingChange();
  setMustChangePassword(mustChange);
  return true;
}

async function currentRefreshToken(userId: string): Promise<string | null> {
  const { refreshToken } = useAuthStore.getState();
  if (refreshToken) return refreshToken;
  const load = await loadRefreshToken();
  return load.status === 'ok' && mayUseLoadedCredential(load, userId) ? load.credential.token : null;
}

/**
 * What became of a change whose answer was lost. `unknown` is no answer: the old tokens may be worth nothing, and the
 * change is asked about again. `refused`: the server does not say, and may never do so; nothing may wait for that.
 */
export type Resumed = 'none' | 'installed' | 'unknown' | 'refused';

const lateChanges = createEmitter();

/** Told when a new password counts whose employee could not be told at the time. */
export const onLateChange = lateChanges.on;
export const announceLateChange = lateChanges.emit;

/** The answer to a change that was made, once more. */
export const askForChange = (clientUuid: string, refreshToken: string): Promise<AppAuthResult> =>
  appAuthFetch('/change-password/resume', {
    body: { client_uuid: clientUuid, device_id: getDeviceId(), refresh_token: refreshToken },
  });

/** Asks the server for the tokens of such a change. The caller holds the credential lock. */
export async function resumePendingChangeUnderLock(): Promise<Resumed> {
  const pending = readPendingChange();
  const session = captureSession();
  const { userId } = session;
  const refreshToken = pending && userId && (await currentRefreshToken(userId));
  if (!pending || !userId || !refreshToken) return 'none';

  const generation = sessionGeneration();
  const answer = await askForChange(pending.client_uuid, refreshToken);
  const verdict = classifyAuthResponse(answer);
  if (verdict.status === 404 || verdict.kind === 'fields' || verdict.kind === 'bad_request') {
    dropLeftBehind();
    return 'none';
  }
  // no renewal will tell: none is tried while the change is open
  if (verdict.kind === 'terminal') announceTerminal({ ...verdict.event, generation });
  else if (verdict.status === 401 || verdict.status === 403) return 'refused';
  if (verdict.kind !== 'ok') return 'unknown';

  const body = answer.body as ChangeAnswer | null;
  const isCurrent = () => isCurrentGeneration(generation) && sessionStillCurrent(session);
  if (!(await installPair(body, userId, isCurrent))) return 'unknown';
  renewGraceFromAuth({ ...body, server_time: serverTimeFrom(answer.headers) });
  return 'installed';
}
