import { useQuery } from '@tanstack/react-query';

import { dayOf, type JsonRecord, oneOf, recordOf, textOf } from '@/core/feature/parse';
import { queryClient } from '@/core/storage/queryCache';
import { isoTime } from '@/core/storage/vault';
import { clock } from '@/platform/clock/clock';

import { useFieldUser } from '../../base/fieldUser';
import { patchRow, readRows } from '../../base/hosted';
import { invalidate } from '../../base/invalidate';
import { membersOf } from '../../base/membersOf';
import { recordsOf } from '../../base/recordsOf';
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
  return useQuery({ queryKey: ['rep-tasks', id, filter], queryFn, enabled, staleTime: 30_000 }, queryClient);
}

/** Online only. */
export async function finishTask(taskId: string): Promise<void> {
  const isChanged = await patchRow('crm_rep_tasks', taskId, { status: 'done', completed_at: isoTime(clock.now()) });
  invalidate('rep-tasks', 'rep-month-progress', CLIENT_TASKS_KEY);
  if (!isChanged) throw new Error('not_found');
}
