import { type State, perState } from '../area';
import { dayAt } from '../sampleTime';
import { type Span, within } from './calendar';
import type { WorkDay } from './records';
import { overlaid, sampleWork } from './seed/fieldWork';
import { visitsOf } from './visits';

const changesOf = perState(() => new Map<string, WorkDay>());

/** Oldest first. */
export function workDaysOf(
  state: State,
  filter: Partial<Span> & { readonly employees?: readonly string[] } = {},
): readonly WorkDay[] {
  const { employees } = filter;
  return overlaid(
    sampleWork(state, filter).flatMap(({ days }) => days),
    changesOf(state),
    (day) => within(day.business_day, filter) && (!employees || employees.includes(day.employee_id)),
  );
}

/** Adds a work day, or replaces the one with its id. */
export function putWorkDay(state: State, day: WorkDay): void {
  changesOf(state).set(day.id, day);
}

/** The ids of those at work outside: with an open day, or with a visit of today from the outside service. */
export function inTheField(state: State): ReadonlySet<string> {
  const today = { from: dayAt(state), to: dayAt(state) };
  const open = workDaysOf(state, today).filter(({ ended_at }) => ended_at === null);
  const outside = visitsOf(state, today).filter(({ source }) => source !== 'app');
  return new Set([...open.map(({ employee_id }) => employee_id), ...outside.map(({ rep_id }) => rep_id)]);
}
