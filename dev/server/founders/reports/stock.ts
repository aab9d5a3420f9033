/*
 * Lists three things by item and store, as of today: stock about to run out, batches to sell soon
 * and stock that lasts too long. The first two come from the stock alerts, so report and alerts
 * follow one rule; the third is picked here from the standing of each product in each store. The
 * page and the workbook are made from the same three lists.
 */
import { dayDiff } from '../../../../src/core/format/days';
import type { State } from '../../area';
import { productOf } from '../../company/products';
import { companyStockOf } from '../../company/stock';
import { dayAt } from '../../sampleTime';
import { runoutsOf, sellSoonOf, standingOf } from '../alerts/stock';
import type { Asked, FoundersReport, Lang } from './report';
import { sayIn } from './words';

/** Enough for half a year. */
const OVERSTOCK_DAYS = 180;

/**
 * The fields that rows of all three lists begin with; the workbook relies on them for its first
 * two columns.
 */
const headOf = (sku: string, store: 10 | 20, lang: Lang) => ({
  item_no: sku,
  item_name: productOf(sku).name[lang],
  store,
});

/**
 * The fewest days left come first.
 */
function runout({ state, lang }: Asked) {
  return runoutsOf(state)
    .toSorted((a, b) => a.days - b.days)
    .map(({ stock, store, days, po }) => {
      // An order expected three days ago gives -3: it is marked overdue and its days become null,
      // so no negative number is sent. One expected today gives 0 and is not late. With no order,
      // or one without a date, the days are null and nothing is overdue.
      const due = po?.expectedOn ? dayDiff(dayAt(state), po.expectedOn) : null;
      const isLate = due !== null && due < 0;
      return Object.assign(headOf(stock.sku, store, lang), {
        days_left: days,
        next_po_days: isLate ? null : due,
        next_po_qty: po?.pieces ?? null,
        next_po_overdue: isLate,
      });
    });
}

const expiry = ({ state, lang }: Asked) =>
  sellSoonOf(state).map(({ sku, store, batch, pieces, sellBy, expiry: exp_date }) =>
    Object.assign(headOf(sku, store, lang), { batch, qty_left: pieces, sell_by: sellBy, exp_date }),
  );

const overstockIn = (state: State) =>
  companyStockOf(state).flatMap((stock) =>
    ([10, 20] as const).flatMap((store) => {
      const { on_hand, days_left: days } = standingOf(state, stock, store);
      // Days of null mean that no cover is known, so the item is left out. The limit itself is not
      // over it: 180 days is left out, 181 is in.
      return days !== null && days > OVERSTOCK_DAYS ? [{ sku: stock.sku, store, on_hand, days }] : [];
    }),
  );

const overstock = ({ state, lang }: Asked) =>
  overstockIn(state).map(({ sku, store, on_hand, days }) =>
    Object.assign(headOf(sku, store, lang), { on_hand, days_cover: days }),
  );

/**
 * It has no `periods`, so `askedOf` falls back to those of today.
 */
export const stock: FoundersReport = {
  key: 'stock',
  sources: ['alpha', 'stock'],
  body: (asked) => ({ runout: runout(asked), expiry: expiry(asked), overstock: overstock(asked) }),
  // Counts the alerts directly. `runout` and `expiry` make one row of each, so the counts match
  // the lists.
  hub: ({ state }) => ({ headline: { runout: runoutsOf(state).length, expiry: sellSoonOf(state).length } }),
  // A late shipment shows a word in the column of days, where the page has the separate
  // `next_po_overdue`.
  sheets(asked) {
    const { say, storeName } = sayIn(asked.lang);
    const item = { head: say('المادة', 'Item'), width: 28 };
    const store = { head: say('المخزن', 'Store') };
    return [
      {
        name: say('راح تخلص', 'Running out'),
        columns: [
          item,
          store,
          { head: say('أيام باقية', 'Days left') },
          { head: say('الشحنة الجاية (أيام)', 'Next shipment (days)') },
          { head: say('كميتها', 'Its quantity'), format: '#,##0' },
        ],
        rows: runout(asked).map((row) => [
          row.item_name,
          storeName(row.store),
          row.days_left,
          row.next_po_overdue ? say('متأخرة', 'late') : row.next_po_days,
          row.next_po_qty,
        ]),
      },
      {
        name: say('لازم تنباع قريب', 'To sell soon'),
        columns: [
          item,
          store,
          { head: say('الوجبة', 'Batch') },
          { head: say('الباقي', 'Left'), format: '#,##0' },
          { head: say('تنباع قبل', 'Sell by') },
        ],
        rows: expiry(asked).map((row) => [row.item_name, storeName(row.store), row.batch, row.qty_left, row.sell_by]),
      },
      {
        name: say('زايدة', 'Overstock'),
        columns: [
          item,
          store,
          { head: say('بالمخزن', 'In stock'), format: '#,##0' },
          { head: say('تكفي (أيام)', 'Lasts (days)') },
        ],
        rows: overstock(asked).map((row) => [row.item_name, storeName(row.store), row.on_hand, row.days_cover]),
      },
    ];
  },
};
