import { randomUUID } from 'node:crypto';

import { trimmedOf } from '../../../../src/core/feature/parse';
import { isRealDate } from '../../../../src/core/format/days';
import { perState } from '../../area';
import { nowOf } from '../../company/calendar';
import { clientIdOf } from '../../company/clientId';
import { clientOf } from '../../company/clients';
import { refuse, refuseFields } from '../../http/refuse';
import { idOf } from '../../people';
import { dayAt } from '../../sampleTime';
import { fieldRoute } from '../fieldRoute';
import { invalid, knownClient } from './listing';
import { clientWrite } from './profile';

export interface RepTask {
  readonly id: string;
  readonly rep_id: string;
  readonly client_id: string | null;
  readonly title: string;
  readonly kind: 'action' | 'visit';
  readonly due_date: string | null;
  readonly status: 'pending' | 'in_progress' | 'done' | 'cancelled';
  readonly completed_at: string | null;
  readonly created_at: string;
}

/** The representatives' tasks, by id. */
export const repTasksOf = perState((state) => {
  const sample = (no: number, kind: RepTask['kind'], title: string, days: number): [string, RepTask] => {
    const id = `rt-1003-${no}`;
    const about = { rep_id: idOf(1003), client_id: clientIdOf(no), due_date: dayAt(state, days) };
    return [id, { id, ...about, title, kind, status: 'pending', completed_at: null, created_at: nowOf(state) }];
  };
  return new Map([sample(23, 'visit', 'زيارة عيادة المنصور', 3), sample(27, 'action', 'تسليم ملخص دراسة Cardeva', 1)]);
});

const viewOf = ({ id, title, kind, status, completed_at, due_date }: RepTask) => ({
  id,
  title,
  kind,
  status: status === 'done' ? 'done' : 'open',
  completed_at,
  due_date,
});

export const taskRoutes = [
  fieldRoute('GET', '/field/clients/:id/tasks', ({ state, caller }, { id }) => {
    const client = knownClient(state, id);
    const tasks = [...repTasksOf(state).values()].filter(
      ({ rep_id, client_id, status }) =>
        rep_id === caller.person.id && status !== 'cancelled' && clientOf(state, client_id ?? '') === client,
    );
    return { body: { items: tasks.map(viewOf) } };
  }),

  clientWrite('tasks', (state, person, client, { title, kind, due_date }) => {
    const due = trimmedOf(due_date);
    if (due && !isRealDate(due)) invalid('due_date');
    const task: RepTask = {
      id: randomUUID(),
      rep_id: person.id,
      client_id: client.id,
      title: trimmedOf(title) ?? refuseFields([{ field: 'title', code: 'required' }]),
      kind: kind === 'action' || kind === 'visit' ? kind : invalid('kind'),
      due_date: due,
      status: 'pending',
      completed_at: null,
      created_at: nowOf(state),
    };
    repTasksOf(state).set(task.id, task);
    return viewOf(task);
  }),

  fieldRoute('POST', '/field/tasks/:id/done', ({ state, caller }, { id }) => {
    const task = repTasksOf(state).get(id);
    if (task?.rep_id !== caller.person.id) return refuse(404, 'not_found');
    repTasksOf(state).set(id, { ...task, status: 'done', completed_at: task.completed_at ?? nowOf(state) });
    return { body: {} };
  }),
];
