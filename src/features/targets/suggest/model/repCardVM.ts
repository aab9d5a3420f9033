/*
 * Turns one person of a suggestion into the strings, tags and product rows of a card. The figures
 * come from `values`, with repTotals adding them up, while history and current targets come from
 * the person's cells. `changes` only decides whether the way back is offered, and `status` adds
 * the tag for the save. Nothing is stored or altered here.
 */
import { lookUp } from '@/core/feature/lookUp';
import { compact, monthOf, num, pcs } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { dinars } from '@/core/format/money';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { PillTone } from '@/ui/theme/tones';

import type { Pieces } from '../../pieces';
import type { SaveStatus } from './batch';
import { bestMonths, type SuggestionRep, type TargetSuggestion } from './suggestion';
import { repTotals, type Values } from './values';

/**
 * Red marks the refusals, and amber the two outcomes that may still go through on another try. A
 * new SaveStatus without an entry here does not compile.
 */
const STATUS = {
  waiting: ['tsg.status_waiting', 'stone'],
  saving: ['tsg.status_saving', 'blue'],
  saved: ['tsg.status_saved', 'green'],
  below_floor: ['tsg.status_below_floor', 'red'],
  invalid: ['tsg.status_invalid', 'red'],
  denied: ['tsg.status_denied', 'red'],
  offline: ['tsg.needs_a_connection', 'amber'],
  error: ['tsg.status_error', 'amber'],
} as const satisfies Record<SaveStatus, readonly [string, PillTone]>;

export interface SkuView {
  readonly sku: string;
  readonly title: string;
  readonly meta: string;
  readonly history: string;
  readonly value: Pieces;
}

export interface RepCard {
  readonly key: string;
  readonly name: string;
  readonly basis: string | null;
  readonly totals: string | null;
  readonly tags: readonly { readonly text: string; readonly tone: PillTone }[];
  readonly skus: readonly SkuView[];
  /** The way back to the suggestion, once something was changed. */
  readonly reset: string | null;
}

interface State {
  readonly values: Values;
  readonly changes: Values;
  /**
   * Undefined gives no save tag at all, unlike `waiting`, which has one of its own.
   */
  readonly status: SaveStatus | undefined;
}

/** One person of the suggestion, with the figures that would be saved. */
export function repCardVM(
  ctx: ViewContext,
  suggestion: TargetSuggestion,
  rep: SuggestionRep,
  { values, changes, status }: State,
): RepCard {
  const { pieces, brandValue, status: floor } = repTotals(suggestion, rep, values);
  // One product with a price is enough to show the money; if none has one, the totals give pieces
  // alone.
  const isPriced = suggestion.skus.some(({ unit_price: price }) => price !== null);
  const said = status && STATUS[status];
  // The order is fixed: scaling, floor, then save status. A scaled person who is above the floor
  // and saved gets a blue tag and a green one.
  const tags: RepCard['tags'] = [
    ...(rep.scaled_to_floor ? [{ text: ctx.t('tsg.scaled_to_floor'), tone: 'blue' as const }] : []),
    ...(floor === 'below' ? [{ text: ctx.t('tsg.below_floor'), tone: 'red' as const }] : []),
    ...(said ? [{ text: ctx.t(said[0]), tone: said[1] }] : []),
  ];
  // `in` asks whether the person has an entry in `changes`, whatever it holds. For the value of a
  // product `??` keeps a zero, and only a missing figure becomes null.
  return {
    key: rep.employee_id,
    name: pick(rep.name, ctx.lang),
    basis: rep.basis && ctx.t(`tsg.basis_${rep.basis}`),
    totals: joined(pcs(ctx, pieces), isPriced && compact(ctx, dinars(brandValue))),
    tags,
    skus: suggestion.skus.map(({ sku_code: sku, name }) => {
      // May be undefined when the person has no cell for this product; the row is drawn all the
      // same, without current target or history. A current target of 0 also reads as none, since
      // the check below is for truthiness.
      const cell = lookUp(rep.cells, sku);
      const months = bestMonths(cell).map((best) => `${monthOf(ctx, best.month)} ${num(ctx, best.pieces)}`);
      return {
        sku,
        title: pick(name, ctx.lang) || sku,
        meta: cell?.current ? ctx.t('tsg.current', { pieces: num(ctx, cell.current) }) : ctx.t('tsg.no_current'),
        history: months.length > 0 ? ctx.t('tsg.best_months', { months: months.join(' · ') }) : ctx.t('tsg.no_history'),
        value: values[rep.employee_id]?.[sku] ?? null,
      };
    }),
    reset: rep.employee_id in changes ? ctx.t('tsg.reset') : null,
  };
}
