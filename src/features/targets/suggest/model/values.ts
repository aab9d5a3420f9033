import { lookUp } from '@/core/feature/lookUp';
import { toLatinDigits } from '@/core/format/bidi';

import { clampPieces, type Pieces, samePieces } from '../../pieces';
import type { SuggestionCell, SuggestionRep, TargetSuggestion } from './suggestion';

export const DEFAULT_GROWTH = 10;
const [MIN_GROWTH, MAX_GROWTH] = [-50, 200];

/** A percentage with one decimal at most. A comma is its decimal point. */
export function parseGrowth(text: string): number | 'invalid' {
  const typed = toLatinDigits(text).replaceAll('−', '-').replaceAll(/[٫,]/g, '.').replace('%', '').trim();
  const growth = /^[+-]?\d{1,3}(\.\d)?$/.test(typed) ? Number(typed) : Number.NaN;
  return growth >= MIN_GROWTH && growth <= MAX_GROWTH ? growth : 'invalid';
}

type RepValues = Readonly<Record<string, Pieces>>;
/** Pieces by person and product. */
export type Values = Readonly<Record<string, RepValues>>;

const valuesBy = ({ reps, skus }: TargetSuggestion, read: (cell: SuggestionCell) => Pieces): Values =>
  Object.fromEntries(
    reps.map(({ employee_id: id, cells }) => {
      const own = skus.map(({ sku_code: sku }) => {
        const cell = lookUp(cells, sku);
        return [sku, cell ? read(cell) : null] as const;
      });
      return [id, Object.fromEntries(own)];
    }),
  );

export const suggestedValues = (suggestion: TargetSuggestion): Values =>
  valuesBy(suggestion, ({ suggested }) => suggested);
export const currentValues = (suggestion: TargetSuggestion): Values => valuesBy(suggestion, ({ current }) => current);

export const setPieces = (values: Values, employeeId: string, sku: string, pieces: Pieces): Values => ({
  ...values,
  [employeeId]: { ...values[employeeId], [sku]: clampPieces(pieces) },
});

/** What was changed, on top of the rest. People without a change keep their record. */
export function withChanges(values: Values, changes: Values): Values {
  const changed = Object.keys(changes).filter((id) => id in values);
  return { ...values, ...Object.fromEntries(changed.map((id) => [id, { ...values[id], ...changes[id] }])) };
}

/**
 * The changes once the server has answered after a save. Where it has another figure than was saved, that one shows: 0
 * brings back the target that holds every month, or the brand's.
 */
export function withAnswer(suggestion: TargetSuggestion, changes: Values, saved: Values): Values {
  const [shown, current] = [withChanges(suggestedValues(suggestion), changes), currentValues(suggestion)];
  return Object.entries(saved).reduce((all, [id, own]) => {
    const others = Object.keys(own).filter(
      (sku) => samePieces(shown[id]?.[sku], own[sku]) && !samePieces(current[id]?.[sku], own[sku]),
    );
    return others.reduce((now, sku) => setPieces(now, id, sku, current[id]?.[sku] ?? null), all);
  }, changes);
}

export type FloorStatus = 'ok' | 'below' | 'unknown';

function floorStatus(total: number | null, floor: number | null): FloorStatus {
  if (total === null || floor === null) return 'unknown';
  return total >= floor ? 'ok' : 'below';
}

export interface RepTotals {
  readonly pieces: number;
  /** Dinars of the products that have a price. */
  readonly brandValue: number;
  readonly unpriced: number;
  /** With the other brands; null when a part of it is not known. */
  readonly total: number | null;
  readonly status: FloorStatus;
}

export function repTotals({ skus, floor }: TargetSuggestion, rep: SuggestionRep, values: Values): RepTotals {
  let [pieces, brandValue, unpriced] = [0, 0, 0];
  for (const { sku_code: sku, unit_price: price } of skus) {
    const own = values[rep.employee_id]?.[sku] ?? 0;
    pieces += own;
    if (price !== null) brandValue += own * price;
    else if (own > 0) unpriced++;
  }
  const { other_brands_value: others } = rep;
  const total = unpriced > 0 || others === null ? null : brandValue + others;
  return { pieces, brandValue, unpriced, total, status: floorStatus(total, floor) };
}

export const belowFloorReps = (suggestion: TargetSuggestion, values: Values): string[] =>
  suggestion.reps
    .filter((rep) => repTotals(suggestion, rep, values).status === 'below')
    .map(({ employee_id: id }) => id);

const repDiff = ({ skus }: TargetSuggestion, employeeId: string, values: Values, baseline: Values) =>
  skus.flatMap(({ sku_code: sku }) => {
    const pieces = values[employeeId]?.[sku] ?? null;
    return samePieces(pieces, baseline[employeeId]?.[sku]) ? [] : [{ sku_code: sku, pieces: pieces || null }];
  });

/** One request for each person whose figures are others than those on file. */
export const buildWrites = (suggestion: TargetSuggestion, values: Values, baseline: Values) =>
  suggestion.reps.flatMap(({ employee_id }) => {
    const skus = repDiff(suggestion, employee_id, values, baseline);
    const { period } = suggestion;
    return skus.length > 0 ? [{ employee_id, body: { employee_id, scope: 'month', period, skus } }] : [];
  });
export type TargetWrite = ReturnType<typeof buildWrites>[number];
