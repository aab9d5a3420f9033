/*
 * Holds the five changes that can be made to a task: create, report done, decide, edit the dates
 * and remove. They share one order: find the task and test the caller's right, check the payload,
 * write to the task or share, tell the people concerned, and return resultOf. A refusal ends the
 * call, so the checks have to stand before the first write. Stages of the work live on each
 * person's share, while the task's own status says just whether it is open or cancelled.
 */
import { addDays, isRealDate } from '../../../src/core/format/days';
import { BODY_MAX, DONE_FILES_MAX, NOTE_MAX } from '../../../src/features/team/tasks/data/limits';
import type { ChangeResult, Json, Mutation, State } from '../area';
import { nowOf } from '../company/calendar';
import { filesOf, shareFile } from '../core/files';
import { refuse } from '../http/refuse';
import { notify } from '../inbox/notify';
import { type Person, type Words, below } from '../people';
import { dayAt } from '../sampleTime';
import { type Task, addTask, isMonthClosed, manages, openShare, taskView, tasksOf } from './taskRecords';
import { demand, textsOf, trimmed } from './wire';

export const assignable = (state: State, manager: Person): readonly Person[] =>
  below(state.people, manager).filter(({ blocked }) => !blocked);

const NOTICES = {
  assigned: { ar: 'مهمة جديدة', en: 'New task' },
  done: { ar: 'مهمة تنتظر مراجعتك', en: 'A task waits for your review' },
  approved: { ar: 'انقبلت مهمتك', en: 'Your task was approved' },
  returned: { ar: 'رجعتلك المهمة', en: 'Your task was sent back' },
  updated: { ar: 'تغيّرت أيام المهمة', en: 'The days of a task have changed' },
  cancelled: { ar: 'انلغت المهمة', en: 'A task was cancelled' },
};

function tell(state: State, task: Task, employees: readonly string[], kind: string, { ar, en }: Words): void {
  const text = task.body.slice(0, 120);
  const params = { title: { ar: `${ar}: ${text}`, en: `${en}: ${text}` } };
  for (const id of employees) notify(state, id, { kind, category: 'system', entity_ref: `task:${task.id}`, params });
}

const everybodyOf = ({ shares }: Task) => shares.map(({ employee }) => employee);

function resultOf(state: State, task: Task, caller: Person): ChangeResult {
  // Each change must pass here exactly once, after its writes, so that the view carries the new
  // version. addTask starts at 1, so a task made by create goes out with version 2.
  task.version += 1;
  return { ...taskView(state, task, caller), status: task.status };
}

function openTask(state: State, { task_id: id }: Json): Task {
  const task = tasksOf(state).get(String(id));
  // A cancelled task gets the same 404 as an unknown one, so no mutation built on this can touch
  // it again.
  return task?.status === 'open' ? task : refuse(404, 'not_found');
}

function managedTask(state: State, payload: Json, caller: Person): Task {
  const task = openTask(state, payload);
  return manages(state, caller, task) ? task : refuse(403, 'forbidden');
}

function daysOf(state: State, payload: Json) {
  const [starts, ends] = [trimmed(payload['starts_on']), trimmed(payload['ends_on'])];
  demand(isRealDate(starts), 'starts_on', 'required');
  demand(isRealDate(ends), 'ends_on', 'required');
  // Both texts are known to be real dates by now, which the comparison relies on. The same first
  // and last day is allowed.
  demand(ends >= starts, 'ends_on', 'before_start');
  // The limit counts from today, not from the start of the task. A start in the past is accepted
  // here; create refuses it separately, while editDates allows it for a task already running.
  demand(ends <= addDays(dayAt(state), 366), 'ends_on', 'out_of_range');
  return { starts_on: starts, ends_on: ends };
}

function noteOf(payload: Json): string | null {
  const note = trimmed(payload['note']);
  demand(note.length <= NOTE_MAX, 'note', 'too_long');
  // A note of blanks becomes null, so decide can treat it as no note.
  return note || null;
}

const create: Mutation = ({ payload }, caller, state) => {
  // Everyone below the caller counts, not just direct reports, and blocked people are left out.
  // Who has nobody to assign to is refused before the payload is looked at.
  const team = new Set(assignable(state, caller).map(({ id }) => id));
  if (team.size === 0) refuse(403, 'forbidden');
  const body = trimmed(payload['body']);
  const people = textsOf(payload['people']);
  demand(body, 'body', 'required');
  demand(body.length <= BODY_MAX, 'body', 'too_long');
  demand(people.length, 'people', 'required');
  demand(
    people.every((id) => team.has(id)),
    'people',
    'not_in_team',
  );
  const days = daysOf(state, payload);
  demand(days.starts_on >= dayAt(state), 'starts_on', 'past');
  const task = addTask(state, {
    ...days,
    body,
    by: caller.id,
    created_at: nowOf(state),
    shares: people.map(openShare),
  });
  tell(state, task, people, 'task.assigned', NOTICES.assigned);
  return resultOf(state, task, caller);
};

const done: Mutation = ({ payload }, caller, state) => {
  const task = openTask(state, payload);
  // A person without a share gets 404 rather than 403, so the answer does not show that the task
  // exists.
  const share = task.shares.find(({ employee }) => employee === caller.id) ?? refuse(404, 'not_found');
  if (share.status !== 'open') refuse(409, 'conflict');
  demand(!isMonthClosed(state, task), 'task_id', 'month_closed');
  const ids = textsOf(payload['file_ids']);
  demand(ids.length, 'file_ids', 'required');
  demand(ids.length <= DONE_FILES_MAX, 'file_ids', 'too_many');
  const files = ids.map((id) => {
    const file = filesOf(state).get(id);
    // The upload must be finished and belong to the caller, so nobody can hand in another person's
    // file.
    demand(file?.complete && file.owner === caller.id, 'file_ids', 'invalid');
    return { file_id: id, mime: file.mime };
  });
  // noteOf runs while the new values are being put together, so a note that is too long is refused
  // before the share changes. Clearing reject_note removes the reason of an earlier return.
  Object.assign(share, { done_note: noteOf(payload), status: 'done', done_at: nowOf(state), files, reject_note: null });
  // Until this step the reporter's files are not opened to those who manage the task. The test is
  // a function, so it looks at the managers when a file is asked for.
  for (const id of ids) shareFile(state, id, (person) => manages(state, person, task));
  tell(state, task, [task.by], 'task.done', NOTICES.done);
  return resultOf(state, task, caller);
};

const decide: Mutation = ({ payload }, caller, state) => {
  const task = managedTask(state, payload, caller);
  const share = task.shares.find(({ employee }) => employee === payload['employee_id']) ?? refuse(404, 'not_found');
  // Somebody who manages a task and also has a share in it cannot approve their own work.
  if (share.employee === caller.id) refuse(403, 'forbidden');
  if (share.status !== 'done') refuse(409, 'conflict');
  const isApproved = payload['approve'] === true;
  const note = noteOf(payload);
  demand(isApproved || note, 'note', 'required');
  // The share is open again and can be reported a second time. Files and done_note stay until that
  // report replaces them, and the null done_at stops the share from counting as late.
  const sentBack = { status: 'open', reject_note: note, done_at: null };
  Object.assign(share, isApproved ? { status: 'completed', completed_at: nowOf(state) } : sentBack);
  tell(state, task, [share.employee], 'task.decided', isApproved ? NOTICES.approved : NOTICES.returned);
  return resultOf(state, task, caller);
};

const editDates: Mutation = ({ payload }, caller, state) => {
  const task = managedTask(state, payload, caller);
  const days = daysOf(state, payload);
  // The old and the new end are both tested, the new one on a copy. In June, a task that ended on
  // 30 May cannot be moved to 10 June, nor one ending on 10 June back to 30 May, so a closed month
  // neither loses nor gains a task.
  demand(!isMonthClosed(state, task) && !isMonthClosed(state, { ...task, ...days }), 'task_id', 'month_closed');
  Object.assign(task, days);
  tell(state, task, everybodyOf(task), 'task.updated', NOTICES.updated);
  return resultOf(state, task, caller);
};

/** A task that nobody has reported on leaves no trace. */
const remove: Mutation = ({ payload }, caller, state) => {
  const task = managedTask(state, payload, caller);
  task.status = 'cancelled';
  // Files are the sign of a report, and a share that was sent back still has them, so such a task
  // stays in the map as cancelled. The task object outlives its deletion from the map, so the
  // notices and the result below still work.
  if (task.shares.every(({ files }) => files.length === 0)) tasksOf(state).delete(task.id);
  tell(state, task, everybodyOf(task), 'task.cancelled', NOTICES.cancelled);
  return resultOf(state, task, caller);
};

export const taskChanges = {
  'task.create': create,
  'task.done': done,
  'task.decide': decide,
  'task.edit_dates': editDates,
  'task.remove': remove,
};
