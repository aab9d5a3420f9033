import { useDeferredValue, useMemo } from 'react';

import type { ViewContext } from '@/core/format/viewContext';

import { useTasksRead } from './tasks/data/useTasksRead';
import { todayCardVM } from './tasks/todayCardVM';

export type TasksTodayCardVM = NonNullable<ReturnType<typeof todayCardVM>>;

/** What Today says of tasks. Null until the lists are there, and when they cannot be read. */
export function useTasksCard(ctx: ViewContext, enabled: boolean): TasksTodayCardVM | null {
  const isPastFirstFrame = useDeferredValue(true, false);
  const { data } = useTasksRead(enabled && isPastFirstFrame);
  return useMemo(() => data && todayCardVM(ctx, data), [ctx, data]);
}
