/*
 * Decides who learns, which training rights a person holds and whom a manager follows. All of it
 * rests on the role and a few predicates about the person, read afresh on each call. The lists of
 * people join those of the state with the extras, then drop blocked people and roles that do not
 * learn.
 */
import type { State } from '../area';
import { perState } from '../area';
import { below, isHr, isOwner, type People, type Person } from '../people';

const WITHOUT = new Set(['warehouse_manager', 'wholesale_collector', 'pharmacy_collector', 'office_staff', 'founder']);
const LEADERS = new Set(['supervisor', 'team_leader', 'country_manager']);

export const learns = ({ role }: Person): boolean => !WITHOUT.has(role);

export function trainingCapabilities(person: Person): readonly string[] {
  const leads = LEADERS.has(person.role);
  const rights = {
    learn: learns(person),
    team: leads || isOwner(person) || person.role === 'product_manager',
    assign: leads,
    nudge: leads,
    overview: isOwner(person) || isHr(person) || person.role === 'country_manager',
  };
  return Object.entries(rights).flatMap(([name, has]) => (has ? [`training.${name}`] : []));
}

/** Learners without a phone, whom a control adds: the company is too small for a second page. */
export const extrasOf = perState(() => new Map<string, Person>());

/**
 * Extras are spread last, so one under an id already in use replaces that person in the joined
 * map.
 */
const everybody = (state: State): People => new Map([...state.people, ...extrasOf(state)]);
const isThere = (person: Person): boolean => learns(person) && !person.blocked;

export const learnersOf = (state: State): readonly Person[] => [...everybody(state).values()].filter(isThere);
/** Those whom a manager follows, at any depth. */
export const teamOf = (state: State, manager: Person): readonly Person[] =>
  below(everybody(state), manager).filter(isThere);
