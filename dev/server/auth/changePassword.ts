import { type Ask, type State, perState } from '../area';
import { type FieldError, refuse, refuseFields } from '../http/refuse';
import { open, signedIn } from '../http/route';
import { hashPassword, isPassword } from './password';
import { type Session, graceUntil, refuseEnded, rotate, sessionByRefresh, sessionsOf, tokenPair } from './session';
import { forgetFailures, noteFailure, refuseThrottled } from './throttle';

const MIN_LENGTH = 6;
const BASE = '/functions/v1/app-auth/change-password';

interface Done {
  readonly session: string;
  readonly oldRefreshToken: string;
  readonly passwordHash: string;
}

/** Changes that were made, by client UUID: the answer may have been lost. */
const doneOf = perState(() => new Map<string, Done>());

function pairAgain(state: State, session: Session) {
  const mustChange = state.people.get(session.employee)?.mustChangePassword ?? false;
  return {
    ...tokenPair(state, session),
    must_change_pw: mustChange,
    session: { offline_grace_until: graceUntil(state) },
  };
}

function passwordFaults(current: string, next: string, hash: string): FieldError[] {
  const faults: FieldError[] = [];
  if (!current) faults.push({ field: 'current_password', code: 'required' });
  else if (!isPassword(current, hash)) faults.push({ field: 'current_password', code: 'wrong' });
  if (Array.from(next).length < MIN_LENGTH) faults.push({ field: 'new_password', code: 'too_short' });
  else if (next === current) faults.push({ field: 'new_password', code: 'same_as_current' });
  return faults;
}

const change = signedIn(
  'POST',
  BASE,
  ({ state, body, caller: { person, session, viewing } }) => {
    const { client_uuid: uuid, current_password: current, new_password: next } = body;
    if (viewing) refuse(403, 'forbidden', { reason: 'view_only' });
    if (typeof uuid !== 'string' || typeof current !== 'string' || typeof next !== 'string')
      return refuse(400, 'bad_request');
    const done = doneOf(state).get(uuid);
    if (done) {
      if (done.session !== session.id || !isPassword(next, done.passwordHash))
        refuse(400, 'bad_request', { reason: 'client_uuid_reused' });
      return { body: pairAgain(state, session) };
    }
    refuseThrottled(state, person.id);
    const faults = passwordFaults(current, next, person.passwordHash);
    if (faults.some(({ code }) => code === 'wrong')) noteFailure(state, person.id);
    if (faults.length > 0) refuseFields(faults);
    forgetFailures(state, person.id);
    person.passwordHash = hashPassword(next);
    person.mustChangePassword = false;
    doneOf(state).set(uuid, {
      session: session.id,
      oldRefreshToken: session.refreshToken,
      passwordHash: person.passwordHash,
    });
    rotate(state, session);
    session.replaced = null;
    return { body: pairAgain(state, session) };
  },
  { reads: true },
);

/** The pair of a change whose answer never arrived; the phone proves itself with the refresh token from before. */
function resume({ state, body }: Ask) {
  const done = doneOf(state).get(String(body['client_uuid']));
  const session = done && sessionsOf(state).get(done.session);
  const proven =
    session?.device === body['device_id'] &&
    (done?.oldRefreshToken === body['refresh_token'] || sessionByRefresh(state, body['refresh_token']) === session);
  if (!session || !proven) return refuse(404, 'not_found');
  if (session.verdict) return refuseEnded(session.employee, session.verdict);
  return { body: pairAgain(state, session) };
}

export const changePasswordRoutes = [change, open('POST', `${BASE}/resume`, resume)];
