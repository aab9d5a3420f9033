/*
 * Puts the state of the BI screens into words: as removable chips, and as the line under a drill's
 * title. Both name brands through brandLabel, which gives a count for several and the name for
 * one.
 */
import { counted } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { type BilingualName, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { type BiChip, type BiState, chipId } from '../biStore';
import { type BiPeriod, samePeriod } from '../period';
import { periodChip, periodName } from '../periodLabels';
import type { SalesBrand } from '../salesBoot';
import { storeName } from './storeName';

function brandLabel(ctx: ViewContext, brands: readonly SalesBrand[], ids: readonly string[]): string | null {
  if (ids.length > 1) return counted(ctx, 'sales.bi_n_brands', ids.length);
  const name: BilingualName | undefined = brands.find(({ id }) => id === ids[0])?.name;
  // An empty name becomes null, so that the caller's fallback takes over.
  return run(name, ctx.lang) || null;
}

/** One for each filter that is on, and one for a period other than `usual`. */
export function activeChips(
  ctx: ViewContext,
  { period, filters, names }: BiState,
  brands: readonly SalesBrand[],
  usual: BiPeriod,
) {
  const chips: (BiChip & { readonly label: string })[] = [];
  // The label falls back to the name stored when the filter was set, and then to the bare key.
  const add = (dim: BiChip['dim'], key: string, label?: string | null) =>
    chips.push({ dim, key, label: label ?? names[chipId({ dim, key })] ?? key });
  const { brandIds, store } = filters;
  if (!samePeriod(period, usual)) add('period', 'period', periodChip(ctx, period));
  // Several brands share one chip whose key is their number: three give the key "3".
  if (brandIds.length > 1) add('brands', String(brandIds.length), brandLabel(ctx, brands, brandIds));
  else if (brandIds[0]) add('brand', brandIds[0], brandLabel(ctx, brands, brandIds));
  for (const key of filters.provinces) add('province', key);
  for (const key of filters.skus) add('sku', key);
  if (store) add('store', store, storeName(ctx, store));
  return chips;
}

/** Under a drill's title: the source, the brand and the period. */
export function drillSub(
  ctx: ViewContext,
  source: string,
  brands: readonly SalesBrand[],
  { period, filters }: BiState,
): string | null {
  // With no brand filter and only one brand to see, that brand is named; with more, none is.
  const ids = filters.brandIds.length === 0 && brands.length === 1 ? brands.map(({ id }) => id) : filters.brandIds;
  return joined(source, brandLabel(ctx, brands, ids), periodName(ctx, period));
}
