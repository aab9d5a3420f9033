import { addDays } from '../../../../src/core/format/days';
import { idOf } from '../../people';
import { firstDayOf, monthOf, workdayFrom, workdayUpTo } from '../calendar';
import { PRODUCTS, type Product, productsOf } from '../products';
import type { Client } from '../records';
import { diceOf } from './dice';
import { SAMPLES, WAITING } from './sampleClients';
import { KARRAR_GONE_DAYS } from './sampleVisits';
import { seeded } from './seeded';

/** A pharmacy, and its habits of ordering. */
export interface Buyer {
  readonly no: number;
  readonly client: Client;
  readonly seller: { readonly id: string; readonly since: string } | null;
  readonly products: readonly Product[];
  /** Days between its orders. */
  readonly rhythm: number;
  /** The days of its first and last order, if it began or ended in the ledger's time. */
  readonly from?: string;
  readonly to?: string;
}

const KARRAR = 1060;
/** Days since the last order, by the pharmacy's place on its seller's list. */
const SILENT = new Map([
  [24, 35],
  [25, 35],
  [26, 35],
  [27, 80],
  [28, 80],
]);
const NEWEST = 29;

export const buyersOf = seeded((state): readonly Buyer[] => {
  const first = firstDayOf(state);
  return SAMPLES.filter(({ client }) => client.kind === 'pharmacy').map(({ no, client, holders: [holder], rank }) => {
    const person = holder ? state.people.get(idOf(holder)) : undefined;
    const silent = Math.max(person ? (SILENT.get(rank) ?? 0) : 0, holder === KARRAR ? KARRAR_GONE_DAYS : 0);
    const isNew = person && rank === NEWEST && !silent;
    // nobody has taken it on yet, so its orders are still to come
    const from = no === WAITING ? addDays(first, 7) : isNew ? `${monthOf(first)}-01` : undefined;
    return {
      no,
      client,
      seller: person ? { id: person.id, since: person.startedOn } : null,
      products: person ? productsOf(person.brands) : PRODUCTS,
      rhythm: no === 22 ? 7 : diceOf('rhythm', no).between(7, 21),
      from: from && workdayFrom(from),
      to: silent ? workdayUpTo(addDays(first, -silent)) : undefined,
    };
  });
});
