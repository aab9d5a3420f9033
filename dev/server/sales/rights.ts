import type { State } from '../area';
import { BRANDS, type Person, below, isOwner } from '../people';

const CHANNEL_BI = ['filters', 'drill', 'late_cancellations', 'bi'].map((name) => `sales.vendaro.${name}`);
const ERP = ['sales.alpha', 'sales.alpha.tabs'];
const SELLING = ['sales.vendaro', 'sales.supplier_stock'];
const SUPERVISING = [...SELLING, ...CHANNEL_BI, ...ERP, 'sales.alpha.product', 'sales.alpha.bi'];
const OUTSIDE_INVOICES = ['outside_invoices.view', 'outside_invoice_clients.view', 'outside_invoice_products.view'];
const SARA = 1003;
const HUDA = 1030;

export const seesMoney = (person: Person): boolean => isOwner(person) || person.role === 'country_manager';

export function salesCapabilities(person: Person): readonly string[] {
  if (seesMoney(person)) return [...SUPERVISING, 'sales.alpha.budget', 'sales.reports', 'outside_invoices.view'];
  if (person.level === 'supervisor') return SUPERVISING;
  if (person.level === 'team_leader') return [...SELLING, ...ERP];
  // Sara is listed more than a representative is meant for: the phone takes it away
  if (person.level === 'rep')
    return [...SELLING, ...OUTSIDE_INVOICES, ...(person.no === SARA ? ['sales.vendaro.bi'] : [])];
  if (actionListOf(person)) return ['sales.alpha', 'sales.alpha.bi', 'alpha.action_scope'];
  return person.no === HUDA ? ['sales.alpha'] : [];
}

/** The only products whose ERP figures a product manager sees. */
export const actionListOf = ({ role }: Person) =>
  role === 'product_manager' ? { brand: 'b-cardeva', skus: ['CARD-5', 'CARD-10', 'CARD-20'] } : null;

/** Somebody who has none of their own sees all. */
export const brandsOf = (person: Person) => (person.brands.length > 0 ? person.brands : BRANDS);

/** The representatives whose orders and targets somebody sees, also who has no sales account yet. */
export const sellersOf = (state: State, person: Person): readonly Person[] =>
  [person, ...below(state.people, person)].filter(({ level }) => level === 'rep');
