/*
 * Builds the insight cards for one of two sales sources. ofErp and ofChannel each read their slice
 * and wrap it in a Source, with a way to get lines and a way to get targets, so that the shared
 * cards need not know where figures come from. Each then adds one card of its own, on expiring
 * stock or on stopped pharmacies. The card functions compute from the slice and change nothing in
 * it. The route picks the source and checks its capability first.
 */
import type { Ask, Route } from '../area';
import { by, sum } from '../company/by';
import { addMonths, daysIn, monthOf, spanOf } from '../company/calendar';
import { type Line, total } from '../company/ledger';
import { PROVINCES } from '../company/places';
import { productOf } from '../company/products';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { served, serves } from '../http/served';
import type { Person } from '../people';
import { type Figures, growthOf, inMoney, iqd, percent, rangeOf } from '../sales/blocks';
import { channelLines, readChannelSlice } from '../sales/channel/channelSlice';
import { pharmacyStandings } from '../sales/channel/pharmacies';
import { channelBlocks, progressOf, sharesOf } from '../sales/channel/standing';
import { erpLines, erpTargets, readErpSlice, scopeOf } from '../sales/erp/erpSlice';
import { stock } from '../sales/erp/stock';
import { isClosed, previousOf, type Slice } from '../sales/slice';
import { dayAt } from '../sampleTime';

/** What the cards are made of, for either source. */
interface Source {
  readonly slice: Slice;
  /**
   * Takes a slice, because cards also ask for the lines of an earlier period.
   */
  readonly linesOf: (slice: Slice) => readonly Line[];
  /** Of one product, or of all. */
  readonly targetOf: (sku?: string) => Figures;
}

/** So many pieces a month make a percentage worth telling. */
const SMALL_BASE = 50;

/** The same months a year before, of a period under way the same days. */
function lastYear(slice: Slice): Slice {
  // With today at 2025-03-10, an open slice of 2025-03 becomes 2024-03 up to 2024-03-10. A closed
  // one is compared in full, so it has no to. All other fields stay, which keeps the comparison to
  // the same selection.
  const today = dayAt(slice.state);
  const to = isClosed(slice) ? undefined : addMonths(monthOf(today), -12) + today.slice(7);
  return { ...slice, months: slice.months.map((month) => addMonths(month, -12)), to };
}

const basisOf = (slice: Slice) => (isClosed(slice) ? 'full' : 'same_days');
const rankBasis = ({ money }: Slice) => (money ? 'value' : 'pieces');

function projectedEnd({ slice, linesOf, targetOf }: Source) {
  const [now, target] = [total(linesOf(slice)), targetOf()];
  const { through, expected_pct } = rangeOf(slice);
  const days = slice.months.flatMap((month) => daysIn(spanOf(month)));
  // The share of the period's sales expected by now, in percent. A closed period stands at 100, so
  // its projection is simply what was sold.
  const pace = isClosed(slice) ? 100 : expected_pct;
  // 300 pieces at a pace of 40 point to 750 at the end. A pace of 0 would divide by zero; it gives
  // 0 and the card is marked unavailable.
  const ahead = (figure: number) => (pace > 0 ? Math.round((100 * figure) / pace) : 0);
  return {
    id: 'projected_end',
    available: target.pieces > 0 && pace > 0,
    projected_pieces: ahead(now.pieces),
    projected_pieces_pct: percent(ahead(now.pieces), target.pieces),
    target_pieces: target.pieces,
    ...inMoney(slice, {
      projected: iqd(ahead(now.net)),
      projected_pct: percent(ahead(now.net), target.net),
      target: iqd(target.net),
    }),
    days_gone: days.filter((day) => day <= (through ?? '')).length,
    days_in_range: days.length,
    link: { tab: 'summary' },
  };
}

function sameDaysLastYear({ slice, linesOf }: Source) {
  const earlier = lastYear(slice);
  const [now, ly] = [total(linesOf(slice)), total(linesOf(earlier))];
  return {
    id: 'same_days_ly',
    available: ly.pieces > 0,
    basis: basisOf(slice),
    rank_basis: rankBasis(slice),
    through: rangeOf(slice).through,
    compare_to: earlier.to,
    pieces: now.pieces,
    ly_pieces: ly.pieces,
    ...growthOf(slice, now, ly),
    ...inMoney(slice, { net: iqd(now.net), ly_net: iqd(ly.net) }),
    link: { tab: 'summary' },
  };
}

function productsAgainst({ slice, linesOf }: Source) {
  // Rows come from this period's products, so one that sold only last year has no row. One that is
  // new is set against the total of no lines.
  const before = by(linesOf(lastYear(slice)), ({ sku }) => sku);
  return [...by(linesOf(slice), ({ sku }) => sku)].map(([sku, own]) => {
    const [now, ly] = [total(own), total(before.get(sku) ?? [])];
    // The floor grows with the period: three months need 150 pieces last year, and 149 is still a
    // small base.
    const row = {
      sku_code: sku,
      name: productOf(sku).name,
      pieces: now.pieces,
      prior_pieces: ly.pieces,
      small_base: ly.pieces < SMALL_BASE * slice.months.length,
    };
    return Object.assign(row, growthOf(slice, now, ly), inMoney(slice, { net: iqd(now.net), prior_net: iqd(ly.net) }));
  });
}

function weakest(source: Source) {
  const { slice, targetOf } = source;
  const items = productsAgainst(source)
    .map((row) => {
      // Products without a percentage of target in pieces are dropped below. The rest are sorted
      // lowest first, by money where that percentage exists and by pieces otherwise.
      const target = targetOf(row.sku_code);
      const pct = inMoney(slice, { pct: percent(row.net?.amount ?? 0, target.net) });
      return Object.assign(row, { pieces_pct: percent(row.pieces, target.pieces) }, pct);
    })
    .filter(({ pieces_pct }) => pieces_pct !== null)
    .toSorted((a, b) => (a.pct ?? a.pieces_pct ?? 0) - (b.pct ?? b.pieces_pct ?? 0));
  const rank = { basis: basisOf(slice), rank_basis: rankBasis(slice) };
  // available looks at the whole list, of which the first five are sent.
  return { id: 'weakest_3', available: items.length > 0, ...rank, items: items.slice(0, 5), link: { tab: 'products' } };
}

function growers(source: Source) {
  const { slice } = source;
  // Growth in money goes first, then growth in pieces; a row with neither counts as 0 and so is
  // not among the known growers.
  const growth = (row: { growth_pct?: number | null; pieces_growth_pct?: number | null }) =>
    row.growth_pct ?? row.pieces_growth_pct ?? 0;
  const all = productsAgainst(source).toSorted((a, b) => growth(b) - growth(a));
  const known = all.filter((row) => !row.small_base && growth(row) > 0);
  // The two best growers lead, then come the products with a small base, whatever their growth,
  // then the other growers. With four growers and two small ones the five sent are two growers,
  // both small ones and the third grower.
  const items = [...known.slice(0, 2), ...all.filter(({ small_base }) => small_base), ...known.slice(2)];
  return {
    id: 'top_growers',
    available: items.length > 0,
    basis: basisOf(slice),
    rank_basis: rankBasis(slice),
    small_base_floor: {
      pieces: SMALL_BASE * slice.months.length,
      ...inMoney(slice, { net: iqd(500_000 * slice.months.length) }),
    },
    items: items.slice(0, 5),
    link: { tab: 'products' },
  };
}

function provinces({ slice, linesOf }: Source) {
  // Set against the period that previousOf gives, not against last year as the product cards are.
  const earlier = by(linesOf(previousOf(slice)), ({ invoice }) => invoice.province);
  const rows = [...by(linesOf(slice), ({ invoice }) => invoice.province)].map(([key, own]) => {
    const [now, before] = [total(own), total(earlier.get(key) ?? [])];
    const growth = growthOf(slice, now, before);
    // Without any percentage the change is 0, which puts the province among the risers.
    const change = growth.growth_pct ?? growth.pieces_growth_pct ?? 0;
    return Object.assign({ province: { key, name: PROVINCES[key] }, pieces: now.pieces, change }, growth);
  });
  // Risers run from the largest rise down. The fallers are turned round, so the steepest fall
  // comes first.
  const sorted = rows.toSorted((a, b) => b.change - a.change);
  const risers = sorted.filter(({ change }) => change >= 0);
  return {
    id: 'provinces_same_days',
    available: rows.length > 0,
    basis: basisOf(slice),
    rank_basis: rankBasis(slice),
    rose: risers.length,
    provinces: rows.length,
    risers,
    fallers: sorted.filter(({ change }) => change < 0).toReversed(),
    link: { tab: 'provinces' },
  };
}

function expiringStock(slice: Slice) {
  const { rows, totals } = stock(slice);
  // Each batch takes its product's name along, since the list below is by batch and not by
  // product.
  const batches = rows.flatMap(({ name, batch_list }) => batch_list.map((batch) => Object.assign({ name }, batch)));
  const [today, limit] = [dayAt(slice.state), dayAt(slice.state, 183)];
  // Both ends count: a batch that expires today is listed, one that expired yesterday is not. The
  // dates compare as text.
  const items = batches
    .filter(({ expiry }) => expiry >= today && expiry <= limit)
    .toSorted((a, b) => a.expiry.localeCompare(b.expiry));
  // under_analysis adds up all batches on that hold, whenever they expire, so it can be larger
  // than the stock in items.
  return {
    id: 'stock_expiring',
    available: totals.expiring_6m > 0,
    expiring_6m: { qty: totals.expiring_6m },
    under_analysis: sum(batches, ({ hold, on_hand }) => (hold === 'analysis' ? on_hand : 0)),
    on_hold: totals.on_hold,
    items,
    link: { tab: 'stock' },
  };
}

function stoppedPharmacies(slice: ReturnType<typeof readChannelSlice>) {
  const { rows, counts } = pharmacyStandings(slice);
  const items = rows
    .filter(({ status }) => status === 'stopped')
    .slice(0, 8)
    .map(({ pharmacy_key, name, days_since_order, pieces_12m, net_12m, reps }) => {
      // Spreads the year's pieces over the months before the last order. After 60 days without
      // one, 600 pieces over 12 - 2 = 10 months make 60 a month. The floor of 1 matters from 330
      // days on, where the divisor would otherwise sink to zero or below.
      const months = Math.max(1, 12 - days_since_order / 30);
      const former = { former_monthly_pieces: Math.round(pieces_12m / months) };
      // Stays empty when the row has no money figure, and Object.assign then adds nothing.
      const money = net_12m && { former_monthly_net: iqd(net_12m.amount / months) };
      return Object.assign({ pharmacy_key, name, days_since_order, rep: reps[0] ?? null }, former, money);
    });
  // Counts all stopped pharmacies, while items holds at most eight.
  const count = counts['stopped'] ?? 0;
  return {
    id: 'pharmacies_stopped',
    available: count > 0,
    count,
    items,
    link: { tab: 'pharmacies', params: { status: 'stopped' } },
  };
}

const shared = (source: Source) => [
  projectedEnd(source),
  sameDaysLastYear(source),
  weakest(source),
  growers(source),
  provinces(source),
];

function ofErp(ask: Ask, person: Person) {
  const slice = readErpSlice(ask, person);
  const targetOf = (sku?: string) => {
    // For one product the slice is narrowed to it and the targets are read again; without a sku
    // the slice's own selection holds.
    const targets = erpTargets(sku ? { ...slice, skus: [sku] } : slice);
    return { net: sum(targets, ({ net }) => net), pieces: sum(targets, ({ pieces }) => pieces) };
  };
  const cards = [...shared({ slice, linesOf: erpLines, targetOf }), expiringStock(slice)];
  return { source: 'alpha', ...scopeOf(slice), range: rangeOf(slice), cards };
}

function ofChannel(ask: Ask, person: Person) {
  const slice = readChannelSlice(ask, person);
  const shares = sharesOf(slice);
  const targetOf = (sku?: string) => {
    const own = shares.filter((share) => !sku || share.sku === sku);
    // Targets here are in pieces, so the money target is each one times the product's price.
    const net = sum(own, ({ target, sku: code }) => target * productOf(code).price);
    return { net, pieces: progressOf(own).target_pieces ?? 0 };
  };
  // The cards pass a plain Slice. Laying it over the channel slice keeps the fields that
  // channelLines needs, while the months and the end day of the one passed in win.
  const linesOf = (of: Slice) => channelLines({ ...slice, ...of });
  const { team_target } = channelBlocks(slice, linesOf(slice), shares);
  const cards = [...shared({ slice, linesOf, targetOf }), stoppedPharmacies(slice)];
  return { source: 'vendaro', team_target, range: rangeOf(slice), cards };
}

function filtersOf({ query }: Ask) {
  const list = (name: string) => query.get(name)?.split(',') ?? [];
  // Repeats the filters with names for display. A province key that isn't known keeps its place
  // with a null name.
  return {
    province: list('province').map((key) => ({ key, name: PROVINCES[key as keyof typeof PROVINCES] ?? null })),
    sku: list('sku').map((key) => ({ key, name: productOf(key).name })),
    store: query.get('store'),
    delegate: query.get('delegate'),
  };
}

export const insightRoutes: readonly Route[] = [
  served(
    'insights.view',
    signedIn('GET', '/sales/insights', (ask) => {
      const { person } = ask.caller;
      // Anything but alpha, a missing source included, is read as vendaro.
      const source = ask.query.get('source') === 'alpha' ? 'alpha' : 'vendaro';
      // Which capability is needed depends on the source, so it is checked here, on top of
      // insights.view for the route.
      if (!serves(ask.state, person, `sales.${source}.bi`)) refuse(404, 'not_found', { reason: 'not_served' });
      return {
        body: {
          filters: filtersOf(ask),
          data_through: dayAt(ask.state),
          ...(source === 'alpha' ? ofErp : ofChannel)(ask, person),
        },
      };
    }),
  ),
];
