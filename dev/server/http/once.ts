import { type State, perState } from '../area';
import type { Person } from '../people';
import { refuseFields } from './refuse';

const answersOf = perState(() => new Map<string, unknown>());

/** Makes something once for a client UUID: a repeat gets the first answer. A refusal uses no UUID up. */
export function once<T>(state: State, caller: Pick<Person, 'id'>, clientUuid: unknown, make: () => T): T {
  if (typeof clientUuid !== 'string' || !clientUuid) return refuseFields([{ field: 'client_uuid', code: 'required' }]);
  const answers = answersOf(state);
  const key = `${caller.id}/${clientUuid}`;
  if (!answers.has(key)) answers.set(key, make());
  return answers.get(key) as T;
}
