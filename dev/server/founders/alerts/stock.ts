/*
 * Finds products about to run out and batches close to their last day of sale. Both rest on
 * rateOf, the daily sales of a product in a store. runoutsOf and sellSoonOf choose the cases and
 * return plain figures; the two finders turn those into alerts with an impact, evidence and
 * suggested moves. The stores are judged separately, and a product that runs out gives one alert,
 * for the store that is empty first.
 */
import { addDays, dayDiff } from '../../../../src/core/format/days';
import type { State } from '../../area';
import { sum } from '../../company/by';
import { daysIn } from '../../company/calendar';
import { linesOf } from '../../company/ledger';
import type { Store } from '../../company/places';
import { productOf } from '../../company/products';
import { companyStockOf, SELL_BY_DAYS, type Stock } from '../../company/stock';
import { onOrderOf } from '../../purchasing/onOrder';
import { dayAt, monthAt } from '../../sampleTime';
import { type Finder, type Found, perStoreOf } from './alert';

const WARN_DAYS = 30;
const URGENT_DAYS = 14;
const SELL_SOON_DAYS = 60;
const CHART_DAYS = 30;
const QUARTER_DAYS = 90;

/** Pieces that a store sells of it a day, in the last three closed months. */
function rateOf(state: State, sku: string, store: Store): number {
  // The sum is divided by a fixed 90 days, whatever the length of the three months: 270 pieces
  // make 3 a day.
  const months = [-3, -2, -1].map((shift) => monthAt(state, shift));
  return sum(linesOf(state, { source: 'erp', months, store, skus: [sku] }), ({ pieces }) => pieces) / QUARTER_DAYS;
}

const tenths = (value: number) => Math.round(10 * value) / 10;

/** How a store stands with a product today. */
export function standingOf(state: State, { sku, batches }: Stock, store: Store) {
  const today = dayAt(state);
  const own = batches.filter((batch) => batch.store === store && !batch.hold && batch.expiry >= today);
  const on_hand = sum(own, ({ pieces }) => pieces);
  const daily = rateOf(state, sku, store);
  // days_left is worked out from the exact rate, since a slow product may show 0.0 a day and still
  // have sales. null means that nothing sells, which is not the same as 0, an empty shelf.
  return { on_hand, daily_sales: tenths(daily), days_left: daily > 0 ? Math.round(on_hand / daily) : null };
}

/** What lay in both stores at the end of each day: today's stock and what was sold since. */
function stockBefore(state: State, { sku, sellable }: Stock) {
  // Works backwards from today: with 50 left, 6 sold today and 4 yesterday, yesterday ended with
  // 56 and the day before with 60.
  const [from, to] = [dayAt(state, -CHART_DAYS), dayAt(state)];
  const lines = linesOf(state, { source: 'erp', from, to, skus: [sku] });
  return daysIn({ from, to }).map((d) => ({
    d,
    v: sellable + sum(lines, ({ invoice, pieces }) => (invoice.day > d ? pieces : 0)),
  }));
}

/** What runs out within a month, by the store that is empty first, and the next shipment of it. */
export const runoutsOf = (state: State) =>
  companyStockOf(state).flatMap((stock) => {
    const stores = perStoreOf((store) => standingOf(state, stock, store));
    // A store without sales counts as lasting for ever, so the other one is chosen. On a tie it is
    // 10; if neither sells, days is null and the product is skipped below.
    const store: Store = (stores[10].days_left ?? Infinity) <= (stores[20].days_left ?? Infinity) ? 10 : 20;
    const days = stores[store].days_left;
    if (days === null || days >= WARN_DAYS) return [];
    // Order lines without an expected day are passed over, as no gap can be worked out from them.
    // Among the rest the first in the list is taken.
    const po = onOrderOf(state).find((line) => line.sku === stock.sku && line.expectedOn !== null);
    return [{ stock, stores, store, days, po }];
  });

export const runningOut: Finder = (state, lang) =>
  runoutsOf(state).map(({ stock, stores, store, days, po }): Found => {
    const { daily_sales: daily } = stores[store];
    const { sku } = stock;
    const [today, { name, price }] = [dayAt(state), productOf(sku)];
    const emptyFrom = addDays(today, days);
    // The days between running out and the shipment: empty in 5 days with goods due in 12 makes 7,
    // and at 3 a day 21 pieces are missing. Without a shipment, or with one that comes in time, it
    // is 0.
    const empty = po?.expectedOn && po.expectedOn > emptyFrom ? dayDiff(emptyFrom, po.expectedOn) : 0;
    const missing = Math.round(empty * daily);
    const other = store === 10 ? 20 : 10;
    // Half of what the other store has beyond this one's days: 40 days against 10 at 2 a day
    // leaves 30 pieces to move. If the other store sells nothing, the product is 0 and no move is
    // offered.
    const spare = Math.round(((stores[other].days_left ?? 0) - days) * stores[other].daily_sales * 0.5);
    return {
      id: `stock-${sku}`,
      kind: 'stock_runout',
      severity: days <= URGENT_DAYS ? 1 : 2,
      facts: {
        item_name: name[lang],
        store,
        days_left: days,
        next_po_days: po?.expectedOn ? dayDiff(today, po.expectedOn) : null,
      },
      impact: Math.round(daily * WARN_DAYS * price),
      since: dayAt(state, days - WARN_DAYS),
      evidence: () => ({
        stores,
        series: stockBefore(state, stock),
        next_po: po && { date: po.expectedOn, qty: po.pieces, no: po.number },
        ...(empty > 0 && { empty_from: emptyFrom, empty_to: po?.expectedOn, cost_iqd: missing * price }),
        moves: [
          ...(missing > 0 ? [{ kind: 'air_ship', params: { qty: missing, until: po?.expectedOn } }] : []),
          { kind: 'cap_orders', params: { qty: Math.max(1, Math.round(daily)), days } },
          ...(spare > 0 ? [{ kind: 'move_stock', params: { qty: spare, from_store: other } }] : []),
        ],
      }),
    };
  });

/** Batches that nobody takes any more in some weeks. */
export const sellSoonOf = (state: State) =>
  companyStockOf(state).flatMap(({ sku, batches }) =>
    batches.flatMap((batch) => {
      const sellBy = addDays(batch.expiry, -SELL_BY_DAYS);
      const days = dayDiff(dayAt(state), sellBy);
      // Both ends count: a batch is listed from 60 days before its last day of sale up to that day
      // itself.
      return batch.hold || batch.pieces === 0 || days < 0 || days > SELL_SOON_DAYS
        ? []
        : [{ ...batch, sku, sellBy, days }];
    }),
  );

export const toSellSoon: Finder = (state, lang) =>
  sellSoonOf(state).map(({ sku, batch, store, pieces, expiry, sellBy, days }): Found => {
    const { name, price } = productOf(sku);
    // At 1.5 a day and 20 days to go, 30 pieces should sell; of 50 pieces, 20 are then over. The
    // store's whole rate is credited to this one batch.
    const expected = Math.round(rateOf(state, sku, store) * days);
    const over = Math.max(0, pieces - expected);
    return {
      id: `batch-${batch}`,
      kind: 'expiry_sellby',
      severity: 2,
      facts: { item_name: name[lang], store, sell_by: sellBy, exp_date: expiry, qty_left: pieces },
      impact: over * price,
      since: dayAt(state, days - SELL_SOON_DAYS),
      evidence: () => ({
        stores: { [store]: { qty_left: pieces, expected_sales: expected, sell_by: sellBy } },
        cost_iqd: over * price,
        moves: [
          ...(over > 0 ? [{ kind: 'offer', params: { qty: over } }] : []),
          { kind: 'supplier_return', params: {} },
        ],
      }),
    };
  });
