import { useCallback, useSyncExternalStore } from 'react';

import { createEmitter } from '@/core/async/emitter';
import { lastValue } from '@/core/feature/lastValue';

import { type CompanyAction, type CompanyFilters, companyReducer, NO_COMPANY_FILTERS } from './companyFilters';

/** The filters of one employee at a time, in memory only. */
export function createCompanyFilterStore() {
  const changes = createEmitter();
  const heldFor = lastValue((_owner: string): { filters: CompanyFilters } => ({ filters: NO_COMPANY_FILTERS }));
  const get = (owner: string | null) => (owner === null ? NO_COMPANY_FILTERS : heldFor(owner).filters);
  function dispatch(owner: string | null, action: CompanyAction): void {
    const filters = companyReducer(get(owner), action);
    if (owner === null || filters === get(owner)) return;
    heldFor(owner).filters = filters;
    changes.emit();
  }
  return { get, dispatch, subscribe: changes.on };
}

const store = createCompanyFilterStore();

/** They outlast the screen, and all company lists share them. Without an owner there are none. */
export function useCompanyFilters(owner: string | null): [CompanyFilters, (action: CompanyAction) => void] {
  const read = () => store.get(owner);
  return [
    useSyncExternalStore(store.subscribe, read, read),
    useCallback((action: CompanyAction) => store.dispatch(owner, action), [owner]),
  ];
}
