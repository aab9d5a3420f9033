import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { servedCollections } from './bootstrap';

const LIMIT = { usual: 100, most: 500 };

export const syncRoute = signedIn(
  'GET',
  '/sync/:collection',
  ({ state, query, caller: { person } }, { collection }) => {
    if (!servedCollections(person, state).includes(collection)) refuse(404, 'not_found', { reason: 'not_served' });
    const asked = Number(query.get('limit') ?? LIMIT.usual);
    if (!Number.isInteger(asked) || asked < 1) refuse(400, 'bad_request', {}, 'limit is a whole number above 0');
    const limit = Math.min(asked, LIMIT.most);
    return { body: state.collections.page(collection, person.id, query.get('since') ?? '', limit) };
  },
);
