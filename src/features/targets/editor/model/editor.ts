import type { z } from 'zod';

import { lookUp } from '@/core/feature/lookUp';
import { toLatinDigits } from '@/core/format/bidi';
import { currentPeriod } from '@/core/format/periods';

import type { BrandTargetsSchema, TargetsSchema } from '../../data/targetSchemas';
import { clampPieces, type Pieces, samePieces } from '../../pieces';

/** "standing" holds every month until it is changed, "month" for one month alone. */
export type TargetScope = 'standing' | 'month';
export type TargetsBody = z.output<typeof TargetsSchema>;
export type BrandTargetsBody = z.output<typeof BrandTargetsSchema>;
type Sku = TargetsBody['skus'][number];

export interface TargetEditorRow {
  readonly sku: string;
  /** Dinars a piece. */
  readonly price: number | null;
  /** What the editor has started from. */
  readonly initial: Pieces;
}

export interface TargetEditorState {
  readonly scope: TargetScope;
  readonly rows: readonly TargetEditorRow[];
  readonly values: Readonly<Record<string, Pieces>>;
}

function initialFor(sku: Sku, scope: TargetScope): Pieces {
  if (scope === 'month') return sku.override_pieces ?? sku.pieces;
  return sku.standing_pieces ?? (sku.source === 'brand' ? sku.brand_pieces : null);
}

function start<Item extends Pick<Sku, 'sku_code' | 'unit_price'>>(
  scope: TargetScope,
  skus: readonly Item[],
  initialOf: (sku: Item) => Pieces,
): TargetEditorState {
  const rows = skus.map((sku) => ({
    sku: sku.sku_code,
    price: sku.unit_price?.amount ?? null,
    initial: initialOf(sku),
  }));
  return { scope, rows, values: Object.fromEntries(rows.map(({ sku, initial }) => [sku, initial])) };
}

export const initEditor = ({ skus }: TargetsBody, scope: TargetScope): TargetEditorState =>
  start(scope, skus, (sku) => initialFor(sku, scope));

/** A brand's target always holds every month. */
export const initBrandEditor = ({ skus }: BrandTargetsBody): TargetEditorState =>
  start('standing', skus, ({ pieces }) => pieces);

export const valueOf = ({ values }: TargetEditorState, sku: string): Pieces => lookUp(values, sku) ?? null;

export const setValue = (state: TargetEditorState, sku: string, pieces: Pieces): TargetEditorState => ({
  ...state,
  values: { ...state.values, [sku]: clampPieces(pieces) },
});

const isChanged = (state: TargetEditorState, { sku, initial }: TargetEditorRow): boolean =>
  !samePieces(valueOf(state, sku), initial);

/** A newer answer, under what the employee has changed meanwhile. */
export function withEdits(fresh: TargetEditorState, edited: TargetEditorState | null): TargetEditorState {
  if (edited?.scope !== fresh.scope) return fresh;
  const kept = edited.rows.filter((row) => isChanged(edited, row) && row.sku in fresh.values);
  return kept.reduce((state, { sku }) => setValue(state, sku, valueOf(edited, sku)), fresh);
}

/** Six digits at most, in any script, and nothing between them. */
export function parseTyped(text: string): Pieces | 'invalid' {
  const typed = toLatinDigits(text).trim();
  if (!typed) return null;
  return /^\d{1,6}$/.test(typed) ? Number(typed) : 'invalid';
}

export function totals(state: TargetEditorState) {
  let [pieces, value, unpriced] = [0, 0, 0];
  for (const { sku, price } of state.rows) {
    const own = valueOf(state, sku) ?? 0;
    pieces += own;
    if (price !== null) value += own * price;
    else if (own > 0) unpriced++;
  }
  return { pieces, value, unpriced };
}

export interface SkuChange {
  readonly sku_code: string;
  /** Null takes the target away. */
  readonly pieces: Pieces;
}

export const changedRows = (state: TargetEditorState): SkuChange[] =>
  state.rows
    .filter((row) => isChanged(state, row))
    .map(({ sku }) => ({ sku_code: sku, pieces: valueOf(state, sku) || null }));

export interface SaveRequest {
  /** A brand's has none. */
  readonly scope?: TargetScope;
  readonly skus: readonly SkuChange[];
}

/** The server may have what an earlier save has set: it is told anew what the editor shows there now. */
export function withDoubt(request: SaveRequest, before: SaveRequest, state: TargetEditorState): SaveRequest {
  if (request.scope !== before.scope) return request;
  const isIn = new Set(request.skus.map(({ sku_code }) => sku_code));
  const rest = before.skus.filter(({ sku_code }) => !isIn.has(sku_code));
  const shown = rest.map(({ sku_code }) => ({ sku_code, pieces: valueOf(state, sku_code) || null }));
  return { ...request, skus: [...request.skus, ...shown] };
}

/** What holds every month is never set for one that is over. */
function savePeriod(scope: TargetScope, period: string, now: number): string {
  const current = currentPeriod(now);
  return scope === 'standing' && period < current ? current : period;
}

export const saveBody = (employeeId: string, state: TargetEditorState, period: string, now: number) => ({
  employee_id: employeeId,
  scope: state.scope,
  period: savePeriod(state.scope, period, now),
  skus: changedRows(state),
});

/** For who takes the month's own figures away: a lost save may have set some that the editor does not know of. */
export const withoutValues = (state: TargetEditorState): TargetEditorState => ({ ...state, values: {} });

/** Takes the month's own figures away, whatever the editor shows. */
export const backToStandingBody = (employeeId: string, { period, skus }: TargetsBody) => ({
  employee_id: employeeId,
  scope: 'month' as const,
  period,
  skus: skus
    .filter(({ override_pieces: own }) => own !== null)
    .map(({ sku_code }): SkuChange => ({ sku_code, pieces: null })),
});

export const brandSaveBody = (brandId: string, state: TargetEditorState, period: string, now: number) => ({
  brand_id: brandId,
  period: savePeriod('standing', period, now),
  skus: changedRows(state),
});
