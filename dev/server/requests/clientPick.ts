import type { State } from '../area';
import { areasOf, findClients, listOf } from '../company/clients';
import type { Client } from '../company/records';
import { signedIn } from '../http/route';
import type { Person } from '../people';

const MOST = 30;

/** The company's clients by name, the caller's own first. */
export function clientsFor(state: State, person: Person, words: string): readonly Client[] {
  const own = new Set(listOf(state, person.id));
  return findClients(state, words).toSorted((a, b) => Number(own.has(b)) - Number(own.has(a)));
}

/** For forms that name a client. */
export const clientPickRoute = signedIn('GET', '/field/client-pick', ({ state, query, caller: { person } }) => {
  const found = clientsFor(state, person, query.get('q') ?? '');
  const items = found.slice(0, MOST).map(({ id, name, arabic_name, area_id, over_warning }) => ({
    client_id: id,
    name: arabic_name ?? name,
    area: areasOf(state).get(area_id ?? 0)?.name.ar ?? null,
    over_warning,
  }));
  return { body: { items } };
});
