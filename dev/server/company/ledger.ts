/*
 * Answers what was ordered in the channel and billed in the ERP. Sample invoices are generated
 * month by month, joined with those added at run time, cut off at the present moment and then
 * filtered. Lines are unfolded from these invoices, and totals are summed from the lines. Added
 * invoices live in a list per server state, and later reads see them beside the samples.
 */
import { type State, perState } from '../area';
import { dayAt } from '../sampleTime';
import { sum } from './by';
import { type Span, monthOf, monthsIn, nowOf, within } from './calendar';
import { clientOf } from './clients';
import { DEPOTS, type Province, type Store, storeOf } from './places';
import { productOf } from './products';
import type { Invoice, InvoiceLine } from './records';
import { channelOrders } from './seed/channelOrders';
import { erpInvoices } from './seed/erpInvoices';
import { ledgerStart } from './seed/onSale';
import { DEPOT_SHARE, dueOf, isDepot, salesmanOf } from './terms';

export interface Line extends InvoiceLine {
  readonly invoice: Invoice;
  readonly brand: string;
  /** In dinars. */
  readonly net: number;
}

export interface InvoiceFilter extends Partial<Span> {
  readonly source: Invoice['source'];
  readonly months?: readonly string[];
  readonly provinces?: readonly Province[];
  readonly sellers?: readonly string[];
  /** With the invoices of the clients that were merged into it. */
  readonly customer?: string;
  readonly store?: Store;
  readonly depot?: string;
  readonly status?: readonly Invoice['status'][];
}

export interface LineFilter extends InvoiceFilter {
  readonly brands?: readonly string[];
  readonly skus?: readonly string[];
  /** The lines that were not delivered, in place of those that were. */
  readonly missed?: boolean;
}

const addedOf = perState((): Invoice[] => []);
/**
 * No list allows everything, but an empty list allows nothing.
 */
const allows = <T>(wanted: readonly T[] | undefined, value: T) => !wanted || wanted.includes(value);

/** The days that the ledger has. */
export const ledgerSpan = (state: State): Span => ({ from: ledgerStart(state), to: dayAt(state) });

/** An order that will be cancelled is a sale until then. */
function asOf(invoice: Invoice, today: string): Invoice {
  // An order to be cancelled on the 5th reads as a plain sale on the 4th, with all its lines
  // delivered, and as cancelled from the 5th on.
  if (invoice.cancelledOn === null || invoice.cancelledOn <= today) return invoice;
  // The lines are copied because the stored invoice must keep its missed marks for the day of the
  // cancellation.
  const lines = invoice.lines.map((line) => Object.assign({}, line, { missed: false }));
  return { ...invoice, status: 'sale', cancelledOn: null, lines };
}

/** Up to now, by day, the added ones last. Only the months that the filter touches are made. */
export function invoicesOf(state: State, filter: InvoiceFilter): readonly Invoice[] {
  const { source, months, from, to, provinces, sellers, customer, store, depot, status } = filter;
  const [span, now] = [ledgerSpan(state), nowOf(state)];
  // The start is cut to its month, since "2026-12" sorts before "2026-12-15" and the month would
  // be skipped. The end can stay a full day for the same reason.
  const samples = monthsIn(span)
    .filter((month) => allows(months, month) && within(month, { from: from && monthOf(from), to }))
    .flatMap((month) => (source === 'erp' ? erpInvoices : channelOrders)(state, month));
  const added = addedOf(state).filter((each) => each.source === source && allows(months, monthOf(each.day)));
  // The order of steps matters: asOf runs before the status filter, so a filter for sales also
  // finds orders whose cancellation lies ahead. Seller, store and the rest are checked last.
  return [...samples, ...added]
    .filter((invoice) => invoice.at <= now && within(invoice.day, filter))
    .map((invoice) => asOf(invoice, span.to))
    .filter(
      (invoice) =>
        allows(provinces, invoice.province) &&
        allows<string | null>(sellers, invoice.seller) &&
        allows(status, invoice.status) &&
        (!store || invoice.store === store) &&
        (!depot || invoice.depot === depot) &&
        (!customer || (clientOf(state, invoice.customer)?.id ?? invoice.customer) === customer),
    );
}

/**
 * Net is pieces times the line's own price, and bonus pieces add nothing to it. The result is a
 * new object, so the invoice's line stays unchanged.
 */
export const linesIn = (invoice: Invoice): Line[] =>
  invoice.lines.map((line) =>
    Object.assign({ invoice, brand: productOf(line.sku).brand, net: line.pieces * line.price }, line),
  );

/** What was delivered, less what came back. */
export function linesOf(state: State, filter: LineFilter): readonly Line[] {
  // A query gives either delivered or missed lines; having both takes two calls.
  const { brands, skus, missed = false } = filter;
  return invoicesOf(state, filter)
    .flatMap(linesIn)
    .filter((line) => line.missed === missed && allows(brands, line.brand) && allows(skus, line.sku));
}

/** A credit note lowers the pieces and the dinars, and is no order. */
export function total(lines: readonly Line[]) {
  // Credit notes count in the sums but not in the numbers of orders, customers or products. A sale
  // of 10 pieces and a return of 2 give 8 pieces and one order.
  const sold = lines.filter(({ invoice }) => invoice.status !== 'return');
  // Two lines of one invoice share its number and count as one order.
  const different = (keyOf: (line: Line) => string) => new Set(sold.map(keyOf)).size;
  const customers = new Set(sold.map(({ invoice }) => invoice.customer));
  return {
    pieces: sum(lines, ({ pieces }) => pieces),
    net: sum(lines, ({ net }) => net),
    orders: different(({ invoice }) => invoice.no),
    pharmacies: [...customers].filter((customer) => !isDepot(customer)).length,
    products: different(({ sku }) => sku),
  };
}

export interface NewInvoice
  extends Pick<Invoice, 'source' | 'customer'>, Partial<Omit<Invoice, 'source' | 'customer' | 'lines'>> {
  readonly lines: readonly (Pick<InvoiceLine, 'sku' | 'pieces'> & Partial<InvoiceLine>)[];
}

/** What is not given follows from the customer and the clock. An order in the channel needs its `seller` to count for one. */
export function addInvoice(state: State, wanted: NewInvoice): Invoice {
  const { source, customer, day = dayAt(state) } = wanted;
  const client = clientOf(state, customer);
  // A customer is either a client's id or a depot's key. Without a match there is no province, and
  // the error comes before anything is stored.
  const province = client?.province_code ?? DEPOTS.find(({ key }) => key === customer)?.province;
  if (!province) throw new Error(`there is no customer ${customer}`);
  const isErp = source === 'erp';
  // A depot pays a share of the list price, rounded to whole dinars, and a client the full price.
  const priceOf = (sku: string) => Math.round(productOf(sku).price * (client ? 1 : DEPOT_SHARE));
  // Defaults come first, so whatever the caller gives replaces them. The lines are set after that
  // spread, because the caller's lines may lack price and the other fields. Numbers count up from
  // 900001. An invoice for another day is dated 09:00 at UTC+3.
  const invoice: Invoice = {
    no: String(900_001 + addedOf(state).length),
    day,
    at: day === dayAt(state) ? nowOf(state) : new Date(`${day}T09:00+03:00`).toISOString(),
    due: dueOf(day, customer),
    seller: isErp ? salesmanOf(customer, province) : null,
    province,
    store: storeOf(province),
    depot: isErp ? null : (client?.depot ?? null),
    via: isErp ? null : 'app',
    status: 'sale',
    cancelledOn: null,
    against: null,
    ...wanted,
    lines: wanted.lines.map((line) =>
      Object.assign({ price: priceOf(line.sku), missed: false, bonus: 0, batch: null, expiry: null }, line),
    ),
  };
  // Added at the end whatever its day, so a backdated invoice still comes after the samples in
  // invoicesOf.
  addedOf(state).push(invoice);
  return invoice;
}
