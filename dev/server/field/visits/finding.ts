import { areaOf, invalid, liveClients, named, shownName, specialityOf } from '../clients/listing';
import { clientTypeOf } from '../clientType';
import { fieldRoute } from '../fieldRoute';

export const findingRoutes = [
  fieldRoute('GET', '/field/client-search', ({ state, query }) => {
    const kind = query.get('kind');
    const found = named(liveClients(state), query.get('q')).filter((client) => !kind || client.kind === kind);
    const items = found.slice(0, 20).map((client) => ({
      client_id: client.id,
      name: shownName(client),
      closed: client.closed,
      speciality: specialityOf(client)?.ar ?? null,
      area: areaOf(state, client)?.ar ?? null,
    }));
    return { body: { items } };
  }),

  fieldRoute('GET', '/field/map-clients', ({ state, query }) => {
    const [south = NaN, west = NaN, north = NaN, east = NaN] = (query.get('bbox') ?? '').split(',').map(Number);
    if (!(south <= north && west <= east)) invalid('bbox');
    const inView = liveClients(state).filter(
      ({ lat, lng }) => lat !== null && lng !== null && lat >= south && lat <= north && lng >= west && lng <= east,
    );
    const items = inView.slice(0, Number(query.get('limit') ?? 600)).map((client) => {
      const { id, name, arabic_name, speciality, lat, lng } = client;
      return { id, name, arabic_name, client_type: clientTypeOf(client), speciality, lat, lng };
    });
    return { body: { items } };
  }),
];
