import { useEffect } from 'react';

import { realReadPorts } from '@/core/feature/readPorts';
import { type ScreenRead, useScreenRead } from '@/core/feature/useScreenRead';
import { onRowDone } from '@/core/sync/outbox/rowDone';

import { parseTasks, type TasksData } from './parseTasks';
import { TASK_MUTATIONS } from './taskTypes';

const TASKS_API = '/tasks';

async function load(): Promise<TasksData | null> {
  const body = await realReadPorts.request('GET', TASKS_API);
  return parseTasks(body);
}

/** Each screen reads the lists for itself: when it opens, when it comes back into view, and when a change has arrived. */
export function useTasksRead(enabled = true): ScreenRead<TasksData> {
  const read = useScreenRead(load, { enabled, onFocus: true });
  const { reload } = read;
  useEffect(() => (enabled ? onRowDone(TASK_MUTATIONS, () => void reload()) : undefined), [enabled, reload]);
  return read;
}
