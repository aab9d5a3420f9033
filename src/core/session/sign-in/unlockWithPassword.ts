/*
 * Checks the signed-in employee's password with the server and, if it is right, renews that
 * session's tokens and offline grace. Cheap refusals come first, then the credential lock is held
 * for the whole exchange. Because the session may change during any wait, a snapshot and the
 * lock's generation are compared again before anything is written.
 */
import { onlineNow } from '@/core/net/connectivity';
import { getNetworkStatus } from '@/core/net/networkStatus';

import { renewGraceFromAuth } from '../grace';
import { captureSession, sessionStillCurrent } from '../sessionSnapshot';
import { useAuthStore } from '../sessionStore';
import { runWipe } from '../sign-out/wipe';
import { classifyAuthResponse } from '../tokens/authAnswer';
import { saveRefreshToken } from '../tokens/credential';
import { isCurrentGeneration, takeCredentialLock } from '../tokens/credentialLock';
import { useVaultStatus } from '../vaultStatus';
import { isViewingAs, requestExitViewAs } from '../view-as/viewAs';
import { schedulePostSignIn } from './postSignIn';
import { askLogin, readLoginAnswer } from './requestCardLogin';

type PasswordUnlock =
  | { readonly result: 'ok' | 'wrong' | 'offline' | 'terminal' | 'try_again' }
  | { readonly result: 'throttled'; readonly retryAfterS: number };

/**
 * A check that itself fails counts as online, so the request decides.
 */
const isOnline = (): Promise<boolean> => onlineNow(async () => (await getNetworkStatus()).isOnline).catch(() => true);

async function unlock(phone: string, password: string, isCurrent: () => boolean): Promise<PasswordUnlock> {
  // Read before the request, so the answer is compared with whoever was signed in when it was
  // sent.
  const userId = useAuthStore.getState().user?.id;
  const answer = await askLogin(phone, password);
  const verdict = classifyAuthResponse(answer);
  if (verdict.kind === 'terminal') {
    const { wipe: level, reason, wipe_receipt: receipt } = verdict.event;
    // A session that has been replaced meanwhile is not wiped for its predecessor; the result is
    // 'terminal' all the same.
    if (isCurrent()) await runWipe({ level, reason, receipt });
    return { result: 'terminal' };
  }
  if (verdict.kind === 'bad_credentials') return { result: 'wrong' };
  if (verdict.kind === 'throttled') return { result: 'throttled', retryAfterS: verdict.retryAfterS };
  // Has to stand before the general test below, which would turn a missing answer into
  // 'try_again'.
  if (verdict.status === 0) return { result: 'offline' }; // whatever the phone makes of its line
  if (verdict.kind !== 'ok') return { result: 'try_again' };

  const login = readLoginAnswer(answer);
  // A valid login of another employee is 'wrong' here, and so is an answer that fails the body
  // check.
  if (!userId || !login.ok || login.body.employee_id !== userId) return { result: 'wrong' };
  const { access_token: accessToken, refresh_token: refreshToken } = login.body;
  if (isCurrent()) await saveRefreshToken({ userId, token: refreshToken }, { stillValid: isCurrent });
  // Asked again because saving waits too. Without it, the tokens could land in the store of a
  // newer session.
  if (!isCurrent()) return { result: 'try_again' };
  useAuthStore.setState({ accessToken, refreshToken });
  renewGraceFromAuth({ ...login.body, server_time: login.serverTime });
  return { result: 'ok' };
}

/** Proves that it is the signed-in employee who holds the phone. Telling the app lock is the caller's part. */
export async function unlockWithPassword(password: string): Promise<PasswordUnlock> {
  // the phone's owner unlocks, not whom they look at the app as
  if (isViewingAs()) await requestExitViewAs();
  // Taken after view-as has been left, so that it describes the session to be unlocked.
  const snapshot = captureSession();
  const { isAuthenticated, sessionKind, phone } = useAuthStore.getState();
  if (!isAuthenticated || sessionKind !== 'card' || !snapshot.userId || !phone) return { result: 'try_again' };
  if (!password) return { result: 'wrong' };
  if (!(await isOnline())) return { result: 'offline' };
  // Kept from before the unlock, since the decision at the end depends on how things stood at the
  // start.
  const { signInNeeded } = useVaultStatus.getState();
  const { generation, release } = await takeCredentialLock();
  let outcome: PasswordUnlock;
  try {
    outcome = await unlock(phone, password, () => isCurrentGeneration(generation) && sessionStillCurrent(snapshot));
  } finally {
    release();
  }
  // it was a sign-in then: the server may know neither the phone nor that a temporary password has to go
  if (outcome.result === 'ok' && signInNeeded) schedulePostSignIn(snapshot.userId);
  return outcome;
}
