import { useDeferredValue, useEffect, useEffectEvent } from 'react';

import { useInView } from '@/core/feature/useInView';
import { useLastSyncAt } from '@/core/sync/syncStore';

import { useTasksRead } from './data/useTasksRead';

/** Asked for after the first frame, and again after a sync: so a pull on Today, or a line that is back, renews the counts. */
export function useTodayTasks(enabled: boolean) {
  const isPastFirstFrame = useDeferredValue(true, false);
  const { data, phase, reload } = useTasksRead(enabled && isPastFirstFrame);
  const isInView = useInView();
  const onSynced = useEffectEvent((at: string | null) => {
    if (at && isInView && phase !== 'loading') void reload();
  });
  const syncedAt = useLastSyncAt();
  useEffect(() => onSynced(syncedAt), [syncedAt]);
  return data;
}
