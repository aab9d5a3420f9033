import type { State } from '../../area';
import { sum } from '../../company/by';
import { daysIn, isWorkday, monthOf, monthsIn, type Span, spanOf, within } from '../../company/calendar';
import { flagsOf } from '../../company/flags';
import type { Flag } from '../../company/records';
import { visitTargetOf } from '../../company/visits';
import type { Person } from '../../people';

/** Those whose visits the founders' area counts: they have a target. */
export const measuredOf = ({ people }: State): readonly Person[] =>
  [...people.values()].filter((person) => !person.blocked && visitTargetOf(person));

/** The visits that are due on these days: a month's target is spread over its working days. */
export function plannedOf(person: Person, span: Span): number {
  const month = visitTargetOf(person)?.total ?? 0;
  const workdays = (days: Span) => daysIn(days).filter(isWorkday);
  return sum(
    monthsIn(span),
    (each) =>
      (month * workdays(spanOf(each)).filter((day) => within(day, span) && monthOf(day) === each).length) /
      workdays(spanOf(each)).length,
  );
}

/** Nobody has reviewed them yet. A flag about a whole day is about no visit. */
export const visitFlagsOf = (state: State, span: Span): readonly Flag[] =>
  [...flagsOf(state).values()].filter(
    ({ status, visit_ids: visits, business_day: day }) =>
      status !== 'reviewed' && visits.length > 0 && within(day, span),
  );
