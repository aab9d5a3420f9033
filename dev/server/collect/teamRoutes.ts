import { isRealDate } from '../../../src/core/format/days';
import { searchIncludes } from '../../../src/core/format/search';
import type { Json, State } from '../area';
import { type Span, within } from '../company/calendar';
import { type Debt, paymentsOf } from '../company/debts';
import { PROVINCES, SALESMEN } from '../company/places';
import { productOf } from '../company/products';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { BRANDS, type Person } from '../people';
import {
  type Account,
  ageOf,
  agingOf,
  allAccounts,
  collectorsOf,
  leadsCollectors,
  overdueOn,
  owedOn,
  rowsOf,
  salesmanName,
  salesmanNo,
  seesDebts,
} from './accounts';
import { bookOf, paymentId, textIn } from './book';
import { collectedBy } from './homeRoutes';

const teamOf = (state: State, person: Person) =>
  leadsCollectors(person) ? collectorsOf(state) : refuse(403, 'forbidden');
const memberOf = (collector: Person) => ({ salesman_no: Number(salesmanNo(collector)), name: collector.name.ar });

function spanIn(query: URLSearchParams): Span {
  const [from, to] = [query.get('from') ?? '', query.get('to') ?? ''];
  return isRealDate(from) && isRealDate(to) ? { from, to } : refuse(422, 'validation_failed');
}

function paidLines(state: State, span: Span, salesmen: readonly number[]) {
  const debts = new Map(
    allAccounts(state).flatMap((account) => account.debts.map((debt) => [debt.invoice.no, { account, debt }] as const)),
  );
  const filed = new Map(
    bookOf(state).receipts.flatMap((receipt) =>
      receipt.items.map(({ no, full }) => [paymentId(receipt.id, no), { receipt, full }] as const),
    ),
  );
  return paymentsOf(state, span).flatMap(({ id, invoice: no, salesman, at, amount }) => {
    const [of, own] = [debts.get(no), filed.get(id)];
    if (!of || !salesmen.includes(Number(salesman))) return [];
    const { invoice, value, remaining } = of.debt;
    return {
      at,
      no,
      pay_no: own?.receipt.pay_no,
      discount_iqd: own?.receipt.discount_iqd,
      note: own?.receipt.note,
      source: (own?.full ?? amount === value) ? 'full' : 'part',
      year: invoice.day.slice(0, 4),
      inv_date: invoice.day,
      inv_amount_iqd: value,
      amount_iqd: amount,
      remaining_iqd: remaining,
      salesman_no: Number(salesman),
      cust_acc: of.account.cust_acc,
      name: of.account.name,
    };
  });
}

function filtered(
  state: State,
  { from, to, salesman, q, age_min = 0, age_max = Infinity, amount_min = 0, province, brand }: Json,
): Account[] {
  const fits = (debt: Debt) =>
    within(debt.invoice.day, { from: textIn(from) ?? undefined, to: textIn(to) ?? undefined }) &&
    ageOf(state, debt) >= Number(age_min) &&
    ageOf(state, debt) < Number(age_max) &&
    (!brand || debt.invoice.lines.some(({ sku }) => productOf(sku).brand === brand));
  return allAccounts(state)
    .filter((account) => !Array.isArray(salesman) || salesman.includes(Number(account.salesman_no)))
    .filter(
      ({ name, cust_acc, province_code }) =>
        searchIncludes(`${name} ${cust_acc}`, textIn(q) ?? '') && (!province || province === province_code),
    )
    .map((account) => Object.assign(account, { open: account.open.filter(fits) }))
    .filter(({ open }) => owedOn(open) >= Number(amount_min))
    .toSorted((a, b) => owedOn(b.open) - owedOn(a.open));
}

export const teamRoutes = [
  signedIn('GET', '/collect/team', ({ state, caller: { person } }) => {
    const [team, accounts] = [teamOf(state, person), allAccounts(state)];
    const members = team.map((collector) => {
      const owing = accounts.filter(
        ({ salesman_no, open }) => salesman_no === salesmanNo(collector) && open.length > 0,
      );
      const debts = owing.flatMap(({ open }) => open);
      return Object.assign(memberOf(collector), {
        open_iqd: owedOn(debts),
        overdue_iqd: overdueOn(state, debts),
        accounts: owing.length,
      });
    });
    const blacklist = accounts.flatMap(({ cust_acc, name }) => {
      const entry = bookOf(state).blacklist.get(cust_acc);
      return entry?.state === 'proposed' ? [{ cust_acc, name, by: entry.by, reason: entry.reason }] : [];
    });
    return { body: { members, blacklist } };
  }),
  signedIn('GET', '/collect/team/collected', ({ state, query, caller: { person } }) => ({
    body: {
      members: teamOf(state, person).map((each) =>
        Object.assign(memberOf(each), { alpha_paid_iqd: collectedBy(state, salesmanNo(each), spanIn(query)) }),
      ),
    },
  })),
  signedIn('GET', '/collect/paid', ({ state, query, caller: { person } }) => {
    const [span, s] = [spanIn(query), Number(query.get('s')) || null];
    const people = (salesmanNo(person) ? [person] : teamOf(state, person)).map(memberOf);
    const salesmen = people.map(({ salesman_no }) => salesman_no).filter((no) => s === null || no === s);
    return { body: { ...span, salesman_no: s, people, lines: paidLines(state, span, salesmen) } };
  }),
  signedIn(
    'POST',
    '/collect/debts',
    ({ state, body, caller: { person } }) => {
      if (!seesDebts(person)) refuse(403, 'forbidden');
      const accounts = filtered(state, body);
      const debts = accounts.flatMap(({ open }) => open);
      const options = {
        provinces: Object.entries(PROVINCES).map(([id, { ar }]) => ({ id, name: ar })),
        salesmen: Object.keys(SALESMEN).map((id) => ({ id, name: salesmanName(state, id) })),
        brands: BRANDS.map(({ id, name }) => ({ id, name: name.ar })),
      };
      return {
        body: { accounts: rowsOf(state, accounts), total_iqd: owedOn(debts), aging: agingOf(state, debts), options },
      };
    },
    { reads: true },
  ),
];
