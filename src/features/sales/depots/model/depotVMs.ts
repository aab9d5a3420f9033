/*
 * Turns parsed depot answers into the items that the list and detail pages show. Both builders
 * take the resolved scope, which decides the labels, and callbacks that make the link targets, so
 * nothing here knows about routes. Missing figures are filled from the rows where that can be
 * done, and otherwise stay null instead of turning into zero.
 */
import { z } from 'zod';

import { iso, num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { items, section } from '@/ui/read/cells/items';
import type { RankRow } from '@/ui/read/cells/RankCell';
import type { ReadItem } from '@/ui/read/cells/readItem';
import type { TableRow } from '@/ui/read/cells/TableRowCell';

import { tilesItem } from '../../itemBuilders';
import { wholePct } from '../../skuRow';
import { DepotDetailSchema, type DepotRow, DepotsListSchema } from '../data/depotSchemas';
import { byDelivered, cancelChip, cancelRate, depotTitle, orderedOf } from './cancelRate';

type DepotScope = 'team' | 'platform';

/**
 * Anything but an allowed 'platform' becomes 'team', including null and unknown words from a link.
 */
export const scopeOf = (requested: string | null, canPlatform: boolean): DepotScope =>
  requested === 'platform' && canPlatform ? 'platform' : 'team';

export const scopeName = (ctx: ViewContext, scope: DepotScope): string =>
  ctx.t(scope === 'platform' ? 'sales.scope_all_vendaro' : 'today.my_team');

/**
 * The same field, delivered_pieces, is shown under both labels; only its wording depends on the
 * scope.
 */
const piecesLabel = (ctx: ViewContext, scope: DepotScope) =>
  ctx.t(scope === 'platform' ? 'sales.pcs_ordered_net' : 'sales.pcs_delivered');

interface ListOptions {
  readonly scope: DepotScope;
  /**
   * Null makes a row without a target.
   */
  readonly depot: (key: string, name: string) => string | null;
}

export function depotsListVM(
  ctx: ViewContext,
  { rows, totals, total }: z.output<typeof DepotsListSchema>,
  { scope, depot }: ListOptions,
): ReadItem[] {
  // Null when no row knows the figure, so that the tile does not claim zero. An empty list counts
  // as such, since `every` holds for it.
  const summed = (figure: (row: DepotRow) => number | null) =>
    rows.every((row) => figure(row) === null) ? null : sumOf(rows, figure);
  // Each total falls back to the rows on its own. The rate is left null if not sent, so cancelRate
  // derives it from the summed pieces: 10 cancelled of 100 and 0 of 300 make 10 of 400, or 2.5%,
  // not the 5% that averaging the rows would give.
  const all = {
    delivered_pieces: totals?.delivered_pieces ?? summed((row) => row.delivered_pieces),
    cancelled_pieces: totals?.cancelled_pieces ?? summed((row) => row.cancelled_pieces),
    ordered_pieces: totals?.ordered_pieces ?? summed(orderedOf),
    cancel_rate_pct: totals?.cancel_rate_pct ?? null,
  };
  const pieces = piecesLabel(ctx, scope);
  // The column headings are a row of the table too, added below only when there are depots to
  // list.
  const head: TableRow = {
    key: 'head',
    head: true,
    rank: '#',
    title: ctx.t('sales.depot_col'),
    value: pieces,
    chip: { text: ctx.t('sales.depot_col_cancel'), tone: null },
    target: null,
  };
  // Ranks are given after sorting, so they follow the delivered pieces and not the order of the
  // answer.
  const table = byDelivered(rows).map((row, at): TableRow => ({
    key: `d:${row.key}`,
    rank: iso(ctx, String(at + 1)),
    title: depotTitle(ctx, row),
    value: num(ctx, row.delivered_pieces),
    chip: cancelChip(ctx, cancelRate(row), true),
    target: depot(row.key, depotTitle(ctx, row)),
  }));
  // The number of depots comes from the totals, then from the answer's own total, then from the
  // rows at hand.
  return items(
    tilesItem('kpis', [
      { key: 'depots', figure: num(ctx, totals?.depots ?? total ?? rows.length), label: ctx.t('sales.depots_count') },
      { key: 'delivered', figure: num(ctx, all.delivered_pieces), label: pieces },
      { key: 'cancel', figure: wholePct(ctx, cancelRate(all)), label: ctx.t('sales.cancelled_rate') },
    ]),
    scope === 'platform' && { type: 'note', key: 'platform', icon: 'users', text: ctx.t('sales.depots_platform_note') },
    table.length > 0 && [{ type: 'gap', key: 'table:gap' }, ...section('table', null, 'trow', [head, ...table])],
  );
}

function splitItem(ctx: ViewContext, depot: Omit<DepotRow, 'key'>, scope: DepotScope): ReadItem | null {
  const ordered = orderedOf(depot);
  // Guards the division in `share`: with nothing ordered there is no split to draw.
  if (ordered === null || ordered <= 0) return null;
  const line = (key: TextKey, count: number | null) => (count === null ? null : ctx.t(key, { n: num(ctx, count) }));
  // Unknown and negative counts take no width. The two shares need not fill the bar: with 100
  // ordered, 70 delivered and 10 cancelled, 20 remain uncovered.
  const share = (count: number | null) => (100 * Math.max(0, count ?? 0)) / ordered;
  return {
    type: 'split',
    key: 'split',
    card: {
      title: ctx.t('sales.depot_split_title', { n: num(ctx, ordered) }),
      chip: cancelChip(ctx, cancelRate(depot)),
      delivered: share(depot.delivered_pieces),
      cancelled: share(depot.cancelled_pieces),
      legend: [
        line(scope === 'team' ? 'sales.depot_delivered_n' : 'sales.depot_ordered_net_n', depot.delivered_pieces),
        line('sales.depot_cancelled_n', depot.cancelled_pieces),
      ],
    },
  };
}

interface DetailOptions {
  readonly scope: DepotScope;
  /**
   * Receives the pharmacy and the person it orders through, and either may be null.
   */
  readonly pharmacy: (pharmacyId: string | null, viaEmployeeId: string | null) => string | null;
}

export function depotDetailVM(
  ctx: ViewContext,
  reply: z.output<typeof DepotDetailSchema>,
  { scope, pharmacy }: DetailOptions,
): ReadItem[] {
  // `depot` can be null; its two figures and the split then go missing, while the pharmacies are
  // still listed.
  const { depot, pharmacies } = reply;
  const rows = byDelivered(pharmacies).map((row, at): RankRow => {
    // The person's name becomes part of the meta line only if there is one.
    const via = run(row.via?.name, ctx.lang);
    return {
      // one pharmacy can order through two people
      key: `${row.pharmacy_id ?? row.pharmacy_key}:${at}`,
      rank: null,
      title: run(row.name, ctx.lang) || (row.pharmacy_key ?? ''),
      meta: joined(run(row.region, ctx.lang), via && ctx.t('sales.via_name', { name: via })),
      value: num(ctx, row.delivered_pieces),
      unit: piecesLabel(ctx, scope),
      target: pharmacy(row.pharmacy_id, row.via?.employee_id ?? null),
      subPill:
        (row.cancelled_pieces ?? 0) > 0
          ? { text: ctx.t('sales.cancelled_n_pcs', { n: num(ctx, row.cancelled_pieces) }), tone: 'red' }
          : null,
    };
  });
  // The tile prefers the stated total, which can be larger than the number of pharmacies listed.
  return items(
    tilesItem('kpis', [
      { key: 'delivered', figure: num(ctx, depot?.delivered_pieces), label: piecesLabel(ctx, scope) },
      { key: 'cancelled', figure: num(ctx, depot?.cancelled_pieces), label: ctx.t('sales.pcs_cancelled') },
      { key: 'pharmacies', figure: num(ctx, reply.pharmacies_total ?? rows.length), label: ctx.t('sales.pharmacies') },
    ]),
    depot && splitItem(ctx, depot, scope),
    section('pharmacies', ctx.t('sales.depot_pharmacies_title'), 'rank', rows),
  );
}
