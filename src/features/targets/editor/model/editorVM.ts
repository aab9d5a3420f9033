/*
 * Turns an answer and the editor's state into the finished words and figures of the page, for one
 * representative or for a brand. Both builders return the same view, with null for the parts the
 * other kind has, so one component can draw either. Rows follow the order of the answer, while
 * values, totals and most notes come from the state and change with typing. Without the right to
 * see money, prices and values are left out before they reach the view.
 */
import { lookUp } from '@/core/feature/lookUp';
import { compact, counted, iso, millions, monthOf, num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { dinars } from '@/core/format/money';
import { pick, run } from '@/core/format/names';
import { plain } from '@/core/format/numbers';
import { nextPeriod } from '@/core/format/periods';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import type { InvalidField } from '@/core/sync/pull/readState';
import { soldPieces, targetsAlphaSourced } from '@/features/sales/targetsV2';

import { type Pieces, samePieces } from '../../pieces';
import {
  type BrandTargetsBody,
  changedRows,
  type SkuChange,
  type TargetEditorState,
  type TargetsBody,
  type TargetScope,
  totals,
  valueOf,
} from './editor';

type RowErrors = Readonly<Record<string, string>>;

const ROW_ERRORS = {
  invalid_pieces: 'sales.error_invalid_pieces',
  sku_not_in_your_brands: 'sales.error_sku_not_in_your_brands',
} as const;

/** The messages by product. The errors count the rows of `skus`: the list that was sent. */
export function rowErrors(
  ctx: ViewContext,
  skus: readonly Pick<SkuChange, 'sku_code'>[],
  errors: readonly InvalidField[],
): RowErrors {
  // An index points into the list that was sent, not into the rows on the page: if b and d were
  // sent, index 1 means d. An error without an index looks at -1 and finds nothing. Errors with no
  // product or no known code give no message.
  const known = errors.flatMap(({ index, code }) => {
    const [sku, key] = [skus[index ?? -1], lookUp(ROW_ERRORS, code)];
    return sku && key ? [[sku.sku_code, ctx.t(key)] as const] : [];
  });
  // With two errors for one product, the later one replaces the earlier.
  return Object.fromEntries(known);
}

function priceMeta(ctx: ViewContext, price: number | null, pieces: Pieces): string | null {
  if (price === null) return ctx.t('sales.no_price_on_file');
  const each = num(ctx, price);
  // With nothing typed the price stands alone; otherwise the row's value follows it, as in 100
  // pieces at 10,000 giving 1.0M.
  if (pieces === null) return ctx.t('sales.price_each', { price: each });
  const value = compact(ctx, dinars(pieces * price));
  return value && ctx.t('sales.price_each_value', { price: each, value });
}

export interface TotalsView {
  readonly pieces: string;
  readonly piecesLabel: string;
  readonly value: string | null;
  readonly valueLabel: string | null;
  /** How many products the value leaves out. */
  readonly partial: string | null;
}

/**
 * Without money the value, its label and the note on unpriced products are all null. The pieces
 * are still shown, and they include the unpriced products.
 */
function totalsVM(ctx: ViewContext, state: TargetEditorState, money: boolean): TotalsView {
  const { pieces, value, unpriced } = totals(state);
  const amount = money ? millions(dinars(value)) : null;
  return {
    pieces: num(ctx, pieces) ?? '',
    piecesLabel: ctx.t('sales.pcs_a_month'),
    value: amount === null ? null : iso(ctx, plain(amount, 1)),
    valueLabel: money ? ctx.t('sales.m_iqd_value') : null,
    partial: money && unpriced > 0 ? counted(ctx, 'sales.value_leaves_out', unpriced) : null,
  };
}

export interface EditorRowView {
  readonly sku: string;
  readonly title: string;
  readonly meta: string | null;
  readonly value: Pieces;
  readonly error: string | null;
}

export interface TargetEditorView {
  readonly title: string | null;
  readonly subtitle: string | null;
  readonly seg: Readonly<Record<TargetScope, string>> | null;
  readonly monthNote: string | null;
  readonly totals: TotalsView;
  /** The same for the whole team. */
  readonly team: string | null;
  readonly sectionTitle: string;
  readonly rows: readonly EditorRowView[];
  /** What was sold in the month. */
  readonly lastMonth: string | null;
  /** The way back to what holds every month. */
  readonly back: string | null;
  readonly cta: string;
  readonly footnote: string;
}

interface Options {
  /** The viewer may see dinars. */
  readonly money: boolean;
  readonly errors: RowErrors;
}

type Sku = TargetsBody['skus'][number];

/** What counts again if this is saved: 0 only takes away the figure that lies over another. */
function comesBack({ sku_code: code, standing_pieces, brand_pieces }: Sku, state: TargetEditorState): Pieces {
  // changedRows turns 0 into null and skips rows that still equal their start. A match therefore
  // means that a figure was there and saving would remove it; a row that began empty does not
  // qualify.
  const isTakenAway = changedRows(state).some(({ sku_code: sku, pieces }) => sku === code && pieces === null);
  if (!isTakenAway) return null;
  // The order is month, then standing, then brand. With 176 standing and 9 from the brand,
  // clearing the month brings back 176, and clearing the standing figure brings back 9. A 0
  // beneath counts as nothing.
  return (state.scope === 'month' ? (standing_pieces ?? brand_pieces) : brand_pieces) || null;
}

function rowMeta(ctx: ViewContext, sku: Sku, state: TargetEditorState, money: boolean) {
  const value = valueOf(state, sku.sku_code);
  const isMonth = state.scope === 'month';
  const beneath = comesBack(sku, state);
  // Compares the current value, so the brand is named only while the figure equals the brand's.
  // Typing 10 over 9 removes the words, and typing 9 again restores them.
  const fromBrand = !isMonth && sku.source === 'brand' && (value ?? 0) === sku.brand_pieces;
  const differs = isMonth && sku.standing_pieces !== null && !samePieces(sku.standing_pieces, value);
  // A month set to 0 over a standing 5 meets both conditions. What will count again takes
  // precedence, so the row does not name the 5 twice.
  return joined(
    fromBrand && ctx.t('sales.from_brand_target'),
    money && priceMeta(ctx, sku.unit_price?.amount ?? null, value),
    beneath !== null
      ? ctx.t('sales.without_one_n', { count: num(ctx, beneath) })
      : differs && ctx.t('sales.standing_n', { count: num(ctx, sku.standing_pieces) }),
  );
}

function soldLine(ctx: ViewContext, { skus }: TargetsBody, month: string, v2: boolean): string | null {
  // Decided once from the whole list, so the products in one sum are all read by the same rule.
  const isAlpha = targetsAlphaSourced(v2, skus);
  const sold = sumOf(skus, (sku) => soldPieces(isAlpha, sku, sku.sold_pieces));
  // Sums the pieces of the answer and not those being typed, so this line stays put during
  // editing.
  const target = sumOf(skus, ({ pieces }) => pieces);
  // A line with nothing sold, or without a target to compare with, is left out.
  if (sold <= 0 || target <= 0) return null;
  return ctx.t('sales.month_sold_of', { month, sold: num(ctx, sold), target: num(ctx, target) });
}

/** The editor of one representative's targets. */
export function editorVM(
  ctx: ViewContext,
  body: TargetsBody,
  state: TargetEditorState,
  { money, errors, v2 }: Options & { readonly v2: boolean },
): TargetEditorView {
  const month = monthOf(ctx, body.period) ?? '';
  const isMonth = state.scope === 'month';
  // Looks at the answer, not at the state: the way back appears for overrides the answer holds,
  // and typing a month figure does not bring it up.
  const hasOverride = body.skus.some(({ override_pieces: own }) => own !== null);
  return {
    title: pick(body.name, ctx.lang) || null,
    subtitle: null,
    seg: { standing: ctx.t('sales.every_month'), month: ctx.t('sales.month_only', { month }) },
    monthNote: isMonth
      ? ctx.t('sales.month_only_note', { month, next: monthOf(ctx, nextPeriod(body.period ?? '')) ?? '' })
      : null,
    totals: totalsVM(ctx, state, money),
    team: null,
    sectionTitle: ctx.t('sales.pieces_per_product'),
    rows: body.skus.map((sku) => ({
      sku: sku.sku_code,
      title: pick(sku.name, ctx.lang),
      meta: rowMeta(ctx, sku, state, money),
      value: valueOf(state, sku.sku_code),
      error: lookUp(errors, sku.sku_code) ?? null,
    })),
    lastMonth: soldLine(ctx, body, month, v2),
    back: isMonth && hasOverride ? ctx.t('sales.back_to_standing') : null,
    cta: ctx.t('sales.save_target'),
    footnote: isMonth
      ? ctx.t('sales.for_month_only_needs_connection', { month })
      : ctx.t('sales.sees_it_straight_away', { name: run(body.name, ctx.lang) }),
  };
}

/** The editor of what every representative of a brand gets. Its totals are those of one of them. */
export function brandEditorVM(
  ctx: ViewContext,
  body: BrandTargetsBody,
  state: TargetEditorState,
  { money, errors }: Options,
): TargetEditorView {
  const brand = run(body.name, ctx.lang);
  const { pieces, value } = totals(state);
  // The state holds one representative's figures, so the team's are multiplied by reps: 1.0M for 4
  // gives 4.0M. When this is null the whole team line goes, its pieces included.
  const teamValue = money ? compact(ctx, dinars(value * body.reps)) : null;
  const { reps, reps_with_own_targets: own } = body;
  // The null seg and back are what keep the scope switch and the way back off a brand's page.
  return {
    title: ctx.t('sales.one_target_for_everyone'),
    subtitle: counted(ctx, 'sales.brand_reps_every_month', reps, { brand }),
    seg: null,
    monthNote: own === null ? null : counted(ctx, 'sales.brand_wide_note', own),
    totals: totalsVM(ctx, state, money),
    team: teamValue && ctx.t('sales.for_the_team', { pcs: num(ctx, pieces * reps), value: teamValue }),
    sectionTitle: ctx.t('sales.per_rep'),
    rows: body.skus.map(({ sku_code: sku, name, unit_price: price }) => ({
      sku,
      title: pick(name, ctx.lang),
      meta: money ? priceMeta(ctx, price?.amount ?? null, valueOf(state, sku)) : null,
      value: valueOf(state, sku),
      error: lookUp(errors, sku) ?? null,
    })),
    lastMonth: null,
    back: null,
    cta: ctx.t('sales.save_brand_target'),
    footnote: ctx.t('sales.brand_wide_footnote', { brand }),
  };
}
