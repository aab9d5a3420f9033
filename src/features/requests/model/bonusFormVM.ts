import { pick, run } from '@/core/format/names';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { KeyAfter } from '@/core/lang/i18n';

import { type BonusDraft, itemKey } from '../data/bonusChange';
import { BONUS_ROWS } from '../data/bonusV2';
import { brandOptions, type ServicesBootstrap } from '../requestsBootstrap';
import { fieldDate } from './leaveFormVM';

/** The chosen items of each brand. `totals`: how many items a brand has, as far as that is known. */
function groupsOf(
  ctx: ViewContext,
  { brandIds, items }: BonusDraft,
  nameOf: (brandId: string) => string,
  totals: Readonly<Record<string, number | undefined>>,
) {
  return brandIds.map((brandId) => {
    const chosen = items.filter((item) => item.brandId === brandId);
    const [count, offered] = [chosen.length, totals[brandId]];
    // a typed name is one more than those that are offered
    const total = offered && offered + chosen.filter(({ skuId }) => skuId === null).length;
    const counted = total
      ? tx(ctx, 'services.bonus_items_of', { count, total })
      : tx(ctx, 'services.bonus_items_count', { count });
    return {
      brandId,
      brand: nameOf(brandId),
      chips: chosen.map((item) => ({
        key: itemKey(item),
        label: item.name,
        removeLabel: tx(ctx, 'services.bonus_remove_item', { item: item.name }) ?? item.name,
      })),
      count: count > 0 ? counted : null,
      action: tx(ctx, count > 0 ? 'services.bonus_change_items' : 'services.bonus_choose_items') ?? '',
    };
  });
}

/** What the form of a bonus change shows; null when it could not say what it asks for. */
export function bonusVM(
  ctx: ViewContext,
  draft: BonusDraft,
  services: ServicesBootstrap | null,
  totals: Readonly<Record<string, number | undefined>> = {},
) {
  const text = (name: KeyAfter<'services.bonus_'>, options?: Record<string, unknown>) =>
    tx(ctx, `services.bonus_${name}`, options);
  const [brandsLabel, itemsLabel, all, some] = [text('brands'), text('items'), text('scope_all'), text('scope_items')];
  const [tableLabel, startsLabel] = [text('table'), text('starts_on')];
  if (!brandsLabel || !itemsLabel || !all || !some || !tableLabel || !startsLabel) return null;

  const { brandIds, scope, startsOn } = draft;
  const options = brandOptions(services);
  const nameOf = (brandId: string) => run(options.find(({ id }) => id === brandId)?.name, ctx.lang);
  const brands = brandIds.map(nameOf).filter(Boolean).join(' · ');
  return {
    brandsLabel,
    brandsHint: text('brands_hint'),
    brands: options.flatMap(({ id, name }) => {
      const label = pick(name, ctx.lang);
      return label ? [{ value: id, label, selected: brandIds.includes(id) }] : [];
    }),
    itemsLabel,
    all: {
      label: all,
      hint: brands ? text('scope_all_hint', { brands }) : text('scope_all_hint_none'),
      badge: text('brand_wide'),
      selected: scope === 'all',
    },
    some: { label: some, hint: text('scope_items_hint'), selected: scope === 'items' },
    groups: scope === 'items' ? groupsOf(ctx, draft, nameOf, totals) : [],
    tableLabel,
    tableHint: text('table_hint'),
    head: {
      type: text('order_type') ?? '',
      current: text('current_short') ?? '',
      proposed: text('proposed_short') ?? '',
    },
    rows: BONUS_ROWS.map((key) => {
      const { on, current, proposed } = draft[key];
      const sub = key === 'invoice' ? text('row_invoice_sub') : null;
      return { key, label: text(`row_${key}`) ?? key, sub, on, current, proposed };
    }),
    none: text('none') ?? '',
    startsLabel,
    startsDisplay: fieldDate(ctx, startsOn),
    required: tx(ctx, 'services.required'),
  };
}

export type BonusFormView = NonNullable<ReturnType<typeof bonusVM>>;
