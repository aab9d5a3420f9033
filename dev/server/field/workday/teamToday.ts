import { dayDiff } from '../../../../src/core/format/days';
import type { State } from '../../area';
import { clientOf } from '../../company/clients';
import { flagsOf } from '../../company/flags';
import { visitsOf } from '../../company/visits';
import { workDaysOf } from '../../company/workDays';
import { refuse } from '../../http/refuse';
import { type Person, below, isFieldStaff } from '../../people';
import { dayAt } from '../../sampleTime';
import { clientTypeOf } from '../clientType';
import { fieldRoute, hasCrm } from '../fieldRoute';
import { type Planned, missedOf } from './plannedVisits';

/** Everybody below who works outside, without those who have left. */
export const teamOf = (state: State, leader: Person): readonly Person[] =>
  below(state.people, leader).filter((person) => isFieldStaff(person) && hasCrm(person) && !person.blocked);

function memberDay(state: State, { id, name }: Person) {
  const today = { employees: [id], from: dayAt(state), to: dayAt(state) };
  const days = workDaysOf(state, today);
  const visits = visitsOf(state, today).filter(({ status }) => status === 'completed');
  const flagged = new Set(
    [...flagsOf(state).values()].flatMap((flag) => (flag.status === 'reviewed' ? [] : flag.visit_ids)),
  );
  return {
    employee_id: id,
    name,
    started_at: days[0]?.started_at ?? null,
    ended_at: days.at(-1)?.ended_at ?? null,
    visits_app: visits.filter(({ source }) => source === 'app').length,
    visits_repzo: visits.filter(({ source }) => source !== 'app').length,
    flagged: visits.filter((visit) => flagged.has(visit.id)).length,
    missed: missedOf(state, id, today.to).length,
  };
}

function missedRow(state: State, { client_id, planned_date }: Planned) {
  const client = clientOf(state, client_id);
  if (!client) return [];
  return {
    client_id: client.id,
    client_name: client.arabic_name,
    client_name_en: client.name,
    client_type: clientTypeOf(client),
    client_tag: client.class,
    planned_on: planned_date,
    days: dayDiff(planned_date, dayAt(state)),
  };
}

export const teamRoutes = [
  fieldRoute('GET', '/field/team-today', ({ state, caller }) => {
    const team = teamOf(state, caller.person);
    return team.length > 0 ? { body: { items: team.map((each) => memberDay(state, each)) } } : refuse(403, 'forbidden');
  }),
  fieldRoute('GET', '/field/plan/missed', ({ state, query, caller }) => {
    const member =
      teamOf(state, caller.person).find(({ id }) => id === query.get('employee_id')) ?? refuse(403, 'forbidden');
    return { body: { items: missedOf(state, member.id, dayAt(state)).flatMap((row) => missedRow(state, row)) } };
  }),
];
