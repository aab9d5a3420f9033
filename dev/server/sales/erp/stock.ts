/*
 * Reports the company's stock on hand by product, batch and store, with totals by status and by
 * nearness of expiry. Everything is derived from one list of batches, already narrowed to the
 * brands, products and store of the slice, so rows and totals agree.
 */
import { by, sum } from '../../company/by';
import { STORES } from '../../company/places';
import { productOf } from '../../company/products';
import { companyStockOf } from '../../company/stock';
import { dayAt } from '../../sampleTime';
import type { Slice } from '../slice';
import { scopeOf } from './erpSlice';

const piecesOf = (batches: readonly { readonly on_hand: number }[]) => sum(batches, ({ on_hand }) => on_hand);

/** Today's stock, whatever the period and the province. */
export function stock(slice: Slice) {
  const { state, brands, skus, store } = slice;
  const today = dayAt(state);
  const products = companyStockOf(state).filter(
    ({ sku }) => brands.includes(productOf(sku).brand) && (skus?.includes(sku) ?? true),
  );
  // Empty batches are dropped first. Expiry is tested before the hold, so a held batch that has
  // expired counts as expired only. One that expires today is not expired yet.
  const batches = products.flatMap(({ sku, batches: all }) =>
    all
      .filter((batch) => batch.pieces > 0 && (!store || batch.store === store))
      .map(({ batch, pieces, expiry, hold, store: no }) => ({
        sku_code: sku,
        batch_no: batch,
        store: STORES[no],
        on_hand: pieces,
        expiry,
        hold,
        status: expiry < today ? 'expired' : hold ? 'on_hold' : 'sellable',
      })),
  );
  // Products left without a batch get no row. The earliest date comes first because sorting is by
  // text.
  const rows = [...by(batches, ({ sku_code }) => sku_code)].map(([sku_code, own]) => ({
    sku_code,
    name: productOf(sku_code).name,
    on_hand: piecesOf(own),
    batch_list: own,
    stores: [...by(own, (batch) => batch.store)].map(([name, there]) => ({ store: name, on_hand: piecesOf(there) })),
    nearest_expiry: own.map(({ expiry }) => expiry).toSorted()[0],
  }));
  // Each batch has exactly one status, so the three sums add up to on_hand.
  const that = (status: string) => piecesOf(batches.filter((batch) => batch.status === status));
  // Both ends are included and the windows overlap: a batch with 20 days left counts in the 30,
  // the 120 and the 183 days. Held batches count as well.
  const expiring = (days: number) => batches.filter(({ expiry }) => expiry >= today && expiry <= dayAt(state, days));
  const [first] = expiring(183).toSorted((a, b) => a.expiry.localeCompare(b.expiry));
  // The rate belongs to the whole company and not to a store, so with a store chosen it is 0 and
  // the cover becomes null. Otherwise 250 sellable pieces at 100 a month give 2.5.
  const perMonth = store ? 0 : sum(products, (each) => each.perMonth);
  const totals = {
    on_hand: piecesOf(batches),
    sellable: that('sellable'),
    on_hold: that('on_hold'),
    expired: that('expired'),
    expiring_30: piecesOf(expiring(30)),
    expiring_120: piecesOf(expiring(120)),
    expiring_6m: piecesOf(expiring(183)),
    expiring_soonest: first ? { sku_code: first.sku_code, batch_no: first.batch_no } : null,
    cover_months: perMonth > 0 ? Math.round((10 * that('sellable')) / perMonth) / 10 : null,
  };
  return { ...scopeOf(slice), rows, totals };
}
