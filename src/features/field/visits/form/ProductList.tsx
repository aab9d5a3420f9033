/*
 * Shows the chosen names and opens a sheet for changing them. Chips and sheet share one toggle,
 * which hands the parent the complete new list; the only state kept here is whether the sheet is
 * open.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { toggled } from '@/core/feature/toggled';
import { useT } from '@/core/lang/useT';

import { FilterChip } from '../../kit/FilterChip';
import { look } from '../../kit/look';
import { PickedChip } from './PickedChip';
import { ProductSheet } from './ProductSheet';

interface Props {
  title: string;
  clientId: string;
  /**
   * Names serve as keys and as identity, so they must be unique.
   */
  names: readonly string[];
  onChange: (names: string[]) => void;
  /** Where "none" is an answer. */
  none?: { readonly label: string; readonly on: boolean; readonly onChange: (on: boolean) => void };
}

/** The chosen products as chips, and the way to more. */
export function ProductList({ title, clientId, names, onChange, none }: Props) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  const toggle = (name: string) => onChange(toggled(names, name));
  return (
    <View style={look.wrap}>
      {names.map((name) => (
        <PickedChip key={name} name={name} says={t('visit.products.remove', { name })} onPress={() => toggle(name)} />
      ))}
      <FilterChip role="button" icon="add" label={t('visit.products.pick')} onPress={() => setOpen(true)} />
      {none && names.length === 0 && (
        <FilterChip label={none.label} on={none.on} onPress={() => none.onChange(!none.on)} />
      )}
      <ProductSheet
        title={title}
        clientId={clientId}
        visible={isOpen}
        selected={names}
        onToggle={toggle}
        onClose={() => setOpen(false)}
      />
    </View>
  );
}
