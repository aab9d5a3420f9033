/*
 * Decides which clients pass the chosen filters and builds the options to choose from, with their
 * counts. A raw choice goes through `filterInForce` with the search text first, and its result is
 * what `matchesFilter` should get. The counts of specialities cover just the clients that are
 * passed in. Chosen values are texts throughout, so numeric area ids are turned into strings on
 * both sides.
 */
import { compareNames } from '@/core/format/compareNames';
import { searchIncludes } from '@/core/format/search';

import type { FieldArea } from '../../clientbook/areas';
import type { NearbyClient } from '../../clientbook/nearbyClients';
import { areaName } from '../../clientbook/placeNames';
import { searchAreas } from './searchAreas';

/** An empty list means any. */
export interface ClientFilter {
  /** "doctor" stands for all that are not pharmacies. */
  readonly kind: 'all' | 'mine' | 'pharmacy' | 'doctor';
  readonly cls: readonly string[];
  readonly spec: readonly string[];
  /** Ids, as texts. */
  readonly area: readonly string[];
  readonly loc: 'all' | 'verified' | 'unverified';
}
export const emptyFilter: ClientFilter = { kind: 'all', cls: [], spec: [], area: [], loc: 'all' };

export type FilteredClient = Pick<
  NearbyClient,
  'mine' | 'client_type' | 'speciality' | 'area_id' | 'client_tag' | 'location_verified'
>;

export interface FilterOption {
  readonly value: string;
  readonly count: number;
}
export interface AreaOption extends FilterOption {
  readonly label: string;
  readonly province: string;
  readonly area: FieldArea;
}

/**
 * A missing value becomes '', so a client without a tag fails as soon as a class is chosen. The
 * number 12 matches '12'.
 */
const among = (chosen: readonly string[], value: string | number | null | undefined): boolean =>
  chosen.length === 0 || chosen.includes(String(value ?? ''));

/**
 * Both sides of the last comparison are booleans: a 'clinic' gives false for being a pharmacy,
 * 'doctor' gives false as well, and the two agree.
 */
function isOfKind({ mine, client_type: type }: FilteredClient, kind: ClientFilter['kind']): boolean {
  if (kind === 'all') return true;
  return kind === 'mine' ? mine : (type === 'pharmacy') === (kind === 'pharmacy');
}

export const matchesFilter = (client: FilteredClient, { kind, cls, spec, area, loc }: ClientFilter): boolean =>
  isOfKind(client, kind) &&
  among(spec, client.speciality?.trim()) &&
  among(area, client.area_id) &&
  among(cls, client.client_tag) &&
  (loc === 'all' || client.location_verified === (loc === 'verified'));

/** "Only mine" rests during a search: a client who is looked for by name may be a colleague's. */
const onlyMineApplies = (onlyMine: boolean, query: string): boolean => onlyMine && query.trim() === '';

/**
 * With 'mine' and a name typed in, the kind becomes 'all' and the other choices stay. Otherwise
 * the same object comes back.
 */
export const filterInForce = (filter: ClientFilter, query: string): ClientFilter =>
  filter.kind === 'mine' && !onlyMineApplies(true, query) ? { ...filter, kind: 'all' } : filter;

/**
 * Counts groups and not values: three classes and one area make 2.
 */
export const countChoices = ({ kind, cls, spec, area, loc }: ClientFilter): number =>
  [kind !== 'all', cls.length, spec.length, area.length, loc !== 'all'].filter(Boolean).length;

/**
 * Empty and missing values are skipped, so they never become an option.
 */
function tally(values: readonly (string | undefined)[]): Map<string, number> {
  const counts = new Map<string, number>();
  for (const value of values) if (value) counts.set(value, (counts.get(value) ?? 0) + 1);
  return counts;
}

/**
 * Trimmed as in `matchesFilter`, so ' A' and 'A' share one option that finds both. Equal counts
 * keep the order of first appearance.
 */
export const specialityOptions = (clients: readonly Pick<FilteredClient, 'speciality'>[]): FilterOption[] =>
  [...tally(clients.map(({ speciality }) => speciality?.trim()))]
    .map(([value, count]) => ({ value, count }))
    .toSorted((a, b) => b.count - a.count);

/** Every area, the fullest first. The server's count wins, also when it is 0. */
export function areaOptions(
  clients: readonly Pick<FilteredClient, 'area_id'>[],
  areas: readonly FieldArea[],
  lang: string,
): AreaOption[] {
  const listed = tally(clients.map(({ area_id: id }) => String(id ?? '')));
  const byName = compareNames(lang);
  return areas
    .map((area) => ({
      value: String(area.id),
      count: area.n ?? listed.get(String(area.id)) ?? 0,
      label: areaName(area, lang),
      province: area.province,
      area,
    }))
    .toSorted((a, b) => b.count - a.count || byName(a.label, b.label));
}

/**
 * Searches `value`, which for a speciality is its text. Areas have an id there and need
 * `searchAreaOptions`.
 */
export const filterOptions = <Option extends FilterOption>(options: readonly Option[], query: string): Option[] =>
  options.filter(({ value }) => searchIncludes(value, query));

export function searchAreaOptions(options: readonly AreaOption[], query: string): AreaOption[] {
  // Keyed by the area object itself: `searchAreas` hands back the same objects, so each leads to
  // its option. Copies would find nothing.
  const byArea = new Map(options.map((option) => [option.area, option]));
  return searchAreas([...byArea.keys()], query).flatMap((area) => byArea.get(area) ?? []);
}

/**
 * Four labels A, B, C and D give "A, B" and 2 more.
 */
export const selectionSummary = (labels: readonly string[]): { shown: string; more: number } => ({
  shown: labels.slice(0, 2).join(', '),
  more: Math.max(0, labels.length - 2),
});
