import { dayDiff } from '../../../src/core/format/days';
import type { State } from '../area';
import { by, sum } from '../company/by';
import { clientOf } from '../company/clients';
import { type Debt, debtsOf, isOpen } from '../company/debts';
import { DEPOTS, PROVINCES, SALESMAN_OF, SALESMEN } from '../company/places';
import type { Invoice } from '../company/records';
import { salesmanOf } from '../company/terms';
import { refuse } from '../http/refuse';
import { type Person, isHr, isOwner, personOf } from '../people';
import { dayAt } from '../sampleTime';
import { bookOf } from './book';

const KINDS = new Map([
  ['wholesale_collector', 'wholesale'],
  ['pharmacy_collector', 'pharmacy'],
]);
export const NEAR_DAYS = 7;

export const collectorsOf = (state: State): Person[] =>
  [...state.people.values()].filter(({ role }) => KINDS.has(role));
export const salesmanNo = (person: Person): string | null =>
  KINDS.has(person.role) ? (SALESMAN_OF.get(person.no) ?? null) : null;
export const leadsCollectors = (person: Person): boolean => isOwner(person) || person.role === 'country_manager';
export const seesDebts = (person: Person): boolean => leadsCollectors(person) || isHr(person);
export const countryManager = (state: State): Person => personOf(state, 1001);

export const profileOf = (state: State, person: Person) => ({
  has_own: KINDS.has(person.role),
  own_kind: KINDS.get(person.role) ?? null,
  team_count: leadsCollectors(person) ? collectorsOf(state).length : 0,
  debts_view: seesDebts(person),
});

export const salesmanName = (state: State, no: string): string =>
  collectorsOf(state).find((person) => salesmanNo(person) === no)?.name.ar ??
  SALESMEN[no as keyof typeof SALESMEN]?.ar ??
  no;

function customerOf(state: State, customer: string) {
  const depot = DEPOTS.find(({ key }) => key === customer);
  const client = depot ? undefined : clientOf(state, customer);
  const province = depot?.province ?? client?.province_code ?? 'BG';
  const cust_acc = depot?.cust_acc ?? client?.cust_acc ?? customer;
  const salesman_no = bookOf(state).moved.get(cust_acc) ?? salesmanOf(customer, province);
  return {
    customer,
    cust_acc,
    kind: depot ? 'wholesaler' : 'pharmacy',
    name: depot?.name.ar ?? client?.arabic_name ?? client?.name ?? cust_acc,
    province_code: province,
    province: PROVINCES[province].ar,
    salesman_no,
    salesman: salesmanName(state, salesman_no),
    client_id: client?.id ?? null,
    phone: client?.phone ?? null,
    lat: client?.lat ?? null,
    lng: client?.lng ?? null,
  };
}

export type Account = ReturnType<typeof customerOf> & {
  readonly debts: readonly Debt[];
  readonly open: readonly Debt[];
};

/** Everybody whom the company has ever billed. */
export const allAccounts = (state: State): Account[] =>
  [...by(debtsOf(state), ({ invoice }) => clientOf(state, invoice.customer)?.id ?? invoice.customer)].map(
    ([customer, debts]) => Object.assign(customerOf(state, customer), { debts, open: debts.filter(isOpen) }),
  );

export const holds = (person: Person, account: Account): boolean => salesmanNo(person) === account.salesman_no;

export function visibleAccounts(state: State, person: Person): Account[] {
  if (!seesDebts(person) && !salesmanNo(person)) refuse(403, 'forbidden');
  return allAccounts(state).filter((account) => seesDebts(person) || holds(person, account));
}

export const ownAccounts = (state: State, person: Person): Account[] =>
  salesmanNo(person) ? visibleAccounts(state, person) : refuse(403, 'forbidden');

/** Somebody else's account is not there. */
export const accountIn = (accounts: readonly Account[], acc: unknown): Account =>
  accounts.find(({ cust_acc }) => cust_acc === acc) ?? refuse(404, 'not_found');

export const keyOf = ({ day, no }: Invoice): string => `${day.slice(0, 4)}/${no}`;

export function debtIn(accounts: readonly Account[], key: unknown): { account: Account; debt: Debt } {
  for (const account of accounts) {
    const debt = account.debts.find(({ invoice }) => keyOf(invoice) === key);
    if (debt) return { account, debt };
  }
  return refuse(404, 'not_found');
}

export const owedOn = (debts: readonly Debt[]): number => sum(debts, ({ remaining }) => remaining);
export const lastDayOf = (state: State, { invoice }: Debt): string =>
  bookOf(state).extended.get(invoice.no) ?? invoice.due;
export const daysLeft = (state: State, debt: Debt): number => dayDiff(dayAt(state), lastDayOf(state, debt));
export const overdueOn = (state: State, debts: readonly Debt[]): number =>
  owedOn(debts.filter((debt) => daysLeft(state, debt) < 0));
export const ageOf = (state: State, { invoice }: Debt): number => dayDiff(invoice.day, dayAt(state));
export const bucketOf = (state: State, debt: Debt): number => Math.min(4, Math.floor(ageOf(state, debt) / 60) + 1);
export const agingOf = (state: State, debts: readonly Debt[]): number[] =>
  [1, 2, 3, 4].map((bucket) => owedOn(debts.filter((debt) => bucketOf(state, debt) === bucket)));
export const claimsOn = (state: State, { invoice }: Debt) => bookOf(state).claims.filter(({ no }) => no === invoice.no);
export const claimedOn = (state: State, debt: Debt): number =>
  sum(claimsOn(state, debt), ({ amount_iqd }) => amount_iqd);

export function expiryLevel(state: State, expiry: string | null): string | null {
  const days = expiry ? dayDiff(dayAt(state), expiry) : Infinity;
  if (days < 0) return 'expired';
  if (days <= 90) return 'm3';
  return days <= 180 ? 'm6' : null;
}

export function expiryOf(state: State, debts: readonly Debt[]) {
  const days = debts
    .flatMap(({ invoice }) =>
      invoice.lines.flatMap(({ expiry }) => (expiry && expiryLevel(state, expiry) ? [expiry] : [])),
    )
    .toSorted();
  const [soonest] = days;
  return soonest ? { level: expiryLevel(state, soonest), soonest, lines: days.length, vendaro_qty: 0 } : null;
}

export function ratingOf(state: State, { cust_acc, open }: Account) {
  const override = bookOf(state).ratings.get(cust_acc) ?? null;
  return { level: override?.level ?? (open.some((debt) => daysLeft(state, debt) < -60) ? 'slow' : 'good'), override };
}

export function rowOf(state: State, account: Account) {
  const { cust_acc, name, province, salesman, lat, lng, open } = account;
  const left = open.map((debt) => daysLeft(state, debt));
  return {
    cust_acc,
    name,
    province,
    salesman,
    lat,
    lng,
    open_iqd: owedOn(open),
    count: open.length,
    min_days_left: left.length > 0 ? Math.min(...left) : 0,
    oldest_days: Math.max(0, ...open.map((debt) => ageOf(state, debt))),
    oldest_date: open.map(({ invoice }) => invoice.day).toSorted()[0] ?? null,
    near_end: left.filter((days) => days >= 0 && days <= NEAR_DAYS).length,
    overdue: left.filter((days) => days < 0).length,
    rating: bookOf(state).blacklist.get(cust_acc)?.state === 'listed' ? 'blacklist' : ratingOf(state, account).level,
    expiry: expiryOf(state, open),
    aging: agingOf(state, open),
  };
}

export const rowsOf = (state: State, accounts: readonly Account[]) =>
  accounts.filter(({ open }) => open.length > 0).map((account) => rowOf(state, account));
