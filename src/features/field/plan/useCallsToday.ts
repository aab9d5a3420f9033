import { numberOf, recordOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';

import { crmBff } from '../base/crmBff';
import { useFieldUser } from '../base/fieldUser';
import { isLocalToday } from '../base/localDays';
import { listPendingLocalVisits, type LocalVisitRow } from '../workday/localVisits';

const isEndedToday = ({ data }: LocalVisitRow): boolean => data.status === 'completed' && isLocalToday(data.started_at);

async function countCalls(): Promise<number> {
  const open = recordOf(recordOf(await crmBff('/field/day'))['open']);
  // a day that was never ended is still open, and its visits are another day's
  const made = isLocalToday(String(open['started_at'])) ? numberOf(open['visits']) : null;
  return (made ?? 0) + listPendingLocalVisits().filter(isEndedToday).length;
}

/** Those that the server has, and those that wait. Its key makes every change of a visit count anew. */
export function useCallsToday() {
  const { id, enabled } = useFieldUser();
  const queryKey = ['local-visits-pending', 'calls', id];
  return useQueryRead(
    { queryKey, queryFn: countCalls, enabled, staleTime: 0, meta: { persist: false } },
    { of: 'day' },
  );
}
