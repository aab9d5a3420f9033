/*
 * Builds the request paths of the BI screens from a slice, which is a period with its filters.
 * `biQuery` turns the slice into a query for one source; `biPaths` uses it for the ERP and
 * `vendaroBiPaths` for the channel. Each path is finished by `withSortedQuery`.
 */
import { pathOf } from '@/core/net/paths';

import { type BiSlice, type BiSource, NO_FILTERS } from './biStore';
import { periodQuery } from './paths/periodQuery';
import { type Query, withSortedQuery } from './paths/salesQuery';
import { type BiPeriod, monthPeriod } from './period';

/**
 * Sorted, so the same choice made in another order gives the same text: ['b', 'a'] and ['a', 'b']
 * both become 'a,b'. `toSorted` copies, which leaves the filter's own list untouched.
 */
const list = (keys: readonly string[]) => keys.toSorted().join(',');

/** The query of a slice. The store is the ERP's and the representative the channel's: the other source leaves it out. */
export const biQuery = ({ period, filters }: BiSlice, source: BiSource): Query => ({
  ...periodQuery(period),
  bi: 1,
  brand_id: list(filters.brandIds),
  province: list(filters.provinces),
  sku: list(filters.skus),
  ...(source === 'alpha' ? { store: filters.store } : { delegate: filters.delegate }),
});

export type ErpTab = 'monthly' | 'sku' | 'province' | 'returns' | 'stock' | 'salesmen' | 'customers';

export const biPaths = {
  erp: (slice: BiSlice) => withSortedQuery('/sales/erp', biQuery(slice, 'alpha')),
  tab(tab: ErpTab, slice: BiSlice): string {
    const query = biQuery(slice, 'alpha');
    // Stock is asked for without the period and the province; every other tab gets the full query.
    const { bi, brand_id, sku, store } = query;
    return withSortedQuery(pathOf('/sales/erp', tab), tab === 'stock' ? { bi, brand_id, sku, store } : query);
  },
};

/**
 * `more` is spread last, so it can override a part of the slice's query as well as add to it.
 */
const channel = (path: string, slice: BiSlice, more?: Query) =>
  withSortedQuery(path, { ...biQuery(slice, 'vendaro'), ...more });

export const vendaroBiPaths = {
  summary: (slice: BiSlice) => channel('/sales/summary', slice),
  tab: (tab: string, slice: BiSlice, page?: { status?: string | null; cursor?: string | null; limit?: number }) =>
    channel(pathOf('/sales/vendaro', tab), slice, page),
  // The representative is already in the path, so the filter of the same name is set to null and
  // cannot contradict it.
  delegate: (id: string, slice: BiSlice) => channel(pathOf('/sales/delegate', id), slice, { delegate: null }),
  product: (code: string, slice: BiSlice) => channel(pathOf('/sales/product', code), slice),
  region: (key: string, slice: BiSlice) => channel(pathOf('/sales/region', key), slice),
  pharmacy(key: string, slice: BiSlice): string {
    // Only the brands and the representative narrow a pharmacy's page. The period, province and
    // product of the slice are left out.
    const { bi, brand_id, delegate } = biQuery(slice, 'vendaro');
    return withSortedQuery(pathOf('/sales/pharmacy', key), { bi, brand_id, delegate });
  },
};

/** What the channel's filter sheet can offer for these brands. */
export const vendaroOptionsPath = (tab: string, year: number, month: number, brandIds: readonly string[]): string =>
  vendaroBiPaths.tab(tab, { period: monthPeriod(year, month), filters: { ...NO_FILTERS, brandIds } });

/** The headline of a period, whatever the employee has filtered. */
export function homeSpanPaths(period: BiPeriod, sources: Readonly<Record<BiSource, boolean>>) {
  // A source that is false in `sources` gets null in place of a path.
  const slice = { period, filters: NO_FILTERS };
  return {
    vendaro: sources.vendaro ? vendaroBiPaths.summary(slice) : null,
    alpha: sources.alpha ? biPaths.erp(slice) : null,
  };
}

export const insightsPath = (source: BiSource, slice: BiSlice): string =>
  withSortedQuery('/sales/insights', { source, ...biQuery(slice, source) });
