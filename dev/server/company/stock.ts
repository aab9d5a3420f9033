import { addDays } from '../../../src/core/format/days';
import type { State } from '../area';
import { dayAt, monthAt } from '../sampleTime';
import { by, sum } from './by';
import { type LineFilter, linesOf } from './ledger';
import { DEPOTS, type Store } from './places';
import { PRODUCTS } from './products';

const MONTH_DAYS = 30;
/** Nobody takes a batch that expires sooner. */
export const SELL_BY_DAYS = 120;

/** Pieces a month by product, in the last three closed months. */
function ratesOf(state: State, filter: Pick<LineFilter, 'source' | 'depot' | 'provinces'>): (sku: string) => number {
  const lines = by(
    linesOf(state, { ...filter, months: [-3, -2, -1].map((shift) => monthAt(state, shift)) }),
    ({ sku }) => sku,
  );
  return (sku) => sum(lines.get(sku) ?? [], ({ pieces }) => pieces) / 3;
}

export interface Batch {
  readonly batch: string;
  readonly store: Store;
  readonly pieces: number;
  readonly expiry: string;
  readonly hold: 'analysis' | 'sticker' | 'damaged' | null;
}

export interface Stock {
  readonly sku: string;
  readonly perMonth: number;
  /** Neither expired nor held. */
  readonly sellable: number;
  readonly batches: readonly Batch[];
}

const COVER_DAYS = new Map([
  ['GAST-SUSP', 9],
  ['CARD-20', 18],
  ['DERM-15', 24],
  ['CARD-XR', 28],
  ['DERM-30', 210],
]);
/** A third batch: days to its expiry, its size in months of sales, and why it is held. */
const ODD_BATCHES = new Map<string, readonly [number, number, Batch['hold']]>([
  ['GAST-CHEW', [-12, 0.1, null]],
  ['DERM-LOT', [20, 0.2, null]],
  ['DERM-30', [150, 3, null]],
  ['CARD-5', [600, 0.5, 'analysis']],
  ['CARD-10', [540, 0.3, 'sticker']],
  ['GAST-40', [480, 0.05, 'damaged']],
]);

/** What lies in the company's two stores. It follows the sales, so it lasts as long on any day. */
export function companyStockOf(state: State): readonly Stock[] {
  const today = dayAt(state);
  const rateOf = ratesOf(state, { source: 'erp' });
  return PRODUCTS.map(({ sku }, at) => {
    const perMonth = rateOf(sku);
    const batch = (n: number, store: Store, pieces: number, days: number, hold: Batch['hold'] = null): Batch => ({
      batch: `${sku}-S${n}`,
      store,
      pieces,
      expiry: addDays(today, days),
      hold,
    });
    const [days, months, hold] = ODD_BATCHES.get(sku) ?? [];
    const odd = days && months ? [batch(3, 10, Math.round(perMonth * months), days, hold)] : [];
    const sellable = Math.round((perMonth * (COVER_DAYS.get(sku) ?? 75 + 5 * at)) / MONTH_DAYS);
    const rest = sellable - sum(odd, (each) => (each.hold || each.expiry < today ? 0 : each.pieces));
    const north = Math.round(rest / 5);
    return {
      sku,
      perMonth,
      sellable,
      batches: [batch(1, 10, rest - north, 520 + 10 * at), batch(2, 20, north, 640), ...odd],
    };
  });
}

export interface DepotStock {
  readonly depot: string;
  readonly reportedOn: string;
  readonly items: readonly { readonly sku: string; readonly pieces: number; readonly perMonth: number }[];
}

/** Months of cover where they are not the usual: out in Baghdad, low, overstocked. */
const DEPOT_COVER = new Map([
  ['dijla/GAST-SUSP', 0],
  ['rafidain/GAST-SUSP', 0],
  ['shatt/CARD-20', 0.3],
  ['shimal/DERM-30', 9],
]);
/** Pieces that lie where nobody orders them. */
const STRANDED = new Map([['furat/GAST-40', 240]]);

/** What the depots last reported. Each counts for its own province only, so Najaf has no figures. */
export function depotStockOf(state: State): readonly DepotStock[] {
  return DEPOTS.map(({ key }) => {
    const rateOf = ratesOf(state, { source: 'channel', depot: key });
    const items = PRODUCTS.map(({ sku }, at) => {
      const perMonth = rateOf(sku);
      const cover = DEPOT_COVER.get(`${key}/${sku}`) ?? 1.5 + (at % 4) / 2;
      return { sku, perMonth, pieces: STRANDED.get(`${key}/${sku}`) ?? Math.round(perMonth * cover) };
    });
    return {
      depot: key,
      reportedOn: dayAt(state, key === 'babil' ? -9 : -1),
      items: items.filter(({ pieces, perMonth }) => pieces > 0 || perMonth > 0),
    };
  });
}
