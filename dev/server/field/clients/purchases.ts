/*
 * Works out from delivered channel orders how regularly a pharmacy buys each product and whether
 * the next order is due. skuReader loads a year of lines and the depot stock once, then returns a
 * function that rates the products for one client. The overview of all due pharmacies and the page
 * of a single one both use it, so their statuses agree. The person's brands limit which products
 * are seen.
 */
import { dayDiff } from '../../../../src/core/format/days';
import type { Ask, State } from '../../area';
import { by, sum } from '../../company/by';
import { nowOf } from '../../company/calendar';
import { clientOf, listOf } from '../../company/clients';
import { type Line, linesOf } from '../../company/ledger';
import { DEPOTS, PROVINCES } from '../../company/places';
import { productsOf } from '../../company/products';
import type { Client } from '../../company/records';
import { type DepotStock, depotStockOf } from '../../company/stock';
import { refuse } from '../../http/refuse';
import type { Brand, Person } from '../../people';
import { dayAt } from '../../sampleTime';
import { fieldRoute } from '../fieldRoute';
import { areaOf, knownClient } from './listing';

/** What pharmacies were delivered in the last days, with what came back, by client. */
export const orderedSince = (state: State, days: number): Map<string | undefined, Line[]> =>
  by(
    linesOf(state, { source: 'channel', from: dayAt(state, -days) }),
    ({ invoice }) => clientOf(state, invoice.customer)?.id,
  );

export const isSale = ({ invoice }: Line): boolean => invoice.status !== 'return';
const depotName = (key: string | null) => DEPOTS.find((depot) => depot.key === key)?.name.ar ?? null;

/** The depots of the client's province that have the product; null where none reports. */
function holding(stock: readonly DepotStock[], { province_code: province }: Client, sku: string): string[] | null {
  const local = stock.filter(({ depot }) => DEPOTS.some((each) => each.key === depot && each.province === province));
  const has = ({ items }: DepotStock) => items.some((item) => item.sku === sku && item.pieces > 0);
  // An empty list means that local depots report and none has the product, which callers treat
  // differently from null.
  return local.length > 0 ? local.filter(has).map(({ depot }) => depot) : null;
}

/**
 * With a gap of 20 days, an order is active at 19 days since the last, due from 20 to 60, and lost
 * from 61. A gap of 5 is raised to 14, so it is lost after 42. The limit for lost is capped at 120
 * days, so a gap above 120 goes from active straight to lost.
 */
function statusOf(buyDays: number, since: number, gap: number | null): string {
  const usual = Math.max(14, gap ?? 0);
  // Fewer than three buying days are too few for a rhythm, so such a product is not called due.
  if (buyDays < 3) return since > 120 ? 'lost' : 'active';
  if (since > Math.min(3 * usual, 120)) return 'lost';
  return since >= usual ? 'due' : 'active';
}

/** A year of each product's rhythm, for any client. */
function skuReader(state: State, brands: readonly Brand[]) {
  // Loaded outside the returned function, so that rating many pharmacies does not read the ledger
  // and stock again for each one.
  const [ordered, stock, today] = [orderedSince(state, 365), depotStockOf(state), dayAt(state)];
  return (client: Client) =>
    productsOf(brands).map(({ sku, name, brand }) => {
      const lines = (ordered.get(client.id) ?? []).filter((line) => line.sku === sku && isSale(line));
      // Several invoices on one day count as one buying day.
      const days = [...new Set(lines.map(({ invoice }) => invoice.day))].toSorted();
      // The default for "first" only satisfies the type: without a day, "last" is undefined and
      // the gap is not calculated.
      const [first = today, last] = [days[0], days.at(-1)];
      const since = last ? dayDiff(last, today) : null;
      // The mean distance between buying days: purchases on days 1, 11 and 31 give 30 / 2 = 15.
      const gap = last && days.length > 1 ? Math.round(dayDiff(first, last) / (days.length - 1)) : null;
      const status = since === null ? 'never' : statusOf(days.length, since, gap);
      // "due" becomes "due_no_stock" only for an empty list of depots; where stock is unknown, it
      // stays "due". The pieces are an average per buying day, and the fallback of 1 avoids
      // dividing by zero for a product not bought.
      return {
        key: sku,
        item: name.en,
        brand_id: brand,
        status: status === 'due' && holding(stock, client, sku)?.length === 0 ? 'due_no_stock' : status,
        last_day: last ?? null,
        days_since: since,
        buy_days: days.length,
        gap,
        pieces: Math.round(sum(lines, ({ pieces }) => pieces) / (days.length || 1)),
      };
    });
}

function easyOrders({ state, query }: Ask, person: Person) {
  const pharmacies = listOf(state, person.id).filter(({ kind }) => kind === 'pharmacy');
  if (pharmacies.length === 0) refuse(403, 'forbidden');
  const wanted = query.get('brand_ids')?.split(',');
  // The query can only narrow the person's own brands, not add to them.
  const skusOf = skuReader(
    state,
    person.brands.filter(({ id }) => !wanted || wanted.includes(id)),
  );
  return pharmacies.flatMap((client) => {
    const { id, name, arabic_name, lat, lng } = client;
    const statuses = by(skusOf(client), ({ status }) => status);
    const [due = [], out = []] = [statuses.get('due'), statuses.get('due_no_stock')];
    // Only items that can be delivered count towards the pieces.
    const figures = { due: due.length, due_no_stock: out.length, pieces: sum(due, ({ pieces }) => pieces) };
    const area = areaOf(state, client)?.ar ?? null;
    // Due items go first, so those out of stock show only when fewer than three are due.
    const top = [...due, ...out].slice(0, 3).map(({ key, item, status }) => ({ key, item, status }));
    return due.length + out.length > 0
      ? Object.assign({ client_id: id, name, arabic_name, area, lat, lng, top }, figures)
      : [];
  });
}

export const purchaseRoutes = [
  fieldRoute('GET', '/field/easy-orders', (ask) => ({
    body: { pharmacies: easyOrders(ask, ask.caller.person), as_of: nowOf(ask.state) },
  })),
  fieldRoute('GET', '/field/reorder-pack', (ask) => ({ body: { rows: easyOrders(ask, ask.caller.person) } })),

  fieldRoute('GET', '/field/clients/:id/skus', ({ state, caller: { person } }, { id }) => {
    const client = knownClient(state, id);
    const items = client.kind === 'pharmacy' ? skuReader(state, person.brands)(client) : [];
    const brands = person.brands.map((brand) => ({ id: brand.id, name: brand.name.en }));
    return { body: { items, brands, as_of: nowOf(state) } };
  }),

  fieldRoute('GET', '/field/clients/:id/skus/history', ({ state, query, caller: { person } }, { id }) => {
    const client = knownClient(state, id);
    const { sku } =
      productsOf(person.brands).find((each) => each.sku === query.get('item')) ?? refuse(404, 'not_found');
    // The same filter as in skuReader, so the timeline shows the purchases that the status was
    // worked out from.
    const lines = (orderedSince(state, 365).get(client.id) ?? []).filter((line) => line.sku === sku && isSale(line));
    // Null and empty must stay apart here: stock_known tells the page whether an empty stock list
    // means "none left" or "no report".
    const depots = holding(depotStockOf(state), client, sku);
    return {
      body: {
        timeline: lines
          .toReversed()
          .map(({ invoice, pieces }) => ({ date: invoice.day, pieces, depot: depotName(invoice.depot) })),
        province: PROVINCES[client.province_code].ar,
        stock_known: depots !== null,
        stock: (depots ?? []).map((depot) => ({ depot: depotName(depot) })),
      },
    };
  }),
];
