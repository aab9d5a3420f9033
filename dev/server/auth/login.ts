import type { Ask, State } from '../area';
import { refuse } from '../http/refuse';
import { open } from '../http/route';
import { type Person, foldPhone } from '../people';
import { hashPassword, isPassword } from './password';
import { graceUntil, openSession, refuseEnded, rotate, sessionByRefresh, sessionsOf, tokenPair } from './session';
import { forgetFailures, noteFailure, refuseThrottled } from './throttle';

const BASE = '/functions/v1/app-auth';

/** Compared when nobody has the number, so that the answer takes as long as for a wrong password. */
const NOBODY = hashPassword('nobody');

function personByLogin(state: State, identifier: string, password: string): Person {
  const phone = foldPhone(identifier);
  refuseThrottled(state, phone);
  const person = [...state.people.values()].find((each) => each.phone === phone);
  if (!isPassword(password, person?.passwordHash ?? NOBODY) || !person) {
    noteFailure(state, phone);
    return refuse(401, 'invalid_credentials');
  }
  forgetFailures(state, phone);
  return person;
}

function login({ state, body }: Ask) {
  const { identifier, password, device_id: device } = body;
  if (typeof identifier !== 'string' || typeof password !== 'string' || typeof device !== 'string')
    return refuse(400, 'bad_request', {}, 'identifier, password and device_id are needed');
  const person = personByLogin(state, identifier, password);
  if (person.blocked) refuseEnded(person.id, person.blocked);
  return {
    body: {
      employee_id: person.id,
      ...tokenPair(state, openSession(state, person, device)),
      must_change_pw: person.mustChangePassword,
      preferred_language: person.language,
      session: { offline_grace_until: graceUntil(state) },
    },
  };
}

/** The token before the last one gives the current pair again: its answer may have been lost on the way. */
function refresh({ state, body }: Ask) {
  const session = sessionByRefresh(state, body['refresh_token']);
  if (!session) return refuse(401, 'refresh_invalid');
  if (session.verdict) return refuseEnded(session.employee, session.verdict);
  if (session.refreshToken === body['refresh_token']) rotate(state, session);
  return { body: tokenPair(state, session) };
}

export const loginRoutes = [
  open('POST', `${BASE}/login`, login),
  open('POST', `${BASE}/refresh`, refresh),
  open('POST', `${BASE}/logout`, ({ state, body }) => {
    const session = sessionByRefresh(state, body['refresh_token']);
    if (session) sessionsOf(state).delete(session.id);
    return { status: 204 };
  }),
];
