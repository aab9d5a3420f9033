import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { listOf, recordOf, recordOrNull } from '@/core/feature/parse';
import { pathOf, withQuery } from '@/core/net/paths';

import { boardWrite } from '../data/foundersWrite';
import { refreshBoard, useLive } from '../data/get';
import { foundersKeys } from '../data/keys';
import { count } from '../data/readers';
import { type FoundersReminder, parseReminder } from '../task-sheets/reminder';
import { type FoundersTask, parseTask } from '../task-sheets/task';

export const SEGMENTS = ['open', 'reminders', 'done'] as const;
export type Segment = (typeof SEGMENTS)[number];

export interface TaskCounts {
  readonly open: number;
  readonly late: number;
  readonly reminders: number;
  readonly done: number;
}

export interface FoundersTasksPage {
  readonly tasks: readonly FoundersTask[];
  readonly reminders: readonly FoundersReminder[];
  readonly counts: TaskCounts;
}

function parseTasksPage(body: unknown): FoundersTasksPage | null {
  const page = recordOrNull(body);
  if (!page) return null;
  const counts = recordOf(page['counts']);
  const number = (name: keyof TaskCounts) => count(counts[name]) ?? 0;
  return {
    tasks: listOf(page['tasks'], parseTask),
    reminders: listOf(page['reminders'], parseReminder),
    counts: { open: number('open'), late: number('late'), reminders: number('reminders'), done: number('done') },
  };
}

export const useFoundersTasks = (seg: Segment, who: string) =>
  useLive(foundersKeys.tasks, withQuery('/founders/tasks', { seg, who }), { parse: parseTasksPage });

export const actOnTask = (id: string, action: 'done' | 'reopen') =>
  boardWrite(pathOf('/founders/tasks', id, 'act'), { action }, 'harmless', parseTask);

export const cancelReminder = (id: string): OnlineWrite => ({
  method: 'DELETE',
  path: pathOf('/founders/reminders', id),
  body: {},
  repeat: 'harmless',
  after: refreshBoard,
});
