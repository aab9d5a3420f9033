/*
 * Settles whom and what a target board covers, and reads the figures for it. rosterOf takes the
 * caller and everybody below, keeps those who fit the brand and month, and sorts them by their
 * part in the team. valueOf, cellsOf and piecesOf all read through targetOf, but valueOf prices
 * the products of all brands while the other two keep to the products they are given.
 */
import type { State } from '../area';
import { sum } from '../company/by';
import { monthOf } from '../company/calendar';
import { type Product, PRODUCTS } from '../company/products';
import { type Target, targetOf } from '../company/targets';
import { refuse } from '../http/refuse';
import { BRANDS, type Brand, type Person, below } from '../people';
import { targetModeOf } from './settings';

/** What a month's targets must be worth, over all brands. */
export const FLOOR_IQD = 5_000_000;

export const valueOf = (state: State, person: Person, month: string): number =>
  sum(PRODUCTS, ({ sku, price }) => price * (targetOf(state, person, sku, month)?.pieces ?? 0));

/** Those of one brand that somebody leads in a month. */
export interface Roster {
  readonly brand: Brand;
  readonly month: string;
  readonly products: readonly Product[];
  readonly reps: readonly Person[];
  readonly leaders: readonly Person[];
  readonly supervisors: readonly Person[];
  /** Leaders with a target of their own. */
  readonly managers: readonly Person[];
}

/** The caller's first brand when none is asked for. */
export function brandFor(caller: Person, id: string | null): Brand {
  // A caller without brands of their own may choose from all of them; otherwise a brand outside
  // their list is not found.
  const brands = caller.brands.length > 0 ? caller.brands : BRANDS;
  return brands.find((brand) => !id || brand.id === id) ?? refuse(404, 'not_found');
}

export function rosterOf(state: State, caller: Person, brand: Brand, month: string): Roster {
  // Compared by month, so somebody who starts halfway through one belongs to the whole of it.
  const has = (person: Person) =>
    person.brands.includes(brand) && !person.blocked && monthOf(person.startedOn) <= month;
  const people = [caller, ...below(state.people, caller)].filter(has);
  const reps = people.filter(({ level }) => level === 'rep');
  // A leader needs at least one representative of this brand and month below them to appear.
  const leading = people.filter((person) => below(state.people, person).some((under) => reps.includes(under)));
  return {
    brand,
    month,
    products: PRODUCTS.filter((product) => product.brand === brand.id),
    reps,
    leaders: leading.filter(({ level }) => level === 'team_leader'),
    supervisors: leading.filter(({ level }) => level === 'supervisor'),
    managers: leading.filter((leader) => targetModeOf(state, leader, brand.id) === 'individual'),
  };
}

export const cellsOf = (state: State, person: Person, { products, month }: Pick<Roster, 'products' | 'month'>) =>
  new Map<string, Target | null>(products.map(({ sku }) => [sku, targetOf(state, person, sku, month)]));

/**
 * A sum of 0 turns into null, so targets of 0 and no targets look the same.
 */
export const piecesOf = (state: State, people: readonly Person[], roster: Pick<Roster, 'products' | 'month'>) =>
  sum(people, (person) => sum([...cellsOf(state, person, roster).values()], (cell) => cell?.pieces ?? 0)) || null;
