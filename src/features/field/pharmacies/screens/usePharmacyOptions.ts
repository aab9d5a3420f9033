import { useMemo, useState } from 'react';

import { isManager } from '../../reading/fieldViewer';
import type { People } from '../../reading/tiers';
import type { Base } from '../../reading/useBase';
import { usePharmacyFilters } from '../../reading/usePharmacyFilters';
import type { PharmacyListFilters } from '../data/filters';
import type { PharmacyFilterState } from '../model/filterBar';
import { areaOptions, brandOptions, type OptionInput, repOptions, teamOptions } from '../model/filterChoices';

interface Held extends Pick<OptionInput, 'rows'> {
  readonly people: People;
  readonly server: boolean;
}

const NOTHING: Held = { rows: [], people: new Map(), server: true };

/** What the filters offer: the server's choices, else those in the rows. */
export function usePharmacyOptions(
  { ctx, boot, viewer, level }: Base,
  filters: PharmacyListFilters,
  body: Held | null,
) {
  const [request, setRequest] = useState(1);
  const { value, loading } = usePharmacyFilters(request);
  const { rows, people, server } = body ?? NOTHING;
  const { team } = filters;
  const manager = isManager(viewer);
  const input = useMemo(
    (): OptionInput => ({ manager, level, server: value, serverMode: server, rows, people, team }),
    [manager, level, value, server, rows, people, team],
  );
  const state = useMemo((): Omit<PharmacyFilterState, 'tabs'> => {
    const options = {
      team: teamOptions(ctx, input),
      rep: repOptions(ctx, input),
      area: areaOptions(ctx, input),
      brand: brandOptions(ctx, boot?.employee.brands ?? []),
    };
    // on their way they count as there, or the bar would jump when they come
    return { filters, options, manager, server: loading || value !== null, areasPending: loading };
  }, [ctx, input, boot, filters, manager, value, loading]);
  return {
    input,
    state,
    loading,
    /** Tries a failed load again. */
    reload: () => value ?? setRequest(request + 1),
  };
}
