/*
 * Works out which features are served to the user. `PARENTS` is the one table: its keys are the
 * known names, and `servedWhere` checks each name together with its parents. `servedCapabilities`
 * feeds it the list of the boot answer, and screens read the resulting record of booleans.
 */
import { TARGETS_V2_CAPABILITY } from './links';

const CHANNEL = ['sales.vendaro'] as const;
const ERP = ['sales.alpha'] as const;
const EXPORT = ['sales.export'] as const;

/** Each name with its parents, of which one has to be served. */
const PARENTS = {
  'sales.vendaro': [],
  'sales.vendaro.filters': CHANNEL,
  'sales.vendaro.drill': CHANNEL,
  'sales.vendaro.late_cancellations': CHANNEL,
  'sales.vendaro.bi': CHANNEL,
  'sales.alpha': [],
  'sales.alpha.tabs': ERP,
  'sales.alpha.product': ['sales.alpha.tabs'],
  'sales.alpha.bi': ERP,
  'insights.view': ['sales.alpha.bi', 'sales.vendaro.bi'],
  'sales.reports': [],
  'targets.view': [],
  'targets.edit': ['targets.view'],
  'sales.export': [...CHANNEL, ...ERP],
  'sales.alpha.budget': ERP,
  'sales.supplier_stock': [],
  'sales.export.range': EXPORT,
  'sales.export.areas': EXPORT,
  'sales.export.products': EXPORT,
  'sales.export.delegates': EXPORT,
  'sales.export.rep_sheets': EXPORT,
  'sales.export.supplier_stock': EXPORT,
  'sales.export.visits': EXPORT,
  'sales.export.targets': EXPORT,
  'sales.export.activities': EXPORT,
  'sales.export.budget': EXPORT,
  'org.tiers': [],
  'alpha.action_scope': ERP,
  'team.settings': [],
  'targets.company_view': [],
  'targets.team_progress': [],
  [TARGETS_V2_CAPABILITY]: [],
  'outside_invoices.view': [],
  'outside_invoice_clients.view': [],
  'outside_invoice_products.view': [],
} as const;

export type Capability = keyof typeof PARENTS;
/** A child is only true under its parent, so a screen asks for one name. */
export type SalesServed = Readonly<Record<Capability, boolean>>;

export const CAPABILITIES = Object.keys(PARENTS) as readonly Capability[];

/** Those of the names that pass `isListed`, and whose parents do. */
export function servedWhere(isListed: (name: Capability) => boolean): SalesServed {
  // Climbs the table by calling itself. 'insights.view' needs its own listing and one of the two
  // `.bi` names, which in turn needs its source. The table must stay free of cycles, or this would
  // not end.
  const isServed = (name: Capability): boolean => {
    const parents: readonly Capability[] = PARENTS[name];
    // The length is tested apart because `some` on an empty list is false, which would shut out
    // every name without parents.
    return isListed(name) && (parents.length === 0 || parents.some(isServed));
  };
  return Object.fromEntries(CAPABILITIES.map((name) => [name, isServed(name)])) as SalesServed;
}

/**
 * One frozen object shared by all callers, so none of them can switch a name on for the others.
 */
export const NOTHING_SERVED = Object.freeze(servedWhere(() => false));

export function servedCapabilities(
  boot: { readonly served_capabilities?: readonly string[] | null } | null | undefined,
  off = false,
): SalesServed {
  const listed = boot?.served_capabilities;
  // With no list, or with `off` set, nothing is served. Listed names that the table does not know
  // are ignored, since only its own keys are asked for.
  return listed && !off ? servedWhere((name) => listed.includes(name)) : NOTHING_SERVED;
}
