import type { State } from '../../area';
import { by } from '../../company/by';
import { total } from '../../company/ledger';
import { productName } from '../../company/products';
import type { Client } from '../../company/records';
import { visitsOf } from '../../company/visits';
import { BRANDS, type Person, personOf } from '../../people';
import { dayAt } from '../../sampleTime';
import { fieldRoute } from '../fieldRoute';
import { channelLines } from './channel';
import { isDone, isLeader, knownClient } from './listing';
import { stagesOf } from './profileRecords';
import { isSale } from './purchases';

const brandName = (brand: string): string => BRANDS.find(({ id }) => id === brand)?.name.en ?? brand;

/** Of twelve months, newest first. */
function ordersOf(state: State, client: Client) {
  const orders = by(channelLines(state, client, 365).filter(isSale), ({ invoice }) => invoice.no);
  return [...orders.values()].toReversed().map((lines) => ({
    date: lines[0]?.invoice.day,
    brands: [...new Set(lines.map(({ brand }) => brandName(brand)))],
    pieces: total(lines).pieces,
    lines: lines.map(({ sku, brand, pieces }) => ({ item: productName(sku), brand: brandName(brand), qty: pieces })),
  }));
}

const counted = (names: readonly string[]) =>
  [...by(names, (name) => name)].map(([name, all]) => ({ name, n: all.length })).toSorted((a, b) => b.n - a.n);

/** The last 90 days. As in the file's history, a leader sees everybody's visits and anybody else their own. */
function reportOf(state: State, person: Person, client: Client) {
  const full = isLeader(state, person);
  const visits = visitsOf(state, { client: client.id, from: dayAt(state, -89) }).filter(
    (visit) => isDone(visit) && (full || visit.rep_id === person.id),
  );
  const scored = (...scores: number[]) => visits.filter((visit) => scores.includes(visit.doctor_reaction ?? 0)).length;
  return {
    full_history: full,
    visits: visits.length,
    reps: counted(visits.map(({ rep_id }) => personOf(state, rep_id).name.ar)),
    products: counted(visits.flatMap(({ products_discussed }) => products_discussed.map(productName))),
    reactions: { negative: scored(1, 2), neutral: scored(3), positive: scored(4, 5) },
    adoption: BRANDS.flatMap(({ id, name }) => {
      const stage = stagesOf(state).get(`${client.id}/${id}`);
      return stage === undefined ? [] : { brand: name.en, stage };
    }),
  };
}

export const summaryRoutes = [
  fieldRoute('GET', '/field/clients/:id/vendaro-orders', ({ state }, { id }) => ({
    body: { orders: ordersOf(state, knownClient(state, id)) },
  })),
  fieldRoute('GET', '/field/clients/:id/report', ({ state, caller }, { id }) => ({
    body: reportOf(state, caller.person, knownClient(state, id)),
  })),
];
