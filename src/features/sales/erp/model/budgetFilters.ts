/*
 * Holds the budget page's filters, a brand and a span of months within one year, and builds the
 * choices offered for them. Months count from 1, and the choices end at the last month that
 * lastBudgetMonth allows for the year. Changing the year must go through withYear, which fits the
 * span to the new year.
 */
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { ChoiceOption } from '@/ui/form/Chips';

import { ALL_MONTHS, type YearMonth } from '../../period';
import { chipMonth, yearText } from '../../periodLabels';
import type { SalesBrand } from '../../salesBoot';

export interface BudgetFilters {
  readonly brandId: string | null;
  readonly year: number;
  readonly from: number;
  readonly to: number;
}

/**
 * Earlier years are complete; any other year ends at the current month.
 */
export const lastBudgetMonth = (year: number, now: YearMonth): number => (year < now.year ? 12 : now.month);

export const defaultBudgetFilters = ({ year, month }: YearMonth): BudgetFilters => ({
  brandId: null,
  year,
  from: 1,
  to: month,
});

/** The whole year so far stays that, a single month stays one, and any other range starts again in January. */
export function withYear(filters: BudgetFilters, year: number, now: YearMonth): BudgetFilters {
  const last = lastBudgetMonth(year, now);
  // Judged against the old year's last month. In June, 1 to 6 of this year becomes 1 to 12 of last
  // year; September alone, moved from last year to this one, is cut to June alone; and 2 to 5
  // becomes 1 to 5. In January, 1 to 1 counts as the whole year so far.
  const isWhole = filters.from === 1 && filters.to === lastBudgetMonth(filters.year, now);
  const to = isWhole ? last : Math.min(filters.to, last);
  return { ...filters, year, from: !isWhole && filters.from === filters.to ? to : 1, to };
}

export function rangeLabel(ctx: ViewContext, range: Omit<BudgetFilters, 'brandId'>): string {
  const [year, from, to] = [yearText(ctx, range.year), chipMonth(ctx, range.from), chipMonth(ctx, range.to)];
  return range.from === range.to
    ? ctx.t('sales.budget_month_year', { month: from, year })
    : ctx.t('sales.budget_range', { from, to, year });
}

export function rangeOptions(ctx: ViewContext, filters: BudgetFilters, now: YearMonth): ChoiceOption[] {
  const last = lastBudgetMonth(filters.year, now);
  const option = (from: number, to: number) => ({
    value: `${from}-${to}`,
    label: rangeLabel(ctx, { year: filters.year, from, to }),
    selected: from === filters.from && to === filters.to,
  });
  // The year so far comes first, then the single months. A span such as 2 to 5 matches none of
  // them.
  return [option(1, last), ...ALL_MONTHS.slice(0, last).map((month) => option(month, month))];
}

/** The empty value stands for all. With one brand there is nothing to choose. */
export function brandOptions(
  ctx: ViewContext,
  all: TextKey,
  brandId: string | null,
  brands: readonly SalesBrand[],
): ChoiceOption[] {
  const each = brands.map(({ id, name }) => ({ value: id, label: run(name, ctx.lang), selected: id === brandId }));
  // An id that matches no brand also marks the choice for all.
  if (brands.length > 1)
    return [{ value: '', label: ctx.t(all), selected: !each.some(({ selected }) => selected) }, ...each];
  // A single brand is listed only while it is selected; otherwise the list is empty.
  return each.filter(({ selected }) => selected);
}
