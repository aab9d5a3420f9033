import type { Ask } from '../area';
import { refuse } from '../http/refuse';
import type { Person } from '../people';
import { grantsOf } from './grant';
import { type Session, refuseEnded, sessionsOf } from './session';
import { readToken } from './token';

export interface Caller {
  readonly person: Person;
  readonly session: Session;
  /** Somebody else looks at the app as this person. */
  readonly viewing: boolean;
}

/** The bearer token, unless it is the public key that also stands under `apikey`. */
export function bearerOf({ headers }: Pick<Ask, 'headers'>): string | undefined {
  const [, token] = /^Bearer (.+)$/.exec(headers['authorization'] ?? '') ?? [];
  return token === headers['apikey'] ? undefined : token;
}

/** Who asks; refuses a call without a valid token. */
export function callerOf(ask: Pick<Ask, 'headers' | 'state'>): Caller {
  const { state } = ask;
  const token = bearerOf(ask);
  if (!token) return refuse(401, 'not_authenticated');
  const claims = readToken(token);
  // a token of an earlier run counts as expired: the phone tries to renew it and learns that its session is gone
  if (!claims || claims.exp * 1000 <= state.now()) return refuse(401, 'token_expired');
  const grant = grantsOf(state).get(claims.sid);
  const session = sessionsOf(state).get(grant?.owner ?? claims.sid);
  const person = state.people.get(grant?.viewed ?? session?.employee ?? '');
  if (!session || !person) return refuse(401, 'token_expired');
  if (session.verdict) return refuseEnded(session.employee, session.verdict);
  return { person, session, viewing: Boolean(grant) };
}

export function mayWrite({ person, viewing }: Caller): void {
  if (viewing) refuse(403, 'forbidden', { reason: 'view_only' });
  if (person.mustChangePassword) refuse(403, 'forbidden', { reason: 'must_change_pw' });
}
