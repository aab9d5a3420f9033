/*
 * Makes one large sample answer when the module loads, then times three pieces of work on it:
 * parsing it, building and searching the pharmacy rows, and grouping the orders by day. The last
 * two start from a body that was parsed beforehand, so the parse is not part of their times. It
 * stands first in both pairs instead, as the measure to hold them against.
 */
import { viewContext } from '@/core/format/viewContext';
import { parseRepBody } from '@/features/sales/channel/data/channelSchemas';
import { repOrderDaysVM, repPharmacyRowsVM, searched } from '@/features/sales/channel/model/repDetailRows';
import { installAreas } from '@/shell/areas';

import { type Figure, median, pair, timeOf } from '../measure';

const name = (n: number) => ({ ar: `صيدلية ${n}`, en: `Pharmacy ${n}` });
const items = [1, 2, 3].map((n) => ({ sku_code: `S-${n}`, name: name(n), pieces: 6 }));
/**
 * The 2,000 orders spread evenly: 100 on each of the 20 days from 2026-12-10 to 2026-12-29, and 50
 * for each of the 40 pharmacies, which agrees with their `orders`.
 */
const answer = {
  employee_id: 'e',
  pharmacies: Array.from({ length: 40 }, (_, n) => ({
    pharmacy_key: `p${n}`,
    name: name(n),
    pieces: n,
    orders: 50,
    items,
  })),
  orders: Array.from({ length: 2000 }, (_, n) => ({
    order_id: n,
    date: `2026-12-${10 + (n % 20)}`,
    pharmacy: name(n % 40),
    pieces: 18,
    items,
  })),
};

/** A representative's page with 2,000 orders: what a letter in the search and the tab of orders cost, beside reading it once. */
export async function figures(): Promise<Figure[]> {
  installAreas();
  const [ctx, body] = [viewContext(Date.now()), parseRepBody(answer)];
  if (!body) throw new Error('the sample does not parse');
  const usual = (work: () => unknown) => median(Array.from({ length: 30 }, () => timeOf(work)).slice(10));
  const parse = usual(() => parseRepBody(answer));
  // The rows are built again in each run, so the time covers them as well as the search.
  const letter = usual(() => searched(repPharmacyRowsVM(ctx, body, { money: true, chip: 'all', sort: 'pieces' }), '1'));
  const orders = usual(() => repOrderDaysVM(ctx, body, { chip: 'all' }));
  return [
    ...pair('ms', ['parse a page with 2,000 orders', 'a letter in its search'], [parse, letter]),
    ...pair('ms', ['parse it', 'group its orders by day'], [parse, orders]),
  ];
}
