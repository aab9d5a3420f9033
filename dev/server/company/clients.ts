import { searchIncludes } from '../../../src/core/format/search';
import { type State, perState } from '../area';
import { AREAS, type Quarter } from './places';
import type { Assignment, Client } from './records';
import { sampleAssignments, sampleClients } from './seed/sampleClients';

/** The areas by id; an approved request adds one. */
export const areasOf = perState(() => new Map<number, Quarter>(AREAS.map((area) => [area.id, area])));

/** Every client by id, merged ones too. To change one, set a new record. */
export const clientsOf = perState(() => new Map<string, Client>(sampleClients().map((client) => [client.id, client])));

/** Everybody's lists, by the id of the assignment. */
export const assignmentsOf = perState(
  (state) => new Map<string, Assignment>(sampleAssignments(state).map((each) => [each.id, each])),
);

/** A merged client's id stands for its survivor, since queued changes and old invoices still name it. */
export function clientOf(state: State, id: string): Client | undefined {
  const client = clientsOf(state).get(id);
  return client?.merged_into ? clientOf(state, client.merged_into) : client;
}

/** An employee's clients, without those that still wait for approval. */
export function listOf(state: State, employee: string): readonly Client[] {
  const own = [...assignmentsOf(state).values()].filter(
    ({ employee_id, status }) => employee_id === employee && status === 'active',
  );
  return [...new Set(own.flatMap(({ client_id }) => clientOf(state, client_id) ?? []))];
}

/** The ids of those who have the client on their list, the first holder first. */
export function holdersOf(state: State, client: string): readonly string[] {
  const held = [...assignmentsOf(state).values()].filter(
    ({ client_id, status }) => status === 'active' && clientOf(state, client_id)?.id === client,
  );
  return [...new Set(held.map(({ employee_id }) => employee_id))];
}

/** By either name, however it is spelt. */
export const findClients = (state: State, words: string): readonly Client[] =>
  [...clientsOf(state).values()].filter(
    ({ name, arabic_name, merged_into }) =>
      !merged_into && (searchIncludes(arabic_name, words) || searchIncludes(name, words)),
  );
