/*
 * Checks requested days off against blocked days first, then against how many teammates are
 * already off. An empty list means no objection, and one bad day is enough to refuse the span.
 */
import type { Json, State } from '../area';
import { daysIn } from '../company/calendar';
import { leaveOn } from '../company/leave';
import type { FieldError } from '../http/refuse';
import type { Person } from '../people';
import { membersOf, rulesOf } from './teamRules';

/** What the team's rules have against days off. Nobody plans an illness or a bereavement, so those pass. */
export function faultsInRules(state: State, caller: Person, { leave_type: type, from, to }: Json): FieldError[] {
  if (type === 'work_day_off' || type === 'special_paid' || !membersOf(state).includes(caller)) return [];
  const { blocked_days: blocked, max_off_per_day: most } = rulesOf(state);
  const days = daysIn({ from: String(from), to: String(to) });
  if (days.some((day) => blocked.includes(day))) return [{ field: 'from', code: 'policy' }];
  const isMate = (id: string) => id !== caller.id && state.people.get(id)?.team === caller.team;
  const off = (day: string) => leaveOn(state, day).filter(({ employee }) => isMate(employee)).length;
  // The caller isn't counted: with a limit of 2, two teammates off on one day refuse a third. Null
  // means no limit.
  return most !== null && days.some((day) => off(day) >= most) ? [{ field: 'from', code: 'policy' }] : [];
}
