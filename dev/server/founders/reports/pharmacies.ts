/*
 * Counts the pharmacies that ordered through the channel and lists those that stopped. The counts
 * start from one grouping, the channel's invoices by client id, in which the number of groups is
 * the number of pharmacies. The trend, the new ones and the provinces are that same grouping over
 * other spans. The stopped list comes from the field alerts instead, as of the period's last day.
 * Page, hub line and workbook share these helpers, so their figures agree.
 */
import type { State } from '../../area';
import { by, sum } from '../../company/by';
import { addMonths, type Span, spanOf, within } from '../../company/calendar';
import { clientOf } from '../../company/clients';
import { invoicesOf, ledgerSpan } from '../../company/ledger';
import { AREAS, PROVINCES } from '../../company/places';
import { BRANDS } from '../../people';
import { monthAt } from '../../sampleTime';
import { stoppedOn } from '../alerts/field';
import { ALL_RULES, spanBefore } from '../period';
import { changePct } from './compare';
import type { Asked, FoundersReport } from './report';
import { clientName, namesOf, sayIn } from './words';

const MONTHS = 12;

/** By pharmacy. What a depot did not deliver was an order all the same. */
const ordersOf = (state: State, { from, to }: Span) =>
  by(invoicesOf(state, { source: 'channel', from, to }), ({ customer }) => clientOf(state, customer)?.id ?? customer);

/**
 * Ends with the current month, whatever the period is: in June it starts at addMonths(June, -11),
 * July of the year before. The months are laid out first and counted after, so one without orders
 * stays in as 0.
 */
function trendOf(state: State) {
  const first = addMonths(monthAt(state), 1 - MONTHS);
  return Array.from({ length: MONTHS }, (_, at) => addMonths(first, at)).map((m) => ({
    m,
    v: ordersOf(state, spanOf(m)).size,
  }));
}

/**
 * New means that the first order in the whole ledger falls in the span, so the grouping has to
 * start at the ledger's first day, not at the span's. Taking own[0] as the first order relies on
 * the invoices coming oldest first.
 */
function newIn(state: State, span: Span): number {
  const all = ordersOf(state, { from: ledgerSpan(state).from, to: span.to });
  return [...all.values()].filter((own) => within(own[0]!.day, span)).length;
}

/**
 * A pharmacy counts once, in the province of its first order in the span, so the counts add up to
 * `ordering`. A province without orders in the period has no row, even if it had some before.
 */
function provincesOf({ state, period }: Asked) {
  const countBy = (span: Span) => by([...ordersOf(state, span).values()], ([order]) => order!.province);
  const [now, before] = [countBy(period), countBy(spanBefore(period))];
  return [...now]
    .map(([province, own]) =>
      Object.assign(namesOf(PROVINCES[province]), {
        count: own.length,
        vs_prev_pct: changePct(own.length, before.get(province)?.length ?? 0),
      }),
    )
    .toSorted((a, b) => b.count - a.count);
}

/**
 * Those that stopped most recently come first. An area or a brand that is not found becomes null
 * and the row stays.
 */
const stoppedOf = ({ state, lang, period }: Asked) =>
  stoppedOn(state, period.to)
    .toSorted((a, b) => a.days - b.days)
    .map(({ client, days, brand }) => ({
      pharmacy: clientName(client, lang),
      pharmacy_key: client.id,
      area: AREAS.find(({ id }) => id === client.area_id)?.name[lang] ?? null,
      days_since: days,
      top_brand: BRANDS.find(({ id }) => id === brand)?.name[lang] ?? null,
    }));

export const pharmacies: FoundersReport = {
  key: 'pharmacies',
  sources: ['vendaro'],
  periods: { rules: ALL_RULES, custom: true, usual: 'last_90_days' },
  // For `direct_ordering` one order by the app is enough: a pharmacy with nine other orders and
  // one by the app counts.
  body(asked) {
    const { state, period } = asked;
    const [ordering, stopped] = [ordersOf(state, period), stoppedOf(asked)];
    return {
      ordering: ordering.size,
      direct_ordering: [...ordering.values()].filter((own) => own.some(({ via }) => via === 'app')).length,
      new: newIn(state, period),
      stopped: stopped.length,
      trend: trendOf(state),
      provinces: provincesOf(asked),
      stopped_list: { total: stopped.length, rows: stopped },
    };
  },
  totals: ({ state, period }) => ({ ordering: ordersOf(state, period).size }),
  hub: (asked) => ({
    headline: { active: ordersOf(asked.state, asked.period).size, stopped: stoppedOf(asked).length },
    spark: trendOf(asked.state).map(({ v }) => v),
  }),
  sheets(asked) {
    const { say } = sayIn(asked.lang);
    const [provinces, stopped] = [provincesOf(asked), stoppedOf(asked)];
    return [
      {
        name: say('المحافظات', 'Provinces'),
        columns: [
          { head: say('المحافظة', 'Province'), width: 24 },
          { head: say('الصيدليات', 'Pharmacies') },
          { head: say('عن الفترة قبلها %', 'On the period before %') },
        ],
        rows: provinces.map((row) => [say(row.name_ar, row.name), row.count, row.vs_prev_pct]),
        totals: [say('المجموع', 'Total'), sum(provinces, ({ count }) => count), null],
      },
      {
        name: say('وكفوا عن الطلب', 'Stopped ordering'),
        columns: [
          { head: say('الصيدلية', 'Pharmacy'), width: 32 },
          { head: say('المنطقة', 'Area') },
          { head: say('أيام بدون طلب', 'Days without an order') },
          { head: say('أكثر براند', 'Main brand') },
        ],
        rows: stopped.map((row) => [row.pharmacy, row.area, row.days_since, row.top_brand]),
        totals: [say('المجموع', 'Total'), stopped.length, null, null],
      },
    ];
  },
};
