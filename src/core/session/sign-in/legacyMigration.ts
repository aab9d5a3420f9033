import { clock } from '@/platform/clock/clock';

import { firstName } from '../cardUser';
import { type ChangeResult, changeFailed, refusedChange } from '../password/changeResult';
import { askForChange } from '../password/resumePendingChange';
import { captureSession, type SessionSnapshot, sessionStillCurrent } from '../sessionSnapshot';
import { useAuthStore } from '../sessionStore';
import { appAuthFetch } from '../tokens/appAuth';
import { classifyAuthResponse } from '../tokens/authAnswer';
import { type CredentialLockHandle, takeCredentialLock } from '../tokens/credentialLock';
import { type LoginOptions, withLoginAnswer } from './cardLogin';
import { type LoginOutcome, tryAgain } from './loginOutcome';
import { type CardSignIn, publishCardSession } from './publishSession';
import { readLoginAnswer } from './requestCardLogin';
import { isSamePhone } from './signInInput';

/** A sign-in that waits for the user, with the older session that it is to replace. */
interface Held {
  readonly signIn: CardSignIn;
  /** The temporary one, which the change asks for again. */
  readonly password: string;
  readonly older: SessionSnapshot;
  readonly at: number;
}

const HOLD_MS = 600_000;
let held: Held | null = null;

function takeHeld(): Held | null {
  const taken = held;
  held = null;
  const isFresh = taken !== null && Math.abs(clock.now() - taken.at) <= HOLD_MS;
  return isFresh && sessionStillCurrent(taken.older) ? taken : null;
}

async function goOn(lock: CredentialLockHandle, next: Held): Promise<LoginOutcome> {
  if (next.signIn.body.must_change_pw !== true) return publishCardSession(lock, next.signIn);
  held = next;
  return { ok: false, reason: 'must_change' };
}

/** Turns the session of an older build into a card session. The same person keeps the data on the phone. */
export function migrateLegacySession(
  phone: string,
  password: string,
  { confirmedSwitch = false, languagePicked = false }: LoginOptions = {},
): Promise<LoginOutcome> {
  held = null;
  return withLoginAnswer(phone, password, async (lock, { body, serverTime }) => {
    const { user, refreshToken: legacyToken } = useAuthStore.getState();
    const isSamePerson = user !== null && isSamePhone(user.phone ?? '', phone);
    const migrateFrom = isSamePerson ? { legacyId: user.id, legacyToken } : null;
    const signIn: CardSignIn = { body, serverTime, phone, languagePicked, migrateFrom };
    const next: Held = { signIn, password, older: captureSession(), at: clock.now() };
    if (!user || isSamePerson || confirmedSwitch) return goOn(lock, next);
    held = next;
    // an older account's unsent work stays on the phone for its owner
    return { ok: false, reason: 'confirm_switch', firstName: firstName(user.full_name), unsent: 0, held: true };
  });
}

/** The user agrees that somebody else's data leaves the phone. */
export async function confirmMigrationSwitch(): Promise<LoginOutcome> {
  const lock = await takeCredentialLock();
  try {
    const next = takeHeld();
    return next ? await goOn(lock, next) : tryAgain('session_changed');
  } finally {
    lock.release();
  }
}

/** Changes the temporary password, and then signs in. An empty `current` is the one that was typed at the sign-in. */
export async function completeMigrationChange(change: {
  clientUuid: string;
  current: string;
  next: string;
}): Promise<ChangeResult> {
  const lock = await takeCredentialLock();
  try {
    const waiting = takeHeld();
    if (!waiting) return changeFailed(false);
    const { signIn, password } = waiting;
    let answer = await appAuthFetch('/change-password', {
      bearer: signIn.body.access_token,
      body: { client_uuid: change.clientUuid, current_password: change.current || password, new_password: change.next },
    });
    // it may have been made all the same
    if (classifyAuthResponse(answer).kind === 'transient') {
      answer = await askForChange(change.clientUuid, signIn.body.refresh_token);
    }
    const verdict = classifyAuthResponse(answer);
    if (verdict.kind !== 'ok') {
      if (verdict.kind !== 'terminal') held = waiting;
      return refusedChange(verdict);
    }
    const changed = readLoginAnswer({ ...answer, body: { ...signIn.body, ...(answer.body as object | null) } });
    const outcome = changed.ok ? await publishCardSession(lock, { ...signIn, body: changed.body }) : changed.outcome;
    return outcome.ok ? { ok: true } : changeFailed(false);
  } finally {
    lock.release();
  }
}

/** The older session stays as it is. */
export function abandonMigration(): void {
  const dropped = takeHeld();
  if (dropped) void appAuthFetch('/logout', { body: { refresh_token: dropped.signIn.body.refresh_token } });
}
