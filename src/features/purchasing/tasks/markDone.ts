import type { Write } from '@/core/feature/useWrite';

import { poWrites } from '../data/poWrites';
import type { PoTask } from '../data/task';
import { undoStatus } from '../model/tasks';
import { editTask } from '../reads/editTask';

const NOTHING_TO_UNDO = { kind: 'done', answer: null } as const;

/** The undo shows at once, and is sent behind the "done": never when that one failed. */
export function markDone(task: PoTask, send: Write['send']) {
  const done = editTask(task, { kind: 'status', status: 'done' }, poWrites.setStatus(task.id, 'done'), send);
  const status = undoStatus(task.status);
  const undo = () =>
    editTask(
      { ...task, status: 'done' },
      { kind: 'status', status },
      poWrites.setStatus(task.id, status),
      async (write) => ((await done) ? send(write) : NOTHING_TO_UNDO),
    );
  return { done, undo };
}
