import { pathOf } from '@/core/net/paths';

import { type Query, withSortedQuery } from './paths/salesQuery';

const at = (path: string) => (query?: Query) => withSortedQuery(path, query);
const below = (path: string) => (id: string, query?: Query) => withSortedQuery(pathOf(path, id), query);
const byMonth = (path: string) => (month: string) => withSortedQuery(path, { month });

/** The app API's paths. */
export const salesPaths = {
  summary: at('/sales/summary'),
  filters: at('/sales/filters'),
  delegate: (employeeId: string, { period, brand_id, status }: Query) =>
    below('/sales/delegate')(employeeId, { period, brand_id, status }),
  product: below('/sales/product'),
  region: below('/sales/region'),
  late: at('/sales/late-cancellations'),
  erp: at('/sales/erp'),
  erpTab: (tab: string, query: Query) =>
    below('/sales/erp')(tab, tab === 'monthly' || tab === 'stock' ? { ...query, month: null } : query),
  budget: at('/sales/erp/budget'),
  supplierStock: at('/sales/supplier-stock'),
  supplierStockProduct: below('/sales/supplier-stock/product'),
  supplierStockSupplier: (key: string, { brand_id, province, view }: Query) =>
    withSortedQuery('/sales/supplier-stock/supplier', { key, brand_id, province, view }),
  vendaroAlerts: at('/sales/vendaro-alerts'),
  targets: at('/sales/targets'),
  team: at('/sales/targets/team'),
  brand: (brandId: string, period: string) => below('/sales/targets/brand')(brandId, { period }),
  history: (query: Query) => withSortedQuery('/sales/targets/history', { ...query, limit: 50 }),
  saveTargets: '/sales/targets',
  saveBrand: '/sales/targets/brand',
  copy: '/sales/targets/copy',
  matrix: (query: Query) => withSortedQuery('/sales/targets/matrix', { ...query, reps: 'team' }),
  matrices: ({ brand_ids, periods }: Readonly<Record<'brand_ids' | 'periods', readonly string[]>>) =>
    withSortedQuery('/sales/targets/matrices', { brand_ids: brand_ids.join(','), periods: periods.join(',') }),
  suggest: (query: Query) => withSortedQuery('/sales/targets/suggest', { ...query, reps: 'team' }),
  bulk: '/sales/targets/bulk',
  teamSettings: '/sales/team-settings',
  targetsOverview: byMonth('/sales/targets/overview'),
  teamProgress: byMonth('/sales/targets/team-progress'),
  outsideInvoices: byMonth('/sales/outside-invoices'),
  outsideInvoiceClients: (q: string) => withSortedQuery('/sales/outside-invoices/clients', { q }),
  outsideInvoiceProducts: byMonth('/sales/outside-invoices/products'),
  depots: at('/sales/depots'),
  depot: below('/sales/depots'),
} as const;
