import type { State } from '../../dev/server/area';
import { keyOf, ownAccounts } from '../../dev/server/collect/accounts';
import { bookOf } from '../../dev/server/collect/book';
import { fileReceipt } from '../../dev/server/collect/receiptRoutes';
import { requestsOf } from '../../dev/server/collect/requests';
import type { Person } from '../../dev/server/people';
import { type AreaPages, byRole, once } from '../areaPages';

function owing(state: State, person: Person, kind: string) {
  const account = ownAccounts(state, person).find((each) => each.kind === kind && each.open.length > 0);
  const debt = account?.open[0];
  if (!account || !debt) throw new Error(`no ${kind} owes anything`);
  return { acc: account.cust_acc, key: keyOf(debt.invoice) };
}

const requestPages = (state: State) => requestsOf(state).map(({ kind, id }) => `/collect/${kind}s/${id}`);

function collectorPages(state: State, person: Person): string[] {
  const { acc, key } = owing(state, person, 'wholesaler');
  const own = [
    'accounts',
    'calendar',
    'stock',
    'wholesalers',
    'search',
    'expiry',
    'printer',
    'returns',
    'reports',
    'discounts',
    'discounts/new',
  ];
  return [
    '/collect',
    ...own.map((page) => `/collect/${page}`),
    `/collect/account/${acc}`,
    `/collect/pay/${acc}`,
    `/collect/returns/history?acc=${acc}`,
    ...['invoice', 'invoice-paper', 'returns/new'].map((page) => `/collect/${page}/${encodeURIComponent(key)}`),
    ...bookOf(state)
      .receipts.slice(0, 1)
      .map(({ id }) => `/collect/receipt/${id}`),
  ];
}

export const pages: AreaPages = {
  people: [1001, 1040, 1041],
  mayRefuse: ['/collect/home', '/owner/cashbox'],
  prepare(state, person) {
    if (person.no !== 1040) return;
    const { acc, key } = owing(state, person, 'wholesaler');
    fileReceipt(state, person, { cust_acc: acc, items: [{ key, amount: 1000 }], discount: 0, received: 1000 });
  },
  of(state, person) {
    if (person.no === 1040)
      return once(...collectorPages(state, person)).map(([path]) => [path, path.replace(/\d+$/, '')]);
    if (person.no === 1041)
      return [...byRole(person, '/myday'), ...once(`/collect/visit/${owing(state, person, 'pharmacy').acc}`)];
    const requests = requestPages(state).map((path, at) => [path, `collect request ${at}`] as const);
    return [...once('/collect/team', '/collect/debts', '/collect/paid', '/collect/accounts?salesman=14'), ...requests];
  },
};
