/*
 * Holds the figures and labels that the depot list, detail and summary share: pieces ordered,
 * cancel rate with its chip, order of rows and title. Figures sent by the server win, and missing
 * ones are derived where possible.
 */
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { ratio } from '@/ui/chart/heroVM';
import type { ToneText } from '@/ui/read/cells/readItem';

import { wholePct } from '../../skuRow';
import { largestFirst } from '../../sums';
import type { DepotRow } from '../data/depotSchemas';

type Delivery = Omit<DepotRow, 'key' | 'name'>;

/**
 * With no ordered figure, 80 delivered and 20 cancelled give 100. If either is unknown the result
 * is null, not a partial sum.
 */
export const orderedOf = ({
  ordered_pieces,
  delivered_pieces: delivered,
  cancelled_pieces: cancelled,
}: Delivery): number | null =>
  ordered_pieces ?? (delivered === null || cancelled === null ? null : delivered + cancelled);

export const cancelRate = (row: Delivery): number | null =>
  row.cancel_rate_pct ?? ratio(row.cancelled_pieces, orderedOf(row));

/** By the rate as it is, not as it is shown. */
export const cancelTone = (rate: number) => (rate < 5 ? 'stone' : rate <= 15 ? 'amber' : 'red');

/**
 * An unknown rate gives no chip. `bare` leaves out the wording, for a column whose heading already
 * says it.
 */
export function cancelChip(ctx: ViewContext, rate: number | null, bare = false): ToneText | null {
  const text = wholePct(ctx, rate);
  return text && rate !== null
    ? { text: bare ? text : ctx.t('sales.depot_cancel_pct', { pct: text }), tone: cancelTone(rate) }
    : null;
}

export const byDelivered = <Row extends Pick<Delivery, 'delivered_pieces'>>(rows: readonly Row[]): Row[] =>
  largestFirst(rows, (row) => row.delivered_pieces);

export const depotTitle = (ctx: ViewContext, { key, name }: DepotRow): string => pick(name, ctx.lang) || key;
