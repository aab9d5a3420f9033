import { skipToken } from '@tanstack/react-query';
import { useMemo } from 'react';

import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { dayOf, type JsonRecord, recordOf, textOf } from '@/core/feature/parse';
import { listQueued } from '@/core/feature/queued';
import { demandList } from '@/core/feature/repeat';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { isUnseen } from '@/core/feature/writePorts';
import { queryClient } from '@/core/storage/queryCache';
import { isoTime } from '@/core/storage/vault';
import { clock } from '@/platform/clock/clock';

import { clientApi, crmBff } from '../base/crmBff';
import { isUnsent, queueFieldRow } from '../base/fieldQueue';
import { invalidate } from '../base/invalidate';
import { itemsOf } from '../base/itemsOf';
import { pendingCreateOp } from '../base/pendingCreateOp';

export const CLIENT_TASKS_KEY = ['field-client-tasks'] as const;
const DONE_SHOWN_MS = 21_600_000;

export interface ClientTask {
  readonly id: string;
  readonly title: string;
  /** An open "action" keeps a visit from ending. */
  readonly kind: 'action' | 'visit';
  readonly status: 'open' | 'done';
  readonly completed_at: string | null;
  readonly due_date: string | null;
}

function taskOf({ id, title, kind, status, completed_at, due_date }: JsonRecord): ClientTask | null {
  if (typeof id !== 'string') return null;
  return {
    id,
    title: textOf(title) ?? '',
    kind: kind === 'action' ? 'action' : 'visit',
    status: status === 'open' ? 'open' : 'done',
    completed_at: textOf(completed_at),
    due_date: dayOf(due_date),
  };
}

export const untickedTasks = (tasks: readonly ClientTask[]): ClientTask[] =>
  tasks.filter(({ status, kind }) => status === 'open' && kind === 'action');

export const listedTasks = (tasks: readonly ClientTask[], now: number): ClientTask[] =>
  tasks.filter((task) => task.status === 'open' || now - Date.parse(task.completed_at ?? '') < DONE_SHOWN_MS);

const ticked = (task: ClientTask): ClientTask => ({ ...task, status: 'done', completed_at: isoTime(clock.now()) });

/** A tick counts from the moment it is queued, whatever an older answer says. */
function withTicks(tasks: readonly ClientTask[], listAt: string): readonly ClientTask[] {
  if (tasks.every(({ status }) => status === 'done')) return tasks;
  const rows = listQueued().filter(
    (row) => row.operation === 'crm_task_done' && (isUnsent(row) || isUnseen(row, listAt)),
  );
  const ids = new Set(rows.map(({ payload }) => recordOf(payload)['taskId']));
  return tasks.map((task) => (task.status === 'open' && ids.has(task.id) ? ticked(task) : task));
}

const fetchTasks = async (clientId: string): Promise<ClientTask[]> =>
  pendingCreateOp(clientId) ? [] : itemsOf(await crmBff(clientApi(clientId, 'tasks')), taskOf);

/** `tasks` is empty while none are known. */
export function useClientTasks(clientId: string | null | undefined) {
  const queryFn = clientId ? () => fetchTasks(clientId) : skipToken;
  const { data, dataUpdatedAt, isError } = useQueryRead({
    queryKey: [...CLIENT_TASKS_KEY, clientId],
    queryFn,
    staleTime: 30_000,
  });
  const tasks = useMemo(() => withTicks(data ?? [], isoTime(dataUpdatedAt)), [data, dataUpdatedAt]);
  return { tasks, isKnown: data !== undefined, isError };
}

/** Always queued: a visit has to be able to end without a network. */
export function tickTask(clientId: string, taskId: string): void {
  queueFieldRow({ entity: 'client_task', operation: 'crm_task_done', payload: { taskId } });
  queryClient.setQueryData<ClientTask[]>([...CLIENT_TASKS_KEY, clientId], (tasks) =>
    tasks?.map((task) => (task.id === taskId ? ticked(task) : task)),
  );
}

type NewTask = Pick<ClientTask, 'title' | 'kind' | 'due_date'>;

export const addTask = (clientId: string, body: NewTask): OnlineWrite<NewTask> => ({
  method: 'POST',
  path: clientApi(clientId, 'tasks'),
  body,
  repeat: {
    about: clientId,
    key: 'client_uuid',
    says: body,
    async read(answer) {
      const { id } = recordOf(answer);
      return demandList(await crmBff(clientApi(clientId, 'tasks')), 'items').find((task) => task['id'] === id);
    },
  },
  after: () => invalidate(CLIENT_TASKS_KEY, 'rep-tasks'),
});
