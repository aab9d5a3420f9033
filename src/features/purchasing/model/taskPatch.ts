/*
 * Describes a single edit of a task as a patch, which can be applied, recognised on a task and
 * taken back. Applying and reverting return new objects and leave their arguments unchanged, so a
 * task kept from before the edit stays valid as the source for the revert. The same functions work
 * on list rows and on whole tasks, which differ in whether they carry events. The last function
 * carries a change into the named lists of a record.
 */
import type { PoPerson, PoTask, PoTaskEvent } from '../data/task';

export type PeopleList = 'helpers' | 'followers';

export type TaskPatch =
  | { readonly kind: 'status'; readonly status: string }
  | { readonly kind: 'result'; readonly result: PoTask['result'] }
  | { readonly kind: 'assignee'; readonly user: PoPerson | null; readonly role: string | null }
  | { readonly kind: 'addPerson'; readonly list: PeopleList; readonly person: PoPerson }
  | { readonly kind: 'removePerson'; readonly id: string }
  | { readonly kind: 'comment'; readonly event: PoTaskEvent; readonly dueDate?: string };

/** A row of a list, or the whole task with its events. */
export type AnyTask = PoTask & { readonly events?: readonly PoTaskEvent[] };

/**
 * Filtering makes new arrays, which is why the callers may push to them without changing the task.
 */
const without = ({ helpers, followers }: PoTask, id: string) => ({
  helpers: helpers.filter((person) => person.id !== id),
  followers: followers.filter((person) => person.id !== id),
});

export function applyPatch(task: AnyTask, patch: TaskPatch): AnyTask {
  switch (patch.kind) {
    case 'status':
      return { ...task, status: patch.status };
    case 'result':
      return { ...task, result: patch.result };
    // A person and a role exclude each other: a person clears the role, and a patch without a
    // person clears the id and both names and sets the role.
    case 'assignee': {
      const { id = null, name = null, name_ar = null } = patch.user ?? {};
      return {
        ...task,
        assignee_user_id: id,
        assignee_name: name,
        assignee_name_ar: name_ar,
        assignee_role: id ? null : patch.role,
      };
    }
    // The person is first taken out of both lists. Adding someone twice therefore makes no
    // duplicate, and adding a helper to the followers moves them.
    case 'addPerson': {
      const lists = without(task, patch.person.id);
      lists[patch.list].push(patch.person);
      return { ...task, ...lists };
    }
    case 'removePerson':
      return { ...task, ...without(task, patch.id) };
    // The event goes at the end, since the order is oldest first. A row without events gets no
    // such field, so it does not look like a task with one event.
    case 'comment':
      return {
        ...task,
        due_date: patch.dueDate ?? task.due_date,
        ...(task.events && { events: [...task.events, patch.event] }),
      };
  }
}

/** Whether the task already is as the patch wants it. An update is looked for by its own button. */
export function isApplied(task: AnyTask, patch: TaskPatch): boolean {
  switch (patch.kind) {
    case 'status':
      return task.status === patch.status;
    case 'result':
      return task.result === patch.result;
    // Without a person in the patch, the role alone is compared.
    case 'assignee':
      return patch.user ? task.assignee_user_id === patch.user.id : task.assignee_role === patch.role;
    case 'addPerson':
      return task[patch.list].some(({ id }) => id === patch.person.id);
    case 'removePerson':
      return [...task.helpers, ...task.followers].every(({ id }) => id !== patch.id);
    case 'comment':
      return false;
  }
}

/** Takes back the fields that the patch touched and no others: the task may carry later edits. */
export function revertPatch(current: AnyTask, before: PoTask, patch: TaskPatch): AnyTask {
  switch (patch.kind) {
    case 'status':
      return { ...current, status: before.status };
    case 'result':
      return { ...current, result: before.result };
    case 'assignee': {
      const { assignee_user_id, assignee_name, assignee_name_ar, assignee_role } = before;
      return { ...current, assignee_user_id, assignee_name, assignee_name_ar, assignee_role };
    }
    // Both kinds share one way back: take the person out of both lists, then restore them wherever
    // they stood before. Others added or removed since then are untouched, but a restored person
    // comes last in the list.
    case 'addPerson':
    case 'removePerson': {
      const id = patch.kind === 'addPerson' ? patch.person.id : patch.id;
      const lists = without(current, id);
      for (const list of ['helpers', 'followers'] as const)
        lists[list].push(...before[list].filter((each) => each.id === id));
      return { ...current, ...lists };
    }
    // The due date goes back only if this patch set it, and only its own event is removed, found
    // by id.
    case 'comment':
      return {
        ...current,
        due_date: patch.dueDate ? before.due_date : current.due_date,
        ...(current.events && { events: current.events.filter(({ id }) => id !== patch.event.id) }),
      };
  }
}

/**
 * Rows with another id are passed on as the same objects.
 */
const patchRows = (rows: readonly AnyTask[], id: string, change: (task: AnyTask) => AnyTask): AnyTask[] =>
  rows.map((row) => (row.id === id ? change(row) : row));

/** Changes the task in each of the record's named lists. */
export function patchLists(
  record: object,
  lists: readonly string[],
  id: string,
  change: (task: AnyTask) => AnyTask,
): object {
  // Builds a new record in which unnamed entries keep their value. The cast is not checked, so
  // each named entry must hold an array of tasks.
  return Object.fromEntries(
    Object.entries(record).map(([name, rows]) => [
      name,
      lists.includes(name) ? patchRows(rows as AnyTask[], id, change) : rows,
    ]),
  );
}
