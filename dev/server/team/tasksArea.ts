/*
 * Joins the tasks to the server: the seed, the list route, the mutations and the controls for
 * driving samples by hand. The route answers with everything one person's task screen needs,
 * worked out from the task map on each call. The decide and remove controls go through the same
 * mutations as a phone does, with the giver as caller, so their checks and notices apply. The fill
 * control writes tasks directly and sends no notices.
 */
import type { Area, Json, State } from '../area';
import { nowOf } from '../company/calendar';
import { signedIn } from '../http/route';
import { type Person, idOf, personOf } from '../people';
import { dayAt } from '../sampleTime';
import { seedTasks } from './sampleTasks';
import { assignable, taskChanges } from './taskChanges';
import { type Task, addTask, isOverdue, openShare, taskView, tasksOf } from './taskRecords';
import { personView } from './wire';

function listsOf(state: State, person: Person) {
  const all = [...tasksOf(state).values()];
  // Cancelled tasks that were kept still appear in the two lists; the counts below leave them out
  // through sharesOf.
  const assigned = all.filter(({ shares }) => shares.some(({ employee }) => employee === person.id));
  const created = all.filter(({ by }) => by === person.id);
  const sharesOf = (tasks: readonly Task[]) =>
    tasks.filter(({ status }) => status === 'open').flatMap((task) => task.shares.map((share) => ({ task, share })));
  // sharesOf returns the shares of everybody on a task, so colleagues' shares have to be filtered
  // out before counting.
  const own = sharesOf(assigned).filter(({ share }) => share.employee === person.id);
  const people = assignable(state, person);
  return {
    can_assign: people.length > 0,
    people: people.map(personView),
    assigned: assigned.map((task) => taskView(state, task, person)),
    created: created.map((task) => taskView(state, task, person)),
    open_count: own.filter(({ share }) => share.status === 'open').length,
    missed_count: own.filter(({ task, share }) => isOverdue(state, task, share)).length,
    review_count: sharesOf(created).filter(({ share }) => share.status === 'done').length,
  };
}

/** The one who gave the task acts while the phone looks away. */
function asGiver(state: State, type: 'task.decide' | 'task.remove', { id, ...rest }: Json) {
  // The giver passes the manages check by being the task's by, so no other person has to be named
  // in the options.
  const giver = personOf(state, tasksOf(state).get(String(id))?.by ?? '');
  const payload = { task_id: id, ...rest };
  return taskChanges[type](
    { type, payload, expectedVersion: null, clientUuid: '', createdAtClient: null },
    giver,
    state,
  );
}

export const tasksArea: Area = {
  name: 'tasks',
  assumed: { fields: ['task.*'] },
  seed: seedTasks,
  routes: [signedIn('GET', '/tasks', ({ state, caller }) => ({ body: listsOf(state, caller.person) }))],
  mutations: taskChanges,
  controls: {
    // Approval is the default. Sending a share back takes approve set to false and a note, which
    // travels in rest and which the mutation requires.
    decide: (state, { employee, approve = true, ...rest }) =>
      asGiver(state, 'task.decide', { ...rest, approve, employee_id: idOf(String(employee)) }),
    remove: (state, options) => asGiver(state, 'task.remove', options),
    fill(state, { count }) {
      for (let n = 1; n <= Number(count); n++) {
        // The ends spread over 30 days and then repeat: task 29 ends in 29 days, task 30 today,
        // task 31 tomorrow. The remainder is never negative here, so no task ends before it
        // starts.
        const days = { starts_on: dayAt(state), ends_on: dayAt(state, n % 30), created_at: nowOf(state) };
        addTask(state, { ...days, body: `مهمة ${n}`, by: idOf(1002), shares: [openShare(idOf(1003))] });
      }
    },
  },
};
