/*
 * Maps the GET paths under /sales to the functions that answer them. Routes are built by `get`,
 * which reads the channel slice from the request for the calling person, hands it on with the
 * query and the path's `key`, and returns the result as the body. Each path names a capability,
 * which the query can swap for the BI one. `tab` builds on `get` for the BI tabs, which share the
 * same blocks and differ in their rows.
 */
import type { Route } from '../../area';
import type { Line } from '../../company/ledger';
import { signedIn } from '../../http/route';
import { served } from '../../http/served';
import { above } from '../../people';
import { monthAt } from '../../sampleTime';
import { channelLines, type ChannelSlice, readChannelSlice } from './channelSlice';
import { depotPage, depotsList } from './depots';
import { delegatePage, lateCancellations, outsideInvoices, productPage, regionPage } from './drills';
import { pharmaciesTab, pharmacyPage } from './pharmacies';
import { channelBlocks, type Share, sharesOf } from './standing';
import { biSummary, filterOptions, plainSummary } from './summary';
import { supplierStock, supplierStockProduct, supplierStockSupplier, vendaroAlerts } from './supplierStock';
import { comparedRows, monthRows, repRows, skuRows } from './tabRows';

type Answering = (slice: ChannelSlice, query: URLSearchParams, key: string) => unknown;

const [CHANNEL, BI, DRILL, STOCK] = [
  'sales.vendaro',
  'sales.vendaro.bi',
  'sales.vendaro.drill',
  'sales.supplier_stock',
];

/** With `bi=1` a path belongs to the BI, and without it to `capability`. */
function get(path: string, capability: string, answer: Answering): Route {
  // `key` is missing from the params of a path without `:key`; the empty string keeps the third
  // argument a string.
  const route = signedIn('GET', path, (ask, params) => ({
    body: answer(readChannelSlice(ask, ask.caller.person), ask.query, (params as { key?: string }).key ?? ''),
  }));
  return {
    ...route,
    // The capability is chosen per request because `bi` sits in the query, so this `answer`
    // replaces the one spread above. /sales/summary is served under 'sales.vendaro' and, with
    // `bi=1`, under 'sales.vendaro.bi'.
    answer: (ask, params) => served(ask.query.get('bi') === '1' ? BI : capability, route).answer(ask, params),
  };
}

const tab = (
  name: string,
  rowsOf: (slice: ChannelSlice, lines: readonly Line[], shares: readonly Share[]) => readonly unknown[],
) =>
  get(`/sales/vendaro/${name}`, BI, (slice) => {
    const [lines, shares] = [channelLines(slice), sharesOf(slice)];
    // Only the reps tab fills `people`; the others send an empty object. A leader found above
    // several sellers is repeated here, and `Object.fromEntries` keeps one entry per id.
    const leaders = name === 'reps' ? slice.sellers.flatMap((seller) => above(slice.state.people, seller)) : [];
    const people = Object.fromEntries(leaders.map((leader) => [leader.id, { name: leader.name }]));
    return { tab: name, ...channelBlocks(slice, lines, shares), rows: rowsOf(slice, lines, shares), people };
  });

/**
 * Functions that take the key as their second argument are wrapped in an arrow that drops the
 * query, while `depotPage` takes all three in order and is passed as it is.
 */
export const channelRoutes: readonly Route[] = [
  get('/sales/summary', CHANNEL, (slice) => (slice.bi ? biSummary(slice) : plainSummary(slice))),
  get('/sales/filters', 'sales.vendaro.filters', filterOptions),
  tab('monthly', monthRows),
  tab('reps', repRows),
  tab('products', skuRows),
  tab('regions', (slice, lines) => comparedRows(slice, lines, 'province')),
  get('/sales/vendaro/pharmacies', BI, pharmaciesTab),
  get('/sales/pharmacy/:key', BI, (slice, _, key) => pharmacyPage(slice, key)),
  get('/sales/delegate/:key', CHANNEL, (slice, _, id) => delegatePage(slice, id)),
  get('/sales/product/:key', DRILL, (slice, _, code) => productPage(slice, code)),
  get('/sales/region/:key', DRILL, (slice, _, key) => regionPage(slice, key)),
  get('/sales/late-cancellations', 'sales.vendaro.late_cancellations', lateCancellations),
  get('/sales/outside-invoices', 'outside_invoices.view', (slice, query) =>
    outsideInvoices(slice, query.get('month') ?? monthAt(slice.state)),
  ),
  get('/sales/depots', CHANNEL, depotsList),
  get('/sales/depots/:key', CHANNEL, depotPage),
  get('/sales/supplier-stock', STOCK, supplierStock),
  get('/sales/supplier-stock/product/:key', STOCK, (slice, _, code) => supplierStockProduct(slice, code)),
  get('/sales/supplier-stock/supplier', STOCK, supplierStockSupplier),
  get('/sales/vendaro-alerts', STOCK, vendaroAlerts),
];
