/*
 * Serves the client directory in steps, so that a phone fetches only what changed since its last
 * cursor. changesOf compares the clients with a log kept per state and gives each difference the
 * next number. The route returns the entries above the cursor, page by page. fillClients enlarges
 * the same map of clients for trying out a big company.
 */
import { type State, perState } from '../../area';
import { clientIdOf } from '../../company/clientId';
import { areasOf, clientsOf } from '../../company/clients';
import type { Client } from '../../company/records';
import { clientTypeOf } from '../clientType';
import { fieldRoute } from '../fieldRoute';
import { GEOFENCE_M, areaOf, specialityOf } from './listing';

interface Entry {
  readonly id: string;
  /** Null once it is gone. */
  readonly client: Client | null;
  /**
   * Grows with every logged change and serves as the cursor. A client that changes again gets a
   * new number, and its old one disappears.
   */
  readonly change: number;
}

const logOf = perState(() => ({ count: 0, entries: new Map<string, Entry>() }));

/** Oldest first. A changed client is a new record, so whoever changes one need not tell. */
function changesOf(state: State): Entry[] {
  const [log, clients] = [logOf(state), clientsOf(state)];
  // Takes the ids of the log as well, so that a client removed from the map is noticed.
  for (const id of new Set([...clients.keys(), ...log.entries.keys()])) {
    const record = clients.get(id);
    // A merged client counts as gone, although its record is still there.
    const client = record && !record.merged_into ? record : null;
    // Compares the objects themselves. A record changed in place would go unnoticed.
    if (log.entries.get(id)?.client === client) continue;
    // Setting an existing key keeps its old place in a Map. Deleting it first moves the entry to
    // the end, and the paging needs this order by change.
    log.entries.delete(id);
    log.entries.set(id, { id, client, change: ++log.count });
  }
  return [...log.entries.values()];
}

/**
 * A row has no field names, so the position gives each value its meaning. Adding or moving one
 * changes what readers get.
 */
const rowOf = (state: State, client: Client) => [
  client.id,
  client.name,
  client.arabic_name,
  client.kind,
  clientTypeOf(client),
  specialityOf(client)?.ar ?? client.speciality,
  areaOf(state, client)?.ar ?? null,
  client.lat,
  client.lng,
  client.class,
  GEOFENCE_M,
];

export const directoryRoute = fieldRoute('GET', '/field/client-directory', ({ state, query }) => {
  // Has to run before the count is read below, since it may raise it.
  const changes = changesOf(state);
  // A missing or unreadable cursor becomes 0, which asks for everything.
  const asked = Number(query.get('since')) || 0;
  // a phone may have its cursor from before a reset
  const since = asked > logOf(state).count ? 0 : asked;
  const newer = changes.filter(({ change }) => change > since);
  const page = newer.slice(0, Math.min(Number(query.get('limit')) || 5000, 5000));
  // The cursor is the last change on this page, not the newest of all, so the next call goes on
  // from there. With changes 1 to 12,000 and no cursor, the first page ends at 5000 and more is
  // true. An empty page gives the cursor back.
  return {
    body: {
      cursor: String(page.at(-1)?.change ?? since),
      rows: page.flatMap(({ client }) => (client ? [rowOf(state, client)] : [])),
      gone: page.flatMap(({ id, client }) => (client ? [] : id)),
      more: newer.length > page.length,
    },
  };
});

/** Adds clients that nobody holds, until there are so many. Their names are mixed from the samples'. */
export function fillClients(state: State, count: number): void {
  const clients = clientsOf(state);
  const models = [...clients.values()].filter(({ arabic_name }) => arabic_name);
  const areas = [...areasOf(state).values()];
  // Starts at the present size, so nothing happens when there are enough clients already.
  for (let no = clients.size; no < count; no++) {
    // The second name moves on by 7 models after each full round, which varies the pairs. With 10
    // models, number 23 takes models 3 and 4.
    const [model, other] = [
      models[no % models.length],
      models[(Math.floor(no / models.length) * 7) % models.length],
    ] as [Client, Client];
    const area = areas[no % areas.length] ?? { id: null, province: 'BG', lat: 0, lng: 0 };
    // Adds the second word of the other name to the whole of the first.
    const mixed = (own: string | null, second: string | null) => `${own} ${second?.split(' ')[1]}`;
    const id = clientIdOf(100_000 + no);
    // What is not replaced here, such as the class, comes from the model. The position is spread
    // around the area's by about 0.05 degrees at most, and it is the same on each run because it
    // depends only on the number.
    clients.set(id, {
      ...model,
      id,
      name: mixed(model.name, other.name),
      arabic_name: mixed(model.arabic_name, other.arabic_name),
      phone: null,
      area_id: area.id,
      province_code: area.province,
      lat: area.lat + (((no * 7919) % 2000) - 1000) / 2e4,
      lng: area.lng + (((no * 104_729) % 1999) - 1000) / 2e4,
      clinics: [],
      cust_acc: null,
      merged_into: null,
    });
  }
}
