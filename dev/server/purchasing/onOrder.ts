import type { State } from '../area';
import { sum } from '../company/by';
import { productOf } from '../company/products';
import { deskOf } from './desk';
import type { Order } from './records';

/** What the supplier is paid for a piece, in dollars. */
const costOf = (sku: string): number => Math.round(productOf(sku).price / 26) / 100;

export const unitsOf = ({ items }: Order): number => sum(items, ({ quantity }) => quantity);
export const valueOf = ({ items }: Order): number =>
  Math.round(sum(items, ({ sku, quantity }) => quantity * costOf(sku)));

export const isUnderWay = ({ status }: Order): boolean => status !== 'delivered' && status !== 'cancelled';

export interface OnOrder {
  readonly sku: string;
  readonly pieces: number;
  readonly dollars: number;
  /** The order's number and status. */
  readonly number: string;
  readonly status: string;
  readonly orderedOn: string;
  /** The day at the border; null while nothing is shipped. */
  readonly expectedOn: string | null;
}

/** For other areas: a line for each product of each order that is neither delivered nor cancelled. */
export const onOrderOf = (state: State): OnOrder[] =>
  deskOf(state)
    .orders.filter(isUnderWay)
    .flatMap(({ items, number, status, dates }) =>
      items.map(({ sku, quantity }) => ({
        sku,
        pieces: quantity,
        dollars: Math.round(quantity * costOf(sku)),
        number,
        status,
        orderedOn: dates['po_date']!,
        expectedOn: dates['eta_trebel'] ?? null,
      })),
    );
