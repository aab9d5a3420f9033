import { getOfflineOwner } from './offlineOwner';
import { dropQueriesWhere } from './queryCache';
import { dropCachedWhere } from './readCache';

const RECORD = /\/([\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12})$/i;
const IN_A_WORD = /[\w-]/;

/**
 * The server has refused this address of the app API: what lies below it goes with it, and of a record every answer that
 * names it. A client who was taken from a representative must not open from the copy of a report.
 */
export function withdraw(path: string): void {
  if (path.includes('?')) return; // the question was refused, and not what it is about
  const [owner, record] = [getOfflineOwner(), RECORD.exec(path)?.[1]];
  // the employee's own id stands in the names of all that is theirs
  const name = record && record !== owner ? record : path;
  function isGone(key: string): boolean {
    const at = key.indexOf(name);
    return at >= 0 && !IN_A_WORD.test(key[at - 1] ?? '') && !IN_A_WORD.test(key[at + name.length] ?? '');
  }
  dropCachedWhere(owner, isGone);
  dropQueriesWhere(isGone);
}
