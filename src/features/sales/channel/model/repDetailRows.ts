/*
 * Builds the rows, chips and day groups for a representative's pharmacies, products, areas and
 * orders, all from one RepBiBody. The pharmacy and product builders filter, then rank, then
 * format; areas and stopped pharmacies keep the order of the body. Chip keys made here are read
 * back by the row builders, so both ends must agree on words such as 'new', 'stopped' and 'missed'
 * and on the area prefix. Orders are only grouped by day at first, and orderRow formats them one
 * at a time later.
 */
import { counted, pcs, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { Money } from '@/core/format/money';
import { type BilingualName, pick } from '@/core/format/names';
import { searchIncludes } from '@/core/format/search';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';
import { clamp100, ratio } from '@/ui/chart/heroVM';
import type { TargetBarSpec } from '@/ui/chart/TargetBar';
import type { ToneText } from '@/ui/read/cells/readItem';

import { wholePct } from '../../skuRow';
import { largestFirst } from '../../sums';
import { iqdOf } from '../../targetsV2';
import type { RepBiBody } from '../data/channelSchemas';
import { type ChangeMark, changeMark, countDelta } from './changeMark';
import { lastOrderText } from './pharmacyVMs';
import { towardTarget } from './rankedRows';
import { amountText, repMovesVM } from './repSummaryVMs';

export interface DetailLine {
  readonly key: string;
  readonly title: string;
  readonly value: string | null;
  readonly struck?: boolean;
}

/**
 * One shape serves every kind of row. The keys start with a prefix for the kind (ph:, st:, sku:,
 * ar:, or:), so a pharmacy and an area with the same key don't collide. Fields that a kind has no
 * use for are left out: stopped pharmacies and areas, for instance, carry no rank.
 */
export interface RepDetailRow {
  readonly key: string;
  readonly title: string;
  readonly value: string | null;
  readonly stats: string | null;
  readonly rank?: number;
  readonly badge?: ToneText | null;
  /** Under the value. */
  readonly sub?: string | null;
  readonly delta?: ChangeMark | null;
  readonly bar?: TargetBarSpec | null;
  /** Cancelled. */
  readonly struck?: boolean;
  /** Shown when the row is open; `more` tells of those left out. */
  readonly lines?: readonly DetailLine[];
  readonly more?: string | null;
  readonly pharmacyKey?: string | null;
  readonly areaKey?: string;
}

export const PHARMACY_SORTS = ['pieces', 'value', 'orders', 'recent'] as const;
export const PRODUCT_SORTS = ['pieces', 'value', 'pharmacies', 'target'] as const;
export type PharmacySort = (typeof PHARMACY_SORTS)[number];
export type ProductSort = (typeof PRODUCT_SORTS)[number];

const MAX_LINES = 8;
/**
 * The prefix keeps an area whose key happens to be 'new' or 'stopped' apart from the chips of that
 * name.
 */
const AREA = 'area:';
export const areaChip = (key: string): string => AREA + key;

/**
 * An empty name falls through to the key as well, and without a key the title is an empty string,
 * never null.
 */
const titleOf = (ctx: ViewContext, name: BilingualName | null, key: string | null) =>
  pick(name, ctx.lang) || (key ?? '');
const subOf = (ctx: ViewContext, money: boolean, net: Money | null) =>
  amountText(ctx, money, net) ?? ctx.t('sales.pcs');

const firstLines = (ctx: ViewContext, lines: readonly DetailLine[]) => ({
  lines: lines.slice(0, MAX_LINES),
  more: lines.length > MAX_LINES ? ctx.t('sales.mrd_more', { n: whole(ctx, lines.length - MAX_LINES) }) : null,
});

function lastOrder(ctx: ViewContext, day: string | null): string | null {
  const date = dayMonth(ctx, day);
  return date && ctx.t('sales.mrd_last_order', { date });
}

/** A pharmacy's `region` is the key of its area, whose name may be another text. */
export const areaName = (ctx: ViewContext, { regions }: RepBiBody, key: string | null): string | null =>
  key && titleOf(ctx, regions.find((region) => region.key === key)?.name ?? null, key);

/**
 * Gives a list of one chip or none, to be spread into the row of chips. A count of zero hides the
 * chip unless `always` is set.
 */
const countChip = (ctx: ViewContext, key: string, text: TextKey, count: number, always = false) =>
  always || count > 0 ? [{ key, label: ctx.t(text, { n: whole(ctx, count) }) }] : [];

/**
 * The 'new' count comes from repMovesVM, which is null when the body tells nothing of new or
 * stopped pharmacies; that becomes 0 and hides the chip. Areas are the first six regions in the
 * order of the body, with no sorting here.
 */
export const repPharmacyChipsVM = (ctx: ViewContext, body: RepBiBody) => [
  ...countChip(ctx, 'all', 'sales.mrd_chip_all', body.pharmacies.length, true),
  ...countChip(ctx, 'new', 'sales.mrd_chip_new', repMovesVM(body)?.fresh ?? 0),
  ...countChip(ctx, 'stopped', 'sales.mrd_chip_stopped', body.stopped_pharmacies.length),
  ...body.regions.slice(0, 6).map(({ key, name }) => ({ key: areaChip(key), label: titleOf(ctx, name, key) })),
];

/**
 * The value is what the pharmacy took in the prior period, which is why `sub` says that it was
 * buying. Without a pharmacy key the position makes the row key, so such keys hold only while the
 * order stays the same.
 */
const stoppedRows = (ctx: ViewContext, body: RepBiBody): RepDetailRow[] =>
  body.stopped_pharmacies.map((each, at) => ({
    key: `st:${each.pharmacy_key ?? at}`,
    title: titleOf(ctx, each.name, each.pharmacy_key),
    badge: { text: ctx.t('sales.mrd_badge_stopped'), tone: 'red' },
    stats: joined(
      areaName(ctx, body, each.region),
      lastOrderText(ctx, each.days_since_order) ?? lastOrder(ctx, each.last_order_date),
    ),
    value: whole(ctx, each.prior_pieces ?? 0),
    sub: ctx.t('sales.mrd_was_buying'),
    pharmacyKey: each.pharmacy_key,
  }));

/** Search them afterwards, with `searched`: ranks keep their places. */
export function repPharmacyRowsVM(
  ctx: ViewContext,
  body: RepBiBody,
  { money, chip, sort }: { money: boolean; chip: string; sort: PharmacySort },
): RepDetailRow[] {
  // Stopped pharmacies are a list of their own in the body, so this comes before the filter below;
  // sort and money have no effect on them.
  if (chip === 'stopped') return stoppedRows(ctx, body);
  // 'area:x' gives 'x'. Other chips give null, which the filter takes as no limit on the area.
  const area = chip.startsWith(AREA) ? chip.slice(AREA.length) : null;
  const kept = body.pharmacies.filter(
    ({ is_new, region }) => (chip !== 'new' || is_new) && (area === null || region === area),
  );
  // Works out the weight for every sort and picks one by name. With money off, 'value' sorts by
  // pieces. A missing or unreadable date parses to NaN, and `|| 0` turns that into 1970, behind
  // any later date; a NaN weight could not be compared.
  const weightOf = ({ pieces, net, orders, last_order_date }: (typeof kept)[number]) =>
    ({ pieces, value: money ? iqdOf(net) : pieces, orders, recent: Date.parse(last_order_date ?? '') || 0 })[sort];
  return largestFirst(kept, weightOf, ({ pieces }) => pieces).map((each, at): RepDetailRow => {
    // Under an area chip the rows all share one area, so its name is not repeated on them.
    const region = area === null ? areaName(ctx, body, each.region) : null;
    const lines = each.items.map(({ sku_code, name, pieces, net }, place) => ({
      key: String(place),
      title: titleOf(ctx, name, sku_code),
      value: joined(whole(ctx, pieces), amountText(ctx, money, net)),
    }));
    // There is a single badge, and new beats the area. A new pharmacy therefore carries its area
    // in the stats instead, while the others have it in the badge only. New pharmacies also get no
    // delta.
    return Object.assign(firstLines(ctx, lines), {
      key: `ph:${each.pharmacy_key ?? at}`,
      rank: at + 1,
      title: titleOf(ctx, each.name, each.pharmacy_key),
      badge: each.is_new
        ? ({ text: ctx.t('sales.mrd_badge_new'), tone: 'green' } as const)
        : region
          ? ({ text: region, tone: 'stone' } as const)
          : null,
      stats: joined(
        counted(ctx, 'sales.mrd_n_orders', each.orders),
        counted(ctx, 'sales.mrd_n_products', each.products),
        each.is_new && region,
        lastOrder(ctx, each.last_order_date),
      ),
      value: whole(ctx, each.pieces ?? 0),
      sub: subOf(ctx, money, each.net),
      delta: each.is_new ? null : countDelta(ctx, each.pieces, each.prior_pieces),
      pharmacyKey: each.pharmacy_key,
    });
  });
}

export const searched = (rows: readonly RepDetailRow[], query: string): RepDetailRow[] =>
  rows.filter(({ title }) => searchIncludes(title, query));

export function repProductRowsVM(
  ctx: ViewContext,
  body: RepBiBody,
  { money, sort }: { money: boolean; sort: ProductSort },
): RepDetailRow[] {
  // A closed range has no expected pace any more, so its bars carry no mark.
  const pace = body.range?.closed ? null : body.pace.expected_pct;
  // Products that were not sold stay in the list if they have a target. Those with neither pieces
  // nor a target are left out, null counting as zero.
  const kept = body.skus.filter(({ pieces, target_pieces }) => (pieces ?? 0) > 0 || (target_pieces ?? 0) > 0);
  // A product without a target weighs -1, which puts it behind one that has a target and stands at
  // 0 percent.
  const weightOf = (sku: (typeof kept)[number]) =>
    ({
      pieces: sku.pieces,
      value: money ? iqdOf(sku.net ?? sku.value) : sku.pieces,
      pharmacies: sku.pharmacies,
      target: towardTarget(sku) ?? -1,
    })[sort];
  return largestFirst(kept, weightOf, ({ pieces }) => pieces).map((sku, at): RepDetailRow => {
    // Also sets the tone of the bar. At a pace of 60, a share of 55 is 'down' and 60 is 'up'. A
    // pace above 100 is capped, so 100 percent is 'up' in any case. With no pace the share is held
    // against itself and the tone is 'up'.
    const share = towardTarget(sku);
    const lines = sku.by_pharmacy.map(({ name, pieces }, place) => ({
      key: String(place),
      title: titleOf(ctx, name, null),
      value: whole(ctx, pieces),
    }));
    return Object.assign(firstLines(ctx, lines), {
      key: `sku:${sku.sku_code}`,
      rank: at + 1,
      title: titleOf(ctx, sku.name, sku.sku_code),
      stats: joined(
        counted(ctx, 'sales.mrd_n_pharmacies', sku.pharmacies),
        share !== null && ctx.t('sales.mrd_target_n', { n: whole(ctx, sku.target_pieces) }),
      ),
      value: whole(ctx, sku.pieces ?? 0),
      sub: subOf(ctx, money, sku.net ?? sku.value),
      delta: countDelta(ctx, sku.pieces, sku.prior_pieces),
      bar:
        share === null
          ? null
          : ({
              fill: clamp100(share),
              mark: pace,
              tone: share >= Math.min(100, pace ?? share) ? 'up' : 'down',
            } as const),
    });
  });
}

export function repAreaRowsVM(ctx: ViewContext, { regions }: RepBiBody, { money }: { money: boolean }): RepDetailRow[] {
  // Two different bases. With areas of 60, 30 and 10 pieces, the second shows its share of the
  // total, ratio(30, 100), but its bar is drawn against the largest area, ratio(30, 60). The 0 in
  // Math.max covers an empty list, where the result would be -Infinity.
  const [all, top] = [sumOf(regions, ({ pieces }) => pieces), Math.max(0, ...regions.map(({ pieces }) => pieces ?? 0))];
  // The delta counts pharmacies, not pieces. It needs both periods' counts and is null when they
  // are equal.
  return regions.map(({ key, name, pieces, orders, pharmacies: now, prior_pharmacies: before, net }) => ({
    key: `ar:${key}`,
    title: titleOf(ctx, name, key),
    stats: joined(
      counted(ctx, 'sales.mrd_n_pharmacies', now),
      counted(ctx, 'sales.mrd_n_orders', orders),
      amountText(ctx, money, net),
    ),
    value: whole(ctx, pieces ?? 0),
    sub: wholePct(ctx, ratio(pieces ?? 0, all)),
    delta:
      now === null || before === null || now === before
        ? null
        : changeMark(now - before, (size) => counted(ctx, 'sales.mrd_n_pharmacies', size)),
    bar: top > 0 ? { fill: ratio(pieces ?? 0, top), mark: null, tone: 'ink' } : null,
    areaKey: key,
  }));
}

type Order = RepBiBody['orders'][number];
const isMissed = ({ status }: Order) => status === 'missed';

export function repOrderChipsVM(ctx: ViewContext, { orders }: RepBiBody) {
  // Whatever is not 'missed' counts as sold, partial orders included: 10 orders with 2 missed give
  // 8.
  const missed = orders.filter(isMissed).length;
  return [
    ...countChip(ctx, 'all', 'sales.mrd_chip_all', orders.length, true),
    ...countChip(ctx, 'sale', 'sales.mrd_chip_sold', orders.length - missed, true),
    ...countChip(ctx, 'missed', 'sales.mrd_chip_cancelled', missed),
  ];
}

/**
 * A cancelled order shows the summed pieces of its items and no amount below. Its lines are not
 * cut to MAX_LINES as in the other rows. With money on, 12 pieces at 500 read as 12 × 500; with
 * money off, only the pieces stand there.
 */
export function orderRow(ctx: ViewContext, body: RepBiBody, order: Order, money: boolean): RepDetailRow {
  const struck = isMissed(order);
  const partial =
    order.status === 'partial' ? ({ text: ctx.t('sales.mrd_badge_partial'), tone: 'amber' } as const) : null;
  return {
    key: `or:${order.order_id}`,
    title: titleOf(ctx, order.pharmacy, order.pharmacy_key),
    badge: struck ? { text: ctx.t('sales.mrd_badge_cancelled'), tone: 'red' } : partial,
    stats: joined(counted(ctx, 'sales.mrd_n_products', order.items.length), areaName(ctx, body, order.region)),
    value: whole(ctx, struck ? sumOf(order.items, ({ pieces }) => pieces) : (order.pieces ?? 0)),
    sub: struck ? null : subOf(ctx, money, order.net),
    struck,
    lines: order.items.map(({ sku_code, name, pieces, unit_price, missed }, at) => ({
      key: String(at),
      title: titleOf(ctx, name, sku_code),
      value: [whole(ctx, pieces ?? 0), money && whole(ctx, iqdOf(unit_price) || null)].filter(Boolean).join(' × '),
      struck: missed,
    })),
    pharmacyKey: order.pharmacy_key,
  };
}

/** A cancelled order counts nothing in its day. The orders become rows, by `orderRow`, only when they are drawn. */
export function repOrderDaysVM(ctx: ViewContext, { orders }: RepBiBody, { chip }: { chip: string }) {
  // A Map keeps the order of insertion, so days appear in the order in which the body first names
  // them, and orders of one date come together even when they are apart in the body. Orders
  // without a date share the empty key.
  const days = new Map<string, Order[]>();
  for (const order of orders) {
    // Each order names the chip that would hide it: a missed one is skipped under 'sale', a sold
    // one under 'missed'. 'all' matches neither, so nothing is skipped.
    if (chip === (isMissed(order) ? 'sale' : 'missed')) continue;
    const date = order.date ?? '';
    // push returns the new length, which is at least 1. A falsy result therefore means that the
    // day has no list yet, and one is started with this order.
    if (!days.get(date)?.push(order)) days.set(date, [order]);
  }
  return [...days].map(([date, own]) => {
    // Only the heading leaves cancelled orders out; `orders` still holds them to be drawn. A day
    // with cancelled orders alone has counts of zero, which are turned into null before they are
    // formatted.
    const sold = own.filter((order) => !isMissed(order));
    const sub = joined(
      counted(ctx, 'sales.mrd_n_orders', sold.length || null),
      pcs(ctx, sumOf(sold, ({ pieces }) => pieces) || null),
    );
    return { key: `day:${date}`, title: dayMonth(ctx, date) ?? date, sub, orders: own };
  });
}
