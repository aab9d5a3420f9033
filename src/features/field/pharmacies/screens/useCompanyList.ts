import { useMemo } from 'react';

import type { Base } from '../../reading/useBase';
import {
  companyEffective,
  companyMode,
  filtersBrandsServed,
  filtersWindowServed,
} from '../../team-visits/companyFilters';
import { companyOpportunitiesPath, companyQuietPath } from '../../team-visits/companyPaths';
import { useCompanyFilters } from '../../team-visits/useCompanyFilters';

/** The company's filters, as they hold for opportunities and quiet pharmacies. Null for those who do not have them. */
export function useCompanyList({ fc, ctx: { now }, boot, served, viewer, level }: Base) {
  const on = companyMode(filtersWindowServed(boot), served, viewer, 'opportunities');
  const [held, dispatch] = useCompanyFilters(on && !fc.gated ? fc.owner : null);
  const [multi, tiers] = [on && filtersBrandsServed(boot), level !== null];
  return useMemo(() => {
    if (!on) return null;
    const filters = companyEffective(held, multi, now);
    // this list takes one brand only
    const quietFilters = companyEffective(held, false, now);
    const asked = { now, multi, tiers };
    return {
      filters,
      quietFilters,
      dispatch,
      multi,
      tiers,
      directPath: (cursor: string | null) => companyOpportunitiesPath(filters, { ...asked, cursor }),
      quietPath: (cursor: string | null) => companyQuietPath(quietFilters, { tiers, multi: false, cursor }),
    };
  }, [on, held, dispatch, multi, tiers, now]);
}
