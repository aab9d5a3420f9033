import { failureOf } from '@/core/feature/failureOf';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { dropCachedKey, readCached, writeCached } from '@/core/storage/readCache';

import { rqGet } from './reads';
import { EMPTY_RQ, parseRqMe, type RqSummary } from './summary';

const PATH = '/rq/me';
const NOT_FOR_ME: ReadonlySet<string> = new Set(['forbidden', 'not_served']);

/** What the phone has kept of the summary, for the employee whose data it holds. */
export function storedSummary(): { readonly summary: RqSummary; readonly at: number } | null {
  const cached = readCached(getOfflineOwner(), PATH);
  return cached && { summary: parseRqMe(cached.body), at: Date.parse(cached.received_at) };
}

/** The newest summary there is. Never fails: offline it is the stored one. */
export async function fetchSummary(): Promise<RqSummary> {
  const owner = getOfflineOwner();
  try {
    const summary = parseRqMe(await rqGet(PATH));
    writeCached(owner, PATH, summary);
    return summary;
  } catch (error) {
    if (NOT_FOR_ME.has(failureOf(error).kind)) {
      dropCachedKey(owner, PATH);
      return EMPTY_RQ;
    }
    return { ...(storedSummary()?.summary ?? EMPTY_RQ), isStored: true };
  }
}
