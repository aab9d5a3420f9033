/*
 * Builds the depots block of a summary page: up to three ranked rows, a link to the full list and
 * a note. The rows use the same sorting, titles and cancel rate as the depot pages, so the figures
 * agree between them.
 */
import { z } from 'zod';

import { number, record } from '@/core/feature/members';
import { lenientList } from '@/core/feature/schema';
import { num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { ratio } from '@/ui/chart/heroVM';
import { items, section } from '@/ui/read/cells/items';
import type { RankRow } from '@/ui/read/cells/RankCell';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { metaItem } from '../itemBuilders';
import { DepotRowSchema } from './data/depotSchemas';
import { byDelivered, cancelChip, cancelRate, depotTitle } from './model/cancelRate';

/** The block `depots` of the channel's summary. */
export const depotsEntry = record({ top: lenientList(DepotRowSchema), total: number });

interface Links {
  /**
   * Null leaves the section without its link to all depots.
   */
  readonly depots: string | null;
  depot(key: string, title: string): string | null;
}

/** The three largest depots, and the way to all. */
export function depotsEntryItems(ctx: ViewContext, block: z.output<typeof depotsEntry>, links: Links): ReadItem[] {
  // A missing block and an empty one both give no items, so the note does not stand alone.
  if (!block?.top.length) return [];
  // Sorting comes before the cut, and it makes top[0] the largest, against which each row's small
  // bar is measured.
  const top = byDelivered(block.top).slice(0, 3);
  const rows = top.map((depot, at): RankRow => ({
    key: depot.key,
    rank: at + 1,
    title: depotTitle(ctx, depot),
    meta: null,
    value: num(ctx, depot.delivered_pieces),
    unit: ctx.t('sales.pcs_delivered'),
    target: links.depot(depot.key, depotTitle(ctx, depot)),
    mini: ratio(depot.delivered_pieces, top[0]?.delivered_pieces) ?? 0,
    subPill: cancelChip(ctx, cancelRate(depot)),
  }));
  // Without a total, the count is that of the rows received, not of the three shown.
  const label = ctx.t('sales.all_count', { count: num(ctx, block.total ?? block.top.length) });
  return items(
    section(
      'depots',
      ctx.t('sales.depots_entry_title'),
      'rank',
      rows,
      links.depots ? { label, target: links.depots } : null,
    ),
    metaItem('depots:note', ctx.t('sales.depots_entry_note')),
  );
}
