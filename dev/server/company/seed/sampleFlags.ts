/*
 * Builds the sample flags afresh on each call, for days counted back from the state's first day.
 * They point at sample visits by id and repeat the minutes or kilometres those visits were made
 * with, so a change to a visit's day, length or distance has to be made here too.
 */
import { addDays } from '../../../../src/core/format/days';
import type { State } from '../../area';
import { idOf } from '../../people';
import { firstDayOf, instantOn } from '../calendar';
import type { Flag } from '../records';
import { lastWorkday, reviewedDay, thisMorning } from './sampleVisits';

const RUSHED_VISIT = 'v-1007-today-2';

export function sampleFlags(state: State): readonly Flag[] {
  const ago = (days: number) => addDays(firstDayOf(state), -days);
  // The name must begin with the employee's number: '1007-1' gives employee 1007 and visit
  // `v-1007-1`. The facts are spread last, so '1062-day', which concerns no single visit, can
  // empty `visit_ids`.
  const flag = (
    name: string,
    day: string,
    facts: Pick<Flag, 'rule_code' | 'tier' | 'evidence'> & Partial<Flag>,
  ): Flag => ({
    flag_id: `flag-${name}`,
    version: 1,
    employee_id: idOf(Number.parseInt(name, 10)),
    business_day: day,
    visit_ids: [`v-${name}`],
    raised_at: instantOn(day, 1170),
    status: 'open',
    explanation: null,
    reviewed_by: null,
    ...facts,
  });
  const short = { rule_code: 'SHORT_VISIT', tier: 'review', evidence: { minutes: 2 } } as const;
  const far = (km: number) => ({ rule_code: 'STARTED_FAR', tier: 'strong', evidence: { km } }) as const;
  // Today's flag is raised when this visit ends, since the usual 19:30 may still lie ahead.
  const rushed = thisMorning(state).visits.find(({ id }) => id === RUSHED_VISIT);
  return [
    flag('1007-reviewed', reviewedDay(state), {
      ...far(2.1),
      version: 3,
      status: 'reviewed',
      explanation: 'I started the visit from the car park.',
      reviewed_by: idOf(1002),
    }),
    flag('1003-2', ago(2), short),
    flag('1003-2-overlap', ago(2), {
      rule_code: 'OVERLAP',
      tier: 'review',
      evidence: { minutes: 1 },
      visit_ids: ['v-1003-2'],
    }),
    flag('1062-day', lastWorkday(state), {
      rule_code: 'MANY_SHORT_DAY',
      tier: 'strong',
      evidence: { count: 5 },
      visit_ids: [],
    }),
    flag('1007-1', ago(1), far(3.4)),
    flag('1007-today-2', ago(0), { ...short, raised_at: rushed?.ended_at as string }),
  ];
}
