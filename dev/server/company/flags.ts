/*
 * Keeps the flags raised on visits and copies each one to the phones that should show it. The map
 * holds every flag, reviewed or not, while the phones' collection holds the open ones, so both
 * must be changed together through putFlag.
 */
import { type State, perState } from '../area';
import { above, personOf } from '../people';
import { clientOf } from './clients';
import type { Flag } from './records';
import { visitsOf } from './visits';

const COLLECTION = 'visit_flags';
const recordsOf = perState(() => new Map<string, Flag>());

export const flagsOf = (state: State): ReadonlyMap<string, Flag> => recordsOf(state);

/** Stores a flag. Until it is reviewed it is on the phones of the employee and of every manager above. */
export function putFlag(state: State, flag: Flag, at = state.now()): void {
  const { flag_id: id, version } = flag;
  recordsOf(state).set(id, flag);
  const rep = personOf(state, flag.employee_id);
  // Limited to the flag's own day and employee; a visit id from elsewhere finds no client and
  // gives a null name.
  const visits = visitsOf(state, { from: flag.business_day, to: flag.business_day, employees: [rep.id] });
  const client_names = flag.visit_ids.map((visit) => {
    const client = clientOf(state, visits.find((each) => each.id === visit)?.client_id ?? '');
    return client ? { ar: client.arabic_name ?? '', en: client.name } : null;
  });
  // Storing a flag again under the same id replaces it for each reader, or takes it away once it
  // is reviewed.
  for (const reader of [rep, ...above(state.people, rep)]) {
    if (flag.status === 'reviewed') state.collections.remove(COLLECTION, reader.id, id);
    else
      state.collections.put(COLLECTION, reader.id, id, { ...flag, rep_name: rep.name, client_names }, { version, at });
  }
}
