/*
 * Turns the sales session into what the filter controls show, and turns a tapped chip back into a
 * change of that session. A chip carries its value and its group carries the field. filterPick
 * takes that pair and returns the partial session to merge, and the merged session goes through
 * filterSheetVM again to move the selection. On the brand and the dimensions an empty string in a
 * chip means no filter, which the session stores as null. The remaining functions word the filters
 * in force for the pages. Nothing here keeps state between calls.
 */
import { oneOf } from '@/core/feature/parse';
import { counted, iso, monthYear } from '@/core/format/figures';
import { run } from '@/core/format/names';
import { dayParts, previousPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import { longMonth } from '../../periodLabels';
import type { SalesBrand } from '../../salesBoot';
import { periodPick, QUARTER_CHIP, type VendaroSession } from '../../session/vendaroSession';
import type { FilterOptions } from '../../summary';

const STATUS_LABEL_KEYS = {
  sale: 'sales.status_sale',
  all: 'sales.status_all',
  missed: 'sales.status_missed',
} as const;
const DIMENSION_LABEL_KEYS = {
  province: 'sales.dim_province',
  channel: 'sales.dim_channel',
  delegate: 'sales.dim_delegate',
  warehouse: 'sales.dim_warehouse',
} as const;
type Dimension = keyof typeof DIMENSION_LABEL_KEYS;
/**
 * The key order above is also the order of the groups in the sheet and of the removable chips.
 * Object.keys is typed as plain strings, hence the cast.
 */
const DIMENSIONS = Object.keys(DIMENSION_LABEL_KEYS) as readonly Dimension[];
/**
 * The order matters: the short sheet offers the first two entries, so 'missed' has to stay last.
 */
const STATUSES = ['sale', 'all', 'missed'] as const;

export type FilterField = 'status' | 'period' | 'brand' | Dimension;

/** What a chip does to the session; the empty value takes the filter off. */
export function filterPick(field: FilterField, value: string): Partial<VendaroSession> {
  // The value is either a month or QUARTER_CHIP, and the session keeps its span apart from its
  // period, so periodPick decides what to set.
  if (field === 'period') return periodPick(value);
  // A value outside the list falls back to 'sale', the status that activeChips treats as no
  // filter.
  if (field === 'status') return { status: oneOf(value, STATUSES) ?? 'sale' };
  // The brand is stored as brand_id, a dimension under its own name. An empty value becomes null,
  // so ('province', '') gives { province: null }.
  return { [field === 'brand' ? 'brand_id' : field]: value || null };
}

export interface SheetInput {
  readonly session: VendaroSession;
  readonly full?: boolean;
  readonly current: string;
  /**
   * Whether the quarter chip is offered at all; whether it is the chosen one is read from
   * session.span.
   */
  readonly quarter: boolean;
  readonly brands: readonly SalesBrand[];
  /** The short sheet offers the brands. */
  readonly brandFilter?: boolean;
  readonly options: FilterOptions | null;
  readonly online: boolean;
}

export function filterSheetVM(
  ctx: ViewContext,
  { session, full = true, current, quarter, brands, options, ...input }: SheetInput,
) {
  type Option = readonly [value: string, label: string];
  // A null choice is compared as the empty string, which selects the "all" chip where there is
  // one. A chosen value that is not among those offered leaves the group with no chip selected.
  const group = (
    key: FilterField,
    label: TextKey,
    chosen: string | null,
    offered: readonly Option[],
    hint?: string,
  ) => ({
    key,
    label: ctx.t(label),
    hint,
    chips: offered.map(([value, text]) => ({ value, label: text, selected: value === (chosen ?? '') })),
  });
  const all: Option = ['', ctx.t('sales.all')];
  const named = brands.map(({ id, name }): Option => [id, run(name, ctx.lang)]);
  const periods: Option[] = [
    [current, ctx.t('sales.this_month')],
    [previousPeriod(current), ctx.t('sales.last_month')],
  ];
  if (quarter) periods.push([QUARTER_CHIP, ctx.t('sales.this_quarter')]);
  const statuses = STATUSES.slice(0, full ? 3 : 2).map((status): Option => [status, ctx.t(STATUS_LABEL_KEYS[status])]);
  // A group needs at least two chips to stay, since one chip leaves nothing to choose. So a
  // dimension without options, which has just its "all" chip, drops out, as does the brand group
  // on a short sheet without brandFilter. The short sheet lists the brands without an "all" chip.
  const groups = [
    group('status', 'sales.cancelled_orders', session.status, statuses, ctx.t('sales.cancelled_default_hint')),
    group(
      'period',
      'sales.period',
      quarter && session.span === 'quarter' ? QUARTER_CHIP : (session.period ?? current),
      periods,
    ),
    group('brand', 'sales.brand', session.brand_id, full ? [all, ...named] : input.brandFilter ? named : []),
    ...(full ? DIMENSIONS : []).map((dim) => {
      // With options still null the list is empty and the whole group is left out. An entry
      // without a readable name shows its key, so that it can still be picked.
      const offered = (options?.dimensions[dim] ?? []).map(({ key, name }): Option => [
        key,
        run(name, ctx.lang) || key,
      ]);
      return group(dim, DIMENSION_LABEL_KEYS[dim], session[dim], [all, ...offered]);
    }),
  ].filter(({ chips }) => chips.length > 1);
  // The count is offered on the full sheet while online; when this is null the button takes its
  // general wording.
  const orders = full && input.online ? counted(ctx, 'sales.show_orders', options?.total_orders) : null;
  return {
    title: ctx.t('sales.filters'),
    sub: ctx.t('sales.filters_apply_everywhere'),
    groups,
    cta: orders ?? ctx.t('sales.bi_show_results'),
    clear: ctx.t('sales.clear_filters'),
  };
}

interface Shown {
  readonly brand: string | null;
  readonly period: string;
  readonly dataThrough: string | null;
  /**
   * True puts "this quarter" in the place of the month's name.
   */
  readonly quarter: boolean;
}

export function filterSummary(ctx: ViewContext, { brand, period, dataThrough, quarter }: Shown): string | null {
  const [through, name] = [dayParts(dataThrough), quarter ? ctx.t('sales.this_quarter') : monthYear(ctx, period)];
  // The sentence needs both the last day covered and the name of the period, so without either
  // there is no line at all.
  if (!through || !name) return null;
  const [day, month] = [iso(ctx, String(through.day)), longMonth(ctx, through.month)];
  return ctx.t('sales.filter_summary', { brand: brand ?? ctx.t('sales.all_brands'), period: name, day, month });
}

export const filterButton = (ctx: ViewContext, count: number) => ({ label: ctx.t('sales.filters'), count });

interface Names {
  readonly brandName: string | null;
  readonly withDimensions: boolean;
  readonly options?: FilterOptions | null;
}

/** A choice whose name is not at hand goes by the name of its kind, never by its key. */
export function activeChips(ctx: ViewContext, session: VendaroSession, { brandName, withDimensions, options }: Names) {
  const chip = (field: FilterField, label: string) => ({
    field,
    label,
    a11y: ctx.t('sales.bi_remove_filter', { label }),
  });
  // Looks the session's key up among the options. A missing list or entry ends in an empty name,
  // and the caller then uses the dimension's label.
  const nameOf = (dim: Dimension) =>
    run(options?.dimensions[dim].find(({ key }) => key === session[dim])?.name, ctx.lang);
  // The status 'sale' gets no chip because it is the default, and the period has none either.
  // Dimensions appear only when withDimensions is set, even if the session still holds a value for
  // them.
  return [
    ...(session.brand_id ? [chip('brand', brandName ?? ctx.t('sales.brand'))] : []),
    ...(session.status === 'sale' ? [] : [chip('status', ctx.t(STATUS_LABEL_KEYS[session.status]))]),
    ...DIMENSIONS.filter((dim) => withDimensions && session[dim]).map((dim) =>
      chip(dim, nameOf(dim) || ctx.t(DIMENSION_LABEL_KEYS[dim])),
    ),
  ];
}
