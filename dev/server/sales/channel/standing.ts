/*
 * Compares what sellers achieved with their targets, and builds the blocks that the BI answers
 * have in common. `sharesOf` yields the shares, one per seller, month and product, and the other
 * functions only filter and sum them. Callers compute the shares once and pass them on, so
 * progress, pace and team target rest on the same numbers. `creditOf` stands apart: it counts the
 * lines of a credited person's province over three windows of time.
 */
import { targetsApply } from '../../../../src/core/format/periods';
import { achievementOf, provinceLines } from '../../company/achievement';
import { sum } from '../../company/by';
import { addMonths, spanOf } from '../../company/calendar';
import { type Line, total } from '../../company/ledger';
import { PROVINCES } from '../../company/places';
import { productOf } from '../../company/products';
import { BRANDS, type Person } from '../../people';
import { isCredited, provinceOf } from '../../targets/settings';
import { biBlocks, inMoney, iqd, percent, rangeOf } from '../blocks';
import { salesSettings } from '../settings';
import { monthsFrom, type Slice } from '../slice';
import { before, begunMonths, channelLines, type ChannelSlice } from './channelSlice';

export function creditOf(slice: Slice, person: Person) {
  // An empty object, so callers can spread the result and gain no fields for someone who is not
  // credited.
  if (!isCredited(slice.state, person)) return {};
  const last = begunMonths(slice).at(-1) ?? '';
  function window(count: number) {
    // Counts back from `last`, which is included: for 2024-05 a window of 3 starts at 2024-03. The
    // year to date passes the month's own number, 5 here, and so starts in January.
    const months = monthsFrom(addMonths(last, 1 - count), count);
    const lines = provinceLines(slice.state, person, { from: spanOf(months[0] ?? '').from, to: spanOf(last).to });
    // The call above has no brand filter, so the lines are held to the slice's brands here.
    const { pieces, net } = total(lines.filter(({ brand }) => slice.brands.includes(brand)));
    return { from: months[0], to: last, pieces, ...inMoney(slice, { value: iqd(net) }) };
  }
  return {
    achievement_source: 'alpha_province',
    alpha_windows: { month: window(1), three_months: window(3), ytd: window(Number(last.slice(5))) },
  };
}

export interface Share {
  readonly seller: string;
  readonly month: string;
  readonly sku: string;
  readonly brand: string;
  readonly achieved: number;
  readonly target: number;
}

/** What each seller has achieved of each product, in the months that have targets. A part of their orders has none. */
export function sharesOf(slice: ChannelSlice): readonly Share[] {
  const { state, brands, skus, provinces, via, depot, status } = slice;
  // Achievement is asked for by person and span alone, so it cannot follow a filter on province,
  // channel, depot or status. Shares that ignored the filter would not match the lines beside
  // them, so none are given.
  if (provinces ?? via ?? depot ?? status !== 'sale') return [];
  // Sellers are asked for one at a time so that a share can name its seller. A product without a
  // target stays in the list with target 0, which `progressOf` leaves out.
  return slice.months.filter(targetsApply).flatMap((month) =>
    slice.sellers.flatMap((person) =>
      achievementOf(state, [person], spanOf(month))
        .products.filter(({ product }) => brands.includes(product.brand) && (!skus || skus.includes(product.sku)))
        .map(({ product: { sku, brand }, achieved, target }) => ({
          seller: person.id,
          month,
          sku,
          brand,
          achieved,
          target: target ?? 0,
        })),
    ),
  );
}

export function progressOf(shares: readonly Share[]) {
  // Only shares with a target count, on both sides: 40 pieces of a product without one and 30 of
  // another with a target of 60 give 30 against 60, not 70.
  const aimed = shares.filter((each) => each.target > 0);
  const [achieved, target] = [sum(aimed, (each) => each.achieved), sum(aimed, (each) => each.target)];
  // Without any target both piece counts are null, which tells "no target" from "nothing
  // achieved".
  return {
    achieved_pieces: target ? achieved : null,
    target_pieces: target || null,
    pieces_pct: percent(achieved, target),
  };
}

const targetMonths = (shares: readonly Share[]) => [
  ...new Set(shares.filter(({ target }) => target > 0).map(({ month }) => month)),
];

/** Over the months that have a target. */
export const paceOf = (slice: Slice, shares: readonly Share[]): number | null =>
  targetMonths(shares).length > 0 ? rangeOf({ ...slice, months: targetMonths(shares) }).expected_pct : null;

/**
 * Null means there is no target to judge by. 80 percent reached against 75 expected is on pace,
 * and equal is enough; where no expected percentage is known, 100 is asked for.
 */
export function onPace(slice: Slice, shares: readonly Share[]): boolean | null {
  const { pieces_pct: reached } = progressOf(shares);
  return reached === null ? null : reached >= (paceOf(slice, shares) ?? 100);
}

function teamTargetOf(slice: ChannelSlice, shares: readonly Share[], person?: Person) {
  const progress = progressOf(shares);
  if (progress.target_pieces === null) return null;
  // Only the page of a single credited person names a province as its source; a team's target is
  // marked 'own'.
  const province = person && isCredited(slice.state, person) ? provinceOf(person) : null;
  // `left_pieces` stops at 0, so 120 achieved of 100 does not leave -20. A brand without targets
  // has null `target_pieces` and drops out of `by_brand`.
  return {
    ...progress,
    mode: person ? 'person' : 'team',
    source: province ? 'alpha_province' : 'own',
    provinces: province ? [{ name: PROVINCES[province] }] : [],
    left_pieces: Math.max(0, progress.target_pieces - (progress.achieved_pieces ?? 0)),
    expected_pct: paceOf(slice, shares),
    months_in_range: slice.months.length,
    months_with_target: targetMonths(shares),
    by_brand: BRANDS.map(({ id, name }) =>
      Object.assign({ brand_id: id, name }, progressOf(shares.filter(({ brand }) => brand === id))),
    ).filter(({ target_pieces }) => target_pieces),
  };
}

/** What every BI answer of the channel carries. */
export function channelBlocks(slice: ChannelSlice, lines: readonly Line[], shares: readonly Share[], person?: Person) {
  // One entry per month of the slice, in its order, with zeros for a month without shares. The net
  // is the target at the product's price: 100 pieces at 5,000 make 500,000.
  const targets = slice.months.map((month) => {
    const own = shares.filter((share) => share.month === month);
    return {
      pieces: sum(own, ({ target }) => target),
      net: sum(own, ({ target, sku }) => target * productOf(sku).price),
    };
  });
  // With `teamTargets` off, spreading `false` adds no `team_target` key at all; with it on and no
  // targets set, the key is there and null.
  return {
    ...biBlocks(slice, {
      now: total(lines),
      before: total(channelLines(before(slice))),
      targets,
      isEmpty: lines.length === 0,
    }),
    ...(salesSettings(slice.state).teamTargets && { team_target: teamTargetOf(slice, shares, person) }),
  };
}
