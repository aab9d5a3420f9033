import type { Ask, Route } from '../area';
import { erpAchievementOf } from '../company/achievement';
import { by, sum } from '../company/by';
import { spanOf } from '../company/calendar';
import { clientOf } from '../company/clients';
import { type Line, linesOf, total } from '../company/ledger';
import { PROVINCES } from '../company/places';
import { productOf } from '../company/products';
import { companyStockOf } from '../company/stock';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { below, BRANDS, personOf } from '../people';
import { monthAt } from '../sampleTime';
import { seesMoney } from './rights';
import { monthsFrom } from './slice';

// The hosted backend's functions behind the sales pages of the older sign-in.

const FUNCTIONS = '/functions/v1';
const MONTH_NAME = new Intl.DateTimeFormat('en', { month: 'long', timeZone: 'UTC' });

/** These answers are full of bare dinars. */
const forMoneyViewers = (method: string, name: string, answer: (ask: Ask) => unknown): Route =>
  signedIn(method, `${FUNCTIONS}/${name}`, (ask) => ({
    body: seesMoney(ask.caller.person) ? answer(ask) : refuse(403, 'forbidden'),
  }));

const productName = ({ sku }: Line) => productOf(sku).name.en;
const brandName = ({ brand }: Line) => BRANDS.find(({ id }) => id === brand)?.name.en ?? '';

function groups(lines: readonly Line[], nameOf: (line: Line) => string) {
  return [...by(lines, nameOf)]
    .map(([name, own]) => {
      const { net, pieces, orders, pharmacies } = total(own);
      return { own, row: { name, revenue: net, quantity: pieces, qty: pieces, orders, pharmacies } };
    })
    .toSorted((a, b) => b.row.revenue - a.row.revenue);
}
const ranking = (lines: readonly Line[], nameOf: (line: Line) => string) => groups(lines, nameOf).map(({ row }) => row);

function advisor({ state, body }: Ask) {
  const brands = [String(body['brand_code'])];
  if (body['tab'] === 'stock') {
    const rows = companyStockOf(state)
      .filter(({ sku }) => brands.includes(productOf(sku).brand))
      .map(({ sku, batches }) => ({
        item_no: sku,
        item_name: productOf(sku).name.en,
        total_qty: sum(batches, ({ pieces }) => pieces),
        earliest_expiry: batches.map(({ expiry }) => expiry).toSorted()[0],
        batches: batches.map(({ expiry, batch, store, pieces }) => ({
          expiry_date: expiry,
          batch_no: batch,
          store_number: store,
          qty: pieces,
        })),
      }));
    return { rows };
  }
  if (body['tab'] === 'product_history') {
    const rows = monthsFrom(monthAt(state, -11), 12)
      .toReversed()
      .flatMap((period) => {
        const all = ranking(linesOf(state, { source: 'channel', months: [period] }), productName);
        const at = all.findIndex(({ name }) => name === body['product']);
        return at < 0 ? [] : Object.assign({ period, rank: at + 1 }, all[at]);
      });
    return { rows };
  }
  const rows = monthsFrom(`${Number(body['year'])}-01`, 12)
    .filter((month) => month <= monthAt(state))
    .map((month) => {
      const { net, pieces, target } = erpAchievementOf(state, spanOf(month), brands);
      return { month, month_name: MONTH_NAME.format(new Date(month)), net_sales: net, net_qty: pieces, target };
    });
  return { rows };
}

/** Without `delegate` the summary of all. */
function delegates({ state, query }: Ask) {
  const period = query.get('period') ?? monthAt(state);
  const sellerOf = ({ invoice }: Line) => (invoice.seller ? personOf(state, invoice.seller).name.en : '');
  const regionOf = ({ invoice }: Line) => PROVINCES[invoice.province].en;
  const customerOf = ({ invoice }: Line) => clientOf(state, invoice.customer)?.name ?? invoice.customer;
  const fits = (name: string, value: string) => value === (query.get(name) ?? value);
  const lines = (query.get('exclude_cancelled') === '0' ? [false, true] : [false])
    .flatMap((missed) => linesOf(state, { source: 'channel', months: [period], missed }))
    .filter(
      (line) =>
        line.invoice.seller &&
        fits('brand', brandName(line)) &&
        fits('region', regionOf(line)) &&
        fits('delegate', sellerOf(line)),
    );
  const { net, pieces, orders, pharmacies, products } = total(lines);
  if (!query.has('delegate')) {
    return {
      period,
      totalRevenue: net,
      topDelegates: ranking(lines, sellerOf),
      topProducts: ranking(lines, productName),
      topRegions: ranking(lines, regionOf),
    };
  }
  return {
    summary: {
      revenue: net,
      orders,
      quantity: pieces,
      pharmacies,
      products,
      avgOrderValue: orders && Math.round(net / orders),
    },
    products: groups(lines, productName).map(({ row, own }) =>
      Object.assign(row, {
        brand: own.map(brandName)[0],
        pharmacyCount: row.pharmacies,
        regionCount: by(own, regionOf).size,
      }),
    ),
    pharmacies: groups(lines, customerOf).map(({ row, own }) =>
      Object.assign(row, { region: own.map(regionOf)[0], topProducts: ranking(own, productName) }),
    ),
    orderLines: lines.toReversed().map((line) => ({
      date: line.invoice.day,
      orderId: line.invoice.no,
      pharmacy: customerOf(line),
      product: productName(line),
      brand: brandName(line),
      total: line.net,
      qty: line.pieces,
      unitPrice: line.price,
    })),
  };
}

function company({ state, query }: Ask) {
  const filter = {
    months: [`${query.get('year')}-${query.get('month')?.padStart(2, '0')}`],
    brands: query.get('brand_ids')?.split(','),
  };
  const channel = linesOf(state, { source: 'channel', ...filter }).filter(({ invoice }) => invoice.seller);
  return {
    alpha: { value: total(linesOf(state, { source: 'erp', ...filter })).net },
    vendaro: { value: total(channel).net },
  };
}

/** The ERP knows no representatives: somebody's sales are those of their brands. */
const ownSales = signedIn('GET', `${FUNCTIONS}/app-sales`, ({ state, query, caller: { person } }) => {
  const asked =
    [person, ...below(state.people, person)].find(({ id }) => id === (query.get('rep_id') ?? person.id)) ??
    refuse(403, 'forbidden');
  const linesIn = (period: string) =>
    linesOf(state, { source: 'erp', months: [period], brands: asked.brands.map(({ id }) => id) });
  const figures = (lines: readonly Line[]) => ({
    units: total(lines).pieces,
    value: seesMoney(person) ? total(lines).net : null,
  });
  return {
    body: {
      months: monthsFrom(monthAt(state, -5), 6).map((period) => Object.assign({ period }, figures(linesIn(period)))),
      top_products: groups(linesIn(monthAt(state)), productName).map(({ row, own }) =>
        Object.assign({ name: row.name }, figures(own)),
      ),
    },
  };
});

export const legacyRoutes: readonly Route[] = [
  forMoneyViewers('POST', 'tg-advisor-data', advisor),
  forMoneyViewers('GET', 'tg-vendaro-delegate', delegates),
  forMoneyViewers('GET', 'app-sales/company', company),
  ownSales,
];
