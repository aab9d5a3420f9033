/*
 * Answers the founders' four detail requests: a pharmacy's orders, an employee's visits, a brand's
 * products and a customer's open debts. `drill` wraps each of them: it reads the period and the
 * language, passes them on as a `Drilled` value, and lays the fields of the body function over a
 * shared `period` and `freshness`. The body functions look the id up themselves and refuse an
 * unknown one with a 404. Sums are taken over the whole selection, while the lists of orders,
 * visits and invoices are cut to `ROWS` only when the answer is written.
 */
import type { Ask, Json, State } from '../area';
import { by, sum } from '../company/by';
import { within } from '../company/calendar';
import { clientOf, clientsOf } from '../company/clients';
import { type Debt, debtsOf, isOpen } from '../company/debts';
import { flagsOf } from '../company/flags';
import { invoicesOf, ledgerSpan, type Line, linesIn, linesOf, total } from '../company/ledger';
import { AREAS, DEPOTS, PROVINCES, SALESMEN } from '../company/places';
import { productOf } from '../company/products';
import type { Invoice } from '../company/records';
import { isCounted, minutesOf, visitsOf } from '../company/visits';
import { refuse } from '../http/refuse';
import { BRANDS } from '../people';
import { customerName } from './alerts/money';
import { forFounders } from './forFounders';
import { ALL_RULES, type Period, type Periods, readPeriod, spanBefore } from './period';
import { changePct } from './reports/compare';
import { plannedOf, visitFlagsOf } from './reports/fieldWork';
import { freshnessOf, type FoundersReport, langOf } from './reports/report';
import { clientName, namesOf } from './reports/words';

/** So many rows are sent, and the number of all. */
const ROWS = 50;

interface Drilled {
  readonly state: State;
  readonly query: URLSearchParams;
  readonly id: string;
  readonly period: Period;
  readonly lang: 'ar' | 'en';
}

/**
 * Compared as text, so just `10` and `20` are stores. Anything else gives undefined, which goes to
 * the ledger as no store and to the brand answer as null.
 */
const store = ({ query }: Drilled) => ([10, 20] as const).find((each) => String(each) === query.get('store'));

/**
 * The period is read before `bodyOf` runs, so a period that is not taken is refused before the id
 * is looked up.
 */
function drill(
  path: string,
  idName: string,
  sources: FoundersReport['sources'],
  usual: Periods['usual'],
  bodyOf: (drilled: Drilled) => Json,
) {
  return forFounders('GET', `/founders/drill/${path}`, (ask: Ask) => {
    const { state, query } = ask;
    const period = readPeriod(state, query, { rules: ALL_RULES, custom: true, usual });
    const drilled = { state, query, id: query.get(idName) ?? '', period, lang: langOf(ask) };
    // The body's fields come last on purpose: a `period` among them replaces the one read from the
    // request, as `pharmacy` and `debt` do.
    return { body: { period, freshness: freshnessOf(state, sources), ...bodyOf(drilled) } };
  });
}

/** Delivered lines only, as in every sum of the channel. */
const delivered = (invoice: Invoice): readonly Line[] => linesIn(invoice).filter(({ missed }) => !missed);

function pharmacy({ state, query, id, period, lang }: Drilled): Json {
  const client = clientOf(state, id) ?? refuse(404, 'not_found');
  // one that has stopped ordering has nothing in any of the usual periods
  const span = query.get('from') ? period : { rule: null, ...ledgerSpan(state) };
  // Without dates, so that `last_order_day` can lie outside the span; the orders below add `from`
  // and `to` to it.
  const filter = { source: 'channel', customer: client.id } as const;
  // An order with every line missed drops out here, and so is in neither the count, the sums nor
  // the list.
  const orders = invoicesOf(state, { ...filter, from: span.from, to: span.to }).filter(
    (invoice) => delivered(invoice).length > 0,
  );
  const lines = orders.flatMap(delivered);
  const { net, pieces, orders: count } = total(lines);
  // The orders are turned round before the cut, so of 60 the last 50 are sent, beginning with the
  // last one, while `orders_total` says 60 and the totals cover all 60.
  return {
    period: span,
    pharmacy: {
      name: clientName(client, lang),
      area: AREAS.find((area) => area.id === client.area_id)?.name[lang] ?? PROVINCES[client.province_code][lang],
      last_order_day: invoicesOf(state, filter).findLast(({ status }) => status !== 'return')?.day ?? null,
    },
    totals: { orders: count, iqd: net, units: pieces },
    orders_total: orders.length,
    orders: orders
      .toReversed()
      .slice(0, ROWS)
      .map((order) => ({
        order_code: order.no,
        at: order.at,
        iqd: total(delivered(order)).net,
        units: total(delivered(order)).pieces,
        direct: order.depot === null,
        depot: DEPOTS.find(({ key }) => key === order.depot)?.name[lang] ?? null,
        items: delivered(order).map((line) => ({
          product: productOf(line.sku).name[lang],
          qty: line.pieces,
          iqd: line.net,
        })),
      })),
    brands: [...by(lines, ({ brand }) => brand)]
      .map(([brand, own]) =>
        Object.assign(namesOf(BRANDS.find((each) => each.id === brand)!.name), { iqd: total(own).net }),
      )
      .toSorted((a, b) => b.iqd - a.iqd),
  };
}

function brandProducts(drilled: Drilled): Json {
  const { state, id, period } = drilled;
  const of = BRANDS.find((each) => each.id === id) ?? refuse(404, 'not_found');
  // One filter for both spans, so that the comparison differs in nothing but the dates.
  const linesBy = ({ from, to }: Pick<Period, 'from' | 'to'>) =>
    by(linesOf(state, { source: 'erp', from, to, brands: [id], store: store(drilled) }), ({ sku }) => sku);
  // For 1 April to 15 May, which is 45 days, the span before is the 45 days that end on 31 March.
  const [now, before] = [linesBy(period), linesBy(spanBefore(period))];
  const all = (groups: typeof now) => sum([...groups.values()], (own) => total(own).net);
  // The list is built from the present groups. A product sold only in the span before has no row,
  // but still counts in the brand's own `vs_prev_pct`.
  const products = [...now]
    .map(([sku, own]) => {
      const { net, pieces } = total(own);
      // Shares are rounded to one decimal: 1 of 3 gives 333.3, rounded to 333, then 33.3. The `||
      // 1` avoids a division by zero when the sales add up to nothing.
      return Object.assign(namesOf(productOf(sku).name), {
        item_no: sku,
        iqd: net,
        qty: pieces,
        share_pct: Math.round((1000 * net) / (all(now) || 1)) / 10,
        vs_prev_pct: changePct(net, total(before.get(sku) ?? []).net),
      });
    })
    .toSorted((a, b) => b.iqd - a.iqd);
  return {
    brand: namesOf(of.name),
    store: store(drilled) ?? null,
    total_iqd: all(now),
    vs_prev_pct: changePct(all(now), all(before)),
    products_total: products.length,
    products,
  };
}

function rep({ state, id, period, lang }: Drilled): Json {
  const person = state.people.get(id) ?? refuse(404, 'not_found');
  const { from, to } = period;
  const visits = visitsOf(state, { from, to, employees: [id] }).filter(isCounted);
  const planned = plannedOf(person, period);
  // Flags that name no visit are left out of the list, as are those of other employees and of days
  // outside the period.
  const flags = [...flagsOf(state).values()].filter(
    ({ employee_id: of, visit_ids: about, business_day: day }) => of === id && about.length > 0 && within(day, period),
  );
  // With 7 visits of 9 planned, `done_pct` is 778 / 10 = 77.8; with nothing planned it is null
  // rather than a division by zero. The visits are cut to `ROWS`, the flags are not.
  return {
    rep: Object.assign(namesOf(person.name), { kind: 'employee' }),
    totals: {
      done: visits.length,
      done_pct: planned ? Math.round((1000 * visits.length) / planned) / 10 : null,
      flags: visitFlagsOf(state, period).filter(({ employee_id: of }) => of === id).length,
    },
    visits_total: visits.length,
    visits: visits
      .toReversed()
      .slice(0, ROWS)
      .map((visit) => ({
        visit_id: visit.id,
        pharmacy: customerName(state, visit.client_id, lang),
        at: visit.started_at,
        minutes: minutesOf(visit),
        source: visit.source,
      })),
    flags: flags.map((flag) => ({
      flag_id: flag.flag_id,
      rule_code: flag.rule_code,
      day: flag.business_day,
      reviewed: flag.status === 'reviewed',
    })),
  };
}

/** A customer's id in the invoices, which is asked for by that or by the account in the ERP. */
function customerOf(state: State, asked: string): string {
  // A depot comes before a client if both match what was asked, and the result is the depot's key,
  // not its account.
  const depot = DEPOTS.find(({ key, cust_acc: account }) => key === asked || account === asked);
  // The id is tried first; the search through all accounts runs only if no client has that id.
  const client = clientOf(state, asked) ?? [...clientsOf(state).values()].find((each) => each.cust_acc === asked);
  return depot?.key ?? client?.id ?? refuse(404, 'not_found');
}

function debt(drilled: Drilled): Json {
  const { state, id, lang } = drilled;
  const customer = customerOf(state, id);
  // The longest overdue comes first, so the cut to `ROWS` drops the least urgent invoices.
  const debts = debtsOf(state, { customer, store: store(drilled) })
    .filter(isOpen)
    .toSorted((a, b) => b.daysPastDue - a.daysPastDue);
  const owed = (all: readonly Debt[]) => sum(all, ({ remaining }) => remaining);
  // Province and store are those of the longest overdue invoice. A known customer who owes nothing
  // has none: both are then null, the sums are 0 and the answer is still no 404.
  const first = debts[0]?.invoice;
  // `daysPastDue` is negative before the due date: -5 is sent as 0 days overdue, and the invoice
  // counts in `owed_iqd` but not in `overdue_iqd`.
  return {
    period: null,
    customer: {
      name: customerName(state, customer, lang),
      province: first ? PROVINCES[first.province][lang] : null,
      store: first?.store ?? null,
    },
    owed_iqd: owed(debts),
    overdue_iqd: owed(debts.filter(({ daysPastDue }) => daysPastDue > 0)),
    invoices_total: debts.length,
    invoices: debts.slice(0, ROWS).map(({ invoice, remaining, daysPastDue }) => ({
      invoice_no: invoice.no,
      invoice_date: invoice.day,
      due_date: invoice.due,
      amount_iqd: remaining,
      days_overdue: Math.max(0, daysPastDue),
      salesman: SALESMEN[invoice.seller as keyof typeof SALESMEN]?.[lang] ?? null,
    })),
  };
}

/**
 * The rule in each row is the period used when the request names none. `debt` reads one too,
 * though its answer says null, so a wrong period is refused there as well.
 */
export const drillRoutes = [
  drill('pharmacy', 'key', ['vendaro'], 'last_90_days', pharmacy),
  drill('rep', 'rep', ['repzo'], 'this_week', rep),
  drill('brand', 'brand_id', ['alpha'], 'this_quarter', brandProducts),
  drill('debt', 'customer', ['alpha'], 'today', debt),
];
