/*
 * Turns a request into a slice of the channel's orders, picks the ledger lines that belong to it,
 * and sums, groups and ranks them. The path runs from `readChannelSlice` to `channelLines`, and
 * from there to `figuresOf` for one set of figures or to `ranked` for rows. Slices are not changed
 * in place: `quarterOf`, `before` and `inMonths` return copies, so one request can compare several
 * periods.
 */
import type { Ask } from '../../area';
import { by } from '../../company/by';
import { addMonths, monthNumber } from '../../company/calendar';
import { areasOf, clientOf } from '../../company/clients';
import { type Line, total } from '../../company/ledger';
import { type Province, PROVINCES } from '../../company/places';
import { productOf } from '../../company/products';
import { BRANDS, type Person, personOf } from '../../people';
import { monthAt } from '../../sampleTime';
import { inMoney, iqd } from '../blocks';
import { sellersOf } from '../rights';
import { linesOfSlice, monthsFrom, previousOf, readSlice, type Slice } from '../slice';

export interface ChannelSlice extends Slice {
  /** The representatives whose orders count. */
  readonly sellers: readonly Person[];
  readonly status: string;
  readonly via?: string;
  readonly depot?: string;
}

export function readChannelSlice({ state, query }: Pick<Ask, 'state' | 'query'>, person: Person): ChannelSlice {
  const month = readSlice({ state, query }, person);
  const delegate = query.get('delegate');
  // `delegate` can only narrow the sellers this person is given by `sellersOf`; an id outside them
  // leaves an empty list.
  const slice = {
    ...month,
    sellers: sellersOf(state, person).filter(({ id }) => !delegate || id === delegate),
    status: query.get('status') ?? 'sale',
    via: query.get('channel') ?? undefined,
    depot: query.get('warehouse') ?? undefined,
  };
  return query.get('span') === 'quarter' ? quarterOf(slice) : slice;
}

/** The quarter around the slice's first month. */
export function quarterOf(slice: ChannelSlice): ChannelSlice {
  const first = slice.months[0] ?? '';
  // Steps back by the remainder of the month's number divided by 3 and takes three months from
  // there: with a remainder of 2 the quarter starts two months before `first`. Any further months
  // of the slice are replaced.
  return { ...slice, kind: 'quarter', months: monthsFrom(addMonths(first, -(monthNumber(first) % 3)), 3) };
}

/**
 * `previousOf` is spread last, so the fields it returns win over the slice's own.
 */
export const before = (slice: ChannelSlice): ChannelSlice => ({ ...slice, ...previousOf(slice) });
/**
 * `kind` becomes 'month' however many months are passed, as with the twelve of the pharmacy
 * standings.
 */
export const inMonths = (slice: ChannelSlice, months: readonly string[]): ChannelSlice => ({
  ...slice,
  kind: 'month',
  months,
});
/**
 * Months are compared as text, which holds while the year comes first and the month has two
 * digits. The current month counts as begun.
 */
export const begunMonths = ({ state, months }: Slice) => months.filter((month) => month <= monthAt(state));

/** "sale" counts the lines that were delivered, "missed" the cancelled ones, "all" both. */
export function channelLines(slice: ChannelSlice, status = slice.status): readonly Line[] {
  const filter = { source: 'channel', sellers: slice.sellers.map(({ id }) => id), depot: slice.depot } as const;
  // `missed` takes one value a call, so "all" needs two passes: delivered lines come first, then
  // cancelled ones. An order with both kinds has its lines apart in the list, so callers that need
  // whole orders group by invoice number. A status other than 'all' and 'missed' is read as
  // 'sale'.
  return (status === 'all' ? [false, true] : [status === 'missed'])
    .flatMap((missed) => linesOfSlice(slice, { ...filter, missed }))
    .filter(({ invoice }) => !slice.via || invoice.via === slice.via);
}

export function figuresOf(slice: Slice, lines: readonly Line[]) {
  // `net` is split off so that the raw amount does not leave with the counts; both amounts pass
  // through `inMoney`. Without orders the average is null, which avoids dividing by zero; 90,000
  // over 3 orders gives 30,000.
  const { net, ...counts } = total(lines);
  return {
    ...counts,
    ...inMoney(slice, { net: iqd(net), average_order: counts.orders ? iqd(net / counts.orders) : null }),
  };
}

export const lastDayOf = (lines: readonly Line[]): string | null =>
  lines
    .map(({ invoice }) => invoice.day)
    .toSorted()
    .at(-1) ?? null;

/**
 * Falls back to the invoice's own customer value, so lines whose client is not found still form a
 * group.
 */
export const customerOf = ({ state }: Pick<Slice, 'state'>, { invoice }: Line): string =>
  clientOf(state, invoice.customer)?.id ?? invoice.customer;

/**
 * Gives a row for an id without a client too, with the id as its name in both languages. `region`
 * is the plain English name that the 'area' grouping uses as its key, and `region_name` the whole
 * name.
 */
export function pharmacyOf({ state }: Pick<Slice, 'state'>, id: string) {
  const client = clientOf(state, id);
  const area = areasOf(state).get(client?.area_id ?? 0);
  const name = { ar: client?.arabic_name ?? client?.name ?? id, en: client?.name ?? id };
  return { pharmacy_id: id, pharmacy_key: id, name, region: area?.name.en ?? null, region_name: area?.name ?? null };
}

/** What lines are grouped by: the key of a line, and the members that name its group. */
const GROUPS = {
  sku: [(_, line) => line.sku, (_, sku) => ({ sku_code: sku, name: productOf(sku).name })],
  brand: [(_, line) => line.brand, (_, id) => ({ brand_id: id, name: BRANDS.find((brand) => brand.id === id)?.name })],
  province: [(_, line) => line.invoice.province, (_, key) => ({ name: PROVINCES[key as Province] })],
  seller: [
    (_, line) => line.invoice.seller ?? '',
    ({ state }, id) => ({ employee_id: id, name: personOf(state, id).name }),
  ],
  pharmacy: [customerOf, pharmacyOf],
  area: [
    (slice, line) => pharmacyOf(slice, line.invoice.customer).region ?? '',
    ({ state }, key) => ({ name: [...areasOf(state).values()].find(({ name }) => name.en === key)?.name }),
  ],
} as const satisfies Record<
  string,
  readonly [(slice: Slice, line: Line) => string, (slice: Slice, key: string) => object]
>;
export type Grouping = keyof typeof GROUPS;

export const groupsOf = (slice: Slice, lines: readonly Line[], grouping: Grouping) =>
  by(lines, (line) => GROUPS[grouping][0](slice, line));

/** One row a group, the largest first: in dinars for those who see them, as the phone keeps the order. `more` adds to a row. */
export function ranked(
  slice: Slice,
  lines: readonly Line[],
  grouping: Grouping,
  more?: (own: readonly Line[], key: string) => object,
) {
  // Later arguments win in `Object.assign`, so `more` can replace a figure as well as add one.
  const rows = [...groupsOf(slice, lines, grouping)].map(([key, own]) =>
    Object.assign(
      { key, last_order_date: lastDayOf(own) },
      GROUPS[grouping][1](slice, key),
      figuresOf(slice, own),
      more?.(own, key),
    ),
  );
  // With `??` a net amount of 0 still ranks as 0; the pieces step in only where there is no
  // amount.
  const sizeOf = ({ net, pieces }: (typeof rows)[number]) => net?.amount ?? pieces;
  return rows.toSorted((a, b) => sizeOf(b) - sizeOf(a));
}

/** Six months, up to the slice's last one that has begun. */
export const trendOf = (slice: ChannelSlice) =>
  monthsFrom(addMonths(begunMonths(slice).at(-1) ?? '', -5), 6).map((period) =>
    Object.assign({ period }, figuresOf(slice, channelLines(inMonths(slice, [period])))),
  );
