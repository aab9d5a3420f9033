import { oneOf } from '@/core/feature/parse';
import { withQuery } from '@/core/net/paths';

import type { FieldBootstrap } from '../../reading/fieldBootstrap';

export const SORTS = ['quiet', 'share', 'pieces_6m', 'name'] as const;
export type Sort = (typeof SORTS)[number];
export type Status = 'all' | 'quiet' | 'direct';
/** The filters that are chosen out of a list of their own. */
export const PICKS = ['team', 'rep', 'area', 'brand'] as const;
export type Pick = (typeof PICKS)[number];
export type FilterKey = Pick | 'status' | 'sort';

export interface PharmacyListFilters extends Readonly<Record<Pick, string | null>> {
  readonly status: Status;
  readonly sort: Sort;
  /** "all", or a tab of the tagged view. */
  readonly tag: string;
}

const DEFAULT_SORT: Sort = 'quiet';
export const NO_FILTERS: PharmacyListFilters = Object.freeze({
  team: null,
  rep: null,
  area: null,
  brand: null,
  status: 'all',
  sort: DEFAULT_SORT,
  tag: 'all',
});

/** The list has a tab for each tag. */
export const tagsServed = (boot: FieldBootstrap | null): boolean =>
  boot?.served_capabilities.includes('field.pharmacies.tags') === true;

/** The empty value stands for all. */
export function applyPick(filters: PharmacyListFilters, key: FilterKey, value: string): PharmacyListFilters {
  if (key === 'sort') return { ...filters, sort: oneOf(value, SORTS) ?? filters.sort };
  if (key === 'status') return { ...filters, status: oneOf(value, ['quiet', 'direct']) ?? 'all' };
  // a representative of another team would leave nothing
  return { ...filters, ...(key === 'team' && { rep: null }), [key]: value || null };
}

export interface ListQuery {
  /** The server narrows, sorts and pages the list. */
  readonly server: boolean;
  readonly filters: PharmacyListFilters;
  readonly level: string | null;
  /** The viewer's id, for a list of one's own pharmacies. */
  readonly self?: string | null;
  readonly tags?: boolean;
  /** In place of the order that is picked. */
  readonly sortParam?: string | null;
  readonly cursor?: string | null;
}

const PAGE_SIZE = 50;

export function pharmacyListPath({ server, filters, level, self, tags, sortParam, cursor }: ListQuery): string {
  const { team, rep, area, brand, status, sort, tag } = filters;
  const other = <Value>(value: Value, usual: Value) => (value === usual ? null : value);
  return withQuery('/field/pharmacies', {
    limit: PAGE_SIZE,
    ...(self && { employee_id: self }),
    ...(server && {
      area,
      brand_id: brand,
      ...(!self && { employee_id: rep }),
      status: other(status, 'all'),
      sort: sortParam ?? other(sort, DEFAULT_SORT),
      ...(tags && { view: 'tags', tag: other(tag, 'all') }),
    }),
    supervisor_id: level === 'country_manager' ? team : null,
    ...(server && { team_leader_id: level === 'supervisor' && !rep ? team : null, cursor }),
  });
}
