/*
 * Builds the display of a quarter's target: one progress card for the block and one row per rep.
 * Both take their percentage from quarterPct, the card with the block's totals and the row with
 * the member found by employee_id. Where no percentage comes out, the card is dropped altogether,
 * while the row stays and merely has no pill.
 */
import { iso, num, pcs } from '@/core/format/figures';
import { run } from '@/core/format/names';
import { dayParts, targetsApply } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { clamp100, ratio } from '@/ui/chart/heroVM';
import type { ReadItem } from '@/ui/read/cells/readItem';
import type { SkuRow } from '@/ui/read/cells/SkuCell';

import { longMonth } from '../periodLabels';
import { skuRow, wholePct } from '../skuRow';
import type { QuarterBlock, TeamMember } from '../summary';

type Pieces = Pick<QuarterBlock, 'pieces' | 'target_pieces'>;

/**
 * A quarter without a start counts as applying; otherwise the first seven characters, 2025-04 of
 * 2025-04-01, name the month to test.
 */
export const quarterApplies = ({ from }: QuarterBlock): boolean => from === null || targetsApply(from.slice(0, 7));
/** Null without a target. */
export const quarterPct = (block: Pieces | undefined): number | null => ratio(block?.pieces, block?.target_pieces);

export function quarterItem(ctx: ViewContext, block: QuarterBlock | null): ReadItem | null {
  const share = block && quarterApplies(block) ? quarterPct(block) : null;
  if (!block || share === null) return null;
  // A missing start drops the meta; a missing expectation drops the second line and the marker.
  // The text carries the share as computed, and just the fill and the marker pass through
  // clamp100.
  const [from, expected] = [dayParts(block.from), block.expected_pct];
  const card = {
    title: ctx.t('sales.quarter_title'),
    meta: from && ctx.t('sales.quarter_from', { day: iso(ctx, String(from.day)), month: longMonth(ctx, from.month) }),
    pct: wholePct(ctx, share),
    lines: [
      ctx.t('sales.quarter_n1_of_n2_pcs', { n1: num(ctx, block.pieces), n2: num(ctx, block.target_pieces) }),
      ...(expected === null ? [] : [ctx.t('sales.quarter_expected', { pct: wholePct(ctx, expected) })]),
    ],
    fill: clamp100(share),
    marker: expected === null ? null : clamp100(expected),
    note: null,
  };
  return { type: 'quarter', key: 'quarter', card };
}

export function quarterRepRow(
  ctx: ViewContext,
  { employee_id: key, name, pieces_mtd }: Pick<TeamMember, 'employee_id' | 'name' | 'pieces_mtd'>,
  block: QuarterBlock,
  link: string | null,
): SkuRow {
  const sold = pieces_mtd ?? 0;
  const row = skuRow(ctx, { key, title: run(name, ctx.lang), sold, link });
  const pct = wholePct(ctx, quarterPct(block.members.find(({ employee_id }) => employee_id === key)));
  if (!pct) return { ...row, pill: null };
  const pill = { text: ctx.t('sales.pct_of_quarter_target', { pct }), tone: 'blue' } as const;
  // sold counts pieces_mtd while the pill speaks of the quarter. The pieces go to meta, and
  // quantity is cleared so that they do not show twice.
  return { ...row, quantity: null, meta: pcs(ctx, sold), pill };
}
