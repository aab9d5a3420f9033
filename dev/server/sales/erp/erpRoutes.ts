/*
 * Declares the ERP sales routes and builds the overview answer. A request first has to pass the
 * capabilities, then its query and the caller become a slice, and the chosen function answers from
 * that slice. The overview reads the lines once and derives the brands, the tiles and the caller's
 * own products from them, while the tabs come from a shared table of functions.
 */
import type { Route } from '../../area';
import { by } from '../../company/by';
import { total } from '../../company/ledger';
import { PROVINCES, SALESMAN_OF } from '../../company/places';
import { productOf } from '../../company/products';
import { signedIn } from '../../http/route';
import { served } from '../../http/served';
import { BRANDS } from '../../people';
import { dayAt } from '../../sampleTime';
import type { Slice } from '../slice';
import { budget } from './budget';
import { erpLines, erpTargets, headOf, readErpSlice, standing } from './erpSlice';
import { stock } from './stock';
import { returnsOf, salesTabs } from './tabs';

function overview(slice: Slice) {
  const lines = erpLines(slice);
  // Undefined for a person who is not a salesman; `linked` tells that apart from a salesman
  // without sales.
  const salesman = SALESMAN_OF.get(slice.person.no);
  const own = by(
    lines.filter(({ invoice }) => invoice.seller === salesman),
    ({ sku }) => sku,
  );
  // The lines are filtered and the targets read again for each brand, so a brand is measured
  // against its own targets only.
  const brands = BRANDS.filter(({ id }) => slice.brands.includes(id)).map(({ id, name }) =>
    Object.assign(
      { brand_id: id, name },
      standing(slice, total(lines.filter(({ brand }) => brand === id)), erpTargets({ ...slice, brands: [id] })),
    ),
  );
  // Without bi this is falsy, and spreading it below adds no fields.
  const tiles = slice.bi && {
    returns: returnsOf(slice, lines),
    provinces: {
      active_provinces: by(lines, ({ invoice }) => invoice.province).size,
      provinces: Object.keys(PROVINCES).length,
    },
    stock: { cover_months: stock(slice).totals.cover_months },
  };
  return {
    period: slice.months[0],
    data_through: dayAt(slice.state),
    ...headOf(slice, lines),
    ...tiles,
    brands,
    mine: {
      linked: salesman !== undefined,
      skus: [...own].map(([sku_code, sold]) => ({
        sku_code,
        name: productOf(sku_code).name,
        pieces: total(sold).pieces,
      })),
    },
  };
}

/** With `bi=1` a path belongs to the BI, and without it to `capability`. */
function erpRoute(path: string, capability: string, answer: (slice: Slice, query: URLSearchParams) => unknown): Route {
  const route = signedIn('GET', path, (ask) => ({ body: answer(readErpSlice(ask, ask.caller.person), ask.query) }));
  // Two checks apply in turn: sales.alpha for every path here, then one that depends on the query.
  // The second is therefore wrapped inside answer, once for each request, and not when the route
  // is declared.
  return served('sales.alpha', {
    ...route,
    answer: (ask, params) =>
      served(ask.query.get('bi') === '1' ? 'sales.alpha.bi' : capability, route).answer(ask, params),
  });
}

/**
 * The key of each tab becomes both the end of its path and the `tab` field of its answer, so
 * renaming a key changes the address. The budget stands apart because it needs the query and has
 * its own capability.
 */
export const erpRoutes: readonly Route[] = [
  erpRoute('/sales/erp', 'sales.alpha', overview),
  erpRoute('/sales/erp/budget', 'sales.alpha.budget', budget),
  ...Object.entries({ ...salesTabs, stock }).map(([tab, answer]) =>
    erpRoute(`/sales/erp/${tab}`, 'sales.alpha.tabs', (slice) => ({ tab, ...answer(slice) })),
  ),
];
