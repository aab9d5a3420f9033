import type { State } from '../area';
import { filesOf } from '../core/files';
import type { Person } from '../people';

/** What is wrong with the papers that came with a request; null when they are all there. */
export function receiptFault(receipts: unknown, most: number, caller: Person, state: State): string | null {
  const ids: readonly unknown[] = Array.isArray(receipts) ? receipts : [];
  if (ids.length === 0) return 'required';
  if (ids.length > most) return 'file_count';
  const isThere = (id: unknown) => {
    const file = filesOf(state).get(String(id));
    return file?.complete === true && file.owner === caller.id;
  };
  return ids.every(isThere) ? null : 'not_found';
}
