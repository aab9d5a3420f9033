/*
 * Decides who may use the design routes and in whose name. designCapabilities derives a person's
 * rights from role, number or pool membership, and routeOf wraps signedIn so that a handler runs
 * only after the person acted for has been found and shown to have the capability. Handlers then
 * work with person, while caller remains the one signed in.
 */
import { recordOf, textOf } from '@/core/feature/parse';

import type { Route, State } from '../area';
import { designPoolOf } from '../company/designPool';
import { productsOf } from '../company/products';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { serves } from '../http/served';
import { type Brand, BRANDS, type Person } from '../people';

/**
 * The order counts: the shorter lists below are cut from the front, so a new entry placed early
 * would change what they grant.
 */
const FULL = [
  'design.requests',
  'design.ready_posts',
  'design.ready_post_files',
  'design.ready_post_links',
  'design.campaigns',
  'design.boosts',
];
const BY_ROLE: Readonly<Record<string, readonly string[]>> = {
  country_manager: FULL,
  product_manager: FULL,
  graphic_designer: ['design.studio'],
};
/** Two leaders have the older forms of a ready post. */
const BY_NUMBER: Readonly<Record<number, readonly string[]>> = { 1002: FULL.slice(0, 2), 1004: FULL.slice(0, 3) };

export const poolMember = (state: State, employee: string) =>
  designPoolOf(state).people.find(({ employee_id: id }) => id === employee);

/**
 * The first match wins. A role in the table settles it, so a graphic designer in the pool still
 * gets the studio alone; pool membership by itself gives just 'design.requests'.
 */
export const designCapabilities = (person: Person, state: State): readonly string[] =>
  BY_ROLE[person.role] ?? BY_NUMBER[person.no] ?? (poolMember(state, person.id) ? FULL.slice(0, 1) : []);

/**
 * For a pool member the pool's brand list replaces the person's own brands, even when it is empty.
 */
export function brandsOf(state: State, person: Person): readonly Brand[] {
  const member = poolMember(state, person.id);
  return member ? BRANDS.filter(({ id }) => member.brand_ids.includes(id)) : person.brands;
}

export const designersOf = (state: State): Person[] =>
  [...state.people.values()].filter(({ role }) => role === 'graphic_designer');

/** The one whom a designer names, or else the caller. */
export function actedFor(state: State, caller: Person, card: unknown): Person {
  // Only undefined means that nobody was named; other values are looked up and end in 403 if no
  // person is found.
  if (card === undefined) return caller;
  const person = state.people.get(textOf(card) ?? '');
  // Both sides are tested: the caller must have the studio, and the person named must be able to
  // make requests.
  return person && serves(state, caller, 'design.studio') && serves(state, person, 'design.requests')
    ? person
    : refuse(403, 'forbidden');
}

export type DeskAsk = Parameters<Parameters<typeof signedIn>[2]>[0] & {
  /** In whose name it is asked. */ readonly person: Person;
};

/** A route for those with a capability. A designer reaches a requester's routes in that person's name. */
export const routeOf =
  (capability: string) =>
  (method: string, path: string, answer: (ask: DeskAsk, id: string) => unknown): Route =>
    signedIn(method, path, (ask, params) => {
      // Studio routes ignore the header, because there designers act as themselves.
      const card = capability === 'design.studio' ? undefined : ask.headers['x-tarvo-acting-for'];
      const person = actedFor(ask.state, ask.caller.person, card);
      // The capability is asked of the person acted for, not of the caller, so a designer passes
      // here through the requester's rights.
      if (!serves(ask.state, person, capability)) refuse(404, 'not_found', { reason: 'not_served' });
      return { body: answer({ ...ask, person }, textOf(recordOf(params)['id']) ?? '') };
    });

export const productsOfBrand = (brand: Brand) => productsOf([brand]).map(({ sku, name }) => ({ id: sku, name }));
