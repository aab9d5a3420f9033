import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { dayOf, type JsonRecord, membersOf, oneOf, recordOf, recordsOf, textOf } from '@/core/feature/parse';
import { changing } from '@/core/feature/roads';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { withQuery } from '@/core/net/paths';
import { isoTime } from '@/core/storage/vault';
import { clock } from '@/platform/clock/clock';

import { useFieldUser } from '../../base/fieldUser';
import { readRows } from '../../base/hosted';
import { invalidate } from '../../base/invalidate';
import { CLIENT_TASKS_KEY } from '../../client-file/clientTasks';

const SELECT =
  'id,client_id,title,details,due_date,priority,status,completed_at,created_at,client:crm_clients(id,name,arabic_name,client_type,city,speciality)';
const STATUSES = { open: 'in.(pending,in_progress)', done: 'in.(done,cancelled)', all: null };
export type TaskFilter = keyof typeof STATUSES;

function taskOf(row: JsonRecord) {
  const { id, ...texts } = membersOf(row, textOf, ['id', 'client_id', 'title', 'details', 'priority']);
  if (!id) return null;
  return {
    id,
    ...texts,
    due_date: dayOf(row['due_date']),
    status: oneOf(row['status'], ['in_progress', 'done', 'cancelled']) ?? ('pending' as const),
    client: membersOf(recordOf(row['client']), textOf, ['name', 'arabic_name', 'city']),
  };
}
export type RepTask = NonNullable<ReturnType<typeof taskOf>>;

export const isOpenTask = ({ status }: RepTask): boolean => status === 'pending' || status === 'in_progress';
export const isOverdue = (task: RepTask, today: string): boolean =>
  isOpenTask(task) && (task.due_date ?? today) < today;

export function useMyTasks(filter: TaskFilter = 'open') {
  const { id, enabled } = useFieldUser();
  const params = {
    select: SELECT,
    order: 'due_date.asc.nullslast,created_at.desc',
    limit: 200,
    status: STATUSES[filter],
  };
  const queryFn = async () => recordsOf(await readRows('crm_rep_tasks', params), taskOf);
  return useQueryRead({ queryKey: ['rep-tasks', id, filter], queryFn, enabled, staleTime: 30_000 });
}

export const finishTask = (taskId: string): OnlineWrite => ({
  method: 'PATCH',
  path: withQuery('/rest/v1/crm_rep_tasks', { id: `eq.${taskId}` }),
  body: { status: 'done' },
  along: { completed_at: isoTime(clock.now()) },
  repeat: 'harmless',
  via: changing,
  after: () => invalidate('rep-tasks', 'rep-month-progress', CLIENT_TASKS_KEY),
});
