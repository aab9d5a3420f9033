/*
 * Keeps the tasks of each state and answers questions about them: who manages one, whether it is
 * late or overdue, and what a given reader may see. addTask puts a task in the map, and other code
 * then changes the stored object in place. Late and overdue are worked out on each read from the
 * dates and the share's status, so there is no flag to keep up to date. taskView and taskTally
 * rest on the same two tests, which keeps the lists and the score in agreement.
 */
import { type State, perState } from '../area';
import { monthOf } from '../company/calendar';
import { type Person, above, personOf } from '../people';
import { baghdadDay, dayAt, monthAt } from '../sampleTime';
import { personViewOf } from './wire';

/** What one person has to do with a task. */
export interface Share {
  readonly employee: string;
  status: 'open' | 'done' | 'completed';
  done_at: string | null;
  done_note: string | null;
  files: readonly { readonly file_id: string; readonly mime: string }[];
  completed_at: string | null;
  reject_note: string | null;
  warned: boolean;
}

export interface Task {
  readonly id: string;
  readonly by: string;
  readonly body: string;
  readonly created_at: string;
  readonly shares: readonly Share[];
  status: 'open' | 'cancelled';
  starts_on: string;
  ends_on: string;
  version: number;
}

export const tasksOf = perState(() => new Map<string, Task>());
/**
 * Counts tasks ever added, not those still in the map, so a deleted task's id is not given out
 * again.
 */
const countOf = perState(() => ({ given: 0 }));

export const openShare = (employee: string): Share => ({
  employee,
  status: 'open',
  done_at: null,
  done_note: null,
  files: [],
  completed_at: null,
  reject_note: null,
  warned: false,
});

export function addTask(state: State, given: Omit<Task, 'id' | 'status' | 'version'>): Task {
  const task: Task = { ...given, id: `t-${++countOf(state).given}`, status: 'open', version: 1 };
  tasksOf(state).set(task.id, task);
  return task;
}

/**
 * Rights come from the giver's side: the giver and the people above the giver manage the task.
 * Standing above somebody who has a share is not enough.
 */
export const manages = (state: State, person: Person, { by }: Task): boolean =>
  person.id === by || above(state.people, personOf(state, by)).includes(person);
/**
 * The month of the last day decides, so a task running from 28 May to 3 June belongs to June and
 * closes when July begins.
 */
export const isMonthClosed = (state: State, task: Task): boolean => monthOf(task.ends_on) < monthAt(state);
/**
 * The last day itself still counts as in time. A share that was reported is not overdue, even
 * while it waits for a decision.
 */
export const isOverdue = (state: State, task: Task, { status }: Share): boolean =>
  task.status === 'open' && status === 'open' && task.ends_on < dayAt(state);
/**
 * done_at is a moment and ends_on a day, so the moment is turned into its day in Baghdad first. A
 * report at any hour of the last day is in time.
 */
const isLate = (task: Task, { done_at: at }: Share): boolean =>
  at !== null && baghdadDay(Date.parse(at)) > task.ends_on;

/** Who does not manage the task sees their own share alone. */
export function taskView(state: State, task: Task, reader: Person) {
  // The raw by and shares are taken out so that they don't slip into data through fields; by goes
  // back in as a person view, and the shares as the filtered list.
  const { shares, version, by, ...fields } = task;
  const canManage = manages(state, reader, task);
  function entryOf(share: Share) {
    const { employee, ...own } = share;
    const marks = { late: isLate(task, share), overdue: isOverdue(state, task, share) };
    return { ...own, ...marks, person: personViewOf(state, employee) };
  }
  const people = shares.filter(({ employee }) => canManage || employee === reader.id).map(entryOf);
  const flags = { can_manage: canManage, month_closed: isMonthClosed(state, task) };
  return { id: task.id, version, data: { ...fields, ...flags, by: personViewOf(state, by), people } };
}

/** For the month's score: one person's tasks that end in it, the cancelled ones aside. */
export function taskTally(state: State, employee: string, month: string) {
  // A person's share counts in the month the task ends in, whatever month it was reported in.
  const own = [...tasksOf(state).values()]
    .filter((task) => task.status === 'open' && monthOf(task.ends_on) === month)
    .flatMap((task) => task.shares.filter((share) => share.employee === employee).map((share) => ({ task, share })));
  // Late is counted among the completed shares alone. With one share completed late, one awaiting
  // review and one overdue, the result is total 3, completed 1, late 1, missed 1.
  const completed = own.filter(({ share }) => share.status === 'completed');
  return {
    total: own.length,
    completed: completed.length,
    late: completed.filter(({ task, share }) => isLate(task, share)).length,
    missed: own.filter(({ task, share }) => isOverdue(state, task, share)).length,
  };
}
