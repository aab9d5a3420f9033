import { isDeepStrictEqual } from 'node:util';

import { type ChangeResult, type Json, type Mutation, type State, perState } from '../area';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';

/** A change that was applied. */
interface Write {
  readonly employee: string;
  readonly client_uuid: string;
  readonly type: string;
  readonly expected_version: number | null;
  readonly payload: Json;
  readonly result: ChangeResult;
}

/** By employee and client UUID, in the order in which they were applied. */
export const writesOf = perState(() => new Map<string, Write>());

function mutationOf(type: string, state: State): Mutation {
  const mutation = state.areas.map((area) => area.mutations?.[type]).find(Boolean);
  if (!mutation || state.settings.unserved.has(type)) return refuse(400, 'type_not_supported', { type });
  return mutation;
}

export const mutationRoute = signedIn('POST', '/mutations', ({ state, body, caller: { person } }) => {
  const { client_uuid: uuid, type, payload = {}, expected_version: version = null } = body;
  if (typeof uuid !== 'string' || typeof type !== 'string' || typeof payload !== 'object' || payload === null)
    return refuse(400, 'bad_request', {}, 'client_uuid, type and payload are needed');
  if (version !== null && typeof version !== 'number')
    return refuse(400, 'bad_request', {}, 'expected_version is a number or null');

  const asked = { type, expected_version: version, payload: payload as Json };
  const key = `${person.id}/${uuid}`;
  const known = writesOf(state).get(key);
  if (known) {
    const { type: knownType, expected_version, payload: knownPayload, result } = known;
    if (isDeepStrictEqual(asked, { type: knownType, expected_version, payload: knownPayload }))
      return { body: { result } };
    refuse(400, 'bad_request', { reason: 'client_uuid_reused' });
  }
  const createdAtClient = typeof body['created_at_client'] === 'string' ? body['created_at_client'] : null;
  const change = { type, payload: asked.payload, expectedVersion: version, clientUuid: uuid, createdAtClient };
  const result = mutationOf(type, state)(change, person, state);
  writesOf(state).set(key, { employee: person.id, client_uuid: uuid, ...asked, result });
  return { body: { result } };
});
