import { randomBytes, randomUUID } from 'node:crypto';

import { type Json, type State, perState } from '../area';
import { refuse } from '../http/refuse';
import type { Person, Verdict } from '../people';
import { AUDIENCE, mintToken } from './token';

export interface Session {
  readonly id: string;
  readonly employee: string;
  readonly device: string;
  readonly legacy: boolean;
  refreshToken: string;
  replaced: { readonly token: string; readonly until: number } | null;
  verdict: Verdict | null;
}

export const sessionsOf = perState(() => new Map<string, Session>());

export const secret = () => randomBytes(24).toString('base64url');

export function openSession(state: State, person: Person, device: string, legacy = false): Session {
  const session: Session = {
    id: randomUUID(),
    employee: person.id,
    device,
    legacy,
    refreshToken: secret(),
    replaced: null,
    verdict: null,
  };
  sessionsOf(state).set(session.id, session);
  return session;
}

export function accessToken(state: State, session: Session): string {
  const exp = Math.floor((state.now() + state.settings.accessTokenMs) / 1000);
  const [repId] = state.people.get(session.employee)?.legacyIds ?? [];
  return session.legacy
    ? mintToken({ app_user: { rep_id: repId ?? session.employee }, exp, sid: session.id })
    : mintToken({ sub: session.employee, aud: AUDIENCE, exp, sid: session.id });
}

export function tokenPair(state: State, session: Session): Json {
  return { access_token: accessToken(state, session), refresh_token: session.refreshToken };
}

export function graceUntil(state: State): string {
  return new Date(state.now() + state.settings.graceMs).toISOString();
}

/** The session that a refresh token opens: the current one, or the one before it for a short while. */
export function sessionByRefresh(state: State, token: unknown): Session | undefined {
  if (typeof token !== 'string' || !token) return undefined;
  return [...sessionsOf(state).values()].find(
    ({ refreshToken, replaced }) =>
      refreshToken === token || (replaced?.token === token && replaced.until > state.now()),
  );
}

export function rotate(state: State, session: Session): void {
  session.replaced = { token: session.refreshToken, until: state.now() + state.settings.refreshOverlapMs };
  session.refreshToken = secret();
}

export function refuseEnded(employee: string, verdict: Verdict): never {
  return refuse(401, 'session_revoked', { ...verdict, employee_id: employee });
}
