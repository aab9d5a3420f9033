/*
 * Holds the choices on the plain ERP screen and turns them into tabs, drop-downs and a request
 * path. The served capabilities give the offered tabs, and `shownTab` settles which of them is
 * open. `erpDrops` writes its options as strings, and `picked` turns a chosen string back into a
 * partial change to be spread over the filters. The budget tab reads and changes only its own
 * nested filters, so the brand, year and month of the other tabs survive a visit to it.
 */
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { ChoiceOption } from '@/ui/form/Chips';
import type { TabChip } from '@/ui/form/FlatChipRow';

import { salesPaths } from '../../apiPaths';
import { storeName } from '../../bi/storeName';
import { STORES } from '../../biStore';
import type { SalesServed } from '../../capabilities';
import type { Choice } from '../../kit/ChoiceSheet';
import { ALL_MONTHS, baghdadMonth } from '../../period';
import { longMonth, yearText } from '../../periodLabels';
import type { SalesBrand } from '../../salesBoot';
import {
  brandOptions,
  type BudgetFilters,
  defaultBudgetFilters,
  lastBudgetMonth,
  rangeLabel,
  rangeOptions,
  withYear,
} from './budgetFilters';

/**
 * Budget is left out because it is served on its own condition; `screenTabs` puts it in its place.
 */
export const TAB_ORDER = ['monthly', 'sku', 'province', 'returns', 'stock'] as const;
type PlainTab = (typeof TAB_ORDER)[number];
export type ScreenTab = PlainTab | 'budget';
const DEFAULT_TAB = 'monthly';

/**
 * The order here has no effect on the screen; the chips follow the list of offered tabs.
 */
export const TAB_LABEL = {
  monthly: 'sales.monthly',
  budget: 'sales.budget',
  sku: 'sales.products',
  province: 'sales.provinces',
  returns: 'sales.returns',
  stock: 'sales.stock',
} as const;

/** All that is chosen on the plain ERP screen. The budget has filters of its own. */
export interface ErpFilters {
  /**
   * Null means no pick yet to `shownTab`, which may then open the default tab, but the overview to
   * `erpPath`.
   */
  readonly tab: ScreenTab | null;
  /**
   * Null is all brands.
   */
  readonly brandId: string | null;
  readonly year: number;
  /**
   * Sent with every plain tab, even those that offer no month to choose.
   */
  readonly month: number;
  readonly store: string;
  readonly budget: BudgetFilters;
  /**
   * Not part of the path, since one budget answer carries both.
   */
  readonly basis: 'gross' | 'net';
}

/**
 * Both sets of filters start from the same Baghdad month.
 */
export function defaultErpFilters(now: number): ErpFilters {
  const today = baghdadMonth(now);
  return { tab: null, brandId: null, ...today, store: 'both', budget: defaultBudgetFilters(today), basis: 'gross' };
}

export function screenTabs({ tabs, budget }: { tabs: boolean; budget: boolean }): ScreenTab[] {
  // Copied, because the splice below would otherwise change the shared order.
  const served: ScreenTab[] = tabs ? [...TAB_ORDER] : [];
  // Goes second, after monthly; in an empty list it simply becomes the only tab.
  if (budget) served.splice(1, 0, 'budget');
  return served;
}

/** The budget is in dinars alone. */
export const offeredTabs = (served: SalesServed, money: boolean): ScreenTab[] =>
  screenTabs({ tabs: served['sales.alpha.tabs'], budget: served['sales.alpha.budget'] && money });

/** Null is the overview, which is for those without the tabs. */
export function shownTab(chosen: ScreenTab | null, offered: readonly ScreenTab[]): ScreenTab | null {
  // An earlier choice can stop being offered, as the budget does when the screen turns to pieces.
  if (chosen && offered.includes(chosen)) return chosen;
  return offered.includes(DEFAULT_TAB) ? DEFAULT_TAB : null;
}

export const tabChips = (
  ctx: ViewContext,
  selected: ScreenTab | null,
  tabs: readonly ScreenTab[],
): TabChip<ScreenTab>[] => tabs.map((key) => ({ key, label: ctx.t(TAB_LABEL[key]), selected: key === selected }));

/**
 * The overview takes no store, and the budget takes its own brand, year and range in place of the
 * plain ones.
 */
export function erpPath({ tab, brandId: brand_id, year, month, store, budget }: ErpFilters): string {
  if (tab === null) return salesPaths.erp({ brand_id, year, month });
  if (tab === 'budget')
    return salesPaths.budget({ brand_id: budget.brandId, year: budget.year, from: budget.from, to: budget.to });
  return salesPaths.erpTab(tab, { brand_id, year, month, store });
}

/**
 * True for the overview too, where `tab` is null.
 */
const tabNeedsMonth = (tab: ScreenTab | null) => tab !== 'monthly' && tab !== 'stock' && tab !== 'budget';

type DropKey = 'brand' | 'year' | 'month' | 'store' | 'range';

/**
 * Lists the drop-downs for the open tab, brand and year first. The current month bounds the years
 * and months on offer.
 */
export function erpDrops(
  ctx: ViewContext,
  filters: ErpFilters,
  brands: readonly SalesBrand[],
): (Choice & { key: DropKey })[] {
  const { tab, budget } = filters;
  const today = baghdadMonth(ctx.now);
  // Gives a list of one or none, ready to be spread. Without a label there is no drop-down, which
  // happens when no option is selected and the caller passes no label.
  const drop = (
    key: DropKey,
    title: TextKey,
    options: readonly ChoiceOption[],
    label = options.find(({ selected }) => selected)?.label,
  ) => (label ? [{ key, title: ctx.t(title), label, options }] : []);
  // Values become strings here, and `picked` reads years and months back as numbers.
  const among = <Value extends string | number>(
    values: readonly Value[],
    chosen: Value,
    labelOf: (value: Value) => string,
  ) => values.map((value) => ({ value: String(value), label: labelOf(value), selected: value === chosen }));
  const { brandId, year } = tab === 'budget' ? budget : filters;
  // This year and the three before it, so 2026 to 2023 in 2026.
  const years = [0, 1, 2, 3].map((back) => today.year - back);
  // Stops at the last month that can be asked for: in May 2026, the year 2026 offers January to
  // May.
  const months = ALL_MONTHS.slice(0, lastBudgetMonth(year, today));
  const always = [
    ...drop(
      'brand',
      'sales.erp_brand',
      brandOptions(ctx, tab === 'budget' ? 'sales.all_my_brands' : 'sales.all_brands', brandId, brands),
    ),
    ...drop(
      'year',
      'sales.bi_year',
      among(years, year, (each) => yearText(ctx, each)),
    ),
  ];
  if (tab === 'budget')
    return [
      ...always,
      ...drop('range', 'sales.bi_months_label', rangeOptions(ctx, budget, today), rangeLabel(ctx, budget)),
    ];
  // Overview has a month but no store, stock and monthly have a store but no month, and the other
  // tabs have both.
  return [
    ...always,
    ...(tabNeedsMonth(tab)
      ? drop(
          'month',
          'sales.erp_month',
          among(months, filters.month, (each) => longMonth(ctx, each)),
        )
      : []),
    ...(tab
      ? drop(
          'store',
          'sales.bi_store_label',
          among<string>(STORES, filters.store, (each) => storeName(ctx, each) ?? each),
        )
      : []),
  ];
}

/** What a pick in a drop-down changes. */
export function picked(
  { tab, year, month, budget }: ErpFilters,
  key: DropKey,
  value: string,
  now: number,
): Partial<ErpFilters> {
  // The number is NaN for a brand or a store, which is harmless as only the year and month
  // branches use it.
  const [today, number] = [baghdadMonth(now), Number(value)];
  if (tab === 'budget') {
    if (key === 'year') return { budget: withYear(budget, number, today) };
    // A range such as "3-8" gives 3 and 8, and a single "5" gives 5 and 5. The split also runs for
    // a brand, where its result is not used.
    const [from = 1, to = from] = value.split('-').map(Number);
    return { budget: { ...budget, ...(key === 'range' ? { from, to } : { brandId: value || null }) } };
  }
  // the server refuses a month that has not begun
  if (key === 'year') return { year: number, month: Math.min(month, lastBudgetMonth(number, today)) };
  // with its year, or November would be the next one in January
  if (key === 'month') return { year, month: number };
  // An empty brand value becomes null, which is all brands.
  return key === 'store' ? { store: value } : { brandId: value || null };
}
