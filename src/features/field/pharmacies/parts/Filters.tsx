/*
 * Joins the row of filter pills to the sheet that lists one filter's choices. Only the key of the
 * open filter is kept here; the filters themselves come in through state, and a change goes back
 * to the parent through onChange.
 */
import { useMemo, useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';

import { applyPick, type FilterKey, type PharmacyListFilters } from '../data/filters';
import { filterBar, filterSheet, type PharmacyFilterState } from '../model/filterBar';
import { FilterSheet } from './FilterSheet';
import { FilterBar } from './listControls';

interface Props {
  ctx: ViewContext;
  state: PharmacyFilterState;
  /** Those that the list takes; all without it. */
  only?: readonly FilterKey[];
  loading: boolean;
  onOpen: () => void;
  onChange: (filters: PharmacyListFilters) => void;
}

/** The filters of a pharmacy list, and the sheet with the choices of one. */
export function Filters({ ctx, state, only, loading, onOpen, onChange }: Props) {
  const [open, setOpen] = useState<FilterKey | null>(null);
  // Derived from state, so options that arrive while the sheet is open appear in it. With no key
  // open this is null, which closes the sheet.
  const sheet = useMemo(() => open && filterSheet(ctx, open, state), [ctx, open, state]);
  // Clearing a pill takes this path too, with an empty value.
  const pick = (key: FilterKey, value: string) => onChange(applyPick(state.filters, key, value));
  return (
    <>
      <FilterBar
        pills={filterBar(ctx, state).filter(({ key }) => !only || only.includes(key))}
        onClear={(key) => pick(key, '')}
        onOpen={(key) => {
          onOpen();
          setOpen(key);
        }}
      />
      <FilterSheet
        ctx={ctx}
        sheet={sheet}
        loading={loading}
        onClose={() => setOpen(null)}
        onPick={(key, value) => {
          setOpen(null);
          pick(key, value);
        }}
      />
    </>
  );
}
