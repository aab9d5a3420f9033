import type { ManagerTask, TaskPersonEntry } from '../data/parseTasks';

export type MineState = 'open' | 'sent_back' | 'missed' | 'done' | 'completed' | 'completed_late';

export const myRow = ({ people }: ManagerTask, meId: string | null): TaskPersonEntry | null =>
  people.find(({ person }) => person.id === meId) ?? null;

/** How one person stands. Nobody misses a cancelled task. */
export function entryState(task: ManagerTask, entry: TaskPersonEntry): MineState {
  if (entry.status === 'completed') return entry.late ? 'completed_late' : 'completed';
  if (entry.status === 'done') return 'done';
  if (entry.overdue && task.status === 'open') return 'missed';
  return entry.reject_note ? 'sent_back' : 'open';
}

/** A cancelled task asks nothing of the employee, and so has no state. */
export const mineState = (task: ManagerTask, entry: TaskPersonEntry | null): MineState | null =>
  entry && task.status === 'open' ? entryState(task, entry) : null;
