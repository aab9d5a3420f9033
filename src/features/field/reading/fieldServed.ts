/*
 * Translates the bootstrap's capabilities into one flag per part of the reports, and tells for a
 * path which flag guards it. `pathServed` drops the query, looks for the first matching family and
 * reads that family's flag.
 */
import type { FieldBootstrap } from './fieldBootstrap';

/** The parts of the field reports that the server gives the employee. */
export interface FieldServed {
  readonly visits: boolean;
  readonly flags: boolean;
  readonly pharmacies: boolean;
  readonly opportunities: boolean;
  readonly daily: boolean;
  readonly clients: boolean;
}

export const NOTHING_SERVED: FieldServed = Object.freeze({
  visits: false,
  flags: false,
  pharmacies: false,
  opportunities: false,
  daily: false,
  clients: false,
});

/**
 * A null bootstrap makes every check false and so serves nothing. `flags` needs both the visits
 * capability and the `visit_flags` collection.
 */
export function fieldServed(boot: FieldBootstrap | null): FieldServed {
  const has = (capability: string) => boot?.served_capabilities.includes(capability) === true;
  const served = {
    visits: has('field.visits'),
    flags: has('field.visits') && boot?.served_collections.includes('visit_flags') === true,
    pharmacies: has('field.pharmacies'),
    opportunities: has('field.opportunities'),
    daily: has('field.daily_report'),
    clients: has('field.clients'),
  };
  // With nothing served the shared frozen object is returned, so its identity stays the same from
  // call to call.
  return Object.values(served).includes(true) ? served : NOTHING_SERVED;
}

/** The first that fits: one's own day and team pages count as visits. */
const FAMILIES: readonly (readonly [RegExp, keyof FieldServed])[] = [
  [/^\/field\/opportunities$/, 'opportunities'],
  [/^\/field\/(daily|team)\/me(\/|$)/, 'visits'],
  [/^\/field\/(daily|team)(\/|$)/, 'daily'],
  [/^\/field\/clients(\/|$)/, 'clients'],
  [/^\/field\/pharmacies(\/|$)/, 'pharmacies'],
];

/**
 * Cuts from the first `?` or `#`; the `s` flag lets the cut run over line breaks as well.
 */
export const withoutQuery = (path: string): string => path.replace(/[?#].*/s, '');

/**
 * A path outside the families is held to `visits`: `/field/dailyx` fits none of them.
 */
export const pathServed = (served: FieldServed, path: string): boolean =>
  served[FAMILIES.find(([family]) => family.test(withoutQuery(path)))?.[1] ?? 'visits'];
