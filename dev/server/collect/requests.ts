import { type State, perState } from '../area';
import { sum } from '../company/by';
import type { Debt } from '../company/debts';
import { productOf } from '../company/products';
import { type Person, personOf } from '../people';
import { dayAt, isoAt } from '../sampleTime';
import { type Account, countryManager, lastDayOf, owedOn, ownAccounts } from './accounts';
import { nextId } from './book';

export type Kind = 'return' | 'report' | 'discount';

export interface ReturnedLine {
  readonly item_no: string;
  readonly item: string;
  readonly batch: string | null;
  readonly pieces: number;
  readonly value_iqd: number;
}

/** A return, a report or a discount, with the members in which it is answered. */
export interface Request {
  readonly kind: Kind;
  readonly id: number;
  readonly asker: string;
  readonly customer: string;
  readonly cust_acc: string;
  readonly at: string;
  readonly inv_no?: string;
  readonly inv_date?: string;
  readonly ret_no?: string;
  readonly lines?: readonly ReturnedLine[];
  readonly end_date?: string;
  readonly owed_iqd?: number;
  readonly paying_iqd?: number;
  status: string;
  decider?: string;
}

interface Filed {
  readonly state: State;
  readonly person: Person;
  readonly account: Account;
  readonly at: string;
  readonly note: string | null;
}

const common = ({ state, person, account, at, note }: Filed) => ({
  id: nextId(state),
  asker: person.id,
  by: person.name.ar,
  customer: account.name,
  cust_acc: account.cust_acc,
  cm: countryManager(state).name.ar,
  at,
  note,
});

export const soldLines = ({ invoice }: Debt) =>
  invoice.lines.map(({ sku, batch, expiry, pieces, bonus, price }) => ({
    item_no: sku,
    item: productOf(sku).name.ar,
    batch,
    expiry,
    qty: pieces,
    bonus,
    value_iqd: pieces * price,
  }));

export const returnedOf = (
  { item_no, item, batch, qty, bonus, value_iqd }: ReturnType<typeof soldLines>[number],
  pieces: number,
): ReturnedLine => ({
  item_no,
  item,
  batch,
  pieces,
  value_iqd: Math.round((pieces * value_iqd) / (qty + bonus)),
});

export function makeReturn(filed: Filed, { invoice }: Debt, lines: readonly ReturnedLine[]): Request {
  const head = common(filed);
  const sums = { pieces: sum(lines, ({ pieces }) => pieces), value_iqd: sum(lines, ({ value_iqd }) => value_iqd) };
  return {
    ...head,
    ...sums,
    kind: 'return',
    status: 'pending_cm',
    ret_no: `R-${head.id}`,
    inv_no: invoice.no,
    inv_date: invoice.day,
    lines,
  };
}

export function makeReport(filed: Filed, debt: Debt, more: { reason: string; lat?: unknown; lng?: unknown }): Request {
  const end_date = lastDayOf(filed.state, debt);
  const facts = { ...more, remaining_iqd: debt.remaining, in_time: dayAt(filed.state) <= end_date };
  return {
    ...common(filed),
    ...facts,
    kind: 'report',
    status: 'open',
    inv_no: debt.invoice.no,
    inv_date: debt.invoice.day,
    end_date,
  };
}

export function discountAt(owed: number, paying: number, percent: number) {
  const discount_iqd = Math.round((paying * Math.round(percent * 100)) / 10_000);
  return { discount_iqd, remaining_after_iqd: Math.max(0, owed - paying - discount_iqd) };
}

export function makeDiscount(
  filed: Filed,
  paying_iqd: number,
  percents: { current_pct: number; wanted_pct: number },
): Request {
  const owed_iqd = owedOn(filed.account.open);
  return {
    ...common(filed),
    ...percents,
    ...discountAt(owed_iqd, paying_iqd, percents.wanted_pct),
    kind: 'discount',
    status: 'pending',
    owed_iqd,
    paying_iqd,
  };
}

/** The wholesale collector's requests of the last days, each about the newest open invoice of one of his accounts. */
function sampleRequests(state: State): Request[] {
  const person = personOf(state, 1040);
  const accounts = ownAccounts(state, person).filter(({ open }) => open.length > 0);
  function sample(n: number, make: (filed: Filed, debt: Debt) => Request, change: object = {}): Request[] {
    const account = accounts[n % accounts.length];
    const debt = account?.open.findLast(({ invoice }) => invoice.day < dayAt(state, -7));
    return account && debt
      ? [Object.assign(make({ state, person, account, at: isoAt(state, -1 - n, '10:30'), note: null }, debt), change)]
      : [];
  }
  const tenth = (filed: Filed, debt: Debt) =>
    makeReturn(
      filed,
      debt,
      soldLines(debt)
        .slice(0, 2)
        .map((line) => returnedOf(line, Math.ceil(line.qty / 10))),
    );
  const decidedBy = ({ id, name }: Person) => ({
    status: 'approved',
    decider: id,
    decided_by: name.ar,
    decided_at: isoAt(state, -1, '12:00'),
  });
  const half = (filed: Filed) =>
    makeDiscount(filed, Math.floor(owedOn(filed.account.open) / 2000) * 1000, { current_pct: 2, wanted_pct: 3.5 });
  return [
    ...sample(6, half, { ...decidedBy(personOf(state, 1000)), approved_pct: 3.5 }),
    ...sample(5, tenth, decidedBy(countryManager(state))),
    ...sample(4, (filed, debt) => makeReport(filed, debt, { reason: 'refuses_pay' }), { status: 'escalated' }),
    ...sample(3, (filed, debt) => makeReport(filed, debt, { reason: 'wants_time' })),
    ...sample(2, half, { note: 'يسدد نقداً هذا الأسبوع' }),
    ...sample(1, tenth),
  ];
}

/** The oldest first. */
export const requestsOf = perState(sampleRequests);
