/*
 * Words the filters in force as the pills above a company list. Names come from the choices on
 * offer, and every lookup has a fallback, because a filter can outlive the option it was picked
 * from. The pill keys are the values the sheet takes as its `focus`.
 */
import { isolate } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { counted } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import type { FilterPill } from '@/ui/form/FilterPills';

import { type CompanyFilters, type CompanyScreen, whoValue } from '../companyFilters';
import type { DatePick } from '../dateWindow';
import type { WhoOption } from '../whoOptions';

/** What there is to choose from. */
export interface CompanyChoices {
  readonly ctx: ViewContext;
  readonly screen: CompanyScreen;
  readonly brands: readonly { readonly value: string; readonly label: string }[];
  readonly who: readonly WhoOption[];
  /**
   * Leaves out the pill for the days.
   */
  readonly noDate?: boolean;
}

const BRANDS_NAMED = 3;

function brandsLabel({ ctx, brands }: CompanyChoices, ids: readonly string[]): string {
  // An id without an option adds nothing, so `names` can be shorter than `ids`.
  const names = ids.flatMap((id) => brands.find(({ value }) => value === id)?.label ?? []);
  if (ids.length === 0) return ctx.t('field.all_brands');
  if (ids.length === 1) return names[0] ?? ctx.t('sales.brand');
  // Named only if all names are known: three ids with two names read as a count of three. Each
  // name is isolated, so Arabic and Latin ones do not upset each other's order.
  if (ids.length <= BRANDS_NAMED && names.length === ids.length)
    return names.map(isolate).join(ctx.t('sales.bi_list_sep'));
  return counted(ctx, 'sales.bi_n_brands', ids.length) ?? '';
}

export function dateLabel(ctx: ViewContext, pick: DatePick | null, screen: CompanyScreen): string {
  if (pick?.kind === 'custom') return dateRange(ctx.t, pick.from, pick.to);
  if (pick?.kind === 'last_month') return ctx.t('field.last_month');
  // No pick is worded as the default the list really reads: this month for visits, six months
  // elsewhere.
  return ctx.t(pick || screen === 'visits' ? 'field.this_month' : 'sales.bi_last_6_months');
}

export function companyBar(choices: CompanyChoices, { brands, who, date }: CompanyFilters): FilterPill[] {
  const { ctx, screen, noDate } = choices;
  // The current option's label wins over the one kept with the pick, and a general word stands in
  // when both are missing.
  const person =
    who && (choices.who.find(({ value }) => value === whoValue(who))?.label ?? who.label ?? ctx.t('owner.employee'));
  return [
    { key: 'brand', label: brandsLabel(choices, brands), active: brands.length > 0 },
    { key: 'who', label: person ?? ctx.t('owner.all_employees'), active: who !== null },
    ...(noDate ? [] : [{ key: 'date', label: dateLabel(ctx, date, screen), active: date !== null }]),
  ];
}
