import type { OnlineWrite, SendEnd } from '@/core/feature/onlineWrite';
import type { Write } from '@/core/feature/useWrite';

import { ORDERS_KEY, TODAY_KEY } from '../data/keptReads';
import { poSession } from '../data/session';
import type { PoTask } from '../data/task';
import { type AnyTask, applyPatch, patchLists, revertPatch, type TaskPatch } from '../model/taskPatch';

export const REGISTRATION_KEY = 'registration';
export const taskKey = (id: string): string => `task:${id}`;
export const orderKey = (id: string): string => `order:${id}`;

/** The reads that hold tasks, by the start of their keys, and the lists in which they do. */
const HOLDERS = [
  ['tasks:', ['mine', 'queue', 'following', 'all']],
  [TODAY_KEY, ['waiting_for_me', 'late', 'not_updating']],
  [ORDERS_KEY, ['chainTasks']],
  [orderKey(''), ['tasks']],
  [REGISTRATION_KEY, ['cases']],
] as const;

/**
 * Shows an edit at once in every copy of the task, sends it behind the task's earlier edits, and takes it back when it was
 * not saved. `before` is the task as the screen showed it.
 */
export async function editTask(
  before: PoTask,
  patch: TaskPatch,
  write: OnlineWrite,
  send: Write['send'],
): Promise<boolean> {
  const { memo } = poSession().state();
  const { id } = before;
  function paint(change: (task: AnyTask) => AnyTask): void {
    for (const [prefix, lists] of HOLDERS) memo.patch<object>(prefix, (data) => patchLists(data, lists, id, change));
    memo.patch<{ task: AnyTask }>(taskKey(id), (data) =>
      data.task.id === id ? { ...data, task: change(data.task) } : data,
    );
  }
  /** Also by a try from before the page was left: the draft is the same. */
  const isThere = (end: SendEnd) => end.kind === 'done' || (end.kind === 'earlier' && end.isSame === true);
  let isSaved = false;
  // `send` gives nothing to a screen that is gone by then
  function after(end: SendEnd): void {
    isSaved = isThere(end);
    write.after?.(end);
  }
  paint((task) => applyPatch(task, patch));
  const end = await memo.inTurn(id, () => send({ ...write, after }));
  isSaved ||= end !== null && isThere(end);
  if (!isSaved) paint((task) => revertPatch(task, before, patch));
  return isSaved;
}
