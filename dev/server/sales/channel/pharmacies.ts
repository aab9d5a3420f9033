/*
 * Tells how recently pharmacies have ordered and lays out their orders. Standings rest on the
 * delivered lines of twelve months up to today, grouped by pharmacy; `standingOf` turns one such
 * group into days, status and totals, for the list and the single page alike. `orderRows` is
 * separate from this: it rebuilds whole orders from whatever lines it is given, and the delegate
 * pages use it too.
 */
import { by } from '../../company/by';
import { dayNumber } from '../../company/calendar';
import { clientOf } from '../../company/clients';
import { type Line, total } from '../../company/ledger';
import { productOf } from '../../company/products';
import { page } from '../../http/page';
import { refuse } from '../../http/refuse';
import { personOf } from '../../people';
import { dayAt, monthAt } from '../../sampleTime';
import { inMoney, iqd } from '../blocks';
import { monthsFrom } from '../slice';
import {
  channelLines,
  type ChannelSlice,
  figuresOf,
  groupsOf,
  inMonths,
  lastDayOf,
  pharmacyOf,
  ranked,
} from './channelSlice';

/**
 * Both limits are inclusive: 29 days since the last order is active, 30 is quiet, 59 still quiet,
 * and 60 stopped.
 */
const QUIET_DAYS = 30;
const STOPPED_DAYS = 60;
/**
 * The order matters, as `pharmacyStandings` lists its rows in it.
 */
const STATUSES = ['stopped', 'quiet', 'active'] as const;

/**
 * The current month and the eleven before it. 'sale' is passed outright because on the pharmacies
 * tab the slice's own `status` has been read from a query value that means a pharmacy's standing.
 */
const lastTwelveMonths = (slice: ChannelSlice) =>
  channelLines(inMonths(slice, monthsFrom(monthAt(slice.state, -11), 12)), 'sale');

function standingOf(slice: ChannelSlice, own: readonly Line[]) {
  // `own` must hold at least one line, as a group does; the '' is there for the type.
  const days = dayNumber(dayAt(slice.state)) - dayNumber(lastDayOf(own) ?? '');
  const { net, pieces } = total(own);
  return {
    days_since_order: days,
    status: days >= STOPPED_DAYS ? 'stopped' : days >= QUIET_DAYS ? 'quiet' : 'active',
    reps: ranked(slice, own, 'seller').map(({ key }) => ({ name: personOf(slice.state, key).name })),
    pieces_12m: pieces,
    ...inMoney(slice, { net_12m: iqd(net) }),
  };
}

/** Those that have ordered within twelve months, as they stand today: the stopped first, then the quiet, then the active. */
export function pharmacyStandings(slice: ChannelSlice) {
  // Sorted by pieces before the rows are split by status, so within each status the largest
  // pharmacies come first.
  const all = [...groupsOf(slice, lastTwelveMonths(slice), 'pharmacy')]
    .map(([id, own]) =>
      Object.assign(pharmacyOf(slice, id), standingOf(slice, own), { last_order_date: lastDayOf(own) }),
    )
    .toSorted((a, b) => b.pieces_12m - a.pieces_12m);
  const withStatus = (wanted: string) => all.filter(({ status }) => status === wanted);
  return {
    rows: STATUSES.flatMap(withStatus),
    counts: Object.fromEntries(STATUSES.map((status) => [status, withStatus(status).length])),
  };
}

export function pharmaciesTab(slice: ChannelSlice, query: URLSearchParams) {
  // here `status` is the pharmacy's, and not the orders'
  const { rows, counts } = pharmacyStandings(slice);
  // Without `status` in the query a row is compared with its own status, so all of them pass.
  const listed = rows.filter(({ status }) => status === (query.get('status') ?? status));
  // The counts are taken before the status filter and the paging, so they stay the same while the
  // reader moves between statuses.
  return { ...page(listed, query), totals: { counts, registered: rows.length } };
}

/** The newest first. A cancelled line is listed and counts nothing. */
export function orderRows(slice: ChannelSlice, lines: readonly Line[]) {
  return [...by(lines, ({ invoice }) => invoice.no).values()]
    .flatMap((own) => {
      const invoice = own[0]?.invoice;
      if (!invoice) return [];
      const { pharmacy_key, name, region } = pharmacyOf(
        slice,
        clientOf(slice.state, invoice.customer)?.id ?? invoice.customer,
      );
      const delivered = own.filter(({ missed }) => !missed);
      // Depends on the lines passed in: an order of three lines with one cancelled is 'partial'
      // when all are given. Given delivered lines alone, as on the pharmacy page, orders come out
      // as 'sale'.
      const status = delivered.length === 0 ? 'missed' : delivered.length < own.length ? 'partial' : 'sale';
      const items = own.map(({ sku, pieces, price, net, missed }) =>
        Object.assign(
          { sku_code: sku, name: productOf(sku).name, pieces, missed },
          inMoney(slice, { unit_price: iqd(price), net: iqd(net) }),
        ),
      );
      // The figures are summed over the delivered lines only, while `items` above keeps the
      // cancelled ones with their `missed` flag.
      return Object.assign(figuresOf(slice, delivered), {
        order_id: invoice.no,
        date: invoice.day,
        at: invoice.at,
        status,
        pharmacy: name,
        pharmacy_key,
        region,
        items,
      });
    })
    .toSorted((a, b) => b.at.localeCompare(a.at));
}

export function pharmacyPage(slice: ChannelSlice, key: string) {
  // A pharmacy without a delivered order in the twelve months from the slice's sellers is a 404,
  // even if the client exists.
  const own = groupsOf(slice, lastTwelveMonths(slice), 'pharmacy').get(key) ?? refuse(404, 'not_found');
  // Distinct days, so two orders on one day do not shorten the interval below. Day numbers 100,
  // 110 and 130 give (130 - 100) / 2 = 15 days; a single day gives null.
  const days = [...new Set(own.map(({ invoice }) => dayNumber(invoice.day)))];
  const { name, region_name } = pharmacyOf(slice, key);
  const phone = clientOf(slice.state, key)?.phone ?? null;
  return {
    name,
    region: region_name,
    ...standingOf(slice, own),
    usual_interval_days: days.length > 1 ? (Math.max(...days) - Math.min(...days)) / (days.length - 1) : null,
    contact: { phone, whatsapp: phone },
    recent_orders: orderRows(slice, own).slice(0, 10),
    usual_products: ranked(slice, own, 'sku').slice(0, 5),
  };
}
