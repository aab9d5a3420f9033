import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';

import { NO_TIER } from '../../reading/tiers';
import { NO_FILTERS } from '../data/filters';
import type { OpportunityList } from '../data/useOpportunities';
import { useOpportunityFilters } from './useOpportunityFilters';

test('a list leaves out the choices that it neither shows nor can be asked for, and they are back on the other', () => {
  const { result, rerender } = renderHook((list: OpportunityList) => useOpportunityFilters(list, false), {
    initialProps: 'tagged',
  });
  act(() => {
    result.current.pickBrand('brand', 'cardeva');
    result.current.pickPeople({ ...NO_FILTERS, team: NO_TIER });
  });
  const chosen = (list: OpportunityList) => {
    rerender(list);
    return [result.current.filters.brand, result.current.filters.team];
  };
  expect([chosen('direct'), chosen('quiet'), chosen('tagged')]).toEqual([
    [null, null],
    [null, NO_TIER],
    ['cardeva', NO_TIER],
  ]);
});
