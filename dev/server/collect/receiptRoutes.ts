/*
 * Takes collectors' payments and claims, shows receipts and takes them back. A receipt lives in
 * two places: whole in the collect book, and as one payment per invoice in the company's debts.
 * Both are tied by paymentId, built from the receipt's id and the invoice number, and reverting
 * depends on that tie. A claim goes into the book alone and leaves the debt's remaining amount as
 * it is.
 */
import type { Json, State } from '../area';
import { sum } from '../company/by';
import { nowOf } from '../company/calendar';
import { addPayment, removePayment } from '../company/debts';
import { once } from '../http/once';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import type { Person } from '../people';
import { dayAt } from '../sampleTime';
import { accountIn, claimedOn, debtIn, keyOf, owedOn, ownAccounts, visibleAccounts } from './accounts';
import { bookOf, isWhole, nextId, paymentId, textIn } from './book';

/** Checked whole; then it lowers the company's debts at once. */
export function fileReceipt(state: State, person: Person, { cust_acc, items: sent, discount, received, note }: Json) {
  const account = accountIn(ownAccounts(state, person), cust_acc);
  if (!Array.isArray(sent) || !isWhole(discount) || !isWhole(received) || received === 0)
    return refuse(422, 'validation_failed');
  const items = (sent as Json[]).map(({ key, amount }) => {
    const { debt } = debtIn([account], key);
    if (!isWhole(amount) || amount === 0) return refuse(422, 'validation_failed');
    // Money already claimed can't be collected again. With 100,000 remaining and 30,000 claimed,
    // 70,000 counts as full payment and 80,000 is refused as amount_changed.
    const collectable = debt.remaining - claimedOn(state, debt);
    if (amount > collectable) refuse(409, 'amount_changed');
    return {
      key: keyOf(debt.invoice),
      no: debt.invoice.no,
      date: debt.invoice.day,
      full: amount === collectable,
      amount_iqd: amount,
      status: 'open',
    };
  });
  const total = sum(items, ({ amount_iqd }) => amount_iqd);
  // Item amounts include the discount: 60,000 and 40,000 with a discount of 10,000 must come with
  // 90,000 received. An invoice may appear once, because each item was checked alone against what
  // is collectable, and two would also share a paymentId.
  if (total - discount !== received || new Set(items.map(({ key }) => key)).size < items.length)
    refuse(422, 'validation_failed');

  // Nothing is written above this point, so a refusal leaves the debts and the book as they were.
  const [id, at] = [nextId(state), nowOf(state)];
  // The discount is used up from the first item on. With 10,000 off items of 6,000 and 94,000, the
  // first is all discount and the second gets 4,000 off and 90,000 in money, so the amounts add up
  // to what was received.
  let rest = discount;
  for (const { no, amount_iqd } of items) {
    const off = Math.min(rest, amount_iqd);
    rest -= off;
    addPayment(state, {
      id: paymentId(id, no),
      invoice: no,
      customer: account.customer,
      salesman: account.salesman_no,
      day: dayAt(state),
      at,
      amount: amount_iqd - off,
      discount: off,
    });
  }
  const receipt = {
    id,
    pay_no: `PAY-${id}`,
    at,
    cust_acc: account.cust_acc,
    customer: account.name,
    collector: person.name.ar,
    method: 'cash',
    total_iqd: total,
    discount_iqd: discount,
    received_iqd: received,
    remaining_after_iqd: owedOn(account.open) - total,
    note: textIn(note),
    status: 'pending' as const,
    items,
  };
  bookOf(state).receipts.push(receipt);
  return { body: { receipt } };
}

/**
 * The id may be text from the path or a number from a control; text that is no number becomes NaN,
 * matches nothing and gives a 404.
 */
const receiptOf = (state: State, id: unknown) =>
  bookOf(state).receipts.find((each) => each.id === Number(id)) ?? refuse(404, 'not_found');

/** The accountant takes a receipt back. */
export function revertReceipt(state: State, { id }: Json): void {
  // The receipt stays in the book as reverted, which the home screen lists and the visit totals
  // leave out; only its payments are removed.
  const receipt = receiptOf(state, id);
  receipt.status = 'reverted';
  for (const { no } of receipt.items) removePayment(state, paymentId(receipt.id, no));
}

export const receiptRoutes = [
  signedIn('POST', '/collect/receipts', ({ state, body, caller: { person } }) =>
    once(state, person, body['client_ref'], () => fileReceipt(state, person, body)),
  ),
  signedIn('GET', '/collect/receipts/:id', ({ state, caller: { person } }, { id }) => {
    const [accounts, receipt] = [visibleAccounts(state, person), receiptOf(state, id)];
    // Called for its refusal alone: a receipt is shown only if its account is among those visible
    // to the caller.
    accountIn(accounts, receipt.cust_acc);
    return { body: { receipt } };
  }),
  signedIn('POST', '/collect/claims', ({ state, body: { key, amount, note }, caller: { person } }) => {
    const { account, debt } = debtIn(ownAccounts(state, person), key);
    // Earlier claims count too: with 50,000 remaining and 20,000 claimed, at most 30,000 more can
    // be claimed.
    if (!isWhole(amount) || amount === 0 || claimedOn(state, debt) + amount > debt.remaining)
      return refuse(422, 'validation_failed');
    bookOf(state).claims.push({
      id: nextId(state),
      acc: account.cust_acc,
      no: debt.invoice.no,
      amount_iqd: amount,
      at: nowOf(state),
      note: textIn(note),
    });
    return { body: {} };
  }),
];
