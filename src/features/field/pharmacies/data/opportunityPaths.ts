import { withQuery } from '@/core/net/paths';

import { NO_TIER } from '../../reading/tiers';
import { type ListQuery, NO_FILTERS, pharmacyListPath, type PharmacyListFilters } from './filters';

const PAGE_SIZE = 50;

interface Asked {
  readonly brand: string | null;
  readonly filters: PharmacyListFilters;
  readonly level: string | null;
  readonly cursor?: string | null;
}

export function opportunitiesPath({ brand, filters: { team, rep }, level, cursor }: Asked): string {
  const leader = level === 'country_manager' ? 'supervisor_id' : 'team_leader_id';
  return withQuery('/field/opportunities', {
    limit: PAGE_SIZE,
    brand_id: brand,
    employee_id: rep,
    ...(!rep && team !== NO_TIER && { [leader]: team }),
    cursor,
  });
}

const listPath = (
  { brand, filters: { team, rep }, ...asked }: Asked,
  more: Partial<PharmacyListFilters>,
  rest: Partial<ListQuery>,
) => pharmacyListPath({ ...asked, server: true, filters: { ...NO_FILTERS, brand, team, rep, ...more }, ...rest });

export const quietOpportunitiesPath = (asked: Asked): string =>
  listPath(asked, { status: 'quiet', sort: 'pieces_6m' }, {});
export const taggedOpportunitiesPath = (asked: Asked): string =>
  listPath(asked, { tag: 'opportunity' }, { tags: true, sortParam: 'pieces_6m' });
