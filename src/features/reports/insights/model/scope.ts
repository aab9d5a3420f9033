/*
 * Puts into words what the insights cover: the tool, the period, the filters and the brand.
 * scopeLine makes the sentence about the figures, and brandChipText the short text of the brand
 * chip. Both only read their arguments and the texts of the context.
 */
import { counted } from '@/core/format/figures';
import { joinNames } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { type BiSource, chipId } from '@/features/sales/biStore';
import { type BiPeriod, firstMonth, quarterOf } from '@/features/sales/period';
import { longMonth, quarterChip, yearText } from '@/features/sales/periodLabels';
import type { SalesBrand } from '@/features/sales/salesBoot';

import type { InsightsBody } from '../data/answer';

/**
 * Gives the period without its year, which scopeLine passes on separately. Any kind other than
 * month, quarter and year is told by its number of months.
 */
function periodWords(ctx: ViewContext, period: BiPeriod): string | null {
  switch (period.kind) {
    case 'month':
      return longMonth(ctx, firstMonth(period));
    case 'quarter':
      return quarterChip(ctx, quarterOf(firstMonth(period)));
    case 'year':
      return ctx.t('sales.bi_ytd');
    default:
      return counted(ctx, 'sales.bi_n_months', period.months.length);
  }
}

/** What the figures are about. `names`: those that were chosen on the phone, which the answer may lack. */
export function scopeLine(
  ctx: ViewContext,
  source: BiSource,
  period: BiPeriod,
  filters: InsightsBody['filters'],
  names: Readonly<Record<string, string>> = {},
): string {
  // Three sources in turn: the answer's own name, the name kept on the phone under the chip's id,
  // and the bare key. A filter is thus never left out for want of a name.
  const named = (dim: 'province' | 'sku') =>
    (filters?.[dim] ?? []).map(({ key, name }) => run(name, ctx.lang) || (names[chipId({ dim, key })] ?? key));
  const list = joinNames([...named('province'), ...named('sku')], ctx.lang);
  const words = {
    tool: ctx.t(source === 'alpha' ? 'services.alpha' : 'services.vendaro'),
    month: periodWords(ctx, period),
    year: yearText(ctx, period.year),
  };
  return list ? ctx.t('insights.scope_filtered', { ...words, filters: list }) : ctx.t('insights.scope', words);
}

/** Whose figures they are; null for a brand that the employee does not have. */
export function brandChipText(
  ctx: ViewContext,
  selected: readonly string[],
  brands: readonly SalesBrand[],
): string | null {
  // An employee with a single brand sees its name even when nothing is selected. With several
  // brands and no selection, only stays undefined and the text for all brands is used.
  const only = selected.length === 0 && brands.length === 1 ? brands[0]?.id : selected[0];
  // Has to come before only is used, since with two brands selected only would name just the
  // first.
  if (selected.length > 1) return counted(ctx, 'sales.bi_n_brands', selected.length);
  if (!only) return ctx.t('sales.all_my_brands');
  return run(brands.find(({ id }) => id === only)?.name, ctx.lang) || null;
}
