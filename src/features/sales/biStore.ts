/*
 * Keeps the period and the filters of one BI source in a small store outside React. `dispatch`
 * sends an action through `after`, which works out the next state without changing the present
 * one, and `change` stores it and tells the subscribers. States are replaced and not mutated,
 * because both `change` and `isMade` compare them by reference.
 */
import { createEmitter } from '@/core/async/emitter';

import { type BiPeriod, defaultPeriod, fromSeg, samePeriod } from './period';

export type BiSource = 'alpha' | 'vendaro';

export const STORES = ['both', 'baghdad', 'erbil'] as const;
export type Store = (typeof STORES)[number];

/** An empty list, or null, is all of a kind. */
export interface BiFilters {
  readonly brandIds: readonly string[];
  readonly provinces: readonly string[];
  readonly skus: readonly string[];
  /** The ERP's. */
  readonly store: Store | null;
  /** The channel's. */
  readonly delegate: string | null;
}

export const NO_FILTERS: BiFilters = { brandIds: [], provinces: [], skus: [], store: null, delegate: null };

export interface BiSlice {
  readonly period: BiPeriod;
  readonly filters: BiFilters;
}

export interface BiState extends BiSlice {
  /** The names of provinces and products as they were chosen: a slice without rows cannot tell them. */
  readonly names: Readonly<Record<string, string>>;
}

export interface BiChip {
  readonly dim: 'brand' | 'brands' | 'province' | 'sku' | 'store' | 'period';
  readonly key: string;
}

export type BiAction =
  | { readonly type: 'period'; readonly period: BiPeriod }
  | { readonly type: 'remove'; readonly chip: BiChip }
  | { readonly type: 'clear_all' }
  | { readonly type: 'filters'; readonly filters: BiFilters; readonly names?: BiState['names'] }
  | { readonly type: 'narrow'; readonly dim: 'province' | 'sku'; readonly key: string; readonly name?: string };

/** The key of `names`. */
export const chipId = ({ dim, key }: BiChip): string => `${dim}:${key}`;

type Segment = 'month' | 'quarter';
/**
 * The default period is worked out anew from `now` on each call, so a store that lives past the
 * end of a month does not keep an old start.
 */
const startPeriod = (now: number, segment: Segment) => fromSeg(segment, defaultPeriod(now), now);

export const initialBiState = (now: number, brandIds: readonly string[] = [], segment: Segment = 'month'): BiState => ({
  period: startPeriod(now, segment),
  filters: { ...NO_FILTERS, brandIds },
  names: {},
});

/** A copy of the slice with one province or product. */
export const narrowed = <Slice extends BiSlice>(slice: Slice, dim: 'province' | 'sku', key: string): Slice => ({
  ...slice,
  filters: { ...slice.filters, [dim === 'sku' ? 'skus' : 'provinces']: [key] },
});

/**
 * Provinces and products go one at a time, while a brand chip clears all brands, whatever its key.
 * A 'period' chip must not get here, as it would clear the brands too; `after` deals with it
 * first.
 */
function without(filters: BiFilters, { dim, key }: BiChip): BiFilters {
  if (dim === 'province') return { ...filters, provinces: filters.provinces.filter((each) => each !== key) };
  if (dim === 'sku') return { ...filters, skus: filters.skus.filter((each) => each !== key) };
  return dim === 'store' ? { ...filters, store: null } : { ...filters, brandIds: [] };
}

/** The period and the filters of one source, which all its screens share. */
export function createBiStore(initial: BiState, clock: () => number, segment: Segment = 'month') {
  const changes = createEmitter();
  let start = initial;
  let state = initial;

  // Hands back the same object for an equal period, which `change` takes as nothing to do.
  const withPeriod = (period: BiPeriod) => (samePeriod(period, state.period) ? state : { ...state, period });
  function after(action: BiAction): BiState {
    switch (action.type) {
      case 'period':
        return withPeriod(action.period);
      case 'remove':
        if (action.chip.dim === 'period') return withPeriod(startPeriod(clock(), segment));
        return { ...state, filters: without(state.filters, action.chip) };
      // Clears the filters only; the period and the names stay.
      case 'clear_all':
        return { ...state, filters: NO_FILTERS };
      case 'filters':
        // New names are laid over the old ones, so a name once learned stays known after its
        // filter is gone.
        return { ...state, filters: action.filters, names: { ...state.names, ...action.names } };
      default: {
        // The 'narrow' action. It replaces the list of its dimension with the one key and leaves
        // the other filters alone. Without a name the key stands in, so a product 'A1' is kept as
        // 'sku:A1' with the name 'A1'.
        const { dim, key, name = key } = action;
        return { ...narrowed(state, dim, key), names: { ...state.names, [chipId(action)]: name } };
      }
    }
  }

  function change(next: BiState): void {
    // Without this check, choosing the present period again would wake every subscriber.
    if (next === state) return;
    state = next;
    changes.emit();
  }

  return {
    get: (): BiState => state,
    subscribe: changes.on,
    dispatch: (action: BiAction): void => change(after(action)),
    // Compares objects and not contents: a filter that is set and then removed still counts as a
    // choice made, until a reset.
    isMade: () => state !== start,
    // `start` takes the new state before `change` stores it, so `isMade` is false again when the
    // subscribers run. The brands given at the beginning are not brought back.
    reset: () => change((start = initialBiState(clock(), [], segment))),
    /** Where a reset leads. */
    defaultPeriod: (): BiPeriod => startPeriod(clock(), segment),
  };
}

export type BiStore = ReturnType<typeof createBiStore>;
