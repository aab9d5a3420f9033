/*
 * Holds the picked brand's id in a zustand store and draws the control that sets it, so a pick
 * made here rerenders whatever calls useStockBrand.
 */
import { createStore, useStore } from 'zustand';

import { choiceIn } from '@/core/feature/choice';
import { perOwner } from '@/core/feature/perOwner';
import { pick } from '@/core/format/names';

import { SubLine } from '../../bi/SubLine';
import { ChoiceSheet } from '../../kit/ChoiceSheet';
import type { SalesBrand } from '../../salesBoot';
import type { SalesBase } from '../../useSalesBase';

/** The brand of both stock pages; it outlasts the lock. */
const chosen = perOwner(() => createStore<{ id: string | null }>(() => ({ id: null })));

export const stockBrandChoice = () => choiceIn(chosen());

export function useStockBrand({ brands }: SalesBase): SalesBrand | undefined {
  const { id } = useStore(chosen());
  // An id that is null or has left the list falls back to the first brand, so the result is
  // undefined only for an empty list.
  return brands.find((brand) => brand.id === id) ?? brands[0];
}

export function BrandChoice({ base }: { base: SalesBase }) {
  const { ctx, brands } = base;
  const brand = useStockBrand(base);
  const label = pick(brand?.name, ctx.lang);
  // With fewer than two brands there is nothing to pick, so the name stands as plain text.
  if (brands.length < 2) return <SubLine text={label} />;
  const options = brands.map(({ id, name }) => ({
    value: id,
    label: pick(name, ctx.lang),
    selected: id === brand?.id,
  }));
  return (
    <ChoiceSheet
      title={ctx.t('sales.brand')}
      label={label}
      options={options}
      onPick={(id) => chosen().setState({ id })}
    />
  );
}
