import type { Json, State } from '../../area';
import { by } from '../../company/by';
import { assignmentsOf } from '../../company/clients';
import type { Assignment } from '../../company/records';
import { visitsOf } from '../../company/visits';
import type { Person } from '../../people';
import { areaOf, isDone, knownClient, specialityOf } from '../clients/listing';
import { subjectOf } from '../reports/scope';
import { teamOf } from '../workday/teamToday';
import { numberOf } from './assignmentNumbers';

const PAGE = 50;

const statusBy = (state: State) => by(assignmentsOf(state).values(), ({ employee_id }) => employee_id);

/** Somebody has visited the client, here or with the outside service, or has added it. */
function evidenceOf(state: State, { client_id, employee_id }: Assignment) {
  const visits = visitsOf(state, { employees: [employee_id], client: client_id }).filter(isDone);
  const isOutside = visits.some(({ source }) => source === 'repzo');
  const source = isOutside ? 'repzo_history' : visits.length > 0 ? 'auto_visit' : 'added';
  return { source, visits: visits.length, last_visit: visits.at(-1)?.started_at ?? null };
}

function itemOf(state: State, assignment: Assignment, language: 'ar' | 'en'): Json {
  const client = knownClient(state, assignment.client_id);
  return {
    id: numberOf(state, assignment.id),
    name: language === 'ar' ? (client.arabic_name ?? client.name) : client.name,
    type: client.kind,
    speciality: specialityOf(client)?.[language] ?? null,
    class: client.class,
    district: areaOf(state, client)?.[language] ?? null,
    area: null,
    at: assignment.created_at,
    ...evidenceOf(state, assignment),
  };
}

/** One representative's waiting clients in pages; without one, how many wait for each in the team. */
export function waitingPage(state: State, leader: Person, query: URLSearchParams, language: 'ar' | 'en'): Json {
  const lists = statusBy(state);
  const waitingOf = (id: string) => (lists.get(id) ?? []).filter(({ status }) => status === 'waiting');
  const asked = query.get('employee_id');
  if (asked === null) {
    const reps = teamOf(state, leader).map(({ id, name, team }) => {
      const waiting = waitingOf(id);
      const sources = waiting.map((each) => evidenceOf(state, each).source);
      const from = (source: string) => sources.filter((each) => each === source).length;
      return {
        employee_id: id,
        name: name[language],
        team: team?.[language] ?? null,
        scope: null,
        waiting: waiting.length,
        active: (lists.get(id) ?? []).length - waiting.length,
        by_source: { repzo_history: from('repzo_history'), auto_visit: from('auto_visit'), other: from('added') },
      };
    });
    return { can_decide: true, reps };
  }
  const person = subjectOf(state, leader, asked);
  const waiting = waitingOf(person.id);
  const offset = Math.max(0, Number(query.get('offset')) || 0);
  const items = waiting.slice(offset, offset + Math.min(PAGE, Number(query.get('limit')) || PAGE));
  return {
    employee_id: person.id,
    // nobody decides about their own list
    can_decide: person !== leader,
    total: waiting.length,
    items: items.map((each) => itemOf(state, each, language)),
  };
}
