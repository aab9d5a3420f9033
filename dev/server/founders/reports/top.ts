/*
 * Ranks pharmacies by the value of their channel orders in a period. `filterOf` reads the query,
 * `linesBy` filters the lines and groups them by pharmacy, and `rowsOf` applies the minimum, adds
 * up, sorts and numbers. The tiles add up the whole list, while the page cuts its rows and carries
 * their order lines only if the list is short. For a longer one, the route at the end gives the
 * lines of one pharmacy, through the same `linesBy`.
 */
import { oneOf } from '../../../../src/core/feature/parse';
import { by, sum } from '../../company/by';
import { clientOf } from '../../company/clients';
import { invoicesOf, type Line, linesIn } from '../../company/ledger';
import { AREAS, DEPOTS, PROVINCES, storeOf } from '../../company/places';
import { productOf, PRODUCTS } from '../../company/products';
import { BRANDS, type Words } from '../../people';
import { forFounders } from '../forFounders';
import { LONG_RULES } from '../period';
import { type Asked, askedOf, type FoundersReport, langOf } from './report';
import { clientName, sayIn } from './words';

/** In a month the sample pharmacies order for less than two millions. */
const MIN_IQD = 1_000_000;
/**
 * A limit for the page only: the tiles and the workbook take in the rows beyond it.
 */
const ROWS = 100;
/** The lines of a longer list are asked for one by one. */
const INLINE_ROWS = 20;
/**
 * The store that serves each region. An order belongs to the region whose store is that of its
 * province.
 */
const REGIONS = { baghdad: 10, kurdistan: 20 } as const;

/** A brand and an item are asked for by their names, in either language. */
const isCalled = ({ name }: { readonly name: Words }, asked: string | null) => name.ar === asked || name.en === asked;

/**
 * Here `store` is the name of a region, not a number as in the sales report. A brand or item whose
 * name matches nothing is undefined, which means no filter and not an empty list.
 */
function filterOf({ params }: Asked) {
  const store = oneOf(params.get('store'), ['baghdad', 'kurdistan'] as const);
  return {
    min: Number(params.get('min_iqd') ?? MIN_IQD),
    withCancelled: params.get('cancelled') === 'include',
    region: store,
    brand: BRANDS.find((brand) => isCalled(brand, params.get('brand'))),
    item: PRODUCTS.find((product) => isCalled(product, params.get('item'))),
  };
}

/** The lines that the filters leave, by pharmacy. */
function linesBy(asked: Asked) {
  const { state, period } = asked;
  const { region, brand, item } = filterOf(asked);
  // The region is a matter of the whole invoice, so it is tested before the lines are taken out.
  // Brand and item are tested line by line: an invoice for three products may leave just one here,
  // and the sums then cover that one alone.
  const lines = invoicesOf(state, { source: 'channel', from: period.from, to: period.to })
    .filter(({ province }) => !region || storeOf(province) === REGIONS[region])
    .flatMap(linesIn)
    .filter((line) => (!brand || line.brand === brand.id) && (!item || line.sku === item.sku));
  // A customer without a client is kept under its own value, and `rowsOf` leaves it out later.
  return by(lines, ({ invoice }) => clientOf(state, invoice.customer)?.id ?? invoice.customer);
}

/**
 * Takes the request first and the line second, so that the result can be handed straight to `map`.
 */
const lineOf =
  ({ lang }: Asked) =>
  ({ invoice, sku, pieces, price, net, missed }: Line) => ({
    order_code: invoice.no,
    at: invoice.at,
    product: productOf(sku).name[lang],
    qty: pieces,
    price,
    total: net,
    status: missed ? 'cancelled' : 'delivered',
    cancelled: missed,
    depot: DEPOTS.find(({ key }) => key === invoice.depot)?.name[lang] ?? null,
  });

/**
 * Gross and cancelled are sums of all the lines, but the value is of those that the `cancelled`
 * filter leaves, and it alone decides the minimum and the rank. With 900,000 delivered and 300,000
 * missed, gross is 1,200,000 and net 900,000. By default the value is 900,000, under the million,
 * so there is no row; with 'include' it is 1,200,000 and the row stays.
 */
function rowsOf(asked: Asked) {
  const { state, lang } = asked;
  const { min, withCancelled } = filterOf(asked);
  // `last_order_at` and the reversed lines rely on the ledger giving its oldest invoices first.
  // Both use all the lines, so the last order may be a cancelled one even when those are not
  // counted.
  return [...linesBy(asked)]
    .flatMap(([customer, all]) => {
      // The key is already a client's id, so `clientOf` has to accept that as well as the customer
      // of an invoice.
      const client = clientOf(state, customer);
      const lines = all.filter(({ missed }) => withCancelled || !missed);
      const value = sum(lines, ({ net }) => net);
      if (!client || value < min) return [];
      const gross = sum(all, ({ net }) => net);
      const cancelled = sum(all, ({ missed, net }) => (missed ? net : 0));
      const sellers = new Set(all.flatMap(({ invoice }) => invoice.seller ?? []));
      return {
        customer_id: customer,
        pharmacy_key: customer,
        pharmacy: clientName(client, lang),
        areas: AREAS.find(({ id }) => id === client.area_id)?.name[lang] ?? null,
        province: PROVINCES[client.province_code][lang],
        orders: by(lines, ({ invoice }) => invoice.no).size,
        gross_iqd: gross,
        cancelled_iqd: cancelled,
        net_iqd: gross - cancelled,
        value_iqd: value,
        units: sum(lines, ({ pieces }) => pieces),
        reps: [...sellers].flatMap((id) => state.people.get(id)?.name[lang] ?? []).join(lang === 'ar' ? '، ' : ', '),
        last_order_at: all.at(-1)!.invoice.at,
        lines: all.toReversed().map(lineOf(asked)),
      };
    })
    .toSorted((a, b) => b.value_iqd - a.value_iqd)
    .map((row, at) => Object.assign({ rank: at + 1 }, row));
}

/**
 * Needs the rows before they are cut, or the totals would cover only the first hundred.
 */
const tilesOf = (rows: ReturnType<typeof rowsOf>) => ({
  pharmacies: rows.length,
  total_iqd: sum(rows, (row) => row.value_iqd),
  orders: sum(rows, ({ orders }) => orders),
  units: sum(rows, ({ units }) => units),
});

export const top: FoundersReport = {
  key: 'vendaro_top',
  sources: ['vendaro'],
  periods: { rules: LONG_RULES, custom: true, usual: 'this_month' },
  body(asked) {
    const { min, withCancelled, region, brand, item } = filterOf(asked);
    const rows = rowsOf(asked);
    // All or nothing: with 20 rows each carries its lines, with 21 none does, and `lines_inline`
    // tells the page which it is.
    const isInline = rows.length <= INLINE_ROWS;
    return {
      min_iqd: min,
      cancelled: withCancelled ? 'include' : 'exclude',
      store: region ?? 'all',
      brand: brand?.name[asked.lang] ?? null,
      item: item?.name[asked.lang] ?? null,
      tiles: tilesOf(rows),
      options: {
        brands: BRANDS.map(({ id, name }) => ({
          key: name[asked.lang],
          items: PRODUCTS.filter((product) => product.brand === id).map((product) => product.name[asked.lang]),
        })),
      },
      rows: rows.slice(0, ROWS).map(({ lines, ...row }) => Object.assign(row, isInline && { lines })),
      truncated: rows.length > ROWS,
      lines_inline: isInline,
    };
  },
  // Only the period differs when this is called for a comparison; the minimum and the filters
  // still come from the query, so both sides are measured alike.
  totals(asked) {
    const { total_iqd, pharmacies } = tilesOf(rowsOf(asked));
    return { tiles: { total_iqd, pharmacies } };
  },
  hub(asked) {
    const { total_iqd, pharmacies } = tilesOf(rowsOf(asked));
    return { headline: { pharmacies, total_iqd, min_iqd: MIN_IQD } };
  },
  // Has the whole list, without the page's cut.
  sheets(asked) {
    const { say, money } = sayIn(asked.lang);
    const rows = rowsOf(asked);
    const { total_iqd, orders, units } = tilesOf(rows);
    return [
      {
        name: say('الصيدليات', 'Pharmacies'),
        columns: [
          { head: '#' },
          { head: say('الصيدلية', 'Pharmacy'), width: 32 },
          { head: say('المحافظة', 'Province') },
          { head: say('الطلبات', 'Orders') },
          { head: say('القطع', 'Pieces'), ...money },
          { head: say('القيمة بالدينار', 'Value (IQD)'), ...money },
          { head: say('الملغي بالدينار', 'Cancelled (IQD)'), ...money },
        ],
        rows: rows.map((row) => [
          row.rank,
          row.pharmacy,
          row.province,
          row.orders,
          row.units,
          row.value_iqd,
          row.cancelled_iqd,
        ]),
        totals: [null, say('المجموع', 'Total'), null, orders, units, total_iqd, null],
      },
    ];
  },
};

export const topRoutes = [
  forFounders('GET', '/founders/reports/vendaro_top/lines', (ask) => {
    // Reads the period and the filters as the report does, so the query has to repeat those of the
    // list for the lines to match its row.
    const asked = askedOf(top, { state: ask.state, lang: langOf(ask), params: ask.query });
    // A missing or unknown customer gives an empty list and not an error. Neither the minimum nor
    // the `cancelled` filter applies here: missed lines come too, marked by their status.
    const lines = linesBy(asked).get(ask.query.get('customer') ?? '') ?? [];
    return { body: { lines: lines.toReversed().map(lineOf(asked)) } };
  }),
];
