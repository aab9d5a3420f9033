/*
 * Holds the writes of the training feature, each keyed by the change type a phone sends. Every
 * entry is wrapped by `needs`, so the caller's right is checked before the payload is read. The
 * handlers then turn loose payload values into strings, numbers or times, refuse what does not
 * fit, and pass the rest to the attempt, assignment and nudge helpers. The checks count on
 * `refuse` and `refuseFields` never returning, since the code after them goes on as if the value
 * were good.
 */
import { trimmedOf } from '../../../src/core/feature/parse';
import { addDays } from '../../../src/core/format/days';
import { type Change, type ChangeResult, type Json, type Mutation, perState, type State } from '../area';
import { type FieldError, refuse, refuseFields } from '../http/refuse';
import { serves } from '../http/served';
import { notify } from '../inbox/notify';
import type { Person } from '../people';
import { baghdadDay, dayAt } from '../sampleTime';
import { assign, assignedTo, assignmentsOf } from './assignments';
import { answerItem, attemptOf, courseOf, startAttempt } from './attempts';
import { finishAttempt } from './finishing';
import { isLocked } from './learnerRoutes';
import { hiddenOf } from './members';
import { nudgedOn } from './nudges';
import { teamOf } from './rights';

/**
 * Counted from the manager's day; the last day itself is still allowed.
 */
const LAST_DUE_DAYS = 180;

/** Phones of this version are told to update before they finish a lesson. */
export const clientsOf = perState(() => ({ areOld: false }));

const result = (id: string, data: Json): ChangeResult => ({ id, version: 0, status: null, data });

/** By the phone's clock, since it may come days later; but never in the future. */
const momentOf = (state: State, text: unknown): number =>
  Math.min(Date.parse(String(text)) || state.now(), state.now());

/**
 * Checks the right at each call, so a refused caller never reaches the mutation.
 */
const needs =
  (right: string, mutation: Mutation): Mutation =>
  (change, caller, state) =>
    serves(state, caller, right) ? mutation(change, caller, state) : refuse(403, 'forbidden');

/**
 * Checks an assignment as a whole before anyone is assigned. An unknown course ends it at once
 * with 404, while the other faults are gathered so that one reply names them all.
 */
function givenTo(state: State, manager: Person, { payload, createdAtClient }: Change) {
  const course = courseOf(state, payload['course_id']) ?? refuse(404, 'not_found');
  // Anything but an array becomes an empty list, which is then reported as `required`.
  const ids = Array.isArray(payload['employee_ids']) ? payload['employee_ids'] : [];
  const dueOn = String(payload['due_on']);
  // The day on which the manager made the change, so a due day chosen offline is not judged by the
  // day it arrives.
  const today = baghdadDay(momentOf(state, createdAtClient));
  const team = teamOf(state, manager);
  const faults: FieldError[] = [];
  if (ids.length === 0) faults.push({ field: 'employee_ids', code: 'required' });
  // `every` is true for an empty list, so that case gives only `required` and not this fault as
  // well.
  if (!ids.every((id) => team.some((person) => person.id === id)))
    faults.push({ field: 'employee_ids', code: 'not_allowed' });
  // Days are compared as text. A missing day becomes "undefined", which sorts after any digit and
  // so fails the upper bound.
  if (!(dueOn >= today && dueOn <= addDays(today, LAST_DUE_DAYS)))
    faults.push({ field: 'due_on', code: 'out_of_range' });
  if (faults.length > 0) refuseFields(faults);
  // People who already have this course are passed over without a fault, so `assigned` in the
  // reply may be smaller than the list sent, even 0.
  const free = (ids as string[]).filter((id) => !assignedTo(state, id).some((each) => each.course.id === course.id));
  return { course, dueOn, free, note: trimmedOf(payload['note']) };
}

export const trainingChanges: Readonly<Record<string, Mutation>> = {
  'training.attempt_start': needs('training.learn', ({ payload, clientUuid }, caller, state) => {
    const id = String(payload['lesson_id']);
    if (isLocked(state, caller, id)) refuseFields([{ field: 'lesson', code: 'locked' }]);
    // The change's own uuid becomes the attempt's id, so a phone can queue answers for the attempt
    // before the start has arrived.
    startAttempt(state, caller.id, id, clientUuid);
    return result(clientUuid, { attempt_id: clientUuid });
  }),
  'training.answer': needs('training.learn', ({ payload }, caller, state) => {
    const attempt = attemptOf(state, caller, payload['attempt_id']);
    const at = momentOf(state, payload['answered_at_client']);
    return result(attempt.id, answerItem(state, attempt, payload['item_id'], payload['answer'] as Json, at));
  }),
  'training.attempt_finish': needs('training.learn', ({ payload, createdAtClient }, caller, state) => {
    const attempt = attemptOf(state, caller, payload['attempt_id']);
    // Refused before `finishAttempt` is called, so the attempt gets no finish.
    if (clientsOf(state).areOld) refuseFields([{ field: 'lesson', code: 'unsupported_client' }]);
    const at = momentOf(state, createdAtClient);
    return result(attempt.id, finishAttempt(state, caller, attempt, Number(payload['time_spent_sec']) || 0, at));
  }),
  'training.board': needs('training.learn', ({ payload: { visible } }, caller, state) => {
    // Only a real boolean will do: the text "false" would count as true below.
    if (typeof visible !== 'boolean') refuseFields([{ field: 'visible', code: 'invalid' }]);
    // The set holds those who hide, so a learner who never chose is on the board.
    if (visible) hiddenOf(state).delete(caller.id);
    else hiddenOf(state).add(caller.id);
    return result(caller.id, { visible });
  }),
  'training.assign': needs('training.assign', (change, caller, state) => {
    const { course, dueOn, free, note } = givenTo(state, caller, change);
    for (const employee of free)
      assign(state, { course, employee, from: 'manager', by: caller, dueOn, note, at: state.now() });
    return result(course.id, { assigned: free.length });
  }),
  'training.unassign': needs('training.assign', ({ payload }, caller, state) => {
    const id = String(payload['assignment_id']);
    const assignment = assignmentsOf(state).get(id) ?? refuse(404, 'not_found');
    // Holding the right is not enough; only the person who made the assignment may take it back.
    if (assignment.by.id !== caller.id) refuse(403, 'forbidden');
    assignmentsOf(state).delete(id);
    return result(id, { assignment_id: id });
  }),
  'training.nudge': needs('training.nudge', ({ payload }, caller, state) => {
    const person = teamOf(state, caller).find(({ id }) => id === payload['employee_id']);
    if (!person) return refuseFields([{ field: 'employee_id', code: 'not_allowed' }]);
    // One notice per learner and day, whoever sends it. A second nudge on that day still answers
    // `sent: true` but notifies nobody.
    if (nudgedOn(state).get(person.id) !== dayAt(state)) {
      nudgedOn(state).set(person.id, dayAt(state));
      // The first assigned course without a pass. With none left, the notice goes out with no
      // course and a null reference.
      const due = assignedTo(state, person.id).find(({ standing }) => !standing.pass);
      const params = due && { course: due.course.title, minutes: due.standing.next?.minutes };
      const about = due ? `training_course:${due.course.id}` : null;
      notify(state, person.id, { kind: 'training.nudge', category: 'hr', entity_ref: about, params });
    }
    return result(person.id, { sent: true });
  }),
};
