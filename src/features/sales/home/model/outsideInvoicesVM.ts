/*
 * Describes the server's answer about outside invoices and turns it into a list page. The schema's
 * output is the view model's input: the totals become two tiles and each invoice becomes a row
 * without rank or target. An empty list gives a single centred message instead.
 */
import { z } from 'zod';

import { lookUp } from '@/core/feature/lookUp';
import { filled, id, number, record, text, words } from '@/core/feature/members';
import { lenientList } from '@/core/feature/schema';
import { isolate } from '@/core/format/bidi';
import { num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import { items, section } from '@/ui/read/cells/items';
import type { RankRow } from '@/ui/read/cells/RankCell';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { label } from '../../channelTabs';
import { tilesItem } from '../../itemBuilders';

export const OutsideInvoicesSchema = z.object({
  totals: filled({ invoices: number, pieces: number }),
  items: lenientList(
    z.object({
      id,
      invoice_no: text,
      invoice_date: text,
      client_name: label,
      employee: record({ name: words }),
      status: text,
      pieces: number,
    }),
  ),
});

/**
 * Both pending stages share one wording and one colour, so a reader of the list cannot tell whose
 * approval is awaited.
 */
const STATUS = {
  approved: ['sales.osi_approved', 'green'],
  pending_manager: ['sales.osi_pending', 'amber'],
  pending_hr: ['sales.osi_pending', 'amber'],
  rejected: ['sales.osi_rejected', 'red'],
} as const;

/** Invoices from outside the channel. The tiles count the approved ones. */
export function outsideInvoicesVM(
  ctx: ViewContext,
  { totals, items: invoices }: z.output<typeof OutsideInvoicesSchema>,
): ReadItem[] {
  // This return comes before the tiles are built, so an empty list shows no totals either.
  if (invoices.length === 0)
    return [{ type: 'centre', key: 'none', icon: 'doc', title: ctx.t('sales.osi_none'), body: null }];
  const rows = invoices.map((invoice): RankRow => {
    // A status that is not in the table gives no pill, but the invoice keeps its row and its
    // pieces.
    const status = lookUp(STATUS, invoice.status);
    // The invoice number is isolated so that its own writing direction does not disturb the date
    // and the name beside it, which may run right to left.
    return {
      key: invoice.id,
      rank: null,
      title: run(invoice.client_name, ctx.lang),
      meta: joined(
        invoice.invoice_no && isolate(invoice.invoice_no),
        dayMonth(ctx, invoice.invoice_date),
        run(invoice.employee?.name, ctx.lang),
      ),
      subPill: status && { text: ctx.t(status[0]), tone: status[1] },
      value: num(ctx, invoice.pieces),
      unit: ctx.t('sales.pcs'),
      target: null,
    };
  });
  // The totals come from the answer and are not added up from the rows. The rows also list pending
  // and rejected invoices, so their pieces need not add up to the tile.
  return items(
    tilesItem('kpis', [
      { key: 'invoices', figure: num(ctx, totals.invoices), label: ctx.t('sales.osi_approved_invoices') },
      { key: 'pieces', figure: num(ctx, totals.pieces), label: ctx.t('sales.osi_approved_pieces') },
    ]),
    section('invoices', ctx.t('sales.hub_outside_invoices'), 'rank', rows),
  );
}
