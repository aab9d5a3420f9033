import { appendOpportunities, parseOpportunities } from './opportunities';
import { appendPage, parsePharmacyList } from './pharmacyRecords';
import { type PathOf, usePagedRead } from './usePages';

/** What the lists of opportunities are about: pharmacies that buy directly, that have stopped, or that are no customers yet. */
export const OPPORTUNITY_LISTS = ['direct', 'quiet', 'tagged'] as const;
export type OpportunityList = (typeof OPPORTUNITY_LISTS)[number];

/** The list on show. Each has a read of its own, so that none is drawn from another's rows. */
export function useOpportunities(list: OpportunityList, pathOf: PathOf | null) {
  const on = (wanted: OpportunityList) => (list === wanted ? pathOf : null);
  const direct = usePagedRead(on('direct'), parseOpportunities, appendOpportunities);
  const quiet = usePagedRead(on('quiet'), parsePharmacyList, appendPage);
  const tagged = usePagedRead(on('tagged'), parsePharmacyList, appendPage);
  const { read, pages } = { direct, quiet, tagged }[list];
  return { read, pages, direct: direct.body, quiet: quiet.body, tagged: tagged.body };
}
