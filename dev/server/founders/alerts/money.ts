/*
 * Finds debts that are long overdue, one alert per customer, and brands that lag behind their
 * monthly target, one alert per brand. Both work from ledger figures at the time of the call and
 * give the amount at stake as the impact. Debts are measured in days past due, brands in
 * percentage points behind the part of the month that is gone. The evidence splits the same
 * figures by store, by invoice or by day.
 */
import { addDays, dmy } from '../../../../src/core/format/days';
import { monthGonePct } from '../../../../src/core/format/periods';
import type { State } from '../../area';
import { erpAchievementOf } from '../../company/achievement';
import { by, sum } from '../../company/by';
import { daysIn, monthSoFar } from '../../company/calendar';
import { clientOf } from '../../company/clients';
import { debtsOf, isOpen, paymentsOf } from '../../company/debts';
import { linesOf, total } from '../../company/ledger';
import { DEPOTS } from '../../company/places';
import { BRANDS } from '../../people';
import { dayAt, monthAt } from '../../sampleTime';
import type { Lang } from '../reports/report';
import { type Finder, type Found, perStoreOf } from './alert';

const OVERDUE_DAYS = 90;
/** From half a year on somebody has to go there. */
const OLD_DAYS = 180;
const YEAR_DAYS = 365;

/**
 * Depots are tried first, then clients. A client without an Arabic name is shown by its other
 * name, and a key that is neither is returned as it came.
 */
export function customerName(state: State, customer: string, lang: Lang): string {
  const depot = DEPOTS.find(({ key }) => key === customer);
  const client = clientOf(state, customer);
  return depot?.name[lang] ?? (lang === 'ar' ? client?.arabic_name : null) ?? client?.name ?? customer;
}

export const overdueDebts: Finder = (state, lang) => {
  const overdue = debtsOf(state).filter((debt) => isOpen(debt) && debt.daysPastDue >= OVERDUE_DAYS);
  // A later entry replaces an earlier one of the same customer, so this holds the last payment in
  // the order of the list.
  const paidOn = new Map(paymentsOf(state).map(({ customer, day }) => [customer, day]));
  return [...by(overdue, ({ invoice }) => invoice.customer)].map(([customer, debts]): Found => {
    const amount = sum(debts, ({ remaining }) => remaining);
    // The oldest debt decides for the customer: 400 days gives severity 1, 200 gives 2 and 100
    // gives 3. It also dates the alert, which at 100 days began ten days ago, when the debt
    // reached 90.
    const days = Math.max(...debts.map(({ daysPastDue }) => daysPastDue));
    return {
      id: `debt-${customer}`,
      kind: 'debt_overdue',
      severity: days >= YEAR_DAYS ? 1 : days >= OLD_DAYS ? 2 : 3,
      facts: {
        customer: customerName(state, customer, lang),
        amount_iqd: amount,
        days_overdue: days,
        last_payment: paidOn.get(customer) ?? null,
      },
      impact: amount,
      since: dayAt(state, OVERDUE_DAYS - days),
      evidence: () => ({
        stores: Object.fromEntries(
          [...by(debts, ({ invoice }) => invoice.store)].map(([store, own]) => [
            store,
            {
              amount_iqd: sum(own, ({ remaining }) => remaining),
              days_overdue: Math.max(...own.map(({ daysPastDue }) => daysPastDue)),
            },
          ]),
        ),
        items: debts.map(({ invoice, remaining }) => ({
          name: invoice.no,
          value_iqd: remaining,
          sub: dmy(invoice.day),
        })),
        moves: [
          { kind: 'collection_visit', params: {} },
          { kind: 'hold_orders', params: {} },
        ],
      }),
    };
  });
};

/** So many points behind the days that are gone. In the first days of a month even a sixth of them is much. */
const behindAt = (pace: number): number => Math.min(10, pace / 6);

export const slowBrands: Finder = (state, lang) => {
  const span = monthSoFar(state);
  const pace = monthGonePct(state.now());
  return BRANDS.flatMap(({ id, name }): Found[] => {
    const { net, target } = erpAchievementOf(state, span, [id]);
    // In points, not dinars: with half the month gone, 30 million sold of a target of 100 million
    // is 50 - 30 = 20 behind. A brand without a target counts as 0 behind.
    const behind = target ? pace - (100 * net) / target : 0;
    // The limit grows with the month: 2 points when 12% of it is gone, and 10 from 60% on.
    if (behind < behindAt(pace)) return [];
    // the targets are the company's: each store is measured by its part of the last three months
    const before = (store?: 10 | 20) =>
      total(
        linesOf(state, { source: 'erp', months: [-3, -2, -1].map((at) => monthAt(state, at)), brands: [id], store }),
      ).net;
    const all = before();
    const stores = perStoreOf((store) => {
      const achieved_iqd = total(linesOf(state, { source: 'erp', ...span, brands: [id], store })).net;
      // If the stores made 60 and 40 of the last 100, a target of 50 million is split into 30 and
      // 20 million.
      const target_iqd = Math.round((target * before(store)) / all);
      return { achieved_iqd, target_iqd, pct: Math.round((100 * achieved_iqd) / target_iqd), pace: Math.round(pace) };
    });
    return [
      {
        id: `pace-${id}`,
        kind: 'target_pace',
        severity: 2,
        facts: { brand: name[lang], behind_pct: Math.max(1, Math.round(behind)), stores },
        impact: Math.round((target * behind) / 100),
        since: addDays(span.to, -1),
        // The lines are read when the evidence is asked for, not while alerts are listed.
        evidence: () => {
          const lines = linesOf(state, { source: 'erp', ...span, brands: [id] });
          // A running total from the start of the span: days with 5, 0 and 3 sold give 5, 5 and 8.
          const soFar = (day: string) => sum(lines, (line) => (line.invoice.day <= day ? line.net : 0));
          return {
            stores,
            series: daysIn(span).map((d) => ({ d, v: soFar(d) })),
            moves: [
              { kind: 'focus_store', params: { store: stores[10].pct <= stores[20].pct ? 10 : 20 } },
              { kind: 'review_with_cm', params: {} },
            ],
          };
        },
      },
    ];
  });
};
