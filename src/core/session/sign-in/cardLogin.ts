import { abortAllBffRequests } from '@/core/net/bff';
import { getNetworkStatus } from '@/core/net/networkStatus';

import { firstName } from '../cardUser';
import { phoneOwner } from '../device';
import { holdFirstLoginPassword } from '../password/firstLoginPassword';
import { hasOpenVisit, unsentCount } from '../sign-out/unsentWork';
import { finishWipe } from '../sign-out/wipe';
import { appAuthFetch } from '../tokens/appAuth';
import { type CredentialLockHandle, sessionGeneration, takeCredentialLock } from '../tokens/credentialLock';
import { isViewingAs, requestExitViewAs } from '../view-as/viewAs';
import type { FailedLogin, LoginOutcome } from './loginOutcome';
import { publishCardSession } from './publishSession';
import { type CardLoginRequest, requestCardLogin } from './requestCardLogin';
import { storedAccount } from './storedAccount';

export interface LoginOptions {
  /** The user has chosen a language on the sign-in screen. */
  languagePicked?: boolean;
  /** The user knows that somebody else's data leaves the phone. */
  confirmedSwitch?: boolean;
}

/**
 * What every sign-in has in common: the lock, and a phone that is ready for a session. `goOn` gets the server's answer.
 */
export async function withLoginAnswer(
  phone: string,
  password: string,
  goOn: (lock: CredentialLockHandle, answer: Extract<CardLoginRequest, { ok: true }>) => Promise<LoginOutcome>,
): Promise<LoginOutcome> {
  if (!phone || !password) return { ok: false, reason: 'bad_credentials' };
  const isOnline = await getNetworkStatus().then(
    (status) => status.isOnline,
    () => true,
  );
  if (!isOnline) return { ok: false, reason: 'offline' };
  if (isViewingAs()) await requestExitViewAs(); // takes the lock itself
  const lock = await takeCredentialLock();
  try {
    await finishWipe();
    if (phoneOwner()) abortAllBffRequests();
    const answer = await requestCardLogin(phone, password);
    return answer.ok ? await goOn(lock, answer) : answer.outcome;
  } finally {
    lock.release();
  }
}

/** The number may have gone over to another employee since the sign-in screen compared it. */
async function askBeforeSwitch(employeeId: string): Promise<FailedLogin | null> {
  const owner = phoneOwner();
  if (!owner || owner === employeeId) return null;
  const unsent = await unsentCount();
  if (unsent === 0 && !hasOpenVisit()) return null;
  return { ok: false, reason: 'confirm_switch', firstName: firstName(storedAccount()?.fullName), unsent, held: false };
}

/** Signs an employee in with phone number and password. */
export function cardLogin(phone: string, password: string, options: LoginOptions = {}): Promise<LoginOutcome> {
  const { languagePicked = false, confirmedSwitch = false } = options;
  return withLoginAnswer(phone, password, async (lock, { body, serverTime }) => {
    const question = confirmedSwitch ? null : await askBeforeSwitch(body.employee_id);
    if (question) {
      void appAuthFetch('/logout', { body: { refresh_token: body.refresh_token } }); // the next try opens its own session
      return question;
    }
    const outcome = await publishCardSession(lock, { body, serverTime, phone, languagePicked });
    if (outcome.ok && outcome.mustChangePassword) {
      holdFirstLoginPassword(outcome.employeeId, password, sessionGeneration());
    }
    return outcome;
  });
}
