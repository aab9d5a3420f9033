import { num, pcs, pct } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import type { PharmacyRow } from '../data/pharmacyRecords';
import { isQuiet, ordersDirectly } from './narrowing';
import {
  type Mode,
  type PharmacyItem,
  type PharmacyRowVM,
  type PharmacyTarget,
  placed,
  type StatusRow,
  type TaggedRow,
} from './pharmacyItem';
import { lastOrder, orderLine, place, quietTag, tagPill, visitLine } from './rowTexts';

const targetOf = (target: PharmacyTarget, { pharmacy_id, employee_id }: PharmacyRow) =>
  target(pharmacy_id, employee_id);

export function pharmacyRow(ctx: ViewContext, row: PharmacyRow, target: PharmacyTarget, manager: boolean): StatusRow {
  const quiet = isQuiet(row);
  const text = quietTag(ctx, { ...row, quiet })?.text ?? lastOrder(ctx, row.last_order);
  return {
    form: 'status',
    title: pick(row.name, ctx.lang),
    meta: joined(place(row), manager && run(row.rep_name, ctx.lang)),
    strip: quiet ? 'amber' : 'blue',
    status: text ? { text, amber: quiet } : null,
    badge: ordersDirectly(row) ? ctx.t('field.buys_elsewhere') : null,
    value: pct(ctx, row.share_pct),
    unit: row.share_pct === null ? null : ctx.t('field.our_share'),
    target: targetOf(target, row),
  };
}

/** What a row of one's own adds to its area. */
function ownFigure(ctx: ViewContext, { tag, share_pct, direct_pieces_ytd: direct }: PharmacyRow): string | null {
  if (tag === 'customer' && share_pct !== null) return ctx.t('field.our_share_pct', { pct: pct(ctx, share_pct) });
  return tag === 'opportunity' && direct !== null
    ? ctx.t('field.pcs_direct_this_year', { pcs: pcs(ctx, direct) })
    : null;
}

export function taggedRow(ctx: ViewContext, row: PharmacyRow, target: PharmacyTarget, mode: Mode): TaggedRow {
  const rep = run(row.rep_name, ctx.lang) || (row.tag === 'opportunity' && ctx.t('field.no_rep'));
  const lines = [orderLine(ctx, row, mode), visitLine(ctx, row, mode)].filter((line) => line !== null);
  const isSaid =
    row.tag === 'opportunity' ||
    lines.some(({ kind, aside }) => kind === 'never' && aside) ||
    (row.last_order?.direct === true && lines[0]?.kind === 'order');
  return {
    form: 'tagged',
    title: pick(row.name, ctx.lang),
    meta: joined(place(row), mode.team ? rep : ownFigure(ctx, row)),
    pill: tagPill(ctx, row, mode.team),
    badge: ordersDirectly(row) && !isSaid ? ctx.t('field.buys_elsewhere') : null,
    lines,
    target: targetOf(target, row),
  };
}

export const taggedMode = ({ team, self }: Mode): string => `tagged:${team}:${self}`;

interface Kept {
  readonly lang: string;
  readonly target: PharmacyTarget;
  readonly mode: string;
  readonly vm: PharmacyRowVM;
}
const kept = new WeakMap<PharmacyRow, Kept>();

/** A list of thousands is made again with every page and letter, so each row keeps its view. No row tells the time. */
export function cachedRow(
  { lang }: ViewContext,
  row: PharmacyRow,
  target: PharmacyTarget,
  mode: string,
  build: () => PharmacyRowVM,
): PharmacyRowVM {
  const before = kept.get(row);
  if (before?.lang === lang && before.mode === mode && before.target === target) return before.vm;
  const vm = build();
  kept.set(row, { lang, target, mode, vm });
  return vm;
}

/** One card of rows. */
export const pharmacyRows = (prefix: string, rows: readonly (readonly [string, PharmacyRowVM])[]): PharmacyItem[] =>
  placed(rows, ([key, row], at) => ({ type: 'pharmacy', key: `${prefix}:${key}`, row, ...at }));

export const rankedFigure = (ctx: ViewContext, pieces: number | null, unit: string) => ({
  value: num(ctx, pieces),
  unit: pieces === null ? null : unit,
});
