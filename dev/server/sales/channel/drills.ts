/*
 * Answers the pages that look closer at one delegate, product or region, and the lists of late
 * cancellations and outside invoices. The drill pages check the key, copy the slice narrowed to
 * it, and then build a plain answer or, when `slice.bi` is set, a fuller one. Both kinds draw on
 * the same lines and shares, so their figures agree. Outside invoices are the exception: they are
 * read from requests and not from the ledger.
 */
import { hasSalesAccount } from '../../company/achievement';
import { by, sum } from '../../company/by';
import { addMonths } from '../../company/calendar';
import { type Line, total } from '../../company/ledger';
import { type Province, PROVINCES } from '../../company/places';
import { productsOf } from '../../company/products';
import { refuse } from '../../http/refuse';
import { below, type Person, personOf } from '../../people';
import { requestsOf } from '../../requests/request';
import { inMoney, iqd, rangeOf, shareOf } from '../blocks';
import { brandsOf } from '../rights';
import { monthsFrom, type Slice } from '../slice';
import {
  before,
  channelLines,
  type ChannelSlice,
  figuresOf,
  groupsOf,
  inMonths,
  pharmacyOf,
  ranked,
  trendOf,
} from './channelSlice';
import { orderRows, pharmacyStandings } from './pharmacies';
import { channelBlocks, creditOf, paceOf, progressOf, sharesOf } from './standing';
import { comparedRows, monthRows, repRows, skuRows } from './tabRows';

function biDelegate(slice: ChannelSlice, person: Person) {
  const [lines, shares, earlier] = [channelLines(slice), sharesOf(slice), channelLines(before(slice))];
  // Takes all statuses, whatever the slice asks for, so that cancelled orders can be counted. A
  // partly cancelled order counts in `all_orders` but not in `cancelled_orders`.
  const orders = orderRows(slice, channelLines(slice, 'all'));
  // These standings cover the twelve months up to today and do not follow the slice's months.
  const { rows, counts } = pharmacyStandings(slice);
  const start = rangeOf(slice).from ?? '';
  // The twelve months that end just before the slice begins: for a slice from May 2024, they are
  // May 2023 to April 2024. A pharmacy without lines there is marked `is_new` below.
  const known = groupsOf(slice, channelLines(inMonths(slice, monthsFrom(addMonths(start, -12), 12))), 'pharmacy');
  return {
    ...channelBlocks(slice, lines, shares, person),
    employee_id: person.id,
    name: person.name,
    team_label: person.team,
    summary: {
      ...figuresOf(slice, lines),
      all_orders: orders.length,
      cancelled_orders: orders.filter(({ status }) => status === 'missed').length,
    },
    prior_summary: figuresOf(slice, earlier),
    pace: { ...progressOf(shares), expected_pct: paceOf(slice, shares) },
    pharmacy_counts: counts,
    skus: skuRows(slice, lines, shares, person, (own) => ({ by_pharmacy: ranked(slice, own, 'pharmacy') })),
    pharmacies: comparedRows(slice, lines, 'pharmacy', (own, key) => ({
      is_new: !known.has(key),
      items: ranked(slice, own, 'sku'),
    })),
    stopped_pharmacies: rows
      .filter(({ status }) => status === 'stopped')
      .map((row) => Object.assign(row, { prior_pieces: row.pieces_12m })),
    regions: comparedRows(slice, lines, 'area'),
    orders,
    trend6: trendOf(slice),
  };
}

export function delegatePage(whole: ChannelSlice, id: string) {
  // Searches the caller and those below, so the id of anyone else gets the same 404 as one that
  // does not exist.
  const person =
    [whole.person, ...below(whole.state.people, whole.person)].find((each) => each.id === id) ??
    refuse(404, 'not_found');
  // Replaces the sellers read from the query, so `delegate` has no effect on this page.
  const slice = { ...whole, sellers: [person] };
  if (slice.bi) return biDelegate(slice, person);
  // Comes after the BI branch, so only the plain page gives this short answer to a person without
  // a sales account.
  if (!hasSalesAccount(person)) return { name: person.name, linked: false };
  const [lines, shares] = [channelLines(slice), sharesOf(slice)];
  // The figures keep the slice's status, while `recent_orders` takes all statuses and so shows
  // cancelled orders too. Both lists are cut to ten after sorting, which keeps the largest
  // pharmacies and the newest orders.
  return {
    name: person.name,
    linked: true,
    period: slice.months[0],
    ...creditOf(slice, person),
    achievement_pct: progressOf(shares).pieces_pct,
    summary: figuresOf(slice, lines),
    skus: skuRows(slice, lines, shares, person),
    pharmacies: ranked(slice, lines, 'pharmacy', (own) => ({
      top_products: ranked(slice, own, 'sku').slice(0, 2),
    })).slice(0, 10),
    recent_orders: orderRows(slice, channelLines(slice, 'all'))
      .slice(0, 10)
      .map((order) => Object.assign({}, order, { pharmacy: { name: order.pharmacy } })),
  };
}

/**
 * Expects a slice already narrowed to a product or a region. For a region `shares` is empty,
 * because `sharesOf` gives none under a province filter, and the blocks then carry no target.
 */
function biDrill(slice: ChannelSlice) {
  const [lines, shares] = [channelLines(slice), sharesOf(slice)];
  return {
    ...channelBlocks(slice, lines, shares),
    monthly: monthRows(slice),
    regions: comparedRows(slice, lines, 'province'),
    products: skuRows(slice, lines, shares),
    reps: repRows(slice, lines, shares),
  };
}

export function productPage(whole: ChannelSlice, code: string) {
  // Searches only the products of the caller's brands, so a code from another brand is a 404.
  const { name } = productsOf(brandsOf(whole.person)).find(({ sku }) => sku === code) ?? refuse(404, 'not_found');
  const slice = { ...whole, skus: [code] };
  const lines = channelLines(slice);
  const lists = slice.bi
    ? biDrill(slice)
    : {
        trend: trendOf(slice),
        by_region: ranked(slice, lines, 'province'),
        by_delegate: ranked(slice, lines, 'seller'),
      };
  return { name, ...figuresOf(slice, lines), ...lists };
}

export function regionPage(whole: ChannelSlice, key: string) {
  // `Object.hasOwn` keeps inherited names such as 'toString' from passing as a province, and makes
  // the casts below hold.
  if (!Object.hasOwn(PROVINCES, key)) refuse(404, 'not_found');
  const slice = { ...whole, provinces: [key as Province] };
  const lines = channelLines(slice);
  const lists = slice.bi
    ? biDrill(slice)
    : { by_delegate: ranked(slice, lines, 'seller'), by_pharmacy: ranked(slice, lines, 'pharmacy').slice(0, 50) };
  // The whole against which the region's share is measured. It starts from `whole` with the
  // provinces lifted, as a province in the query would otherwise shrink it; 200 pieces in the
  // region are then set against, say, 1,000 in all.
  const all = total(channelLines({ ...whole, provinces: undefined }));
  return {
    name: PROVINCES[key as Province],
    ...figuresOf(slice, lines),
    ...shareOf(slice, total(lines), all),
    ...lists,
  };
}

export function lateCancellations(slice: ChannelSlice) {
  // Keeps lines cancelled on a later day than they were ordered: ordered on 2024-05-03, a
  // cancellation on 2024-05-04 stays and one on the same day drops out. A missing cancellation day
  // becomes '', which sorts before any day, and drops out as well.
  const lines = channelLines(slice, 'missed').filter(({ invoice }) => (invoice.cancelledOn ?? '') > invoice.day);
  // Serves for the overall totals, for each seller's row through `ranked`, and for each order in
  // `latest`, so the three are counted alike.
  const lost = (own: readonly Line[]) => ({
    count: total(own).orders,
    ...inMoney(slice, { value_missed: iqd(total(own).net) }),
  });
  // Nothing is sorted by day here: the invoices are taken from the back, so the result rests on
  // the order in which `channelLines` gives them.
  const latest = [...by(lines, ({ invoice }) => invoice.no)]
    .toReversed()
    .slice(0, 20)
    .flatMap(([order_id, own]) => {
      const invoice = own[0]?.invoice;
      // The cut to 20 has already been made, so an order without a seller shortens the list and is
      // not replaced by the next one.
      if (!invoice?.seller) return [];
      return Object.assign(lost(own), {
        order_id,
        date: invoice.day,
        delegate: { name: personOf(slice.state, invoice.seller).name },
        pharmacy: pharmacyOf(slice, invoice.customer),
      });
    });
  return { ...lost(lines), by_delegate: ranked(slice, lines, 'seller', lost), latest };
}

/** The requests of the caller and of those below; the totals are of the approved ones. */
export function outsideInvoices({ state, person }: Slice, month: string) {
  const people = [person, ...below(state.people, person)];
  const items = [...requestsOf(state)].flatMap(([id, { type, status, requester, detail }]) => {
    const employee = people.find((each) => each.id === requester);
    // Returning an empty list drops the request, and the test on `employee` lets the code below
    // use it without a check. `month` is matched as the start of the date: '2024-05' takes
    // '2024-05-17'.
    if (
      type !== 'outside_invoice' ||
      status === 'withdrawn' ||
      !employee ||
      !String(detail['invoice_date']).startsWith(month)
    )
      return [];
    const { invoice_no, invoice_date, client_name, total_pieces } = detail;
    return {
      id,
      invoice_no,
      invoice_date,
      client_name,
      status,
      employee: { employee_id: employee.id, name: employee.name },
      pieces: Number(total_pieces),
    };
  });
  const approved = items.filter(({ status }) => status === 'approved');
  // Requests that are not approved stay in `items` but out of the totals: approved ones of 10 and
  // 15 pieces beside a third still open give 2 invoices, 25 pieces and three items.
  return { period: month, totals: { invoices: approved.length, pieces: sum(approved, ({ pieces }) => pieces) }, items };
}
