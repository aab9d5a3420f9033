/*
 * Answers what a collector sees from day to day: his totals and warnings, the calendar, stock,
 * visits and expiring goods. The routes made with own load the caller's accounts first and stamp
 * the answer with the server's time, so their callbacks only compute. Figures are derived from the
 * company's payments, open debts and stock on each request, while reminders, receipts and visits
 * come from the collect book. The one write is a visit, which the list of visits later matches
 * with receipts by time.
 */
import { addDays, dayDiff } from '../../../src/core/format/days';
import type { State } from '../area';
import { sum } from '../company/by';
import { type Span, daysIn, monthSoFar, nowOf, spanOf, within } from '../company/calendar';
import { paymentsOf } from '../company/debts';
import { DEPOTS } from '../company/places';
import { productOf } from '../company/products';
import { companyStockOf, depotStockOf, SELL_BY_DAYS } from '../company/stock';
import { once } from '../http/once';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { BRANDS, type Person } from '../people';
import { baghdadDay, dayAt } from '../sampleTime';
import {
  type Account,
  accountIn,
  daysLeft,
  expiryOf,
  keyOf,
  lastDayOf,
  NEAR_DAYS,
  overdueOn,
  owedOn,
  ownAccounts,
  salesmanNo,
  visibleAccounts,
} from './accounts';
import { bookOf, nextId, type Reminder, textIn } from './book';

/**
 * Timestamps are turned into Baghdad days before they are compared: 22:30 UTC already belongs to
 * the next day there.
 */
const dayOf = ({ at }: { at: string }) => baghdadDay(Date.parse(at));

/**
 * Adds up the money only; a discount is a separate field of a payment and does not count as
 * collected.
 */
export const collectedBy = (state: State, salesman: string | null, span: Span): number =>
  sum(paymentsOf(state, span), (payment) => (payment.salesman === salesman ? payment.amount : 0));

/**
 * A reminder falls on its own day and then on each multiple of repeat_days, never earlier. With a
 * repeat of 7, one made on 1 March falls on 8 March (7 % 7 is 0) but not on 10 March (9 % 7 is 2).
 * Without a repeat the remainder by Infinity is the number of days itself, so it falls once.
 */
function fallsOn(reminder: Reminder, day: string): boolean {
  const days = dayDiff(dayOf(reminder), day);
  return days === 0 || (days > 0 && days % (reminder.repeat_days ?? Infinity) === 0);
}

const remindersOn = (state: State, { cust_acc, name }: Account, day: string) =>
  bookOf(state)
    .reminders.filter((each) => each.acc === cust_acc && fallsOn(each, day))
    .map(({ key, note }) => ({ kind: 'reminder', day, cust_acc, name, inv_key: key, note }));

/**
 * The rank orders entries across accounts, lowest first: reverted receipts at -2, today's
 * reminders at -1, debts due today at 0, then accounts with debts near their end, ranked by the
 * days left. Debts already past their last day get no entry here.
 */
function attentionOf(state: State, account: Account) {
  const { cust_acc, name, open } = account;
  // Debts with 0 days left are kept out, since each has its own due_today entry. Those left share
  // one entry per account: debts with 3 and 5 days to go give count 2, days_left 3 and rank 3.
  const near = open.filter((debt) => daysLeft(state, debt) > 0 && daysLeft(state, debt) <= NEAR_DAYS);
  // With no near debt this is Infinity, which goes unused because the entry below needs at least
  // one.
  const days_left = Math.min(...near.map((debt) => daysLeft(state, debt)));
  return [
    ...bookOf(state)
      .receipts.filter((each) => each.cust_acc === cust_acc && each.status === 'reverted')
      .map(({ received_iqd }) => ({ rank: -2, kind: 'reverted', cust_acc, name, amount_iqd: received_iqd })),
    ...remindersOn(state, account, dayAt(state)).map((each) => Object.assign(each, { rank: -1 })),
    ...open
      .filter((debt) => daysLeft(state, debt) === 0)
      .map(({ invoice, remaining }) => ({
        rank: 0,
        kind: 'due_today',
        cust_acc,
        name,
        no: invoice.no,
        amount_iqd: remaining,
      })),
    ...(near.length > 0
      ? [{ rank: days_left, kind: 'near_end', cust_acc, name, count: near.length, days_left, amount_iqd: owedOn(near) }]
      : []),
  ];
}

/** For a collector, about his own accounts. */
const own = (
  path: string,
  answer: (state: State, accounts: Account[], query: URLSearchParams, person: Person) => object,
) =>
  signedIn('GET', path, ({ state, query, caller: { person } }) => ({
    body: { as_of: nowOf(state), ...answer(state, ownAccounts(state, person), query, person) },
  }));

/**
 * A missing or empty brand gives the whole stock. The level compares sellable pieces with a
 * month's sales: at 100 a month, 0 is out, 60 is low and 100 is ok. A hold decides a batch's
 * status before its expiry does, and held or expired batches are passed over for nearest_expiry,
 * which is undefined if none remain. pieces_all counts them still.
 */
function stockOf(state: State, brand: string | null) {
  const today = dayAt(state);
  return companyStockOf(state)
    .filter(({ sku }) => !brand || productOf(sku).brand === brand)
    .map(({ sku, sellable, perMonth, batches }) => ({
      item_no: sku,
      name: productOf(sku).name.ar,
      brand: BRANDS.find(({ id }) => id === productOf(sku).brand)?.name.ar,
      nearest_expiry: batches
        .filter(({ expiry, hold }) => !hold && expiry >= today)
        .map(({ expiry }) => expiry)
        .toSorted()[0],
      pieces: sellable,
      pieces_all: sum(batches, ({ pieces }) => pieces),
      level: sellable === 0 ? 'out' : sellable < perMonth ? 'low' : 'ok',
      batches: batches.map(({ batch, expiry, pieces, hold }) => ({
        batch,
        expiry,
        pieces,
        status: hold ?? (expiry < today ? 'not_ready' : 'ready'),
        near_expiry: expiry <= addDays(today, SELL_BY_DAYS),
      })),
    }));
}

export const homeRoutes = [
  own('/collect/home', (state, accounts, _, person) => {
    const [today, open] = [dayAt(state), accounts.flatMap((account) => account.open)];
    // A span that starts and ends on the same day gives the total of that one day.
    const on = (day: string) => collectedBy(state, salesmanNo(person), { from: day, to: day });
    // The chart has seven days, today and the six before it, and a day without payments stays in
    // it as 0. Sorting is stable, so entries of equal rank keep the order of the accounts.
    return {
      open_iqd: owedOn(open),
      overdue_iqd: overdueOn(state, open),
      collected_today_iqd: on(today),
      collected_month_iqd: collectedBy(state, salesmanNo(person), monthSoFar(state)),
      days: daysIn({ from: dayAt(state, -6), to: today }).map((date) => ({ date, collected_iqd: on(date) })),
      attention: accounts.flatMap((account) => attentionOf(state, account)).toSorted((a, b) => a.rank - b.rank),
    };
  }),
  own('/collect/calendar', (state, accounts, query) => {
    // A missing month becomes an empty string and is refused like 2024-13, before spanOf sees it.
    const month = query.get('month') ?? '';
    const span = /^\d{4}-(0[1-9]|1[0-2])$/.test(month) ? spanOf(month) : refuse(422, 'validation_failed');
    const payments = paymentsOf(state, span);
    // Reminders are worked out for each day of the month, so one that repeats weekly gives several
    // events. Payments are matched by customer, not by cust_acc.
    const eventsOf = (account: Account) => {
      const { cust_acc, name, customer, open } = account;
      return [
        ...open.map((debt) => ({
          kind: 'due',
          day: lastDayOf(state, debt),
          cust_acc,
          name,
          inv_key: keyOf(debt.invoice),
          amount_iqd: debt.remaining,
        })),
        ...daysIn(span).flatMap((day) => remindersOn(state, account, day)),
        ...payments
          .filter((each) => each.customer === customer)
          .map(({ day, amount }) => ({ kind: 'receipt', day, cust_acc, name, amount_iqd: amount })),
      ];
    };
    // Due days come from all open debts, whatever their month, so this filter is what keeps the
    // others out.
    return { events: accounts.flatMap(eventsOf).filter(({ day }) => within(day, span)) };
  }),
  own('/collect/stock', (state, _, query) => ({
    brands: BRANDS.map(({ id, name }) => ({ id, name: name.ar })),
    items: stockOf(state, query.get('brand')),
  })),
  own('/collect/wholesaler-stock', (state) => ({
    wholesalers: depotStockOf(state).map(({ depot, items }) => ({
      name: DEPOTS.find(({ key }) => key === depot)?.name.ar,
      items: items.map(({ sku, pieces }) => ({ name: productOf(sku).name.ar, pieces })),
    })),
  })),
  own('/collect/my-visits', (state, accounts, query, person) => {
    const { visits, receipts } = bookOf(state);
    const day = query.get('day');
    // Without a day in the query nothing matches and the list is empty. Visits keep the order in
    // which they were pushed, which the search for the previous visit relies on.
    const made = visits.filter((visit) => visit.by === person.id && dayOf(visit) === day);
    return {
      visits: made.map(({ id, acc, at, outcome }, n) => {
        // A visit is credited with the receipts taken after the previous visit to the same account
        // and up to its own time. With visits at 09:00 and 14:00, a receipt of 11:00 belongs to
        // the second and one of 15:00 to neither. For the first visit the empty string sorts
        // before every timestamp, so the window reaches back to the start of the day.
        const since = made.slice(0, n).findLast((each) => each.acc === acc)?.at ?? '';
        const taken = receipts.filter(
          (each) =>
            each.cust_acc === acc &&
            each.status !== 'reverted' &&
            dayOf(each) === day &&
            each.at > since &&
            each.at <= at,
        );
        return {
          id,
          cust_acc: acc,
          at,
          outcome,
          name: accounts.find(({ cust_acc }) => cust_acc === acc)?.name,
          received_iqd: sum(taken, ({ received_iqd }) => received_iqd),
        };
      }),
    };
  }),
  signedIn('POST', '/collect/visits', ({ state, body, caller: { person } }) =>
    once(state, person, body['client_ref'], () => {
      // Both checks run before the push, so a refused visit leaves no trace in the book.
      const acc = accountIn(ownAccounts(state, person), body['cust_acc']).cust_acc;
      const outcome = textIn(body['outcome']) ?? refuse(422, 'validation_failed');
      bookOf(state).visits.push({
        id: nextId(state),
        by: person.id,
        acc,
        outcome,
        at: nowOf(state),
        note: textIn(body['note']),
      });
      return { body: {} };
    }),
  ),
  signedIn('GET', '/collect/expiry', ({ state, caller: { person } }) => {
    const invoices = visibleAccounts(state, person).flatMap(({ cust_acc, name, open }) =>
      open.flatMap((debt) => {
        // Asked for one debt at a time, so that the answer belongs to a single invoice; an invoice
        // without an answer is dropped by the empty array below.
        const expiry = expiryOf(state, [debt]);
        const facts = {
          key: keyOf(debt.invoice),
          no: debt.invoice.no,
          end_date: lastDayOf(state, debt),
          days_left: daysLeft(state, debt),
          remaining_iqd: debt.remaining,
        };
        return expiry ? [Object.assign(expiry, facts, { cust_acc, name })] : [];
      }),
    );
    return { body: { as_of: nowOf(state), invoices } };
  }),
];
