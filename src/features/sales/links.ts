/*
 * Builds the paths of the sales, reports, stock and target pages, and turns push messages into
 * such paths. Most paths with a query go through withSortedQuery, which orders the parameters and
 * drops empty strings, so that the same question gives the same path. Nothing here navigates:
 * callers get a string, or for push messages a function that returns one. The push handler looks
 * at the message and at what the server serves before it picks a page.
 */
import { linkForLegacy, type PushLink, type PushLinks } from '@/core/nav/links';
import { pathOf, withQuery } from '@/core/net/paths';

import { withSortedQuery } from './paths/salesQuery';

export const SALES_PATH = '/sales';
export const LATE_PATH = '/sales/late-cancellations';
export const DEPOTS_PATH = '/sales/depots';
export const ERP_PATH = '/erp';
export const REPORTS_PATH = '/reports';
export const REPORTS_COMPARE_PATH = '/reports/compare';
export const SUPPLIER_STOCK_PATH = '/supplier-stock';
export const VENDARO_ALERTS_PATH = '/supplier-stock/alerts';
export const OUTSIDE_INVOICES_PATH = '/outside-invoices';
export const TARGETS_PATH = '/targets';
export const TARGETS_OVERVIEW_PATH = '/targets-overview';
export const TEAM_SETTINGS_PATH = '/team-settings';

type Maybe = string | null | undefined;
export type StockViewName = 'shortage' | 'overstock';
export type DepotQuery = Readonly<Partial<Record<'scope' | 'from' | 'to' | 'name', Maybe>>>;
export type HistorySubject = Readonly<Partial<Record<'employee_id' | 'brand_id', Maybe>>>;

export const repPath = (employeeId: string) => pathOf('/sales/rep', employeeId);
export const productPath = (code: string) => pathOf('/sales/product', code);
/** Only sessions of the older sign-in have these two. */
export const delegatePath = (name: string) => pathOf('/sales/delegate', name);
export const ALPHA_DETAIL_PATH = '/my-sales/alpha';
export const regionPath = (key: string) => pathOf('/sales/region', key);
export const supplierProductPath = (sku: string, brandId: string, province?: Maybe) =>
  withSortedQuery(pathOf(SUPPLIER_STOCK_PATH, 'product', sku), { brand_id: brandId, province });
export const supplierDrillPath = (key: string, brandId: string, province: Maybe, view: StockViewName) =>
  withSortedQuery(pathOf(SUPPLIER_STOCK_PATH, 'supplier', key), { brand_id: brandId, province, view });
/**
 * The depot list takes no name, so one passed in the query is dropped here; depotPath keeps it.
 */
export const depotsPath = ({ scope, from, to }: DepotQuery = {}) => withSortedQuery(DEPOTS_PATH, { scope, from, to });
export const depotPath = (key: string, { scope, from, to, name }: DepotQuery = {}) =>
  withSortedQuery(pathOf(DEPOTS_PATH, key), { scope, from, to, name });
export const reportNewPath = (kind: string, fromExportId?: Maybe) =>
  withSortedQuery(pathOf(REPORTS_PATH, 'new', kind), { from: fromExportId });
export const reportJobPath = (exportId: string) => pathOf(REPORTS_PATH, 'job', exportId);
/**
 * The single parameter needs no sorting, so withQuery is called directly.
 */
export const editTargetsPath = (employeeId: string, period: string) =>
  withQuery(pathOf(TARGETS_PATH, employeeId, 'edit'), { period });
export const brandTargetsPath = (brandId: string, period: string) =>
  withQuery(pathOf(TARGETS_PATH, 'brand', brandId, 'edit'), { period });
/**
 * The employee wins when both ids are given: { employee_id: 'e1', brand_id: 'b1' } asks for e1
 * alone, and the brand is left out.
 */
export const historyPath = ({ employee_id, brand_id }: HistorySubject) =>
  withSortedQuery('/targets/history', employee_id ? { employee_id } : { brand_id });

/**
 * Fixes the base and returns a builder for it. The key goes into the path and the title into the
 * query, so the same key with another title is a different path.
 */
const drill = (base: string) => (key: string, title?: Maybe) => withSortedQuery(pathOf(base, key), { title });

/** The ERP's BI. */
export const biLinks = { province: drill('/erp/province'), product: drill('/erp/product'), insights: '/erp/insights' };

/** The channel's BI. */
export const vendaroLinks = {
  // A status belongs to the pharmacies tab only; with any other tab it is replaced by null, so a
  // leftover filter does not make a second path for the same page.
  home: (tab?: Maybe, status?: Maybe) =>
    withSortedQuery(SALES_PATH, { tab, status: tab === 'pharmacies' ? status : null }),
  insights: '/sales/insights',
  rep: drill('/sales/bi/rep'),
  product: drill('/sales/bi/product'),
  region: drill('/sales/bi/region'),
  pharmacy: drill('/sales/bi/pharmacy'),
};

export const TARGETS_V2_CAPABILITY = 'targets.v2';
/** Tells managers that a month has begun without targets. */
export const TARGETS_UNSET_PUSH_KIND = 'targets.unset';

/**
 * The target pages need both a month and the capability; lacking either, the message opens the
 * plain targets page.
 */
const toTargets: PushLink = ({ brand_id: brand, month }, _ref, { serves }) => {
  if (!month || !serves(TARGETS_V2_CAPABILITY)) return TARGETS_PATH;
  // With a brand the link goes straight to that brand's edit page for the month, without one to
  // the overview of the month.
  return brand ? brandTargetsPath(brand, month) : withQuery(TARGETS_PATH, { period: month });
};

/**
 * The kind of a push message is the key that picks its link.
 */
export const salesPushLinks: PushLinks = {
  [TARGETS_UNSET_PUSH_KIND]: toTargets,
  sales: linkForLegacy(() => SALES_PATH),
};
