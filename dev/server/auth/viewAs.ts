import { randomUUID } from 'node:crypto';

import type { Ask, State } from '../area';
import { refuse } from '../http/refuse';
import { open, signedIn } from '../http/route';
import { isOwner } from '../people';
import type { Caller } from './caller';
import { type Grant, grantsOf } from './grant';
import { secret, sessionsOf } from './session';
import { AUDIENCE, mintToken } from './token';

const GRANT_MS = 60 * 60_000;
const BASE = '/functions/v1/app-auth/view-as';

function mayView({ person, viewing }: Caller): void {
  if (viewing || !isOwner(person)) refuse(403, 'forbidden');
}

function viewToken(state: State, grant: Grant): string {
  const until = Math.min(state.now() + state.settings.accessTokenMs, grant.until);
  return mintToken({ sub: grant.viewed, aud: AUDIENCE, exp: Math.floor(until / 1000), sid: grant.id });
}

function grantOf({ state, body }: Ask): Grant | undefined {
  const grant = grantsOf(state).get(String(body['grant_id']));
  return grant?.secret === body['grant_secret'] ? grant : undefined;
}

export const viewAsRoutes = [
  signedIn('GET', `${BASE}/people`, ({ state, caller, query }) => {
    mayView(caller);
    const text = (query.get('q') ?? '').trim().toLowerCase();
    const people = [...state.people.values()]
      .filter((person) => person.id !== caller.person.id && !person.blocked)
      .filter(({ no, name }) => [String(no), name.ar, name.en.toLowerCase()].some((part) => part.includes(text)))
      .map(({ id, no, name, job }) => ({
        id,
        name_ar: name.ar,
        name_en: name.en,
        display_name: name.ar,
        job_title: job.en,
        job_title_ar: job.ar,
        employee_code: `T-${no}`,
      }));
    return { body: { people } };
  }),
  signedIn(
    'POST',
    `${BASE}/start`,
    ({ state, caller, body }) => {
      mayView(caller);
      const viewed = state.people.get(String(body['employee_id']));
      if (!viewed) return refuse(404, 'not_found');
      const grant: Grant = {
        id: randomUUID(),
        secret: secret(),
        owner: caller.session.id,
        viewed: viewed.id,
        until: state.now() + GRANT_MS,
      };
      grantsOf(state).set(grant.id, grant);
      return {
        body: {
          access_token: viewToken(state, grant),
          grant_id: grant.id,
          grant_secret: grant.secret,
          expires_at: new Date(grant.until).toISOString(),
        },
      };
    },
    { reads: true },
  ),
  open('POST', `${BASE}/renew`, (ask) => {
    const grant = grantOf(ask);
    const owner = grant && sessionsOf(ask.state).get(grant.owner);
    if (!grant || !owner || owner.verdict || grant.until <= ask.state.now()) return refuse(401, 'grant_ended');
    return { body: { access_token: viewToken(ask.state, grant) } };
  }),
  open('POST', `${BASE}/end`, (ask) => {
    const grant = grantOf(ask);
    if (grant) grantsOf(ask.state).delete(grant.id);
    return { status: 204 };
  }),
];
