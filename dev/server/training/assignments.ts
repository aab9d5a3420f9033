/*
 * Keeps which course was given to whom and by when, and works out from that what a learner still
 * has to do. `assign` stores an entry and tells the employee; `assignedTo` joins the entries with
 * the learner's present standing, and `trainingNeed` picks one of them for Today. Progress is not
 * stored with the assignment, so it is worked out afresh on each read.
 */
import { type Json, perState, type State } from '../area';
import { notify } from '../inbox/notify';
import { type Person } from '../people';
import { dayAt } from '../sampleTime';
import { courseOf } from './attempts';
import type { Course } from './course';
import { standingOf } from './standing';

export interface Assignment {
  readonly id: string;
  readonly course: Course;
  readonly employee: string;
  readonly from: 'manager' | 'marketing' | 'hr';
  readonly by: Person;
  readonly dueOn: string;
  readonly note: string | null;
  readonly at: number;
}

export const assignmentsOf = perState(() => new Map<string, Assignment>());

export function assign(state: State, assignment: Omit<Assignment, 'id'>, tells = true): void {
  const { course, employee, by, from, dueOn, at } = assignment;
  // The id is built from the course, the last four characters of the employee id and the moment.
  // The same three again replace the earlier entry instead of adding a second.
  const id = `as-${course.id}-${employee.slice(-4)}-${at}`;
  assignmentsOf(state).set(id, { id, ...assignment });
  // With `tells` false the assignment is stored but no notification goes out.
  if (!tells) return;
  // The giver's name is passed on just when a manager assigned the course; spreading false adds no
  // key.
  const params: Json = { course: course.title, date: dueOn, ...(from === 'manager' && { from: by.name }) };
  notify(
    state,
    employee,
    { kind: 'training.assigned', category: 'hr', entity_ref: `training_course:${course.id}`, params },
    at,
  );
}

/** With how far the learner is; the overdue first, then by the day. */
export function assignedTo(state: State, employee: string) {
  const today = dayAt(state);
  return [...assignmentsOf(state).values()]
    .filter((assignment) => assignment.employee === employee)
    .map((assignment) => {
      // it may have been revised since
      const course = courseOf(state, assignment.course.id) ?? assignment.course;
      const standing = standingOf(state, employee, course);
      // Copies into a new object, so the stored assignment keeps its own course. A course due
      // today is not yet overdue, and one that is passed is not overdue however old its date.
      return Object.assign({}, assignment, { course, standing, isOverdue: !standing.pass && assignment.dueOn < today });
    })
    .toSorted((a, b) => (a.dueOn < b.dueOn ? -1 : 1));
}
export type Assigned = ReturnType<typeof assignedTo>[number];

/** What Today asks of a learner: the course that falls due next, else one that is late. */
export function trainingNeed(state: State, employee: string): Json | null {
  const open = assignedTo(state, employee).filter(({ standing }) => !standing.pass);
  // The list is sorted by due day, so the first match is the nearest. On the 10th, with open
  // courses due on the 5th, 8th and 12th, the 12th is chosen; without it, the 5th.
  const need = open.find(({ isOverdue }) => !isOverdue) ?? open[0];
  return (
    (need && {
      kind: 'training',
      entity_ref: `training_course:${need.course.id}`,
      title: need.course.title,
      since: new Date(need.at).toISOString(),
      done: need.standing.done,
      total: need.standing.total,
    }) ??
    null
  );
}
