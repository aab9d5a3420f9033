import { addDays } from '../../../../src/core/format/days';
import { by, sum } from '../../company/by';
import { clientOf } from '../../company/clients';
import { type Debt, debtsOf, isOpen, paymentsOf } from '../../company/debts';
import { invoicesOf, linesIn } from '../../company/ledger';
import { DEPOTS, type Store } from '../../company/places';
import { dayAt } from '../../sampleTime';
import { customerName } from '../alerts/money';
import type { Asked, FoundersReport } from './report';
import { sayIn } from './words';

const STORES = [10, 20] as const;
const CHASED = 20;
const OLD_DAYS = 365;
const QUARTER_DAYS = 90;

const customerIn = ({ state }: Asked, { invoice }: Debt): string =>
  clientOf(state, invoice.customer)?.id ?? invoice.customer;

const owedOn = (debts: readonly Debt[]): number => sum(debts, ({ remaining }) => remaining);
const openDebts = ({ state }: Asked, store?: Store): readonly Debt[] => debtsOf(state, { store }).filter(isOpen);

function accountOf({ state }: Asked, customer: string): string {
  return DEPOTS.find(({ key }) => key === customer)?.cust_acc ?? clientOf(state, customer)?.cust_acc ?? customer;
}

/** By how late they are. What is not due yet is not late. */
function agingOf(debts: readonly Debt[]) {
  const late = (after: number, upTo: number) =>
    owedOn(debts.filter(({ daysPastDue: days }) => days > after && days <= upTo));
  return { d0_30: late(-Infinity, 30), d31_60: late(30, 60), d61_90: late(60, 90), d90p: late(90, Infinity) };
}

/** Whoever has the most overdue, at each store by itself. */
function chase(asked: Asked) {
  const { state, lang } = asked;
  const paidOn = new Map(paymentsOf(state).map(({ customer, day }) => [customer, day]));
  return STORES.flatMap((store) => {
    const late = openDebts(asked, store).filter(({ daysPastDue: days }) => days > 0);
    return [...by(late, (debt) => customerIn(asked, debt))].map(([customer, own]) => ({
      customer: customerName(state, customer, lang),
      cust_acc: accountOf(asked, customer),
      store,
      amount_iqd: owedOn(own),
      days_overdue: Math.max(...own.map(({ daysPastDue: days }) => days)),
      last_payment: paidOn.get(customer) ?? null,
    }));
  })
    .toSorted((a, b) => b.amount_iqd - a.amount_iqd)
    .slice(0, CHASED);
}

/** Who bought in the three months before the last three, and nothing since. */
function stoppedOf(asked: Asked) {
  const { state, lang } = asked;
  const sales = invoicesOf(state, { source: 'erp', status: ['sale'], from: dayAt(state, -2 * QUARTER_DAYS) });
  const since = addDays(dayAt(state), -QUARTER_DAYS);
  return [...by(sales, ({ customer }) => clientOf(state, customer)?.id ?? customer)]
    .filter(([, own]) => own.every(({ day }) => day < since))
    .map(([customer, own]) => ({
      customer: customerName(state, customer, lang),
      store: own[0]!.store,
      last_order: own.at(-1)!.day,
      prev_quarter_iqd: sum(own.flatMap(linesIn), ({ net }) => net),
    }))
    .toSorted((a, b) => b.prev_quarter_iqd - a.prev_quarter_iqd);
}

const perStore = <Value>(valueOf: (store: Store) => Value) =>
  Object.fromEntries(STORES.map((store) => [store, valueOf(store)]));

export const debts: FoundersReport = {
  key: 'debts',
  sources: ['alpha'],
  body(asked) {
    const old = openDebts(asked).filter(({ daysPastDue: days }) => days > OLD_DAYS);
    const stopped = stoppedOf(asked);
    return {
      stores: perStore((store) => {
        const open = openDebts(asked, store);
        return { owed_iqd: owedOn(open), customers: by(open, (debt) => customerIn(asked, debt)).size };
      }),
      aging: perStore((store) => agingOf(openDebts(asked, store))),
      chase: chase(asked),
      old: { count: old.length, amount_iqd: owedOn(old) },
      stopped: { count: stopped.length, prev_quarter_iqd: sum(stopped, (row) => row.prev_quarter_iqd), rows: stopped },
    };
  },
  hub(asked) {
    const open = openDebts(asked);
    const owed = owedOn(open);
    return { headline: { owed_iqd: owed, over90_pct: owed ? (100 * agingOf(open).d90p) / owed : null } };
  },
  sheets(asked) {
    const { say, storeName, money } = sayIn(asked.lang);
    const [rows, stopped] = [chase(asked), stoppedOf(asked)];
    const [customer, store] = [{ head: say('الزبون', 'Customer'), width: 32 }, { head: say('المخزن', 'Store') }];
    return [
      {
        name: say('الديون', 'Debts'),
        columns: [
          store,
          { head: say('الدين بالدينار', 'Owed (IQD)'), ...money },
          { head: say('لحد 30 يوم', 'Up to 30 days'), ...money },
          { head: say('31 إلى 60', '31 to 60'), ...money },
          { head: say('61 إلى 90', '61 to 90'), ...money },
          { head: say('أكثر من 90', 'Over 90'), ...money },
        ],
        rows: STORES.map((each) => {
          const open = openDebts(asked, each);
          return [storeName(each), owedOn(open)].concat(Object.values(agingOf(open)));
        }),
      },
      {
        name: say('نبدي بيهم', 'Chase first'),
        columns: [
          customer,
          store,
          { head: say('المتأخر بالدينار', 'Overdue (IQD)'), ...money },
          { head: say('أيام التأخير', 'Days overdue') },
          { head: say('آخر دفعة', 'Last payment') },
        ],
        rows: rows.map((row) => [
          row.customer,
          storeName(row.store),
          row.amount_iqd,
          row.days_overdue,
          row.last_payment,
        ]),
        totals: [say('المجموع', 'Total'), null, sum(rows, (row) => row.amount_iqd), null, null],
      },
      {
        name: say('وكفوا عن الشراء', 'Stopped buying'),
        columns: [
          customer,
          store,
          { head: say('آخر شراء', 'Last purchase') },
          { head: say('اشتروا قبلها بالدينار', 'Bought before (IQD)'), ...money },
        ],
        rows: stopped.map((row) => [row.customer, storeName(row.store), row.last_order, row.prev_quarter_iqd]),
      },
    ];
  },
};
