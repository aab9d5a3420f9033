import { useMemo } from 'react';

import { withQuery } from '@/core/net/paths';

import { useAllVisits } from '../../reading/useAllVisits';
import { useFieldRead } from '../../reading/useFieldRead';
import { hasEnded } from '../../workday/localVisits';
import { useLocalVisits } from '../../workday/visitReads';
import { applyFilters, joinVisits, parseVisitExtras, type VisitFilters } from '../model/visitEntries';

/** The visits of a range that pass the filters, with their details where the phone has them. */
export function useMyVisits(from: string, to: string, filters: VisitFilters) {
  const { rows, ...visits } = useAllVisits(from, to);
  const extras = useFieldRead(withQuery('/field/visits/extras', { from, to }), {
    parse: parseVisitExtras,
    optional: true,
  });
  const local = useLocalVisits();
  const all = useMemo(() => joinVisits(rows, extras.data, local.filter(hasEnded)), [rows, extras.data, local]);
  // the class is one of the details: without them it would let nothing through
  const hasClasses = extras.data !== null;
  return {
    ...visits,
    entries: useMemo(() => applyFilters(all, filters, hasClasses), [all, filters, hasClasses]),
    isEmpty: all.length === 0,
    hasClasses,
    isBusy: visits.status === 'loading' || visits.refreshing || extras.refreshing,
    lacksDetails: !extras.refreshing && all.some(({ extra }) => extra === null),
    refresh(): void {
      visits.refresh();
      extras.refresh();
    },
  };
}
export type MyVisits = ReturnType<typeof useMyVisits>;
