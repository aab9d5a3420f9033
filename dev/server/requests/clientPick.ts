import { areasOf, findClients, listOf } from '../company/clients';
import { signedIn } from '../http/route';

const MOST = 30;

/** The company's clients for forms that name one, the caller's own first. */
export const clientPickRoute = signedIn('GET', '/field/client-pick', ({ state, query, caller: { person } }) => {
  const own = new Set(listOf(state, person.id));
  const found = findClients(state, query.get('q') ?? '').toSorted((a, b) => Number(own.has(b)) - Number(own.has(a)));
  const items = found.slice(0, MOST).map(({ id, name, arabic_name, area_id, over_warning }) => ({
    client_id: id,
    name: arabic_name ?? name,
    area: areasOf(state).get(area_id ?? 0)?.name.ar ?? null,
    over_warning,
  }));
  return { body: { items } };
});
