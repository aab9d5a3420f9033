import { addDays } from '../../../../src/core/format/days';
import type { State } from '../../area';
import { by, sum } from '../by';
import { addMonths, firstDayOf, instantOn, monthOf, workdayFrom } from '../calendar';
import type { Invoice, Payment } from '../records';
import { isDepot } from '../terms';
import { diceOf } from './dice';
import { erpInvoices } from './erpInvoices';
import { seeded } from './seeded';

export const PAID_WITHIN_DAYS = 100;
/** About so old are the invoices that were never paid. Every fourth is of the store in Erbil. */
const UNPAID_AGES = [160, 175, 190, 205, 225, 245, 270, 300, 340, 450, 520, 600];

export const valueOf = ({ lines }: Invoice): number => sum(lines, ({ pieces, price }) => pieces * price);

const unpaidOf = seeded((state): ReadonlySet<Invoice> => {
  const unpaid = new Set<Invoice>();
  for (const [at, age] of UNPAID_AGES.entries()) {
    const latest = addDays(firstDayOf(state), -age);
    const fits = (invoice: Invoice) =>
      invoice.day <= latest &&
      invoice.status === 'sale' &&
      invoice.store === (at % 4 === 1 ? 20 : 10) &&
      !isDepot(invoice.customer) &&
      !unpaid.has(invoice);
    const found = [addMonths(latest, -1), monthOf(latest)].flatMap((month) => erpInvoices(state, month)).findLast(fits);
    if (found) unpaid.add(found);
  }
  return unpaid;
});

function paymentsFor(invoice: Invoice, owed: number): readonly Payment[] {
  const dice = diceOf('payment', invoice.no);
  const paidAfter = dice.between(20, PAID_WITHIN_DAYS - 1);
  const part = dice.chance(0.2) ? Math.round(owed / 2000) * 1000 : 0;
  const payment = (n: number, after: number, amount: number): Payment => {
    const day = workdayFrom(addDays(invoice.day, after));
    const { no, customer, seller } = invoice;
    return {
      id: `p-${no}-${n}`,
      invoice: no,
      customer,
      salesman: seller,
      day,
      at: instantOn(day, dice.between(480, 960)),
      amount,
    };
  };
  return part > 0
    ? [payment(1, dice.between(20, paidAfter), part), payment(2, paidAfter, owed - part)]
    : [payment(1, paidAfter, owed)];
}

/** All that was or will be paid for a month's invoices. What comes back does so before the first payment. */
export const samplePayments = seeded((state: State, month: string): readonly Payment[] => {
  const invoices = erpInvoices(state, month);
  const notes = by([...invoices, ...erpInvoices(state, addMonths(month, 1))], ({ against }) => against);
  // the old months are not made just to learn that a young invoice is none of them
  const isOld = month <= monthOf(addDays(firstDayOf(state), -Math.min(...UNPAID_AGES)));
  return invoices
    .filter((invoice) => invoice.status === 'sale' && !(isOld && unpaidOf(state).has(invoice)))
    .flatMap((invoice) => paymentsFor(invoice, valueOf(invoice) + sum(notes.get(invoice.no) ?? [], valueOf)));
});
