import { numberOf } from '@/core/feature/parse';
import { compareNames } from '@/core/format/compareNames';
import { metresBetween, type Point } from '@/core/format/metresBetween';

import { type MaybePoint, pointOf } from '../base/distance';

/** A switch: when off, a product that is due for a reorder shows as merely active. */
const REORDER_SHOW_DUE: boolean = true;
const NEAR_NOW_M = 1000;

/** In the order in which they are listed. */
export const SKU_STATUSES = ['due', 'due_no_stock', 'lost', 'active', 'never'] as const;
type SkuStatus = (typeof SKU_STATUSES)[number];

/** One product, as a client buys it. */
export interface SkuRow {
  readonly key: string;
  readonly item: string;
  readonly brand_id: string | null;
  /** Null: one that this build does not know. */
  readonly status: SkuStatus | null;
  readonly last_day: string | null;
  readonly days_since: number | null;
  readonly buy_days: number;
  /** The usual days between two purchases. */
  readonly gap: number | null;
}

/** A pharmacy where an order can be taken. */
export interface EasyOrderRow extends Required<MaybePoint> {
  readonly client_id: string;
  readonly name: string;
  readonly arabic_name: string | null;
  readonly area: string | null;
  /** Counts of products. */
  readonly due: number;
  readonly due_no_stock: number;
  readonly pieces: number;
  /** Its leading products. */
  readonly top?: readonly Pick<SkuRow, 'key' | 'item' | 'status'>[];
}

export const shownStatus = (status: SkuRow['status'], showDue = REORDER_SHOW_DUE): SkuRow['status'] =>
  !showDue && (status === 'due' || status === 'due_no_stock') ? 'active' : status;

const rankOf = ({ status }: SkuRow) => (status ? SKU_STATUSES.indexOf(status) : SKU_STATUSES.length);

function latestFirst({ last_day: a }: SkuRow, { last_day: b }: SkuRow): number {
  if (a === b) return 0;
  return (a ?? '') < (b ?? '') ? 1 : -1;
}

export function filterSkus(
  rows: readonly SkuRow[],
  brandId: string | null | undefined,
  text: string,
  showDue = REORDER_SHOW_DUE,
): SkuRow[] {
  const wanted = text.trim().toLowerCase();
  return rows
    .filter((row) => (!brandId || row.brand_id === brandId) && row.item.toLowerCase().includes(wanted))
    .map((row) => Object.assign({}, row, { status: shownStatus(row.status, showDue) }))
    .toSorted((a, b) => rankOf(a) - rankOf(b) || latestFirst(a, b) || compareNames('en')(a.item, b.item));
}

/** Two purchases make no rhythm. */
export const rhythmDays = ({ buy_days: days, gap }: Pick<SkuRow, 'buy_days' | 'gap'>): number | null =>
  (days >= 3 && gap) || null;

export const packs = (pieces: unknown): number => Math.max(0, Math.round(numberOf(pieces) ?? 0));

export type RankedOrder = EasyOrderRow & { readonly distance_m: number | null };

/** Those within a walk by distance; the rest by how much there is to order. */
export function rankEasy(rows: readonly EasyOrderRow[], position: Point | null | undefined) {
  const measured = rows.map((row): RankedOrder => {
    const pin = pointOf(row);
    return Object.assign({ distance_m: position && pin ? Math.round(metresBetween(position, pin)) : null }, row);
  });
  const away = ({ distance_m: metres }: RankedOrder) => metres ?? 1e12;
  return {
    near: measured.filter((row) => away(row) <= NEAR_NOW_M).toSorted((a, b) => away(a) - away(b)),
    rest: measured
      .filter((row) => away(row) > NEAR_NOW_M)
      .toSorted((a, b) => b.due - a.due || b.pieces - a.pieces || b.due_no_stock - a.due_no_stock || away(a) - away(b)),
  };
}
