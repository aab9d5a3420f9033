import { addDays, dayDiff } from '../../../src/core/format/days';
import { type State, perState } from '../area';
import { dayAt } from '../sampleTime';
import { by, sum } from './by';
import { type Span, monthOf, monthsIn, nowOf, within } from './calendar';
import { type InvoiceFilter, invoicesOf, ledgerSpan } from './ledger';
import type { Invoice, Payment } from './records';
import { PAID_WITHIN_DAYS, samplePayments, valueOf } from './seed/samplePayments';

/** Null for one that was taken back. */
const changesOf = perState(() => new Map<string, Payment | null>());

/** What was paid on those days, up to now. */
export function paymentsOf(state: State, span: Partial<Span> = {}): readonly Payment[] {
  const [changes, now] = [changesOf(state), nowOf(state)];
  const from = span.from && monthOf(addDays(span.from, -PAID_WITHIN_DAYS));
  const added = [...changes.values()].filter((payment) => payment !== null);
  // once a collector has taken money for an invoice, its later sample payments do not come
  const taken = by(added, ({ invoice }) => invoice);
  const samples = monthsIn(ledgerSpan(state))
    .filter((month) => within(month, { from, to: span.to }))
    .flatMap((month) => samplePayments(state, month))
    .filter(({ id, at, invoice }) => at <= now && !changes.has(id) && !taken.get(invoice)?.some((own) => own.at < at));
  return [...samples, ...added].filter(({ day }) => within(day, span));
}

export function addPayment(state: State, payment: Payment): void {
  changesOf(state).set(payment.id, payment);
}

export function removePayment(state: State, id: string): void {
  changesOf(state).set(id, null);
}

/** An ERP invoice and what became of it, in dinars. */
export interface Debt {
  readonly invoice: Invoice;
  readonly value: number;
  readonly returned: number;
  readonly paid: number;
  readonly remaining: number;
  /** Below zero while it is not due. */
  readonly daysPastDue: number;
}

/** The invoices that the filter names, as they stand now or stood at the end of a day; the settled ones too. */
export function debtsOf(
  state: State,
  filter: Omit<InvoiceFilter, 'source' | 'status'> = {},
  day = dayAt(state),
): readonly Debt[] {
  const since = { from: filter.from, to: day };
  const notes = by(invoicesOf(state, { source: 'erp', status: ['return'], ...since }), ({ against }) => against);
  const payments = by(paymentsOf(state, since), ({ invoice }) => invoice);
  return invoicesOf(state, { ...filter, source: 'erp', status: ['sale'] })
    .filter((invoice) => invoice.day <= day)
    .map((invoice) => {
      const value = valueOf(invoice);
      const returned = sum(notes.get(invoice.no) ?? [], (note) => -valueOf(note));
      const paid = sum(payments.get(invoice.no) ?? [], ({ amount, discount = 0 }) => amount + discount);
      const remaining = value - returned - paid;
      return { invoice, value, returned, paid, remaining, daysPastDue: dayDiff(invoice.due, day) };
    });
}

export const isOpen = ({ remaining }: Debt): boolean => remaining > 0;
