/*
 * Works targets back from what was sold, so that each seller or brand ends up at a chosen share of
 * its target. Channel orders lead to the employees' targets and the company's own invoices to
 * those by brand. Both go through `targetsFor`, which spreads the total over the products in
 * proportion to their sales.
 */
import { TARGETS_FROM } from '../../../../src/core/format/periods';
import { CARDEVA, DERMALIN, GASTERA, idOf } from '../../people';
import { by, sum } from '../by';
import { firstDayOf, monthsIn } from '../calendar';
import { NEW_SKU, type Product, productOf, productsOf } from '../products';
import type { Invoice, InvoiceLine, TargetRecord } from '../records';
import { channelOrders } from './channelOrders';
import { erpInvoices } from './erpInvoices';
import { seeded } from './seeded';

/** What each will have reached at a month's end. */
const SELLERS = new Map([
  [1003, 1.08],
  [1011, 0.95],
  [1062, 0.8],
  [1007, 0.55],
  [1008, 1.2],
  [1009, 1.2],
]);
const BRANDS = new Map([
  [CARDEVA, 1.08],
  [GASTERA, 1.07],
  [DERMALIN, 0.75],
]);

const deliveredIn = (invoices: readonly Invoice[]) =>
  invoices.flatMap(({ lines }) => lines).filter(({ missed }) => !missed);

/** Targets by product that the lines reach by that much. The new product has none: others carry what is given of it. */
function targetsFor(
  products: readonly Product[],
  lines: readonly InvoiceLine[],
  reached: number,
  valueOf: (line: InvoiceLine) => number,
) {
  const own = lines.filter(({ sku }) => products.includes(productOf(sku)));
  const planned = own.filter(({ sku }) => sku !== NEW_SKU);
  // With 1100 sold, 100 of it the new product, and 1.1 to be reached, the scale is 1100 / 1000 /
  // 1.1 = 1. The other products then get 1000 as their target, and 1100 is 1.1 times that. Without
  // planned lines the result is an empty map.
  const scale = planned.length > 0 ? sum(own, valueOf) / sum(planned, valueOf) / reached : 0;
  const bySku = by(planned, ({ sku }) => sku);
  return new Map([...bySku].map(([sku, same]) => [sku, Math.round(sum(same, valueOf) * scale)]));
}

export const sampleTargets = seeded((state): readonly TargetRecord[] => {
  const records: TargetRecord[] = [
    { holder: CARDEVA.id, sku: 'CARD-5', scope: 'standing', month: TARGETS_FROM, pieces: 100 },
  ];
  for (const month of monthsIn({ from: TARGETS_FROM, to: firstDayOf(state) })) {
    const orders = by(channelOrders(state, month), ({ seller }) => seller);
    for (const [no, reached] of SELLERS) {
      const holder = idOf(no);
      const products = productsOf(state.people.get(holder)?.brands ?? []);
      // The new product is dropped beforehand, so here the scale is simply 1 / reached: 108 pieces
      // at 1.08 make a target of 100.
      const lines = deliveredIn(orders.get(holder) ?? []).filter((line) => line.sku !== NEW_SKU);
      for (const [sku, pieces] of targetsFor(products, lines, reached, (line) => line.pieces)) {
        // Dermalin is planned month by month, so its next month is not set
        const scope = productOf(sku).brand === DERMALIN.id ? 'month' : 'standing';
        // A later standing record takes over from an earlier one of the same product. A month
        // without orders adds none, so the earlier one goes on.
        records.push({ holder, sku, scope, month, pieces });
      }
    }
  }
  return records;
});

export interface ErpTarget {
  readonly sku: string;
  readonly brand: string;
  readonly pieces: number;
  readonly value: number;
}

export const sampleErpTargets = seeded((state, month: string): readonly ErpTarget[] => {
  const lines = deliveredIn(erpInvoices(state, month));
  return [...BRANDS].flatMap(([brand, reached]) => {
    const products = productsOf([brand]);
    const values = targetsFor(products, lines, reached, ({ pieces, price }) => pieces * price);
    // Pieces and value are scaled and rounded apart, so a value need not equal pieces times price.
    const pieces = targetsFor(products, lines, reached, (line) => line.pieces);
    return [...values].map(([sku, value]) => ({ sku, brand: brand.id, pieces: pieces.get(sku) ?? 0, value }));
  });
});
