/*
 * Builds the sales summary in its plain and its BI form, and the options for the filters.
 * `plainSummary` computes lines and shares once and passes them to the block that fits the reader:
 * their own figures, their team's, or the whole channel's. The blocks add what needs other lines,
 * such as the earlier period, the quarter or the trend, by fetching it from a changed slice.
 * `biSummary` works from the common BI blocks and adds running totals.
 */
import { hasSalesAccount } from '../../company/achievement';
import { by } from '../../company/by';
import { daysIn, monthOf, spanOf } from '../../company/calendar';
import { type Line, total } from '../../company/ledger';
import { DEPOTS, PROVINCES } from '../../company/places';
import { below } from '../../people';
import { dayAt } from '../../sampleTime';
import { inMoney, iqd, percent, rangeOf } from '../blocks';
import { sellersOf } from '../rights';
import {
  before,
  begunMonths,
  channelLines,
  type ChannelSlice,
  figuresOf,
  quarterOf,
  ranked,
  trendOf,
} from './channelSlice';
import { depotRows } from './depots';
import { channelBlocks, creditOf, onPace, paceOf, progressOf, type Share, sharesOf } from './standing';
import { skuRows } from './tabRows';

function sameDaysOf(slice: ChannelSlice) {
  const earlier = before(slice);
  const [now, then] = [rangeOf(slice), rangeOf(earlier)];
  // `prev_to` is the earlier of two days: if the earlier slice is cut at 2024-04-12 and its range
  // ends on 2024-04-30, it is 2024-04-12. Without a cut the end of the range stands.
  return {
    from: now.from,
    to: now.through,
    prev_from: then.from,
    prev_to: earlier.to && earlier.to < (then.to ?? '') ? earlier.to : then.to,
    now: figuresOf(slice, channelLines(slice)),
    prev: figuresOf(slice, channelLines(earlier)),
  };
}

function quarterBlock(month: ChannelSlice) {
  // Widened from the slice passed in, so the quarter keeps its sellers and filters and needs
  // shares of its own.
  const slice = quarterOf(month);
  const shares = sharesOf(slice);
  const piecesOf = (own: readonly Share[]) => ({
    pieces: progressOf(own).achieved_pieces,
    target_pieces: progressOf(own).target_pieces,
  });
  // No shares, as under a depot filter, means no quarter block; an empty one would look like a
  // quarter without sales.
  if (shares.length === 0) return null;
  return {
    from: rangeOf(slice).from,
    expected_pct: paceOf(slice, shares),
    ...piecesOf(shares),
    members: [...by(shares, ({ seller }) => seller)].map(([employee_id, own]) =>
      Object.assign({ employee_id }, piecesOf(own)),
    ),
  };
}

function meBlock(slice: ChannelSlice, lines: readonly Line[], shares: readonly Share[]) {
  // Checked first, so a person without a sales account gets no figures rather than zeros.
  if (!hasSalesAccount(slice.person)) return { linked: false };
  const pharmacies = ranked(slice, lines, 'pharmacy');
  // The list of pharmacies is cut to five, so its full length is sent beside it.
  return {
    linked: true,
    ...figuresOf(slice, lines),
    ...creditOf(slice, slice.person),
    achievement_pct: progressOf(shares).pieces_pct,
    trend: trendOf(slice),
    skus: skuRows(slice, lines, shares, slice.person),
    top_pharmacies: pharmacies.slice(0, 5),
    top_pharmacies_total: pharmacies.length,
    same_days: sameDaysOf(slice),
    quarter: quarterBlock(slice),
  };
}

function teamBlock(slice: ChannelSlice, lines: readonly Line[], shares: readonly Share[]) {
  // Members come from the people below the caller and not from `slice.sellers`. A rep without a
  // sales account is still listed, and picking one `delegate` leaves the others in place with 0
  // pieces.
  const members = below(slice.state.people, slice.person)
    .filter(({ level }) => level === 'rep')
    .map((member) => {
      const own = shares.filter(({ seller }) => seller === member.id);
      const { achieved_pieces, target_pieces } = progressOf(own);
      // `pieces_mtd` counts all the member's lines, `targeted_pieces_mtd` only products that have
      // a target, so the two can differ. `on_pace` is null for a member without an account.
      return {
        employee_id: member.id,
        name: member.name,
        linked: hasSalesAccount(member),
        pieces_mtd: total(lines.filter(({ invoice }) => invoice.seller === member.id)).pieces,
        targeted_pieces_mtd: achieved_pieces,
        sku_target_pieces: target_pieces,
        on_pace: hasSalesAccount(member) ? onPace(slice, own) : null,
      };
    });
  return {
    kind: 'mgr',
    members,
    linked_delegates: slice.sellers.filter(hasSalesAccount).length,
    skus: skuRows(slice, lines, shares),
    now: figuresOf(slice, lines),
    same_days: sameDaysOf(slice),
    quarter: quarterBlock(slice),
  };
}

function channelBlock(slice: ChannelSlice, lines: readonly Line[]) {
  // Both statuses are passed outright, so gross and cancelled do not follow the `status` in the
  // query. Gross includes the cancelled pieces, so 5 missed of 100 gross is the cancellation rate.
  const [gross, missed] = [total(channelLines(slice, 'all')), total(channelLines(slice, 'missed'))];
  const reps = ranked(slice, lines, 'seller');
  // Gross and missed value go out without `inMoney`, so this block may be built only for a slice
  // with `money`, as `plainSummary` sees to.
  return {
    ...figuresOf(slice, lines),
    gross: iqd(gross.net),
    gross_pieces: gross.pieces,
    missed_value: iqd(missed.net),
    cancellation_rate: percent(missed.pieces, gross.pieces),
    active_delegates: reps.length,
    trend: trendOf(slice),
    top_products: ranked(slice, lines, 'sku').slice(0, 5),
    top_delegates: reps.slice(0, 5),
    by_brand: ranked(slice, lines, 'brand'),
    top_regions: ranked(slice, lines, 'province'),
    same_days: sameDaysOf(slice),
  };
}

export function plainSummary(slice: ChannelSlice) {
  const [lines, shares] = [channelLines(slice), sharesOf(slice)];
  const isRep = slice.person.level === 'rep';
  // Needs all statuses, as the rows work out delivered pieces by taking the cancelled from the
  // ordered.
  const depots = depotRows(channelLines(slice, 'all'));
  // A rep gets `me`. Anyone else gets `vendaro` if they see money and `team` if not, so those two
  // do not appear together.
  return {
    period: begunMonths(slice).at(-1),
    period_modes: ['month', 'quarter'],
    span: { mode: slice.kind },
    expected_pct: rangeOf(slice).expected_pct,
    data_through: dayAt(slice.state),
    role: isRep ? 'rep' : 'mgr',
    me: isRep ? meBlock(slice, lines, shares) : null,
    team: isRep || slice.money ? null : teamBlock(slice, lines, shares),
    vendaro: slice.money ? channelBlock(slice, lines) : null,
    depots: { top: depots.slice(0, 3), total: depots.length },
  };
}

function cumulativeOf(slice: ChannelSlice, lines: readonly Line[]) {
  const byDay = slice.kind === 'month' || slice.kind === 'quarter';
  // Days after today are left out, which ends the curve at today and keeps it from running flat to
  // the end of the month. Longer spans go by month, up to the current one.
  const keys = byDay
    ? slice.months.flatMap((month) => daysIn(spanOf(month))).filter((day) => day <= dayAt(slice.state))
    : begunMonths(slice);
  // The lines must be keyed in the same grain as `keys`, or the lookups below would find nothing.
  const groups = by(lines, ({ invoice }) => (byDay ? invoice.day : monthOf(invoice.day)));
  let [net, pieces] = [0, 0];
  // The totals carry over from one point to the next, so the keys have to run in order of time. A
  // day without lines repeats the last total: 5, 0 and 3 pieces give 5, 5 and 8.
  const points = keys.map((key) => {
    const own = total(groups.get(key) ?? []);
    [net, pieces] = [net + own.net, pieces + own.pieces];
    return Object.assign({ key, cum_pieces: pieces }, inMoney(slice, { cum_net: iqd(net) }));
  });
  return { grain: byDay ? 'day' : 'month', points };
}

export function biSummary(slice: ChannelSlice) {
  const lines = channelLines(slice);
  const blocks = channelBlocks(slice, lines, sharesOf(slice));
  const pharmacies = ranked(slice, lines, 'pharmacy');
  const block = {
    ...blocks,
    ...figuresOf(slice, lines),
    prior: figuresOf(slice, channelLines(before(slice))),
    trend: trendOf(slice),
    by_brand: ranked(slice, lines, 'brand'),
    top_products: ranked(slice, lines, 'sku'),
  };
  // The same block is named 'vendaro' for those who see money and 'team' for the others. The
  // common blocks are sent twice, at the top and inside it.
  return {
    ...blocks,
    [slice.money ? 'vendaro' : 'team']: block,
    cumulative: cumulativeOf(slice, lines),
    top_pharmacies: pharmacies.slice(0, 20),
    top_pharmacies_total: pharmacies.length,
  };
}

const CHANNELS = [
  { key: 'app', name: { ar: 'التطبيق', en: 'App' } },
  { key: 'phone', name: { ar: 'التلفون', en: 'Phone' } },
];

/**
 * The delegates are read again from `sellersOf`, because `slice.sellers` is already narrowed by a
 * chosen `delegate` and would offer only that one. `total_orders` does follow the chosen filters.
 */
export const filterOptions = (slice: ChannelSlice) => ({
  dimensions: {
    province: Object.entries(PROVINCES).map(([key, name]) => ({ key, name })),
    channel: CHANNELS,
    delegate: sellersOf(slice.state, slice.person)
      .filter(hasSalesAccount)
      .map(({ id, name }) => ({ key: id, name })),
    warehouse: DEPOTS.map(({ key, name }) => ({ key, name })),
  },
  total_orders: total(channelLines(slice)).orders,
});
