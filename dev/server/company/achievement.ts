import type { Json, State } from '../area';
import type { Person } from '../people';
import { requestsOf } from '../requests/request';
import { sum } from './by';
import { type Span, monthsIn, within } from './calendar';
import { linesOf, total } from './ledger';
import { PRODUCTS, type Product } from './products';
import { erpTargetsOf, targetOf } from './targets';

/** Rusul has no account in the channel yet, so no order can be told to be hers. */
export const hasSalesAccount = ({ no, level }: Person): boolean => level === 'rep' && no !== 1061;

/** The lines of approved invoices from outside the channel. They count towards a target, and in no sum of the ledger. */
function outsideLines(state: State, employees: readonly string[], span: Span): readonly Json[] {
  return [...requestsOf(state).values()]
    .filter(
      ({ type, status, requester }) =>
        type === 'outside_invoice' && status === 'approved' && employees.includes(requester),
    )
    .filter(({ detail }) => within(String(detail['invoice_date']), span))
    .flatMap(({ detail }) => (detail['lines'] ?? []) as readonly Json[]);
}

export interface Pieces {
  readonly sold: number;
  readonly outside: number;
  /** Sold and outside. */
  readonly achieved: number;
  /** Of the whole months that the days touch. */
  readonly target: number | null;
}

const piecesOf = (sold: number, outside: number, target: number): Pieces => ({
  sold,
  outside,
  achieved: sold + outside,
  target: target || null,
});

/** What these people sold in the channel together, against their targets; by product where there is either. */
export function achievementOf(
  state: State,
  people: readonly Person[],
  span: Span,
): Pieces & { readonly products: readonly (Pieces & { readonly product: Product })[] } {
  const sellers = people.map(({ id }) => id);
  const lines = linesOf(state, { source: 'channel', ...span, sellers });
  const outside = outsideLines(state, sellers, span);
  const months = monthsIn(span);
  const products = PRODUCTS.map((product) => {
    const { sku } = product;
    const pieces = piecesOf(
      sum(lines, (line) => (line.sku === sku ? line.pieces : 0)),
      sum(outside, (line) => (line['sku_code'] === sku ? Number(line['pieces']) : 0)),
      sum(people, (person) => sum(months, (month) => targetOf(state, person, sku, month)?.pieces ?? 0)),
    );
    return Object.assign({ product }, pieces);
  }).filter(({ achieved, target }) => achieved !== 0 || target !== null);
  const all = (name: keyof Pieces) => sum(products, (each) => each[name] ?? 0);
  return { ...piecesOf(all('sold'), all('outside'), all('target')), products };
}

/** What the company billed, against its targets for the whole months that the days touch. */
export function erpAchievementOf(state: State, span: Span, brands?: readonly string[]) {
  const { net, pieces } = total(linesOf(state, { source: 'erp', ...span, brands }));
  const targets = monthsIn(span)
    .flatMap((month) => erpTargetsOf(state, month))
    .filter(({ brand }) => !brands || brands.includes(brand));
  const target = sum(targets, ({ value }) => value);
  return {
    net,
    pieces,
    target,
    targetPieces: sum(targets, (each) => each.pieces),
    pct: target ? (100 * net) / target : null,
  };
}
