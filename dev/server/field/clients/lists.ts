import { productsOf } from '../../company/products';
import type { Client } from '../../company/records';
import { SPECIALITIES } from '../../company/specialities';
import type { Person } from '../../people';
import { fieldRoute } from '../fieldRoute';
import { cardOf } from './card';
import { attrsOf, byDistanceFrom, distanceOf, knownClient, listingFor, liveClients, named, nearOf } from './listing';

const NEAR_M = 2000;

const productList = ({ brands }: Person) =>
  brands.flatMap((brand) =>
    productsOf([brand]).map(({ sku, name }) => ({
      sku_code: sku,
      name: name.en,
      brand_id: brand.id,
      brand: brand.name.en,
      category: brand.name.en,
    })),
  );

export const listRoutes = [
  fieldRoute('GET', '/field/specialities', () => ({ body: { items: SPECIALITIES } })),
  fieldRoute('GET', '/field/products', ({ caller }) => ({ body: { products: productList(caller.person) } })),

  fieldRoute('GET', '/field/offline-pack', ({ state, query, caller: { person } }) => {
    const { clients, rowOf } = listingFor(state, person, query.get('lang') === 'en' ? 'en' : 'ar');
    const rows = clients.map((client) =>
      Object.assign(rowOf(client), { attrs: attrsOf(state).get(client.id) ?? null }),
    );
    return { body: { clients: rows, specialities: SPECIALITIES, products: productList(person) } };
  }),

  fieldRoute('GET', '/field/my-clients', (ask) => {
    const { state, query, caller } = ask;
    const [q, near, areas] = [query.get('q'), nearOf(ask), query.get('area')?.split(',').map(Number)];
    const limit = Math.min(Number(query.get('limit')) || 80, 200);
    const { own, rowOf } = listingFor(state, caller.person);
    const fitting = named(liveClients(state), q).filter(({ area_id }) => !areas || areas.includes(area_id ?? 0));
    const rows = (keep: (client: Client) => unknown) =>
      fitting
        .filter(keep)
        .toSorted(byDistanceFrom(near))
        .slice(0, limit)
        .map((client) => Object.assign(rowOf(client), { distance_m: distanceOf(client, near) }));
    return {
      body: {
        near: rows((client) => (distanceOf(client, near) ?? Infinity) <= NEAR_M),
        mine: rows(({ id }) => own.has(id)),
        found: rows(() => q),
      },
    };
  }),

  fieldRoute('GET', '/field/my-clients/:id', (ask, { id }) => ({
    body: cardOf(ask, ask.caller.person, knownClient(ask.state, id)),
  })),
];
