/*
 * Turns the served capabilities into paths, so that a screen can hide an entry by testing for
 * null. One inner function joins the right and the path, and the result mixes ready paths with
 * functions that wait for an id. Those functions capture the served map, so the links have to be
 * built again when it changes.
 */
import type { Capability, SalesServed } from './capabilities';
import * as to from './links';

type Id = string | null | undefined;

/** The ways into sales screens. Each is null unless the employee is served it. */
export function salesLinks(served: SalesServed) {
  // An empty or absent path gives null just as a missing right does. That null is also what lets
  // reports try sales.export after sales.reports with ??.
  const link = (name: Capability, path: Id) => (served[name] && path ? path : null);
  return {
    sales: link('sales.vendaro', to.SALES_PATH),
    erp: link('sales.alpha', to.ERP_PATH),
    reports: link('sales.reports', to.REPORTS_PATH) ?? link('sales.export', to.REPORTS_PATH),
    compare: link('sales.reports', to.REPORTS_COMPARE_PATH),
    targets: link('targets.view', to.TARGETS_PATH),
    late: link('sales.vendaro.late_cancellations', to.LATE_PATH),
    supplierStock: link('sales.supplier_stock', to.SUPPLIER_STOCK_PATH),
    vendaroAlerts: link('sales.supplier_stock', to.VENDARO_ALERTS_PATH),
    teamSettings: link('team.settings', to.TEAM_SETTINGS_PATH),
    targetsOverview: link('targets.company_view', to.TARGETS_OVERVIEW_PATH),
    outsideInvoices: link('outside_invoices.view', to.OUTSIDE_INVOICES_PATH),
    // The ids are tested first, so no path is built around a missing one. The province may be
    // absent.
    supplierProduct: (sku: Id, brandId: Id, province?: Id) =>
      link('sales.supplier_stock', sku && brandId && to.supplierProductPath(sku, brandId, province)),
    supplierDrill: (key: Id, brandId: Id, province: Id, view: to.StockViewName) =>
      link('sales.supplier_stock', key && brandId && to.supplierDrillPath(key, brandId, province, view)),
    rep: (employeeId: Id) => link('sales.vendaro', employeeId && to.repPath(employeeId)),
    product: (code: Id) => link('sales.vendaro.drill', code && to.productPath(code)),
    region: (key: Id) => link('sales.vendaro.drill', key && to.regionPath(key)),
    edit: (employeeId: string, period: string) => link('targets.edit', to.editTargetsPath(employeeId, period)),
    brand: (brandId: Id, period: string) => link('targets.edit', brandId && to.brandTargetsPath(brandId, period)),
    // One subject is enough, an employee or a brand; with neither there is no link.
    history: (of: to.HistorySubject) => link('targets.edit', (of.employee_id || of.brand_id) && to.historyPath(of)),
    depots: (query?: to.DepotQuery) => link('sales.vendaro', to.depotsPath(query)),
    depot: (key: Id, query?: to.DepotQuery) => link('sales.vendaro', key && to.depotPath(key, query)),
  };
}

export type SalesLinks = ReturnType<typeof salesLinks>;
