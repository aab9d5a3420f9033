/*
 * Sends a phone number and password to the server and turns the reply into either a checked body
 * or a failed outcome. The request is repeated once if the first failure looks passing, then the
 * last answer is classified, and only an 'ok' goes on to have its body checked. New tokens are not
 * stored here but handed back with the server time. A terminal verdict does its clearing on the
 * phone first, and the outcome is returned after that. The password unlock shares the request and
 * the body check, but not the repeat.
 */
import { addAuthBreadcrumb } from '@/core/report/report';
import { isoTime } from '@/core/storage/vault';
import { clock } from '@/platform/clock/clock';

import { getDeviceId, phoneOwner, tarvoDataOnPhone } from '../device';
import { forgetPasswordsAfter } from '../saved-accounts/savedPasswords';
import { FIRST_RUN_RESET_REASONS, forgetFirstRunDone } from '../setup/firstRun';
import { runWipe } from '../sign-out/wipe';
import { postWiped } from '../sign-out/wipeRecords';
import { employeeIdFromAccessToken } from '../tokens/accessToken';
import { type AppAuthResult, appAuthFetch } from '../tokens/appAuth';
import { classifyAuthResponse, serverTimeFrom } from '../tokens/authAnswer';
import type { TerminalAuthEvent } from '../tokens/terminal';
import type { SignedOut } from '../vaultStatus';
import { type FailedLogin, tryAgain } from './loginOutcome';
import type { CardLoginAnswer } from './publishSession';
import { foldDigits } from './signInInput';

export const LOGIN_RETRY_DELAY_MS = 1500;
let retryDelayMs = LOGIN_RETRY_DELAY_MS;

/**
 * Holds for every later sign-in in this process until it is set again. Null brings back 1500 ms,
 * while 0 is kept and means no pause.
 */
export function setLoginRetryDelay(ms: number | null): void {
  retryDelayMs = ms ?? LOGIN_RETRY_DELAY_MS;
}

/** Also proves a password while its owner is signed in. */
export const askLogin = (phone: string, password: string): Promise<AppAuthResult> =>
  appAuthFetch('/login', {
    body: { identifier: foldDigits(phone), password, device_id: getDeviceId(), system: 'tarvo_app' },
  });

/** A server that starts anew, or a phone that changes its network. After a time-out the user has waited enough. */
const isPassing = ({ status, body }: AppAuthResult): boolean =>
  status === 503 || (status === 0 && (body as { error?: unknown } | null)?.error === 'network');

/**
 * Two requests at most: a 503 followed by a 200 gives the 200, and a 503 followed by another 503
 * gives the second one, to be classified like any other answer.
 */
async function askPatiently(phone: string, password: string): Promise<AppAuthResult> {
  const answer = await askLogin(phone, password);
  if (!isPassing(answer)) return answer;
  addAuthBreadcrumb({ event: 'login_retry', data: { status: answer.status } });
  await new Promise<void>((resolve) => void clock.after(retryDelayMs, resolve));
  return askLogin(phone, password);
}

/** The server has ended the access of whoever wants to sign in. */
async function loginTerminal(event: TerminalAuthEvent): Promise<SignedOut> {
  const { employee_id: employee, reason, wipe, wipe_receipt: receipt } = event;
  if (employee && FIRST_RUN_RESET_REASONS.includes(reason)) forgetFirstRunDone(employee);
  if (employee && employee === phoneOwner()) {
    // Only an event about the phone's owner wipes by the server's level. Somebody else being
    // refused here must not cost the owner their data.
    await runWipe({ level: wipe, reason, receipt });
    return { reason, wipe, wiped: wipe !== 'none' };
  }
  // Also reached when the event names nobody; the owner passed on is then null.
  await forgetPasswordsAfter({ level: 'session', reason, owner: employee ?? null });
  // The receipt is answered only from a phone without data, so one that still holds another
  // person's records never reports a wipe. A failed report is swallowed, because the refusal has
  // to reach the user either way.
  if (receipt && wipe !== 'none' && !tarvoDataOnPhone()) {
    const proof = { device_id: getDeviceId(), wipe_receipt: receipt, wipe, at: isoTime(clock.now()) };
    await postWiped(proof).catch(() => undefined);
  }
  return { reason, wipe, wiped: false };
}

export type CardLoginRequest =
  | { readonly ok: true; readonly body: CardLoginAnswer; readonly serverTime: string | null }
  | { readonly ok: false; readonly outcome: FailedLogin };

/** The session must be that of the employee whom the answer names. */
export function readLoginAnswer({ body, headers }: AppAuthResult): CardLoginRequest {
  const answer = (body ?? {}) as Partial<CardLoginAnswer>;
  const { employee_id: employeeId, access_token: accessToken, refresh_token: refreshToken } = answer;
  // A null body has become an empty object and ends here too. Passing this check vouches for these
  // three fields alone; the optional ones stay `unknown` and are tested where they are used.
  if (![employeeId, accessToken, refreshToken].every((text) => typeof text === 'string' && text !== '')) {
    return { ok: false, outcome: tryAgain('bad_body') };
  }
  if (employeeIdFromAccessToken(accessToken) !== employeeId) {
    addAuthBreadcrumb({ event: 'login_token_user_mismatch' });
    return { ok: false, outcome: tryAgain('token_user_mismatch') };
  }
  return { ok: true, body: answer as CardLoginAnswer, serverTime: serverTimeFrom(headers) };
}

/** Changes nothing on the phone, unless the server has ended the access of its owner. */
export async function requestCardLogin(phone: string, password: string): Promise<CardLoginRequest> {
  const answer = await askPatiently(phone, password);
  const verdict = classifyAuthResponse(answer);
  const refused = (outcome: FailedLogin): CardLoginRequest => ({ ok: false, outcome });
  switch (verdict.kind) {
    case 'ok':
      return readLoginAnswer(answer);
    case 'terminal':
      // Awaited, so any wipe is over before the caller learns of the refusal.
      return refused({ ok: false, reason: 'refused', signedOut: await loginTerminal(verdict.event) });
    case 'bad_credentials':
      return refused({ ok: false, reason: 'bad_credentials' });
    case 'throttled':
      return refused({ ok: false, reason: 'throttled', retryAfterS: verdict.retryAfterS });
    case 'bad_request':
      addAuthBreadcrumb({ event: 'login_bad_request', data: { status: verdict.status } });
      return refused(tryAgain(verdict.code));
    default:
      return refused(tryAgain(verdict.code));
  }
}
