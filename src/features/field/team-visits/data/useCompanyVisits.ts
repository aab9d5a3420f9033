import { useMemo } from 'react';

import type { Base } from '../../reading/useBase';
import { companyEffective, companyMode, filtersBrandsServed, filtersWindowServed } from '../companyFilters';
import { visitsWindow } from '../dateWindow';
import { useCompanyFilters } from '../useCompanyFilters';

/** The company's filters as they hold for the visits. `window` is null for those who have the period chips instead. */
export function useCompanyVisits({ fc, ctx: { now }, boot, served, viewer }: Base) {
  const on = companyMode(filtersWindowServed(boot), served, viewer, 'visits');
  const [held, dispatch] = useCompanyFilters(on && !fc.gated ? fc.owner : null);
  return useMemo(() => {
    const multi = on && filtersBrandsServed(boot);
    const filters = companyEffective(held, multi, now);
    const tiers = boot?.served_capabilities.includes('org.tiers') === true;
    return { window: on ? visitsWindow(filters.date, now) : null, filters, dispatch, multi, tiers };
  }, [on, boot, held, dispatch, now]);
}
