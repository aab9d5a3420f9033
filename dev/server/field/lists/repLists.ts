import { randomUUID } from 'node:crypto';

import type { Json, State } from '../../area';
import { by } from '../../company/by';
import { nowOf } from '../../company/calendar';
import { assignmentsOf, clientOf, holdersOf } from '../../company/clients';
import type { Assignment, Client } from '../../company/records';
import { refuse } from '../../http/refuse';
import { below, isFieldStaff, type Person, personOf } from '../../people';
import { areaOf, invalid, knownClient, liveClients, named, specialityOf } from '../clients/listing';
import { hasCrm } from '../fieldRoute';
import { seesCompany } from '../reports/scope';

type Language = 'ar' | 'en';

const MOST_HITS = 30;
const LEAST_CHARS = 2;
const MOST_IDS = 500;

const activeOf = (state: State, employee: string): Assignment[] =>
  [...assignmentsOf(state).values()].filter((each) => each.employee_id === employee && each.status === 'active');

/** Also those who have left: their clients need somebody else. */
export function repsOf(state: State, leader: Person, language: Language): Json {
  const lists = by(
    [...assignmentsOf(state).values()].filter(({ status }) => status === 'active'),
    ({ employee_id }) => employee_id,
  );
  const reps = below(state.people, leader).filter((person) => isFieldStaff(person) && hasCrm(person));
  return {
    can_decide: seesCompany(leader),
    reps: reps.map(({ id, name, team, blocked }) => {
      const list = lists.get(id) ?? [];
      return {
        employee_id: id,
        name: name[language],
        team: team?.[language] ?? null,
        left: blocked !== null,
        main: list.filter(({ group }) => group === 'main').length,
        total: list.length,
      };
    }),
  };
}

export function hitsFor(state: State, text: string, language: Language): Json {
  if (text.trim().length < LEAST_CHARS) invalid('q');
  const items = named(liveClients(state), text)
    .slice(0, MOST_HITS)
    .map((client) => ({
      client_id: client.id,
      name: language === 'ar' ? (client.arabic_name ?? client.name) : client.name,
      kind: client.kind,
      speciality: specialityOf(client)?.[language] ?? null,
      class: client.class,
      district_ar: areaOf(state, client)?.[language] ?? null,
      holders: holdersOf(state, client.id).map((id) => personOf(state, id).name[language]),
    }));
  return { items };
}

/** Only whoever sees the whole company changes lists, and only those of people below. */
function listFor(state: State, caller: Person, employee: unknown, field: string): Person {
  if (!seesCompany(caller)) refuse(403, 'forbidden');
  return below(state.people, caller).find(({ id }) => id === employee) ?? invalid(field);
}

/** True when the list did not have the client. One that waits is settled by it. */
function give(state: State, employee: string, client: Client, group: Assignment['group']): boolean {
  const lists = assignmentsOf(state);
  const known = [...lists.values()].find(
    (each) => each.employee_id === employee && clientOf(state, each.client_id) === client,
  );
  if (known?.status === 'active') return false;
  const id = known?.id ?? randomUUID();
  lists.set(id, {
    id,
    client_id: client.id,
    employee_id: employee,
    status: 'active',
    group,
    created_at: nowOf(state),
  });
  return true;
}

export function assign(state: State, caller: Person, body: Json): Json {
  const { employee_id, action, client_ids: ids } = body;
  const { id: employee } = listFor(state, caller, employee_id, 'employee_id');
  if (action !== 'add' && action !== 'remove') invalid('action');
  if (!Array.isArray(ids) || ids.length > MOST_IDS) return invalid('client_ids');
  const clients = new Set(ids.map((id) => knownClient(state, id)));
  if (action === 'add')
    return { changed: [...clients].filter((client) => give(state, employee, client, 'main')).length };
  const gone = activeOf(state, employee).filter(({ client_id }) => clients.has(knownClient(state, client_id)));
  for (const { id } of gone) assignmentsOf(state).delete(id);
  return { changed: gone.length };
}

export function move(state: State, caller: Person, body: Json): Json {
  const [from, to] = (['from', 'to'] as const).map((field) => listFor(state, caller, body[field], field).id);
  if (!from || !to || from === to) return invalid('to');
  const wanted = activeOf(state, from).filter(({ group }) => body['mode'] !== 'main' || group === 'main');
  const added = wanted.filter(({ client_id, group }) => give(state, to, knownClient(state, client_id), group)).length;
  const keeps = body['keep_source'] === true;
  if (!keeps) for (const { id } of wanted) assignmentsOf(state).delete(id);
  return {
    clients: wanted.length,
    added,
    already_had: wanted.length - added,
    removed_from_old: keeps ? 0 : wanted.length,
  };
}
