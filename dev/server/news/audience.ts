import { type State, perState } from '../area';
import { below, BRANDS, isHr, isOwner, type Person, reportsOf, TEAMS } from '../people';

export interface Audience {
  readonly type: string;
  readonly ids: readonly string[];
}

export const PEOPLE_MAX = 200;

/** Who may post, by number, and whether they may pick people. */
export const authorsOf = perState(
  () => new Map([1000, 1001, 1002, 1004, 1025, 1030, 1031, 1045].map((no) => [no, { people: no !== 1045 }])),
);

export const mayPost = (state: State, person: Person): boolean => authorsOf(state).has(person.no);
export const addressesAnybody = (person: Person): boolean => isHr(person) || isOwner(person);

const colleagues = ({ people }: State, author: Person) =>
  [...people.values()].filter((person) => !person.blocked && person.id !== author.id);

/** Who gets a post. Its author is not counted. */
export function membersOf(state: State, author: Person, { type, ids }: Audience): readonly Person[] {
  const tree = below(state.people, author);
  const isMember = (person: Person): boolean => {
    if (type === 'reporting_tree') return tree.includes(person);
    if (type === 'team') return ids.includes(person.team?.ar ?? '');
    if (type === 'brand') return person.brands.some(({ id }) => ids.includes(id));
    return type === 'company' || (type === 'people' && ids.includes(person.id));
  };
  return colleagues(state, author).filter(isMember);
}

/** Everybody for HR and the owner; for others their own people and their manager's team. */
export function pickable(state: State, author: Person): readonly Person[] {
  if (!authorsOf(state).get(author.no)?.people) return [];
  if (addressesAnybody(author)) return colleagues(state, author);
  const manager = state.people.get(author.manager ?? '');
  const near = new Set([...below(state.people, author), ...(manager ? reportsOf(state.people, manager) : [])]);
  return colleagues(state, author).filter((person) => near.has(person));
}

export function audienceOptions(state: State, author: Person) {
  const size = (type: string, ...ids: string[]) => membersOf(state, author, { type, ids }).length;
  const isWide = addressesAnybody(author);
  return {
    company_size: size('company'),
    tree: size('reporting_tree') > 0 ? { size: size('reporting_tree') } : null,
    teams: isWide ? TEAMS.map((name) => ({ label: name.ar, name, size: size('team', name.ar) })) : [],
    brands: isWide ? BRANDS.map(({ id, name }) => ({ id, name, size: size('brand', id) })) : [],
    people: authorsOf(state).get(author.no)?.people ? { max: PEOPLE_MAX } : null,
  };
}
