/*
 * Makes up the company's own invoices for a month: a few direct sales to pharmacies each workday,
 * a credit note against an earlier sale, and two bulk deliveries to a depot that sum up what
 * pharmacies ordered from it in the channel. Nothing is looked up in a stored ledger: an invoice
 * follows from its day and its place in that day, so an earlier one can be made again when needed.
 */
import { addDays } from '../../../../src/core/format/days';
import type { State } from '../../area';
import { by, sum } from '../by';
import {
  addMonths,
  dayNumber,
  daysIn,
  instantOn,
  isWorkday,
  monthNumber,
  monthOf,
  spanOf,
  workdayFrom,
} from '../calendar';
import { DEPOTS, type Depot, type Province, storeOf } from '../places';
import { PRODUCTS, productOf } from '../products';
import type { Invoice, InvoiceLine } from '../records';
import { DEPOT_SHARE, LARGE_PHARMACIES, dueOf, salesmanOf } from '../terms';
import { buyersOf } from './buyers';
import { channelOrders } from './channelOrders';
import { diceOf } from './dice';
import { grown, launchOf, ledgerStart, onSale } from './onSale';
import { seeded } from './seeded';

/**
 * Places 0 to 3 of a day are direct sales, 4 is the credit note, and the depots follow from 5. A
 * day has 20 numbers, so the places must stay below 20.
 */
const DIRECT_A_DAY = 4;
/**
 * Whole weeks, so that a return falls on the weekday of its sale; `creditNotes` does not check
 * that the earlier day was a workday.
 */
const RETURN_AFTER_DAYS = 14;
/**
 * Invoice numbers count from here: place 3 on 2024-01-02 is 70000 + 20 + 3 = 70023.
 */
const EPOCH = dayNumber('2024-01-01');

/** Each month has a batch of each product, and two of them are short-dated. */
function lineOf(sku: string, day: string, pieces: number, price: number, bonus = 0): InvoiceLine {
  // With 13 products, turn 0 expires after 3 months, turn 1 after 6 and the others after 18. The
  // month moves the turn on to other products.
  const turn = (PRODUCTS.indexOf(productOf(sku)) + monthNumber(day)) % PRODUCTS.length;
  const expiry = `${addMonths(day, [3, 6][turn] ?? 18)}-28`;
  return { sku, pieces, price, missed: false, bonus, batch: `${sku}-${day.slice(2, 4)}${day.slice(5, 7)}`, expiry };
}

/** The nth invoice of a day. */
const invoiceOf = (
  day: string,
  n: number,
  customer: string,
  province: Province,
  lines: readonly InvoiceLine[],
): Invoice => ({
  no: String(70_000 + 20 * (dayNumber(day) - EPOCH) + n),
  day,
  at: instantOn(day, 480 + 40 * n),
  due: dueOf(day, customer),
  source: 'erp',
  customer,
  seller: salesmanOf(customer, province),
  province,
  store: storeOf(province),
  depot: null,
  via: null,
  status: 'sale',
  cancelledOn: null,
  against: null,
  lines,
});

function directInvoice(state: State, day: string, n: number): Invoice {
  const dice = diceOf('direct', day, n);
  // Pharmacies that begin or stop ordering are left out, as a sale here could fall outside their
  // time.
  const regulars = buyersOf(state).filter(({ from, to }) => !from && !to);
  // The second sale of a day goes to a large pharmacy if the rotation finds one among the
  // regulars, and otherwise to a random one.
  const large = n === 1 ? LARGE_PHARMACIES[dayNumber(day) % 12] : undefined;
  const { client } = regulars.find((buyer) => buyer.client.id === large) ?? dice.pick(regulars);
  const lines = dice
    .some(onSale(PRODUCTS, day, launchOf(state)), dice.between(2, 5))
    .map(({ sku, price }) => lineOf(sku, day, grown(dice.between(20, 70), day), price));
  return invoiceOf(day, n, client.id, client.province_code, lines);
}

/** Half a line of one invoice comes back each day: about two pieces in a hundred. */
function creditNotes(state: State, day: string): readonly Invoice[] {
  const soldOn = addDays(day, -RETURN_AFTER_DAYS);
  if (soldOn < ledgerStart(state)) return [];
  // The same day and place throw the same dice, so this is the very sale that was invoiced, even
  // if it lies in the month before.
  const { no, customer, province, lines } = directInvoice(state, soldOn, 0);
  const line = lines[0] as InvoiceLine;
  // The spread keeps the price, batch and expiry of the sale; 45 pieces come back as -23.
  const note = invoiceOf(day, DIRECT_A_DAY, customer, province, [{ ...line, pieces: -Math.round(line.pieces / 2) }]);
  return [{ ...note, status: 'return', against: no }];
}

/** What a depot delivered in the two half-months before. Each has its own days, so that a month fills evenly. */
function depotInvoices(state: State, month: string, { key, province }: Depot, at: number): readonly Invoice[] {
  const isEarly = ({ day }: Invoice) => day.slice(8) <= '15';
  // Late orders of last month come first, then the early ones of this month, so both halves are
  // complete before they are billed.
  const halves = [
    channelOrders(state, addMonths(month, -1)).filter((order) => !isEarly(order)),
    channelOrders(state, month).filter(isEarly),
  ];
  return halves.flatMap((orders, half) => {
    // The first depot starts from the 2nd and the 17th, the next from the 4th and the 19th, each
    // moved to a workday if need be.
    const day = workdayFrom(addDays(`${month}-01`, 1 + 2 * at + 15 * half));
    const delivered = orders.flatMap(({ depot, lines }) =>
      depot === key ? lines.filter(({ missed }) => !missed) : [],
    );
    const lines = [...by(delivered, ({ sku }) => sku)].map(([sku, same]) => {
      const pieces = sum(same, (line) => line.pieces);
      // A depot pays a share of the pharmacy price, in whole dinars, and gets one free piece for
      // every full ten: 47 pieces bring 4.
      return lineOf(sku, day, pieces, Math.round(productOf(sku).price * DEPOT_SHARE), Math.floor(pieces / 10));
    });
    return lines.length > 0 ? invoiceOf(day, DIRECT_A_DAY + 1 + at, key, province, lines) : [];
  });
}

/** A whole month's invoices and credit notes, also those still to come. */
export const erpInvoices = seeded((state, month: string): readonly Invoice[] => {
  if (month < monthOf(ledgerStart(state))) return [];
  const daily = daysIn(spanOf(month))
    .filter(isWorkday)
    .flatMap((day) =>
      Array.from({ length: DIRECT_A_DAY }, (_, n) => directInvoice(state, day, n)).concat(creditNotes(state, day)),
    );
  const toDepots = DEPOTS.flatMap((depot, at) => depotInvoices(state, month, depot, at));
  // The number holds day and place, so this is also order of time. It is compared as a number
  // because 1500 days after `EPOCH` it gains a sixth digit.
  return [...daily, ...toDepots].toSorted((a, b) => Number(a.no) - Number(b.no));
});
