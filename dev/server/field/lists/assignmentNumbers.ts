import { perState, type State } from '../../area';

const numbersOf = perState(() => new Map<string, number>());

/** The lists that managers decide name an assignment by a number. */
export function numberOf(state: State, assignment: string): number {
  const numbers = numbersOf(state);
  const number = numbers.get(assignment) ?? numbers.size + 1;
  numbers.set(assignment, number);
  return number;
}

/** An assignment's id, whichever of the two it was sent by. */
export const assignmentNamed = (state: State, sent: unknown): string =>
  [...numbersOf(state)].find(([, number]) => number === sent)?.[0] ?? String(sent);
