import { recordOf } from '@/core/feature/parse';
import { setSubject } from '@/core/sync/outbox/sendOrder';

import { TASK_EDITS } from './data/taskTypes';

/** Two changes of one task arrive in the order in which they were made. */
export function installTasks(): void {
  setSubject(TASK_EDITS, ({ payload }) => `task:${String(recordOf(recordOf(payload)['body'])['task_id'])}`);
}
