import { useDeferredValue } from 'react';

import { useTasksRead } from './data/useTasksRead';

/** Asked for after the first frame. */
export function useTodayTasks(enabled: boolean) {
  const isPastFirstFrame = useDeferredValue(true, false);
  return useTasksRead(enabled && isPastFirstFrame).data;
}
