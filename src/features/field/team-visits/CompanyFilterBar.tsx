import { useState } from 'react';

import { FilterPills } from '@/ui/form/FilterPills';

import type { CompanyAction, CompanyFilters } from './companyFilters';
import { companyBar, type CompanyChoices } from './filters/companyBar';
import { CompanyFilterSheet } from './filters/CompanyFilterSheet';

interface Props extends CompanyChoices {
  filters: CompanyFilters;
  dispatch: (action: CompanyAction) => void;
  multi: boolean;
  /** The people are on their way. */
  loading: boolean;
  onSheet: () => void;
  /** The quiet pharmacies take one brand only. */
  quiet?: boolean;
}

/** Brands, person and days of a company's list, and the sheet that changes them. */
export function CompanyFilterBar({ filters, dispatch, multi, loading, onSheet, quiet = false, ...choices }: Props) {
  const [focus, setFocus] = useState({ key: '', open: false, turn: 0 });
  const close = () => setFocus({ ...focus, open: false });
  return (
    <>
      <FilterPills
        pills={companyBar(choices, filters)}
        onPress={(key) => {
          onSheet();
          setFocus({ key, open: true, turn: focus.turn + 1 });
        }}
      />
      <CompanyFilterSheet
        // each opening starts its draft from the filters in force
        key={focus.turn}
        visible={focus.open}
        focus={focus.key}
        choices={choices}
        filters={filters}
        multi={multi && !quiet}
        loading={loading}
        onClose={close}
        onApply={(draft) => {
          dispatch({ type: 'set', filters: draft });
          close();
        }}
      />
    </>
  );
}
