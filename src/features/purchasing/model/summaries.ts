/*
 * Condenses orders, permit cards and tasks into short alert lines, tile counts and a summary for
 * an owner. The functions share no state and build on flags worked out earlier, such as stuck,
 * ended and needsAction. Permit cards are counted by brand key, so several products of one brand
 * count once. Tile counts of zero are left out.
 */
import { isolate } from '@/core/format/bidi';
import { formatNumber } from '@/core/format/numbers';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { PoTask } from '../data/task';
import type { PoOwnerBrief } from '../data/today';
import { brandKey, brandLabel, groupBy } from './brand';
import type { OrderRow } from './orderStage';
import { isSoon, type PoPermitCard } from './permits';
import { groupTasks, isOpenStatus } from './tasks';

type Cards = readonly PoPermitCard[];
const brandsOf = (cards: Cards): Set<string> => new Set(cards.map(({ brand }) => brandKey(brand)));

/**
 * Gives at most one line for each target, in the fixed order orders, permits, tasks.
 */
export function attentionLines({ t, lang }: ViewContext, orders: readonly OrderRow[], cards: Cards, lateCount: number) {
  const lines: { readonly target: 'orders' | 'permits' | 'tasks'; readonly text: string }[] = [];
  const stuck = orders.filter((order) => order.stuck);
  // The line names the brand of the first stuck order in the given order, but its count covers all
  // of them.
  if (stuck[0]) {
    const brand = isolate(brandLabel(stuck[0].row, lang));
    lines.push({ target: 'orders', text: t('po.att_stuck', { brand, count: stuck.length }) });
  }
  // Ended permits are left out here, and a shortage counts only when the permit also ends soon.
  const short = cards.filter(({ ended, math, days }) => !ended && math.short > 0 && isSoon(days));
  // The card with the fewest days left chooses the brand that the line names.
  const [first] = short.toSorted((a, b) => (a.days ?? 0) - (b.days ?? 0));
  if (first) {
    // The quantity covers all short cards of that brand and no others: with 20 and 30 short for
    // the first brand and 5 for another, it is 50.
    const qty = formatNumber(
      sumOf(short, ({ brand, math }) => (brandKey(brand) === brandKey(first.brand) ? math.short : 0)),
      lang,
    );
    lines.push({
      target: 'permits',
      text: t('po.att_permit', { brand: isolate(brandLabel(first.brand, lang)), count: first.days, qty }),
    });
  }
  if (lateCount > 0) lines.push({ target: 'tasks', text: t('po.att_late', { count: lateCount }) });
  return lines;
}

export type TilePart = readonly [key: TextKey, count: number];
const above0 = (...parts: TilePart[]): TilePart[] => parts.filter(([, count]) => count > 0);

/** Counts brands, not products. */
export function permitTileParts(cards: Cards): TilePart[] {
  const problems = brandsOf(cards.filter(({ needsAction }) => needsAction));
  // A brand with one product that needs action is not counted again as ending soon, so the two
  // numbers do not overlap.
  const soon = brandsOf(cards.filter(({ days, brand }) => isSoon(days) && !problems.has(brandKey(brand))));
  return above0(['po.tile_permits_ext', problems.size], ['po.tile_permits_soon', soon.size]);
}

/**
 * The three counts are independent, so one order can be in several of them and they need not add
 * up to the number of orders.
 */
export const orderTileParts = (orders: readonly OrderRow[]): TilePart[] =>
  above0(
    ['po.tile_orders_open', orders.filter(({ stage }) => stage.open).length],
    ['po.tile_orders_stuck', orders.filter(({ stuck }) => stuck).length],
    ['po.tile_orders_lab', orders.filter(({ stage }) => stage.checks).length],
  );

export function taskTileParts(tasks: readonly PoTask[], now: number): TilePart[] {
  // Closed tasks are removed first, because the grouping looks only at the due day and would count
  // a finished task as late.
  const groups = groupTasks(
    tasks.filter(({ status }) => isOpenStatus(status)),
    now,
  );
  // Empty groups are missing from the result, hence the fallback to 0.
  const size = (name: string) => groups.find(({ key }) => key === name)?.tasks.length ?? 0;
  return above0(
    ...(['late', 'today', 'tomorrow'] as const).map((name): TilePart => [`po.tile_tasks_${name}`, size(name)]),
  );
}

/**
 * The brief's figures are used as soon as it has a row of kind moh, and the cards only otherwise.
 * The two count differently: rows one by one from the brief, distinct brands from the cards.
 */
function permitFigures(brief: PoOwnerBrief | null, cards: Cards) {
  const rows = brief?.permits.rows.filter(({ kind }) => kind === 'moh') ?? [];
  const expired = rows.filter((row) => row.expired);
  if (rows.length > 0)
    return {
      extension: expired.length,
      soon: rows.length - expired.length,
      leftOnEnded: sumOf(expired, (row) => row.qty_left),
    };
  const ended = cards.filter((card) => card.ended);
  const soon = cards.filter((card) => !card.ended && isSoon(card.days));
  return {
    extension: brandsOf(ended).size,
    soon: brandsOf(soon).size,
    leftOnEnded: sumOf(ended, ({ math }) => math.left),
  };
}

export function ownerSummary(brief: PoOwnerBrief | null, cards: Cards, orders: readonly OrderRow[], lang: string) {
  const stuck = orders.filter((order) => order.stuck).map(({ row }) => row);
  // An empty list inside flatMap drops tasks whose holder is missing or blank.
  const names = brief?.late.tasks.flatMap(({ holder }) => holder?.trim() || []) ?? [];
  const holders = [...groupBy(names, (name) => name)].map(([name, own]) => ({ name, count: own.length }));
  // The late count is the server's own, so the holders' counts may add up to less: tasks without a
  // holder are not among them.
  return {
    stuck: {
      count: stuck.length,
      brands: [...new Set(stuck.map((row) => brandLabel(row, lang)))],
      units: sumOf(stuck, (row) => row.total_units ?? 0),
    },
    permits: permitFigures(brief, cards),
    late: { count: brief?.late.tasks_overdue ?? 0, holders: holders.toSorted((a, b) => b.count - a.count) },
  };
}
