import { Chips } from '@/ui/form/Chips';
import { FlatChipRow } from '@/ui/form/FlatChipRow';
import { useFinish } from '@/ui/theme/finish';

import type { ItemHandlers, ItemOf } from './readItem';

/** The choice of a period, a tab or a brand above what it changes. */
export function ChipsCell({ item, h }: { item: ItemOf<'chips'>; h: ItemHandlers }) {
  const { flat } = useFinish();
  const select = (value: string) => h.chip(item.name, value);
  if (!flat) return <Chips chips={item.chips} onSelect={select} />;
  return <FlatChipRow chips={item.chips.map(({ value, ...chip }) => ({ ...chip, key: value }))} onSelect={select} />;
}
