/*
 * Turns a raw drill answer into the DrillView the screen draws. drillVM checks that the answer
 * fits the kind, hands it to that kind's builder through VIEWS, and adds the period and freshness
 * that all kinds share. The builders read every field through tolerant parsers: a row without its
 * identifying field is dropped, and a missing amount becomes a dash. Amounts for bars are taken
 * from the same filtered list as the rows, so the two stay aligned by index.
 */
import {
  isRecord,
  type JsonRecord,
  numberOf,
  recordOf,
  recordOrNull,
  recordsOf,
  trimmedOf,
} from '@/core/feature/parse';

import { storeCopy } from '../../copy/amounts';
import { type FoundersCopy, joinCopy, msg, text } from '../../copy/copy';
import { deltaVM, minutesCopy, numText, pctText } from '../../copy/figures';
import { ruleCopy } from '../../copy/ruleCopy';
import { count, idOf, iso, named, nameIn, storeOf, ymd } from '../../data/readers';
import type { DrillKind } from '../../report-wire/drillPaths';
import { parseFreshness, parsePeriodEcho } from '../../report-wire/envelope';
import {
  bars,
  dayCopy,
  type DrillFigure,
  type DrillRow,
  type DrillTone,
  type DrillView,
  moneyOr,
  numberOr,
  plain,
  section,
  unitsCopy,
} from './copy';

/**
 * What a kind's builder supplies itself; period and freshness are added in one place by drillVM.
 */
type Body = Pick<DrillView, 'title' | 'sub' | 'figures' | 'sections'>;

/** Of the thing itself and of its list. An answer that has neither is of another kind. */
const PARTS = {
  pharmacy_orders: ['pharmacy', 'orders'],
  rep_visits: ['rep', 'visits'],
  brand_products: ['brand', 'products'],
  debt_invoices: ['customer', 'invoices'],
} as const satisfies Readonly<Record<DrillKind, unknown>>;

/**
 * The builders are function declarations further down, which are hoisted, so they can be named
 * here. The Record type makes a new drill kind fail to compile until it has a builder.
 */
const VIEWS: Readonly<Record<DrillKind, (body: JsonRecord, head: JsonRecord, lang: string) => Body>> = {
  pharmacy_orders: pharmacyVM,
  rep_visits: repVM,
  brand_products: brandVM,
  debt_invoices: debtVM,
};

/**
 * Returns null for an answer that is no record or does not belong to the kind, and the screen
 * treats that as a load failure. A partly filled answer still gives a view.
 */
export function drillVM(kind: DrillKind, answer: unknown, lang: string): DrillView | null {
  const body = recordOrNull(answer);
  const [head, list] = PARTS[kind];
  // Either part is enough. For rep_visits, a body with only an empty visits list passes, while a
  // body with only orders does not. An empty list counts because it is still an array.
  if (!body || !(isRecord(body[head]) || Array.isArray(body[list]))) return null;
  return {
    ...VIEWS[kind](body, recordOf(body[head]), lang),
    period: parsePeriodEcho(body['period']),
    freshness: parseFreshness(body['freshness']),
  };
}

const figure = (label: FoundersCopy, value: FoundersCopy, tone: DrillTone | null = null): DrillFigure => ({
  label,
  value,
  tone,
});

/**
 * An exact moment wins over a bare day, and the day is used only when the moment cannot be read.
 */
const momentOf = (row: JsonRecord): string | null => iso(row['at']) ?? ymd(row['day']);

/**
 * Builds one order row that opens to its items. An order without a usable code gives null and is
 * left out by recordsOf, as is an item without a product.
 */
function orderVM(order: JsonRecord, lang: string): DrillRow | null {
  const code = trimmedOf(order['order_code']);
  if (!code) return null;
  const items = recordsOf(order['items'], (item) => {
    const product = trimmedOf(item['product']);
    return product ? { product, qty: numberOf(item['qty']), iqd: numberOf(item['iqd']) } : null;
  });
  // The code alone may repeat, so pharmacyVM passes these rows through keyed. Lines use their
  // position as key because one order can list a product twice. A product X with quantity 3 reads
  // X × 3.
  return {
    key: code,
    title: joinCopy([dayCopy(momentOf(order), lang), plain(code, lang)]),
    sub: joinCopy([
      unitsCopy(numberOf(order['units']), lang),
      order['direct'] === true ? msg('drill_direct') : null,
      plain(trimmedOf(order['depot']), lang),
    ]),
    value: moneyOr(numberOf(order['iqd']), lang),
    lines: items.map(({ product, qty, iqd }, at) => ({
      key: String(at),
      title: `${product} × ${numText(qty, lang)}`,
      value: moneyOr(iqd, lang),
    })),
  };
}

/** A key that is one of its kind, also when a server sends the same thing twice. */
const keyed = (all: readonly DrillRow[]): DrillRow[] => all.map((row, at) => ({ ...row, key: `${row.key}-${at}` }));

/**
 * The top brands come before the orders and are left out when there are none, while the orders
 * section stays even when empty so that it can say so.
 */
function pharmacyVM(body: JsonRecord, pharmacy: JsonRecord, lang: string): Body {
  const totals = recordOf(body['totals']);
  const last = dayCopy(ymd(pharmacy['last_order_day']), lang);
  // A brand that named cannot read is dropped before the bars are worked out, so it does not shift
  // the indexes.
  const brands = recordsOf(body['brands'], (brand) => {
    const names = named(brand);
    return names && { name: nameIn(names, lang), iqd: numberOf(brand['iqd']) };
  });
  // Worked out over all kept brands at once, then read back by position in the map below.
  const pcts = bars(brands.map(({ iqd }) => iqd));
  const top = brands.map(({ name, iqd }, at) => ({
    key: `b${at}`,
    title: text(name),
    sub: null,
    value: moneyOr(iqd, lang),
    pct: pcts[at],
  }));
  // The keys take the position after unreadable orders are dropped: two orders A1 become A1-0 and
  // A1-1.
  const orders = keyed(recordsOf(body['orders'], (order) => orderVM(order, lang)));
  // The orders figure comes from totals, whereas the note on further rows uses orders_total. Top
  // brands are given no total and so never show that note.
  return {
    title: trimmedOf(pharmacy['name']),
    sub: joinCopy([plain(trimmedOf(pharmacy['area']), lang), last && msg('drill_last_order', { day: last })]),
    figures: [
      figure(msg('drill_orders'), numberOr(count(totals['orders']), lang)),
      figure(msg('drill_value'), moneyOr(numberOf(totals['iqd']), lang)),
      figure(msg('drill_units'), numberOr(numberOf(totals['units']), lang)),
    ],
    sections: [
      ...(top.length > 0 ? [section('drill_top_brands', top, lang)] : []),
      section('drill_orders', orders, lang, count(body['orders_total'])),
    ],
  };
}

const SOURCES = { app: 'drill_src_app', repzo: 'drill_src_repzo' } as const;

/**
 * Builds the flags, when there are some, and then the visits. A flag needs a rule code and a visit
 * needs a pharmacy; rows lacking these are dropped.
 */
function repVM(body: JsonRecord, rep: JsonRecord, lang: string): Body {
  const [names, totals] = [named(rep), recordOf(body['totals'])];
  // Used as a truth value for the tone below, so a missing count and a count of 0 both leave the
  // figure plain, and 1 or more marks it as a warning.
  const flagged = count(totals['flags']);
  // Only a reviewed value of exactly true quiets a flag; anything else reads as open and warns.
  // The key falls back to the rule code, which several flags may share, so the rows go through
  // keyed later.
  const flags = recordsOf(body['flags'], (flag): DrillRow | null => {
    const rule = trimmedOf(flag['rule_code']);
    const isReviewed = flag['reviewed'] === true;
    return rule
      ? {
          key: trimmedOf(flag['flag_id']) ?? rule,
          title: ruleCopy(rule),
          sub: dayCopy(ymd(flag['day']), lang),
          value: msg(isReviewed ? 'drill_reviewed' : 'drill_open'),
          tone: isReviewed ? null : 'warn',
        }
      : null;
  });
  // A visit without minutes shows a dash, but 0 minutes is a known value and is formatted. The
  // source is compared with both keys of SOURCES before the lookup, which narrows the unknown
  // value; any other source is simply not mentioned.
  const visits = recordsOf(body['visits'], (visit): DrillRow | null => {
    const [pharmacy, minutes, source] = [trimmedOf(visit['pharmacy']), numberOf(visit['minutes']), visit['source']];
    return pharmacy
      ? {
          key: trimmedOf(visit['visit_id']) ?? pharmacy,
          title: plain(pharmacy, lang),
          sub: joinCopy([
            dayCopy(momentOf(visit), lang),
            source === 'app' || source === 'repzo' ? msg(SOURCES[source]) : null,
          ]),
          value: minutes === null ? text('—') : minutesCopy(minutes, lang),
        }
      : null;
  });
  // The account is named only when the rep's kind is account. Without readable names the title is
  // null, and the screen falls back to the label from the route.
  return {
    title: names && nameIn(names, lang),
    sub: rep['kind'] === 'account' ? plain(trimmedOf(rep['account']), lang) : null,
    figures: [
      figure(msg('drill_visits'), numberOr(count(totals['done']), lang)),
      figure(msg('drill_done_pct'), text(pctText(numberOf(totals['done_pct']), lang))),
      figure(msg('drill_flags'), numberOr(flagged, lang), flagged ? 'warn' : null),
    ],
    sections: [
      ...(flags.length > 0 ? [section('drill_flags', keyed(flags), lang)] : []),
      section('drill_visits', keyed(visits), lang, count(body['visits_total'])),
    ],
  };
}

/**
 * Here the value, the change and the product total are read from the body itself, not from a
 * totals record as for pharmacies and reps.
 */
function brandVM(body: JsonRecord, brand: JsonRecord, lang: string): Body {
  const [names, store] = [named(brand), storeOf(body['store'])];
  const change = deltaVM(numberOf(body['vs_prev_pct']), lang);
  // Only a fall is coloured; a rise, no change and a missing delta all give null. It serves both
  // the brand's own figure and each product row.
  const isDown = (delta: typeof change): DrillTone | null => (delta?.tone === 'down' ? 'down' : null);
  // Keeps the raw product beside its names and amount, because the bars need all amounts before
  // any row can be built. The map below reads the remaining fields from it.
  const products = recordsOf(body['products'], (product) => {
    const of = named(product);
    return of && { ...of, iqd: numberOf(product['iqd']), product };
  });
  const pcts = bars(products.map(({ iqd }) => iqd));
  // The rest pattern takes the names back out of the merged object for nameIn. The item number is
  // the preferred key, with the name as fallback.
  const list = products.map(({ product, iqd, ...of }, at): DrillRow => {
    const [share, delta] = [numberOf(product['share_pct']), deltaVM(numberOf(product['vs_prev_pct']), lang)];
    return {
      key: trimmedOf(product['item_no']) ?? of.name,
      title: text(nameIn(of, lang)),
      sub: joinCopy([
        unitsCopy(numberOf(product['qty']), lang),
        share === null ? null : msg('drill_share', { pct: pctText(share, lang) }),
        delta && text(delta.text),
      ]),
      value: moneyOr(iqd, lang),
      tone: isDown(delta),
      pct: pcts[at],
    };
  });
  // Used twice: as the products figure and as the total that decides whether the list was cut.
  const total = count(body['products_total']);
  return {
    title: names && nameIn(names, lang),
    sub: store && storeCopy(store),
    figures: [
      figure(msg('drill_value'), moneyOr(numberOf(body['total_iqd']), lang)),
      figure(msg('drill_vs_prev'), text(change?.text ?? '—'), isDown(change)),
      figure(msg('drill_products'), numberOr(total, lang)),
    ],
    sections: [section('drill_products', keyed(list), lang, total)],
  };
}

/**
 * The limit itself still counts as merely late, since the comparison is strict.
 */
const VERY_LATE_DAYS = 90;

/**
 * With 91 days the tone is down, with 90 it is warn, and with 0, a negative number or null there
 * is none.
 */
function lateTone(days: number | null): DrillTone | null {
  if (days === null || days <= 0) return null;
  return days > VERY_LATE_DAYS ? 'down' : 'warn';
}

/**
 * Builds a debtor's invoices. Each row's tone follows its own days overdue, while the overdue
 * figure turns red for any amount above 0, however recent.
 */
function debtVM(body: JsonRecord, customer: JsonRecord, lang: string): Body {
  const [store, overdue, total] = [
    storeOf(customer['store']),
    numberOf(body['overdue_iqd']),
    count(body['invoices_total']),
  ];
  const invoices = recordsOf(body['invoices'], (invoice): DrillRow | null => {
    const [no, due, days] = [
      idOf(invoice['invoice_no']),
      dayCopy(ymd(invoice['due_date']), lang),
      invoice['days_overdue'],
    ];
    // Null here means the server gave no usable number. That case must not read as late, so both
    // the words and the tone check for it.
    const late = numberOf(days);
    // The number goes through idOf, which takes a numeric 7 as well as text, unlike order codes.
    // An invoice without one is left out.
    if (!no) return null;
    // The late note appears only above 0 days. Its count is rounded to a whole number, apart from
    // the formatted n that is shown.
    return {
      key: no,
      title: joinCopy([plain(no, lang), dayCopy(ymd(invoice['invoice_date']), lang)]),
      sub: joinCopy([
        due && msg('drill_due', { day: due }),
        late !== null && late > 0 ? msg('drill_late_days', { n: numText(late, lang) }, Math.round(late)) : null,
        plain(trimmedOf(invoice['salesman']), lang),
      ]),
      value: moneyOr(numberOf(invoice['amount_iqd']), lang),
      tone: lateTone(late),
    };
  });
  return {
    title: trimmedOf(customer['name']),
    sub: joinCopy([plain(trimmedOf(customer['province']), lang), store && storeCopy(store)]),
    figures: [
      figure(msg('drill_owed'), moneyOr(numberOf(body['owed_iqd']), lang)),
      figure(msg('drill_overdue'), moneyOr(overdue, lang), overdue !== null && overdue > 0 ? 'down' : null),
      figure(msg('drill_invoices'), numberOr(total, lang)),
    ],
    sections: [section('drill_invoices', keyed(invoices), lang, total)],
  };
}
