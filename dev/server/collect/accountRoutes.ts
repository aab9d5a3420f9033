import { searchIncludes } from '../../../src/core/format/search';
import type { Json, State } from '../area';
import { nowOf } from '../company/calendar';
import { type Debt, paymentsOf } from '../company/debts';
import { invoicesOf } from '../company/ledger';
import { valueOf } from '../company/seed/samplePayments';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import type { Person } from '../people';
import {
  type Account,
  accountIn,
  bucketOf,
  claimedOn,
  claimsOn,
  daysLeft,
  debtIn,
  expiryLevel,
  expiryOf,
  holds,
  keyOf,
  lastDayOf,
  leadsCollectors,
  owedOn,
  ownAccounts,
  ratingOf,
  rowOf,
  rowsOf,
  visibleAccounts,
} from './accounts';
import { bookOf, isWhole, nextId, textIn } from './book';
import { requestsOf, soldLines } from './requests';

const MOBILE = /^(\+?964|0)7\d{9}$/;
const invalid = () => refuse(422, 'validation_failed');

const requestsOn = (state: State, { invoice }: Debt, kind: string) =>
  requestsOf(state).filter((each) => each.kind === kind && each.inv_no === invoice.no);

function invoiceOf(state: State, { cust_acc, name, salesman, salesman_no }: Account, debt: Debt) {
  const { invoice, value, remaining } = debt;
  return {
    key: keyOf(invoice),
    no: invoice.no,
    date: invoice.day,
    type: 4,
    cust_acc,
    name,
    salesman,
    salesman_no: Number(salesman_no),
    due_date: lastDayOf(state, debt),
    end_date: lastDayOf(state, debt),
    days_left: daysLeft(state, debt),
    amount_iqd: value,
    paid_iqd: value - remaining,
    remaining_iqd: remaining,
    claim_iqd: claimedOn(state, debt),
    is_paid: remaining <= 0,
    bucket: bucketOf(state, debt),
    expiry: expiryOf(state, [debt]),
    report: requestsOn(state, debt, 'report').at(-1) ?? null,
  };
}

function phonesOf(state: State, { cust_acc, phone }: Account) {
  const { phones } = bookOf(state);
  const known = phones.get(cust_acc) ?? (phone ? [{ phone, wrong: false }] : []);
  phones.set(cust_acc, known);
  return known;
}

const read = (tail: string, answer: (state: State, account: Account, person: Person) => object) =>
  signedIn('GET', `/collect/accounts/:acc${tail}` as '/:acc', ({ state, caller: { person } }, { acc }) => ({
    body: answer(state, accountIn(visibleAccounts(state, person), acc), person),
  }));

const change = (tail: string, apply: (state: State, account: Account, body: Json, person: Person) => unknown) =>
  signedIn('POST', `/collect/accounts/:acc${tail}` as '/:acc', ({ state, body, caller: { person } }, { acc }) => {
    apply(state, accountIn(ownAccounts(state, person), acc), body, person);
    return { body: {} };
  });

export const accountRoutes = [
  signedIn('GET', '/collect/accounts', ({ state, query, caller: { person } }) => {
    const s = query.get('s');
    const accounts = s
      ? visibleAccounts(state, person).filter(({ salesman_no }) => salesman_no === s)
      : ownAccounts(state, person);
    return { body: { as_of: nowOf(state), accounts: rowsOf(state, accounts) } };
  }),
  signedIn('GET', '/collect/search', ({ state, query, caller: { person } }) => {
    const found = visibleAccounts(state, person).filter(({ name, cust_acc }) =>
      searchIncludes(`${name} ${cust_acc}`, query.get('q') ?? ''),
    );
    return { body: { accounts: found.map((account) => rowOf(state, account)) } };
  }),
  read('', (state, account, person) => {
    const { kind, cust_acc, name, salesman, province, client_id, open } = account;
    const blacklist = bookOf(state).blacklist.get(cust_acc)?.state ?? null;
    return {
      kind,
      can_collect: holds(person, account),
      account: {
        cust_acc,
        name,
        salesman,
        province,
        client_id,
        open_iqd: owedOn(open),
        rating: ratingOf(state, account),
        blacklist,
      },
      invoices: open.map((debt) => invoiceOf(state, account, debt)),
    };
  }),
  read('/more', (state, { cust_acc }) => {
    const { receipts, claims, reminders } = bookOf(state);
    const isOwn = ({ acc }: { acc: string }) => acc === cust_acc;
    return {
      receipts: receipts.filter((each) => each.cust_acc === cust_acc).toReversed(),
      claims: claims.filter(isOwn),
      reminders: reminders.filter(isOwn),
    };
  }),
  read('/contacts', (state, account) => ({ phones: phonesOf(state, account) })),
  signedIn('GET', '/collect/invoices/:key', ({ state, caller: { person } }, { key }) => {
    const { account, debt } = debtIn(visibleAccounts(state, person), key);
    const payments = paymentsOf(state, { from: debt.invoice.day }).filter(({ invoice }) => invoice === debt.invoice.no);
    // the ERP's credit notes lower what is owed just as payments do
    const notes = invoicesOf(state, { source: 'erp', status: ['return'], from: debt.invoice.day }).filter(
      ({ against }) => against === debt.invoice.no,
    );
    const returns = requestsOn(state, debt, 'return').filter(
      ({ status }) => status !== 'rejected' && status !== 'withdrawn',
    );
    return {
      body: {
        invoice: invoiceOf(state, account, debt),
        can_collect: holds(person, account),
        lines: soldLines(debt).map((line) => Object.assign(line, { level: expiryLevel(state, line.expiry) })),
        payments: payments.map(({ id, at, amount, discount = 0 }) => ({ id, at, amount_iqd: amount + discount })),
        claims: claimsOn(state, debt),
        reminders: bookOf(state).reminders.filter((each) => each.key === key),
        returns: [
          ...notes.map((note) => ({ id: note.no, at: note.at, note: note.no, amount_iqd: -valueOf(note) })),
          ...returns.map(({ id, at, ret_no, lines = [] }) => ({
            id,
            at,
            note: ret_no,
            amount_iqd: lines.reduce((all, line) => all + line.value_iqd, 0),
          })),
        ],
      },
    };
  }),
  signedIn(
    'POST',
    '/collect/reminders',
    ({ state, body: { cust_acc, inv_key, at, repeat_days, note }, caller: { person } }) => {
      const own = ownAccounts(state, person);
      const account = inv_key ? debtIn(own, inv_key).account : accountIn(own, cust_acc);
      if (typeof at !== 'string' || Number.isNaN(Date.parse(at))) return invalid();
      bookOf(state).reminders.push({
        id: nextId(state),
        acc: account.cust_acc,
        key: textIn(inv_key),
        at,
        repeat_days: isWhole(repeat_days) ? repeat_days : null,
        note: textIn(note),
      });
      return { body: {} };
    },
  ),
  change('/rating', (state, { cust_acc }, { level, reason }) => {
    const { ratings } = bookOf(state);
    return typeof level === 'string'
      ? ratings.set(cust_acc, { level, reason: textIn(reason) ?? invalid() })
      : ratings.delete(cust_acc);
  }),
  change('/blacklist', (state, { cust_acc }, { reason }, { name }) => {
    const { blacklist } = bookOf(state);
    return (
      blacklist.has(cust_acc) ||
      blacklist.set(cust_acc, { state: 'proposed', by: name.ar, reason: textIn(reason) ?? invalid() })
    );
  }),
  change('/phone', (state, account, body) => {
    const [phones, phone] = [phonesOf(state, account), textIn(body['phone'])?.replaceAll(' ', '')];
    if (phone ? !MOBILE.test(phone) : !body['wrong']) invalid();
    for (const each of phones) if (each.phone === body['wrong']) each.wrong = true;
    if (phone && !phones.some((each) => each.phone === phone && !each.wrong)) phones.push({ phone, wrong: false });
  }),
  signedIn('POST', '/collect/accounts/:acc/blacklist/decide', ({ state, body, caller: { person } }, { acc }) => {
    if (!leadsCollectors(person)) refuse(403, 'forbidden');
    const { blacklist } = bookOf(state);
    const proposal = blacklist.get(acc);
    if (proposal?.state !== 'proposed') return refuse(409, 'already_decided');
    if (body['approve'] === true) proposal.state = 'listed';
    else blacklist.delete(acc);
    return { body: {} };
  }),
];
