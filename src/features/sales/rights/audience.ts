/*
 * Narrows the capabilities that the server lists to those that suit the employee. Three facts are
 * picked from the parsed bootstrap, and two predicates test them against sets of role codes and
 * performance kinds. The last function uses the predicates in turn, first for people outside sales
 * and then for the one capability that leaders keep. A name passes its filters only if it was
 * served already, so rights are taken away here and not granted.
 */
import { type Capability, type SalesServed, servedWhere } from '../capabilities';
import type { SalesBoot } from '../salesBoot';

export interface SalesAudience {
  readonly role_code: string | null;
  readonly is_owner: boolean;
  readonly performanceKind: string | null;
}

type Words = ReadonlySet<string | null>;
const VENDARO_BI_ROLE_CODES: Words = new Set(['team_leader', 'supervisor', 'country_manager', 'owner']);
const SALES_ROLE_CODES: Words = new Set(['medical_rep', 'pharmacy_line_rep', ...VENDARO_BI_ROLE_CODES]);
const LEADING_KINDS: Words = new Set(['team_status', 'owner_sales']);
const SELLING_PERFORMANCE_KINDS: Words = new Set(['rep_sales', ...LEADING_KINDS]);

/** What somebody outside the sales force may be served. */
const FOR_ANYBODY: ReadonlySet<Capability> = new Set([
  'sales.alpha',
  'sales.alpha.tabs',
  'sales.alpha.product',
  'sales.alpha.bi',
  'alpha.action_scope',
  'insights.view',
  'sales.export',
  'sales.export.range',
  'targets.company_view',
  'outside_invoices.view',
  'outside_invoice_clients.view',
  'outside_invoice_products.view',
] as const);

export const audienceOf = ({ employee: { role_code, is_owner }, performanceKind }: SalesBoot): SalesAudience => ({
  role_code,
  is_owner,
  performanceKind,
});

export const isSalesPerson = ({ is_owner, role_code, performanceKind }: SalesAudience): boolean =>
  is_owner || SALES_ROLE_CODES.has(role_code) || SELLING_PERFORMANCE_KINDS.has(performanceKind);

/**
 * A role code, when there is one, decides by itself: medical_rep with the kind owner_sales gets
 * false, while a null role code with that kind gets true.
 */
export const isVendaroBiAudience = ({ is_owner, role_code, performanceKind }: SalesAudience): boolean =>
  is_owner || (role_code ? VENDARO_BI_ROLE_CODES.has(role_code) : LEADING_KINDS.has(performanceKind));

/** Takes away what the server lists and this person is not meant for. Children go with their parents. */
export function forAudience(served: SalesServed, audience: SalesAudience): SalesServed {
  if (!isSalesPerson(audience)) return servedWhere((name) => served[name] && FOR_ANYBODY.has(name));
  if (isVendaroBiAudience(audience) || !served['sales.vendaro.bi']) return served;
  return servedWhere((name) => served[name] && name !== 'sales.vendaro.bi');
}
