import { perState, type State } from '../area';
import { CARDEVA, DERMALIN, GASTERA } from '../people';

export const PLATFORMS = ['facebook', 'instagram'] as const;
export type Platform = (typeof PLATFORMS)[number];

/** Where each brand has a page. */
export const accountsOf = perState(
  () =>
    new Map<unknown, Set<unknown>>([
      [CARDEVA.id, new Set(PLATFORMS)],
      [GASTERA.id, new Set(['facebook'])],
      [DERMALIN.id, new Set()],
    ]),
);

export const listIn = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
export const platformsIn = (value: unknown): Platform[] => PLATFORMS.filter((name) => listIn(value).includes(name));

/** At least one, and each a page of the brand or among those that the record `had`. */
export const arePlatformsOf = (state: State, brand: unknown, platforms: readonly Platform[], had: Platform[] = []) =>
  platforms.length > 0 && platforms.every((name) => accountsOf(state).get(brand)?.has(name) || had.includes(name));
