import { getNetworkStatus } from '@/core/net/networkStatus';
import { addAuthBreadcrumb } from '@/core/report/report';
import { clock } from '@/platform/clock/clock';

import { boundary } from '../boundary';
import { captureSession, type SessionSnapshot, sessionStillCurrent } from '../sessionSnapshot';
import { useAuthStore } from '../sessionStore';
import { schedulePostSignIn } from '../sign-in/postSignIn';
import { handleTerminalAuthError } from '../sign-out/wipe';
import { accessTokenExpiry } from '../tokens/accessToken';
import { appAuthFetch } from '../tokens/appAuth';
import { type AuthResponseClass, classifyAuthResponse } from '../tokens/authAnswer';
import { isCurrentGeneration, takeCredentialLock } from '../tokens/credentialLock';
import { refreshUnderLock } from '../tokens/tokenRefresh';
import { isViewingAs, noteViewOnly } from '../view-as/viewAs';
import { type ChangeResult, changeFailed, refusedChange } from './changeResult';
import { clearPendingChange, readPendingChange, setChanging, writePendingChange } from './pendingChange';
import {
  announceLateChange,
  type ChangeAnswer,
  installPair,
  type Resumed,
  resumePendingChangeUnderLock,
} from './resumePendingChange';

interface PasswordChange {
  /** The same for every try of one change: the server may have made it although no answer came. */
  readonly clientUuid: string;
  readonly current: string;
  readonly next: string;
}

/** An access token that ends sooner may not outlast the change. */
export const STALE_ACCESS_MS = 120_000;

async function currentAccessToken(session: SessionSnapshot): Promise<string | null> {
  const { accessToken } = useAuthStore.getState();
  const end = accessTokenExpiry(accessToken) ?? Number.POSITIVE_INFINITY;
  return !accessToken || end - clock.now() < STALE_ACCESS_MS ? refreshUnderLock(session) : accessToken;
}

const isRecorded = ({ clientUuid }: PasswordChange): boolean => readPendingChange()?.client_uuid === clientUuid;

/** The record of a change would hide an earlier one, whose tokens never arrived. */
async function settleEarlier(change: PasswordChange): Promise<Resumed> {
  return readPendingChange() === null || isRecorded(change) ? 'none' : resumePendingChangeUnderLock();
}

const isWrongCurrent = (result: ChangeResult): boolean =>
  !result.ok && result.reason === 'fields' && result.fields.some(({ code }) => code === 'wrong');

async function send({ clientUuid, current, next }: PasswordChange, bearer: string) {
  const body = { client_uuid: clientUuid, current_password: current, new_password: next };
  const answer = await appAuthFetch('/change-password', { bearer, body });
  return { ...classifyAuthResponse(answer), answer: answer.body as ChangeAnswer | null };
}

async function settleRefusal(verdict: AuthResponseClass, isSameAccount: () => boolean): Promise<ChangeResult> {
  const result = refusedChange(verdict);
  const isOpen = !result.ok && result.reason === 'try_again' && result.retryable;
  if (!isOpen) clearPendingChange();
  if (verdict.kind === 'terminal' && isSameAccount()) await handleTerminalAuthError(verdict.event);
  if (verdict.kind === 'bad_request' || verdict.kind === 'bad_credentials') {
    addAuthBreadcrumb({ event: 'change_bad_request', data: { status: verdict.status } });
  }
  return result;
}

async function changeUnderLock(
  change: PasswordChange,
  session: SessionSnapshot,
  userId: string,
  generation: number,
): Promise<ChangeResult> {
  const isSameAccount = () => isCurrentGeneration(generation);
  const isCurrent = () => isSameAccount() && sessionStillCurrent(session);
  const earlier = await settleEarlier(change);
  const token = earlier === 'unknown' ? null : await currentAccessToken(session);
  if (!token || !isCurrent()) return changeFailed(true);

  writePendingChange({ client_uuid: change.clientUuid, at: clock.now() });
  setChanging(true);
  boundary('change.before_send');
  let verdict = await send(change, token);
  if (verdict.kind === 'renewable') {
    const renewed = await refreshUnderLock(session);
    if (renewed && isSameAccount()) {
      boundary('change.before_retry');
      verdict = await send(change, renewed);
    }
  }
  if (verdict.kind !== 'ok') {
    const refusal = await settleRefusal(verdict, isSameAccount);
    if (earlier !== 'installed' || !isWrongCurrent(refusal)) return refusal;
    announceLateChange();
    return { ok: false, reason: 'earlier' };
  }
  boundary('change.after_server');
  return (await installPair(verdict.answer, userId, isCurrent)) ? { ok: true } : changeFailed(false);
}

/**
 * Changes the password of the signed-in employee. One that stays open, because no answer comes at all, is finished by
 * the next renewal.
 */
export async function changeCardPassword(change: PasswordChange): Promise<ChangeResult> {
  if (isViewingAs()) {
    // it would be sent with the token of the employee whom the owner looks at
    noteViewOnly();
    return changeFailed(false);
  }
  const { isOnline } = await getNetworkStatus();
  if (!isOnline) return { ok: false, reason: 'offline' };
  const session = captureSession();
  const { userId } = session;
  if (!userId) return changeFailed(false);
  const { generation, release } = await takeCredentialLock();
  let result: ChangeResult;
  try {
    result = await changeUnderLock(change, session, userId, generation);
    // without an answer the change may have been made, and the employee would choose yet another password
    if (!result.ok && isRecorded(change) && (await resumePendingChangeUnderLock()) === 'installed')
      result = { ok: true };
  } finally {
    setChanging(false);
    release();
  }
  if (result.ok) schedulePostSignIn(userId);
  return result;
}
