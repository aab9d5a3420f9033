import { type State, perState } from '../area';
import { above, personOf } from '../people';
import type { Flag } from './records';

const COLLECTION = 'visit_flags';
const recordsOf = perState(() => new Map<string, Flag>());

export const flagsOf = (state: State): ReadonlyMap<string, Flag> => recordsOf(state);

/** Stores a flag. Until it is reviewed it is on the phones of the employee and of every manager above. */
export function putFlag(state: State, flag: Flag, at = state.now()): void {
  const { flag_id: id, version } = flag;
  recordsOf(state).set(id, flag);
  const rep = personOf(state, flag.employee_id);
  for (const reader of [rep, ...above(state.people, rep)]) {
    if (flag.status === 'reviewed') state.collections.remove(COLLECTION, reader.id, id);
    else state.collections.put(COLLECTION, reader.id, id, { ...flag, rep_name: rep.name }, { version, at });
  }
}
