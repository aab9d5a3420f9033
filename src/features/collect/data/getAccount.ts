import { refreshReads } from '@/core/feature/cachedQuery';
import { failureOf, isWithdrawn } from '@/core/feature/failureOf';
import { realReadPorts } from '@/core/feature/readPorts';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { queryClient } from '@/core/storage/queryCache';
import { dropCached } from '@/core/storage/readCache';

import { COLLECT_QUERY_ROOT } from './cachedRead';

/** Not the whole root: that would ask for the refused account again, without end. */
const ALSO_SHOWN_IN = ['accounts', 'home', 'invoice', 'receipt'];

/** A refused account also lies in the copies of its invoices, its receipts and the lists, so those go with it. */
export async function getAccount(path: string): Promise<unknown> {
  const owner = getOfflineOwner();
  try {
    return await realReadPorts.request('GET', path);
  } catch (error) {
    if (isWithdrawn(failureOf(error)) && owner === getOfflineOwner()) {
      dropCached(owner, `${COLLECT_QUERY_ROOT}:`);
      queryClient.removeQueries({ queryKey: [COLLECT_QUERY_ROOT], type: 'inactive' });
      for (const read of ALSO_SHOWN_IN) void refreshReads([COLLECT_QUERY_ROOT, read]);
    }
    throw error;
  }
}
