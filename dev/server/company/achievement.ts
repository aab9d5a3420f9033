import type { Json, State } from '../area';
import type { Person } from '../people';
import { requestsOf } from '../requests/request';
import { isCredited, provinceOf } from '../targets/settings';
import { by, sum } from './by';
import { type Span, monthOf, monthsIn, within } from './calendar';
import { type Line, linesOf, total } from './ledger';
import { PRODUCTS, type Product } from './products';
import { erpTargetsOf, targetOf } from './targets';

/** Rusul has no account in the channel yet, so no order can be told to be hers. */
export const hasSalesAccount = ({ no, level }: Person): boolean => level === 'rep' && no !== 1061;

/** The lines of approved invoices from outside the channel. They count towards a target, and in no sum of the ledger. */
function outsideLines(state: State, employee: string, span: Span): readonly Json[] {
  return [...requestsOf(state).values()]
    .filter(
      ({ type, status, requester }) => type === 'outside_invoice' && status === 'approved' && requester === employee,
    )
    .filter(({ detail }) => within(String(detail['invoice_date']), span))
    .flatMap(({ detail }) => (detail['lines'] ?? []) as readonly Json[]);
}

/** What the ERP sold in somebody's province, of the own brands and since the first day. */
export function provinceLines(state: State, person: Person, { from, to }: Span): readonly Line[] {
  const province = provinceOf(person);
  if (!province) return [];
  const since = from > person.startedOn ? from : person.startedOn;
  const brands = person.brands.map(({ id }) => id);
  return linesOf(state, { source: 'erp', from: since, to, provinces: [province], brands });
}

/** Of those who are credited with their province (`isCredited`): each product counts up to its target of the month. */
export function creditedPieces(state: State, person: Person, span: Span): (sku: string) => number {
  const lines = by(provinceLines(state, person, span), ({ sku, invoice }) => `${monthOf(invoice.day)} ${sku}`);
  return (sku) =>
    sum(monthsIn(span), (month) => {
      const sold = sum(lines.get(`${month} ${sku}`) ?? [], ({ pieces }) => pieces);
      return Math.min(sold, targetOf(state, person, sku, month)?.pieces ?? sold);
    });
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

/** Beside a target, what has none does not count: neither a product nor a person. */
export function together(all: readonly Pieces[]): Pieces {
  const aimed = all.filter(({ target }) => target !== null);
  const counted = aimed.length > 0 ? aimed : all;
  const of = (name: keyof Pieces) => sum(counted, (each) => each[name] ?? 0);
  return piecesOf(of('sold'), of('outside'), of('target'));
}

/**
 * What counts as sold by these people together, against their targets; by product where there is either. Every page has its
 * figures from here, so that a person's month comes to one result.
 */
export function achievementOf(
  state: State,
  people: readonly Person[],
  span: Span,
): Pieces & { readonly products: readonly (Pieces & { readonly product: Product })[] } {
  const lines = linesOf(state, { source: 'channel', ...span, sellers: people.map(({ id }) => id) });
  const bySeller = by(lines, ({ invoice }) => invoice.seller);
  const sellers = people.map((person) => {
    if (isCredited(state, person)) return { person, soldOf: creditedPieces(state, person, span), outside: [] };
    const own = by(bySeller.get(person.id) ?? [], ({ sku }) => sku);
    const soldOf = (sku: string) => sum(own.get(sku) ?? [], ({ pieces }) => pieces);
    return { person, soldOf, outside: outsideLines(state, person.id, span) };
  });
  const months = monthsIn(span);
  const products = PRODUCTS.map((product) => {
    const { sku } = product;
    const each = sellers.map((seller) =>
      piecesOf(
        seller.soldOf(sku),
        sum(seller.outside, (line) => (line['sku_code'] === sku ? Number(line['pieces']) : 0)),
        sum(months, (month) => targetOf(state, seller.person, sku, month)?.pieces ?? 0),
      ),
    );
    return Object.assign({ product }, together(each));
  }).filter(({ achieved, target }) => achieved !== 0 || target !== null);
  return { ...together(products), products };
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
