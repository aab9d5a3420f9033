/*
 * Turns the stock reported by depots into the answers on a brand's supplier stock. Each exported
 * function starts from stockLines, which joins every depot item with its product and gives it one
 * kind: stranded, out, low, overstock or fine. The other helpers then filter by kind, group by
 * supplier or product, and add up pieces and value. Money passes through inMoney with the slice.
 * Nothing is stored between calls, so each answer is worked out afresh from the slice's state.
 */
import { by, sum } from '../../company/by';
import { instantOn } from '../../company/calendar';
import { DEPOTS, PROVINCES } from '../../company/places';
import { productOf, PRODUCTS } from '../../company/products';
import { companyStockOf, depotStockOf } from '../../company/stock';
import { refuse } from '../../http/refuse';
import { DERMALIN } from '../../people';
import { dayAt } from '../../sampleTime';
import { inMoney, iqd } from '../blocks';
import { salesSettings } from '../settings';
import type { Slice } from '../slice';

/**
 * Divides a monthly rate into a daily one, whatever the calendar month.
 */
const MONTH_DAYS = 30;
const TOP_UP_MONTHS = 2;
/**
 * Both limits must be met, so cheap goods may lie long without being listed. 700 pieces that sell
 * 100 a month cover 7 months: at 5,000 dinars each they are worth 3,500,000 and count as
 * overstock, at 4,000 they are worth 2,800,000 and stay fine.
 */
const OVERSTOCK = { months: 6, dinars: 3_000_000 };
/**
 * The comparison is strict, so a report exactly seven days old is not yet stale.
 */
const OLD_REPORT_DAYS = 7;
const RUSUL = 1061;

const tenth = (n: number) => Math.round(10 * n) / 10;

/** One line for each product of the brand at each depot. */
function stockLines(slice: Slice) {
  const { state, brands, provinces } = slice;
  return depotStockOf(state).flatMap(({ depot, reportedOn, items }) => {
    // A depot key missing from DEPOTS refuses the whole request instead of dropping that depot's
    // stock unnoticed.
    const { key, name, province } = DEPOTS.find((each) => each.key === depot) ?? refuse(404, 'not_found');
    // Without a list of provinces every depot counts.
    if (provinces && !provinces.includes(province)) return [];
    return items
      .filter(({ sku }) => brands.includes(productOf(sku).brand))
      .map(({ sku, pieces, perMonth }) => {
        // Cover is in months. It is null when nothing sells, which avoids a division by zero and
        // keeps "no sales" apart from a cover of 0.
        const [product, cover] = [productOf(sku), perMonth > 0 ? pieces / perMonth : null];
        const isOver = (cover ?? 0) > OVERSTOCK.months && pieces * product.price >= OVERSTOCK.dinars;
        // The order of the tests matters. An item with no sales is stranded even when it has no
        // pieces, so out means that something which sells has run out. The kind rests on the
        // unrounded rate, while sells_per_month is rounded.
        return Object.assign(inMoney(slice, { value: iqd(pieces * product.price) }), {
          kind: cover === null ? 'stranded' : pieces === 0 ? 'out' : cover < 1 ? 'low' : isOver ? 'overstock' : 'fine',
          supplier: { key, name, province },
          sku_code: sku,
          name: product.name,
          sku_name: product.name,
          pieces,
          stranded_pieces: cover === null ? pieces : 0,
          sells_per_month: Math.round(perMonth),
          months_cover: cover === null ? null : tenth(cover),
          reported_at: instantOn(reportedOn, 20 * 60),
          stale: reportedOn < dayAt(state, -OLD_REPORT_DAYS),
        });
      });
  });
}
type StockLine = ReturnType<typeof stockLines>[number];

const ofKind = (lines: readonly StockLine[], ...kinds: string[]) => lines.filter(({ kind }) => kinds.includes(kind));
/**
 * Listed from the worst on, because groupOf takes the first kind that occurs as the group's worst.
 * Overstock is not an alert, so a group of overstock lines has a worst of null.
 */
const ALERTS = ['out', 'low', 'stranded'];
const piecesIn = (lines: readonly StockLine[]) => sum(lines, ({ pieces }) => pieces);
/**
 * The last parameter lets a caller value another quantity than the stock, as the top-up does with
 * toShip.
 */
const worth = (slice: Slice, lines: readonly StockLine[], pieces = (line: StockLine) => line.pieces) =>
  inMoney(slice, { value: iqd(sum(lines, (line) => pieces(line) * productOf(line.sku_code).price)) });

function headOf({ state, brands: [brand_id], provinces }: Slice) {
  // A stockAge in the settings wins over the default, which depends on the first brand of the
  // slice.
  const age = salesSettings(state).stockAge ?? (brand_id === DERMALIN.id ? 'delayed' : 'current');
  // Current data dates from yesterday and delayed data from four days ago; with never there is no
  // time at all.
  const vendaro_as_of = age === 'never' ? null : instantOn(dayAt(state, age === 'current' ? -1 : -4), 20 * 60);
  return {
    brand_id,
    province: provinces?.[0] ?? null,
    data_age: { state: age, vendaro_as_of, alpha_as_of: instantOn(dayAt(state, -1), 23 * 60) },
  };
}

/**
 * An empty list gives no supplier, a worst of null and zero counts, so a caller that may pass one
 * has to set the supplier itself.
 */
const groupOf = (slice: Slice, lines: readonly StockLine[]) => ({
  supplier: lines[0]?.supplier,
  worst: ALERTS.find((kind) => ofKind(lines, kind).length > 0) ?? null,
  ...Object.fromEntries(ALERTS.map((kind) => [kind, ofKind(lines, kind).length])),
  items: lines.length,
  pieces: piecesIn(lines),
  ...worth(slice, lines),
});

/**
 * A missing or unknown view falls back to shortage.
 */
const viewOf = (query: URLSearchParams) => (query.get('view') === 'overstock' ? 'overstock' : 'shortage');
const listedIn = (lines: readonly StockLine[], view: string) =>
  ofKind(lines, ...(view === 'overstock' ? [view] : ALERTS));
const bySupplier = (lines: readonly StockLine[]) => [...by(lines, ({ supplier }) => supplier.key).values()];
/**
 * Pieces that bring a depot up to two months of sales: at 40 a month with 25 in stock, 2 * 40 - 25
 * = 55. It is meant for lines that are out or low; a stranded line has no rate and would come out
 * negative.
 */
const toShip = (line: StockLine) => TOP_UP_MONTHS * line.sells_per_month - line.pieces;

/** Grouped by supplier for all provinces, line by line for one. */
export function supplierStock(slice: Slice, query: URLSearchParams) {
  const [lines, view] = [stockLines(slice), viewOf(query)];
  // Stranded lines are alerts too, but they stay out of the top-up because they do not sell.
  const short = ofKind(lines, 'out', 'low');
  // The company's own stock is narrowed by brand only, so a chosen province does not change these
  // figures.
  const own = companyStockOf(slice.state).filter(({ sku }) => slice.brands.includes(productOf(sku).brand));
  return {
    ...headOf(slice),
    view,
    topup: { pieces: sum(short, toShip), suppliers: bySupplier(short).length, ...worth(slice, short, toShip) },
    kpis: {
      units_at_suppliers: piecesIn(lines),
      suppliers_covered: bySupplier(lines).length,
      out: ofKind(lines, 'out').length,
      low: ofKind(lines, 'low').length,
      stranded_units: piecesIn(ofKind(lines, 'stranded')),
      our_sellable_units: sum(own, ({ sellable }) => sellable),
      under_analysis_units: sum(
        own.flatMap(({ batches }) => batches),
        ({ hold, pieces }) => (hold === 'analysis' ? pieces : 0),
      ),
    },
    alerts: listedIn(lines, 'shortage'),
    overstock: listedIn(lines, 'overstock'),
    suppliers: slice.provinces ? null : bySupplier(listedIn(lines, view)).map((group) => groupOf(slice, group)),
    by_product: [...by(lines, ({ sku_code }) => sku_code)].map(([sku_code, all]) => {
      // Adds the rounded rates of the lines. A sum of 0 gives a cover of null further down instead
      // of a division by zero.
      const rate = sum(all, (line) => line.sells_per_month);
      const [out_at, low_at] = [ofKind(all, 'out').length, ofKind(all, 'low').length];
      return {
        sku_code,
        name: productOf(sku_code).name,
        out_at,
        low_at,
        pieces: piecesIn(all),
        months_cover: rate ? tenth(piecesIn(all) / rate) : null,
      };
    }),
  };
}

export function supplierStockProduct(slice: Slice, code: string) {
  // The brand is checked along with the code, so a product of another brand is not found. A
  // product that no depot holds still answers, with empty rows.
  const { name } =
    PRODUCTS.find(({ sku, brand }) => sku === code && slice.brands.includes(brand)) ?? refuse(404, 'not_found');
  return {
    ...headOf(slice),
    sku_code: code,
    name,
    rows: stockLines(slice).filter(({ sku_code }) => sku_code === code),
  };
}

export function supplierStockSupplier(slice: Slice, query: URLSearchParams) {
  // All lines of the supplier are kept beside the listed ones, so a supplier with nothing in the
  // chosen view still answers with its name and no rows. Only one without a line in the slice is
  // not found. The counts and the value cover the listed rows alone.
  const all = stockLines(slice).filter(({ supplier }) => supplier.key === query.get('key'));
  const rows = listedIn(all, viewOf(query));
  return {
    ...headOf(slice),
    ...groupOf(slice, rows),
    supplier: (all[0] ?? refuse(404, 'not_found')).supplier,
    view: viewOf(query),
    rows,
  };
}

export function vendaroAlerts(slice: Slice) {
  const { state, person } = slice;
  if (person.no === RUSUL) return { hidden: true };
  const lines = stockLines(slice);
  const perDay = (own: readonly StockLine[]) => sum(own, (line) => line.sells_per_month) / MONTH_DAYS;
  // 15 pieces at 60 a month sell at 2 a day and last 7.5 days, shown as 8.
  const daysOf = (line: StockLine) => Math.round(line.pieces / perDay([line]));
  // Each call builds new item objects, so the callers below may add fields to them with
  // Object.assign.
  const products = (listed: readonly StockLine[]) =>
    [...by(listed, ({ sku_code }) => sku_code)].map(([item_id, own]) => ({
      item: { item_id, item_name: productOf(item_id).name.en },
      own,
    }));
  const distributor = (line: StockLine) => ({
    distributor_name: line.supplier.name.ar,
    city_name: PROVINCES[line.supplier.province].ar,
  });
  // what does not sell, or lies too long, is what expires
  const old = ofKind(lines, 'stranded', 'overstock');
  // The lines carry no expiry date, so one is set by kind: 70 days ahead for stranded stock and
  // 150 for overstock. A product with both therefore shows the stranded date as its soonest.
  const expiryOf = ({ kind }: StockLine) => dayAt(state, kind === 'stranded' ? 70 : 150);
  // The first two products with a fine line, in the order of the stock lines.
  const offers = products(ofKind(lines, 'fine')).slice(0, 2);
  const { vendaro_as_of: at } = headOf(slice).data_age;
  return {
    money_visible: slice.money,
    updated: { stock_alerts: at, expiry: at, offers: at },
    summary: {
      out_count: ofKind(lines, 'out').length,
      running_out_count: ofKind(lines, 'low').length,
      expiring_count: old.length,
      offers_count: offers.length,
      lost_pieces_per_day: perDay(ofKind(lines, 'out')),
      ...inMoney(slice, { expiring_value: worth(slice, old).value }),
    },
    running_out: products(ofKind(lines, 'out', 'low')).map(({ item, own }) =>
      Object.assign(item, {
        out_count: ofKind(own, 'out').length,
        alert_count: ofKind(own, 'low').length,
        soonest_run_out: dayAt(state, Math.min(...own.map(daysOf))),
        pieces_per_day: perDay(own),
        distributors: own.map((line) =>
          Object.assign(distributor(line), {
            status: line.kind,
            days_of_cover: daysOf(line),
            stock: line.pieces,
            daily_sales_30_days: perDay([line]),
          }),
        ),
      }),
    ),
    expiring: products(old).map(({ item, own }) =>
      Object.assign(item, worth(slice, own), {
        total_qty: piecesIn(own),
        soonest_expiry: own.map(expiryOf).toSorted()[0],
        distributors: own.map((line) =>
          Object.assign(distributor(line), { nearest_expiry_date: expiryOf(line), quantity: line.pieces }),
        ),
      }),
    ),
    offers: offers.map(({ item, own }) =>
      Object.assign(item, {
        offers: own
          .slice(0, 1)
          .map((line) => Object.assign(distributor(line), { start_date: dayAt(state, -6), offer_text: '10 + 1' })),
      }),
    ),
  };
}
