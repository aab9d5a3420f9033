import { poApi } from '../data/poApi';
import type { PoTask } from '../data/task';
import { undoStatus } from '../model/tasks';
import { editTask } from '../reads/editTask';

/** The undo shows at once, and is sent behind the "done": never when that one failed. */
export function markDone(task: PoTask) {
  const outcome = editTask(task, { kind: 'status', status: 'done' }, () => poApi.setStatus(task.id, 'done'));
  const status = undoStatus(task.status);
  const undo = () =>
    editTask(
      { ...task, status: 'done' },
      { kind: 'status', status },
      async () => (await outcome).ok && poApi.setStatus(task.id, status),
    );
  return { outcome, undo };
}
