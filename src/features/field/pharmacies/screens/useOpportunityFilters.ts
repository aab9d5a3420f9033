import { useCallback, useMemo, useState } from 'react';

import { NO_TIER } from '../../reading/tiers';
import { NO_FILTERS, type PharmacyListFilters } from '../data/filters';
import type { OpportunityList } from '../data/useOpportunities';

/** What was chosen on any of the lists, as far as the one on show takes it. */
export function useOpportunityFilters(list: OpportunityList, money: boolean) {
  const [chosen, setChosen] = useState<PharmacyListFilters>(NO_FILTERS);
  // without chips for the brand nothing would name it, or take it back
  const takesBrand = list === 'tagged' || (list === 'direct' && money);
  // the direct list cannot be asked for those without a leader
  const takesTeam = useCallback((team: string | null) => list !== 'direct' || team !== NO_TIER, [list]);
  const filters = useMemo(
    () => ({ ...chosen, brand: takesBrand ? chosen.brand : null, team: takesTeam(chosen.team) ? chosen.team : null }),
    [chosen, takesBrand, takesTeam],
  );
  const pickBrand = useCallback(
    (_: string, value: string) => setChosen((now) => ({ ...now, brand: value === 'all' ? null : value })),
    [],
  );
  const pickPeople = ({ team, rep }: PharmacyListFilters) => setChosen((now) => ({ ...now, team, rep }));
  return { filters, takesTeam, pickBrand, pickPeople };
}
