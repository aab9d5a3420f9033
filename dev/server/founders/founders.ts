import type { State } from '../area';
import type { Person } from '../people';

export const foundersOf = ({ people }: Pick<State, 'people'>): readonly Person[] =>
  [...people.values()].filter(({ founder, blocked }) => founder && !blocked);

/** A person as the area's answers name them. */
export const nameOf = ({ id, name }: Person) => ({ employee_id: id, name: name.en, name_ar: name.ar });
