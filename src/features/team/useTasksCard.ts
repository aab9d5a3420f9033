import { useMemo } from 'react';

import type { ViewContext } from '@/core/format/viewContext';

import { todayCardVM } from './tasks/todayCardVM';
import { useTodayTasks } from './tasks/useTodayTasks';

export type TasksTodayCardVM = NonNullable<ReturnType<typeof todayCardVM>>;

/** What Today says of tasks. Null until the lists are there, and when they cannot be read. */
export function useTasksCard(ctx: ViewContext, enabled: boolean): TasksTodayCardVM | null {
  const data = useTodayTasks(enabled);
  return useMemo(() => data && todayCardVM(ctx, data), [ctx, data]);
}
