import type { Json, State } from '../../area';
import { by } from '../../company/by';
import { monthOf } from '../../company/calendar';
import { linesOf, total } from '../../company/ledger';
import { DEPOTS, PROVINCES } from '../../company/places';
import { productName, productOf } from '../../company/products';
import type { Client } from '../../company/records';
import { visitsOf } from '../../company/visits';
import { refuse } from '../../http/refuse';
import { type Person, personOf } from '../../people';
import { dayAt, monthAt } from '../../sampleTime';
import { fieldRoute } from '../fieldRoute';
import { fileRequest } from './changeRequests';
import { channelAccounts, channelLines } from './channel';
import {
  areaOf,
  byDistanceFrom,
  distanceOf,
  invalid,
  isDone,
  isLeader,
  knownClient,
  liveClients,
  named,
  pinOf,
  shownName,
} from './listing';
import { clientWrite } from './profile';
import { accountHolder, linkAccount, linkedTo, linksOf } from './profileRecords';
import { isSale, orderedSince } from './purchases';

const MOST_LINKS = 3;
const MOST_HITS = 20;

const accountIn = (state: State, { pharmacy_key: key }: Json): string =>
  channelAccounts(state).find(({ id }) => id === key)?.id ?? invalid('pharmacy_key');

/** Twelve months. A doctor's orders are those of the linked pharmacies. */
function visitsAndOrders(state: State, person: Person, client: Client, brand: string | null) {
  const months = Array.from({ length: 12 }, (_, at) => monthAt(state, at - 11));
  const from = `${months[0]}-01`;
  const brands = new Set(brand ? [brand] : person.brands.map(({ id }) => id));
  const orders = (client.kind === 'pharmacy' ? [client] : linkedTo(state, client)).flatMap((pharmacy) => {
    const lines = channelLines(state, pharmacy, 366).filter(
      (line) => isSale(line) && brands.has(line.brand) && line.invoice.day >= from,
    );
    return [...by(lines, ({ invoice }) => invoice.no).values()].map((own) => ({
      type: 'order',
      date: own[0]?.invoice.day ?? from,
      value: total(own).net,
      pharmacy: pharmacy === client ? null : shownName(pharmacy),
      products: own.map(({ sku }) => productOf(sku).name.en),
    }));
  });
  const visits = visitsOf(state, { client: client.id, from })
    .filter(isDone)
    .map(({ business_day: date, rep_id, products_discussed: products }) => ({
      type: 'visit',
      date,
      rep: personOf(state, rep_id).name.ar,
      products: products.map(productName),
    }));
  return {
    brands: person.brands.map(({ id, name }) => ({ id, name: name.en })),
    periods: months.map((month) => ({
      month,
      orders_value: orders.reduce((value, order) => value + (monthOf(order.date) === month ? order.value : 0), 0),
      visits: visits.filter(({ date }) => monthOf(date) === month).length,
    })),
    events: [...orders, ...visits].toSorted((a, b) => b.date.localeCompare(a.date)).slice(0, 40),
  };
}

/** From a doctor to pharmacies, and from a pharmacy to its accounts in the ordering channel. */
export const linkRoutes = [
  fieldRoute('GET', '/field/clients/:id/pharmacy-candidates', ({ state, query }, { id }) => {
    const client = knownClient(state, id);
    const [pin, linked, ordered] = [pinOf(client), new Set(linkedTo(state, client)), orderedSince(state, 90)];
    const pharmacies = liveClients(state).filter((each) => each.kind === 'pharmacy' && each !== client);
    const found = named(pharmacies, query.get('q'))
      .toSorted(byDistanceFrom(pin))
      .toSorted((a, b) => Number(linked.has(b)) - Number(linked.has(a)));
    const items = found.slice(0, MOST_HITS).map((each) => ({
      client_id: each.id,
      name: shownName(each),
      area: areaOf(state, each)?.ar ?? null,
      distance_m: distanceOf(each, pin),
      linked: linked.has(each),
      value_3m: ordered.has(each.id) ? total(ordered.get(each.id) ?? []).net : null,
    }));
    return { body: { items } };
  }),

  fieldRoute('POST', '/field/clients/:id/links', ({ state, body }, { id }) => {
    const [client, pharmacy] = [knownClient(state, id), knownClient(state, body['pharmacy_id'])];
    if (client.kind === 'pharmacy' || pharmacy.kind !== 'pharmacy') invalid('pharmacy_id');
    const others = linkedTo(state, client).filter((each) => each !== pharmacy);
    if (body['on'] === true && others.length >= MOST_LINKS) refuse(409, 'conflict', { state: 'max_3' });
    // it may have been made under the id of a twin
    for (const link of linksOf(state)) {
      const [a, b] = link.split('/').map((each) => knownClient(state, each));
      if (a === client && b === pharmacy) linksOf(state).delete(link);
    }
    if (body['on'] === true) linksOf(state).add(`${client.id}/${pharmacy.id}`);
    return { body: {} };
  }),

  fieldRoute('GET', '/field/clients/:id/visits-orders', ({ state, query, caller }, { id }) => ({
    body: visitsAndOrders(state, caller.person, knownClient(state, id), query.get('brand')),
  })),

  fieldRoute('GET', '/field/vendaro-warehouses', () => ({ body: { items: DEPOTS.map(({ name }) => name.ar) } })),

  fieldRoute('GET', '/field/clients/:id/vendaro', ({ state, query, caller }, { id }) => {
    const client = knownClient(state, id);
    const ordered = by(
      linesOf(state, { source: 'channel', from: dayAt(state, -365) }),
      ({ invoice }) => invoice.customer,
    );
    const found = named(channelAccounts(state), query.get('q')).toSorted(byDistanceFrom(pinOf(client)));
    const items = found.slice(0, MOST_HITS).map((account) => {
      const holder = accountHolder(state, account.id);
      return {
        pharmacy_key: account.id,
        name: shownName(account),
        province: PROVINCES[account.province_code].ar,
        value_12m: total(ordered.get(account.id) ?? []).net,
        linked_to: holder ? { this: holder.id === client.id, name: shownName(holder) } : null,
      };
    });
    return { body: { items, can_link: isLeader(state, caller.person) } };
  }),

  fieldRoute('POST', '/field/clients/:id/vendaro', ({ state, body, caller }, { id }) => {
    if (!isLeader(state, caller.person)) refuse(403, 'forbidden');
    linkAccount(state, knownClient(state, id), accountIn(state, body), body['on'] === true);
    return { body: {} };
  }),

  clientWrite('vendaro-ask', (state, person, client, body) => {
    const key = accountIn(state, body);
    const vendaro = { pharmacy_key: key, name: shownName(knownClient(state, key)), on: body['on'] === true };
    return { id: fileRequest(state, person, client, { kind: 'vendaro_link', changes: { vendaro }, old: {} }).id };
  }),
];
