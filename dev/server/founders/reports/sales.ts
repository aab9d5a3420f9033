/*
 * Works out sales from the ledger on two sides: the ERP's, in dinars by store, and the channel's,
 * in orders and their average. Figures of the period are set against the span before it and, where
 * the ledger reaches back far enough, the span a year earlier. The `store` parameter chooses only
 * the store of the brand table. Targets come from `standingOf` and are for both stores together,
 * so a brand's sales and its target percent in one row do not have the same base.
 */
import type { Json, State } from '../../area';
import { by, sum } from '../../company/by';
import { addMonths, monthOf, type Span, spanOf } from '../../company/calendar';
import { ledgerSpan, linesOf, total } from '../../company/ledger';
import type { Store } from '../../company/places';
import { BRANDS } from '../../people';
import { dayAt, monthAt } from '../../sampleTime';
import { ALL_RULES, spanBefore } from '../period';
import { changePct, spanLastYear } from './compare';
import type { Asked, FoundersReport } from './report';
import { isInMonths, standingOf } from './standing';
import { sayIn } from './words';

/**
 * The order matters: the hub and the workbook take the first as store 10 and the second as store
 * 20.
 */
const STORES = [10, 20] as const;
const MONTHS = 12;

const soldIn = (state: State, store: Store, { from, to }: Span): number =>
  total(linesOf(state, { source: 'erp', store, from, to })).net;

/**
 * Anything but '20', a missing parameter included, means store 10.
 */
const storeAsked = ({ params }: Asked): Store => (params.get('store') === '20' ? 20 : 10);

/** Month by month up to today, whatever the period is. */
function seriesOf(state: State, store: Store) {
  // Eleven months back, so that the current month is the twelfth.
  const first = addMonths(monthAt(state), 1 - MONTHS);
  const lines = linesOf(state, { source: 'erp', store, from: spanOf(first).from, to: dayAt(state) });
  // The months come from the lines themselves, so a month without sales has no point here, rather
  // than a 0.
  return [...by(lines, ({ invoice }) => monthOf(invoice.day))].map(([m, own]) => ({ m, v: total(own).net }));
}

/** Nothing where the ledger had not begun a year before. */
function lastYearOf({ state, period }: Asked): Span | null {
  // The start decides. If it is even one day before the ledger's first, there is no comparison at
  // all, as a part of a span against a whole one would show growth that was not there.
  const span = spanLastYear(period);
  return span.from < ledgerSpan(state).from ? null : span;
}

/**
 * Without a year before, `lastYear &&` passes the null on, so `vs_ly_pct` is null and not a change
 * from 0.
 */
function storeOf(asked: Asked, store: Store) {
  const { state, period } = asked;
  const [now, lastYear] = [soldIn(state, store, period), lastYearOf(asked)];
  return {
    total_iqd: now,
    vs_prev_pct: changePct(now, soldIn(state, store, spanBefore(period))),
    vs_ly_pct: lastYear && changePct(now, soldIn(state, store, lastYear)),
    series: seriesOf(state, store),
  };
}

function brandsOf(asked: Asked) {
  const { state, period } = asked;
  const [store, lastYear] = [storeAsked(asked), lastYearOf(asked)];
  // Groups the lines of a span once and returns a lookup by brand, so the ledger is not read again
  // for each brand. A brand without lines in the span gives the total of an empty list.
  const soldBy = (span: Span) => {
    const lines = by(linesOf(state, { source: 'erp', store, from: span.from, to: span.to }), ({ brand }) => brand);
    return (brand: string) => total(lines.get(brand) ?? []).net;
  };
  const [now, before, yearAgo] = [soldBy(period), soldBy(spanBefore(period)), lastYear && soldBy(lastYear)];
  const rows = BRANDS.map(({ id, name }) => {
    // A period that starts on the 10th is not made of months, so its four target fields are null
    // while the sales stay. The standing covers both stores, so `achieved_iqd` can be more than
    // `iqd`.
    const standing = isInMonths(state, period) ? standingOf(state, period, id) : null;
    return {
      brand_id: id,
      name: name.en,
      name_ar: name.ar,
      iqd: now(id),
      vs_prev_pct: changePct(now(id), before(id)),
      vs_ly_pct: yearAgo && changePct(now(id), yearAgo(id)),
      target_pct: standing?.pct ?? null,
      pace_pct: standing?.pace_pct ?? null,
      target_iqd: standing?.target_iqd ?? null,
      achieved_iqd: standing?.achieved_iqd ?? null,
    };
  });
  // A brand with no sales in this store is dropped even if it has a target. The test is for
  // exactly 0, so a negative net would stay, at the end.
  return rows.filter(({ iqd }) => iqd !== 0).toSorted((a, b) => b.iqd - a.iqd);
}

/** Orders of the channel, and what one is worth. */
function ordersIn(state: State, { from, to }: Span) {
  // The average is rounded to whole dinars: 1,000,000 over 3 orders is 333,333. Without orders it
  // is 0, which avoids dividing by zero.
  const { orders, net } = total(linesOf(state, { source: 'channel', from, to }));
  return { orders, avg: orders ? Math.round(net / orders) : 0 };
}

/**
 * An average of 0 is shown as null, since there was no order to take it from, but the changes are
 * still worked out from the 0.
 */
function channelOf(asked: Asked) {
  const { state, period } = asked;
  const lastYear = lastYearOf(asked);
  const [now, before] = [ordersIn(state, period), ordersIn(state, spanBefore(period))];
  const yearAgo = lastYear && ordersIn(state, lastYear);
  return {
    orders: now.orders,
    orders_vs_prev_pct: changePct(now.orders, before.orders),
    orders_vs_ly_pct: yearAgo && changePct(now.orders, yearAgo.orders),
    avg_order_iqd: now.avg || null,
    avg_vs_prev_pct: changePct(now.avg, before.avg),
    avg_vs_ly_pct: yearAgo && changePct(now.avg, yearAgo.avg),
  };
}

const perStore = (valueOf: (store: Store) => Json) =>
  Object.fromEntries(STORES.map((store) => [store, valueOf(store)]));

export const sales: FoundersReport = {
  key: 'sales',
  sources: ['alpha', 'vendaro'],
  periods: { rules: ALL_RULES, custom: true, usual: 'this_quarter' },
  body(asked) {
    const { state, period } = asked;
    const lastYear = lastYearOf(asked);
    // For a period up to 12 May, `as_of` is that day and `unit_to` is 31 May, the end of the month
    // that the target is for. `compare_ly` is left out altogether when there is no year before.
    return {
      stores: perStore((store) => storeOf(asked, store)),
      brands: { store: storeAsked(asked), month: monthOf(period.to), rows: brandsOf(asked) },
      targets: isInMonths(state, period)
        ? { as_of: period.to, unit_to: spanOf(monthOf(period.to)).to, ...standingOf(state, period) }
        : null,
      vendaro: channelOf(asked),
      ...(lastYear && { compare_ly: { basis: 'last_year', ...lastYear } }),
    };
  },
  // Has the same shape as `stores` in the body, so that a figure and its comparison are found
  // under the same path.
  totals: ({ state, period }) => ({
    stores: perStore((store) => ({ total_iqd: soldIn(state, store, period) })),
  }),
  hub(asked) {
    const [baghdad, erbil] = STORES.map((store) => storeOf(asked, store));
    return {
      headline: {
        store10_iqd: baghdad?.total_iqd,
        store20_iqd: erbil?.total_iqd,
        store10_vs_ly_pct: baghdad?.vs_ly_pct,
        store10_vs_prev_pct: baghdad?.vs_prev_pct,
      },
      spark: baghdad?.series.map(({ v }) => v),
    };
  },
  // Under the brands, the target column ends with the company's own standing, because percents of
  // brands cannot be added up.
  sheets(asked) {
    const { state, lang } = asked;
    const { say, storeName, money } = sayIn(lang);
    const stores = STORES.map((store) => ({ store, of: storeOf(asked, store) }));
    const brands = brandsOf(asked);
    const change = say('عن السنة الماضية %', 'On last year %');
    // The rows follow the months of store 10. Store 20 is matched by month and not by position,
    // since either series may lack a month, and shows 0 where it has no point.
    const months = stores[0]?.of.series ?? [];
    return [
      {
        name: say('المخازن', 'Stores'),
        columns: [
          { head: say('المخزن', 'Store'), width: 24 },
          { head: say('المبيعات بالدينار', 'Sales (IQD)'), ...money },
          { head: change },
        ],
        rows: stores.map(({ store, of }) => [storeName(store), of.total_iqd, of.vs_ly_pct]),
      },
      {
        name: `${say('البراندات', 'Brands')} ${storeName(storeAsked(asked))}`,
        columns: [
          { head: say('البراند', 'Brand'), width: 24 },
          { head: say('المبيعات بالدينار', 'Sales (IQD)'), ...money },
          { head: change },
          { head: say('من هدف الشركة %', "Of the company's target %") },
        ],
        rows: brands.map((row) => [lang === 'ar' ? row.name_ar : row.name, row.iqd, row.vs_ly_pct, row.target_pct]),
        totals: [
          say('المجموع', 'Total'),
          sum(brands, ({ iqd }) => iqd),
          null,
          isInMonths(state, asked.period) ? standingOf(state, asked.period).pct : null,
        ],
      },
      {
        name: say('الأشهر', 'Months'),
        columns: [
          { head: say('الشهر', 'Month') },
          ...STORES.map((store) => Object.assign({ head: storeName(store) }, money)),
        ],
        rows: months.map(({ m, v }) => [m, v, stores[1]?.of.series.find((point) => point.m === m)?.v ?? 0]),
      },
    ];
  },
};
